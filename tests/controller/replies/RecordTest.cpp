/*
 * Checks how the game's record moves between device and server: which one a login takes, when
 * uploads go out and are given up, and how bought gold survives a change of record. The fixture
 * plays the server with says and answer, lets time pass through the controller's frames, and
 * listens to the outcome, which it collects as words in a log. Messages of class 10 carry the
 * records here: 6 uploads one, 7 brings one down and 8 sends gold alone. The record and its desk
 * are shared between tests, so the destructor puts the desk back.
 */
#include "controller/GameRecord.h"

#include <algorithm>
#include <filesystem>

#include "controller/GameController.h"
#include "controller/GameListener.h"
#include "controller/PlayerCommands.h"
#include "controller/RecordCommands.h"
#include "foundation/Encode.h"
#include "foundation/GameApplication.h"
#include "platform/engine/Director.h"
#include "script/ScriptMgr.h"
#include "tests/model/OnlineTest.h"

namespace {

// A captain with a game on this device, and a screen that hears what becomes of it.
struct RecordRepliesTest : OnlineTest, GameListener {
    RecordRepliesTest() {
        player()->setRoleID(role);
        controller->addObserver(ObserverKind::FinishLoadRecord, this);
        controller->addObserver(ObserverKind::SaveGame, this);
    }
    // Ends an upload that may still wait for its answer, and undoes the interval and the download
    // state, which would otherwise reach the next test.
    ~RecordRepliesTest() override {
        recordDesk().onRecordUploaded(0);
        recordDesk().setAutoSaveInterval(300);
        recordDesk().resetProgressForDownloadSave();
    }

    void eventFinishLoadRecord(bool loaded) override { log += loaded ? "loaded " : "failed "; }
    void eventSaveGame(int32_t result) override { log += std::to_string(result) + " "; }
    void eventLocalSaveGame(int32_t result) override { log += "local " + std::to_string(result) + " "; }

    // Hands over the log and empties it, so each check sees only what was heard since the last
    // one.
    std::string heard() { return std::exchange(log, {}); }
    // A timer's first frame only starts it.
    void pass(float seconds) {
        controller->updateAlways(0);
        controller->updateAlways(seconds);
    }
    void logIn() { says(1, 1, {{"result", 0}, {"role_id", std::to_string(role)}, {"save_count", 0}}); }
    // Counts among the messages that letters() hands over. The tests also call letters() alone, to
    // drop what was sent before the part they look at.
    size_t sent(int32_t command) {
        return size_t(std::ranges::count_if(letters(), [&](const Wire::Message& letter) {
            return letter.messageClass == 10 && letter.command == command;
        }));
    }

    // More than 32 bits can hold, so an id that is cut short on its way would not match.
    static constexpr int64_t role = 5'000'000'000;
    GameController* controller = GameController::singleton();
    GameRecord* record = GameRecord::singleton();
    std::string log;
};

TEST_F(RecordRepliesTest, TheLoginTakesTheNewerGame) {
    const std::string file = folder.path + "gamesave_5000000000.sav";
    enum Device { Whole, Forged, NoJson, Nothing };
    const struct {
        const char* what;
        Device device;
        int32_t serverIsAhead;
        bool serverInsists;
        std::string heard;
        size_t downloads;
    } cases[] = {
        {"the same game", Whole, 0, false, "loaded ", 0},
        {"played without the server", Whole, -3, false, "loaded ", 0},
        {"played on another device", Whole, 1, false, "", 1},
        {"the server insists", Whole, -3, true, "", 1},
        {"somebody has changed it", Forged, 0, false, "", 1},
        {"no record, though the game wrote it", NoJson, 0, false, "failed ", 0},
        {"a new device", Nothing, 0, false, "", 1},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(c.what);
        model->resetGameData();
        model->initNewGameInfo();
        player()->setRoleID(role);
        player()->setMoney(777);
        ASSERT_EQ(record->saveAllGameRecord(role), 0);
        // The save counts decide which game is newer. With -3 the device has saved three times
        // more than the server knows, and its game is loaded; with 1 the server is ahead, and a
        // download is asked for.
        const int32_t serverCount = record->getSaveCount() + c.serverIsAhead;
        const std::string whole = engine::Files::readPath(file).value();
        // One space more changes nothing for a JSON reader, but the file no longer fits the key
        // that was stored beside it.
        if (c.device == Forged) engine::Files::replacePath(file, whole + " ");
        if (c.device == NoJson) {
            // Here the key is made to fit the bad text. The file passes as the game's own and
            // fails only when it is read, which is told as a failure and starts no download.
            engine::Files::replacePath(file, "no record");
            engine::Files::replacePath(folder.path + "gamesave_5000000000.key",
                                       Encode::singleton()->encodeData("no record"));
        }
        if (c.device == Nothing) std::filesystem::remove(file);
        // The record holds 777, so the purse shows later whether it was loaded: 5 means that
        // nobody touched the running game.
        player()->setMoney(5);
        // Drops what the preparation has sent and told, so that only the login counts.
        letters();
        heard();

        says(1, 1,
             {{"result", 0},
              {"role_id", std::to_string(role)},
              {"save_count", serverCount},
              {"download_save", int32_t(c.serverInsists)}});
        EXPECT_EQ(heard(), c.heard);
        EXPECT_EQ(sent(7), c.downloads);
        EXPECT_EQ(player()->getMoney(), c.heard == "loaded " ? 777 : 5);
        if (c.downloads > 0) {
            EXPECT_EQ(record->getSaveCount(), serverCount) << "the next save counts on from there";
        }
    }
}

// Who has looked in and left before he played finds a new game, with its story.
TEST_F(RecordRepliesTest, AGameIsNewUntilSomebodyHasSpoken) {
    auto& scripts = ScriptMgr::singleton()->scripts;
    const struct {
        std::vector<ScriptMgr::Script> scripts;
        bool isNew;
    } cases[] = {{{{.name = "greeting"}}, true}, {{{.name = "greeting", .ended = true}}, false}, {{}, false}};
    // A script that has not ended makes the game new. One that has ended does not, and neither
    // does an empty list.
    for (const auto& c : cases) {
        scripts = c.scripts;
        ASSERT_EQ(record->saveAllGameRecord(role), 0);
        letters();
        recordDesk().uploadAllRecord(false);
        // The upload is kept and, with a result added, serves further down as the server's answer
        // to a download.
        engine::Value::Dict uploaded = parse(letters().at(0).text);
        says(1, 1, {{"result", 0}, {"role_id", std::to_string(role)}});
        EXPECT_EQ(recordDesk().isNewGame(), c.isNew);
        // Sets the wrong value on purpose. Otherwise the check after the download could pass on
        // what the login had left.
        recordDesk().setNewGame(!c.isNew);
        uploaded["result"] = "0";
        answer(10, 7, uploaded);
        EXPECT_EQ(recordDesk().isNewGame(), c.isNew) << "from the server";
    }
}

TEST_F(RecordRepliesTest, UploadsWaitLongerEachTimeTheyFail) {
    const auto pass = [&](float seconds) {
        RecordRepliesTest::pass(seconds);
        return heard();
    };
    // Keeps the automatic upload out of the way: the waits below add up to little more than 2'000
    // seconds.
    recordDesk().setAutoSaveInterval(100'000);
    // The first upload is given up after 30 seconds and the one after it after 120. At 29 nothing
    // is heard, and one second more brings the 1.
    for (const float patience : {30.f, 120.f}) {
        recordDesk().uploadAllRecord(false);
        EXPECT_EQ(pass(patience - 1), "") << patience;
        EXPECT_EQ(pass(1), "1 ") << patience;
        EXPECT_EQ(pass(1000), "") << "it is told once";
    }
    recordDesk().uploadAllRecord(false);
    // Without a result the answer is passed over, and the upload goes on waiting for a proper one.
    says(10, 6, {{"interval", 60}});
    EXPECT_EQ(heard(), "") << "a damaged answer is none";
    says(10, 6, {{"result", 0}, {"interval", 60}, {"backgraound_upload", 0}});
    EXPECT_EQ(heard(), "0 ");
    EXPECT_FALSE(recordDesk().uploadsInBackground());

    // The next goes by itself, and waits as long as the first.
    letters();
    // The 60 from the answer has replaced the long interval: nothing is sent after 59 seconds, and
    // one upload after 60.
    EXPECT_EQ(pass(59), "");
    EXPECT_EQ(sent(6), 0u);
    EXPECT_EQ(pass(1), "");
    EXPECT_EQ(sent(6), 1u);
    EXPECT_EQ(pass(30), "1 ");

    // In a battle nothing is sent, so nothing fails.
    recordDesk().setBattleRunning(true);
    recordDesk().uploadAllRecord(false);
    // Far longer than either patience above, so an upload that had really been sent would have
    // been reported as failed.
    EXPECT_EQ(pass(10'000), "");
    recordDesk().setBattleRunning(false);
    says(10, 6, {{"result", 0}});
    // An answer that does not mention backgraound_upload switches it on again.
    EXPECT_TRUE(recordDesk().uploadsInBackground());
}

// He plays on another device, and has left this one open.
TEST_F(RecordRepliesTest, AnOutdatedGameKeepsToItselfUntilTheNextLogin) {
    ASSERT_TRUE(recordDesk().saveRecord());
    // Lets one interval pass, asks for the gold to be sent as well, and tells whether anything of
    // class 10 went out. The bool adds 0 or 1 to the expected save count: a game that speaks
    // counts one save, a silent one none.
    const auto speaks = [&] {
        letters();
        const int32_t saves = record->getSaveCount();
        pass(300);
        recordDesk().sendGoldOnly();
        const auto told = letters();
        const bool speaks = std::ranges::count(told, 10, &Wire::Message::messageClass) > 0;
        EXPECT_EQ(record->getSaveCount(), saves + speaks) << "it must not overtake the other one";
        return speaks;
    };
    recordDesk().setAutoSaveInterval(300);
    EXPECT_TRUE(speaks());
    // The -2 says that the server has a newer game. From here on the device may write its record
    // but not send it.
    says(10, 6, {{"result", -2}});
    EXPECT_FALSE(speaks());
    const int32_t saves = record->getSaveCount();
    for (int32_t i = 0; i < 20; ++i) ASSERT_TRUE(recordDesk().saveRecord());
    EXPECT_EQ(record->getSaveCount(), saves) << "the next start would take this game for the newer one";
    // This login reports a save count of 0, below the device's own, so the device's game is kept
    // and may speak again.
    logIn();
    EXPECT_TRUE(speaks());
}

// He has left this device open, and played on another one since.
TEST_F(RecordRepliesTest, ANewerGameGetsWhatWasSettledInTheOneItReplaces) {
    ASSERT_TRUE(recordDesk().saveRecord());
    recordDesk().uploadAllRecord(false);
    // The upload from before the purchases plays the record of the other device, which knows
    // neither the 50 nor the 7.
    engine::Value::Dict newer = parse(letters().back().text);
    newer["result"] = "0";
    const auto buy = [&](int32_t gold) {
        // A purchase takes three steps: the gold goes to the player, is remembered in the record,
        // and is written to the device without a full save.
        model->ChangeGold(_Add, uint32_t(gold));
        record->rememberGold(gold);
        record->saveGoldOnly(role);
    };
    buy(50);
    recordDesk().uploadAllRecord(false);
    says(10, 6, {{"result", -2}});
    buy(7);
    *record = {};
    // The record in memory has just been emptied, as after a new start. The 50 from before the -2
    // and the 7 from after it are both owed to the arriving game: 50 + 7 = 57.
    answer(10, 7, newer);
    EXPECT_EQ(model->getGold(), 57);
}

// He goes on with the server's copy, on another device, and comes back to this one.
TEST_F(RecordRepliesTest, TheServersCopyGetsWhatHeHasBoughtOnce) {
    ASSERT_TRUE(recordDesk().saveRecord());
    const auto buy = [&](int32_t gold) {
        model->ChangeGold(_Add, uint32_t(gold));
        record->rememberGold(gold);
        record->saveGoldOnly(role);
    };
    recordDesk().uploadAllRecord(false);
    buy(50);
    recordDesk().uploadAllRecord(false);
    engine::Value::Dict copy = parse(letters().back().text);
    copy["result"] = "0";
    // Answers the first upload, which went out before the 50 was bought, so it cannot settle that
    // purchase.
    says(10, 6, {{"result", 0}});
    buy(7);
    // On its way when the second is answered, and the line breaks.
    recordDesk().uploadAllRecord(false);
    says(10, 6, {{"result", 0}});
    ASSERT_TRUE(recordDesk().saveRecord());
    *record = {};
    // The copy was uploaded with the 50 and without the 7. A total of 107 would pay the first
    // purchase twice, and 50 would lose the second.
    answer(10, 7, copy);
    EXPECT_EQ(model->getGold(), 57);

    letters();
    recordDesk().sendGoldOnly();
    EXPECT_EQ(sent(8), 0u) << "the copy would have it without knowing that it has";
    // Once an upload of the whole record is answered, gold may be sent alone again.
    says(10, 6, {{"result", 0}});
    recordDesk().sendGoldOnly();
    EXPECT_EQ(sent(8), 1u);
}

// The store delivers what he has paid as soon as the game runs.
TEST_F(RecordRepliesTest, ANewGameGetsWhatWasSettledBeforeIt) {
    // A fresh game asks the device who plays.
    player()->setRoleID(0);
    // The gold is remembered while the role is still 0, and must be found again when the answer
    // names the player.
    record->rememberGold(50);
    answer(10, 7, {{"result", "0"}, {"RoleID", std::to_string(role)}, {"Reset", "1"}});
    EXPECT_EQ(model->getGold(), 50);
}

// He has asked for the log of his account.
TEST_F(RecordRepliesTest, HisGameGoesOnWhenTheHarbourHasNone) {
    player()->setMoney(777);
    heard();
    // The -3 brings no record. The game goes on as it is, and listeners still hear that loading is
    // over, so a screen that waits for it can go on.
    says(10, 7, {{"result", -3}});
    EXPECT_EQ(player()->getMoney(), 777);
    EXPECT_EQ(heard(), "loaded ");
}

// He was asked twice who he is, or for his record.
TEST_F(RecordRepliesTest, ALateAnswerLeavesTheGameThatIsPlayed) {
    ASSERT_TRUE(recordDesk().saveRecord());
    // Set after the save, so neither the saved record nor a reset could bring back this amount.
    player()->setMoney(777);
    heard();
    // Marks the game as being played, which is what makes both answers come too late. The login is
    // still noted.
    playerDesk().setGameState(1);
    recordDesk().setLoggedIn(false);
    logIn();
    says(10, 7, {{"result", 0}, {"RoleID", std::to_string(role)}, {"Reset", 1}});
    playerDesk().setGameState(0);
    EXPECT_TRUE(recordDesk().isLoggedIn());
    EXPECT_EQ(player()->getMoney(), 777);
    EXPECT_EQ(heard(), "");
}

TEST_F(RecordRepliesTest, HeHearsThatTheLogCannotBeWritten) {
    // Nobody can create a folder under /proc on Linux, so writing fails whatever rights the test
    // runs with.
    engine::Files::setWritablePath("/proc/nowhere/");
    EXPECT_FALSE(recordDesk().saveRecord());
    EXPECT_FALSE(record->isWritten());
    engine::Files::setWritablePath(folder.path);
    EXPECT_TRUE(recordDesk().saveRecord());
    EXPECT_TRUE(record->isWritten());
    EXPECT_EQ(heard(), "local -4 local 0 ");
}

TEST_F(RecordRepliesTest, TheHarbourKeepsWhatAFullDiskCannotWhenHeCloses) {
    engine::Files::setWritablePath("/proc/nowhere/");
    GameApplication game;
    game.enterBackground();
    EXPECT_EQ(heard(), "local -4 ");
    // The record could not be written, so going to the background has to send it instead.
    EXPECT_EQ(sent(6), 1);
    // Director and writable path are shared with the other tests, so both are put back.
    engine::Director::singleton().resume();
    engine::Files::setWritablePath(folder.path);
}

} // namespace

// What another device left in the old file stays, but for what has come.
TEST_F(RecordRepliesTest, AnOldRecordIsKeptAsGamesOnceDid) {
    const std::string file = folder.write("save/save1.dat", R"({"Fleet":{"Sailor":3},"Mine":"own"})");
    GameModel::singleton()->setGold(7);
    // The first answer names another role, so its gold and fleet are ignored. Of the second, Fleet
    // replaces the old value and stays a text as it was sent, Mine is kept, and Unknown is not
    // taken in.
    answer(10, 2, {{"RoleID", "12"}, {"Gold", "99"}, {"Fleet", "his"}});
    answer(10, 2, {{"RoleID", "5000000000"}, {"Fleet", "{\"Sailor\":4}"}, {"Unknown", "1"}});
    EXPECT_EQ(GameModel::singleton()->getGold(), 7);
    EXPECT_EQ(engine::Files::readPath(file), R"({"Fleet":"{\"Sailor\":4}","Mine":"own"})");
}
