/*
 * Moves a ship through its chain of actions and gives those actions the means to turn and to find
 * open water. Each update first brings the next action to the front if the current one has
 * finished, then runs it.
 */
#include "world/Entity.h"

#include <cstdlib>

#include "controller/GameNotices.h"
#include "model/GameModel.h"
#include "world/SceneMap.h"

namespace {

constexpr int32_t tileCost = 4;

const SceneMap& sea() { return *GameModel::singleton()->getSceneMap(); }

} // namespace

Entity::Entity() : action(engine::make<Idle>()) {}

void Entity::update(float dt) {
    // What it does may take it off the sea.
    const engine::Ref<Entity> alive = this;
    if (action->isFinished()) {
        do action = action->getNext();
        while (action && !action->init());
    }
    if (!action) {
        action = engine::make<Idle>();
        // The screens follow the player's ship only.
        if (shipType() == ShipKind::Player) notices().onMyPlayerAutoSailOver();
    }
    const engine::Ref<Action> current = action;
    current->update(dt);
}

void Entity::setNextAction(engine::Ref<Action> next) {
    // Only a request: the current action stays in front until it reports itself finished, and the
    // new chain waits behind it.
    action->stop();
    action->next(std::move(next));
}

void Entity::turnTo(_Direction target) {
    if (target == direction) return;
    int32_t step = target > direction ? 1 : -1;
    // More than half a circle apart, the other way is shorter: from 7 to 1 the difference is -6,
    // so the step becomes 1 and leads over 0.
    if (std::abs(target - direction) > 4) step = -step;
    direction = _Direction((direction + step + 8) % 8);
}

void Entity::faceTowards(engine::Point place) {
    const engine::Point way = place - position;
    direction = BWDirectionByOffset(way.x, way.y);
}

bool Entity::canPass(engine::Point point) const { return sea().getTileInPoint(point) == SceneMap::free; }

engine::Point Entity::pointAhead(int32_t heading, float way) const {
    return position + BWOffsetByDirection(heading) * way;
}

bool Entity::sailAround(_Direction heading, float way, int32_t headings) {
    constexpr int32_t turns[] = {1, -1, 2, -2, 3, -3, 4};
    for (int32_t i = 0; i < headings; ++i) {
        // With heading 0 the tries are 1, 7, 2, 6, 3, 5 and 4; adding 8 keeps the remainder from
        // going below 0. The caller may ask for 7 headings at the most.
        const auto free = _Direction((heading + turns[i] + 8) % 8);
        const engine::Point place = pointAhead(free, way);
        if (!canPass(place)) continue;
        direction = free;
        position = place;
        return true;
    }
    return false;
}

int32_t Entity::costForPass(int32_t column, int32_t row) const {
    return sea().getTileAt(column, row) == SceneMap::free ? tileCost : -1;
}
