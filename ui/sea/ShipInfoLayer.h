#pragma once

#include "ui/sea/FleetCard.h"
#include "ui/toolkit/Popup.h"

// The card of a fleet at sea: who she is, how strong, what she carries, and the button that attacks her.
class ShipInfoLayer : public Popup {
public:
    // The button that attacks has the slot as its tag. It is the caller who takes the card away, then and when it has
    // closed.
    ShipInfoLayer(_shipCategory category, int32_t slot, const engine::Callback& onAttack,
                  const engine::Callback& onClosed);

    void onEnter() override;
    void onExit() override;
    void onHidden() override { onClosed(); }

private:
    void placeHeader();
    void placeMood();
    void placeShips();
    void placeOwnShip(const FleetCard::Ship& ship, size_t place, float x);
    void placeThings();

    const engine::Callback onClosed;
    const FleetCard card;
    // The player's own ships show more.
    const bool isOwn;
};
