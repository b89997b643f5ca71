/*
 * Shows a card for one thing, either with plain text or, for a treasure, with its effect,
 * description, price and perhaps a button to sell it. The static methods are the way in: they make
 * the card, fill it, and then open it over the caller's screen.
 */
#include "ui/items/GoodsAttributesLayer.h"

#include "controller/TreasureCommands.h"
#include "foundation/Global.h"
#include "ui/items/SellTreasureLayer.h"

namespace {
constexpr float heightWithPrice = 420, heightOfText = 350;
}

void GoodsAttributesLayer::Show(engine::Node* screen, std::string_view icon, const std::string& title,
                                const std::string& text, const engine::Callback& onClose) {
    const auto card = engine::make<GoodsAttributesLayer>(heightOfText, icon, title, onClose);
    card->explain(text, fonts::small);
    card->openOver(screen);
}

void GoodsAttributesLayer::ShowTTF(engine::Node* screen, const _GameTreasure& treasure, bool canSell,
                                   const engine::Callback& onClose) {
    const auto card = engine::make<GoodsAttributesLayer>(heightWithPrice, treasure.icon, treasure.name, onClose);
    card->showTreasure(treasure, canSell);
    card->openOver(screen);
}

GoodsAttributesLayer::GoodsAttributesLayer(float height, std::string_view icon, const std::string& title,
                                           const engine::Callback& onClose)
    : ThingCard(height, icon, title), closed(onClose) {}

void GoodsAttributesLayer::showTreasure(const _GameTreasure& treasure, bool canSell) {
    treasureID = treasure.id;
    addLine(1, treasure.fightEffect);
    explain(treasure.description);
    // Both prices use the same place, so one is shown, and coins win if a treasure has both.
    if (treasure.coinPrice > 0) addPrice("coin-icon.png", treasure.coinPrice, {290, 172});
    else if (treasure.repPrice > 0) addPrice("reputation-icon.png", treasure.repPrice, {290, 172});
    if (canSell)
        addButton(BWLocalizedString("STRING_5011"), {610, 172}, {this, &GoodsAttributesLayer::onSellClicked});
}

void GoodsAttributesLayer::onClose() {
    if (isShowing()) return;
    // The caller hears of the closing before the base class closes the card.
    closed();
    ThingCard::onClose();
}

void GoodsAttributesLayer::onSellClicked() {
    // The screen may be gone by now, and then nothing opens. The sale opens over that screen, not
    // over this card.
    if (const auto owner = screen.lock()) engine::make<SellTreasureLayer>(treasureID)->openOver(owner.get());
}
