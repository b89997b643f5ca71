#pragma once

#include <cstdint>

#include "ui/sea/PortGoods.h"
#include "ui/toolkit/Place.h"
#include "ui/toolkit/Popup.h"

// The card of a port on the chart: what its market sells, what is in fashion there and where to get it; or what the islands
// behind a mine port yield. At sea the ship can be sent there.
class HotPopLayer : public Popup {
public:
    HotPopLayer();

    void updateCity(uint32_t cityID, bool canSailThere);
    // False when the ship can't be sent there from here.
    bool highlightGo();

private:
    void placeMarket();
    void showMine(uint32_t port);
    void startAutoSail();

    uint32_t city = 0;
    const engine::Ref<Button> go;
    engine::Ref<engine::BitmapLabel> title, name;
    engine::Ref<RichLabel> description;
    // What stands there for a market, and for a mine port.
    const engine::Ref<ViewLayer> market;
    engine::Ref<engine::Node> mine;
    engine::Ref<engine::Label> noFashion;
    MarketGoodsList goods;
    HotGoodsList hotGoods;
    engine::Ref<XSTableView> goodsList, hotList;
};
