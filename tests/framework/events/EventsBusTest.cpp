/*
 * Publishes events on the shared bus and reads the order of the calls from a string to which the
 * handlers append. Covered are changes made during a delivery, errors, repeated subscriptions,
 * receivers that die, and tasks that await an event. The fixture clears the bus after a test,
 * because handlers would otherwise carry over into the next one.
 */
#include "framework/events/EventAwaiter.h"
#include "platform/core/FrameLoop.h"
#include "tests/framework/LogLines.h"
#include <gmock/gmock.h>

using namespace Tallow;
using testing::ElementsAre;

namespace {

struct Rang { // an event
    int Bell = 0;
};
struct Louder : Rang {};

// A receiver that writes its name and the event's number into a string shared with the others, so
// a single comparison shows who was called and in which order.
struct Ear : Trackable {
    Ear(std::string name, std::string* heard) : name(std::move(name)), heard(heard) {}
    void Hear(const Rang& rang) { *heard += name + std::to_string(rang.Bell) + " "; }
    void HearAny() { *heard += name + "! "; }
    void Fail(const Rang&) { throw Exception("deaf"); }
    std::string name;
    std::string* heard;
};

struct EventsBusTest : testing::Test {
    ~EventsBusTest() override { EventsBus::Clear(); }
    std::string heard;
    Ear a{"a", &heard}, b{"b", &heard}, c{"c", &heard};
};

} // namespace

TEST_F(EventsBusTest, CallsTypedHandlersInOrderThenThoseWithoutArgument) {
    EventsBus::Subscribe<Rang>(Bind(&c, &Ear::HearAny));
    EventsBus::Subscribe<Rang>(Bind(&b, &Ear::Hear));
    EventsBus::Subscribe<Rang>(Bind(&a, &Ear::Hear));
    EventsBus::Publish(Rang{1});
    // Without data there is nothing to pass to the typed handlers, so this adds just one more "c!
    // ".
    EventsBus::Publish<Rang>();
    EventsBus::Publish(Louder{{2}}); // another event
    EXPECT_EQ(heard, "b1 a1 c! c! ");
}

TEST_F(EventsBusTest, ChangesCountOnceTheOutermostDeliveryHasEnded) {
    auto nested = EventsBus::Listen<Rang>([&](const Rang& rang) {
        if (rang.Bell != 1) return;
        EventsBus::UnSubscribe<Rang>(Bind(&b, &Ear::Hear));
        EventsBus::Subscribe<Rang>(Bind(&c, &Ear::Hear));
        EventsBus::Subscribe<Rang>(Bind(&a, &Ear::HearAny)); // came and went
        EventsBus::UnSubscribe<Rang>(Bind(&a, &Ear::HearAny));
        // This delivery runs inside the one for 1, so the changes above don't count yet: b still
        // hears 2 and c doesn't.
        EventsBus::Publish(Rang{2});
        heard += "| ";
    });
    EventsBus::Subscribe<Rang>(Bind(&a, &Ear::Hear));
    EventsBus::Subscribe<Rang>(Bind(&b, &Ear::Hear));
    EventsBus::Publish(Rang{1});
    EventsBus::Publish(Rang{3});
    // a and b hear 2 first, then the outer delivery goes on with 1. After it the changes apply, so
    // 3 reaches a and c.
    EXPECT_EQ(heard, "a2 b2 | a1 b1 a3 c3 ");
}

TEST_F(EventsBusTest, AnErrorReachesThePublisherAfterAllWereCalled) {
    EventsBus::Subscribe<Rang>(Bind(&a, &Ear::Fail));
    EventsBus::Subscribe<Rang>(Bind(&b, &Ear::Hear));
    // Subscribes while the delivery that will throw is still running; the "c! " below shows that
    // the change is applied in spite of the error.
    auto changes = EventsBus::Listen<Rang>([&] { EventsBus::Subscribe<Louder>(Bind(&c, &Ear::HearAny)); });
    EXPECT_THROW(EventsBus::Publish(Rang{1}), Exception);
    EventsBus::Publish<Louder>();
    EXPECT_EQ(heard, "b1 c! ");
}

TEST_F(EventsBusTest, AHandlerIsKeptForEachEventAlone) {
    EventsBus::Subscribe<Rang>(Bind(&a, &Ear::HearAny));
    EventsBus::Subscribe<Louder>(Bind(&a, &Ear::HearAny));
    EventsBus::UnSubscribe<Louder>(Bind(&a, &Ear::HearAny));
    // Ending a subscription that no longer exists does nothing, and the one for the other event
    // remains.
    EventsBus::UnSubscribe<Louder>(Bind(&a, &Ear::HearAny));
    EventsBus::Publish<Louder>();
    EventsBus::Publish<Rang>();
    EXPECT_EQ(heard, "a! ");
    EXPECT_THROW(EventsBus::Subscribe<Rang>(Delegate<void()>()), ArgumentError);

    LogLines::Take();
    // The same handler is already subscribed to this event, which is answered with warnings and
    // not with an error.
    EventsBus::Subscribe<Rang>(Bind(&a, &Ear::HearAny));
    EXPECT_THAT(LogLines::Take(), ElementsAre("WARN |EventsBus|-|typeMap already contains action",
                                              "WARN |EventsBus|-|subscriptionMap already contains action"));
}

TEST_F(EventsBusTest, AReceiverThatIsGoneIsNotCalled) {
    auto gone = std::make_unique<Ear>(a);
    Subscription held;
    // Subscribed first, so it runs before the other two and removes both in the middle of the
    // delivery. Unlike changes through Subscribe and UnSubscribe, this takes effect at once.
    EventsBus::Subscribe<Rang>([&](const Rang&) { gone.reset(), held.End(); });
    held = EventsBus::Listen<Rang>([&] { heard += "lambda"; });
    EventsBus::Subscribe<Rang>(Bind(gone.get(), &Ear::Hear));
    EventsBus::Publish(Rang{1});
    EXPECT_EQ(heard, "");
}

TEST_F(EventsBusTest, AwaitersGoOnAfterTheDelivery) {
    EventAwaiter<Rang> any, one, given;
    Task<> anyTask = any.Await();
    auto oneTask = one.AwaitResult(), givenUp = given.AwaitResult();
    EventsBus::Publish<Rang>(); // without data: only for those who don't ask for it
    EXPECT_FALSE(anyTask.IsDone());
    FrameLoop::Step(0.1);
    EXPECT_TRUE(anyTask.IsDone());
    EXPECT_FALSE(oneTask.IsDone());
    EventsBus::Publish(Rang{5});
    // This awaiter was waiting too when the event came, but it is disposed of before the next
    // frame, so its task ends without a value.
    given.Dispose();
    FrameLoop::Step(0.1);
    EXPECT_EQ(oneTask.Result()->Bell, 5);
    EXPECT_FALSE(givenUp.Result().has_value());
}
