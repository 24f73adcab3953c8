#pragma once
#include "platform/core/Exception.h"
#include "platform/core/Handle.h"

#include <algorithm>
#include <array>
#include <cstring>
#include <functional>
#include <memory>
#include <vector>

namespace Tallow {

template <class Signature>
class Delegate;

/// A callback made of an object and one of its member functions. Two made from the same pair are equal;
/// once the object is gone, a call does nothing. A delegate made of a lambda equals only its copies.
template <class Result, class... Args>
class Delegate<Result(Args...)> {
public:
    Delegate() = default;
    Delegate(std::nullptr_t) {}

    template <class T, class Base>
    Delegate(T* object, Result (Base::*method)(Args...)) {
        SetMethod<T, decltype(method)>(object, method);
    }
    template <class T, class Base>
    Delegate(const T* object, Result (Base::*method)(Args...) const) {
        SetMethod<const T, decltype(method)>(object, method);
    }
    template <class Function>
        requires(std::is_invocable_r_v<Result, Function&, Args...> && !std::is_same_v<std::decay_t<Function>, Delegate>)
    Delegate(Function function) {
        if constexpr (std::is_pointer_v<Function> || std::is_same_v<Function, std::function<Result(Args...)>>)
            if (!function) return;
        _function = std::make_shared<std::function<Result(Args...)>>(std::move(function));
        _invoke = [](const Delegate& self, Args... args) -> Result {
            auto keep = self._function; // the delegate may be replaced while it runs
            return (*keep)(std::forward<Args>(args)...);
        };
    }

    Result operator()(Args... args) const {
        if (!_invoke || (_object && !_life.IsAlive())) return Result();
        return _invoke(*this, std::forward<Args>(args)...);
    }

    /// Whether there is something to call: false also once the receiver is gone.
    explicit operator bool() const { return _invoke && (!_object || _life.IsAlive()); }

    friend bool operator==(const Delegate& a, const Delegate& b) {
        return a._invoke == b._invoke && a._object == b._object && a._method == b._method && a._function == b._function;
    }
    size_t Hash() const {
        size_t method;
        std::memcpy(&method, _method.data(), sizeof method);
        return std::hash<const void*>()(_object ? _object : _function.get()) * 31 + method;
    }

private:
    template <class T, class Method>
    void SetMethod(T* object, Method method) {
        static_assert(std::is_convertible_v<T*, const Trackable*>, "receivers of callbacks derive from Trackable");
        static_assert(sizeof method <= sizeof _method);
        if (!object) throw ArgumentError("object");
        _object = object;
        _life = static_cast<const Trackable*>(object)->Lifetime();
        std::memcpy(_method.data(), &method, sizeof method);
        _invoke = [](const Delegate& self, Args... args) -> Result {
            Method call;
            std::memcpy(&call, self._method.data(), sizeof call);
            auto* receiver = const_cast<T*>(static_cast<const T*>(self._object));
            return (receiver->*call)(std::forward<Args>(args)...);
        };
    }

    Result (*_invoke)(const Delegate&, Args...) = nullptr;
    const void* _object = nullptr;
    std::array<std::byte, 16> _method{};
    Life _life;
    std::shared_ptr<std::function<Result(Args...)>> _function;
};

template <class T, class Base, class Result, class... Args>
Delegate<Result(Args...)> Bind(T* object, Result (Base::*method)(Args...)) {
    return {object, method};
}
template <class T, class Base, class Result, class... Args>
Delegate<Result(Args...)> Bind(const T* object, Result (Base::*method)(Args...) const) {
    return {object, method};
}

/// A subscription held as a value: it ends with its holder. It is harmless when its source has ended first.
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
        if (auto end = std::exchange(_end, nullptr)) end();
    }
    explicit operator bool() const { return _end != nullptr; }

private:
    std::function<void()> _end;
};

/// A list of callbacks, called in the order in which they were added. A change made while it is raised
/// counts from the next time on. All are called; then the first error among them reaches the raiser.
template <class... Args>
class Event : public Trackable {
public:
    using Handler = Delegate<void(Args...)>;

    void Add(Handler handler) {
        if (!handler) throw ArgumentError("handler");
        auto handlers = _handlers ? std::make_shared<List>(*_handlers) : std::make_shared<List>();
        handlers->push_back(std::move(handler));
        _handlers = std::move(handlers);
    }
    /// Ends the first subscription of an equal handler; unknown ones are ignored.
    void Remove(const Handler& handler) {
        if (!_handlers) return;
        auto handlers = std::make_shared<List>(*_handlers);
        auto found = std::find(handlers->begin(), handlers->end(), handler);
        if (found == handlers->end()) return;
        handlers->erase(found);
        _handlers = handlers->empty() ? nullptr : std::move(handlers);
    }
    void operator+=(Handler handler) { Add(std::move(handler)); }
    void operator-=(const Handler& handler) { Remove(handler); }

    [[nodiscard]] Subscription Subscribe(Handler handler) {
        Add(handler);
        return Subscription([source = Handle<Event>(this), handler] {
            if (source) source->Remove(handler);
        });
    }

    void Raise(Args... args) const {
        if (!_handlers) return;
        auto handlers = _handlers;
        FirstError errors;
        for (const Handler& handler : *handlers) errors.Try([&] { handler(args...); });
        errors.Throw();
    }
    void Clear() { _handlers = nullptr; }
    bool IsEmpty() const { return !_handlers; }

private:
    using List = std::vector<Handler>;
    std::shared_ptr<const List> _handlers;
};

} // namespace Tallow

template <class Signature>
struct std::hash<Tallow::Delegate<Signature>> {
    size_t operator()(const Tallow::Delegate<Signature>& delegate) const { return delegate.Hash(); }
};
