#pragma once

#include <cstdint>

// The achievements and their titles. There are none to reach yet.
class CAchieve {
public:
    static CAchieve* singleton() {
        static CAchieve achievements;
        return &achievements;
    }

    void Clear() {}

    // What fame adds to each of the player's ships in battle.
    int32_t GetAddPower() const { return 0; }
    int32_t GetAddArmor() const { return 0; }
    int32_t GetAddDurability() const { return 0; }
    int32_t GetAddSailor() const { return 0; }
};
