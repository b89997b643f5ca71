#include "online/ProtectActivityLiancourtRocks.h"

#include "foundation/Format.h"
#include "online/CFloatMsg.h"
#include "ui/toolkit/FloatMessage.h"

void ProtectActivityLiancourtRocks::OpenActivity() {
    open = true;
    if (!beginMarquee.empty()) CFloatMsg::singleton()->PushFloatMsg(beginMarquee);
    if (!beginFloatMsg.empty()) FloatMessage::showContent(beginFloatMsg);
}

std::string ProtectActivityLiancourtRocks::GetEndMarquee(const std::string& hero, bool fallen) const {
    return fallen ? StringWithFormat(successMarquee, hero) : failMarquee;
}
