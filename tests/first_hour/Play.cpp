/*
 * Stands in for the screens of the game and moves it on frame by frame. The constructor registers
 * handlers for the messages that a screen would show; pass() delivers these messages, and the
 * handlers either gather news or put a speech to the answer function. The answer goes back to the
 * scripts, which may then speak again within the same frame. Whoever plays must call enterGame()
 * first, and again after each ThrownOut.
 */
#include "tests/first_hour/Play.h"

#include <stdexcept>

#include "controller/AdjutantCommands.h"
#include "controller/AwardCommands.h"
#include "controller/BattleCommands.h"
#include "controller/EventText.h"
#include "controller/GameController.h"
#include "controller/GameRecord.h"
#include "controller/PlayerCommands.h"
#include "controller/RecordCommands.h"
#include "foundation/Device.h"
#include "foundation/EngineExtension.h"
#include "foundation/Format.h"
#include "foundation/GameMessages.h"
#include "foundation/ModelLock.h"
#include "model/GameModel.h"
#include "model/Player.h"
#include "platform/engine/MainThread.h"
#include "script/ScriptMgr.h"
#include "ui/frame/GameView.h"

using engine::Value;

namespace {

// A new game gets the same id under which enterGame() looks for a record, so that the next process
// can find it.
constexpr int64_t role = 1000;

// "npc-maudlin.png"
std::string nameIn(const std::string& portrait) {
    if (portrait == "adjutant-00000.png") return "Barnaby";
    if (portrait == "npc-treenail.png") return "Nan";
    // For "npc-maudlin.png" the dash is at 3 and the dot at 11, so seven letters from 4 on are
    // taken: "Maudlin". Without a dash npos + 1 is 0, and the name starts at the beginning.
    const size_t begin = portrait.find('-') + 1;
    std::string name = portrait.substr(begin, portrait.find('.') - begin);
    if (!name.empty()) name[0] = char(std::toupper(name[0]));
    return name;
}

std::string speakerOf(const std::string& image) {
    if (image == "msgbox" || image == "floatmsg" || image.empty()) return "";
    if (image == "taskmsg") return "An errand";
    if (image != "adjutant") return nameIn(image);
    const std::string officer = adjutantDesk().gameAdjutantInFleet().name;
    return officer.empty() ? "Barnaby" : officer.substr(0, officer.find(' '));
}

} // namespace

Play::Play(Answer answer) : answer(std::move(answer)) {
    hear(messageScriptDialog, [this](const Value& content) { return onSpeech(content); });
    hear(messageObtainItem, [this](const Value& content) {
        // The content is read piece by piece in a fixed order: kind, id, and then the amount,
        // which is the second number() below.
        EventText text(content);
        const int32_t type = text.number();
        const uint32_t id = text.id();
        const std::string name = awardDesk().nameWithAward(type, id);
        news.push_back("gets " + std::to_string(text.number()) + " " + name);
        return false;
    });
    hear(messageBeginnerGuide, [this](const Value&) {
        news.push_back("a page of the guide opens");
        return true;
    });
    hear(messageSetHighlight, [this](const Value& key) {
        news.push_back("\"" + key.text() + "\" shines");
        return true;
    });
    // Without a harbour no port would keep him.
    g_NetworkState = true;
    GameController::singleton()->init();
}

Play::~Play() {
    // The handlers hold this, so they have to be removed before the object is gone.
    ScriptMgr::singleton()->release();
    BWRemoveConsumer(this);
}

void Play::hear(uint32_t message, const std::function<bool(const Value&)>& handle) {
    EngineExtension::singleton()->registerConsumerForMsg(
        this, [handle](int32_t, const engine::Object* content) { return handle(engine::ValueObject::of(content)); },
        message);
}

bool Play::onSpeech(const Value& content) {
    Speech speech{.who = speakerOf(content["image"].text()),
                  .text = content["content"].text(),
                  .yes = content["button1"].text(),
                  .no = content["button2"].text(),
                  .picture = content["image"].text()};
    if (speech.picture == "taskmsg") speech.yes = "Yes", speech.no = "No";
    const std::optional<bool> agrees = answer(speech);
    // A floating line has no dialog to end, so the scripts get no answer to it, and even an empty
    // answer does not throw him out.
    if (speech.picture == "floatmsg") return true;
    if (!agrees) BWPostMessage(messageExitGameByDevice);
    else if (*agrees) ScriptMgr::singleton()->onDialogEnd1();
    else ScriptMgr::singleton()->onDialogEnd2();
    return true;
}

bool Play::enterGame() {
    bool isOld = false;
    {
        const ModelLock hold;
        isOld = GameRecord::singleton()->loadAllGameRecord(role) == 0;
        if (!isOld) {
            recordDesk().resetGameProgress();
            player().setRoleID(role);
        }
        recordDesk().setNewGame(false);
        BWPostMessage(messageEnterGame);
    }
    // Who was at sea comes there through the port.
    const auto isThere = [view = GameView::singleton()] {
        return !view->isSwitching() && (view->city() || view->world());
    };
    // Waits twice, with a second between: the port counts as being there, and a captain who was at
    // sea would otherwise be taken for arrived before the switch to the sea has begun.
    passUntil(isThere, "the port");
    pass(1);
    passUntil(isThere, "the sea");
    return isOld;
}

void Play::pass(float seconds) {
    GameController* controller = GameController::singleton();
    const auto view = GameView::singleton();
    for (float time = 0; time < seconds; time += frame) {
        engine::MainThread::runPosted();
        {
            const ModelLock hold;
            EngineExtension::singleton()->handleMsg();
            if (view->isSwitching()) view->update(frame);
            else controller->updateAlways(frame);
            // As the sea's screen does.
            if (view->isSailingActive() && !view->isSwitching() && !battleDesk().isInBattle())
                controller->updateScene(frame);
        }
        listenToScripts();
        // Only the change from playing to state 0 throws; the same state before he has entered is
        // harmless. The flag is cleared first, so that the frames of the next enterGame() do not
        // throw again.
        if (isPlaying && playerDesk().getGameState() == 0) {
            isPlaying = false;
            throw ThrownOut{};
        }
        isPlaying = playerDesk().getGameState() == 1;
    }
}

// Delivers messages as long as the scripts have something to wait for, since an answer can lead to
// the next speech. The lock is held only while delivering, not while waiting. The last delivery
// takes what was posted at the very end.
void Play::listenToScripts() {
    ScriptMgr* scripts = ScriptMgr::singleton();
    const auto deliver = [] {
        const ModelLock hold;
        EngineExtension::singleton()->handleMsg();
    };
    while (scripts->waitForScripts()) deliver();
    deliver();
}

void Play::passUntil(const std::function<bool()>& isSo, const std::string& what) {
    constexpr float patience = 300;
    // The condition is tested before the first frame, so nothing passes when it already holds. The
    // limit is 300 seconds of game time, or about 4500 frames.
    for (float time = 0; !isSo(); time += frame) {
        if (time > patience) throw std::runtime_error("waits in vain for " + what);
        pass();
    }
}

std::vector<std::string> Play::takeNews() { return std::exchange(news, {}); }
