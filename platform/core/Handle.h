#pragma once
#include <atomic>
#include <cstddef>
#include <functional>
#include <type_traits>
#include <utility>

namespace Tallow {

/// A shared note of whether an object still lives. It outlasts the object as long as someone asks.
class Life {
public:
    Life() = default;
    Life(const Life& other) : _note(other._note) { Retain(); }
    Life(Life&& other) noexcept : _note(std::exchange(other._note, nullptr)) {}
    Life& operator=(Life other) noexcept {
        std::swap(_note, other._note);
        return *this;
    }
    ~Life() { Release(); }

    static Life Begin() {
        Life life;
        life._note = new Note;
        return life;
    }
    void End() {
        if (_note) _note->alive.store(false, std::memory_order_release);
    }
    bool IsAlive() const { return _note && _note->alive.load(std::memory_order_acquire); }
    explicit operator bool() const { return _note != nullptr; }
    friend bool operator==(const Life&, const Life&) = default;

private:
    struct Note {
        std::atomic<int> holders{1};
        std::atomic<bool> alive{true};
    };
    void Retain() {
        if (_note) _note->holders.fetch_add(1, std::memory_order_relaxed);
    }
    void Release() {
        if (_note && _note->holders.fetch_sub(1, std::memory_order_acq_rel) == 1) delete _note;
    }
    Note* _note = nullptr;
};

/// The base of whatever is held by handles or receives callbacks: both know when it is gone.
class Trackable {
public:
    const Life& Lifetime() const {
        if (!_life) _life = Life::Begin();
        return _life;
    }

protected:
    Trackable() = default;
    Trackable(const Trackable&) {}
    Trackable& operator=(const Trackable&) { return *this; }
    ~Trackable() { _life.End(); }
    /// From here on the object reads as none, though its memory may live a little longer.
    void EndLife() {
        if (!_life) _life = Life::Begin();
        _life.End();
    }

private:
    mutable Life _life;
};

namespace Detail {
template <class U, class T>
concept KindOf = std::is_convertible_v<U*, T*>;
} // namespace Detail

/// A reference to an object that others own; reads as none once the object is gone.
template <class T>
class Handle {
public:
    Handle() = default;
    Handle(std::nullptr_t) {}
    Handle(T* object) : _object(object) {
        if (object) _life = LifeOf(object);
    }
    template <Detail::KindOf<T> U>
    Handle(const Handle<U>& other) : Handle(static_cast<T*>(other.Get())) {}

    T* Get() const { return _life.IsAlive() ? _object : nullptr; }
    T* operator->() const { return Get(); }
    T& operator*() const { return *Get(); }
    explicit operator bool() const { return Get() != nullptr; }
    operator T*() const { return Get(); }
    friend bool operator==(const Handle& a, const Handle& b) { return a.Get() == b.Get(); }
    template <class U>
    friend bool operator==(const Handle& a, U* b) {
        return a.Get() == b;
    }
    friend bool operator==(const Handle& a, std::nullptr_t) { return a.Get() == nullptr; }

private:
    static Life LifeOf(T* object) {
        if constexpr (std::is_convertible_v<T*, const Trackable*>)
            return static_cast<const Trackable*>(object)->Lifetime();
        else // an interface: the object behind it is trackable
            return dynamic_cast<const Trackable&>(*object).Lifetime();
    }
    T* _object = nullptr;
    Life _life;
};

} // namespace Tallow

template <class T>
struct std::hash<Tallow::Handle<T>> {
    size_t operator()(const Tallow::Handle<T>& handle) const { return std::hash<T*>()(handle.Get()); }
};
