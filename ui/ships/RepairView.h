#pragma once

#include "ui/toolkit/HowMany.h"

#include "platform/engine/Label.h"

// How many points of a ship's hull shall be mended, and what that costs.
class RepairView : public HowMany {
public:
    RepairView();
    // Opens it for that ship of the player's.
    void changeRepairPop(int32_t shipIndex);

private:
    void follow(int points);
    void onConfirmClick();

    int32_t ship = 0;
    engine::Ref<engine::Label> hull, price, total;
};
