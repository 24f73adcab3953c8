#include "platform/core/Delegate.h"

#include <gtest/gtest.h>

using namespace Tallow;

namespace {

struct Shop : Trackable {
    virtual ~Shop() = default;
    virtual void OnSold(int count) { sold += count; }
    void OnOther(int) {}
    int sold = 0;
};
struct Bakery : Shop {
    void OnSold(int count) override { sold += count * 10; }
};
struct ICounter {
    virtual ~ICounter() = default;
    virtual int Count() const = 0;
};
struct Till : Trackable, ICounter {
    int Count() const override { return 3; }
};

TEST(DelegateTest, EqualWhenMadeTwice) {
    Shop shop, other;
    EXPECT_EQ(Bind(&shop, &Shop::OnSold), Bind(&shop, &Shop::OnSold));
    EXPECT_NE(Bind(&shop, &Shop::OnSold), Bind(&shop, &Shop::OnOther));
    EXPECT_NE(Bind(&shop, &Shop::OnSold), Bind(&other, &Shop::OnSold));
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
    sold -= Bind(&shop, &Shop::OnSold);
    sold.Raise(2);
    EXPECT_EQ(shop.sold, 2);
}

TEST(DelegateTest, AnErrorDoesNotStopTheOthers) {
    Event<> event;
    int calls = 0;
    event += [&] { throw FormatError("first"); };
    event += [&] { ++calls; };
    EXPECT_THROW(event.Raise(), FormatError);
    EXPECT_EQ(calls, 1);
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
    Subscription outlives = event->Subscribe([&] { ++calls; });
    event.reset();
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
