/*
 * Passes sharing, feedback mails and message boxes on to the Java side, and fills in the localized
 * texts where the caller gives none.
 */
#include "foundation/ShareMgr.h"

#include "controller/PlayerCommands.h"
#include "foundation/Format.h"
#include "foundation/Global.h"
#include "foundation/JavaCalls.h"

ShareMgr* ShareMgr::singleton() {
    static ShareMgr manager;
    return &manager;
}

void ShareMgr::shareToForeignSNS() { showShareSelectJNI(); }

void ShareMgr::showFeedback() {
    // The role's number in the subject tells whose feedback it is.
    const std::string subject =
        StringWithFormat("[tovra]Player(%qi),%s", playerDesk().getPlayerRoleID(), BWLocalizedString("STRING_0078"));
    openEMailJNI(BWLocalizedString("STRING_0079"), subject, BWLocalizedString("STRING_0080"));
}

void ExitMsgBox(std::string_view title, std::string_view text) {
    // One of the two is enough: a title with an empty text is shown as it is.
    if (title.empty() && text.empty()) TipMsgBox("Error", BWLocalizedString("CHECK_DATA_FAILED"));
    else TipMsgBox(title, text);
}

void TipMsgBox(std::string_view title, std::string_view text) { showWarningMessageBoxJNI(title, text); }
