#pragma once

#include "battle/Challenge.h"

// Two minutes of digging, on one beach after the other.
class Challenge_7 : public Challenge {
public:
    Challenge_7();

    void init() override;
    int64_t calculateScore() override;
    void update(float seconds) override;
    bool onNoSailor() override { return onExcavateExit(false); }
    bool onExcavateExit(bool won) override;
    bool onRefreshExcavate(bool found) override;
    int32_t totalOfTreasuresFound() override { return treasuresFound; }

private:
    int32_t treasuresFound = 0;
};
