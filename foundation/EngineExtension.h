#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <mutex>
#include <string_view>
#include <vector>

#include "platform/engine/Object.h"

namespace engine {
class Texture;
}

// The message bus: any thread posts an id with a payload, and once a frame the main thread delivers what was
// posted, in that order, to the consumers of each id until one says that it handled the message. Server replies
// come under class + 256 x command, local events under ids of their own.
class EngineExtension {
public:
    using Handler = std::function<bool(int32_t id, engine::Object* payload)>;

    static EngineExtension* singleton();

    void pushMsg(uint32_t id, const engine::Ref<engine::Object>& payload);
    void registerConsumerForMsg(const void* target, Handler handler, uint32_t id);
    void removeConsumer(const void* target);
    // Called by the main loop once a frame, before its actions and updates.
    bool handleMsg();

    // One texture from a colour picture and a picture whose first channel is the alpha; none when one of them
    // is missing or their sizes differ.
    engine::Ref<engine::Texture> createTextureFromImageAlphaFile(std::string_view colour, std::string_view alpha);

private:
    struct Msg {
        uint32_t id;
        engine::Ref<engine::Object> payload;
    };
    struct ConsumerInfo {
        const void* target;
        Handler handler;
    };

    void deliver(const Msg& message);

    std::mutex lock;
    std::vector<Msg> pending;
    std::map<uint32_t, std::vector<ConsumerInfo>> consumers;
};

void BWPostMessage(uint32_t id, const engine::Ref<engine::Object>& payload = nullptr);
void BWRemoveConsumer(const void* target);

// The handler takes the id and the payload, and answers whether it handled the message.
template <class T, class Base>
void BWRegisterConsumerForMsg(T* target, bool (Base::*handler)(int32_t, engine::Object*), uint32_t id) {
    EngineExtension::singleton()->registerConsumerForMsg(
        target,
        [target, handler](int32_t message, engine::Object* payload) {
            return (target->*handler)(message, payload);
        },
        id);
}
