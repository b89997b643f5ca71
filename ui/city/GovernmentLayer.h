#pragma once

#include "ui/city/House.h"
#include "ui/toolkit/CoinBar.h"
#include "ui/toolkit/HowMany.h"

class CityContainer;

// The town hall: the player invests in the port, and gets relief money while he has next to nothing.
class GovernmentLayer : public House {
public:
    explicit GovernmentLayer(CityContainer& hub);

    void updateFromPlayer(const _GamePlayer& player) override;

private:
    void placeInvesting();
    void placeSunbeams();
    void onInvestmentClick();
    void showAmount(int coins);
    void onSureInvestmentClick();
    void onInvestmentEnd();
    void onReliefClick();
    void onReliefEnd();

    engine::Ref<Button> investment, relief;
    engine::Ref<CoinBar> purse;
    engine::Ref<HowMany> investing;
    engine::Ref<engine::Label> boom, total, amount;
};
