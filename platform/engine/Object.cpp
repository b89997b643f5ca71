/*
 * Counts the holders of an object and tells weak handles whether it still lives. The object and
 * its weak handles share a small anchor, made on first demand, which outlives the object while one
 * of them holds it. The last release clears the anchor's pointer under its mutex before the memory
 * goes, and lock() looks at that pointer under the same mutex, so it can't reach into a deleted
 * object.
 */
#include "platform/engine/Object.h"

#include <mutex>

namespace engine {

namespace {

// Keeps handles that a destructor makes and drops from destroying the object a second time.
constexpr int32_t beingDestroyed = 1 << 30;

} // namespace

struct WeakAnchor {
    // The first share is the object's own, given back in ~Object.
    std::atomic<int32_t> holders{1};
    std::mutex guard;
    const Object* object;

    explicit WeakAnchor(const Object* object) : object(object) {}
    void release() {
        if (holders.fetch_sub(1, std::memory_order_acq_rel) == 1) delete this;
    }
};

Object::~Object() {
    if (WeakAnchor* known = anchor.load()) {
        {
            const std::lock_guard hold(known->guard);
            known->object = nullptr;
        }
        known->release();
    }
}

void Object::release() const noexcept {
    if (holders.fetch_sub(1, std::memory_order_acq_rel) != 1) return;
    holders.store(beingDestroyed, std::memory_order_relaxed);
    if (WeakAnchor* known = anchor.load()) {
        const std::lock_guard hold(known->guard);
        known->object = nullptr;
    }
    delete this;
}

bool Object::retainIfAlive() const noexcept {
    int32_t count = holders.load(std::memory_order_relaxed);
    // Half the mark leaves room on both sides: while a destructor takes and drops handles, 2^30 +
    // 1 still reads as dying.
    while (count > 0 && count < beingDestroyed / 2) {
        if (holders.compare_exchange_weak(count, count + 1, std::memory_order_acq_rel)) return true;
    }
    return false;
}

WeakAnchor* Object::weakAnchor() const {
    if (WeakAnchor* known = anchor.load(std::memory_order_acquire)) return known;
    auto* made = new WeakAnchor(this);
    WeakAnchor* expected = nullptr;
    // Two threads may both make an anchor; the loser deletes its own and finds the winner's in
    // expected.
    if (anchor.compare_exchange_strong(expected, made)) return made;
    delete made;
    return expected;
}

WeakObject::WeakObject(const Object* object) {
    if (!object) return;
    anchor = object->weakAnchor();
    anchor->holders.fetch_add(1, std::memory_order_relaxed);
}

WeakObject::WeakObject(const WeakObject& other) : anchor(other.anchor) {
    if (anchor) anchor->holders.fetch_add(1, std::memory_order_relaxed);
}

WeakObject::~WeakObject() {
    if (anchor) anchor->release();
}

Ref<Object> WeakObject::lock() const {
    if (!anchor) return {};
    const std::lock_guard hold(anchor->guard);
    if (!anchor->object || !anchor->object->retainIfAlive()) return {};
    return Ref<Object>::adopt(const_cast<Object*>(anchor->object));
}

} // namespace engine
