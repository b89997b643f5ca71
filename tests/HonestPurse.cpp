#include "tests/HonestPurse.h"

#include <algorithm>
#include <cstdio>
#include <iterator>

#include "controller/GameController.h"
#include "foundation/JsonObject.h"
#include "foundation/JsonText.h"
#include "model/GameModel.h"
#include "model/Player.h"
#include "online/ExchangeActivity.h"
#include "online/MohoMgr.h"
#include "online/SaleActivity.h"
#include "online/ShoppingMall.h"
#include "online/TreasureBoxMgr.h"
#include "platform/engine/Random.h"
#include "ui/frame/Purchase.h"

namespace {

constexpr int64_t gold = 5000, fame = 5000, resins = 400, boxes = 50;
constexpr uint32_t resin = 5001, quartz = 5004, box = 6001;

// What he can buy, and what it costs of one of his riches.
enum Riches { Gold, Fame, Resin };
constexpr struct {
    uint32_t id;
    Riches paidWith;
    int64_t price;
} wares[] = {{1001, Gold, 90}, {3001, Gold, 12}, {2001, Fame, 60},
             {3002, Gold, 30}, {3003, Resin, 5}, {3004, Gold, 3}};
enum Ware { Plans, Exercise, Book, OnSale, Bartered, FromChest };

GameController* game() { return GameController::singleton(); }
Package& bag() { return player().getPackage(); }

engine::Value parsed(const JsonText& text) {
    JsonObject json;
    json.parseJson(text.text());
    return json.parsedDict;
}

JsonText onShelf(Ware ware, int32_t shelf) {
    return {{"goods_id", wares[ware].id}, {"goods_type", 1}, {"payment", int(shelf == 2)},
            {"price", wares[ware].price}, {"count", 1},      {"shelf", shelf}};
}

JsonText inChest(int32_t slot) {
    return {{"rewardtype", slot},
            {"itemtype", "prop"},
            {"itemid", wares[FromChest].id},
            {"itemnum", 1},
            {"probabilitylist", std::vector<JsonText>(4, JsonText{{"probability", 1000}})}};
}

JsonText onWheel(int32_t weight) {
    return {{"itemtype", "prop"}, {"itemid", quartz}, {"itemnum", 1}, {"probability", weight}};
}

int32_t turnWheel() {
    MohoMgr* wheel = MohoMgr::singleton();
    if (wheel->getMohoUsing() != 0) wheel->takeAward({_AwardTypeProp, quartz, 1});
    else wheel->openMohoById(box, false);
    return 0;
}

int32_t openChest() {
    if (GameModel::singleton()->getGold() < TreasureBoxMgr::goldCost) return 1;
    game()->openTreasureBox(false);
    return 0;
}

constexpr int32_t (*purchases[])() = {
    [] { return game()->buyInShoppingMallWithTypeAtIndex(_ShopPapers, 0); },
    [] { return game()->buyInShoppingMallWithTypeAtIndex(_ShopTrainings, 0); },
    [] { return game()->buyInShoppingMallWithTypeAtIndex(_ShopSkillsAndGoods, 0); },
    [] { return game()->buyHotSale(1); },
    [] { return game()->exchangeItem(1); },
    openChest,
    turnWheel,
};

// He gives everything back for what it cost.
void returnAll() {
    int64_t back[] = {0, 0, 0};
    for (const auto& ware : wares) {
        const int64_t owned = bag().countOfPropertyWithID(ware.id);
        back[ware.paidWith] += owned * ware.price;
        for (int64_t i = 0; i < owned; ++i) bag().removeWithAlignMaterialProp(ware.id, 1);
    }
    GameModel::singleton()->ChangeGold(_Add, uint32_t(back[Gold]));
    player().setPrestige(player().getPrestige() + back[Fame]);
    player().addMaterialProperty(resin, back[Resin]);
}

} // namespace

void HonestPurse::open() {
    const std::vector<JsonText> shelves{onShelf(Plans, 0), onShelf(Exercise, 1), onShelf(Book, 2)};
    ShoppingMall::singleton()->onDownloadShopGoods(parsed({{"count", 3}, {"goodslist", shelves}}));
    const JsonText sale{{"id", 1},
                        {"gold", wares[OnSale].price},
                        {"item_type", "prop"},
                        {"item_id", wares[OnSale].id},
                        {"item_num", 1}};
    SaleActivity::singleton()->onDownloadGoodsCompleted(parsed({{"list", std::vector<JsonText>{sale}}}));
    const JsonText price{{"type", "prop"}, {"id", resin}, {"number", wares[Bartered].price}};
    const JsonText thing{{"type", "prop"}, {"id", wares[Bartered].id}, {"number", 1}};
    const JsonText barter{{"id", 1}, {"item", thing}, {"changes", std::vector<JsonText>{price}}};
    ExchangeActivity::singleton()->onDownloadItemsCompleted(parsed({{"list", std::vector<JsonText>{barter}}}));
    TreasureBoxMgr::singleton()->initFromServer(parsed(
        {{"list",
          JsonText{{"openlimit", std::vector<JsonText>{{{"upperlimit", 60}}}},
                   {"openresult", std::vector<JsonText>{inChest(1), inChest(2), inChest(3), inChest(4)}}}}}));
    const std::vector<JsonText> wheel{onWheel(1), onWheel(0)};
    MohoMgr::singleton()->requestMohoDataCallback(parsed({{"list", std::vector<JsonText>{wheel}}}));

    GameModel::singleton()->setGold(gold);
    player().setPrestige(fame);
    player().addMaterialProperty(resin, resins);
    player().addMaterialProperty(box, boxes);
}

bool HonestPurse::spend() {
    if (bag().emptySpace() < 8) returnAll();
    bool bought = false;
    buyNow({.command = purchases[engine::random32() % std::size(purchases)], .onBought = [&] { bought = true; }});
    return bought;
}

bool HonestPurse::isHonest() {
    int64_t worth[] = {GameModel::singleton()->getGold(), player().getPrestige(),
                       bag().countOfPropertyWithID(resin)};
    for (const auto& ware : wares) worth[ware.paidWith] += ware.price * bag().countOfPropertyWithID(ware.id);
    const int64_t opened = bag().countOfPropertyWithID(quartz) + (MohoMgr::singleton()->getMohoUsing() != 0);
    const int64_t wheels = opened + bag().countOfPropertyWithID(box);
    if (worth[Gold] == gold && worth[Fame] == fame && worth[Resin] == resins && wheels == boxes) return true;
    std::printf("worth %ld gold, %ld fame, %ld resins; boxes and what was in them: %ld\n", worth[Gold], worth[Fame],
                worth[Resin], wheels);
    std::fflush(stdout);
    return false;
}
