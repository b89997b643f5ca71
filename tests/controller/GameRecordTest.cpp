/*
 * Saves, loads, uploads and downloads whole games, and checks that nothing is lost or counted
 * twice on the way. A record is a .sav file with a .key file that holds its digest, both named
 * after the captain's role id. Gold, prizes and treasures settled during a battle or challenge
 * can't wait for the next full save, so the record remembers them apart and adds them when a game
 * is loaded. The tests break off, forge and repeat these steps in different orders, and answer()
 * stands for the server's reply.
 */
#include "controller/GameRecord.h"

#include <cmath>
#include <regex>

#include "controller/AwardCommands.h"
#include "controller/ChallengeCommands.h"
#include "controller/GameController.h"
#include "controller/RecordCommands.h"
#include "controller/RecordParts.h"
#include "controller/RecordSections.h"
#include "foundation/Encode.h"
#include "online/CVipManager.h"
#include "tests/controller/RichCaptain.h"
#include "tests/model/GameTest.h"
#include "world/BossShip.h"
#include "world/MyPlayer.h"
#include "world/PirateShipMgr.h"

namespace {

struct GameRecordTest : GameTest {
    // The role id names the files that the tests read. It is larger than 32 bits can hold, so a
    // place that shortens it would miss the file.
    GameRecordTest() { player()->setRoleID(role); }
    // The desk outlives the test, so what a load has left in it is reset for the next one.
    ~GameRecordTest() override { recordDesk().resetProgressForDownloadSave(); }

    std::string text(const char* name = "gamesave_5000000000.sav") const {
        return engine::Files::readPath(folder.path + name).value_or("");
    }
    // Without what changes with each save.
    static std::string lasting(const std::string& record) {
        // Some sections are JSON text inside a JSON string, where quotes carry a backslash. The
        // optional backslash in the pattern finds the two fields there as well.
        return std::regex_replace(record, std::regex(R"("(SaveCount|LastSysTimeMoment)\\?":\d+)"), "");
    }
    // As it comes back.
    engine::Value::Dict serversCopy() const {
        // Role and gold stand outside the sections, so they are written first by hand. Parsing the
        // text again gives the same kinds of values as a real reply.
        JsonText upload{{"RoleID", std::to_string(player()->getRoleID())}, {"Gold", model->getGold()}};
        writeSections(upload, RecordForm::Upload);
        JsonObject json;
        json.parseJson(upload.text());
        return json.parsedDict.dict();
    }
    int32_t save() { return record->saveAllGameRecord(role); }
    int32_t load() { return record->loadAllGameRecord(role); }

    static constexpr int64_t role = 5'000'000'000;
    GameRecord* record = GameRecord::singleton();
};

// Shows the first difference, not two long records.
void expectSame(const std::string& before, const std::string& after) {
    const auto [a, b] = std::ranges::mismatch(before, after);
    // Starts 60 characters before the difference, or at the beginning if that is nearer. A
    // difference at 100 shows characters 40 to 239. If one text is just the beginning of the
    // other, the longer one's rest still makes them unequal.
    const size_t at = size_t(a - before.begin()), from = at < 60 ? 0 : at - 60;
    EXPECT_EQ(before.substr(from, 200), after.substr(from, 200)) << "at " << at << " of " << before.size();
}

TEST_F(GameRecordTest, ARichGameComesBackAsItWas) {
    makeRich();
    ASSERT_EQ(save(), 0);
    const std::string first = lasting(text());
    // Emptied before loading, so that whatever the file lacks shows as a difference and isn't
    // covered by what was still in memory.
    model->resetGameData();
    ASSERT_EQ(load(), 0);
    ASSERT_EQ(save(), 0);
    expectSame(first, lasting(text()));

    // Over the server, and from there into the file.
    answer(10, 7, serversCopy());
    ASSERT_EQ(save(), 0);
    expectSame(first, lasting(text()));
}

TEST_F(GameRecordTest, OnlyAWholeRecordOfThisCaptainLoads) {
    player()->setMoney(777);
    ASSERT_EQ(save(), 0);
    const std::string file = folder.path + "gamesave_5000000000.sav", key = folder.path + "gamesave_5000000000.key";
    const std::string whole = text(), digest = text("gamesave_5000000000.key");
    // Writes a record with the key that fits it, or with the key of the untouched record, which
    // then no longer fits.
    const auto put = [&](const std::string& bytes, bool proven) {
        engine::Files::replacePath(file, bytes);
        engine::Files::replacePath(key, proven ? Encode::singleton()->encodeData(bytes) : digest);
    };
    std::string forged = whole;
    // Changes the money and nothing else; even the length stays the same. Just the digest can
    // tell.
    forged.replace(forged.find("\"777\""), 5, "\"999\"");
    const struct {
        std::string bytes;
        bool proven;
        // The results are -3 for a key that doesn't fit, -1 for text that can't be parsed, 1 for
        // another captain's record, -2 for one with parts missing, and 0 for success.
        int32_t result;
    } cases[] = {
        {forged, false, -3},
        {"no record", true, -1},
        {R"({"RoleID":"6"})", true, 1},
        {R"({"RoleID":"5000000000","Gold":5})", true, -2},
        {whole, true, 0},
    };
    for (const auto& c : cases) {
        put(c.bytes, c.proven);
        EXPECT_EQ(load(), c.result) << c.bytes.substr(0, 40);
        if (c.result == -2 || c.result == 1) {
            EXPECT_FALSE(recordDesk().canSaveRecord()) << "an empty game would take its place";
        }
    }
    // The whole record was the last case, so the money saved at the start is back.
    EXPECT_EQ(player()->getMoney(), 777);
    EXPECT_EQ(record->loadAllGameRecord(7), 1) << "nobody has played as the seventh";
}

TEST_F(GameRecordTest, ItsTreasuresLoadAlone) {
    const auto held = [](uint32_t id) {
        return TreasureMgr::singleton()->getTreasureWithID(id)->getNumOfObtained();
    };
    EXPECT_FALSE(recordDesk().checkRecord());
    TreasureMgr::singleton()->addTreasureWithID(1, 2);
    player()->setMoney(777);
    ASSERT_EQ(save(), 0);
    EXPECT_TRUE(recordDesk().checkRecord());

    player()->setMoney(5);
    TreasureMgr::singleton()->addTreasureWithID(2, 1);
    record->rememberTreasure(3, 1);
    // The file knows two of treasure 1 and none of treasure 2, so the one added since is gone.
    // Treasure 3 isn't in the file either, but it was remembered and is added on top. The money
    // stays at 5, because nothing else is read.
    record->loadTreasuresOnly(role);
    EXPECT_EQ(held(1), 2);
    EXPECT_EQ(held(2), 0);
    EXPECT_EQ(held(3), 1) << "it was settled with others";
    EXPECT_EQ(player()->getMoney(), 5);

    // One more space is still good JSON but no longer fits the key. Nothing is loaded then, and
    // treasure 1 keeps its 2 + 1.
    engine::Files::replacePath(folder.path + "gamesave_5000000000.sav", text() + " ");
    EXPECT_FALSE(recordDesk().checkRecord()) << "somebody has changed it";
    TreasureMgr::singleton()->addTreasureWithID(1, 1);
    record->loadTreasuresOnly(role);
    EXPECT_EQ(held(1), 3);
}

// Two letters for each byte, the lower half first.
std::string lettersOf(std::string bytes, size_t size) {
    // Fills up with zero bytes, which become "AA". The size counts bytes, so the text is twice as
    // long. The byte 0x2c becomes "MC": 12 for the lower half, 2 for the upper.
    bytes.resize(size);
    std::string letters;
    for (const char byte : bytes) letters += {char('A' + uint8_t(byte) % 16), char('A' + uint8_t(byte) / 16)};
    return letters;
}

TEST_F(GameRecordTest, MarketsOfOlderGamesAreRead) {
    using namespace std::string_literals;
    City* city = CCityManager::singleton()->GetCity(player()->getInCityID());
    Goods& goods = city->getGoods().front();
    // The highest byte comes first, whatever the machine's own order is.
    const auto number = [](uint32_t value) {
        return std::string{char(value >> 24), char(value >> 16), char(value >> 8), char(value)};
    };
    // Bought 5, shown, and 300 sold more than bought.
    const std::string entry = number(goods.getID() | 5 << 12 | 1 << 22 | 1 << 24) + "\x01\x2c"s;
    // The first games kept the price of 1234 too, and a stock of 70.
    const std::string first = number(goods.getID()) + number(1234 | 1 << 20) + number(5 << 16 | 70) + number(-300u);
    // The length tells which layout a text has. 600 bytes fit none, so nothing is taken from it,
    // just as from an empty text.
    const struct {
        std::string text;
        bool isKnown, hasPrice;
    } cases[] = {
        {lettersOf(entry, 594), true, false},  {lettersOf(entry, 738), true, false},
        {lettersOf(entry, 906), true, false},  {lettersOf(first, 3168), true, true},
        {lettersOf(entry, 600), false, false}, {"", false, false},
    };
    const int64_t worth = goods.getProduct()->getWorth();
    for (const auto& c : cases) {
        // Values that no record here contains, so that a field left alone can be told from one
        // that was read.
        goods.setPrice(99);
        goods.setDeliquty(1);
        goods.setBuyAmount(2);
        goods.setTurnVolume(3);
        goods.setShown(false);
        engine::Value::Dict saved{
            {"ID", std::to_string(city->getID())}, {"Boom", "5000"}, {"TotalInvestment", "0"}};
        saved["GoodsData"] = c.text;
        readCities(engine::Value::List{saved});
        // The later layouts hold no stock, so it is worked out anew from the city's boom and the
        // worth of the goods. A worth of 50 gives 100 to the power of 0.8, about 39.8, and so 39.
        // The lower bound of 1 prevents a division by zero.
        const int64_t fresh = int64_t(std::pow(5000.f / float(std::max<int64_t>(1, worth)), 0.8f));
        EXPECT_EQ(goods.getPrice(), c.hasPrice ? 1234 : 99) << c.text.size();
        EXPECT_EQ(goods.getDeliquty(), !c.isKnown ? 1 : c.hasPrice ? 70 : fresh) << c.text.size();
        EXPECT_EQ(goods.getBuyAmount(), c.isKnown ? 5 : 2) << c.text.size();
        EXPECT_EQ(goods.getTurnVolume(), c.isKnown ? -300 : 3) << c.text.size();
        EXPECT_EQ(goods.isShown(), c.isKnown) << c.text.size();
    }
}

// What an older game didn't know is as in a new one, not as in the game before.
TEST_F(GameRecordTest, AShortListOfFunctionsLeavesTheRestAsInANewGame) {
    FunctionMgr* functions = FunctionMgr::singleton();
    // Opened beforehand, so that a function the load forgets to reset would still be open
    // afterwards.
    for (const Function function : {Function::Vip, Function::Pub, Function::CheckMediterranean})
        functions->setOpen(function, true);
    JsonText flags(std::vector<JsonText>(51, JsonText(0)));
    answer(10, 7,
           {{"result", "0"},
            {"RoleID", std::to_string(role)},
            {"PlayerInfo", R"({"InCityID":1})"},
            {"FunctionLock", flags.text()}});
    EXPECT_FALSE(functions->isOpen(Function::Pub));
    // The list holds nothing but zeros, so an open function can't have come from it. It has the
    // state of a new game.
    EXPECT_TRUE(functions->isOpen(Function::Shopping));
    EXPECT_FALSE(functions->isOpen(Function::Vip));
    EXPECT_FALSE(functions->isOpen(Function::CheckMediterranean)) << "its story hasn't been told";
}

TEST_F(GameRecordTest, ALoadFinishesWhatAKilledSaveBegan) {
    player()->setMoney(1);
    ASSERT_EQ(save(), 0);
    const std::string old = text("gamesave_5000000000.key");
    player()->setMoney(2);
    ASSERT_EQ(save(), 0);
    // Killed between the two renames.
    const std::string key = folder.path + "gamesave_5000000000.key";
    // Now the record is the new one with the money of 2, its key still waits under the other name,
    // and the key in place is the old one. The load must see that the waiting key fits and finish
    // the rename.
    std::filesystem::rename(key, engine::Files::waiting(key));
    engine::Files::replacePath(folder.path + "old", old);
    std::filesystem::rename(folder.path + "old", key);
    ASSERT_EQ(load(), 0);
    EXPECT_EQ(player()->getMoney(), 2);
    EXPECT_FALSE(std::filesystem::exists(engine::Files::waiting(key)));
}

// He leaves a battle and goes on from his last save. Uploads have counted further, and the harbour would call the game
// outdated.
TEST_F(GameRecordTest, TheCountNeverFallsWhileHePlays) {
    ASSERT_EQ(save(), 0);
    // The file's count stays three behind the one in memory, and the load below must keep the
    // higher.
    for (int uploads = 0; uploads < 3; ++uploads) record->increaseSaveCount();
    const int32_t uploaded = record->getSaveCount();
    ASSERT_EQ(load(), 0);
    EXPECT_EQ(record->getSaveCount(), uploaded);
    // With 0 in memory the count in the file is the higher one and is taken, three less than
    // before.
    record->setSaveCount(0);
    ASSERT_EQ(load(), 0);
    EXPECT_EQ(record->getSaveCount(), uploaded - 3) << "after a login the file's own count holds";
}

TEST_F(GameRecordTest, WhatIsSettledInAChallengeOutlastsIt) {
    GameController* controller = GameController::singleton();
    // A fresh game asks the device who plays.
    player()->setRoleID(0);
    model->setGold(10);
    TreasureMgr::singleton()->addTreasureWithID(1, 2);
    ChallengeController::singleton()->enterChallenge(16);
    ASSERT_TRUE(challengeDesk().isInChallenge());
    // In a challenge gold can't be saved alone, so the purchase below has to be remembered.
    EXPECT_EQ(record->saveGoldOnly(0), -2);
    record->rememberGold(50);
    awardDesk().gainForGood({_AwardTypeCoin, 0, 777});
    record->rememberTreasure(1, -1);
    record->rememberTreasure(2, 1);
    ChallengeController::singleton()->exitChallenge(0);
    // One frame after leaving, with no time passing, and what was remembered has to be in the
    // game.
    controller->updateAlways(0);
    // The first round looks at the running game and the second at the same game loaded from its
    // file. Gold is 10 + 50, treasure 1 is 2 - 1, and treasure 2 is 0 + 1 in both.
    for (int32_t start = 0; start < 2; ++start) {
        EXPECT_EQ(model->getGold(), 60) << start;
        EXPECT_EQ(player()->getMoney(), 777) << start;
        EXPECT_EQ(TreasureMgr::singleton()->getTreasureWithID(1)->getNumOfObtained(), 1) << start;
        EXPECT_EQ(TreasureMgr::singleton()->getTreasureWithID(2)->getNumOfObtained(), 1) << start;
        ASSERT_EQ(record->loadAllGameRecord(0), 0);
    }
}

TEST_F(GameRecordTest, WhatIsSettledInABattleOutlastsTheGame) {
    model->setGold(10);
    TreasureMgr::singleton()->addTreasureWithID(1, 2);
    ASSERT_EQ(save(), 0);
    // From here on the full record stays as it was saved, with 10 gold, and what follows is kept
    // apart from it.
    recordDesk().setBattleRunning(true);
    record->rememberGold(50);
    awardDesk().gainForGood({_AwardTypeProp, 5001, 3});
    record->rememberTreasure(1, -1);
    recordDesk().setBattleRunning(false);
    // The second round loads after saveRemembered() has run. The gold must still be 60 and not
    // 110, so what was saved may not be added again.
    for (int32_t start = 0; start < 2; ++start) {
        // A new game remembers nothing.
        *record = {};
        ASSERT_EQ(load(), 0);
        EXPECT_EQ(model->getGold(), 60) << start;
        // Just the purchase counts here, not the 10 gold he had before.
        EXPECT_EQ(CVipManager::singleton()->getTotalGold(), 50) << start;
        EXPECT_EQ(player()->getPackage().countOfPropertyWithID(5001), 3) << start;
        EXPECT_EQ(TreasureMgr::singleton()->getTreasureWithID(1)->getNumOfObtained(), 1) << start;
        record->saveRemembered();
    }
}

// The next start fetches the server's copy: it comes from another device, or this one couldn't save any more.
TEST_F(GameRecordTest, TheServersCopyGetsWhatIsSettledOnce) {
    for (const bool knowsIt : {false, true}) {
        model->setGold(10);
        ASSERT_EQ(save(), 0);
        recordDesk().setBattleRunning(true);
        JsonText copy{{"RoleID", std::to_string(role)}, {"Gold", knowsIt ? 60 : 10}};
        // The moment of writing decides. Before rememberGold() the sections can't know of the
        // purchase, and the load must add 50 to 10. Afterwards they do, the gold of 60 already
        // contains it, and nothing may be added.
        if (!knowsIt) writeSections(copy, RecordForm::Upload);
        record->rememberGold(50);
        if (knowsIt) writeSections(copy, RecordForm::Upload);
        recordDesk().setBattleRunning(false);
        *record = {};
        JsonObject json;
        json.parseJson(copy.text());
        answer(10, 7, json.parsedDict.dict());
        EXPECT_EQ(model->getGold(), 60) << knowsIt;
    }
}

// Each purchase is one bit of his gold, so that the sum shows which was lost or came twice.
TEST_F(GameRecordTest, EveryGameGetsEachPurchaseOnce) {
    // The last name is no step but their number, for the random choice below.
    enum Step { Buy, Save, Fight, Win, Upload, HearOfIt, Load, Download, BeginAnew, steps };
    for (int32_t story = 0; story < 10; ++story) {
        model->resetGameData();
        model->initNewGameInfo();
        // Each story has its own captain and so its own files, and can't find purchases of an
        // earlier one.
        player()->setRoleID(role + story);
        ASSERT_EQ(record->saveAllGameRecord(role + story), 0);
        engine::Value::Dict copy;
        std::string told;
        for (int32_t bought = 0; bought < 12;) {
            const Step step = Step(engine::random32() % steps);
            // Keeps the steps as digits, so that a failure prints the order that led to it.
            told += std::to_string(step);
            if (step == Buy) {
                // Three purchases give 1 + 2 + 4 = 7, which is (1 << 3) - 1. If the second were
                // lost there would be 5, and if it came twice, 9.
                const int32_t gold = 1 << bought++;
                // The running game gets the gold at once. Remembering it and trying to save it are
                // what must carry it through a load.
                model->ChangeGold(_Add, uint32_t(gold));
                record->rememberGold(gold);
                record->saveGoldOnly(role + story);
            }
            if (step == Save) recordDesk().saveRecord();
            if (step == Fight || step == Win) recordDesk().setBattleRunning(step == Fight);
            // The copy is taken first and the record is told afterwards. The server's answer is a
            // step of its own, so it may come much later, not at all, or after a newer purchase.
            if (step == Upload && recordDesk().canSaveRecord()) {
                copy = serversCopy();
                record->onUpload();
            }
            if (step == HearOfIt) record->onUploaded();
            // As if the game were started again: memory is emptied without saving, and just the
            // files and the server's copy remain.
            if (step == BeginAnew) {
                *record = {};
                model->resetGameData();
                player()->setRoleID(role + story);
            }
            if (step == Load || (step == Download && !copy.empty())) {
                // A battle that still runs ends here before the load. Both ways must then bring
                // every purchase so far, even if the copy is older than some of them.
                recordDesk().setBattleRunning(false);
                if (step == Load) ASSERT_EQ(record->loadAllGameRecord(role + story), 0);
                else answer(10, 7, copy);
                ASSERT_EQ(model->getGold(), (1 << bought) - 1) << told;
            }
        }
        // The desk keeps this state, and the next story must not begin in the middle of a battle.
        recordDesk().setBattleRunning(false);
    }
}

TEST_F(GameRecordTest, NobodyGetsWhatAnotherHasBought) {
    model->setGold(10);
    player()->setRoleID(10001);
    // Remembered for captain 10001. When 10002 asks for what is remembered, his gold must stay at
    // 10 and not become 60.
    record->rememberGold(50);
    player()->setRoleID(10002);
    record->bringRemembered();
    EXPECT_EQ(model->getGold(), 10);
}

// Thrown out of a battle with him, the captain finds him as he was before.
TEST_F(GameRecordTest, ABossSailsOnWhenTheGameIsLoaded) {
    BossShip* boss = PirateShipMgr::singleton()->bossAtIndex(0, 0);
    // Runs half a second in ten small steps and tells whether the boss has moved. It changes the
    // world, so each call counts.
    const auto sailsOn = [&] {
        const engine::Point before = boss->position;
        for (int i = 0; i < 10; ++i) boss->update(0.05f);
        return boss->position != before;
    };
    ASSERT_EQ(save(), 0);
    model->getMyPlayer()->position = boss->position;
    // The boss may still move before he notices the captain on his spot, so this answer is
    // ignored. From the next call on he must stand still.
    sailsOn();
    ASSERT_FALSE(sailsOn()) << "they have met";
    // The test goes on with the same pointer, so loading has to reset the boss in place and not
    // replace him.
    ASSERT_EQ(load(), 0);
    EXPECT_TRUE(sailsOn());
}

} // namespace
