#include "ui/battle/CameraSweep.h"

#include <algorithm>

#include "battle/BattleScene.h"
#include "controller/BattleCommands.h"
#include "ui/sea/SceneMapLayer.h"

using engine::Point;

namespace {

// Seconds on each place, and on the battlefield alone.
constexpr float look = 3, glance = 2;
// Map units a second.
constexpr float speed = 300;

// Some levels begin with one of his ships at the field's edge: no board and no card shall hide her.
Point inViewOfHisShips(Point middle) {
    constexpr float above = 220, below = 270;
    for (int32_t slot = 0; slot < BattleSide::places; ++slot) {
        const _GameFightShip ship = battleDesk().GameFightShipInPlayerAtIndex(slot);
        if (ship.id != 0) middle.y = std::clamp(middle.y, ship.position.y - above, ship.position.y + below);
    }
    return middle;
}

} // namespace

CameraSweep::CameraSweep(SceneMapLayer& sea) : sea(sea) {
    const _GameBattlefieldRange range = battleDesk().getGameBattlefieldRange();
    const Point middle = inViewOfHisShips(range.area.middle());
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
