#pragma once

#include "platform/engine/Object.h"

// Who a widget reports to or asks: a plain interface, mostly implemented by the screen that the widget stands on.
// It is known weakly when it is an engine object; others must outlive the widget.
//
//     if (const auto screen = delegate.lock()) screen->onValueChanged(this, value);
template <class Interface>
class Delegate {
public:
    // Keeps the object alive while it is called, also when the call closes the screen.
    class Held {
    public:
        Held(engine::Ref<engine::Object> object, Interface* interface)
            : object(std::move(object)), interface(interface) {}
        explicit operator bool() const { return interface != nullptr; }
        Interface* operator->() const { return interface; }

    private:
        engine::Ref<engine::Object> object;
        Interface* interface;
    };

    Delegate(Interface* interface = nullptr) : interface(interface) {
        const auto object = dynamic_cast<const engine::Object*>(interface);
        guarded = object;
        guard = engine::WeakObject(object);
    }
    Held lock() const {
        if (!guarded) return {nullptr, interface};
        auto object = guard.lock();
        Interface* const alive = object ? interface : nullptr;
        return {std::move(object), alive};
    }

private:
    Interface* interface;
    bool guarded;
    engine::WeakObject guard;
};
