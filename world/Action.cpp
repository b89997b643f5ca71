/*
 * Paces a ship's turning: one step per call, with leftover time kept.
 */
#include "world/Action.h"

#include "world/Entity.h"

void Action::turnGradually(Entity& ship, _Direction target) {
    constexpr float interval = 0.05f;
    if (elapsed < interval) return;
    elapsed -= interval;
    ship.turnTo(target);
}
