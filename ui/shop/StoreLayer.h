#pragma once

#include "ui/toolkit/Delivery.h"
#include "ui/toolkit/Listening.h"
#include "ui/toolkit/Place.h"
#include "ui/toolkit/Sheets.h"
#include "ui/toolkit/TabPages.h"

// The store: blueprints and exercises for gold, skills and cargo for reputation, and the lucky chest. Its shelves are
// filled by the server.
class StoreLayer : public Listening<ViewLayer> {
public:
    // Whoever opens it also closes it: the callback belongs to its close button.
    explicit StoreLayer(const engine::Callback& onClose);

    // While the player still looks for the button.
    static void readPicturesAhead();

    // Another tab than the first, before or after it is shown.
    void onShowBuy(int32_t tab) { tabs->choose(tab); }
    void onShown() override;
    void onExit() override;
    void eventRespondShopGoods(const engine::Value& reply) override;

private:
    void onPageClick(int tab);

    const Sheets pictures{"gui-shipyard-1", "gui-shipyard-2"};
    TabPages pages;
    engine::Ref<Tabs> tabs;
    // The server has said what there is.
    bool stocked;
    Delivery goods;
};
