#pragma once

#include <cstdint>

#include "foundation/Global.h"
#include "platform/engine/Geometry.h"
#include "platform/engine/Object.h"
#include "world/Action.h"

// The numbers are those of the messages about encounters.
enum class ShipKind : int32_t { Player, Pirate, Boss, Robot, Friend, Battle, MineNpc, TopAchieve };

// What sails the sea map: a place, a heading, and a chain of actions that move it. Its owner holds it in a Ref and
// updates it each frame; who places a ship writes its fields.
class Entity : public engine::Object {
public:
    Entity();

    virtual void update(float dt);
    // What entering a tile costs it; below 0 it can't. The path search asks this for every tile.
    virtual int32_t costForPass(int32_t column, int32_t row) const;
    // In map units a second.
    virtual int32_t getSpeed() const = 0;
    virtual ShipKind shipType() const = 0;

    // --- What it does ---
    // Ends what it does now, and goes on with this in the next frame. None stops it.
    void setNextAction(engine::Ref<Action> action);
    // Ends what it does now, and goes on with what stands behind that.
    void cancelCurrentAction() { action->stop(); }
    const Action* getCurrentAction() const { return action.get(); }
    // The first of this class, now or later; none when there is none.
    template <class T>
    T* findAction() const {
        for (Action* each = action.get(); each; each = each->getNext().get()) {
            if (auto* found = dynamic_cast<T*>(each)) return found;
        }
        return nullptr;
    }

    // --- For its actions ---
    // One step of 45 degrees, the shorter way round.
    void turnTo(_Direction target);
    // At once.
    void faceTowards(engine::Point place);
    // Whether there is open water.
    bool canPass(engine::Point point) const;
    // So far along a heading.
    engine::Point pointAhead(int32_t heading, float way) const;
    // Something lies ahead: sails on the first free heading beside this one, to the right and to the left in turn.
    // False, and it stays where it is, when none of so many is free.
    bool sailAround(_Direction heading, float way, int32_t headings);

    // On the current sea map, in its units.
    engine::Point position;
    _Direction direction = _DirectionUp;

private:
    // Never none.
    engine::Ref<Action> action;
};
