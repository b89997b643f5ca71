#pragma once

#include <utility>

#include "platform/engine/Callback.h"

// Whom something calls once when it is over, with the object that came along.
class Ending {
public:
    Ending() = default;
    Ending(const engine::Callback& callback, const engine::Ref<engine::Object>& object)
        : callback(callback), object(object) {}

    // The call may already set the next ending.
    void call() {
        const Ending last = std::exchange(*this, {});
        last.callback(last.object);
    }

private:
    engine::Callback callback;
    engine::Ref<engine::Object> object;
};
