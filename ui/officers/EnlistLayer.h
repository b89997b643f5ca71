#pragma once

#include <array>

#include "ui/toolkit/CoinBar.h"
#include "ui/toolkit/GoldBar.h"
#include "ui/toolkit/Listening.h"
#include "ui/toolkit/Place.h"

enum _AdjutantEnlistCostType : int32_t;
enum _AdjutantRefreshType : int32_t;
struct _GameAdjutant;

// Officers who look for a ship, a page for each: what they can do, what they ask, and new faces for gold or medals.
class EnlistLayer : public Listening<ViewLayer> {
public:
    EnlistLayer();

    bool setHighlight(std::string_view key);
    void show() override;
    void updateFromPlayer(const _GamePlayer& player) override;
    // Wherever the mouse is.
    bool wheelTurned(engine::Point mouse, float steps) override;

private:
    void placeNumbers();
    void placePrices();
    void updateMyAdjutantNum();
    void updateEnlistAdjutant();
    void onShowPage();
    void showNobody();
    void showPrice(const _GameAdjutant& guest);

    // What he is paid with; and what new faces cost.
    void onEnlistItemClickByCoin();
    void onEnlistItemClickByGold();
    void onEnlistItemClickByMedal();
    void onBuyClick(_AdjutantEnlistCostType payment);
    void onSureBuyClick();
    void onRefreshByGold();
    void onRefreshByMedals();
    void onHeroAdjExistWarning();
    void onRenovateClick();
    void onSureRenovateClick();
    void onClose();
    int32_t chosen() const;

    engine::Ref<engine::Label> crew, name, level, page, days, price;
    std::array<engine::Ref<engine::Label>, 3> abilities;
    engine::Ref<engine::Sprite> skillIcon, skillFlag, flag;
    engine::Ref<engine::Label> skillName, skillText;
    engine::Ref<CoinBar> coins;
    engine::Ref<GoldBar> gold;
    engine::Ref<PagedScrollLayer> pager;
    engine::Ref<engine::Node> coinPrice, heroPrice;
    engine::Ref<Button> refreshByGold, forCoins, forGold, forMedals;

    _AdjutantEnlistCostType payment{};
    _AdjutantRefreshType refreshing{};
};
