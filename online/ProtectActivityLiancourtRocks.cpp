/*
 * Keeps whether the defence is open and picks the texts to show when it begins and ends.
 */
#include "online/ProtectActivityLiancourtRocks.h"

#include "foundation/Format.h"
#include "model/FunctionMgr.h"
#include "online/CFloatMsg.h"
#include "ui/toolkit/FloatMessage.h"

bool ProtectActivityLiancourtRocks::isWithinReach() {
    return FunctionMgr::singleton()->isOpen(Function::DefendActive);
}

void ProtectActivityLiancourtRocks::OpenActivity() {
    // Set before the check, so the state is right even for a captain who gets no news of it.
    open = true;
    if (!isWithinReach()) return;
    if (!beginMarquee.empty()) CFloatMsg::singleton()->PushFloatMsg(beginMarquee);
    if (!beginFloatMsg.empty()) FloatMessage::showContent(beginFloatMsg);
}

std::string ProtectActivityLiancourtRocks::GetEndMarquee(const std::string& hero, bool fallen) const {
    // successMarquee is a format that takes the hero's name; failMarquee is used as it stands.
    return fallen ? StringWithFormat(successMarquee, hero) : failMarquee;
}
