// What the app's Java part calls. The names are those of its native methods.
//
// Java calls on its own threads. The data folder, the network's state and the answers to questions are dealt with
// at once; everything else waits for the next frame, and then runs on the main thread.

#include <utility>

#include "controller/GameNotices.h"
#include "controller/PlayerCommands.h"
#include "controller/RecordCommands.h"
#include "foundation/Device.h"
#include "foundation/EngineExtension.h"
#include "foundation/FacebookController.h"
#include "foundation/GameApplication.h"
#include "foundation/GameMessages.h"
#include "foundation/Global.h"
#include "foundation/JavaCalls.h"
#include "foundation/JavaMachine.h"
#include "foundation/ModelLock.h"
#include "foundation/ServerConfig.h"
#include "foundation/Settings.h"
#include "foundation/ShareMgr.h"
#include "online/PackSend.h"
#include "online/Resource.h"
#include "online/StoreManager.h"
#include "platform/engine/Files.h"
#include "platform/engine/Log.h"
#include "platform/engine/MainThread.h"
#include "ui/frame/BuyGoldLayer.h"
#include "ui/frame/GameView.h"

namespace {

// In bytes, for each of the two account texts. A longer one is cut, not refused.
constexpr size_t longestAccountText = 127;
// Shorter ones are no accounts yet.
constexpr size_t shortestAccount = 17;

// Hands work from a Java thread to the main thread. The Java call returns without waiting for it,
// so a result cannot go back to Java this way.
template <class Work>
void inNextFrame(Work work) {
    // The closure has to own all that it uses, because the Java call that posted it may be long
    // over when it runs.
    engine::MainThread::post([work = std::move(work)] {
        // Taken when the work runs and not when it is posted, so posting does not wait for a frame
        // that holds the model. The mutex is recursive, so the work may call functions that take
        // the lock again.
        const ModelLock lock;
        work();
    });
}

// Does nothing with a text that is none.
template <class Work>
void inNextFrame(JNIEnv* java, jstring text, Work work) {
    // The text is converted here, on the calling thread: a jstring is valid only during its native
    // call, and a JNIEnv only on its own thread. Neither may be captured by the posted work.
    if (text) inNextFrame([text = JavaMachine::toText(java, text), work = std::move(work)] { work(text); });
}

// The common path of both account notices. Both texts are read and cut on the Java thread, then
// stored and announced together in one frame; if either is null, the account stays as it was and
// there is no notice.
void noticeAccount(JNIEnv* java, jstring uuid, jstring userId, GameMessage notice) {
    if (!uuid || !userId) return;
    const auto read = [java](jstring text) {
        std::string account = JavaMachine::toText(java, text);
        // A three-byte character in bytes 126 to 128 would straddle the limit, so the account then
        // ends after 126 bytes and stays valid UTF-8.
        account.resize(wholeCharacters(account, longestAccountText));
        return account;
    };
    inNextFrame([notice, uuid = read(uuid), userId = read(userId)] {
        // Only a completed login takes this step, and it comes before the account changes. The
        // notice goes last, so that whoever handles it finds both new values.
        if (notice == messagePlaydeckLoginComplete) recordDesk().waitPlaydeckLoginComplete();
        PlaydeckUUID = uuid;
        PlaydeckUserID = userId;
        BWPostMessage(notice);
    });
}

} // namespace

extern "C" {

// --- The app ---

JNIEXPORT void JNICALL Java_com_kalvet_brinewake_Brinewake_y9(JNIEnv* java, jclass, jstring folder) {
    if (!folder) return;
    // Done on the calling thread, so the path is in place when the Java call returns and work that
    // is posted later can rely on it. A null folder leaves the earlier path.
    androidGameDataPath = JavaMachine::toText(java, folder);
    engine::Files::setWritablePath(androidGameDataPath);
    engine::log("The data folder is %s", androidGameDataPath.c_str());
}

JNIEXPORT void JNICALL Java_com_kalvet_brinewake_Brinewake_y2(JNIEnv*, jclass, jint online) {
    // Only 1 means online; every other number counts as offline.
    g_NetworkState = online == 1;
}

JNIEXPORT void JNICALL Java_com_kalvet_brinewake_Brinewake_y6(JNIEnv*, jclass) {
    inNextFrame(GameApplication::leave);
}

JNIEXPORT void JNICALL Java_com_kalvet_brinewake_Brinewake_y10(JNIEnv*, jclass) {
    inNextFrame(GameApplication::onLowMemory);
}

JNIEXPORT void JNICALL Java_com_kalvet_brinewake_Brinewake_y1(JNIEnv* java, jclass, jstring id) {
    inNextFrame(java, id, [](const std::string& face) { Resource::singleton()->parseImageWithDataMSG(face); });
}

JNIEXPORT jlong JNICALL Java_com_kalvet_brinewake_Brinewake_getPlayerRoleID(JNIEnv*, jclass) {
    // Java needs the answer at once, so this cannot be posted. The calling thread waits here until
    // the main loop lets go of the model.
    const ModelLock lock;
    return playerDesk().getPlayerRoleID();
}

JNIEXPORT jstring JNICALL Java_com_kalvet_brinewake_Brinewake_getShareString(JNIEnv* java, jclass) {
    // Held until the Java string is made, so the share text cannot be replaced by a holder of the
    // model while it is being read.
    const ModelLock lock;
    return JavaMachine::fromText(java, ShareMgr::singleton()->shareText);
}

JNIEXPORT void JNICALL Java_com_kalvet_brinewake_Brinewake_nativeShareSuccess(JNIEnv*, jclass) {
    inNextFrame(BWShareSuccess);
}

// --- The social platform ---

JNIEXPORT void JNICALL Java_com_kalvet_brinewake_Brinewake_y3(JNIEnv*, jclass) {
    inNextFrame([] { notices().NoticeLoginFacebook(); });
}

JNIEXPORT void JNICALL Java_com_kalvet_brinewake_Brinewake_y4(JNIEnv*, jclass) {
    // The invitation is fetched when the frame runs, not when Java reports the success.
    inNextFrame([] { notices().NoticeInviteFriendSucceed(FacebookController::singleton()->invitation()); });
}

JNIEXPORT void JNICALL Java_com_kalvet_brinewake_Brinewake_y5(JNIEnv*, jclass) {
    inNextFrame([] { FacebookController::singleton()->RequestMyPlatformSuccess(); });
}

JNIEXPORT void JNICALL Java_com_kalvet_brinewake_Brinewake_nativeRequestFriendsPlatformSucceed(JNIEnv*, jclass) {
    inNextFrame([] { FacebookController::singleton()->RequestFriendsPlatformSuccess(); });
}

// --- Gold for real money ---

JNIEXPORT void JNICALL Java_com_kalvet_brinewake_Brinewake_y8(JNIEnv* java, jclass, jint pack, jstring order) {
    // Paid is paid, also without an order's text.
    inNextFrame([pack, text = order ? JavaMachine::toText(java, order) : ""] {
        // A null order arrives here as an empty text, together with the pack's number.
        StoreManager::onPurchaseProduct(pack, text);
    });
}

JNIEXPORT void JNICALL Java_com_kalvet_brinewake_Brinewake_y11(JNIEnv*, jclass, jint step, jint pack) {
    inNextFrame([step, pack] { StoreManager::onPurchaseStep(step, pack); });
}

JNIEXPORT void JNICALL Java_com_kalvet_brinewake_Brinewake_nativeIapRequestReturn(JNIEnv*, jclass) {
    inNextFrame(BuyGoldLayer::RequestionReturn);
}

// --- The account platform ---

JNIEXPORT void JNICALL Java_com_kalvet_brinewake_PlaydeckHelper_nativePlaydeckLoginComplete(JNIEnv* java, jclass,
                                                                                            jstring uuid,
                                                                                            jstring userId) {
    noticeAccount(java, uuid, userId, messagePlaydeckLoginComplete);
}

JNIEXPORT void JNICALL Java_com_kalvet_brinewake_PlaydeckHelper_nativePlaydeckHasLoginOn(JNIEnv* java, jclass,
                                                                                         jstring uuid,
                                                                                         jstring userId) {
    noticeAccount(java, uuid, userId, messagePlaydeckHasLoginOn);
}

// There is no game without an account.
JNIEXPORT void JNICALL Java_com_kalvet_brinewake_PlaydeckHelper_nativePlaydeckDismissDialog(JNIEnv*, jclass) {
    inNextFrame([] {
        // The account is looked at when the frame runs, so one that has arrived since the dialog
        // closed counts. With 16 bytes the login is entered again, with 17 it is not.
        if (PackSend::singleton()->getUDID().size() < shortestAccount) EnterPlaydeckJNI();
    });
}

// JNI finds a native method by its exact name, and calling one without an implementation throws
// UnsatisfiedLinkError. So the function has to exist even though it does nothing.
JNIEXPORT void JNICALL Java_com_kalvet_brinewake_PlaydeckHelper_nativePlaydeckLogoutComplete(JNIEnv*, jclass) {}
JNIEXPORT void JNICALL Java_com_kalvet_brinewake_PlaydeckHelper_nativePlaydekError(JNIEnv*, jclass) {}

// --- The list of servers ---

JNIEXPORT void JNICALL Java_com_kalvet_brinewake_ServerListDownload_nativeGetServerList(JNIEnv* java, jclass,
                                                                                        jstring list) {
    // The lists are changed under the model's lock and then ServerConfig's own, which is the order
    // that ModelLock asks for.
    inNextFrame(java, list, [](const std::string& text) { ServerConfig::singleton()->loadFromConfig(text); });
}

// There is nothing to undo after a failed download: the lists keep the hosts they had.
JNIEXPORT void JNICALL Java_com_kalvet_brinewake_ServerListDownload_nativeGetServerListError(JNIEnv*, jclass) {}

// --- Announcements ---

JNIEXPORT void JNICALL Java_com_kalvet_brinewake_AnnouncemenDlg_nativeAnnouncementStatus(JNIEnv*, jclass,
                                                                                         jint shown) {
    engine::log("isPop(%d)", int(shown));
    // Written in a frame, under the model's lock, unlike the log line above, which comes at once.
    // Any number but 1 means that nothing is open.
    inNextFrame([shown] { Settings::isOpenBillBoard = shown == 1; });
}

JNIEXPORT void JNICALL Java_com_kalvet_brinewake_AnnouncemenDlg_nativeDlgButtonClick(JNIEnv*, jclass) {
    inNextFrame(EnterPlaydeckJNI);
}

JNIEXPORT jint JNICALL Java_com_kalvet_brinewake_AnnouncemenDlg_nativeGetChannelID(JNIEnv*, jclass) {
    // Answered directly on Java's thread, without the model's lock.
    engine::log("The channel is %d", BWGetChannelType());
    return BWGetChannelType();
}

} // extern "C"
