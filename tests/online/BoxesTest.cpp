/*
 * Plays two kinds of boxes against a server whose replies are fed in with says(). An award box
 * needs its weighted list first; opening it takes the cost and draws a row, and the cost can be
 * given back while the server has not agreed. An award that was drawn but not taken goes out later
 * as a letter. A treasure box draws once per slot, with chances that depend on the number opened
 * before. Both managers are shared objects, so the fixtures reset them before and after a test.
 */
#include "online/MohoMgr.h"
#include "online/TreasureBoxMgr.h"
#include "platform/engine/Value.h"
#include "tests/model/OnlineTest.h"

namespace {

constexpr uint32_t book = 2005, quartz = 5004, medal = 5101;

// --- Award boxes ---

struct MohoTest : OnlineTest {
    MohoTest() { *boxes = {}; }
    ~MohoTest() override { *boxes = {}; }

    static JsonText row(const char* type, uint32_t id, int32_t number, int32_t weight) {
        return {{"itemtype", type}, {"itemid", id}, {"itemnum", number}, {"probability", weight}};
    }
    // The first and the last box hold these, the others nothing.
    static void fill(const std::vector<JsonText>& rows) {
        says(14, 3,
             {{"list", std::vector<JsonText>{rows, std::vector<JsonText>(), std::vector<JsonText>(), rows}}});
    }
    int64_t owned(uint32_t id) const { return player()->getPackage().countOfPropertyWithID(id); }
    static std::vector<std::string> mailsIn(const std::vector<Wire::Message>& letters) {
        std::vector<std::string> mails;
        for (const Wire::Message& letter : letters) {
            const engine::Value present = letter.body()["present"];
            // Other messages can lie in the same batch, so just the letters with a present are
            // picked out.
            if (letter.messageClass == 2 && letter.command == 18)
                mails.push_back(present["type"].text() + " " + present["number"].text());
        }
        return mails;
    }

    MohoMgr* boxes = MohoMgr::singleton();
};

TEST_F(MohoTest, CostWhatTheyShould) {
    // With weights 1 and 0 the draw must fall on row 0, which lets the award be compared with a
    // fixed index below.
    fill({row("coin", 0, 500, 1), row("prop", quartz, 2, 0)});
    // A row gives gold, boxes and keys before the opening, then the result and what is left of
    // them. A refusal has to leave all three as they were: 19 gold gives _MohoGoldShort and 19, 2,
    // 2 remain, while 20 is just enough.
    const struct {
        const char* situation;
        int32_t box;
        bool useGold;
        int32_t gold, boxes, keys;
        _EOpenMohoResult result;
        int32_t goldLeft, boxesLeft, keysLeft;
    } cases[] = {
        {"itself", 6001, false, 0, 2, 0, _MohoOpened, 0, 1, 0},
        {"there is none", 6001, false, 99, 0, 9, _MohoNoBox, 99, 0, 9},
        {"another turn", 6001, true, 20, 0, 0, _MohoOpened, 0, 0, 0},
        {"too poor", 6001, true, 19, 2, 2, _MohoGoldShort, 19, 2, 2},
        {"the finest box wants a key", 6004, true, 0, 0, 1, _MohoOpened, 0, 0, 0},
        {"and no gold", 6004, true, 99, 1, 0, _MohoNoKey, 99, 1, 0},
        {"nobody knows what is in it", 6002, false, 0, 1, 0, _MohoUnknown, 0, 1, 0},
        {"no award box", medal, false, 0, 0, 1, _MohoUnknown, 0, 0, 1},
    };
    Package& bag = player()->getPackage();
    for (const auto& c : cases) {
        // The medal serves as the key, so in the row that tries to open it the box columns stand
        // for 6001. Otherwise both columns would count the same item.
        const uint32_t box = c.box == medal ? 6001 : uint32_t(c.box);
        // The bag lives on from row to row, so leftovers have to go before the row's own numbers
        // are put in.
        bag.removeWithAlignMaterialProp(box, 99);
        bag.removeWithAlignMaterialProp(medal, 99);
        player()->addMaterialProperty(box, c.boxes);
        player()->addMaterialProperty(medal, c.keys);
        model->setGold(c.gold);
        const auto opening = boxes->openMohoById(c.box, c.useGold);
        EXPECT_EQ(opening.result, c.result) << c.situation;
        // The award is the index of the drawn row, and -1 when nothing was drawn.
        EXPECT_EQ(opening.award, c.result == _MohoOpened ? 0 : -1) << c.situation;
        const auto has = [&] { return std::vector<int64_t>{model->getGold(), owned(box), owned(medal)}; };
        EXPECT_EQ(has(), (std::vector<int64_t>{c.goldLeft, c.boxesLeft, c.keysLeft})) << c.situation;
        if (c.result != _MohoOpened) continue;
        // The server has not agreed, and he has everything back, once.
        EXPECT_EQ(boxes->getPermitState(), _MohoWaits);
        // The cost was taken before the server answered. The first call gives it back and must
        // forget it, or the second would turn 20 gold into 40.
        boxes->restoreOpenCost();
        boxes->restoreOpenCost();
        EXPECT_EQ(has(), (std::vector<int64_t>{c.gold, c.boxes, c.keys})) << c.situation;
        EXPECT_EQ(boxes->getMohoUsing(), 0);
    }
}

TEST_F(MohoTest, RefuseWhatWouldBeLost) {
    player()->addMaterialProperty(6001, 1);
    fill({row("coin", 0, 500, -5), row("prop", quartz, 2, 0)});
    // Neither weight is above 0, so there is nothing to draw. The refusal must not use up the box,
    // because the same one is opened at the end.
    EXPECT_EQ(boxes->openMohoById(6001, false).result, _MohoEmpty);
    fill({row("coin", 0, 500, -5), row("prop", quartz, 2, 3)});
    // These books leave no room for the quartz, which is the one row that can still be drawn.
    // Taking a single book out is enough to let the opening through.
    player()->addProperty(book, false, 84);
    EXPECT_EQ(boxes->openMohoById(6001, false).result, _MohoBagFull);
    player()->getPackage().removeWithAlignMaterialProp(book, 1);
    EXPECT_EQ(boxes->openMohoById(6001, false).award, 1) << "a weight below 0 is none";
    says(14, 2, {});
    EXPECT_EQ(boxes->getPermitState(), _MohoPermitted);
}

TEST_F(MohoTest, TellWhatTheyMayGive) {
    fill({row("coin", 0, 500, 1), row("coin", 0, 200, 1), row("prop", quartz, 2, 1), row("prop", book, 1, 1)});
    const Moho* box = boxes->LookUpById(6001);
    EXPECT_EQ(box->getScope(_AwardTypeCoin).text(), "200~500");
    EXPECT_EQ(box->getScope(_AwardTypeProp, quartz).text(), "2~2");
    // No row gives reputation, so the bounds keep their starting values, the largest int32_t as
    // the minimum and 0 as the maximum.
    EXPECT_EQ(box->getScope(_AwardTypeReputation).text(), "2147483647~0");
    // Quartz is a prop as well but no paper, so it must not appear here.
    EXPECT_EQ(box->getMayObtainPapers(), std::vector<uint32_t>{book});
    EXPECT_FALSE(boxes->LookUpById(medal));
}

// The player was thrown out before he could take his award.
TEST_F(MohoTest, ComeByMailWhenTheAwardWasLeft) {
    const std::vector<JsonText> rows{row("coin", 0, 500, 1), row("coin", 0, 900, 7), row("coin", 0, 5, 7)};
    using Mails = std::vector<std::string>;
    // An award that was not taken is settled by the highest weight and not by another draw. 900
    // and 5 coins both weigh 7, and the earlier row wins.
    const Mails likeliest{"coin 900"};

    player()->addMaterialProperty(6001, 2);
    fill(rows);
    boxes->openMohoById(6001, false);
    fill(rows);
    EXPECT_EQ(mailsIn(letters()), Mails()) << "he still stands at the wheel";
    // The record is written while the award is still open, so it can stand in for a game that
    // ended at this point.
    JsonText record = JsonText::written("{}");
    boxes->saveOpenInfo(record);
    model->enterGame();
    // The second entry must not send the letter again; the list below holds just one.
    model->enterGame();
    EXPECT_EQ(mailsIn(letters()), likeliest) << "in the same run";

    // After a new start the lists come later than the record.
    *boxes = {};
    boxes->readOpenInfo(parse(record.text()));
    EXPECT_EQ(boxes->LookUpById(6001)->openCount, 1);
    // The record is there but the lists are not, so no award can be named yet. The letter has to
    // wait until fill() brings them.
    model->enterGame();
    EXPECT_EQ(mailsIn(letters()), Mails());
    fill(rows);
    EXPECT_EQ(mailsIn(letters()), likeliest) << "in the next run";

    engine::Clock::advance(86'400'000'000);
    boxes->readOpenInfo(parse(record.text()));
    EXPECT_EQ(boxes->LookUpById(6001)->openCount, 0) << "another day";
    // With the connection gone the letter cannot leave. Box 6001 must stay marked as in use,
    // because forgetting it would lose the award. The new day cleared the count of openings but
    // not this debt.
    BSDAsyncSocket::singleton()->onDisconnect();
    boxes->compensateForWaiting();
    EXPECT_EQ(boxes->getMohoUsing(), 6001) << "nobody takes the letter";
}

// --- Treasure boxes ---

struct TreasureBoxTest : OnlineTest {
    TreasureBoxTest() { *box = {}; }
    ~TreasureBoxTest() override { *box = {}; }

    // In tenths of a percent, on the first level and on the second.
    static JsonText row(int32_t slot, const char* type, uint32_t id, int32_t number, int32_t first,
                        int32_t second) {
        return {
            {"rewardtype", slot},
            {"itemtype", type},
            {"itemid", id},
            {"itemnum", number},
            {"probabilitylist", std::vector<JsonText>{{{"probability", first}}, {{"probability", second}}}},
        };
    }
    void fill(const std::vector<JsonText>& rows) {
        *box = {};
        // The first chance holds up to a count of 5, the second from 6 on. A count beyond the last
        // limit, such as 99, stays on the second.
        const std::vector<JsonText> limits{{{"upperlimit", 5}}, {{"upperlimit", 10}}};
        says(14, 1, {{"list", {{"openlimit", limits}, {"openresult", rows}}}});
    }

    TreasureBoxMgr* box = TreasureBoxMgr::singleton();
};

TEST_F(TreasureBoxTest, GivesOneOfEachSlot) {
    EXPECT_TRUE(box->onOPenTreasureBox(false).empty()) << "nobody knows what is in it";
    fill({
        row(1, "coin", 0, 500, 1000, 0), row(1, "coin", 0, 700, 0, 1000), row(2, "prop", book, 5, 1000, 1000),
        row(3, "mohe", 6001, 1, 1000, 1000), row(4, "rep", 0, 30, 0, 1000),
        row(5, "coin", 0, 9, 1000, 1000), // there are four
    });
    // The chances are 0 or 1000 tenths of a percent, so the outcome is certain. At a count of 5
    // slot 1 gives 500 coins and slot 4 nothing; the 9 coins of slot 5 must not be added. An
    // opening that is not free costs 12 gold.
    const struct {
        const char* situation;
        int32_t openedToday;
        bool free;
        int64_t coins, reputation, gold;
    } cases[] = {
        {"the fourth slot is unlucky", 5, false, 500, 0, 12},
        {"better chances", 6, true, 700, 30, 0},
        {"they don't grow for ever", 99, false, 700, 30, 12},
    };
    for (const auto& c : cases) {
        box->setCount(c.openedToday);
        player()->setMoney(0);
        player()->setPrestige(0);
        model->setGold(20);
        const int64_t books = player()->getPackage().countOfPropertyWithID(book);
        box->onOPenTreasureBox(c.free);
        EXPECT_EQ(player()->getMoney(), c.coins) << c.situation;
        EXPECT_EQ(player()->getPrestige(), c.reputation) << c.situation;
        EXPECT_EQ(20 - model->getGold(), c.gold) << c.situation;
        EXPECT_EQ(player()->getPackage().countOfPropertyWithID(book) - books, 1) << "never more than one";
        EXPECT_EQ(box->getCount(), c.openedToday + 1) << c.situation;
    }
    // The three openings above each brought one award box through slot 3.
    EXPECT_EQ(player()->getPackage().countOfPropertyWithID(6001), 3);
}

TEST_F(TreasureBoxTest, DrawsByItsChances) {
    // One sum holds both tallies, since 1000 openings add at most 1000 single coins: 250 hits of
    // the first row and 500 of the second make 5,000,250. The remaining quarter gives nothing.
    fill({row(1, "coin", 0, 1, 250, 0), row(1, "coin", 0, 10'000, 500, 0)});
    player()->setMoney(0);
    for (int32_t i = 0; i < 1000; ++i) {
        // An opening raises the count, and from 6 on both rows would have a chance of 0.
        box->setCount(0);
        box->onOPenTreasureBox(true);
    }
    // The spread of such a tally is about 14 for the first row and 16 for the second, so the
    // margins are more than three times as wide.
    EXPECT_NEAR(player()->getMoney() % 10'000, 250, 50);
    EXPECT_NEAR(player()->getMoney() / 10'000, 500, 60);
}

TEST_F(TreasureBoxTest, OneADayIsFree) {
    EXPECT_TRUE(box->CantOpenFree());
    box->setFreeOpenTime(engine::Clock::seconds());
    EXPECT_FALSE(box->CantOpenFree());
    setTime(engine::Clock::seconds() + 86'400);
    EXPECT_TRUE(box->CantOpenFree());
}

} // namespace
