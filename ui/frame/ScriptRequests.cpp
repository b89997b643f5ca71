/*
 * Answers the messages by which the scripts speak to the player, point at buttons, hand out things
 * and show guides. hearScripts() registers a table of handlers, each of which reads its payload
 * and passes it to the view that stands at the moment. Dialogs give their answer back through two
 * callbacks of ScriptMgr. The box shown last is remembered weakly, so that closeScriptQuestion()
 * can take it away from outside.
 */
#include "ui/frame/ScriptRequests.h"

#include <algorithm>
#include <iterator>
#include <string_view>

#include "controller/EventText.h"
#include "controller/PlayerCommands.h"
#include "foundation/EngineExtension.h"
#include "foundation/GameMessages.h"
#include "platform/engine/Value.h"
#include "script/ScriptMgr.h"
#include "ui/city/CityContainer.h"
#include "ui/frame/GameView.h"
#include "ui/logbook/StoryView.h"
#include "ui/logbook/TaskTriggerLayer.h"
#include "ui/sea/WorldLayer.h"
#include "ui/toolkit/FloatMessage.h"
#include "ui/toolkit/MessageBox.h"
#include "ui/toolkit/NeophyteLayer.h"
#include "ui/toolkit/TRMessageBox.h"

using engine::Callback;
using engine::Value;

namespace {

// Weak, because the box belongs to the screen and may be gone before anyone asks for it.
engine::Weak<QuestionBox> question;

// --- What somebody says or asks ---

struct Speech {
    std::string title, content, image, first, second;

    // It takes both captions to make a question; with just one of them the box has a single button
    // and the caption isn't used.
    bool asks() const { return !first.empty() && !second.empty(); }
    // Both captions must say "default" to get the box's own ones. If only one does, the word
    // itself is handed on as a caption.
    bool hasUsualButtons() const { return first == "default" && second == "default"; }
};

// Also the answer of a box with a single button, so the script goes on from there as after a first
// choice.
const Callback onFirst() { return {ScriptMgr::singleton(), &ScriptMgr::onDialogEnd1}; }
const Callback onSecond() { return {ScriptMgr::singleton(), &ScriptMgr::onDialogEnd2}; }

// A plain box takes no captions from the script, whatever they say.
QuestionBox* tell(const Speech& speech) {
    if (speech.asks()) return MessageBox::showConfirmCancel(speech.content, onFirst(), onSecond());
    return MessageBox::showOK(speech.content, onFirst());
}

QuestionBox* speakAsOfficer(const Speech& speech) {
    if (!speech.asks()) return TRMessageBox::showOK(speech.content, onFirst());
    if (speech.hasUsualButtons()) return TRMessageBox::showConfirmCancel(speech.content, onFirst(), onSecond());
    return TRMessageBox::showFree(speech.content, speech.first, speech.second, onFirst(), onSecond());
}

QuestionBox* speakAs(const Speech& speech) {
    const std::string& who = speech.image;
    if (!speech.asks()) return TRMessageBox::showOKWithNpc(speech.content, who, onFirst());
    if (speech.hasUsualButtons())
        return TRMessageBox::showConfirmCancelWithNpc(speech.content, who, onFirst(), onSecond());
    return TRMessageBox::showFreeWithNpc(speech.content, speech.first, speech.second, who, onFirst(), onSecond());
}

// A task is offered with both answers even when the script names no captions.
QuestionBox* offerTask(const Speech& speech) {
    return TaskTriggerLayer::showConfirmCancel(speech.title, speech.content, onFirst(), onSecond());
}

// Images that stand for a form of box. Any other image isn't looked up here but taken as the
// picture of the speaker.
constexpr struct {
    std::string_view image;
    QuestionBox* (*show)(const Speech&);
} forms[] = {{"msgbox", tell}, {"adjutant", speakAsOfficer}, {"taskmsg", offerTask}};

void onScriptDialog(const Value& content) {
    // The order must be that of the fields in Speech, as the values are assigned by place.
    const Speech speech{content["title"].text(), content["content"].text(), content["image"].text(),
                        content["button1"].text(), content["button2"].text()};
    // A floating text has no answer. It comes before the tests below, so it is shown even when the
    // script isn't waiting or a question is open.
    if (speech.image == "floatmsg") return FloatMessage::showContent(speech.content);
    // The captain may have left while it was on its way.
    if (!ScriptMgr::singleton()->isWaiting()) return;
    // He is told one thing after the other, also when a port has a box and a scene for him.
    if (!openQuestions().empty())
        return BWPostMessage(messageScriptDialog, engine::make<engine::ValueObject>(content));
    // A dialog gets this far only when no question is open. Until then it is posted anew each
    // time, and dropped once the script no longer waits.
    const auto form = std::ranges::find_if(forms, [&](const auto& row) { return row.image == speech.image; });
    question = form == std::end(forms) ? speakAs(speech) : form->show(speech);
}

// --- What he shall press ---

constexpr std::string_view portKeys[] = {"gov",
                                         "sail",
                                         "pub",
                                         "trade",
                                         "shipyard",
                                         "challenge",
                                         "tradestore",
                                         "hotMarket",
                                         "enlist",
                                         "investment",
                                         "relief",
                                         "shipstore",
                                         "shipmake",
                                         "fleet",
                                         "ships",
                                         "parts",
                                         "leaveBar",
                                         "buyshipclose",
                                         "buysailor",
                                         "buysupply",
                                         "gosail",
                                         "strengthen",
                                         "startmakeship",
                                         "makesetadj",
                                         "remake",
                                         "buyPartTab",
                                         "refreshAdjutant",
                                         "tradestoreclose"};
// These can be pointed at in port and at sea; the keys above are for the port alone.
constexpr std::string_view sharedKeys[] = {"store",
                                           "func",
                                           "package",
                                           "adj",
                                           "showroom",
                                           "log",
                                           "map",
                                           "appointadj",
                                           "autosail",
                                           "task",
                                           "social",
                                           "closemap",
                                           "explore",
                                           "buffButton",
                                           "speedUpBuff",
                                           "study prop",
                                           "study prop start",
                                           "leave adjutant view",
                                           "study skill strat",
                                           "adj firstSkill box",
                                           "close skill view"};

bool isOneOf(std::string_view key, std::span<const std::string_view> keys) {
    return std::ranges::find(keys, key) != keys.end();
}

// The answer is whether something was pointed at. At sea "trade" gives false at once, while "map"
// is passed on to the world; in port both go to the city container.
bool onSetHighlight(const Value& content) {
    const std::string key = content.text();
    // Keys such as "city12" are in neither table and are known by their beginning.
    const bool isShared = isOneOf(key, sharedKeys) || key.starts_with("city");
    if (!isShared && !isOneOf(key, portKeys)) return false;
    const auto view = GameView::singleton();
    if (CityContainer* port = view->city()) return port->setHighlight(key);
    return isShared && view->world() && view->world()->setHighlight(key);
}

void onBeginnerGuide(const Value& content) {
    constexpr int32_t battleGuide = 4;
    const int32_t type = EventText(content).number();
    if (type != battleGuide) return NeophyteLayer::show(type);
    // This guide needs the sea. On another screen nothing is shown.
    if (WorldLayer* sea = GameView::singleton()->world()) sea->showFightGuide();
}

// --- What he finds and gets ---

void onSetCityItem(const Value& content) {
    CityContainer* port = GameView::singleton()->city();
    if (!port) return;
    EventText text(content);
    // Each call reads the next value of the text, so these lines must keep their order. They stand
    // apart because C++ doesn't fix the order in which arguments are evaluated; only the last
    // value may be read within the call.
    const auto type = _AwardType(text.number());
    const uint32_t id = text.id();
    const int32_t number = text.number();
    const engine::Point place = text.point();
    port->setCityItem(type, id, number, place, text.number());
}

void onObtainItem(const Value& content) {
    // It was for the game that he has left.
    if (playerDesk().getGameState() == 0) return;
    EventText text(content);
    // Read in the order of the text, as in onSetCityItem(). The fourth value is a switch: 0 is
    // false, any other number true.
    const auto type = _AwardType(text.number());
    const uint32_t id = text.id();
    const int32_t number = text.number();
    GameView::singleton()->obtainItemEffect(type, id, number, text.number() != 0, true);
}

// A message box has been answered, and shall not wait there for the next question.
void onMsgBoxHidden(const engine::Object* box) {
    const auto& shown = GameView::singleton()->getCurLayer()->children();
    const auto found = std::ranges::find(shown, box, [](const auto& child) { return child.get(); });
    // Removing the box changes the list that found points into. The copied reference keeps the box
    // alive until the call is done.
    if (found != shown.end()) engine::Ref<engine::Node>(*found)->removeFromParent();
}

// Gives a handler without a result the form the table needs and reports true, even where the
// handler chose to do nothing. onSetHighlight() stands in the table without it, since it has an
// answer of its own.
template <void (*handle)(const Value&)>
bool handled(const Value& content) {
    handle(content);
    return true;
}

// The address of this table also serves as the name of the consumer, by which all its entries can
// be removed together.
constexpr struct {
    GameMessage id;
    bool (*handle)(const Value& content);
} requests[] = {
    {messageScriptDialog, handled<onScriptDialog>},   {messageSetHighlight, onSetHighlight},
    {messageBeginnerGuide, handled<onBeginnerGuide>}, {messageSetCityItem, handled<onSetCityItem>},
    {messageObtainItem, handled<onObtainItem>},
};

} // namespace

void hearScripts() {
    // One view takes the place of another only in tests.
    BWRemoveConsumer(&requests);
    // The handler is copied into the lambda, because the loop variable is gone when a message
    // comes.
    for (const auto& request : requests) {
        EngineExtension::singleton()->registerConsumerForMsg(
            &requests,
            [handle = request.handle](int32_t, const engine::Object* payload) {
                return handle(engine::ValueObject::of(payload));
            },
            request.id);
    }
    // Registered apart from the table, since its payload is the box itself and not a value to be
    // unpacked.
    EngineExtension::singleton()->registerConsumerForMsg(
        &requests,
        [](int32_t, const engine::Object* payload) {
            onMsgBoxHidden(payload);
            return true;
        },
        messageMsgBoxHidden);
}

void closeScriptQuestion() {
    // The scene is left first, then the box is hidden if it still exists. Forgetting it makes a
    // second call harmless for the box.
    StoryView::singleton()->leave();
    if (const auto box = question.lock()) box->hide();
    question = {};
}
