#pragma once

#include <array>

#include "ui/ships/ShipLook.h"
#include "ui/toolkit/CoinBar.h"
#include "ui/toolkit/GoldBar.h"
#include "ui/toolkit/Listening.h"
#include "ui/toolkit/Sheets.h"
#include "ui/toolkit/Place.h"

class CRemakeData;
class ShipCommission;
class ShipyardView;

// One of the player's ships becomes a better type: a page for each that can be made, what she keeps of the old one, and
// what it takes.
class ShipTranspformLayer : public Listening<ViewLayer> {
public:
    explicit ShipTranspformLayer(ShipyardView& yard);

    void updateFromPlayer(const _GamePlayer& player) override;

private:
    const Sheets pictures{"gui-ship-transpform"};
    void placeTarget();
    void placeNumbers();
    void placePrices(const engine::Ref<engine::Menu>& menu);
    void placeNeeds(const engine::Ref<engine::Menu>& menu);
    void onShowPage();
    void showKept();
    void showNeeds();
    void showPrices();
    void showReady();
    const CRemakeData* remaking() const;

    void onChooseShipClick();
    void onShipSelect(int row);
    void forget();
    void onCoinTranspformClick() { payWith(false); }
    void onGoldTranspformClick() { payWith(true); }
    void payWith(bool gold);
    void onSureTranspform();
    void onTranspformClick();
    void onTransCompleted();
    void onMorePlaces();
    void onCloseClick();

    ShipyardView& yard;
    // The types that can be made.
    const std::vector<uint32_t> targets;
    engine::Ref<PagedScrollLayer> pager;
    engine::Ref<engine::Label> name, needed;
    struct Row {
        engine::Ref<engine::Label> value, kept;
    };
    std::array<Row, numberOfShipNumbers> rows;
    struct Need {
        engine::Ref<engine::Node> bar;
        engine::Ref<engine::Label> name, count;
    };
    std::array<Need, 2> needs;
    struct Price {
        engine::Ref<engine::Sprite> frame;
        engine::Ref<engine::Label> amount;
    };
    Price inCoins, inGold;
    engine::Ref<Button> ship, remake;
    engine::Ref<engine::Node> shipPicture;
    engine::Ref<ShipCommission> ships;
    engine::Ref<CoinBar> coins;
    engine::Ref<GoldBar> gold;
    // By its place among the player's own; -1 for none.
    int32_t given = -1;
    const CRemakeData* shownPlan = nullptr;
    bool paysGold = false;
};
