/*
 * Creates and destroys the single hub, loads the game's data and connects incoming messages with
 * their handlers. On construction the hub walks through the message tables and registers a
 * consumer for each entry, which turns the payload into a Value and passes it to the entry's
 * function. Screens subscribe through the hub too, but the lists are kept by ListenerRegistry.
 * init() is separate from the constructor and has to be called once the hub exists.
 */
#include "controller/GameController.h"

#include <memory>

#include "controller/ListenerRegistry.h"
#include "controller/MessageTable.h"
#include "controller/Notify.h"
#include "foundation/EngineExtension.h"
#include "foundation/JsonObject.h"
#include "foundation/TrackMgr.h"
#include "model/City.h"
#include "model/GameModel.h"
#include "model/Player.h"
#include "online/PackSend.h"
#include "online/SocialInfo.h"
#include "script/ScriptMgr.h"
#include "world/MyPlayer.h"

namespace {

std::unique_ptr<GameController> instance;

// Replies in JSON carry their parsed content, other payloads are read as a ValueObject. A null
// payload fails the cast and takes the second way, too.
const engine::Value& contentOf(const engine::Object* payload) {
    const auto* reply = dynamic_cast<const JsonObject*>(payload);
    return reply ? reply->parsedDict : engine::ValueObject::of(payload);
}

} // namespace

// The one list of tables, used by both hearMessages() and handleMessage(): a new table has to be
// added here to be heard. The array is static because the returned span only points to it.
std::span<const MessageTable> messageTables() {
    static const MessageTable tables[] = {
        accountReplies,  chatReplies,  defenceReplies,  friendReplies,  mineReplies,  recordReplies, shopReplies,
        treasureReplies, battleEvents, challengeEvents, comingAndGoing, scriptEvents, voyageEvents};
    return tables;
}

// Runs the handlers directly, without the engine's messages. Every entry with this id is called,
// in the order of the tables; an unknown id does nothing.
void handleMessage(uint32_t id, const engine::Value& content) {
    for (const MessageTable& table : messageTables()) {
        for (const MessageHandler& message : table)
            if (message.id == id) message.function(content);
    }
}

GameController* GameController::singleton() {
    if (!instance) instance = std::make_unique<GameController>();
    return instance.get();
}

void GameController::cleanupSingleton() { instance.reset(); }

GameController::GameController() { hearMessages(); }
// The engine knows the hub by its address, so it has to forget it before the object is gone.
GameController::~GameController() { BWRemoveConsumer(this); }

void GameController::init() {
    ScriptMgr::singleton()->initialize();
    TrackMgr::singleton()->load();
    GameModel* model = GameModel::singleton();
    model->loadBasicGameData();
    model->resetGameData();
    model->readStoryData();
    model->checkCollectionSlk();
}

void GameController::hearMessages() {
    for (const MessageTable& table : messageTables()) {
        for (const MessageHandler& message : table) {
            // The closure keeps a copy of the function and does not depend on the loop's
            // variables.
            EngineExtension::singleton()->registerConsumerForMsg(
                this,
                [handle = message.function](int32_t, const engine::Object* payload) {
                    handle(contentOf(payload));
                    // Others may listen, too.
                    return false;
                },
                message.id);
        }
    }
}

// --- Who hears what ---

void GameController::addListener(ListenerKind kind, GameListener* listener) {
    ListenerRegistry::singleton()->add(kind, listener);
}
void GameController::removeListener(ListenerKind kind, GameListener* listener) {
    ListenerRegistry::singleton()->remove(kind, listener);
}
void GameController::addObserver(ObserverKind kind, GameListener* observer) {
    ListenerRegistry::singleton()->add(kind, observer);
}
void GameController::removeObserver(ObserverKind kind, GameListener* observer) {
    ListenerRegistry::singleton()->remove(kind, observer);
}
