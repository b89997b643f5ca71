#pragma once

#include <mutex>
#include <string>
#include <vector>

#include "platform/engine/Layer.h"

// Stacks the floating messages, the newest lowest, and lets them age. The root view drives it.
class FloatMessageMgr {
public:
    static FloatMessageMgr* singleton();

    // From any thread.
    void addMessage(const std::string& text);
    void update(float seconds);
    // Those that nobody has seen yet go, too.
    void clear();

private:
    struct Message {
        engine::Ref<engine::Node> node;
        float age = 0;
    };
    void show(const std::string& text);
    void moveMBUp();

    std::mutex lock;
    std::vector<std::string> waiting;
    // The newest first.
    std::vector<Message> shown;
};
