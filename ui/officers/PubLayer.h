#pragma once

#include "ui/city/House.h"

class CityContainer;
class EnlistLayer;

// The pub: officers who look for a ship, and a game of luck.
class PubLayer : public House {
public:
    explicit PubLayer(CityContainer& hub);

    bool setHighlight(std::string_view key) override;

private:
    void onEnlistClick();
    void onLotteryClick();
    void onLotteryClose();

    engine::Ref<Button> hire, lottery;
    engine::Ref<EnlistLayer> guests;
    engine::Ref<ViewLayer> game;
};
