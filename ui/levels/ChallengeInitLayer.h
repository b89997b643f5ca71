#pragma once

#include <array>
#include <vector>

#include "controller/ChallengeCommands.h"
#include "ui/toolkit/Place.h"
#include "ui/toolkit/Sheets.h"
#include "ui/toolkit/ViewLayer.h"

class AdjutantCommission;
class ShipCommission;

// What a level is about, and whom the player takes along: an officer, a flagship and two more ships, as far as the level
// allows. From here it begins.
class ChallengeInitLayer : public ViewLayer {
public:
    ChallengeInitLayer(const _GameChallenge& level, const engine::Callback& onReturn);
    ~ChallengeInitLayer() override;

private:
    void placeNumbers();
    void placeSlot(const engine::Ref<engine::Menu>& menu, int32_t slot, float x);
    void onResourcesClick(engine::MenuItem* choose);
    void onResourcesCancel(engine::MenuItem* cancel);
    void onAdjutantSelect(int index);
    void onShipSelect(int index);
    // -1 empties the slot.
    void updateResources(int32_t slot, int32_t index);
    std::vector<int32_t> chosenShips() const;
    void onChanllengeBeginClick();
    void onChanllengeBeginImpl();
    void onCloseClick();

    const Sheets pictures{"gui-challenge"};
    const _GameChallenge level;
    const engine::Callback onReturn;
    // In the order of the level's flags. What it doesn't allow has no buttons.
    struct Slot {
        engine::Ref<Button> choose, cancel;
        engine::Ref<engine::Sprite> mark;
        int32_t chosen = -1;
    };
    std::array<Slot, 4> slots;
    int32_t currentSlot = 0;
    engine::Ref<AdjutantCommission> officers;
    engine::Ref<ShipCommission> ships;
};
