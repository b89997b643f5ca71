/*
 * Collects messages from different threads and hands them to their consumers when handleMsg runs.
 * The lock guards the pending messages alone; the consumers have no guard, so registering,
 * removing and delivering must stay on one thread. The free functions at the end reach the same
 * single bus.
 */
#include "foundation/EngineExtension.h"

#include "foundation/Lookup.h"
#include "platform/engine/PictureReader.h"
#include "platform/engine/Texture.h"

// Never destroyed: at the end of the program its consumers leave it in any order.
EngineExtension* EngineExtension::singleton() {
    static auto* const bus = new EngineExtension;
    return bus;
}

void EngineExtension::pushMsg(uint32_t id, const engine::Ref<engine::Object>& payload) {
    const std::lock_guard hold(lock);
    pending.push_back({id, payload});
}

// The target is a bare pointer that keeps nothing alive: remove it before it is destroyed.
void EngineExtension::registerConsumerForMsg(const void* target, Handler handler, uint32_t id) {
    consumers[id].push_back({target, std::move(handler)});
}

void EngineExtension::removeConsumer(const void* target) {
    for (auto& [id, list] : consumers) {
        // An emptied list stays in the map, so the one that deliver is walking does not vanish
        // under it.
        std::erase_if(list, [target](const ConsumerInfo& consumer) { return consumer.target == target; });
    }
}

bool EngineExtension::handleMsg() {
    std::vector<Msg> due;
    {
        const std::lock_guard hold(lock);
        // The swap keeps the lock short and lets handlers post without blocking on it; what they
        // post waits for the next call.
        due.swap(pending);
    }
    for (const Msg& message : due) deliver(message);
    return true;
}

void EngineExtension::deliver(const Msg& message) {
    const std::vector<ConsumerInfo>* list = lookUp(consumers, message.id);
    // Handlers register and remove consumers, themselves too: the walk goes by position over the list as it is.
    for (size_t position = 0; list && position < list->size(); ++position) {
        // A copy, since the handler may change the list and so move or destroy the stored one
        // while it runs.
        const Handler handler = (*list)[position].handler;
        if (handler(int32_t(message.id), message.payload.get())) return;
    }
}

engine::Ref<engine::Texture> EngineExtension::createTextureFromImageAlphaFile(std::string_view colour,
                                                                              std::string_view alpha) {
    const auto joined = engine::PictureReader::takeJoined(colour, alpha);
    return joined ? engine::make<engine::Texture>(joined->rows, joined->content) : nullptr;
}

void BWPostMessage(uint32_t id, const engine::Ref<engine::Object>& payload) {
    EngineExtension::singleton()->pushMsg(id, payload);
}

void BWRemoveConsumer(const void* target) { EngineExtension::singleton()->removeConsumer(target); }
