/*
 * Runs static methods of the app's Java classes through JNI and turns their answers into C++
 * values. The exported functions hand a class name, a method name and their arguments to call(),
 * which derives the JNI signature from the C++ types, looks the method up, converts the arguments
 * and runs it. Texts, numbers and flags come back through invoke() as an optional, and wrappers
 * with a default put it in place of a missing answer. Names and parameter types must match the
 * Java side exactly, because the lookup happens at run time and a mismatch shows up in the log,
 * not in the build.
 */
#include "foundation/JavaCalls.h"

#include "foundation/JavaMachine.h"
#include "platform/engine/Log.h"
#include "foundation/Settings.h"

namespace {

constexpr char app[] = "com/kalvet/brinewake/Brinewake";
constexpr char utils[] = "com/kalvet/brinewake/GameUtils";
constexpr char playdeck[] = "com/kalvet/brinewake/PlaydeckHelper";
constexpr char announcement[] = "com/kalvet/brinewake/AnnouncemenDlg";
constexpr char activity[] = "com/kalvet/brinewake/EngineActivity";
constexpr char renderer[] = "com/kalvet/brinewake/EngineRenderer";

// How each type of ours is written in a Java signature, and passes over.
const char* signatureOf(bool) { return "Z"; }
const char* signatureOf(int32_t) { return "I"; }
// Texts have to arrive here as std::string_view or std::string. A plain const char* would rather
// convert to bool and be announced as "Z".
const char* signatureOf(std::string_view) { return "Ljava/lang/String;"; }

// These overloads must cover the same types as signatureOf(), and each must fill the union member
// that belongs to its letter, since Java reads the member the signature names.
jvalue pass(JNIEnv*, bool value) { return {.z = value}; }
jvalue pass(JNIEnv*, int32_t value) { return {.i = value}; }
// The new Java string is a local reference, which the frame opened in call() releases.
jvalue pass(JNIEnv* java, std::string_view value) { return {.l = JavaMachine::fromText(java, value)}; }

template <class Result>
std::optional<Result> invoke(JNIEnv* java, jclass owner, jmethodID method, const jvalue* arguments) {
    if constexpr (std::is_same_v<Result, bool>) {
        return java->CallStaticBooleanMethodA(owner, method, arguments) == JNI_TRUE;
    } else if constexpr (std::is_same_v<Result, int32_t>) {
        return java->CallStaticIntMethodA(owner, method, arguments);
    } else {
        // A null from Java becomes no answer, which stays distinct from an empty text. The
        // characters are copied into a std::string here, while the local reference is still valid.
        const auto text = static_cast<jstring>(java->CallStaticObjectMethodA(owner, method, arguments));
        if (!text) return std::nullopt;
        return JavaMachine::toText(java, text);
    }
}

// Calls a static method of the app whose signature follows from the types. Without a result: there is no Java
// machine, no such method, the method threw, or it returned none.
template <class Result = void, class... Arguments>
auto call(const char* className, const char* method, Arguments... arguments) {
    constexpr bool silent = std::is_void_v<Result>;
    using Answer = std::conditional_t<silent, bool, Result>;
    // Stays empty for a call without a result, even after success, so it cannot tell whether such
    // a method ran.
    std::optional<Answer> answer;

    JNIEnv* java = JavaMachine::environment();
    // The frame holds the local references made below: the class, a string for each text argument
    // and a returned text. On a native thread that does not return to Java they would otherwise
    // pile up until it detaches.
    if (!java || java->PushLocalFrame(8 + sizeof...(arguments)) != JNI_OK) return answer;
    // A text and an int32_t with an int32_t result, as in getNumWithKeyJNI(), give
    // "(Ljava/lang/String;I)I".
    std::string signature = "(";
    ((signature += signatureOf(arguments)), ...);
    signature += ")";
    if constexpr (silent) signature += "V";
    else signature += signatureOf(Result());

    const jclass owner = java->FindClass(className);
    const jmethodID id = owner ? java->GetStaticMethodID(owner, method, signature.c_str()) : nullptr;
    if (id) {
        // The extra empty jvalue keeps the array from having no elements when the method takes no
        // arguments.
        const jvalue passed[] = {pass(java, arguments)..., jvalue()};
        if constexpr (silent) java->CallStaticVoidMethodA(owner, id, passed);
        else answer = invoke<Result>(java, owner, id, passed);
    }
    // A pending exception must be cleared before this thread makes further ordinary JNI calls. A
    // failed class or method lookup raises one too, so the null id tells it from a method that
    // threw. What a throwing method seemed to return means nothing, hence the reset.
    if (java->ExceptionCheck()) {
        if (id) java->ExceptionDescribe();
        else engine::log("Java has no %s.%s%s", className, method, signature.c_str());
        java->ExceptionClear();
        answer.reset();
    }
    // Passing null means that no reference outlives the frame; the answer is a C++ value by now.
    java->PopLocalFrame(nullptr);
    return answer;
}

// Folds a missing answer into an empty text, so callers cannot tell the two apart.
std::string textOf(const char* className, const char* method) {
    return call<std::string>(className, method).value_or("");
}

} // namespace

std::string getPathDatadataJNI() { return textOf(app, "x1"); }
std::string getAppVersionJNI() { return textOf(app, "x3"); }
std::string getAndroidDeviceIDJNI() { return textOf(app, "x13"); }
// False covers both Java's own "no" and a call that got no answer.
bool IsHaveInternetJNI() { return call<bool>(app, "x7").value_or(false); }
void ExitGameJNI() { call(app, "x5"); }
void hideCompanyLogoJNI() { call(app, "setImageKalvet"); }
void AndroidProgressBarShowJNI() { call(renderer, "setProgressBarVisible"); }
void AndroidProgressBarHideJNI() { call(renderer, "setProgressBarGone"); }
void showWarningMessageBoxJNI(std::string_view title, std::string_view text) { call(app, "x6", title, text); }
void disconnectWarningShowJNI(int32_t mode) { call(app, "showdisconnectExit", mode); }
void showAnnouncementDlgJNI() { call(announcement, "AnnouncemenDlgShow"); }
void delFileJNI(std::string_view path) { call(app, "delFile", path); }

// The declaration in the header gives this function C linkage, so that include must stay for the
// symbol to keep its unmangled name.
bool IsMultipleGLESContextsAllowed() {
    engine::log("--IsMultipleGLESContextsAllowed--");
    const bool allowed = call<bool>(utils, "MultipleGLESContextsAllowed").value_or(false);
    engine::log("---ret(%d)--", allowed);
    return allowed;
}

void AndroidOpenURLJNI(std::string_view url) { call(app, "x2", url); }
// Three texts share one signature, so a swapped order would still find the method and go
// unnoticed.
void openEMailJNI(std::string_view recipient, std::string_view subject, std::string_view body) {
    call(app, "x18", recipient, subject, body);
}
void showShareSelectJNI() { call(app, "x4"); }
void GoAppStoreevaluateJNI() { AndroidOpenURLJNI(Settings::strReViewUrl); }

void storeStringToXMLJNI(std::string_view key, std::string_view value) {
    call(app, "storeStringToXMLJNI", key, value);
}
// Java gets the fallback as an argument, and it is used again here when the call brings no answer,
// so the caller ends up with it either way.
std::string reStoreStringToXMLJNI(std::string_view key, std::string_view fallback) {
    return call<std::string>(app, "reStoreStringToXMLJNI", key, fallback).value_or(std::string(fallback));
}
void saveNumWithKeyJNI(std::string_view key, int32_t value) { call(utils, "saveNumWithKey", key, value); }
int32_t getNumWithKeyJNI(std::string_view key, int32_t fallback) {
    return call<int32_t>(utils, "getNumWithKey", key, fallback).value_or(fallback);
}

// The parameter has to stay a bool: as an int32_t it would ask for "(I)V" instead of "(Z)V", which
// is another method to Java.
void setNotificationOnOffJNI(bool on) { call(app, "x14", on); }
void setMusicEnableJNI(bool on) { call(activity, "setMusicEnable", on); }
void setSoundEnableJNI(bool on) { call(activity, "setSoundEnable", on); }

// The lists of game friends, Facebook friends and mine users differ by method name alone: no
// suffix, "_1" or "_2". Counts pass as one int, ids one text per call.
void sendGameFriendCountToJavaJNI(int32_t count) { call(app, "x12", count); }
void sendGameFriendIdToJavaJNI(std::string_view id) { call(app, "x11", id); }
void sendFacebookFriendCountToJavaJNI(int32_t count) { call(app, "x12_1", count); }
void sendFacebookFriendIdToJavaJNI(std::string_view id) { call(app, "x11_1", id); }
void sendmineUsersCountToJavaJNI(int32_t count) { call(app, "x12_2", count); }
void sendmineUsersIdToJavaJNI(std::string_view id) { call(app, "x11_2", id); }
void AndroidImageDownloadJNI(int32_t type) { call(app, "x8", type); }
void AndroidClearListJNI(int32_t type) { call(app, "x10", type); }

void EnterPlaydeckJNI() { call(playdeck, "PlaydeckEnter"); }
void PlaydeckChangeUserJNI() { call(playdeck, "PlaydeckChangeUser"); }
void PlaydeckHideBannerJNI() { call(playdeck, "PlaydeckHideBanner"); }

bool IsBindPlatformJNI() { return call<bool>(activity, "IsBindPlatform").value_or(false); }
void BeginBindPlatformJNI() { call(activity, "BeginBindPlatform"); }
void RequestFriendsInfoJNI() { call(activity, "RequestFriendsInfo"); }
void RequestMyPlatformJNI() { call(activity, "RequestMyPlatform"); }
void LogoutFacebookJNI() { call(activity, "LogoutFacebook"); }
void inviteFriendsJNI(std::string_view text) { call(activity, "inviteFriends", text); }
// Without an answer the count is 0, so a loop over the friends does not start.
int32_t getFriendNumJNI() { return call<int32_t>(activity, "getFriendNum").value_or(0); }
std::string getFriendNameAtIndexJNI(int32_t index) {
    return call<std::string>(activity, "getFriendNameAtIndex", index).value_or("");
}
std::string getFriendIdAtIndexJNI(int32_t index) {
    return call<std::string>(activity, "getFriendIdAtIndex", index).value_or("");
}
// Unlike the friend getters above, this and getMyFacebookIdJNI() keep a missing text apart from an
// empty one, and the caller has to check.
std::optional<std::string> getMyFacebookNameJNI() {
    auto name = call<std::string>(activity, "getMyFacebookName");
    if (!name) engine::log("getMyFacebookNameJNI myName Null.");
    return name;
}
std::optional<std::string> getMyFacebookIdJNI() {
    auto id = call<std::string>(activity, "getMyFacebookId");
    if (!id) engine::log("getFriendIdAtIndexJNI myid Null.");
    return id;
}

void InAppPurchaseJNI(int32_t pack, std::string_view text) { call(app, "x15", pack, text); }
void querySerial(std::string_view text) { call(app, "x32", text); }
// Both arguments are ints, so neither compiler nor lookup notices when board and score change
// places.
void updateGoogleGameLoeaderboardScoreJNI(int32_t board, int32_t score) { call(app, "x40", board, score); }
void openGoogleGameLoeaderboardJNI(int32_t board) { call(app, "x42", board); }
