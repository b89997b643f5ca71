/*
 * Runs the program frame by frame: loop() calls step() at a fixed pace, and step() passes through
 * clock, posted work, window input, scene and drawing in that order. The flags paused, fresh,
 * quitting and ending carry decisions from one call into a later part of the frame or the next
 * one. Input calls go on to the touches, the open text field or a layer of the current scene.
 * Alerts are collected under a lock and turned into boxes when a frame finds a scene on the
 * screen.
 */
#include "platform/engine/Director.h"

#include <chrono>
#include <limits>
#include <mutex>
#include <thread>

#include "platform/engine/AlertBox.h"
#include "platform/engine/Application.h"
#include "platform/engine/Audio.h"
#include "platform/engine/Clock.h"
#include "platform/engine/Layer.h"
#include "platform/engine/Log.h"
#include "platform/engine/MainThread.h"
#include "platform/engine/Renderer.h"
#include "platform/engine/Schedule.h"
#include "platform/engine/TextInput.h"
#include "platform/engine/Texture.h"
#include "platform/engine/Touches.h"
#include "platform/engine/UserDefaults.h"
#include "platform/engine/Window.h"
#include "platform/engine/WindowInput.h"

namespace engine {

namespace {

constexpr float frameLength = 1.0f / 30;

struct Alert {
    std::string title, text;
};
// Guards allAlerts, which other threads may add to while a frame reads it.
std::mutex alertGuard;
std::vector<Alert> allAlerts;

// In front of everything that a scene holds.
constexpr int alertZ = std::numeric_limits<int>::max();

// From the front to the back.
Ref<Layer> topmostBackLayer(const Node& node) {
    // An invisible node hides its whole subtree from the search.
    if (!node.isVisible()) return nullptr;
    const auto& children = node.children();
    size_t next = children.size();
    // Relies on children sorted by z. With z of -1, 0 and 5 the order is 5, 0, the node itself,
    // then -1, so a child below zero gets its turn after its parent.
    for (; next > 0 && children[next - 1]->z() >= 0; --next) {
        if (auto found = topmostBackLayer(*children[next - 1])) return found;
    }
    const auto layer = dynamic_cast<const Layer*>(&node);
    if (layer && layer->isBackKeyEnabled()) return const_cast<Layer*>(layer);
    for (; next > 0; --next) {
        if (auto found = topmostBackLayer(*children[next - 1])) return found;
    }
    return nullptr;
}

} // namespace

Director::Director() = default;
Director::~Director() = default;

// Never destroyed: what close() leaves may belong to singletons that end in any order.
Director& Director::singleton() {
    static auto& director = *new Director;
    return director;
}

// --- From start to end ---

bool Director::start(Application& application, const Options& options) {
    game = &application;
    // The singleton may be started again after close(), so what an earlier run left in the flags
    // is cleared.
    paused = ending = quitting = inBackground = false;
    fresh = true;
    // Each step needs the one before it: finishLaunching() can count on an open window and a
    // renderer. Whichever fails, close() takes down what already stands.
    if (game->setUpInstance() && openWindow(options) && game->finishLaunching()) return true;
    log("The application could not launch");
    close();
    return false;
}

bool Director::openWindow(const Options& options) {
    window = Window::open(options.title, options.width, options.height, options.headless);
    if (!window) return false;
    onScreen = !options.headless;
    drawsOnDemand = options.drawsOnDemand;
    // Holds references to the director and the window, so it has to go before the window does.
    input = std::make_unique<WindowInput>(*this, *window);
    painter = std::make_unique<Renderer>();
    return true;
}

void Director::loop() {
    using Time = std::chrono::steady_clock;
    auto last = Time::now(), due = last;
    while (!ending) {
        const auto now = Time::now();
        // The measured time between two frame starts is passed on, so movement keeps its speed
        // when frames are slow.
        step(std::chrono::duration<float>(now - last).count());
        last = now;
        // After a slow frame the next one starts at once, but lost frames are not made up for.
        due = std::max(due + std::chrono::duration_cast<Time::duration>(std::chrono::duration<float>(frameLength)),
                       Time::now());
        // Returns at once when due has passed. A frame that took 50 ms puts due at 50 ms instead
        // of 33, and the next one is planned from there.
        std::this_thread::sleep_until(due);
    }
    close();
}

void Director::close() {
    // The scene leaves first, while window, renderer and application still exist for whatever its
    // nodes do on the way out. The flush follows, so that values they set then are saved too.
    runScene(nullptr);
    UserDefaults::flush();
    input = nullptr;
    painter = nullptr;
    window = nullptr;
    game = nullptr;
}

void Director::runScene(const Ref<Node>& scene) {
    if (scene == stage) return;
    // From here scene() answers with the new scene, even while the old one is leaving. The local
    // reference keeps the old one alive until its tasks have ended.
    const Ref<Node> old = std::exchange(stage, scene);
    if (old) {
        old->leaveStage();
        old->endTasks();
    }
    if (stage) stage->enterStage();
}

void Director::pause() {
    paused = true;
    // Nobody would hear them being lifted.
    Touches::singleton().cancelAll();
    Audio::hold();
}

void Director::resume() {
    // A resume without a pause before it leaves the next step's length alone, and a mark still
    // pending from start() is kept.
    fresh = fresh || paused;
    paused = false;
    Audio::release();
}

// --- A frame ---

void Director::step(float seconds) {
    Schedule::beginFrame();
    // Comes before any work of the frame, so that all of it sees the new time. A step of 1/30 s
    // moves a set clock by 33'333 microseconds, and it moves while paused too.
    Clock::advance(int64_t(double(seconds) * 1'000'000));
    MainThread::runPosted();
    if (game) game->beginFrame();
    if (window) followWindow();
    TextureCache::prepareOne();
    // The mark is taken off in a frame that really runs; paused frames leave it for later.
    if (!paused) runFrame(std::exchange(fresh, false) ? frameLength : seconds);
    if (game) game->endFrame();
    // Asks for paused again, because runFrame() may have paused the game.
    if (window && !paused && !drawsOnDemand) {
        draw();
        window->swap();
    }
    UserDefaults::flush();
}

void Director::runFrame(float seconds) {
    // Without a scene or a window on the screen the alerts stay in the list and wait for a later
    // frame.
    if (stage && onScreen) openAlerts();
    if (game) game->deliverMessages();
    // Messages can pause the game, and so can actions; whatever comes after that in the frame is
    // then left out.
    if (!paused) Schedule::actions().step(seconds);
    if (!paused) Schedule::timers().step(seconds);
}

void Director::followWindow() {
    input->deliver();
    // Quitting counts as hidden, so enterBackground() runs before quit(). If the window was
    // minimised already, that call has been made and is not repeated.
    const bool hidden = window->isMinimised() || quitting;
    if (hidden != inBackground) {
        inBackground = hidden;
        hidden ? game->enterBackground() : game->enterForeground();
    }
    if (!quitting) return;
    // Cleared first, so that one request leads to one quit().
    quitting = false;
    game->quit();
    end();
}

void Director::draw() {
    painter->beginFrame(window->width(), window->height());
    if (stage) stage->visit(*painter);
    painter->endFrame();
}

Size Director::windowInPixels() const {
    return window ? Size{float(window->width()), float(window->height())} : Size();
}

bool Director::savePicture(const std::string& path) {
    // What was shown last may be gone from the window's memory.
    draw();
    // Reads the picture just drawn, without a swap in between.
    return window->readPixels().savePng(path);
}

// --- Input ---

void Director::touchDown(int finger, Point point) {
    // A new touch has to find its target in the scene. Moves, lifts and cancels below go by the
    // finger alone and pass even while paused.
    if (stage && !paused) Touches::singleton().down(*stage, finger, point);
}

void Director::touchMove(int finger, Point point) { Touches::singleton().move(finger, point); }
void Director::touchUp(int finger, Point point) { Touches::singleton().up(finger, point); }
void Director::touchCancel(int finger) { Touches::singleton().cancel(finger); }

void Director::turnWheel(Point mouse, float steps) {
    if (stage && !paused) Touches::singleton().turnWheel(*stage, mouse, steps);
}

void Director::insertText(const std::string& text) {
    if (!paused) TextInputClient::type(text);
}

void Director::deleteBackward() {
    if (!paused) TextInputClient::typeBackspace();
}

void Director::pressBack() {
    if (paused) return;
    // The keyboard takes the key before any layer. In the other branch the Ref keeps the layer
    // alive if its handler removes it from the tree.
    if (TextInputClient* client = TextInputClient::current()) client->closeKeyboard();
    else if (const Ref<Layer> layer = stage ? topmostBackLayer(*stage) : nullptr) layer->onBackKey();
}

// --- Alerts ---

void Director::alert(const std::string& title, const std::string& text) {
    log("%s: %s", title.c_str(), text.c_str());
    const std::lock_guard hold(alertGuard);
    allAlerts.push_back({title, text});
}

std::vector<std::string> Director::alerts() {
    const std::lock_guard hold(alertGuard);
    std::vector<std::string> texts;
    for (const auto& alert : allAlerts) texts.push_back(alert.title + ": " + alert.text);
    return texts;
}

void Director::openAlerts() {
    const std::lock_guard hold(alertGuard);
    // The list is not shortened, so openedAlerts stays a valid index and each alert gets one box,
    // even when the scene changes.
    for (; openedAlerts < allAlerts.size(); ++openedAlerts) {
        const Alert& alert = allAlerts[openedAlerts];
        stage->addChild(make<AlertBox>(alert.title, alert.text), alertZ);
    }
}

} // namespace engine
