#pragma once

#include "platform/engine/Menu.h"
#include "ui/sea/SeaShip.h"

// The player's flagship on the sea.
class OwnShip : public engine::Menu {
public:
    explicit OwnShip(const engine::Callback& onTap);

    // Where she is in the game now.
    void follow(float mapHeight);
    // "She sails by herself", above her.
    void setAutoNaviVis(bool on);
    // None without a fleet.
    ShipSprite* getSprite() const { return ship ? ship->sprite.get() : nullptr; }

private:
    engine::Ref<SeaShip> ship;
    engine::Ref<engine::Node> helm;
};
