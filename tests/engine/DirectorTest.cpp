/*
 * Feeds the director with SDL events, posted work and frames of a chosen length, and checks what
 * reaches the game and its screen, and in which order. Game and Screen write their words into one
 * string, so take() returns the course of a frame as a whole and empties it for the next. Pushed
 * SDL events wait in a queue for the next director.step(), while touchDown(), insertText() and
 * pressBack() show their effect without one. The director is a singleton, so the fixture starts it
 * before each test and closes it afterwards.
 */
#include "platform/engine/Director.h"

#include <SDL.h>

#include <thread>

#include "platform/engine/Action.h"
#include "platform/engine/AlertBox.h"
#include "platform/engine/Application.h"
#include "platform/engine/Clock.h"
#include "platform/engine/MainThread.h"
#include "platform/engine/Menu.h"
#include "platform/engine/TextInput.h"
#include "platform/engine/Touch.h"
#include "tests/engine/Stage.h"

using namespace engine;

namespace {

// Writes down what the director asks of it.
class Game : public Application {
public:
    bool setUpInstance() override { return note("set up"); }
    bool finishLaunching() override { return note("launched"); }
    void enterBackground() override { note("background"), Director::singleton().pause(); }
    void enterForeground() override { note("foreground"), Director::singleton().resume(); }
    void quit() override { note("quit"); }
    void beginFrame() override { note("["); }
    void endFrame() override { note("]"); }
    void deliverMessages() override { note("messages"); }
    void playClickSound(const char* file) override { note(file); }
    std::string take() { return std::exchange(log, ""); }
    bool note(const std::string& event) {
        log += (log.empty() ? "" : " ") + event;
        return true;
    }

private:
    std::string log;
};

class Screen : public Layer {
public:
    explicit Screen(Game& game) : game(game) {
        setTouchEnabled(true);
        setBackKeyEnabled(true);
        scheduleUpdate();
    }
    bool touchBegan(Touch& touch) override { return down = touch.location(), finger = touch.finger, true; }
    void touchMoved(Touch& touch) override { moved = touch.location(); }
    void touchEnded(Touch& touch) override { finger = -1, moved = touch.location(); }
    // Leaves moved as it was, so a test can tell a cancelled touch from one that ended.
    void touchCancelled(Touch&) override { finger = -1; }
    void onBackKey() override { game.note("back"), run(actions::call({this, &Screen::onAction})); }
    void onAction() { game.note("action"); }
    void update(float seconds) override { game.note("update"), passed = seconds; }
    void draw(Renderer&) override { game.note("draw"); }

    Point down, moved;
    int finger = -1;
    float passed = 0;

private:
    Game& game;
};

// Writes down what is typed.
class Field : public Node, public TextInputClient {
public:
    const std::string& input() const override { return written; }
    void textInserted(const std::string& text) override { written += text; }
    void textDeleted(int bytes) override { written.resize(written.size() - size_t(bytes)); }

private:
    std::string written;
};

// The game in a window that nobody sees, and that a player has made wider than the picture.
class DirectorTest : public testing::Test {
protected:
    void SetUp() override {
        // At a height of 640 the picture is 960 wide, two pixels to a unit, which leaves 100 of
        // the 1160 on either side.
        ASSERT_TRUE(director.start(game, {.headless = true, .width = 1160, .height = 640}));
        director.runScene(screen);
        // Drops what the start itself wrote, so that the string of a test begins with its own
        // first frame.
        game.take();
    }
    void TearDown() override { director.close(); }

    // SDL copies the event into its queue, so the local one may go when this returns.
    static void happens(SDL_Event event) { SDL_PushEvent(&event); }
    static void mouse(uint32_t type, int x, int y) {
        SDL_Event event{};
        event.type = type;
        if (type == SDL_MOUSEMOTION) event.motion.x = x, event.motion.y = y;
        else event.button.button = SDL_BUTTON_LEFT, event.button.x = x, event.button.y = y;
        happens(event);
    }
    static void key(SDL_Keycode code, bool isHeld = false) {
        SDL_Event event{};
        event.type = SDL_KEYDOWN;
        event.key.repeat = isHeld;
        event.key.keysym.sym = code;
        happens(event);
    }

    Game game;
    Director& director = Director::singleton();
    const Ref<Screen> screen = make<Screen>(game);
};

} // namespace

TEST_F(DirectorTest, EveryFrameHasItsOrder) {
    key(SDLK_ESCAPE);       // starts an action, whose first step comes a frame later
    key(SDLK_ESCAPE, true); // held down, it must not close the next screen too
    // Joined so that the work is surely posted before the step begins.
    std::thread([this] { MainThread::post([this] { game.note("posted"); }); }).join();
    director.step(0.5f);
    EXPECT_EQ(game.take(), "posted [ back messages update ] draw");
    EXPECT_NEAR(screen->passed, 1.0f / 30, 1e-6f) << "the first frame after the start";
    director.step(0.5f);
    EXPECT_EQ(game.take(), "[ messages action update ] draw");
    EXPECT_EQ(screen->passed, 0.5f);

    director.pause();
    MainThread::post([this] { game.note("posted"); });
    key(SDLK_ESCAPE);
    // While paused, posted work still runs and the frame still opens and closes, but the back key,
    // the messages, the update and the drawing are left out.
    director.step(9);
    EXPECT_EQ(game.take(), "posted [ ]");
    director.resume();
    director.step(9);
    EXPECT_NEAR(screen->passed, 1.0f / 30, 1e-6f);
}

TEST_F(DirectorTest, ClosingTheWindowSavesAndQuits) {
    SDL_Event event{};
    event.type = SDL_QUIT;
    happens(event);
    director.loop();
    EXPECT_EQ(game.take(), "[ background quit ]");
    // The reference that the fixture holds keeps the screen alive after the director has let it
    // go, so it can still be asked.
    EXPECT_EQ(screen->parent(), nullptr);
    EXPECT_FALSE(screen->isOnStage());
}

// The picture stands between black bars of 100 pixels.
TEST_F(DirectorTest, TheMouseIsAFinger) {
    mouse(SDL_MOUSEBUTTONDOWN, 50, 320);
    director.step(0.1f);
    EXPECT_EQ(screen->finger, -1) << "nothing stands on the bars";
    mouse(SDL_MOUSEBUTTONDOWN, 100, 639);
    // x loses the left bar, y is turned over, and two pixels make a unit: (580 - 100) / 2 = 240
    // and (640 - 320) / 2 = 160.
    mouse(SDL_MOUSEMOTION, 580, 320);
    director.step(0.1f);
    EXPECT_EQ(screen->finger, 0);
    EXPECT_NEAR((screen->down - Point{0, 0}).length(), 0, 0.5f);
    EXPECT_NEAR((screen->moved - Point{240, 160}).length(), 0, 0.5f);
    mouse(SDL_MOUSEBUTTONUP, 1059, 0);
    director.step(0.1f);
    EXPECT_EQ(screen->finger, -1);
    EXPECT_NEAR((screen->moved - Point{480, 320}).length(), 0, 0.5f);
}

TEST_F(DirectorTest, AnotherWindowTakesTheMouseAlong) {
    mouse(SDL_MOUSEBUTTONDOWN, 580, 320);
    SDL_Event event{};
    event.type = SDL_WINDOWEVENT;
    event.window.event = SDL_WINDOWEVENT_FOCUS_LOST;
    happens(event);
    mouse(SDL_MOUSEMOTION, 700, 320);
    director.step(0.1f);
    EXPECT_EQ(screen->finger, -1);
    EXPECT_EQ(screen->moved, Point()) << "nobody holds the button any more";
}

TEST_F(DirectorTest, FingersHaveTheLowestFreeNumber) {
    const auto touch = [](uint32_t type, SDL_FingerID finger) {
        SDL_Event event{};
        event.type = type;
        event.tfinger.touchId = 1;
        event.tfinger.fingerId = finger;
        // SDL gives the place of a finger as a fraction of the window, so 0.5 is the middle, clear
        // of the bars.
        event.tfinger.x = event.tfinger.y = 0.5f;
        happens(event);
    };
    const struct {
        uint32_t type;
        SDL_FingerID finger;
        int number;
    } steps[] = {
        {SDL_FINGERDOWN, 70, 0}, {SDL_FINGERDOWN, 71, 1}, {SDL_FINGERUP, 70, -1},
        {SDL_FINGERDOWN, 72, 0}, {SDL_FINGERDOWN, 73, 2},
    };
    // Finger 72 gets the 0 that 70 gave up, and 73 gets 2 because 71 still holds 1. Each event has
    // a step of its own, so that the screen shows the number of that finger and no other.
    for (const auto& step : steps) {
        touch(step.type, step.finger);
        director.step(0.1f);
        EXPECT_EQ(screen->finger, step.number) << step.finger;
    }
}

TEST_F(DirectorTest, TheKeyboardWritesIntoTheOpenField) {
    auto name = make<Field>();
    const auto message = make<Field>();
    name->openKeyboard();
    message->openKeyboard();
    EXPECT_FALSE(name->isKeyboardOpen());
    // The percent sign must come through as plain text. The last three bytes are one character,
    // which a single backspace has to take whole.
    director.insertText("100% \xE6\xB5\xB7");
    key(SDLK_BACKSPACE);
    director.step(0.1f);
    EXPECT_EQ(message->input(), "100% ");
    EXPECT_EQ(name->input(), "");
    key(SDLK_RETURN);
    director.step(0.1f);
    EXPECT_FALSE(message->isKeyboardOpen());
    director.insertText("lost");
    EXPECT_EQ(message->input(), "100% ");

    // The back key closes the keyboard first; a field that goes takes it along.
    game.take();
    name->openKeyboard();
    director.pressBack();
    EXPECT_EQ(game.take(), "");
    name->openKeyboard();
    // This was the last reference, so the field is destroyed with its keyboard open, and current()
    // must not go on pointing at it.
    name = nullptr;
    EXPECT_EQ(TextInputClient::current(), nullptr);
    director.pressBack();
    EXPECT_EQ(game.take(), "back");
}

TEST_F(DirectorTest, AnAlertWaitsForThePlayer) {
    const auto box = make<AlertBox>("Warning", "The harbour can't be reached.");
    screen->addChild(box);
    // The box takes the touch and closes, and the screen under it hears nothing of it.
    director.touchDown(0, {240, 160});
    director.touchUp(0, {240, 160});
    EXPECT_EQ(screen->finger, -1);
    EXPECT_EQ(box->parent(), nullptr);
    std::thread([] { Director::alert("Warning", "Offline"); }).join();
    EXPECT_EQ(Director::alerts().back(), "Warning: Offline");
}

TEST_F(DirectorTest, ASetClockMovesWithTheFrames) {
    Clock::set(1'000'000'000);
    // The clock moves by the full half second, 500,000 microseconds, even in the first frame after
    // the start, which the screen is told lasted 1/30.
    director.step(0.5f);
    EXPECT_EQ(Clock::microseconds(), 1'000'500'000);
    // The clock belongs to the whole program, so without this the tests that follow would still
    // see the set time.
    Clock::release();
}

TEST_F(DirectorTest, ButtonsClickThroughTheGame) {
    const struct {
        int style;
        const char* sound;
    } cases[] = {
        {0, "sd-tuchbutton-00.wav"},
        {1, "sd-tuchbutton-01.wav"},
        {-1, ""},
        {7, ""},
    };
    for (const auto& c : cases) {
        // The item hangs in no scene, so the sound can reach the game only through the director.
        // Styles -1 and 7 have no sound and must leave the string empty.
        const auto item = make<MenuItem>(Callback());
        item->setClickSound(c.style);
        item->activate();
        EXPECT_EQ(game.take(), c.sound) << c.style;
    }
}
