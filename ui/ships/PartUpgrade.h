#pragma once

#include <array>

#include "model/PartBase.h"
#include "ui/toolkit/CoinBar.h"
#include "ui/toolkit/Place.h"
#include "ui/toolkit/ViewLayer.h"

// A part as it is, and as the next grade would make it; and what it would bring when it is sold.
class PartUpgrade : public ViewLayer {
public:
    PartUpgrade();
    void setUpdate(_PartType type, int32_t index, bool animate);

private:
    struct Side {
        engine::Ref<engine::Label> grade;
        std::array<engine::Ref<engine::Label>, 3> lines;
    };
    Side placeSide(const char* heading, float x);
    void onUpgradeClick();
    void onSellClick();
    void onConfirmSell();

    _PartType type = 0;
    int32_t index = 0;
    engine::Ref<engine::Label> name, hull;
    Side now, next;
    engine::Ref<CoinBar> price, purse;
    engine::Ref<Button> upgrade;
};
