#include "online/LoginActivity.h"

#include "controller/GameController.h"
#include "controller/Notify.h"
#include "foundation/CalendarDay.h"
#include "foundation/Global.h"
#include "foundation/Lookup.h"
#include "online/PackSend.h"
#include "ui/toolkit/FloatMessage.h"

namespace {

constexpr int32_t lastDay = 4;

} // namespace

LoginActivity* LoginActivity::singleton() {
    static LoginActivity activity;
    return &activity;
}

void LoginActivity::clear() {
    days.clear();
    level = lastAwardTime = 0;
    takenToday = false;
}

const std::vector<_GameAward>& LoginActivity::getDayAward(int32_t day) const {
    static const std::vector<_GameAward> none;
    const std::vector<_GameAward>* awards = lookUp(days, day);
    return awards ? *awards : none;
}

void LoginActivity::updateStatus() {
    const int32_t passed = calendarDay(GameController::singleton()->getServerTime()) - calendarDay(lastAwardTime);
    if (passed > 1 || (passed == 1 && level > lastDay)) level = 0;
    takenToday = lastAwardTime != 0 && passed == 0;
}

bool LoginActivity::getDayAward() {
    if (takenToday || takenOnServer) return false;
    GameController* controller = GameController::singleton();
    const std::vector<_GameAward>& awards = getDayAward(level);
    for (const _GameAward& award : awards) controller->gainAward(award);
    PackSend::singleton()->sendLoginAwardLog(level, awards);
    notify(ListenerKind::Player);
    ++level;
    FloatMessage::showContent(StringWithFormat(BWLocalizedString("STRING_01061"), level));
    takenToday = true;
    lastAwardTime = controller->getServerTime();
    controller->saveAndUploadRecord();
    return true;
}
