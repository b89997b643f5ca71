#pragma once

#include <atomic>
#include <concepts>
#include <cstddef>
#include <cstdint>
#include <utility>

namespace engine {

template <class T>
class Ref;
struct WeakAnchor;

// What is shared: it lives while a Ref holds it, and dies at once with the last one. Payloads are held and
// dropped on several threads, so the count is atomic. Create objects with make<T>(...).
class Object {
public:
    Object() = default;
    Object(const Object&) = delete;
    Object& operator=(const Object&) = delete;
    virtual ~Object();

    void retain() const noexcept { holders.fetch_add(1, std::memory_order_relaxed); }
    void release() const noexcept;
    // False once the last holder has gone: the object is being destroyed.
    bool retainIfAlive() const noexcept;
    WeakAnchor* weakAnchor() const;
    // More than one handle holds it. Caches ask this before they drop what only they hold.
    bool isShared() const noexcept { return holders.load(std::memory_order_relaxed) > 1; }

private:
    // Starts at one, for make(), so that a constructor may hand out handles to itself.
    mutable std::atomic<int32_t> holders{1};
    mutable std::atomic<WeakAnchor*> anchor{nullptr};
};

// The counted handle.
template <class T>
class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* object) : pointer(object) {
        if (pointer) pointer->retain();
    }
    Ref(const Ref& other) : Ref(other.pointer) {}
    Ref(Ref&& other) noexcept : pointer(std::exchange(other.pointer, nullptr)) {}
    template <std::derived_from<T> U>
    Ref(const Ref<U>& other) : Ref(other.get()) {}
    template <std::derived_from<T> U>
    Ref(Ref<U>&& other) noexcept : pointer(other.detach()) {}
    ~Ref() {
        if (pointer) pointer->release();
    }
    Ref& operator=(Ref other) noexcept {
        std::swap(pointer, other.pointer);
        return *this;
    }

    T* get() const { return pointer; }
    T* operator->() const { return pointer; }
    T& operator*() const { return *pointer; }
    explicit operator bool() const { return pointer != nullptr; }
    friend bool operator==(const Ref& a, const Ref& b) { return a.pointer == b.pointer; }
    friend bool operator==(const Ref& a, const T* b) { return a.pointer == b; }

    // For an object whose count already includes this handle.
    static Ref adopt(T* object) {
        Ref handle;
        handle.pointer = object;
        return handle;
    }
    T* detach() { return std::exchange(pointer, nullptr); }

private:
    T* pointer = nullptr;
};

template <class T, class... Arguments>
Ref<T> make(Arguments&&... arguments) {
    return Ref<T>::adopt(new T(std::forward<Arguments>(arguments)...));
}

// Knows an object without keeping it alive.
class WeakObject {
public:
    WeakObject() = default;
    explicit WeakObject(const Object* object);
    WeakObject(const WeakObject& other);
    WeakObject(WeakObject&& other) noexcept : anchor(std::exchange(other.anchor, nullptr)) {}
    ~WeakObject();
    WeakObject& operator=(WeakObject other) noexcept {
        std::swap(anchor, other.anchor);
        return *this;
    }
    // None once the object has gone.
    Ref<Object> lock() const;
    // Of one object: another one may come to stand in the same memory.
    friend bool operator==(const WeakObject& a, const WeakObject& b) { return a.anchor == b.anchor; }

private:
    WeakAnchor* anchor = nullptr;
};

template <class T>
class Weak {
public:
    Weak() = default;
    Weak(T* object) : object(object), pointer(object) {}
    Weak(const Ref<T>& object) : Weak(object.get()) {}

    Ref<T> lock() const {
        const Ref<Object> alive = object.lock();
        return alive ? Ref<T>(pointer) : Ref<T>();
    }
    explicit operator bool() const { return bool(object.lock()); }

private:
    WeakObject object;
    T* pointer = nullptr;
};

} // namespace engine
