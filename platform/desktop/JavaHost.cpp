/*
 * Starts the Java machine inside this process and joins the app's Java classes to the desktop's
 * dialogs and captain list. start() must come first, on the same thread as launchApp(), which
 * looks the machine up again and binds the native methods before it calls the app. From then on
 * Java calls in through those methods, and the answers go back as a Runnable's run() or a static
 * call of onCaptains. Java objects that are needed after a native call has returned are kept by
 * global references.
 */
#include "platform/desktop/JavaHost.h"

#include <jni.h>

#include <cstdlib>
#include <iterator>
#include <memory>
#include <optional>
#include <vector>

#include "foundation/JavaMachine.h"
#include "platform/desktop/CaptainList.h"
#include "platform/desktop/Dialogs.h"
#include "platform/engine/Log.h"

namespace {

// Keeps a Java object until the last copy has gone.
std::shared_ptr<_jobject> hold(JNIEnv* java, jobject object) {
    // The argument is a local reference, which ends with the native call, while a button is
    // pressed later. The last copy may go on another thread, and an environment belongs to one
    // thread, so the deleter asks for its own. It runs for a null object, too.
    return {object ? java->NewGlobalRef(object) : nullptr, [](jobject held) {
                if (held) JavaMachine::environment()->DeleteGlobalRef(held);
            }};
}

// Java takes the locale over for the whole program. In this one it can use any path, and "1.5" reads as 1.5. What the
// game opens later, such as the web browser, speaks the player's language again.
class PlainLocale {
public:
    PlainLocale() {
        // Copied into a string, because setenv may overwrite what getenv points to. It stays empty
        // when the variable was not set, so that the destructor can tell "unset" from "set to
        // nothing".
        if (const char* value = std::getenv(name)) players = value;
        ::setenv(name, "C.UTF-8", 1);
    }
    ~PlainLocale() {
        if (players) ::setenv(name, players->c_str(), 1);
        else ::unsetenv(name);
    }

private:
    static constexpr const char* name = "LC_ALL";
    std::optional<std::string> players;
};

// With an exception pending, most JNI calls are not allowed. This prints it and clears it, so that
// the program can go on calling Java.
void reportException(JNIEnv* java) {
    if (!java->ExceptionCheck()) return;
    java->ExceptionDescribe();
    java->ExceptionClear();
}

void run(jobject runnable) {
    JNIEnv* java = JavaMachine::environment();
    const jclass type = java->GetObjectClass(runnable);
    java->CallVoidMethod(runnable, java->GetMethodID(type, "run", "()V"));
    reportException(java);
    // Called from native code, there may be no return to Java that would free the local reference.
    java->DeleteLocalRef(type);
}

// The copies that Dialogs makes of the answer share one global reference. A null listener makes a
// button that just closes the box.
Dialogs::Answer answer(JNIEnv* java, jstring caption, jobject chosen) {
    return {JavaMachine::toText(java, caption), [listener = hold(java, chosen)] {
                if (listener) run(listener.get());
            }};
}

void showBox(JNIEnv* java, jclass, jstring title, jstring text, jstring button, jobject closed) {
    Dialogs::showBox(JavaMachine::toText(java, title), JavaMachine::toText(java, text),
                     {answer(java, button, closed)});
}

void ask(JNIEnv* java, jclass, jstring title, jstring text, jstring yes, jobject agreed, jstring no,
         jobject refused) {
    // The refusal comes last, because Escape presses the last button.
    Dialogs::showBox(JavaMachine::toText(java, title), JavaMachine::toText(java, text),
                     {answer(java, yes, agreed), answer(java, no, refused)});
}

// Flattens the pairs into one array, id before name: (7, Ann) and (9, Bo) become 7, Ann, 9, Bo.
// Java has to read it in steps of two.
void onCaptains(const CaptainList::Captains& captains) {
    JNIEnv* java = JavaMachine::environment();
    // Room for two strings per captain and a few more references. Popping the frame frees them
    // together, however long the list is.
    if (java->PushLocalFrame(jint(8 + 2 * captains.size())) != JNI_OK) return;
    const jclass text = java->FindClass("java/lang/String");
    const jobjectArray idsAndNames = java->NewObjectArray(jsize(2 * captains.size()), text, nullptr);
    for (jsize i = 0; std::cmp_less(i, captains.size()); ++i) {
        const auto& [id, name] = captains[size_t(i)];
        java->SetObjectArrayElement(idsAndNames, 2 * i, JavaMachine::fromText(java, id));
        java->SetObjectArrayElement(idsAndNames, 2 * i + 1, JavaMachine::fromText(java, name));
    }
    const jclass platform = java->FindClass("com/kalvet/brinewake/EngineActivity");
    java->CallStaticVoidMethod(platform, java->GetStaticMethodID(platform, "onCaptains", "([Ljava/lang/String;)V"),
                               idsAndNames);
    reportException(java);
    java->PopLocalFrame(nullptr);
}

void askForCaptains(JNIEnv*, jclass) { CaptainList::ask(onCaptains); }

void showProgress(JNIEnv*, jclass, jboolean on) { Dialogs::showProgress(on); }
void closeWindow(JNIEnv*, jclass) { Dialogs::closeWindow(); }

// The cast hides the function's type from the compiler. The signature must therefore match its
// parameters after the environment and the class, or Java passes the wrong arguments.
template <class Function>
JNINativeMethod native(const char* name, const char* signature, Function* function) {
    return {const_cast<char*>(name), const_cast<char*>(signature), reinterpret_cast<void*>(function)};
}

} // namespace

// The folder must end in "/", since the names are simply appended to it.
bool JavaHost::start(const std::string& programFolder) {
    std::vector<std::string> settings = {
        "-Djava.class.path=" + programFolder + "brinewake.jar",
        "-Djava.library.path=" + programFolder,
        "-Djava.awt.headless=true",
        // The window closes and the game is saved when someone ends the program from outside.
        "-Xrs",
        // The app's part is small: start fast and stay small.
        "-XX:TieredStopAtLevel=1",
        "-XX:+UseSerialGC",
        "-Xmx64m",
    };
    std::vector<JavaVMOption> options;
    // The options point into the strings of `settings`, which must stay unchanged until Java has
    // started.
    for (std::string& setting : settings) options.push_back({setting.data(), nullptr});
    // JNI_FALSE: an option that this Java does not know makes the start fail instead of being
    // skipped.
    JavaVMInitArgs arguments{JNI_VERSION_1_6, jint(options.size()), options.data(), JNI_FALSE};
    JavaVM* machine = nullptr;
    void* environment = nullptr;
    // Lives until the function returns, so the player's locale is back whether or not Java has
    // started.
    const PlainLocale whileJavaStarts;
    const jint error = JNI_CreateJavaVM(&machine, &environment, &arguments);
    if (error != JNI_OK) engine::log("Java does not start: error %d", int(error));
    return error == JNI_OK;
}

void JavaHost::launchApp(const std::string& dataFolder) {
    JavaVM* machine = nullptr;
    jsize count = 0;
    void* environment = nullptr;
    // Without a machine, or on a thread that is not attached to it, there is nothing to launch.
    if (JNI_GetCreatedJavaVMs(&machine, 1, &count) != JNI_OK || count == 0 ||
        machine->GetEnv(&environment, JNI_VERSION_1_6) != JNI_OK)
        return;
    JNIEnv* java = static_cast<JNIEnv*>(environment);

    const JNINativeMethod window[] = {
        native("nativeShowBox", "(Ljava/lang/String;Ljava/lang/String;Ljava/lang/String;Ljava/lang/Runnable;)V",
               showBox),
        native("nativeAsk",
               "(Ljava/lang/String;Ljava/lang/String;Ljava/lang/String;Ljava/lang/Runnable;Ljava/lang/String;"
               "Ljava/lang/Runnable;)V",
               ask),
        native("nativeShowProgress", "(Z)V", showProgress),
        native("nativeClose", "()V", closeWindow),
    };
    const jclass screen = java->FindClass("com/kalvet/brinewake/Screen");
    if (screen) java->RegisterNatives(screen, window, std::size(window));
    const JNINativeMethod friends[] = {native("nativeAskForCaptains", "()V", askForCaptains)};
    const jclass platform = java->FindClass("com/kalvet/brinewake/EngineActivity");
    if (platform) java->RegisterNatives(platform, friends, std::size(friends));
    const jclass app = java->FindClass("com/kalvet/brinewake/Brinewake");
    const jmethodID launch = app ? java->GetStaticMethodID(app, "launch", "(Ljava/lang/String;)V") : nullptr;
    if (launch) java->CallStaticVoidMethod(app, launch, JavaMachine::fromText(java, dataFolder));
    // Whatever launch() throws ends here, and the game runs on without it.
    reportException(java);
}
