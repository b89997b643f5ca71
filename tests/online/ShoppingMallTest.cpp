/*
 * Feeds the mall with offers as the server would send them, then buys from it and looks at the
 * result code, the goods received and the price paid. Two further tests deal with the age of the
 * offers and with the discount for VIPs. The mall, the player and the model are shared by all the
 * steps, so each purchase starts from what the one before has left in the hold and the bag.
 */
#include "online/ShoppingMall.h"

#include "model/Award.h"
#include "model/Ship.h"
#include "online/CVipManager.h"
#include "tests/model/OnlineTest.h"

namespace {

constexpr uint32_t book = 2005, quartz = 5004, medal = 5101, timber = 2001;

struct ShoppingMallTest : OnlineTest {
    // The mall is a singleton and outlives a test, so it is set back to its initial state before
    // each one.
    ShoppingMallTest() { *mall = {}; }

    static JsonText offer(int32_t shelf, _AwardType type, uint32_t id, int32_t price, int32_t count) {
        return {{"shelf", shelf}, {"goods_type", type}, {"goods_id", id}, {"price", price}, {"count", count}};
    }
    static void sells(const std::vector<JsonText>& offers) {
        says(18, 1, {{"count", offers.size()}, {"goodslist", offers}});
    }
    // So many places of the bag are free.
    void fillBag(int32_t free) {
        while (player()->getPackageRestSlot() > free) player()->addProperty(book, false, 1);
    }

    ShoppingMall* mall = ShoppingMall::singleton();
};

TEST_F(ShoppingMallTest, SellsWhatFitsAndIsPaid) {
    player()->setMoney(10'000);
    player()->buyShip(111001);
    // The limits of the cargo offers come from the ship itself: one fills the hold exactly, the
    // next is a single unit too large.
    const int32_t hold = int32_t(player()->getFleet().getBurdenMax());
    // An index counts within its own shelf: index 2 of shelf 1 is the timber of hold + 1, though
    // it stands fourth in this list.
    sells({
        offer(0, _AwardTypeProp, book, 100, 7), offer(1, _AwardTypeProp, book, 100, 3),
        offer(1, _AwardTypeGoods, timber, 100, hold), offer(1, _AwardTypeGoods, timber, 100, hold + 1),
        offer(1, _AwardTypeMaterial, medal, 100, 50), offer(1, _AwardTypeCoin, 0, 100, 50),
        offer(2, _AwardTypeMaterial, quartz, 100, 5),
        offer(3, _AwardTypeCoin, 0, 100, 50), // there is no such shelf
    });
    // The rows are to be kept in this order. A whole hold must be bought before a second one can
    // fail with 4, and the row after it shows that missing gold, 1, is noticed before missing
    // room. The medals start at 20: 50 more go onto the stack, making 70, but the next 50 would
    // make 120 and are refused with 2. The blueprint comes as a single piece although its offer
    // says 7.
    const struct {
        const char* situation;
        int32_t shelf, index;
        int32_t freePlaces, gold, reputation;
        int32_t result;
        _GameAward gets;
    } cases[] = {
        {"a blueprint", 0, 0, 1, 100, 0, 0, {_AwardTypeProp, book, 1}},
        {"a full bag", 0, 0, 0, 100, 0, 2, {}},
        {"no gold", 0, 0, 1, 99, 0, 1, {}},
        {"books", 1, 0, 3, 100, 0, 0, {_AwardTypeProp, book, 3}},
        {"one place too few", 1, 0, 2, 100, 0, 2, {}},
        {"more cargo than the hold takes", 1, 2, 9, 100, 0, 4, {}},
        {"a whole hold", 1, 1, 0, 100, 0, 0, {_AwardTypeGoods, timber, hold}},
        {"a second hold", 1, 1, 9, 100, 0, 4, {}},
        {"no gold for it either", 1, 1, 9, 0, 0, 1, {}},
        {"medals onto their stack in a full bag", 1, 3, 0, 100, 0, 0, {_AwardTypeMaterial, medal, 50}},
        {"more than the stack takes", 1, 3, 0, 100, 0, 2, {}},
        {"coins, which the shop can't sell", 1, 4, 9, 100, 0, 2, {}},
        {"for reputation", 2, 0, 9, 0, 100, 0, {_AwardTypeMaterial, quartz, 5}},
        {"without reputation", 2, 0, 9, 100, 99, 3, {}},
        {"beyond the shelf", 1, 9, 9, 100, 0, 2, {}},
        {"before the shelf", 1, -1, 9, 100, 0, 2, {}},
        {"coins, which nobody sells", 3, 0, 9, 100, 0, 2, {}},
    };
    Package& bag = player()->getPackage();
    player()->addMaterialProperty(medal, 20);
    for (const auto& c : cases) {
        // Filling can add books but never take one out, so the bag is first filled to the brim and
        // then emptied by exactly as many books as places are wanted.
        fillBag(0);
        for (int32_t i = 0; i < c.freePlaces; ++i) bag.removeWithAlignMaterialProp(book, 1);
        model->setGold(c.gold);
        player()->setPrestige(c.reputation);
        // Timber goes into the hold and the rest into the bag, so both are counted.
        const auto owned = [&] {
            return bag.countOfPropertyWithID(c.gets.subID) + player()->getCargoNumberByID(c.gets.subID);
        };
        const int64_t before = owned();
        EXPECT_EQ(mall->buy(EShopClass(c.shelf), c.index), c.result) << c.situation;
        EXPECT_EQ(owned() - before, c.gets.number) << c.situation;
        // Gold and reputation spent are added up. Each offer costs 100 in one of the two, so a
        // purchase gives 100 and a refusal 0, whichever currency the shelf takes.
        const int64_t paid = c.gold - model->getGold() + c.reputation - player()->getPrestige();
        EXPECT_EQ(paid, c.result == 0 ? 100 : 0) << c.situation;
    }
}

TEST_F(ShoppingMallTest, AsksAgainWhenItsOffersAreOld) {
    // Reading the letters takes them away, so each count covers what was sent since the last look.
    // The second 1 below is therefore a new letter.
    const auto asked = [&] { return letterTexts().size(); };
    const auto pass = [](int64_t seconds) { engine::Clock::advance(seconds * 1'000'000); };
    letters();
    EXPECT_TRUE(mall->isNeedDownload());
    mall->downloadGoods();
    pass(27);
    mall->downloadGoods();
    EXPECT_EQ(asked(), 1u) << "the answer may still come";
    pass(1);
    mall->downloadGoods();
    EXPECT_EQ(asked(), 1u) << "it is lost";

    sells({offer(0, _AwardTypeProp, book, 100, 1)});
    // The offers are good for ten minutes: still fresh after 599 seconds, old at 600.
    pass(599);
    EXPECT_FALSE(mall->isNeedDownload());
    pass(1);
    EXPECT_TRUE(mall->isNeedDownload());
    sells({});
    EXPECT_EQ(mall->numOfpapers(), 1) << "an empty answer changes nothing";
}

TEST_F(ShoppingMallTest, IsCheaperForVips) {
    CVipManager* vip = CVipManager::singleton();
    says(25, 1, {{"vipdata", {{"isOpen", 1}, {"Store", {{"1", 90}}}}}});
    vip->setPlayerVipLevel(1);
    // The table gives 90 for level 1 and is read as a percentage: 100 * 90 / 100 = 90.
    sells({offer(0, _AwardTypeProp, book, 100, 1)});
    EXPECT_EQ(mall->PropertyAtIndexWithType(_ShopPapers, 0)->price, 90);
    *vip = {};
}

} // namespace
