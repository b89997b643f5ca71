#pragma once

#include <cstdint>

#include "platform/engine/Geometry.h"
#include "platform/engine/Object.h"

class FanNode;
class ShipFigure;
class ShipPanel;
struct _GameFightShip;
enum _CampType : int32_t;
enum _Direction : int32_t;
namespace engine {
class Node;
}

// One of the six places of a battle, on the screen: the ship that fights there, who she is, and how far the player's
// guns reach.
class FightShip {
public:
    FightShip(engine::Node* field, _CampType camp, int32_t slot);
    ~FightShip();

    // Every frame. Another ship may have come in her place; one that is lost goes down, and one that got away is gone.
    void follow(const _GameFightShip& ship, float mapHeight);
    bool isShown() const { return typeID != 0; }

    // None while nobody is shown.
    const engine::Ref<ShipFigure>& figure() const { return sails; }
    const engine::Ref<ShipPanel>& panel() const { return bars; }
    // Her guns reach further, or less far.
    void measureGuns(const _GameFightShip& ship);
    void showGuns(bool on);

    // The other side's flagship has a double beside her, until that skill is over.
    void haunt(const _GameFightShip& flagship);
    void endHaunting();
    const engine::Ref<ShipFigure>& ghost() const { return doppelganger; }

    const _CampType camp;
    const int32_t slot;

private:
    void appear(const _GameFightShip& ship);
    void vanish();
    void sink();

    engine::Node* const field;
    uint32_t typeID = 0;
    engine::Ref<ShipFigure> sails, doppelganger;
    engine::Ref<ShipPanel> bars;
    engine::Ref<FanNode> guns;
};
