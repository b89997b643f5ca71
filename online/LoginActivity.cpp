/*
 * Hands out the daily login awards and keeps the player's place in the row. updateStatus compares
 * calendar days and has to run before getDayAward, which trusts takenToday and level without
 * looking at the clock.
 */
#include "online/LoginActivity.h"

#include "controller/AwardCommands.h"
#include "controller/GameClock.h"
#include "controller/Notify.h"
#include "controller/RecordCommands.h"
#include "foundation/CalendarDay.h"
#include "foundation/Global.h"
#include "foundation/Lookup.h"
#include "online/PackSend.h"
#include "ui/toolkit/FloatMessage.h"

namespace {

// Counted from 0, so the fifth day.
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
    // After an award on day 100, day 101 goes on with the row, while day 102 gives 2 and starts at
    // 0 again. After the fifth award level is 5, and the next day starts anew too.
    const int32_t passed = calendarDay(gameClock().getServerTime()) - calendarDay(lastAwardTime);
    if (passed > 1 || (passed == 1 && level > lastDay)) level = 0;
    takenToday = lastAwardTime != 0 && passed == 0;
}

bool LoginActivity::getDayAward() {
    if (takenToday || takenOnServer || isEmpty()) return false;
    const std::vector<_GameAward>& awards = getDayAward(level);
    for (const _GameAward& award : awards) awardDesk().gainAward(award);
    PackSend::singleton()->sendLoginAwardLog(level, awards);
    notify(ListenerKind::Player);
    // The log above got the day counted from 0; the notice shows it counted from 1.
    ++level;
    FloatMessage::showContent(StringWithFormat(BWLocalizedString("STRING_01061"), level));
    takenToday = true;
    lastAwardTime = gameClock().getServerTime();
    recordDesk().saveAndUploadRecord();
    return true;
}
