/*
 * Checks how StoryMgr picks a story for a place, reads its texts and leads it from one place to
 * the next, and how taskDesk() joins these steps. onStartStory() makes a story the current one;
 * shouldContinueStory() moves it on, but only while `waiting` is set. StoryMgr is a singleton, so
 * the fixture loads its texts first and resets it before and after each test.
 */
#include "battle/ChallengeController.h"
#include "controller/TaskCommands.h"
#include "model/Adjutant.h"
#include "model/AdjutantMgr.h"
#include "script/StoryMgr.h"
#include "tests/model/GameTest.h"

namespace {

// The guide's stories, with texts of the test's own: the game ships none.
struct StoryMgrTest : GameTest {
    // The file has to be there before BWGlobalInitialize(), and init() comes last. Story 1 plays
    // once and visits three places, 7 names no place and has no limit, and 6 begins in the city
    // without a limit.
    StoryMgrTest() {
        folder.write("other/Localizable.strings", R"(
"STORY_1_ID" = "1";
"STORY_1_MAXCOUNT" = "1";
"STORY_1_TYPE" = "1";
"STORY_1_MODE" = "2";
"STORY_1_PRO" = "dialog~PAUSE~END";
"STORY_1_SCRIPT" = "Hello!~BWDialog--over";
"STORY_1_POS" = "CITY~PACKAGE~CITY";
"STORY_1_EFFECTNAME" = "beginner.png";
"STORY_1_EFFECTPOS" = "10,20~30,40";
"STORY_1_RECT" = "1,2,3,4~5,6,7,8~";
"STORY_7_ID" = "7";
"STORY_7_MAXCOUNT" = "-1";
"STORY_6_ID" = "6";
"STORY_6_MAXCOUNT" = "-1";
"STORY_6_POS" = "CITY";
)");
        BWGlobalInitialize();
        stories->init();
    }
    // Drops the current story, which would otherwise still be there for the next test.
    ~StoryMgrTest() override { stories->init(); }

    StoryMgr* stories = StoryMgr::singleton();
};

TEST_F(StoryMgrTest, IsReadWhenItBegins) {
    ASSERT_TRUE(stories->onStartStory("CITY"));
    const Story& story = *stories->getCurrentStory();
    EXPECT_EQ(story.storyId, 1);
    EXPECT_EQ(story.storyType, 1);
    EXPECT_EQ(story.mode, 2);
    EXPECT_EQ(story.steps, (std::vector<std::string>{"dialog", "PAUSE", "END"}));
    EXPECT_EQ(story.positionIndex, 1) << "it begins at the first";
    // A point counts only when a "~" closes it, so "10,20~30,40" gives one. The rectangles end in
    // "~" and give two, while the last step, "END", needs none.
    EXPECT_EQ(story.effectPositions, (std::vector<engine::Point>{{10, 20}})) << "the second isn't closed";
    EXPECT_EQ(story.touchRects, (std::vector<engine::Rect>{{1, 2, 3, 4}, {5, 6, 7, 8}}));
}

TEST_F(StoryMgrTest, WaitsForItsNextPlace) {
    ASSERT_TRUE(stories->onStartStory("CITY"));
    EXPECT_FALSE(stories->shouldContinueStory("PACKAGE")) << "nobody has stopped it";
    // Set once for all that follows, since shouldContinueStory() leaves it as it is. The places
    // are CITY, PACKAGE, CITY with the index at 1: SEA doesn't match and moves nothing, PACKAGE
    // makes it 2, CITY makes it 3, and then the list is over.
    stories->waiting = true;
    EXPECT_FALSE(stories->shouldContinueStory("SEA"));
    EXPECT_TRUE(stories->shouldContinueStory("PACKAGE"));
    EXPECT_TRUE(stories->shouldContinueStory("CITY"));
    EXPECT_FALSE(stories->shouldContinueStory("CITY")) << "there is no further place";
}

TEST_F(StoryMgrTest, BeginsWhereItBelongsAndAsOftenAsItMay) {
    // PACKAGE is only the second place of story 1, and a story begins at its first.
    EXPECT_FALSE(stories->onStartStory("PACKAGE"));
    EXPECT_FALSE(stories->onStartStory("SEA")) << "no text, no story";
    for (int visit = 0; visit < 2; ++visit)
        EXPECT_TRUE(stories->onStartStory("ADDSHIP")) << "at any place, for ever";
    ASSERT_TRUE(stories->onStartStory("CITY"));
    // This reaches its MAXCOUNT of 1. Story 6 would be next for the city, but there is no adjutant
    // yet, so nothing begins.
    stories->getCurrentStory()->playCount = 1;
    EXPECT_FALSE(stories->onStartStory("CITY")) << "once is enough";
    AdjutantMgr::singleton()->addAdjutant(std::make_unique<Adjutant>());
    EXPECT_TRUE(stories->onStartStory("CITY")) << "the next one is for captains with an officer";
    EXPECT_EQ(stories->getCurrentStory()->storyId, 6);
}

TEST_F(StoryMgrTest, GoesOnOrBeginsWhereThePlayerComes) {
    ASSERT_TRUE(taskDesk().onEnterStory("CITY"));
    EXPECT_EQ(stories->getCurrentStory()->storyId, 1);
    stories->waiting = true;
    EXPECT_TRUE(taskDesk().onEnterStory("PACKAGE"));
    EXPECT_EQ(stories->getCurrentStory()->positionIndex, 2);
    // SEA is not the next place of the waiting story, and no other story begins there either.
    EXPECT_FALSE(taskDesk().onEnterStory("SEA"));

    // Without a current story CITY would begin story 1 again, as above, so the refusal below can
    // only come from the challenge.
    stories->init();
    ChallengeController* levels = ChallengeController::singleton();
    levels->setCurChallenge(levels->getChallengeAtIndex(0));
    EXPECT_FALSE(taskDesk().onEnterStory("CITY")) << "levels have stories of their own";
    // The challenge is kept in a singleton too and would silence the stories of later tests.
    levels->setCurChallenge(nullptr);
}

} // namespace
