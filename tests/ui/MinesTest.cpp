/*
 * Plays the contest for the mine islands from the captain's side: buying battles, reading an
 * island's card, finding his own island and asking the server for news. The fixture sets the
 * clock, logs in and enters the poor islands. The server's messages come from the helpers that
 * begin with says, and letters holds what the game has sent. Gold, battles and positions are then
 * read from the game's singletons.
 */
#include "controller/MineCommands.h"
#include "controller/Notify.h"
#include "model/FunctionMgr.h"
#include "model/GameModel.h"
#include "model/Player.h"
#include "tests/ServerEnd.h"
#include "tests/ui/GameStage.h"
#include "tests/world/MineServer.h"
#include "ui/frame/SailingBar.h"
#include "ui/sea/MineBattles.h"
#include "ui/sea/MineIslands.h"
#include "ui/sea/MineLotInforLayer.h"
#include "ui/sea/MineLotLayer.h"
#include "world/MyPlayer.h"
#include "world/ResourceFight.h"
#include "world/SceneMap.h"

using engine::Point;
using testing::HasSubstr;
using testing::Not;

namespace {

// A captain at the poor mine islands.
class MinesTest : public GameStage, protected MineServer, protected ServerEnd {
protected:
    MinesTest() {
        // Microseconds. The islands' times are reckoned from this clock, which a test moves by
        // hand.
        engine::Clock::set(1'700'000'000'000'000);
        beginGame();
        login();
        contest->initResData();
        contest->setAtGrade(_mineIslandPoor);
    }
    ~MinesTest() override {
        // Contest, player and clock outlive the fixture, so each of them is put back for the next
        // test.
        contest->setAtGrade(_mineIslandNone);
        player().setRoleID(0);
        engine::Clock::release();
    }
    ResourceFight* contest = ResourceFight::singleton();
};

TEST_F(MinesTest, SellsBattlesAsLongAsThereAreAny) {
    constexpr uint32_t tinDoor = 2991;
    constexpr Point buy{620, 190}, yes{376, 214};
    GameModel::singleton()->setGold(100);
    const auto door = show(engine::make<MineLotLayer>());
    door->updateMineByID(tinDoor);
    door->show();
    play(20);
    // Five battles cost 10 pieces of gold, and 20 battles are the most. The first two rounds buy,
    // from 10 to 15 and from 15 to 20; the last two find nothing more to buy. So 100 less twice 10
    // leaves 80.
    for (const int battles : {10, 15, 20, 20}) {
        EXPECT_THAT(textsOf(*door), HasSubstr(StringWithFormat(BWLocalizedString("STRING_4040"), battles)));
        press(buy);
        play(15);
        press(yes);
        play(15);
    }
    EXPECT_EQ(GameModel::singleton()->getGold(), 80);
}

TEST_F(MinesTest, WhoHasNoBattlesLeftHearsWhatMoreOfThemCost) {
    constexpr Point buy{376, 214};
    GameModel::singleton()->setGold(100);
    contest->setFightTimes(0);
    MineBattles::refuse(contestAnswers::mustBuyFights);
    play(15);
    // The test has opened no screen of its own, so the question is looked for in the whole scene.
    EXPECT_THAT(textsOf(*engine::Director::singleton().scene()),
                HasSubstr("10 pieces of gold. Battles for it: 5."));
    press(buy);
    play(15);
    EXPECT_EQ(GameModel::singleton()->getGold(), 90);
    EXPECT_EQ(contest->getFightTimes(), 5);
}

TEST_F(MinesTest, NobodyGrabsFromAnIslandThatIsProtected) {
    constexpr Point fight{390, 166}, grab{570, 166};
    constexpr int32_t island = 7, ownIsland = 8;
    // Too large for 32 bits. The record has no name, so the card shows this number, and it must
    // come out whole.
    constexpr int64_t stranger = 5'000'000'001;
    const int64_t since = engine::Clock::seconds() - 100;
    const JsonText nameless{
        {"roleid", std::to_string(stranger)}, {"status", 5}, {"occupytime", since}, {"oldoccupytime", since}};
    saysAllIslands({{island, nameless}, {ownIsland, heldBy(me, since)}});
    const auto occupies = engine::make<Ear>(), grabs = engine::make<Ear>();
    const auto card = show(engine::make<MineLotInforLayer>(*occupies, *grabs));
    const auto touch = [&](Point button) {
        // Shown anew for each touch, so that it doesn't matter whether the last one has closed the
        // card.
        card->show();
        play(20);
        card->eventCountdown(0);
        press(button);
        play(20);
    };
    card->updateMineLotInforByID(island);
    EXPECT_THAT(textsOf(*card), HasSubstr("ID:5000000001"));
    touch(grab);
    EXPECT_EQ(grabs->calls, 0);
    touch(fight);
    EXPECT_EQ(occupies->calls, 1) << "the contest says why he may not";
    // He has held the island for 100 seconds already; with 901 more it is 1001, and the protection
    // is over.
    engine::Clock::advance(901 * int64_t{1'000'000});
    touch(grab);
    EXPECT_EQ(grabs->calls, 1);

    card->updateMineLotInforByID(ownIsland);
    touch(fight);
    touch(grab);
    // One fight and one grab from the stranger's island: the two touches on his own add nothing.
    EXPECT_EQ(occupies->calls + grabs->calls, 2) << "it is his own";
    EXPECT_THAT(textsOf(*card), HasSubstr(BWLocalizedString("STRING_4050")));
}

TEST_F(MinesTest, HisOwnIslandIsATouchAway) {
    constexpr Point button{513, 52}, elsewhere{100, 100};
    constexpr int32_t ownIsland = 34;
    const GameModel* model = GameModel::singleton();
    model->getSceneMap()->loadByMapID(SceneMap::mineMap);
    model->getMyPlayer()->position = elsewhere;
    show(engine::make<SailingBar>(nullptr, nullptr));
    press(button);
    EXPECT_EQ(model->getMyPlayer()->position, elsewhere) << "he has none";
    // From here on island 34 is his, and the button that did nothing before has somewhere to take
    // him.
    saysIsland(7, ownIsland, _queryToShow, heldBy(me, engine::Clock::seconds()));
    press(button);
    EXPECT_EQ(model->getMyPlayer()->position, mineDesk().getReachablePointByIslandID(ownIsland));
}

// Nobody tells the others when a fight is over, or the holder when he has lost his island.
TEST_F(MinesTest, TheIslandsAreAskedForWhileSomethingMayChange) {
    const auto sea = show(engine::make<MineIslands>(nullptr));
    // Plays eleven seconds and counts the queries sent in that time. Letters from an earlier call
    // don't count again, so the results below aren't sums.
    const auto asked = [&] {
        play(int(11 / frame));
        return std::ranges::count(letters(), std::pair(15, 2), [](const Wire::Message& letter) {
            return std::pair(letter.messageClass, letter.command);
        });
    };
    saysAllIslands({});
    EXPECT_EQ(asked(), 0);
    // One island with status 3 is reason enough to ask; when the next message brings none, the
    // asking stops.
    saysAllIslands({{7, {{"status", 3}}}});
    EXPECT_THAT(textsOf(*sea), HasSubstr(BWLocalizedString("STRING_4073")));
    EXPECT_EQ(asked(), 1);
    saysAllIslands({});
    EXPECT_THAT(textsOf(*sea), Not(HasSubstr(BWLocalizedString("STRING_4073"))));
    EXPECT_EQ(asked(), 0);
    // His own island is the other reason, as he might lose it without being told.
    saysIsland(7, 7, _queryToShow, heldBy(me, engine::Clock::seconds()));
    EXPECT_EQ(asked(), 1);
}

} // namespace
