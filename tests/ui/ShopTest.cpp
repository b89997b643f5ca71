/*
 * Tries the places where a captain spends gold or collects gifts: the question before a purchase,
 * the daily awards, the lucky chest and the wheel. Each test shows a layer, presses its buttons at
 * fixed points and then compares gold, coins and the bag with what should have changed. The
 * server's part is played by the test, either through letters or by handing parsed data straight
 * to the managers. The managers are singletons, so the fixtures reset them for each test.
 */
#include "controller/GameClock.h"
#include "foundation/Device.h"
#include "foundation/JsonObject.h"
#include "foundation/JsonText.h"
#include "model/FunctionMgr.h"
#include "model/GameModel.h"
#include "model/Player.h"
#include "model/Ship.h"
#include "online/LoginActivity.h"
#include "online/MohoMgr.h"
#include "online/TreasureBoxMgr.h"
#include "platform/engine/Random.h"
#include "tests/ServerEnd.h"
#include "tests/ServerSays.h"
#include "tests/ui/GameStage.h"
#include "ui/frame/Purchase.h"
#include "ui/shop/LoginLayer.h"
#include "ui/shop/MohoErnieLayer.h"
#include "ui/shop/TreasureBoxLayer.h"

using engine::Point;
using testing::Contains;
using testing::HasSubstr;

namespace {

constexpr Point yes{376, 212}, no{588, 212}, ok{480, 212};
constexpr uint32_t book = 2005, medal = 5101, quartz = 5004;

// A captain with gold in front of a counter.
class ShopTest : public GameStage {
protected:
    ShopTest() {
        engine::seedRandom(1);
        *MohoMgr::singleton() = {};
        *TreasureBoxMgr::singleton() = {};
        beginGame();
        gameClock().setServerTime(1'700'000'000);
    }
    // Goes through the text on purpose, so the managers get the same kind of values as from a real
    // answer.
    static engine::Value parsed(const JsonText& text) {
        JsonObject json;
        json.parseJson(text.text());
        return json.parsedDict;
    }
    static int64_t owned(uint32_t id) { return player().getPackage().countOfPropertyWithID(id); }
    // The books are only ballast. Old ones go first, then new ones fill the bag up to the wanted
    // gap: with 20 empty spaces and 3 to leave, 17 are added.
    void leaveRoom(int32_t places) {
        Package& bag = player().getPackage();
        bag.removeWithAlignMaterialProp(book, 99);
        player().addProperty(book, false, bag.emptySpace() - places);
    }

    GameModel* model = GameModel::singleton();
};

class EachDayTest : public ShopTest, protected ServerEnd {
protected:
    EachDayTest() { *LoginActivity::singleton() = {}; }
    ~EachDayTest() override {
        *LoginActivity::singleton() = {};
        g_NetworkState = false;
        engine::Clock::release();
    }
    // What the game has asked since the last time.
    std::vector<std::string> questions() {
        std::vector<std::string> asked;
        for (const Wire::Message& letter : letters())
            asked.push_back(std::to_string(letter.messageClass) + "/" + std::to_string(letter.command));
        // An entry reads class/command, such as 16/1.
        return asked;
    }
    static void tellTime(int64_t now) { serverSays(17, 1, {{"result", 0}, {"systemtime", std::to_string(now)}}); }
};

TEST_F(ShopTest, APurchaseHappensOnceAndOnlyAfterYes) {
    // Both codes only show a text, but the first also offers the way to the gold dialog.
    constexpr static Refusal refusals[] = {{1, "STRING_02008", Refusal::GoldShort}, {2, "STRING_02009"}};
    auto counter = show(engine::make<engine::Layer>());
    int32_t calls = 0, bought = 0, answer = 0;
    const auto ask = [&](Point choice) {
        // The comma counts the call and then returns the answer that the test has chosen; 0 means
        // bought.
        askToBuy(counter.get(), {.question = "90 gold?",
                                 .command = [&] { return ++calls, answer; },
                                 .refusals = refusals,
                                 .onBought = [&] { ++bought; }});
        play(20);
        press(choice);
        // An impatient second touch must not buy again.
        press(choice);
        play(20);
    };
    ask(no);
    EXPECT_EQ(calls, 0);
    ask(yes);
    EXPECT_EQ(calls, 1);
    EXPECT_EQ(bought, 1);

    answer = 2;
    ask(yes);
    // The command was called and refused, so the count of purchases stays where it was.
    EXPECT_EQ(bought, 1);
    EXPECT_THAT(textsOf(*layer), HasSubstr("bag is full"));
    press(ok);
    play(20);
    answer = 1;
    ask(yes);
    EXPECT_THAT(textsOf(*layer), HasSubstr("too little gold"));
    press(yes);
    play(30);
    EXPECT_THAT(textsOf(*layer), HasSubstr("149.99")) << "the question leads to the gold dialog";

    answer = 0;
    askToBuy(counter.get(), {.question = "90 gold?", .command = [&] { return ++calls, answer; }});
    const int32_t before = calls;
    // The question belongs to the counter and has to go with it, or the touch on yes would still
    // reach the command.
    counter->removeFromParent();
    counter = nullptr;
    play(20);
    press(yes);
    EXPECT_EQ(calls, before) << "nobody buys on a screen that is gone";
}

TEST_F(EachDayTest, TheAwardsAreThereAsSoonAsTheLineIsBack) {
    constexpr Point takeFirst{800, 442}, takeSecond{800, 364};
    // The division drops the time of day: 19,675 whole days are 1,699,920,000 seconds, and half a
    // day more is noon. One day later is then clearly the next date.
    constexpr int64_t noon = 1'700'000'000 / 86'400 * 86'400 + 43'200;
    const auto coins = [](int32_t number) { return std::vector<JsonText>{{{"type", "coin"}, {"number", number}}}; };
    const auto take = [&](Point button) {
        press(button);
        play(20);
        // The sum so far, not the single award: 100 after the first and 300 after the second.
        return player().getMoney();
    };
    player().setMoney(0);
    const auto days = show(engine::make<LoginLayer>());
    // Throws away what was asked while the layer was made, so that later checks see new questions
    // only.
    questions();
    g_NetworkState = false;
    days->show();
    play(20);
    EXPECT_THAT(textsOf(*layer), HasSubstr(BWLocalizedString("STRING_2096")));
    press(ok);
    play(20);
    EXPECT_THAT(textsOf(*layer), Not(HasSubstr(BWLocalizedString("STRING_2096")))) << "nothing holds his finger";

    g_NetworkState = true;
    tellTime(noon);
    EXPECT_THAT(questions(), Contains("16/1"));
    EXPECT_EQ(take(takeFirst), 0) << "nobody has said yet what it is";
    serverSays(16, 1, {{"LoginRewardData", {{"1", coins(100)}, {"2", coins(200)}}}});
    EXPECT_EQ(take(takeFirst), 100);
    serverSays(16, 9, {{"result", 1}});
    // Result 1 leaves the second award closed; only the 0 of the next day opens it.
    EXPECT_EQ(take(takeSecond), 100);

    tellTime(noon + 86'400);
    EXPECT_THAT(questions(), Contains("16/9")) << "it is another day";
    serverSays(16, 9, {{"result", 0}});
    EXPECT_EQ(take(takeSecond), 300);
}

// All that can come out has to fit before anything is paid.
TEST_F(ShopTest, TheLuckyChestGivesWhatWasPaidFor) {
    const auto row = [](int32_t slot, const char* type, uint32_t id, int32_t number) {
        JsonText text{{"rewardtype", slot}, {"itemtype", type}, {"itemid", id}, {"itemnum", number}};
        // All four chances are the same in each row, so no row is favoured.
        text.add("probabilitylist", std::vector<JsonText>(4, JsonText{{"probability", 1000}}));
        return text;
    };
    TreasureBoxMgr::singleton()->initFromServer(parsed(
        {{"list", JsonText{{"openlimit", std::vector<JsonText>{{{"upperlimit", 60}}}},
                           {"openresult",
                            std::vector<JsonText>{row(1, "prop", book + 1, 1), row(2, "pearl", 0, 1),
                                                  row(3, "prop", book + 2, 1), row(4, "prop", book + 3, 1)}}}}}));
    const auto chest = show(engine::make<TreasureBoxLayer>());
    chest->show();
    // Opening costs 12 gold and needs 3 spaces, one for each row that is a thing; the pearl needs
    // none.
    constexpr Point open{800, 180}, free{360, 180};
    const auto things = [&] { return owned(book + 1) + owned(book + 2) + owned(book + 3); };
    const struct {
        const char* situation;
        int32_t gold, room;
        Point button;
        // The things add up over the cases: three from the paid turn, three from the free one, and
        // nothing from a turn that is refused.
        int32_t goldLeft, things;
    } cases[] = {
        {"too poor", 11, 9, open, 11, 0},  {"too full", 12, 2, open, 12, 0},
        {"just right", 12, 3, open, 0, 3}, {"too full, for free", 0, 2, free, 0, 3},
        {"for free", 0, 3, free, 0, 6},    {"for free again", 0, 9, free, 0, 6},
    };
    for (const auto& c : cases) {
        model->setGold(c.gold);
        leaveRoom(c.room);
        press(c.button);
        play(20);
        // Says yes only where gold should be spent. The touch on ok then closes a message, if
        // there is one.
        press(c.goldLeft < c.gold ? yes : no);
        press(ok);
        play(30);
        EXPECT_EQ(model->getGold(), c.goldLeft) << c.situation;
        EXPECT_EQ(things(), c.things) << c.situation;
    }
}

// What he has won stays his when the server doesn't see the next turn.
TEST_F(ShopTest, TheWheelKeepsWhatWasWon) {
    constexpr Point lever{788, 400}, take{202, 175};
    constexpr int turnTime = 200;
    const auto row = [](uint32_t id, int32_t weight) {
        return JsonText{{"itemtype", "prop"}, {"itemid", id}, {"itemnum", 2}, {"probability", weight}};
    };
    // The medal has no weight, so the wheel can only stop at the quartz, two at a time.
    const std::vector<JsonText> rows{row(quartz, 1), row(medal, 0)}, none;
    MohoMgr* boxes = MohoMgr::singleton();
    boxes->requestMohoDataCallback(parsed({{"list", std::vector<JsonText>{rows, none, none, none}}}));
    player().addMaterialProperty(6001, 1);
    model->setGold(50);
    Ear bag;
    const auto wheel = show(engine::make<MohoErnieLayer>(6001, engine::Callback(bag)));
    wheel->show();
    play(20);

    // The first turn uses up the only box. With none left, the second one asks for 20 gold.
    press(lever);
    EXPECT_EQ(owned(6001), 0);
    boxes->setPermitState(_MohoPermitted);
    play(turnTime);
    press(lever);
    play(20);
    press(yes);
    EXPECT_EQ(model->getGold(), 30);
    // This time no permission comes. When the turn runs out, the 20 gold return, but the prize of
    // the first turn must still be waiting.
    play(turnTime);
    EXPECT_EQ(model->getGold(), 50) << "nobody has agreed";
    EXPECT_EQ(boxes->getMohoUsing(), 6001) << "a letter still makes up for the box";
    press(ok);
    play(20);
    press(take);
    // The second touch must not hand out the prize again: two quartz, not four.
    press(take);
    EXPECT_EQ(owned(quartz), 2);
    EXPECT_EQ(boxes->getMohoUsing(), 0);
    play(turnTime);
    // With nothing left to take, the wheel leaves the stage by itself.
    EXPECT_FALSE(wheel->parent());
    EXPECT_EQ(bag.calls, 2);
}

} // namespace
