#include "controller/GameRecord.h"

#include <regex>

#include "controller/GameController.h"
#include "controller/RecordSections.h"
#include "foundation/Encode.h"
#include "tests/controller/RichCaptain.h"
#include "tests/model/GameTest.h"

namespace {

struct GameRecordTest : GameTest {
    GameRecordTest() { player()->setRoleID(role); }
    ~GameRecordTest() override { GameController::singleton()->resetProgressForDownloadSave(); }

    std::string text(const char* name = "gamesave_5000000000.sav") const {
        return engine::Files::readPath(folder.path + name).value_or("");
    }
    // Without what changes with each save.
    static std::string lasting(const std::string& record) {
        return std::regex_replace(record, std::regex(R"("(SaveCount|LastSysTimeMoment)\\?":\d+)"), "");
    }
    int32_t save() { return record->saveAllGameRecord(role); }
    int32_t load() { return record->loadAllGameRecord(role); }

    static constexpr int64_t role = 5'000'000'000;
    GameRecord* record = GameRecord::singleton();
};

// Shows the first difference, not two long records.
void expectSame(const std::string& before, const std::string& after) {
    const auto [a, b] = std::ranges::mismatch(before, after);
    const size_t at = size_t(a - before.begin()), from = at < 60 ? 0 : at - 60;
    EXPECT_EQ(before.substr(from, 200), after.substr(from, 200)) << "at " << at << " of " << before.size();
}

TEST_F(GameRecordTest, ARichGameComesBackAsItWas) {
    makeRich();
    ASSERT_EQ(save(), 0);
    const std::string first = lasting(text());
    model->resetGameData();
    ASSERT_EQ(load(), 0);
    ASSERT_EQ(save(), 0);
    expectSame(first, lasting(text()));

    // Over the server, and from there into the file.
    JsonText upload{{"RoleID", std::to_string(role)}, {"Gold", model->getGold()}};
    writeSections(upload, RecordForm::Upload);
    JsonObject json;
    json.parseJson(upload.text());
    answer(10, 7, json.parsedDict.dict());
    ASSERT_EQ(save(), 0);
    expectSame(first, lasting(text()));
}

TEST_F(GameRecordTest, OnlyAWholeRecordOfThisCaptainLoads) {
    player()->setMoney(777);
    ASSERT_EQ(save(), 0);
    const std::string file = folder.path + "gamesave_5000000000.sav", key = folder.path + "gamesave_5000000000.key";
    const std::string whole = text(), digest = text("gamesave_5000000000.key");
    const auto put = [&](const std::string& bytes, bool proven) {
        engine::Files::replacePath(file, bytes);
        engine::Files::replacePath(key, proven ? Encode::singleton()->encodeData(bytes) : digest);
    };
    std::string forged = whole;
    forged.replace(forged.find("\"777\""), 5, "\"999\"");
    const struct {
        std::string bytes;
        bool proven;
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
        if (c.result == -2 || c.result == 1)
            EXPECT_FALSE(GameController::singleton()->canSaveRecord()) << "an empty game would take its place";
    }
    EXPECT_EQ(player()->getMoney(), 777);
    EXPECT_EQ(record->loadAllGameRecord(7), 1) << "nobody has played as the seventh";
}

TEST_F(GameRecordTest, ALoadFinishesWhatAKilledSaveBegan) {
    player()->setMoney(1);
    ASSERT_EQ(save(), 0);
    const std::string old = text("gamesave_5000000000.key");
    player()->setMoney(2);
    ASSERT_EQ(save(), 0);
    // Killed between the two renames.
    const std::string key = folder.path + "gamesave_5000000000.key";
    std::filesystem::rename(key, engine::Files::waiting(key));
    engine::Files::replacePath(folder.path + "old", old);
    std::filesystem::rename(folder.path + "old", key);
    ASSERT_EQ(load(), 0);
    EXPECT_EQ(player()->getMoney(), 2);
    EXPECT_FALSE(std::filesystem::exists(engine::Files::waiting(key)));
}

TEST_F(GameRecordTest, WhatIsSettledInAChallengeOutlastsIt) {
    GameController* controller = GameController::singleton();
    // A fresh game asks the device who plays.
    player()->setRoleID(0);
    model->setGold(10);
    TreasureMgr::singleton()->addTreasureWithID(1, 2);
    ChallengeController::singleton()->enterChallenge(16);
    ASSERT_TRUE(controller->isInChallenge());
    EXPECT_EQ(record->saveGoldOnly(0), -2);
    record->rememberGold(50);
    record->rememberTreasure(1, -1);
    record->rememberTreasure(2, 1);
    ChallengeController::singleton()->exitChallenge(0);
    controller->updateAlways(0);
    for (int32_t start = 0; start < 2; ++start) {
        EXPECT_EQ(model->getGold(), 60) << start;
        EXPECT_EQ(TreasureMgr::singleton()->getTreasureWithID(1)->getNumOfObtained(), 1) << start;
        EXPECT_EQ(TreasureMgr::singleton()->getTreasureWithID(2)->getNumOfObtained(), 1) << start;
        ASSERT_EQ(record->loadAllGameRecord(0), 0);
    }
}

TEST_F(GameRecordTest, NobodyGetsWhatAnotherHasBought) {
    model->setGold(10);
    player()->setRoleID(10001);
    record->rememberGold(50);
    player()->setRoleID(10002);
    record->bringRemembered();
    EXPECT_EQ(model->getGold(), 10);
}

} // namespace
