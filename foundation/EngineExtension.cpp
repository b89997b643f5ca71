#include "foundation/EngineExtension.h"

#include <algorithm>
#include <bit>

#include "foundation/Lookup.h"
#include "platform/engine/Log.h"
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

void EngineExtension::registerConsumerForMsg(const void* target, Handler handler, uint32_t id) {
    consumers[id].push_back({target, std::move(handler)});
}

void EngineExtension::removeConsumer(const void* target) {
    for (auto& [id, list] : consumers) {
        std::erase_if(list, [target](const ConsumerInfo& consumer) { return consumer.target == target; });
    }
}

bool EngineExtension::handleMsg() {
    std::vector<Msg> due;
    {
        const std::lock_guard hold(lock);
        due.swap(pending);
    }
    for (const Msg& message : due) deliver(message);
    return true;
}

void EngineExtension::deliver(const Msg& message) {
    const std::vector<ConsumerInfo>* list = lookUp(consumers, message.id);
    // Handlers register and remove consumers, themselves too: the walk goes by position over the list as it is.
    for (size_t position = 0; list && position < list->size(); ++position) {
        const Handler handler = (*list)[position].handler;
        if (handler(int32_t(message.id), message.payload.get())) return;
    }
}

engine::Ref<engine::Texture> EngineExtension::createTextureFromImageAlphaFile(std::string_view colour,
                                                                              std::string_view alpha) {
    const auto picture = engine::Picture::load(colour), mask = engine::Picture::load(alpha);
    if (!picture || !mask) return nullptr;
    if (picture->width != mask->width || picture->height != mask->height) {
        engine::log("%.*s and its alpha differ in size", int(colour.size()), colour.data());
        return nullptr;
    }
    const size_t width = std::bit_ceil(unsigned(picture->width)), height = std::bit_ceil(unsigned(picture->height));
    engine::Picture rows{int(width), int(height), std::vector<uint8_t>(width * height * 4)};
    const uint8_t* from = picture->pixels.data();
    const uint8_t* opacity = mask->pixels.data();
    // Upside down, as the map draws it.
    for (int y = 0; y < picture->height; ++y) {
        uint8_t* to = rows.pixels.data() + (height - 1 - size_t(y)) * width * 4;
        for (int x = 0; x < picture->width; ++x, from += 4, opacity += 4) {
            to = std::copy_n(from, 3, to);
            *to++ = *opacity;
        }
    }
    return engine::make<engine::Texture>(rows, engine::Size{float(picture->width), float(picture->height)});
}

void BWPostMessage(uint32_t id, const engine::Ref<engine::Object>& payload) {
    EngineExtension::singleton()->pushMsg(id, payload);
}

void BWRemoveConsumer(const void* target) { EngineExtension::singleton()->removeConsumer(target); }
