#pragma once
#include "platform/core/Exception.h"
#include "platform/core/Handle.h"

#include <algorithm>
#include <array>
#include <atomic>
#include <cstring>
#include <functional>
#include <memory>
#include <vector>

namespace Tallow {

template <class Signature>
class Delegate;

namespace Detail {
/// Anything but a `Wrapper` itself that can be called like it.
template <class Function, class Wrapper, class Result, class... Args>
concept Wrappable = !std::is_same_v<Function, Wrapper> && std::is_invocable_r_v<Result, Function&, Args...>;
} // namespace Detail

/// A callback made of an object and one of its member functions, or of a free function. Two made from the
/// same are equal; once the object is gone, a call does nothing. One made of a lambda equals only its copies.
template <class Result, class... Args>
class Delegate<Result(Args...)> {
public:
    Delegate() = default;
    Delegate(std::nullptr_t) {}

    template <class T, class Base>
    Delegate(T* object, Result (Base::*method)(Args...)) {
        SetMethod<Base>(object, method);
    }
    template <class T, class Base>
    Delegate(const T* object, Result (Base::*method)(Args...) const) {
        SetMethod<const Base>(object, method);
    }
    template <Detail::Wrappable<Delegate, Result, Args...> Function>
    Delegate(Function function) {
        if constexpr (std::is_pointer_v<Function> || std::is_same_v<Function, Closure>)
            if (!function) return;
        if constexpr (std::is_pointer_v<Function>)
            SetFreeFunction(function);
        else
            SetClosure(std::move(function));
    }

    Result operator()(Args... args) const {
        if (!*this) return Result();
        return _invoke(*this, std::forward<Args>(args)...);
    }

    /// Whether there is something to call: false also once the receiver is gone.
    explicit operator bool() const { return _invoke && (!_life || _life.IsAlive()); }
    friend bool operator==(const Delegate&, const Delegate&) = default;

    /// For a delegate without a receiver, a life that stands in for one: when it is ended, this delegate and
    /// its later copies fall silent. None for a delegate that has a receiver.
    Life BeginOwnLife() { return _life ? Life() : _life = Life::Begin(); }

private:
    using Closure = std::function<Result(Args...)>;

    template <class Base, class T, class Method>
    void SetMethod(T* object, Method method) {
        static_assert(std::is_convertible_v<T*, const Trackable*>, "receivers derive from Trackable");
        if (!object) throw ArgumentError("object");
        _object = static_cast<Base*>(object);
        _life = static_cast<const Trackable*>(object)->Lifetime();
        SetPointer(method);
        _invoke = &InvokeMethod<Base, Method>;
    }
    template <class Base, class Method>
    static Result InvokeMethod(const Delegate& self, Args... args) {
        auto* receiver = const_cast<Base*>(static_cast<const Base*>(self._object));
        return (receiver->*self.template Pointer<Method>())(std::forward<Args>(args)...);
    }
    template <class Function>
    void SetFreeFunction(Function function) {
        SetPointer(function);
        _invoke = [](const Delegate& self, Args... args) {
            return Result(self.template Pointer<Function>()(std::forward<Args>(args)...));
        };
    }
    void SetClosure(Closure closure) {
        _closure = std::make_shared<Closure>(std::move(closure));
        _invoke = [](const Delegate& self, Args... args) -> Result {
            auto keep = self._closure; // the delegate may be replaced while it runs
            return (*keep)(std::forward<Args>(args)...);
        };
    }

    template <class P>
    void SetPointer(P pointer) {
        static_assert(sizeof pointer <= sizeof _pointer);
        std::memcpy(_pointer.data(), &pointer, sizeof pointer);
    }
    template <class P>
    P Pointer() const {
        P pointer;
        std::memcpy(&pointer, _pointer.data(), sizeof pointer);
        return pointer;
    }

    Result (*_invoke)(const Delegate&, Args...) = nullptr;
    const void* _object = nullptr;
    std::array<std::byte, 16> _pointer{}; // to the member or free function
    Life _life;
    std::shared_ptr<Closure> _closure;
};

template <class T, class Base, class Result, class... Args>
Delegate<Result(Args...)> Bind(T* object, Result (Base::*method)(Args...)) {
    return {object, method};
}
template <class T, class Base, class Result, class... Args>
Delegate<Result(Args...)> Bind(const T* object, Result (Base::*method)(Args...) const) {
    return {object, method};
}

/// A subscription held as a value: it ends with its holder. It is harmless when its source has ended first,
/// and an error of its end is reported: holders end in destructors.
class Subscription {
public:
    Subscription() = default;
    explicit Subscription(std::function<void()> end) : _end(std::move(end)) {}
    Subscription(Subscription&& other) noexcept : _end(std::exchange(other._end, nullptr)) {}
    Subscription& operator=(Subscription&& other) noexcept {
        End();
        _end = std::exchange(other._end, nullptr);
        return *this;
    }
    ~Subscription() { End(); }

    void End() {
        if (auto end = std::exchange(_end, nullptr)) Guarded("The end of a subscription", end);
    }
    explicit operator bool() const { return _end != nullptr; }

private:
    std::function<void()> _end;
};

/// A list of callbacks, called in the order in which they were added. A change made while it is raised
/// counts from the next time on. All are called; then the first error among them reaches the raiser.
/// Any thread may add and remove handlers.
template <class... Args>
class Event : public Trackable {
public:
    using Handler = Delegate<void(Args...)>;

    Event() = default;
    Event(const Event& other) : Trackable(), _handlers(other._handlers.load()) {}
    Event& operator=(const Event& other) {
        _handlers.store(other._handlers.load());
        return *this;
    }

    void Add(Handler handler) {
        if (handler == Handler()) throw ArgumentError("handler");
        Change([&](List& list) { list.push_back(handler); });
    }
    /// Ends the latest subscription of an equal handler; unknown ones are ignored.
    void Remove(const Handler& handler) {
        Change([&](List& list) {
            auto found = std::find(list.rbegin(), list.rend(), handler);
            if (found != list.rend()) list.erase(std::prev(found.base()));
        });
    }
    void operator+=(Handler handler) { Add(std::move(handler)); }
    void operator-=(const Handler& handler) { Remove(handler); }

    /// A lambda is never called once its subscription has ended, not even by a raise that is under way.
    [[nodiscard]] Subscription Subscribe(Handler handler) {
        if (handler == Handler()) throw ArgumentError("handler");
        Life life = handler.BeginOwnLife();
        Add(handler);
        return Subscription([source = Handle<Event>(this), handler, life]() mutable {
            life.End();
            if (source) source->Remove(handler);
        });
    }

    void Raise(Args... args) const {
        auto handlers = _handlers.load();
        if (!handlers) return;
        FirstError errors;
        for (const Handler& handler : *handlers) errors.Try([&] { handler(args...); });
        errors.Throw();
    }
    void Clear() { _handlers.store({}); }
    bool IsEmpty() const { return !_handlers.load(); }

private:
    using List = std::vector<Handler>;

    /// Replaces the list by a changed copy, without the handlers whose receivers are gone.
    template <class Edit>
    void Change(Edit edit) {
        std::shared_ptr<const List> old = _handlers.load(), changed;
        do {
            List list = old ? *old : List();
            edit(list);
            std::erase_if(list, [](const Handler& handler) { return !handler; });
            changed = list.empty() ? nullptr : std::make_shared<const List>(std::move(list));
        } while (!_handlers.compare_exchange_strong(old, changed));
    }

    std::atomic<std::shared_ptr<const List>> _handlers;
};

} // namespace Tallow
