#include "ui/battle/CameraSweep.h"

#include "controller/BattleCommands.h"
#include "ui/sea/SceneMapLayer.h"

using engine::Point;

namespace {

// Seconds on each place, and on the battlefield alone.
constexpr float look = 3, glance = 2;
// Map units a second.
constexpr float speed = 300;

} // namespace

CameraSweep::CameraSweep(SceneMapLayer& sea) : sea(sea) {
    const _GameBattlefieldRange range = battleDesk().getGameBattlefieldRange();
    const Point middle = range.area.middle();
    shows = range.viewPoint1 != Point();
    rest = shows ? look : glance;
    place = shows ? range.viewPoint1 : middle;
    if (shows && range.showsMiddle) ahead.push_back(middle);
    if (shows && range.viewPoint2 != Point()) ahead.push_back(range.viewPoint2);
    sea.moveTo(place);
}

bool CameraSweep::advance(float seconds) {
    rest -= seconds;
    if (rest > 0) return false;
    if (ahead.empty()) return true;
    const Point way = ahead.back() - place;
    const float step = speed * seconds;
    const bool arrives = way.length() <= step;
    place = arrives ? ahead.back() : place + way.normalized() * step;
    sea.moveTo(place);
    if (!arrives) return false;
    ahead.pop_back();
    rest = look;
    // The last place is where the battle begins.
    return ahead.empty();
}
