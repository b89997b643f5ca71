#pragma once

#include <array>
#include <cstring>
#include <type_traits>

#include "platform/engine/Object.h"

namespace engine {

// The one callback: a target and one of its member functions, which takes nothing, an object (the sender or
// the user object), an int or a float. A target that is an engine object is known weakly, and a call to one
// that has gone does nothing. Other targets must outlive the callback.
//
//     item->setCallback({this, &MarketScreen::onBuy});
class Callback {
public:
    Callback() = default;
    Callback(std::nullptr_t) {}
    template <class T, class Base, class... Parameter>
        requires std::derived_from<T, Base> && (sizeof...(Parameter) <= 1)
    Callback(T* target, void (Base::*method)(Parameter...)) : target(static_cast<Base*>(target)) {
        if (!target || !method) {
            this->target = nullptr;
            return;
        }
        static_assert(sizeof method <= sizeof(Method));
        std::memcpy(memory.data(), &method, sizeof method);
        invoke = &call<Base, Parameter...>;
        if constexpr (std::derived_from<T, Object>) {
            guarded = true;
            guard = WeakObject(target);
        }
    }

    explicit operator bool() const { return target != nullptr; }
    // The same function of the same target.
    bool operator==(const Callback& other) const {
        return target == other.target && invoke == other.invoke && memory == other.memory && guard == other.guard;
    }

    // The target is held until the call returns. What the function does not take is dropped.
    void operator()() const { run({}); }
    void operator()(Object* object) const { run({.object = object}); }
    template <std::derived_from<Object> T>
    void operator()(const Ref<T>& object) const {
        run({.object = object.get()});
    }
    void operator()(int number) const { run({.number = number}); }
    void operator()(float real) const { run({.real = real}); }

private:
    struct Argument {
        Object* object = nullptr;
        int number = 0;
        float real = 0;
    };
    using Method = std::array<unsigned char, 16>;

    void run(const Argument& argument) const {
        if (!target) return;
        Ref<Object> holdTarget = guarded ? guard.lock() : nullptr;
        if (guarded && !holdTarget) return;
        Ref<Object> holdArgument = argument.object;
        // The call may replace or destroy the callback itself.
        const auto function = invoke;
        const Method method = memory;
        function(target, method, argument);
    }

    template <class Base, class... Parameter>
    static void call(void* target, const Method& memory, const Argument& argument) {
        void (Base::*method)(Parameter...);
        std::memcpy(&method, memory.data(), sizeof method);
        (static_cast<Base*>(target)->*method)(convert<Parameter>(argument)...);
    }

    template <class Parameter>
    static Parameter convert(const Argument& argument) {
        if constexpr (std::is_pointer_v<Parameter>) {
            if constexpr (std::is_same_v<Parameter, Object*>) return argument.object;
            else return dynamic_cast<Parameter>(argument.object);
        } else if constexpr (std::is_floating_point_v<Parameter>) {
            return argument.real;
        } else {
            return Parameter(argument.number);
        }
    }

    void* target = nullptr;
    void (*invoke)(void*, const Method&, const Argument&) = nullptr;
    Method memory{};
    bool guarded = false;
    WeakObject guard;
};

} // namespace engine
