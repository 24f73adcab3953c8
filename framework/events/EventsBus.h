#pragma once
#include "platform/core/Delegate.h"
#include <functional>
#include <memory>
#include <mutex>
#include <vector>

namespace Tallow {

/// The one channel through which features tell each other what happened. An event is a type of its own;
/// publishing it calls, at once, the handlers of exactly that type in the order in which they subscribed:
/// first those that take the event, then those without argument. All are called; then the first error among
/// them reaches the publisher. Subscriptions changed during a delivery count once the outermost delivery has
/// ended.
class EventsBus {
public:
    template <class TData>
    using Handler = Delegate<void(const TData&)>;

    template <class TData>
    static void Subscribe(Handler<TData> action) {
        ChannelOf<TData>().typed.Change(std::move(action), &Handlers<Handler<TData>>::Add);
    }
    template <class TData>
    static void Subscribe(Delegate<void()> action) {
        ChannelOf<TData>().parameterless.Change(std::move(action), &Handlers<Delegate<void()>>::Add);
    }
    /// Ends the subscription of an equal handler to this event; unknown ones are ignored.
    template <class TData>
    static void UnSubscribe(Handler<TData> action) {
        ChannelOf<TData>().typed.Change(std::move(action), &Handlers<Handler<TData>>::Remove);
    }
    template <class TData>
    static void UnSubscribe(Delegate<void()> action) {
        ChannelOf<TData>().parameterless.Change(std::move(action), &Handlers<Delegate<void()>>::Remove);
    }
    /// A subscription that ends with its holder. A lambda is not called after that, not even by a delivery
    /// that is under way.
    template <class TData, class Action>
    [[nodiscard]] static Subscription Listen(Action action) {
        constexpr bool takesData = std::is_constructible_v<Handler<TData>, Action>;
        std::conditional_t<takesData, Handler<TData>, Delegate<void()>> handler(std::move(action));
        if (!handler) throw ArgumentError("action");
        Life life = handler.BeginOwnLife();
        Subscribe<TData>(handler);
        return Subscription([handler, life]() mutable {
            life.End();
            UnSubscribe<TData>(handler);
        });
    }

    template <class TData>
    static void Publish(const TData& data) {
        Deliver(&data);
    }
    /// Reaches only the handlers without argument.
    template <class TData>
    static void Publish() {
        Deliver<TData>(nullptr);
    }

    /// Forgets all subscriptions and pending changes. A running delivery still reaches its handlers.
    static void Clear();

private:
    class AnyHandlers {
    public:
        virtual void Clear() = 0;

    protected:
        AnyHandlers();
    };

    /// The handlers of one kind for one event, in an unchanging list that each change replaces.
    template <class Action>
    class Handlers : AnyHandlers {
    public:
        using List = std::vector<Action>;

        std::shared_ptr<const List> Get() const {
            std::lock_guard lock(SubscriptionsLock);
            return _list;
        }
        void Change(Action action, void (Handlers::*change)(const Action&)) {
            if (action == Action()) throw ArgumentError("action");
            WhenIdle([this, action = std::move(action), change] { (this->*change)(action); });
        }
        void Add(const Action& action) {
            List list = *_list;
            std::erase_if(list, [](const Action& old) { return !old; }); // their receivers are gone
            if (std::find(list.begin(), list.end(), action) != list.end()) WarnOfDuplicate();
            list.push_back(action);
            _list = std::make_shared<List>(std::move(list));
        }
        void Remove(const Action& action) {
            List list = *_list;
            if (std::erase(list, action) > 0) _list = std::make_shared<List>(std::move(list));
        }
        void Clear() override { _list = std::make_shared<List>(); }

    private:
        std::shared_ptr<const List> _list = std::make_shared<List>();
    };

    template <class TData>
    struct Channel {
        Handlers<Handler<TData>> typed;
        Handlers<Delegate<void()>> parameterless;
    };
    template <class TData>
    static Channel<TData>& ChannelOf() {
        static auto& channel = *new Channel<TData>; // subscriptions may end after everything else
        return channel;
    }

    template <class TData>
    static void Deliver(const TData* data) {
        FirstError errors;
        BeginDelivery();
        auto typed = ChannelOf<TData>().typed.Get();
        auto parameterless = ChannelOf<TData>().parameterless.Get();
        if (data)
            for (const auto& action : *typed) errors.Try([&] { action(*data); });
        for (const auto& action : *parameterless) errors.Try([&] { action(); });
        EndDelivery();
        errors.Throw();
    }

    static std::vector<AnyHandlers*>& All();
    static void BeginDelivery();
    static void EndDelivery();
    /// Runs a change now, or at the end of the outermost delivery.
    static void WhenIdle(std::function<void()> change);
    static void WarnOfDuplicate();

    static std::recursive_mutex SubscriptionsLock;
};

} // namespace Tallow
