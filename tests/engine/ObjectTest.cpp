/*
 * Checks callbacks and counted handles. Listener adds a different amount for each kind of
 * function, so one sum tells which were called. The other tests end or replace an object while a
 * callback, a weak handle, another thread or the object itself still refers to it.
 */
#include <gtest/gtest.h>

#include <optional>
#include <thread>

#include "platform/engine/Callback.h"
#include "platform/engine/Value.h"

using namespace engine;

namespace {

struct Listener : Object {
    explicit Listener(int& heard) : heard(heard) {}
    void onNumber(int number) { heard += number; }
    void onSender(Object* sender) { heard += sender ? 100 : 0; }
    void onNothing() { heard += 1000; }
    int& heard;
};

} // namespace

TEST(Callback, PassesWhatTheFunctionTakes) {
    int heard = 0;
    auto listener = make<Listener>(heard);
    Callback(listener.get(), &Listener::onNumber)(3);
    // The handle arrives as a plain Object pointer. With 3 from the first call and 1000 from the
    // last, which drops its argument, the sum is 1103.
    Callback(listener.get(), &Listener::onSender)(listener);
    Callback(listener.get(), &Listener::onNothing)(7);
    EXPECT_EQ(heard, 1103);
}

TEST(Callback, SkipsATargetThatHasGone) {
    int heard = 0;
    auto listener = make<Listener>(heard);
    const Callback callback(listener.get(), &Listener::onNumber);
    listener = nullptr;
    callback(3);
    EXPECT_EQ(heard, 0);
}

// Or a timer of the new one would find the old one's and never be called.
TEST(Callback, TellsATargetFromTheNextInItsPlace) {
    int heard = 0;
    // The optional builds the second listener in the storage of the first, so both have the same
    // address and comparing pointers alone would take them for one.
    std::optional<Listener> listener(std::in_place, heard);
    const Callback old(&*listener, &Listener::onNothing);
    EXPECT_EQ(old, Callback(&*listener, &Listener::onNothing));
    listener.emplace(heard);
    EXPECT_NE(old, Callback(&*listener, &Listener::onNothing));
}

TEST(Object, HandsOutHandlesToItselfWhileItIsMadeAndDestroyed) {
    struct Selfish : Object {
        // A handle made here is the first and also the last for a moment. Its release must not
        // destroy the object under construction, nor start a second destruction in the destructor.
        explicit Selfish(int& lives) : lives(lives) { Ref<Selfish>(this), ++lives; }
        ~Selfish() override { Ref<Selfish>(this), --lives; }
        int& lives;
    };
    int lives = 0;
    auto object = make<Selfish>(lives);
    EXPECT_EQ(lives, 1);
    object = nullptr;
    EXPECT_EQ(lives, 0);
}

// Posting drops its handle while the main thread may drop the last one.
TEST(Object, CountsHandlesOfSeveralThreads) {
    for (int round = 0; round < 200; ++round) {
        auto object = make<ValueObject>("reply");
        Weak<ValueObject> known = object;
        // The thread gets its own handle before the main thread drops the first, so either may
        // turn out to be the last.
        std::thread other([kept = object] { auto copies = std::vector(100, kept); });
        // Finding the object or finding it gone are both fine here; what counts is the empty
        // result after both threads have ended.
        std::thread watcher([known] { known.lock(); });
        object = nullptr;
        other.join();
        watcher.join();
        EXPECT_FALSE(known.lock());
    }
}
