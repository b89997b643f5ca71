/*
 * Drives the game in fixed steps of a thirtieth of a second, so waiting is counted in frames and
 * not in real time. Rooms give layout points, which are divided by pixelsPerUnit on their way to
 * the director. Things to press are found by walking the visible scene, and what cannot be found
 * is thrown together with the texts on the screen. A game has to be begun before there is a port
 * or a sea to look at.
 */
#include "tests/album/Album.h"

#include <stdexcept>

#include "controller/RecordCommands.h"
#include "foundation/EngineExtension.h"
#include "foundation/GameMessages.h"
#include "foundation/JsonObject.h"
#include "model/GameModel.h"
#include "model/Player.h"
#include "platform/engine/Director.h"
#include "platform/engine/Label.h"
#include "platform/engine/Sprite.h"
#include "platform/engine/Value.h"
#include "script/ScriptMgr.h"
#include "tests/Wire.h"
#include "ui/frame/GameView.h"

namespace {

constexpr float frame = 1.0f / 30;
// Seconds of game time, about 600 frames, after which playUntil gives up.
constexpr float patience = 20;

engine::Director& director() { return engine::Director::singleton(); }

} // namespace

void Album::openHarbour() {
    // Static, so the port is taken once and stays open until the process ends. Nobody accepts
    // here: the system completes the connections and keeps them in the queue.
    static const Listener harbour;
    useServerAt(harbour.port);
}

void Album::beginGame(const std::function<void()>& makeCaptain) {
    constexpr int64_t role = 1000;
    openHarbour();
    // Nobody speaks in front of the pictures.
    ScriptMgr::singleton()->release();
    recordDesk().resetGameProgress();
    player().setRoleID(role);
    recordDesk().setNewGame(false);
    // Runs after the reset, so what it sets is kept, and before the enter message, so the port is
    // built with it. An empty function leaves the captain as he is.
    if (makeCaptain) makeCaptain();
    BWPostMessage(messageEnterGame);
    playUntil([] { return GameView::singleton()->getShown() == GameView::Screen::City; });
    play();
}

void Album::setSail() {
    BWPostMessage(messageSetSailFromCity);
    playUntil([] { return GameView::singleton()->getShown() == GameView::Screen::World; });
}

void Album::play(float seconds) {
    // Time is rounded up to whole frames: play(frame) makes exactly one step, play(0) none.
    for (float time = 0; time < seconds; time += frame) director().step(frame);
}

void Album::playUntil(const std::function<bool()>& isSo) {
    // The condition is asked before each step, so no frame passes when it already holds.
    for (float time = 0; !isSo(); time += frame) {
        if (time > patience) throw std::runtime_error("waits in vain; the screen says: " + texts());
        director().step(frame);
    }
}

void Album::reply(int32_t messageClass, int32_t command, const JsonText& answer) {
    const auto json = engine::make<JsonObject>();
    json->parseJson(answer.text());
    BWPostMessage(replyMessage(messageClass, command), json);
    play(frame);
}

void Album::tap(engine::Point place) {
    director().touchDown(0, place / engine::pixelsPerUnit);
    // The finger stays down for one frame, so the game sees the press and the release in different
    // frames.
    director().step(frame);
    director().touchUp(0, place / engine::pixelsPerUnit);
    director().step(frame);
}

void Album::drag(engine::Point from, engine::Point to, float seconds) {
    director().touchDown(0, from / engine::pixelsPerUnit);
    for (float time = 0; time < seconds; time += frame) {
        // From {280, 320} to {340, 360} in 0.3 seconds, the finger is near {300, 333} after 0.1.
        // The loop stops short of the goal, hence the last move below; with zero seconds it is
        // skipped and nothing is divided by zero.
        director().touchMove(0, (from + (to - from) * (time / seconds)) / engine::pixelsPerUnit);
        director().step(frame);
    }
    director().touchMove(0, to / engine::pixelsPerUnit);
    director().touchUp(0, to / engine::pixelsPerUnit);
    director().step(frame);
}

void Album::pressMiddle(const engine::Node& thing) {
    const engine::Size size = thing.contentSize();
    // The multiplication undoes the division in tap. The place is worked out before tap plays a
    // frame, in which the thing might vanish.
    tap(thing.toScreenSpace({size.width / 2, size.height / 2}) * engine::pixelsPerUnit);
}

void Album::press(std::string_view words) {
    const engine::Label* found = nullptr;
    eachSeen<engine::Label>(*director().scene(), [&](const engine::Label& label) {
        // Later finds replace earlier ones, so the label drawn last wins.
        if (label.text().find(words) != std::string::npos) found = &label;
    });
    if (!found) throw std::runtime_error("nothing says \"" + std::string(words) + "\", but: " + texts());
    pressMiddle(*found);
}

bool Album::pressPicture(std::string_view name) {
    const engine::Ref<engine::SpriteFrame> picture = engine::SpriteFrames::picture(name);
    const engine::Sprite* found = nullptr;
    eachSeen<engine::Sprite>(*director().scene(), [&](const engine::Sprite& sprite) {
        // Several pictures can share one texture, so the part has to match too.
        if (sprite.texture() == picture->texture && sprite.part() == picture->part) found = &sprite;
    });
    if (found) pressMiddle(*found);
    return found != nullptr;
}

void Album::pressShining() {
    const engine::Sprite* found = nullptr;
    eachSeen<engine::Sprite>(*director().scene(), [&](const engine::Sprite& sprite) {
        if (sprite.isAdditive()) found = &sprite;
    });
    if (!found) throw std::runtime_error("nothing blinks, and the screen says: " + texts());
    pressMiddle(*found);
}

void Album::touch(std::string_view guideKey) {
    BWPostMessage(messageSetHighlight, engine::make<engine::ValueObject>(std::string(guideKey)));
    // One frame lets the highlight appear before it is looked for.
    play(frame);
    pressShining();
}

std::string Album::texts() const {
    std::string all;
    eachSeen<engine::Label>(*director().scene(), [&](const engine::Label& label) { all += label.text() + "\n"; });
    return all;
}

void Album::save(const std::string& name) {
    // Without a folder the room is still played to its end, and its failures still throw. With
    // folder "out", room "VIP" and name "new" the picture is out/VIP-new.png.
    if (folder.empty()) return;
    const std::string path = folder + "/" + room + "-" + name + ".png";
    if (!director().savePicture(path)) throw std::runtime_error("no picture " + path);
}

void Album::pressAndSave(std::string_view words, const std::string& name) {
    press(words);
    play(1);
    save(name);
}

void Album::tapAndSave(engine::Point place, const std::string& name) {
    tap(place);
    play(1);
    save(name);
}

// The list keeps this address, so a Room must live as long as the program, as a constant outside
// functions does.
Room::Room(const char* name, void (*show)(Album&)) : name(name), show(show) { all().push_back(this); }

std::vector<const Room*>& Room::all() {
    // Rooms in different source files are constructed in no fixed order; a static inside the
    // function is there for whichever comes first.
    static std::vector<const Room*> rooms;
    return rooms;
}
