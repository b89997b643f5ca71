/*
 * Lets a random but repeatable player loose on the whole game and checks after every fifty orders
 * that it has settled on one screen without a veil that takes the touches. An order is a tap, a
 * pressed button, an answer to a question or a message to enter a level; events from outside may
 * follow it, and then some frames pass. What can be pressed is read from the visible nodes of the
 * scene. The test's own choices come from one generator, so a draw added or removed changes the
 * rest of the storm.
 */
#include <functional>
#include <random>

#include "battle/Challenge.h"
#include "battle/ChallengeController.h"
#include "controller/GameController.h"
#include "controller/Notify.h"
#include "controller/PlayerCommands.h"
#include "controller/RecordCommands.h"
#include "foundation/Device.h"
#include "foundation/EngineExtension.h"
#include "foundation/GameMessages.h"
#include "foundation/ModelLock.h"
#include "online/PackSend.h"
#include "platform/engine/Clock.h"
#include "platform/engine/Director.h"
#include "platform/engine/Label.h"
#include "platform/engine/Menu.h"
#include "platform/engine/Random.h"
#include "script/ScriptMgr.h"
#include "tests/GameFolder.h"
#include "ui/city/CityContainer.h"
#include "ui/frame/BuyGoldLayer.h"
#include "ui/frame/GameScene.h"
#include "ui/frame/GameView.h"
#include "ui/launch/GameStoryView.h"
#include "ui/launch/LaunchContainer.h"
#include "ui/sea/WorldLayer.h"
#include "ui/toolkit/QuestionBox.h"
#include "ui/toolkit/Veil.h"

using engine::MenuItem;
using engine::Point;

namespace {

using Screen = GameView::Screen;

constexpr float frame = 1.0f / 30;

// The whole game with its scripts, but without a window: nothing is drawn. The harbour says what the test says.
class SwitchStorm : public testing::Test {
protected:
    // The members are made before this body runs, so the game folder is there before init(). Clock
    // and engine random numbers start from fixed values, as luck does, or a failing storm could
    // not be repeated.
    SwitchStorm() {
        engine::seedRandom(1);
        engine::Clock::set(1'700'000'000'000'000);
        g_NetworkState = true;
        PackSend::singleton()->setUDID("the captain");
        game->init();
        recordDesk().resetGameProgress();
        director.runScene(engine::make<GameScene>());
    }
    // What is set here would outlast the test, so it is put back for the next one. The scripts go
    // first, while the scene and the views still stand.
    ~SwitchStorm() override {
        ScriptMgr::singleton()->release();
        director.runScene(nullptr);
        GameView::cleanupSingleton();
        Veil::cleanupSingleton();
        PackSend::singleton()->setUDID("");
        g_NetworkState = false;
        engine::Clock::release();
    }

    // Counts in seconds of game time: play(frame) makes exactly one step and play(0) none.
    void play(float seconds) {
        for (float time = 0; time < seconds; time += frame) {
            {
                // The braces end this lock before waitForScripts(), so a script that needs it can
                // get it and finish.
                const ModelLock hold;
                EngineExtension::singleton()->handleMsg();
                director.step(frame);
            }
            // They take no time of their own, so that each storm is the same.
            ScriptMgr::singleton()->waitForScripts();
        }
    }
    // The count is a divisor and must not be zero.
    size_t pick(size_t count) { return luck() % count; }

    // --- What is to be seen ---
    template <class Kind>
    static void collect(engine::Node& node, std::vector<Kind*>& found) {
        // A hidden node hides all beneath it, so its children are not searched. Parents are found
        // before their children, and later siblings after earlier ones.
        if (!node.isVisible()) return;
        if (auto* one = dynamic_cast<Kind*>(&node)) found.push_back(one);
        for (const auto& child : node.children()) collect(*child, found);
    }
    template <class Kind>
    std::vector<Kind*> visible() const {
        std::vector<Kind*> found;
        collect(*director.scene(), found);
        return found;
    }
    // A switch that leaves the old screen behind gives 2, one that loses both gives 0. The result
    // counts by the view's own word, not by a node.
    size_t screens() const {
        return visible<LaunchContainer>().size() + visible<GameStoryView>().size() +
               visible<CityContainer>().size() + visible<WorldLayer>().size() +
               (view->getShown() == Screen::Result);
    }
    std::string texts() const {
        std::string all;
        for (const auto* label : visible<engine::Label>()) all += label->text() + " | ";
        return all;
    }

    // --- What the player does ---
    void tap(Point layoutPoint) {
        const Point place = layoutPoint / engine::pixelsPerUnit;
        {
            const ModelLock hold;
            director.touchDown(0, place);
            director.touchUp(0, place);
        }
        play(frame);
    }
    void press(const MenuItem& button) {
        const engine::Size size = button.contentSize();
        // tap() divides by pixelsPerUnit again, so the two cancel out.
        tap(button.toScreenSpace({size.width / 2, size.height / 2}) * engine::pixelsPerUnit);
    }
    // The last one first.
    bool answerQuestion() {
        const auto questions = visible<QuestionBox>();
        if (questions.empty()) return false;
        std::vector<MenuItem*> answers;
        collect(*questions.back(), answers);
        // Without a visible button the middle of the 960 by 640 layout is tapped. True means only
        // that an answer was tried; the question may still be there.
        if (answers.empty()) tap({480, 320});
        else press(*answers[pick(answers.size())]);
        return true;
    }
    void giveOrder() {
        const auto buttons = visible<MenuItem>();
        // The buttons gathered above stay fresh if this fails: answerQuestion() touches nothing
        // when it returns false, and when it returns true the order is over.
        if (pick(3) != 0 && answerQuestion()) return;
        if (view->getShown() == Screen::Launch && pick(3) != 0) tap(playButton);
        else if (view->city() && !view->isSwitching() && pick(20) == 0) enterLevel();
        else if (buttons.empty() || pick(5) == 0) tap({float(pick(960)), float(pick(640))});
        else press(*buttons[pick(buttons.size())]);
    }
    void enterLevel() {
        const Challenge* level = levels->getChallengeAtIndex(int32_t(pick(size_t(levels->getNumberByType(0)))));
        BWPostMessage(messageEnterChallenge, StringObjectWithFormat("%u,-1,-1,-1,-1", level->id));
    }

    void harbourAnswers() {
        const ModelLock hold;
        notify(ObserverKind::FinishLoadRecord, &GameListener::eventFinishLoadRecord, true);
    }
    void calmDown() {
        // He may still be on his way to it.
        play(2);
        harbourAnswers();
        // The limit ends the loop even if a question comes back after each answer.
        for (int answers = 0; answers < 30 && answerQuestion(); ++answers) {
            play(1);
            // He may have called it again.
            harbourAnswers();
        }
        play(6);
    }

    void playUntil(const std::function<bool()>& isSo) {
        constexpr int patience = 300;
        // The condition is asked before each order, so one that already holds costs no order.
        for (int order = 0; order < patience && !isSo(); ++order) {
            giveOrder();
            harbourAnswers();
            play(1);
        }
        // A failure leaves only this helper; the test that called it runs on.
        ASSERT_TRUE(isSo()) << texts();
    }

    static constexpr Point playButton{792, 275};

    // Declared before the singletons are fetched, so it is made first and goes last.
    const GameFolder folder;
    std::mt19937 luck{20};
    engine::Director& director = engine::Director::singleton();
    GameController* const game = GameController::singleton();
    ChallengeController* const levels = ChallengeController::singleton();
    const engine::Ref<GameView> view = GameView::singleton();
};

// What may come at any frame, and how often in a thousand orders.
const struct {
    // The shares add up to 280, so 720 of a thousand orders meet no event.
    size_t often;
    void (*comes)(size_t luck);
} weather[] = {
    {20, [](size_t) { BWPostMessage(messageExitGameByDisCon); }},
    {20, [](size_t) { BWPostMessage(messageExitGameByDevice); }},
    // A reply lowers the veil, whoever has raised it.
    {80, [](size_t) { Veil::singleton()->setEnable(false); }},
    {40,
     [](size_t luck) { notify(ObserverKind::Time, &GameListener::eventSeasonChanged, uint32_t(1 + luck % 4)); }},
    {40, [](size_t) { ScriptMgr::singleton()->doScriptString("bw.MsgBox('A word, captain!')"); }},
    {40, [](size_t) { BuyGoldLayer::RequestionReturn(); }},
    {40,
     [](size_t luck) {
         if (Challenge* level = ChallengeController::singleton()->getCurChallenge()) level->finish(luck % 2 == 0);
     }},
};

// Whatever the player presses, and whatever happens meanwhile, the game stands still nowhere.
TEST_F(SwitchStorm, EndsOnOneScreenThatAnswers) {
    for (int order = 1; order <= 500; ++order) {
        giveOrder();
        size_t draw = pick(1000);
        // At most one event comes. A draw of 130 falls to 110, 90 and 10, which is below 40 and
        // changes the season; 10 - 40 then wraps round to a huge number that no later share
        // exceeds.
        for (const auto& event : weather) {
            if (draw < event.often) event.comes(pick(100));
            draw -= event.often;
        }
        if (pick(4) == 0) harbourAnswers();
        // Up to 39 frames, often too few for a switch to end, so the next order can fall into the
        // middle of it.
        play(frame * float(pick(40)));
        if (order % 50 != 0) continue;

        calmDown();
        ASSERT_FALSE(view->isSwitching()) << "after " << order << " orders: " << texts();
        ASSERT_FALSE(Veil::singleton()->isTouchEnabled()) << "after " << order << " orders: " << texts();
        ASSERT_EQ(screens(), 1) << "after " << order << " orders: " << texts();
    }

    // He plays on: there is a way into the game, and from each screen to another.
    playUntil([this] { return view->city() || view->world(); });
    calmDown();
    EXPECT_TRUE(levels->getCurChallenge() || playerDesk().getGameState() == 0 || recordDesk().canSaveRecord())
        << texts();
    // The screen is noted once, when the lambda is made, and not anew at each order.
    playUntil([this, before = view->getShown()] { return view->getShown() != before; });
}

} // namespace
