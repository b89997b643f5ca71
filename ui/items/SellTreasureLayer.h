#pragma once

#include <cstdint>

#include "ui/items/SellLayer.h"

// Treasures: they bring coins and reputation. Whoever shows them hears of it.
class SellTreasureLayer : public SellLayer {
public:
    explicit SellTreasureLayer(uint32_t treasureID);

private:
    void sell(int number) override;

    const uint32_t treasure;
};
