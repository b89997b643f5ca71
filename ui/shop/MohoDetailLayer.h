#pragma once

#include <cstdint>

#include "ui/toolkit/Delivery.h"
#include "ui/toolkit/Popup.h"

// The card of an award box: what may lie inside. For one that lies in his bag the player may also open or sell it. It
// leaves when it is closed.
//
//     const auto card = engine::make<MohoDetailLayer>(6004, Callback{this, &Bag::onOpen}, Callback{this, &Bag::onSell});
class MohoDetailLayer : public Popup {
public:
    // With callbacks it has their buttons; it has closed by then.
    explicit MohoDetailLayer(int32_t box, const engine::Callback& onOpen = nullptr,
                             const engine::Callback& onSell = nullptr);

    void onEnter() override;
    void onHidden() override { removeFromParent(); }
    void eventGetMohoDataFinish() override;

private:
    void placeContents();
    void placeRange(std::string_view picture, const std::string& range, float x);
    void placePapers();
    void onOpenClick() { leaveWith(openIt); }
    void onSellClicked() { leaveWith(sellIt); }
    void leaveWith(const engine::Callback& what);

    const int32_t box;
    const engine::Callback openIt, sellIt;
    Delivery contents;
};
