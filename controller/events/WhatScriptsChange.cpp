#include <string_view>

#include "controller/CityCommands.h"
#include "controller/EventText.h"
#include "controller/GameNotices.h"
#include "controller/MessageTable.h"
#include "controller/Notify.h"
#include "model/CCityManager.h"
#include "platform/engine/Log.h"
#include "script/ScriptMgr.h"
#include "script/TasklogMgr.h"
#include "ui/frame/GameView.h"
#include "world/PirateShipMgr.h"
#include "world/RefreshFreeMode.h"
#include "world/SeaEventMgr.h"

// Scripts put things on the sea, open cities and markets, and write the task book.

using engine::Value;

namespace {

// --- Who and what is at sea ---

void onRemovePirate(const Value& content) {
    const int32_t slot = EventText(content).number(-1);
    PirateShipMgr::singleton()->deletePirateByIndex(slot);
    engine::log("A pirate leaves the sea: %d", slot);
}

// Where he is, where he belongs, and how many ships he has. The script that put him there goes on with his slot.
template <int32_t (PirateShipMgr::*add)(uint32_t, engine::Point, engine::Point, int32_t)>
void addPirate(const Value& content) {
    EventText text(content);
    const uint32_t ship = text.id();
    const engine::Point place = text.point(), home = text.point();
    const int32_t slot = (PirateShipMgr::singleton()->*add)(ship, place, home, text.number());
    const bool isBoss = RefreshFreeMode::checkShipIsBoss(ship);
    ScriptMgr::singleton()->onAddPirateEnd(isBoss ? ShipKind::Boss : ShipKind::Pirate, slot);
}

void onAddSeaEvent(const Value& content) {
    EventText text(content);
    const auto type = _SeaEventType(text.number());
    const engine::Point place = text.point();
    notices().eventAddSeaEvent(SeaEventMgr::singleton()->addEvent(
        {.type = type, .position = place, .tag = text.number(), .scripted = true}));
}

void onRemoveSeaEvent(const Value& content) {
    const int32_t slot = SeaEventMgr::singleton()->removeEventByTag(EventText(content).number());
    if (slot >= 0) notices().eventRemoveSeaEvent(slot);
}

// --- Cities and markets ---

void onSetShowCity(const Value& content) {
    EventText text(content);
    City* city = CCityManager::singleton()->GetCity(text.id());
    if (!city) return;
    city->setShowCity(text.number() != 0);
    notify(ObserverKind::Sail, &GameListener::eventSetCittShow, _CityShow{city->getID(), city->getShowCity()});
}

void onSetShowGoods(const Value& content) {
    EventText text(content);
    City* city = CCityManager::singleton()->GetCity(text.id());
    const uint32_t goods = text.id();
    const bool on = text.number() != 0;
    if (!city) return;
    if (goods == 0) city->setAllSaleGoodsShow(on);
    else city->setSaleGoodsShow(goods, on);
}

// --- The task book ---

void onSetTask(const Value& content) {
    EventText text(content);
    const int32_t index = text.number();
    TasklogMgr::singleton()->replaceTaskLabelAtIndex(index, std::string(text.text()));
}

// --- The screens ---

constexpr struct {
    std::string_view name;
    ListenerKind kind;
} listenerKinds[] = {
    {"Date", ListenerKind::Date},           {"MarketGoods", ListenerKind::MarketGoods},
    {"HoldGoods", ListenerKind::HoldGoods}, {"Player", ListenerKind::Player},
    {"Boat", ListenerKind::Boat},           {"Fleet", ListenerKind::Fleet},
    {"City", ListenerKind::City},           {"SailAction", ListenerKind::SailAction},
    {"Package", ListenerKind::Package},     {"Adjutant", ListenerKind::Adjutant},
    {"Part", ListenerKind::Part},           {"Excavation", ListenerKind::Excavation},
};

void onNotifyListener(const Value& content) {
    for (const auto& row : listenerKinds) {
        if (row.name == content.text()) notify(row.kind);
    }
}

void onAddCustomImage(const Value& image) {
    GameView::singleton()->addCustomImage(image["key"].text(), image["image"].text(),
                                          {image["x"].toFloat(), image["y"].toFloat()}, image["action"].text(),
                                          image["freq"].toFloat(), image["amp"].toFloat());
}

constexpr MessageHandler events[] = {
    {messageStartStory, [](const Value&) { GameView::singleton()->startStory(); }},
    {messageContinueStory, [](const Value&) { GameView::singleton()->continueStory(); }},
    {messageNotifyListener, onNotifyListener},
    {messageRemovePirate, onRemovePirate},
    {messageAddPirate, addPirate<&PirateShipMgr::addStoryPirate>},
    {messageAddWaitPirate, addPirate<&PirateShipMgr::addWaitPirate>},
    {messageAddSeaEvent, onAddSeaEvent},
    {messageRemoveSeaEvent, onRemoveSeaEvent},
    {messageFunctionUnlocked, [](const Value&) { notify(ListenerKind::Unlock); }},
    {messageSetTask, onSetTask},
    {messageAddTask, [](const Value& label) { TasklogMgr::singleton()->addTaskLabel(label.text()); }},
    {messageRemoveTask, [](const Value& label) { TasklogMgr::singleton()->delTaskLabelByID(label.text()); }},
    {messageFinishTask, [](const Value& task) { TasklogMgr::singleton()->setTaskFinishByID(task.toInt()); }},
    {messageAddCustomImage, onAddCustomImage},
    {messageRemoveCustomImage, [](const Value& name) { GameView::singleton()->removeCustomImage(name.text()); }},
    {messageSetShowCity, onSetShowCity},
    {messageSetShowGoods, onSetShowGoods},
};

} // namespace

constinit const MessageTable scriptEvents = events;
