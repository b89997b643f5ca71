#pragma once

#include <string>
#include <string_view>

#include "ui/items/ThingCard.h"

struct _GameTreasure;

// What the player has touched among treasures and rewards. Whoever shows them opens it over himself, and may hear when it
// closes:
//
//     GoodsAttributesLayer::Show(this, reward.icon, reward.name, reward.description);
//     GoodsAttributesLayer::ShowTTF(this, treasure, true, {this, &MyTreasuresLayer::onShowTreasureLayerReturn});
class GoodsAttributesLayer : public ThingCard {
public:
    // The text may be marked up.
    static void Show(engine::Node* screen, std::string_view icon, const std::string& title, const std::string& text,
                     const engine::Callback& onClose = nullptr);
    // A treasure, with what it does in battle and what it is worth. His own he can sell here.
    static void ShowTTF(engine::Node* screen, const _GameTreasure& treasure, bool canSell = false,
                        const engine::Callback& onClose = nullptr);

    GoodsAttributesLayer(float height, std::string_view icon, const std::string& title,
                         const engine::Callback& onClose);

private:
    void showTreasure(const _GameTreasure& treasure, bool canSell);
    void onClose() override;
    void onSellClicked();

    const engine::Callback closed;
    uint32_t treasureID = 0;
};
