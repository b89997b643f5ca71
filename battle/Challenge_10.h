#pragma once

#include "battle/Challenge.h"

// A voyage against the calendar, past hunters who end it.
class Challenge_10 : public Challenge {
public:
    Challenge_10();

    void init() override;
    int64_t calculateScore() override;
    bool onReachCity(uint32_t cityID) override;
    void onAddDay() override;
};
