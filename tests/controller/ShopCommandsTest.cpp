/*
 * Plays the server's side of three kinds of trade, exchanges, the hot sale and the shopping mall,
 * and checks what each takes, gives and reports. An offer arrives through says(), the player
 * accepts it through shopDesk(), and letters() shows what was sent in return. The order of the
 * checks counts in several tests, because purse and bag carry over from one step to the next.
 */
#include "controller/BagCommands.h"
#include "controller/ShopCommands.h"
#include "model/TreasureMgr.h"
#include "online/ExchangeActivity.h"
#include "online/SaleActivity.h"
#include "online/ShoppingMall.h"
#include "tests/model/OnlineTest.h"

namespace {

constexpr uint32_t book = 2001, quartz = 5004, medal = 5101, bell = 1;

struct ShopCommandsTest : OnlineTest {
    // The offers live in singletons that outlast a test, so each is replaced by a fresh one.
    ~ShopCommandsTest() override {
        *ExchangeActivity::singleton() = {};
        *SaleActivity::singleton() = {};
        *ShoppingMall::singleton() = {};
    }

    static JsonText thing(const char* type, uint32_t id, int32_t number) {
        return {{"type", type}, {"id", id}, {"number", number}};
    }
    // A book for these.
    static void exchange(const std::vector<JsonText>& items) {
        // There is one offer, always with ID 3, so any other ID asks for something that does not
        // exist.
        says(16, 7,
             {{"result", 0},
              {"list", std::vector<JsonText>{{{"id", 3}, {"item", thing("prop", book, 1)}, {"changes", items}}}}});
    }
    // What the server was told of his spending.
    std::string spending() {
        // The first letter with an item type is written as one line: type, item, gold, reputation,
        // coins and medals, in that order. If none was sent, the result is empty.
        for (const Wire::Message& letter : letters()) {
            const engine::Value body = letter.body();
            if (!body.has("item_type")) continue;
            std::string line = body["item_type"].text();
            for (const char* key : {"item_id", "gold", "reputation", "coin", "medal"})
                line += " " + body[key].text();
            return line;
        }
        return "";
    }
    int64_t owned(uint32_t id) const { return player()->getPackage().countOfPropertyWithID(id); }
};

TEST_F(ShopCommandsTest, ExchangesWantAllThatTheyName) {
    player()->setMoney(100);
    player()->setPrestige(10);
    model->setGold(5);
    player()->addProperty(quartz, false, 4);
    TreasureMgr::singleton()->clearAllTreasure();
    TreasureMgr::singleton()->addTreasureWithID(bell, 1);
    // What is missing is listed item by item, with 0 for whatever suffices. Of 4 quartz, a demand
    // for 7 lacks 3. When 3 are asked for twice, the first demand leaves 1 and the second lacks 2.
    // After an empty slot nothing is read, so the 999 coins do not matter. Things that cannot be
    // paid with are missing in full.
    const struct {
        const char* situation;
        std::vector<JsonText> items;
        int32_t result;
        std::vector<int64_t> missing;
    } cases[] = {
        {"enough of everything",
         {thing("prop", quartz, 4), thing("coin", 0, 100), thing("gold", 0, 5), thing("rep", 0, 10),
          thing("treasure", bell, 1)},
         offerAnswers::accepted,
         {0, 0, 0, 0, 0}},
        {"too little",
         {thing("prop", quartz, 7), thing("coin", 0, 99), thing("gold", 0, 7)},
         offerAnswers::paymentShort,
         {3, 0, 2}},
        {"one thing asked for twice",
         {thing("prop", quartz, 3), thing("prop", quartz, 3)},
         offerAnswers::paymentShort,
         {0, 2}},
        {"an empty slot ends the list",
         {thing("coin", 0, 1), thing("", 0, 0), thing("coin", 0, 999)},
         offerAnswers::accepted,
         {0}},
        {"nobody can hand over a ship part", {thing("part", 5004, 2)}, offerAnswers::paymentShort, {2}},
        {"or what has no name", {thing("dragon", 1, 1)}, offerAnswers::paymentShort, {1}},
    };
    for (const auto& c : cases) {
        exchange(c.items);
        ExchangeItem lacks;
        // This only asks, so the same purse and bag serve every row.
        EXPECT_EQ(shopDesk().tryExchangeItem(3, lacks), c.result) << c.situation;
        std::vector<int64_t> missing;
        for (const _GameAward& item : lacks.items) missing.push_back(item.number);
        EXPECT_EQ(missing, c.missing) << c.situation;
    }
    EXPECT_EQ(shopDesk().tryExchangeItem(4), offerAnswers::noOffer);
    // An offer that costs nothing leaves the full bag as the only reason to refuse.
    exchange({});
    player()->addProperty(book, false, 84);
    EXPECT_EQ(shopDesk().exchangeItem(3), offerAnswers::bagFull);
}

TEST_F(ShopCommandsTest, AnExchangeTakesWhatItNames) {
    player()->setMoney(100);
    model->setGold(50);
    player()->addProperty(medal, false, 8);
    exchange({thing("prop", medal, 5), thing("gold", 0, 40), thing("coin", 0, 70)});
    // Drops the letters sent so far, so that the spending found below belongs to the exchange.
    letters();
    EXPECT_EQ(shopDesk().exchangeItem(3), offerAnswers::accepted);
    // Item 3 for 40 gold, no reputation, 70 coins and 5 medals.
    EXPECT_EQ(spending(), "exchange 3 40 0 70 5");
    EXPECT_EQ(owned(medal), 3);
    EXPECT_EQ(owned(book), 1);
    EXPECT_EQ(player()->getMoney(), 30);
    EXPECT_EQ(model->getGold(), 10);
    // What is left, 3 medals, 10 gold and 30 coins, covers none of the three demands. The refusal
    // must not hand out a second book.
    EXPECT_EQ(shopDesk().exchangeItem(3), offerAnswers::paymentShort);
    EXPECT_EQ(owned(book), 1);
}

TEST_F(ShopCommandsTest, TheHotSaleWantsItsGold) {
    says(18, 2,
         {{"result", 0},
          {"list", std::vector<JsonText>{
                       {{"id", 7}, {"gold", 30}, {"item_type", "prop"}, {"item_id", book}, {"item_num", 2}}}}});
    const struct {
        uint32_t id;
        int64_t gold;
        int32_t result;
    } cases[] = {
        {8, 99, offerAnswers::noOffer}, {7, 29, offerAnswers::paymentShort}, {7, 30, offerAnswers::accepted}};
    for (const auto& c : cases) {
        // The purse is set for each row, so a refused purchase has to leave exactly this amount
        // behind.
        model->setGold(c.gold);
        EXPECT_EQ(shopDesk().buyHotSale(c.id), c.result);
        EXPECT_EQ(model->getGold(), c.result == offerAnswers::accepted ? 0 : c.gold);
    }
    EXPECT_EQ(owned(book), 2);
    // With the 2 just bought this makes 83. One more book would fit, but the offer brings two, so
    // it is refused as a whole.
    player()->addProperty(book, false, 81);
    model->setGold(30);
    EXPECT_EQ(shopDesk().buyHotSale(7), offerAnswers::bagFull);
}

TEST_F(ShopCommandsTest, TheShopSendsAReceipt) {
    const JsonText offer{{"shelf", 1},   {"goods_id", book}, {"goods_type", 1},
                         {"payment", 0}, {"price", 30},      {"count", 1}};
    says(18, 1, {{"count", 1}, {"goodslist", std::vector{offer}}});
    // The server's shelf 1 is asked for as 2 here. The wrong shelf, or an index past the end,
    // gives goods with ID 0.
    const _GameShopGoods shown = shopDesk().getGameGoodsPropInShelfAtIndex(2, 0);
    EXPECT_EQ(shown.name, bagDesk().gamePropertyWithID(book).name);
    EXPECT_EQ(shown.icon, "property-icon-2001.png");
    EXPECT_EQ(shopDesk().getGameGoodsPropInShelfAtIndex(1, 0).id, 0u);
    EXPECT_EQ(shopDesk().getGameGoodsPropInShelfAtIndex(2, 1).id, 0u);

    model->setGold(29);
    EXPECT_EQ(shopDesk().buyInShoppingMallWithTypeAtIndex(_ShopTrainings, 0), shopAnswers::goldShort);
    // Clears away what the failed attempt may have sent, so only the real purchase can supply a
    // receipt.
    letters();
    model->setGold(30);
    EXPECT_EQ(shopDesk().buyInShoppingMallWithTypeAtIndex(_ShopTrainings, 0), shopAnswers::bought);
    // Receipts are the letters of class 2. Exactly one is expected, with the price, the name shown
    // in the shop and the number bought.
    std::vector<std::string> receipts;
    for (const Wire::Message& letter : letters())
        if (letter.messageClass == 2) receipts.push_back(letter.body()["content"].text());
    EXPECT_EQ(receipts, std::vector{StringWithFormat(BWLocalizedString("STRING_8068"), 30, shown.name, 1)});
}

} // namespace
