#include "world/Navigation.h"

#include "world/MyPlayer.h"
#include "world/SceneMap.h"

void Navigation::update(float dt) {
    Action::update(dt);
    finished = stopRequested;
    if (finished) return;
    turnGradually(ship, direction);

    const float way = float(ship.getSpeed()) * dt;
    if (sailTo(ship.direction, way)) return;
    if (ship.sailAround(direction, way, 4)) {
        direction = ship.direction;
    } else if (!sailTo(direction, way)) {
        finished = true;
    }
}

bool Navigation::sailTo(_Direction heading, float way) {
    const engine::Point place = ship.pointAhead(heading, way);
    // Sailing by itself, the ship may have cut a corner of the land. It gets off again where water is near.
    const bool isFree = ship.canPass(place) || (!ship.canPass(ship.position) &&
                                                ship.canPass(ship.pointAhead(heading, SceneMap::tileSize)));
    if (isFree) ship.position = place;
    return isFree;
}
