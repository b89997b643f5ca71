/*
 * Gives the shops offers at fixed prices, lets a captain do random deeds with them, and reckons
 * from what he holds whether anything was lost or came from nowhere. No tally of the deeds is
 * kept: the number of each is derived from the bag, the treasures and the wheel, so the check also
 * works on a game that has just been loaded. open() must come first, as it brings the offers and
 * the riches from which the sums start.
 */
#include "tests/HonestPurse.h"

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <iterator>
#include <map>

#include "controller/BoxCommands.h"
#include "controller/GameRecord.h"
#include "controller/ShopCommands.h"
#include "controller/ThingsInBag.h"
#include "controller/TreasureCommands.h"
#include "foundation/Device.h"
#include "foundation/JsonObject.h"
#include "foundation/JsonText.h"
#include "model/GameModel.h"
#include "model/Player.h"
#include "model/TreasureExchangeMgr.h"
#include "model/TreasureMgr.h"
#include "online/ExchangeActivity.h"
#include "online/MohoMgr.h"
#include "online/SaleActivity.h"
#include "online/ShoppingMall.h"
#include "online/TreasureBoxMgr.h"
#include "platform/engine/Clock.h"
#include "platform/engine/Random.h"
#include "tests/ServerEnd.h"
#include "ui/frame/Purchase.h"

namespace {

// What beginAnew() hands out and isHonest() must find again.
constexpr int64_t gold = 5000, fame = 5000, resins = 400, boxes = 20, maps = 5;
constexpr uint32_t resin = 5001, quartz = 5004, box = 6001, map = 4001, bell = 1;

// What he can buy, and what it costs of one of his riches.
enum Riches { Gold, Fame, Resin };
// Ware gives the places in this list, so both keep the same order. The ids differ from each other
// and from what he starts with, since each ware in the bag is counted as one purchase.
constexpr struct {
    uint32_t id;
    Riches paidWith;
    int64_t price;
} wares[] = {{1001, Gold, 90}, {3001, Gold, 12}, {2001, Fame, 60},
             {3002, Gold, 30}, {3003, Resin, 5}, {3004, Gold, 3}};
enum Ware { Plans, Exercise, Book, OnSale, Bartered, FromChest };

// _Exit flushes no streams, so the message is flushed by hand.
[[noreturn]] void fail(const char* why) {
    std::puts(why);
    std::fflush(stdout);
    std::_Exit(3);
}

Package& bag() { return player().getPackage(); }

engine::Value parsed(const JsonText& text) {
    JsonObject json;
    json.parseJson(text.text());
    return json.parsedDict;
}

JsonText onShelf(Ware ware, int32_t shelf) {
    // Only shelf 2, where the book lies, is not paid with gold.
    return {{"goods_id", wares[ware].id}, {"goods_type", 1}, {"payment", int(shelf == 2)},
            {"price", wares[ware].price}, {"count", 1},      {"shelf", shelf}};
}

// Every slot holds the same prop, so whichever is drawn, a chest counts as one ware at one price.
JsonText inChest(int32_t slot) {
    return {{"rewardtype", slot},
            {"itemtype", "prop"},
            {"itemid", wares[FromChest].id},
            {"itemnum", 1},
            {"probabilitylist", std::vector<JsonText>(4, JsonText{{"probability", 1000}})}};
}

// Both places on the wheel hold quartz, so each box that is used up can be counted by its prize.
JsonText onWheel(int32_t weight) {
    return {{"itemtype", "prop"}, {"itemid", quartz}, {"itemnum", 1}, {"probability", weight}};
}

// --- What he has done, told by what he has ---

// Of each treasure.
constexpr int64_t treasures = 20;

// Rewards of each kind, and a treasure that only this one costs.
constexpr struct {
    uint32_t id, price;
} rewards[] = {{1, 5}, {2, 4}, {3, 10}, {4, 19}};
enum Reward { Part, Reputation, Plan, Rarity };

int64_t owned(uint32_t treasure) {
    return TreasureMgr::singleton()->getTreasureWithID(treasure)->getNumOfObtained();
}
// With 17 of treasure 5 left out of 20, the part was taken 3 times. It holds while the exchange
// takes one of that treasure at a time and nothing else touches it.
int64_t timesTaken(Reward reward) { return treasures - owned(rewards[reward].price); }
// Each find uses up one map: 3 left of 5 mean 2 finds.
int64_t timesFound() { return maps - bag().countOfPropertyWithID(map); }
const Treasure_Exchange_tag& offer(Reward reward) {
    return *TreasureExchangeMgr::singleton()->GetTreasureExchangeWithID(rewards[reward].id);
}

// One for each box, on the wheel or in his bag.
int64_t won() { return bag().countOfPropertyWithID(quartz) + (MohoMgr::singleton()->getMohoUsing() != 0); }
// openCount has all turns, the first of each box and those paid with gold. With 5 turns and 3
// prizes, 2 were spun again.
int64_t timesSpunAgain() { return MohoMgr::singleton()->LookUpById(box)->openCount - won(); }

bool hasAllTreasures() {
    // Reckons backwards: takes off what finds and exchanges have given, adds what the exchanges
    // have cost, and expects the first number of each treasure.
    std::map<uint32_t, int64_t> before;
    for (int32_t id = 1; id <= TreasureMgr::singleton()->numOfTreasures(); ++id) before[id] = owned(id);
    before[bell] -= timesFound();
    // The goods of this reward are themselves a treasure, so they are taken off here and not
    // looked for in the bag.
    before[offer(Rarity).goodsID] -= timesTaken(Rarity);
    for (const Reward reward : {Part, Reputation, Plan, Rarity}) {
        for (const auto& price : offer(reward).treasures)
            before[price.treasureID] += timesTaken(reward) * price.count;
    }
    return std::ranges::all_of(before, [](const auto& each) { return each.second == treasures; }) &&
           player().numOfParts() == timesTaken(Part) &&
           bag().countOfPropertyWithID(offer(Plan).goodsID) == timesTaken(Plan);
}

// --- What he does ---

bool buy(int32_t (*command)()) {
    // Read as soon as buyNow returns, so a purchase counts only when onBought is called within it.
    bool bought = false;
    buyNow({.command = command, .onBought = [&] { bought = true; }});
    return bought;
}

int32_t openChest() {
    // Looked at beforehand, so that 0 is answered only when he had the gold for it.
    if (GameModel::singleton()->getGold() < TreasureBoxMgr::goldCost) return 1;
    boxDesk().openTreasureBox(false);
    return 0;
}

// What he has won waits on the wheel: he takes it, or gives it up for another spin.
bool turnWheel() {
    MohoMgr* wheel = MohoMgr::singleton();
    if (wheel->getMohoUsing() == 0)
        return buy([] { return int32_t(MohoMgr::singleton()->openMohoById(box, false).result); });
    if (engine::random32() % 2)
        return buy([] { return int32_t(MohoMgr::singleton()->openMohoById(box, true).result); });
    // Must name the prize that the wheel was given in open(), or won() would lose count of it.
    wheel->takeAward({_AwardTypeProp, quartz, 1});
    return true;
}

bool takeReward() {
    return treasureDesk().RequestTrasureReward(rewards[engine::random32() % std::size(rewards)].id) ==
           treasureAnswers::exchanged;
}

// Each answers whether it was done; spend() picks one by its place, with equal chances.
constexpr bool (*deeds[])() = {
    [] { return buy([] { return shopDesk().buyInShoppingMallWithTypeAtIndex(_ShopPapers, 0); }); },
    [] { return buy([] { return shopDesk().buyInShoppingMallWithTypeAtIndex(_ShopTrainings, 0); }); },
    [] { return buy([] { return shopDesk().buyInShoppingMallWithTypeAtIndex(_ShopSkillsAndGoods, 0); }); },
    [] { return buy([] { return shopDesk().buyHotSale(1); }); },
    [] { return buy([] { return shopDesk().exchangeItem(1); }); },
    [] { return buy(openChest); },
    turnWheel,
    takeReward,
    [] { return findTreasure(map) == Finding::Possible; },
};

// With all his riches, and nothing bought.
void beginAnew() {
    while (bag().numOfProperties() > 0) bag().removePropery(bag().getPropertyAtIndex(0));
    while (player().numOfParts() > 0) player().removePart(player().getPartAtIndex(0));
    GameModel::singleton()->setGold(gold);
    player().setPrestige(fame);
    player().addMaterialProperty(resin, resins);
    player().addMaterialProperty(box, boxes);
    player().addProperty(map, false, maps);
    // The turns must begin at none together with the boxes, as timesSpunAgain() takes the prizes
    // from them.
    MohoMgr::singleton()->readOpenInfo({});
    TreasureMgr* cabinet = TreasureMgr::singleton();
    cabinet->clearAllTreasure();
    // On a cleared cabinet, so that there are exactly 20 of each.
    for (int32_t id = 1; id <= cabinet->numOfTreasures(); ++id) cabinet->addTreasureWithID(uint32_t(id), treasures);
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

    // The wheel counts its turns of one day only.
    engine::Clock::set(engine::Clock::microseconds());
    g_NetworkState = true;
    beginAnew();
}

bool HonestPurse::spend() {
    // Taken before the deed: a deed that is done must raise it before spend() returns.
    const int32_t saves = GameRecord::singleton()->getSaveCount();
    // With fewer than 8 free places no deed is tried, and it counts as one that he could not do.
    const bool isDone = bag().emptySpace() >= 8 && deeds[engine::random32() % std::size(deeds)]();
    if (isDone && GameRecord::singleton()->getSaveCount() == saves) fail("what he has paid for is not saved");
    if (isDone) return true;
    // Checked before beginAnew(), which would wipe out whatever is wrong.
    if (!isHonest()) std::_Exit(3);
    beginAnew();
    return false;
}

bool HonestPurse::isHonest() {
    const Treasure& found = *TreasureMgr::singleton()->getTreasureWithID(bell);
    // In the order of Riches, which is the index below. What a find or another spin has cost is
    // added, what a find or reward has brought is taken off.
    int64_t worth[] = {GameModel::singleton()->getGold() + timesFound() * found.getCostGold() +
                           timesSpunAgain() * MohoMgr::goldCost,
                       player().getPrestige() - timesFound() * found.getReputation() -
                           timesTaken(Reputation) * offer(Reputation).goodsCnt,
                       bag().countOfPropertyWithID(resin)};
    // Two wares of 90 and 4820 gold left make 5000 again.
    for (const auto& ware : wares) worth[ware.paidWith] += ware.price * bag().countOfPropertyWithID(ware.id);
    // A box is still closed, or its prize is on the wheel or in the bag: 15 + 1 + 4 make 20.
    const int64_t wheels = won() + bag().countOfPropertyWithID(box);
    if (worth[Gold] == gold && worth[Fame] == fame && worth[Resin] == resins && wheels == boxes &&
        hasAllTreasures())
        return true;
    std::printf("worth %ld gold, %ld fame, %ld resins; boxes and what was in them: %ld; %s treasures\n",
                worth[Gold], worth[Fame], worth[Resin], wheels, hasAllTreasures() ? "all" : "not all");
    std::fflush(stdout);
    return false;
}

bool HonestPurse::readLetter() {
    MohoMgr* wheel = MohoMgr::singleton();
    if (wheel->getMohoUsing() == 0) return false;
    {
        const ServerEnd harbour;
        wheel->compensateForWaiting();
    }
    if (wheel->getMohoUsing() != 0) fail("no letter for the open box");
    // The letter has emptied the wheel, but the box is gone from the bag; without its quartz
    // isHonest() would miss one of the 20.
    wheel->takeAward({_AwardTypeProp, quartz, 1});
    return true;
}
