/*
 * Asks the server for the captains and passes the answer on as pairs of id and name. One consumer
 * on the message bus waits for the reply, under a key that all calls share.
 */
#include "platform/desktop/CaptainList.h"

#include "controller/RecordCommands.h"
#include "foundation/EngineExtension.h"
#include "foundation/GameMessages.h"
#include "foundation/JsonObject.h"
#include "online/Send.h"

namespace {

constexpr int32_t friendsClass = 2, listCaptains = 22;
// Whoever asked last gets the answer.
constexpr char asker{};

// A reply that is no JsonObject gives an empty list.
CaptainList::Captains captainsIn(const engine::Object* reply) {
    CaptainList::Captains captains;
    if (const auto* json = dynamic_cast<const JsonObject*>(reply)) {
        for (const engine::Value& each : json->parsedDict["list"].list())
            captains.emplace_back(each["id"].text(), each["name"].text());
    }
    return captains;
}

} // namespace

void CaptainList::ask(std::function<void(const Captains& captains)> told) {
    if (!recordDesk().isConnectedToServer()) return told({});
    EngineExtension* bus = EngineExtension::singleton();
    bus->removeConsumer(&asker);
    // Registered before the request goes out, so that the answer finds somebody waiting. It owns
    // the caller's function, since ask() has returned by then.
    bus->registerConsumerForMsg(
        &asker,
        [told = std::move(told)](int32_t, const engine::Object* reply) {
            told(captainsIn(reply));
            return true;
        },
        replyMessage(friendsClass, listCaptains));
    send(friendsClass, listCaptains, {});
}
