/*
 * Drives the logbook's screens by touch: the list of tasks, the offer of a new one, the guided
 * story and the collection. The fixtures fill the singletons that these screens read, such as the
 * task book and the story manager, and their destructors tidy up, since singletons outlive a test.
 * The tests press fixed points, play frames until the movement is over, and compare the texts on
 * the screen with the state of the model.
 */
#include <lua.hpp>

#include "controller/PlayerCommands.h"
#include "foundation/EngineExtension.h"
#include "model/FunctionMgr.h"
#include "model/GameModel.h"
#include "model/Player.h"
#include "online/Collect.h"
#include "script/StoryMgr.h"
#include "script/TasklogMgr.h"
#include "tests/ui/GameStage.h"
#include "ui/logbook/CollectionView.h"
#include "ui/logbook/StoryView.h"
#include "ui/logbook/TaskLayer.h"
#include "ui/logbook/TaskTriggerLayer.h"
#include "ui/toolkit/MessageBox.h"

using engine::Point;
using testing::HasSubstr;
using testing::Not;

namespace {

// The same button collects the reward of a finished task and gives up an open one; yes answers the
// question that follows the latter.
constexpr Point action{810, 100}, yes{376, 212};

// A captain with three tasks in his book, of which the second is done.
class TaskLayerTest : public GameStage {
protected:
    TaskLayerTest() {
        beginGame();
        playerDesk().setGameState(1);
        lua_State* lua = luaL_newstate();
        EXPECT_FALSE(luaL_dostring(lua, R"(task = {
            ["1001"] = {name = "Ale", goal = "Twenty barrels", awards = {{coin = 100}},
                progress = function() return "Some are missing" end},
            ["1002"] = {name = "Cod", goal = "Five robbers", awards = {{prop = 3003}},
                progress = function() return "Still out there" end},
            ["3"] = {primary = true, name = "Home", goal = "Ironstrand"}})"));
        book->table.read(lua);
        // The progress functions live in this Lua state, so they have to be asked before it is
        // closed. The table keeps their answers for the screen.
        for (const char* label : {"1001", "1002"}) book->table.askProgress(lua, label);
        lua_close(lua);
        for (const char* label : {"1001", "1002", "3"}) book->addTaskLabel(label);
        book->setTaskFinishByID(1002);
        screen = show(engine::make<TaskLayer>(closed));
        screen->show();
        play(20);
    }
    ~TaskLayerTest() override {
        book->clear();
        playerDesk().setGameState(0);
    }

    TasklogMgr* book = TasklogMgr::singleton();
    Ear closed;
    engine::Ref<TaskLayer> screen;
};

TEST_F(TaskLayerTest, AFullBagKeepsTheReward) {
    Package& bag = player().getPackage();
    // Chooses the second row, the finished Cod, whose award is the thing 3003.
    press({156, 404});
    // Fills the bag until it refuses one more, so that the award finds no room.
    while (player().addProperty(4001, false, 1)) {
    }
    press(action);
    play(2);
    EXPECT_EQ(book->numOfCurTask(), 3);
    // One thing less makes the room that the same press needs to succeed.
    bag.removePropery(bag.getPropertyAtIndex(0));
    press(action);
    play(2);
    EXPECT_EQ(book->getCurTasks(), (std::vector<std::string>{"1001", "3"}));
    EngineExtension::singleton()->handleMsg();
    EXPECT_TRUE(bag.hasSamePropertyWithID(3003));
    EXPECT_THAT(textsOf(*screen), Not(HasSubstr("Cod")));
}

// What a finished one has counted is forgotten by then.
TEST_F(TaskLayerTest, OnlyAnOpenTaskTellsHowFarHeIs) {
    // Nothing has been pressed yet: the first task, 1001, is shown by itself.
    EXPECT_THAT(textsOf(*screen), HasSubstr("Some are missing"));
    press({156, 404});
    play(2);
    EXPECT_THAT(textsOf(*screen), HasSubstr("Five robbers"));
    EXPECT_THAT(textsOf(*screen), Not(HasSubstr("Still out there")));
}

TEST_F(TaskLayerTest, HeGivesUpTheTaskWhoseNameHeRead) {
    press(action);
    play(20);
    // A script puts another one on top while he is asked.
    book->replaceTaskLabelAtIndex(0, "3");
    // The book now reads 3, 1002, 1001, so the first place no longer holds the task that the
    // question named. The yes has to find 1001 by its label, which leaves 3 and 1002.
    book->replaceTaskLabelAtIndex(2, "1001");
    press(yes);
    play(20);
    EXPECT_EQ(book->getCurTasks(), (std::vector<std::string>{"3", "1002"}));
}

class TaskTriggerLayerTest : public GameStage {};

TEST_F(TaskTriggerLayerTest, TheNextOfferComesWhileTheLastOneFlies) {
    constexpr Point accept{376, 234};
    Ear taken, refused, next;
    TaskTriggerLayer::showConfirmCancel("Ale", "Twenty barrels", taken, refused);
    press(accept);
    EXPECT_EQ(taken.calls, 0) << "it still whirls onto the screen";
    play(20);
    press(accept);
    EXPECT_EQ(taken.calls, 1);
    // Comes before any frame is played for the first offer to leave. The new one must end up with
    // its own text and its own callbacks.
    TaskTriggerLayer::showConfirmCancel("Cod", "Five robbers", next, refused);
    play(40);
    EXPECT_THAT(textsOf(*layer), HasSubstr("Five robbers"));
    EXPECT_THAT(textsOf(*layer), Not(HasSubstr("Twenty")));
    press(accept);
    EXPECT_EQ(taken.calls, 1);
    EXPECT_EQ(next.calls, 1);
}

// The guide's stories with texts of the test's own: the game ships none.
class StoryViewTest : public GameStage {
protected:
    StoryViewTest() {
        // Tildes part the steps: a dialog, two shielded places and the end. The second place has
        // neither a position nor a rectangle.
        folder.write("other/Localizable.strings", R"(
"STORY_1_ID" = "1";
"STORY_1_MAXCOUNT" = "1";
"STORY_1_TYPE" = "1";
"STORY_1_PRO" = "dialog~showEffectAndShieldScreen~showEffectAndShieldScreen~END";
"STORY_1_SCRIPT" = "One.~Two.~BWDialog--over";
"STORY_1_EFFECTNAME" = "beginner.png~beginner.png";
"STORY_1_EFFECTPOS" = "100,100~";
"STORY_1_RECT" = "90,90,20,20~";
)");
        // Follows the writing of the file and precedes init, so that the stories are made from
        // these texts.
        BWGlobalInitialize();
        stories->init();
        stories->onStartStory("CITY");
        StoryView::singleton()->startStory();
        play(20);
    }
    ~StoryViewTest() override {
        StoryView::singleton()->leave();
        stories->init();
    }
    bool isDark() const { return StoryView::singleton()->isOnStage(); }

    StoryMgr* stories = StoryMgr::singleton();
};

TEST_F(StoryViewTest, GoesOnWithATouchOnTheBrightPlaceOnly) {
    for (const char* sentence : {"One.", "Two."}) {
        EXPECT_THAT(textsOf(*layer), HasSubstr(sentence));
        EXPECT_FALSE(isDark());
        press({480, 320});
        play(30);
    }
    ASSERT_TRUE(isDark());
    const auto letter = MessageBox::showOK("A letter!");
    play(14);
    // This is the OK of the letter, but it lies outside the bright place, so the dark layer keeps
    // the touch from the box.
    press({480, 214});
    EXPECT_FALSE(letter->isVisible()) << "he reads it first";
    // The rectangle counts in units of two pixels: from 90 to 110 there is from 180 to 220 here.
    // So 180 is its very edge, and 200 its middle.
    press({180, 200});
    EXPECT_TRUE(isDark()) << "the edge doesn't count";
    press({200, 200});
    EXPECT_FALSE(isDark()) << "the second step has no place left to touch";
    // Without a rectangle the second step waits for this call; then the story reaches its end and
    // counts as played once.
    StoryView::singleton()->continueStory();
    EXPECT_EQ(stories->getStoryByKey(1)->playCount, 1);
}

class CollectionViewTest : public GameStage {
protected:
    CollectionViewTest() { GameModel::singleton()->loadBasicGameData(); }
    ~CollectionViewTest() override { Collect::singleton()->clearAllCollection(); }
};

TEST_F(CollectionViewTest, ShowsWhatIsNewFirstAndRemembersThatHeHasSeenIt) {
    constexpr Point firstRow{180, 496};
    Collect* met = Collect::singleton();
    met->SetTreasureMaps(7);
    met->SetTreasureMaps(3);
    met->getCollectionMaps().treasures[3].status = _Collection::Seen;
    // New pages come first, then those he has seen, then the ones he hasn't met. With 7 new and 3
    // seen the order is 7, 3, 1.
    std::vector<_Collection> pages = collectionPages(CollectionPart::Treasures);
    ASSERT_GT(pages.size(), 3u);
    EXPECT_EQ(pages[0].id, 7);
    EXPECT_EQ(pages[1].id, 3);
    EXPECT_EQ(pages[2].id, 1);

    const auto book = show(engine::make<CollectionView>(nullptr));
    book->show();
    play(20);
    EXPECT_THAT(textsOf(*book), HasSubstr("1/33")) << "everybody knows Barnaby";
    press(firstRow);
    play(2);
    EXPECT_THAT(textsOf(*book), HasSubstr(BWLocalizedString("COLLECTION_ADJUTANT_DESC_00000")));
    // The pages are built afresh here, so the status must have been changed in the collection
    // itself and not just in the open book.
    EXPECT_EQ(collectionPages(CollectionPart::Officers)[0].status, _Collection::Seen);
}

} // namespace
