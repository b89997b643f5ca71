#pragma once

#include <array>

#include "ui/ships/LargeShip.h"
#include "ui/ships/ShipList.h"
#include "ui/toolkit/CoinBar.h"
#include "ui/toolkit/GoldBar.h"
#include "ui/toolkit/Listening.h"

class CForgeData;

// A star for a ship, if it goes well: what it would bring, what it costs, and how likely it is.
class StrengthenLayer : public Listening<ViewLayer>, public XSTableViewDelegate {
public:
    StrengthenLayer();

    void show() override;
    void updateFromBoat() override;
    void updateFromPlayer(const _GamePlayer& player) override;
    void tableCellTouched(XSTableView*, XSTableViewCell* cell) override;

private:
    void placeNumbers();
    void showShip();
    void showPrice();
    const CForgeData* nextStar() const;

    void onStrengthenClick();
    void onSureStrenClick();
    void onSuccessClick();
    void onSureAddSuccessCick();
    void onMorePlaces();
    void onCloseClick();

    ShipList source;
    engine::Ref<XSTableView> list;
    engine::Ref<LargeShip> ship;
    engine::Ref<engine::Label> count, rate, price;
    engine::Ref<engine::Sprite> currency;
    struct Row {
        engine::Ref<engine::Label> value, gain;
    };
    std::array<Row, 6> rows;
    engine::Ref<Button> strengthen, makeSure;
    engine::Ref<CoinBar> coins;
    engine::Ref<GoldBar> gold;
    int32_t chosen = 0;
    // He pays for certainty.
    bool sureSuccess = false;
};
