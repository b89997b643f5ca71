#pragma once

#include <array>
#include <memory>

#include "platform/engine/Layer.h"
#include "ui/battle/FightShip.h"

class SceneMapLayer;

// The waters of a battle, in the places of the sea map: their border, and the ships of both sides.
class Battleground : public engine::Layer {
public:
    Battleground();

    // On the part of the map that is seen.
    void lieOn(const SceneMapLayer& sea);
    void followShips();

    // None where nobody is shown, or there is no such place.
    FightShip* shipAt(int32_t camp, int32_t slot) const;
    FightShip* flagship(int32_t camp) const;
    // All that are shown of a side.
    std::vector<FightShip*> shipsOf(int32_t camp) const;

    float mapHeight = 0;

private:
    void drawBorder(const engine::Rect& area, const char* particles);

    std::array<std::unique_ptr<FightShip>, 6> ships;
};

// As the controller knows her.
_GameFightShip recordOf(const FightShip& ship);
