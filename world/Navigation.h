#pragma once

#include "world/Action.h"

class MyPlayer;

// The player steers: straight on, and around a coast as long as that leads on.
class Navigation : public Action {
public:
    Navigation(MyPlayer& ship, _Direction direction) : ship(ship), direction(direction) {}

    ActionKind type() const override { return ActionKind::Navigation; }
    void update(float dt) override;

private:
    // False when land lies there.
    bool sailTo(_Direction heading, float way);

    MyPlayer& ship;
    _Direction direction;
};
