/*
 * Checks how delegates compare, how events call their subscribers, and how subscriptions and
 * handles behave once one side is gone. Small classes with a virtual method, a derived class and a
 * second base give the bindings something to tell apart. Errors are watched through the
 * process-wide sink, which has to be put back before the locals it writes to are gone.
 */
#include "platform/core/Delegate.h"

#include <gtest/gtest.h>
#include <thread>

using namespace Tallow;

namespace {

struct Shop : Trackable {
    virtual ~Shop() = default;
    virtual void OnSold(int count) { sold += count; }
    void OnOther(int) {}
    int sold = 0;
};
struct Bakery : Shop {
    // Ten times as much shows that a binding to Shop::OnSold still reaches the override.
    void OnSold(int count) override { sold += count * 10; }
};
struct ICounter {
    virtual ~ICounter() = default;
    virtual int Count() const = 0;
};
// ICounter isn't trackable itself, so a handle to it has to learn of the object's end through
// Till.
struct Till : Trackable, ICounter {
    int Count() const override { return 3; }
};

void Sell(int) {}
void Buy(int) {}

TEST(DelegateTest, EqualWhenMadeTwice) {
    Shop shop, other;
    EXPECT_EQ(Bind(&shop, &Shop::OnSold), Bind(&shop, &Shop::OnSold));
    EXPECT_NE(Bind(&shop, &Shop::OnSold), Bind(&shop, &Shop::OnOther));
    EXPECT_NE(Bind(&shop, &Shop::OnSold), Bind(&other, &Shop::OnSold));
    Bakery bakery;
    EXPECT_EQ(Bind(&bakery, &Shop::OnOther), Bind(static_cast<Shop*>(&bakery), &Shop::OnOther));
    EXPECT_EQ(Delegate<void(int)>(Sell), Delegate<void(int)>(Sell));
    EXPECT_NE(Delegate<void(int)>(Sell), Delegate<void(int)>(Buy));
    // Two lambdas written alike are still two types, so only a copy equals its source.
    Delegate<void(int)> free = [](int) {}, copy = free, another = [](int) {};
    EXPECT_EQ(free, copy);
    EXPECT_NE(free, another);
}

TEST(DelegateTest, EventsCallInOrderAndSkipTheGone) {
    Event<int> sold;
    Shop shop;
    auto bakery = std::make_unique<Bakery>();
    sold += Bind(&shop, &Shop::OnSold);
    sold += Bind(bakery.get(), &Shop::OnSold);
    sold.Raise(2);
    EXPECT_EQ(bakery->sold, 20);
    bakery.reset();
    // A binding made anew removes the earlier one, since the two compare equal. The second raise
    // therefore reaches nobody, and shop keeps its 2.
    sold -= Bind(&shop, &Shop::OnSold);
    sold.Raise(2);
    EXPECT_EQ(shop.sold, 2);
    EXPECT_TRUE(sold.IsEmpty()) << "those who are gone don't pile up";
}

TEST(DelegateTest, ThreadsThatSubscribeAtOnceLoseNobody) {
    Event<> event;
    // A plain int will do: it changes only in Raise, after the other thread has been joined.
    int calls = 0;
    auto subscribe = [&] {
        for (int i = 0; i < 200; ++i) event += [&] { ++calls; };
    };
    std::jthread other(subscribe);
    subscribe();
    other.join();
    event.Raise();
    EXPECT_EQ(calls, 400);
}

TEST(DelegateTest, AnErrorDoesNotStopTheOthersAndNoneIsLost) {
    std::string reported;
    ErrorSink old = SetErrorSink([&](const auto& error, auto) { reported += ErrorInfo(error).Message; });
    Event<> event;
    int calls = 0;
    event += [&] { throw FormatError("first"); };
    event += [&] { throw Exception("second"); };
    event += [&] { ++calls; };
    // The first error comes out of Raise after all three have run; the second goes to the sink.
    EXPECT_THROW(event.Raise(), FormatError);
    SetErrorSink(old);
    EXPECT_EQ(calls, 1);
    EXPECT_EQ(reported, "second");
}

TEST(DelegateTest, ALambdaWhoseHolderEndsDuringARaiseIsNotCalled) {
    Event<> event;
    Subscription held;
    // Subscribed first so that it runs first and ends held in the middle of the raise. It takes
    // held by reference, as that is assigned only afterwards.
    event += [&] { held.End(); };
    held = event.Subscribe([] { FAIL() << "what it captured may be gone"; });
    event.Raise();
}

TEST(DelegateTest, ASubscriptionEndsWithItsHolderOrItsSource) {
    auto event = std::make_unique<Event<>>();
    int calls = 0;
    {
        Subscription held = event->Subscribe([&] { ++calls; });
        event->Raise();
    }
    event->Raise();
    EXPECT_EQ(calls, 1);
    // Here the event goes first, and the subscription's own end must cope with that.
    Subscription outlives = event->Subscribe([&] { ++calls; });
    event.reset();
}

TEST(DelegateTest, AnErrorOfASubscriptionsEndIsReported) {
    int errors = 0;
    const ErrorSink before = SetErrorSink([&](auto&&...) { ++errors; });
    {
        // The callable runs when held is destroyed. An error let out of that destructor would end
        // the process, so it goes to the sink.
        const Subscription held([] { throw Exception("Nobody is there"); });
    }
    SetErrorSink(before);
    EXPECT_EQ(errors, 1);
}

TEST(HandleTest, ReadsAsNoneOnceTheObjectIsGone) {
    auto till = std::make_unique<Till>();
    Handle<ICounter> counter = till.get();
    EXPECT_EQ(counter->Count(), 3);
    till.reset();
    EXPECT_FALSE(counter);
    EXPECT_EQ(counter, nullptr);
}

} // namespace
