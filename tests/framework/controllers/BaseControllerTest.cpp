/*
 * Checks the life cycle of a controller tree and the way events travel through it. The controllers
 * append their hooks and their number to one shared string, told, so a test compares the order of
 * calls as text. The tree is 1 with the children 2 and 3, and another 2 below the first.
 */
#include "framework/controllers/CreateControllerCommand.h"
#include "tests/framework/LogLines.h"
#include <gmock/gmock.h>

using namespace Tallow;
using testing::ElementsAre;

namespace {

std::string told;

// The Id makes separate types for lookups by type. Child and grandchild share 2, so told does not
// tell them apart.
template <int Id>
struct Numbered : BaseController {
    void Tell(const char* what) { told += what + std::to_string(Id) + " "; }
    void OnInitialize() override { Tell("init"); }
    void OnStart() override {
        Tell("start");
        if (endsAtStart) Stop(), Dispose();
        if (failsAtStart) throw Exception("no");
    }
    void OnStop() override { Tell("stop"); }
    void OnDispose() override { Tell("dispose"); }
    void OnLevelEventsDone() override { Tell("done"); }
    bool HandleEvent(const IEvent&) override {
        Tell("event");
        return handlesEvents;
    }
    void Bubble(const IEvent& event) { DispatchBubblingEvent(event); }
    bool endsAtStart = false, failsAtStart = false, handlesEvents = false;
};

struct Rain : IEvent {};

struct BaseControllerTest : testing::Test {
    BaseControllerTest() {
        root->AddController(child).AddController(other);
        child->AddController(grandchild);
        // The members are built before this body runs, so whatever their creation told is dropped
        // here.
        told.clear();
    }
    CreateControllerCommand create;
    std::shared_ptr<Numbered<1>> root = create.Create<Numbered<1>>();
    std::shared_ptr<Numbered<2>> child = create.Create<Numbered<2>>(),
                                 grandchild = create.Create<Numbered<2>>();
    std::shared_ptr<Numbered<3>> other = create.Create<Numbered<3>>();
};

} // namespace

TEST_F(BaseControllerTest, ParentsStartFirstAndEndLast) {
    root->Start();
    root->Start();
    EXPECT_EQ(told, "start1 start2 start2 start3 ");
    told.clear();
    root->Dispose();
    // The whole tree is stopped before any controller is disposed, and root comes last in both
    // passes.
    EXPECT_EQ(told, "stop2 stop2 stop3 stop1 dispose2 dispose2 dispose3 dispose1 ");
    EXPECT_THROW(root->Start(), InvalidOperationError);
    EXPECT_THROW(root->AddController(create.Create<Numbered<3>>()), ArgumentError);
}

TEST_F(BaseControllerTest, ATreeWhoseStartFailedCanBeDisposed) {
    // This controller is the last to start, so the other three have already started when Start
    // throws.
    other->failsAtStart = true;
    EXPECT_THROW(root->Start(), Exception);
    root->Dispose();
    told.clear();
    EventsBus::Publish<LevelEventsDoneEvent>();
    EXPECT_EQ(told, "");
    EXPECT_EQ(child->State(), ControllerState::Disposed);
}

TEST_F(BaseControllerTest, OneThatEndsInItsOwnFailingStartIsDisposedOnce) {
    other->endsAtStart = other->failsAtStart = true;
    EXPECT_THROW(other->Start(), Exception);
    other->Dispose();
    EXPECT_EQ(told, "start3 stop3 dispose3 ");
}

TEST_F(BaseControllerTest, HearsOnceThatTheLevelEventsAreDone) {
    root->Start();
    told.clear();
    EventsBus::Publish<LevelEventsDoneEvent>();
    EventsBus::Publish<LevelEventsDoneEvent>();
    EXPECT_EQ(told, "done1 done2 done2 done3 ");
    root->Dispose();
}

TEST_F(BaseControllerTest, EventsDiveAndBubble) {
    LogLines::Take();
    root->DispatchDivingEvent(Rain());
    EXPECT_THAT(LogLines::Take(),
                ElementsAre("DEBUG|BaseController|-|Ignore event Rain by Numbered<1> in state Initialized"));
    root->Start();
    told.clear();
    root->DispatchDivingEvent(Rain());
    // The dive takes the child that was added last first, then goes down the other branch.
    EXPECT_EQ(told, "event1 event3 event2 event2 ");
    told.clear();
    child->handlesEvents = true;
    other->Bubble(Rain());
    grandchild->Bubble(Rain());
    // The first event climbs from 3 to 1 unhandled and causes the one warning. The second stops at
    // child, which handles it, so root does not hear it.
    EXPECT_EQ(told, "event3 event1 event2 event2 ");
    EXPECT_THAT(LogLines::Take(), ElementsAre("WARN |BaseController|-|Event Rain is unprocessed"));
    root->Dispose();
}

TEST_F(BaseControllerTest, FindsDirectChildrenOnly) {
    EXPECT_EQ(&root->GetController<Numbered<3>>(), other.get());
    EXPECT_EQ(root->GetControllersByBaseType<BaseController>().size(), 2u);
    // Root does not find itself, and a miss here gives null, whereas GetController throws.
    EXPECT_EQ(root->GetControllerByBaseType<Numbered<1>>(), nullptr);
    try {
        other->GetController<Numbered<2>>();
        FAIL();
    } catch (const Exception& error) {
        EXPECT_EQ(error.Message(), "not found controller Numbered<2>");
    }
}
