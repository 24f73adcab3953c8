/*
 * Covers the life of scene objects and their components: callbacks, destruction, lookup,
 * placement, hierarchy changes and routines. Witness components write each callback to a common
 * log, and taking the log also empties it, so every check sees only what happened since the last
 * one. Destruction has two stages, gone for lookups at once and told to the component at the next
 * step, and many cases rest on that. Routines belong to a component and advance once a frame until
 * they end, fail or are stopped.
 */
#include "tests/platform/scene/SceneTest.h"

using namespace Tallow;
using testing::ElementsAre;
using testing::IsEmpty;

REGISTER_COMPONENT(Witness);

namespace {

// Not related to Component, so lookups by this type have to find the component through its
// interface.
struct ILamp {
    virtual ~ILamp() = default;
    virtual int Light() = 0;
};
class Lantern : public Component, public ILamp {
public:
    Field<int> Strength{this, "Strength", 1};
    int Light() override { return Strength; }
};
REGISTER_COMPONENT(Lantern);

class Gardener : public Component {
public:
    // Holds the hierarchy callbacks in order; the checks empty it between stages.
    std::vector<std::string> Seen;
    void OnChildrenChanged() override { Seen.push_back("children"); }
    void OnParentChanged() override { Seen.push_back("parent"); }
};
REGISTER_COMPONENT(Gardener);

class SceneObjectTest : public SceneTest {
protected:
    // The log outlives a single case, so what earlier ones left is thrown away.
    SceneObjectTest() { Witness::TakeLog(); }
};

TEST_F(SceneObjectTest, LivesInOrder) {
    SceneObject& object = SceneObject::Create("a");
    auto& witness = object.Add<Witness>();
    EXPECT_THAT(Witness::TakeLog(), ElementsAre("a created", "a enabled"));
    Step();
    EXPECT_THAT(Witness::TakeLog(), ElementsAre("a started", "a update", "a late update"));
    Scenes::SetFocus(false);
    Scenes::SetFocus(true);
    EXPECT_THAT(Witness::TakeLog(), ElementsAre("a left", "a focused"));
    // Neither an update nor a second start may be logged around the disabled frame.
    witness.SetEnabled(false);
    Step();
    witness.SetEnabled(true);
    EXPECT_THAT(Witness::TakeLog(), ElementsAre("a disabled", "a enabled"));
    object.Destroy();
    // The component is disabled within the call, but its end is told only in the next step.
    EXPECT_THAT(Witness::TakeLog(), ElementsAre("a disabled"));
    Step();
    EXPECT_THAT(Witness::TakeLog(), ElementsAre("a destroyed"));
}

TEST_F(SceneObjectTest, IsCreatedAtItsFirstActivation) {
    SceneObject& parent = SceneObject::Create("parent");
    parent.SetActive(false);
    SceneObject& child = SceneObject::Create("child", &parent);
    child.Add<Witness>();
    Step();
    // The child is active itself, yet an inactive parent holds back its creation.
    EXPECT_THAT(Witness::TakeLog(), IsEmpty());
    parent.SetActive(true);
    EXPECT_THAT(Witness::TakeLog(), ElementsAre("child created", "child enabled"));
    parent.SetActive(false);
    parent.SetActive(true);
    // Creation happens once; later changes only enable and disable.
    EXPECT_THAT(Witness::TakeLog(), ElementsAre("child disabled", "child enabled"));

    SceneObject& never = SceneObject::Create("never", &parent);
    never.SetActive(false);
    never.Add<Witness>();
    never.DestroyNow();
    EXPECT_THAT(Witness::TakeLog(), IsEmpty()) << "what was never created isn't destroyed either";
}

TEST_F(SceneObjectTest, DestroyedReadsAsNoneAtOnce) {
    SceneObject& parent = SceneObject::Create("parent");
    Handle<SceneObject> child = &SceneObject::Create("child", &parent);
    Handle<Witness> witness = &child->Add<Witness>();
    // The objects still exist until the next step, but handles and searches already treat the
    // whole branch as gone.
    parent.Destroy();
    EXPECT_FALSE(child);
    EXPECT_FALSE(witness);
    EXPECT_EQ(Scenes::FindNamed("parent"), nullptr);
    EXPECT_EQ(Scenes::FindComponent<Witness>(), nullptr);
    // What is put below a destroyed object goes the same way.
    Handle<SceneObject> late = &SceneObject::Create("late", &parent);
    EXPECT_FALSE(late);
    Step();

    Witness::TakeLog();
    SceneObject& other = SceneObject::Create("other");
    other.Add<Witness>();
    // All callbacks run inside this call, so the following step has nothing left to tell.
    other.DestroyNow();
    EXPECT_THAT(Witness::TakeLog(),
                ElementsAre("other created", "other enabled", "other disabled", "other destroyed"));
    Step();
    EXPECT_THAT(Witness::TakeLog(), IsEmpty());
}

TEST_F(SceneObjectTest, AnErrorStopsNobodyElse) {
    SceneObject& parent = SceneObject::Create("parent");
    parent.SetActive(false);
    SceneObject::Create("a", &parent).Add<Witness>().IsBroken = true;
    SceneObject::Create("b", &parent).Add<Witness>();
    parent.SetActive(true);
    EXPECT_THAT(TakeErrors(), ElementsAre("parent/a, Witness: Broken"));
    // The whole branch is created before anything in it is enabled. The error is reported with the
    // object's path and neither stops its neighbour nor keeps its own component from being
    // enabled.
    EXPECT_THAT(Witness::TakeLog(), ElementsAre("a created", "b created", "a enabled", "b enabled"));
}

TEST_F(SceneObjectTest, LooksUpByClassAndInterface) {
    SceneObject& root = SceneObject::Create("root");
    SceneObject& middle = SceneObject::Create("middle", &root);
    SceneObject& leaf = SceneObject::Create("leaf", &middle);
    root.Add<Lantern>().Strength = 1;
    middle.Add<Lantern>().Strength = 2;
    leaf.Add<Lantern>().Strength = 3;
    // Lookups that start from an object still find the lanterns below here, while the search
    // through the scenes finds only the root's.
    middle.SetActive(false);

    EXPECT_EQ(leaf.Get<ILamp>()->Light(), 3);
    // The search upwards begins at the object itself, hence 2 and not 1.
    EXPECT_EQ(middle.GetInParents<ILamp>()->Light(), 2);
    EXPECT_EQ(leaf.Get<Witness>(), nullptr);
    std::vector<int> lights;
    for (ILamp* lamp : root.GetAllInChildren<ILamp>()) lights.push_back(lamp->Light());
    EXPECT_THAT(lights, ElementsAre(1, 2, 3));
    EXPECT_EQ(Scenes::FindComponents<ILamp>().size(), 1) << "only active ones are found in the scenes";
    EXPECT_EQ(root.Find("middle/leaf"), &leaf);
    // A path starts at the direct children, so a grandchild is not found by its bare name.
    EXPECT_EQ(root.Find("leaf"), nullptr);
    EXPECT_EQ(leaf.Path(), "root/middle/leaf");
}

TEST_F(SceneObjectTest, KeepsItsPlaceUnderANewParent) {
    SceneObject& a = SceneObject::Create("a");
    a.SetLocalPosition({10, 0, 0});
    a.SetLocalAngles({0, 0, 90});
    a.SetLocalScale({2, 2, 1});
    SceneObject& b = SceneObject::Create("b", &a);
    b.SetLocalPosition({1, 0, 0});
    // The offset (1, 0) is doubled, turned by 90 degrees to (0, 2) and moved by 10, giving (10,
    // 2).
    EXPECT_NEAR(b.Position().x, 10, 1e-5);
    EXPECT_NEAR(b.Position().y, 2, 1e-5);

    // By default the world place is kept, so the local values take over the parent's turn and
    // scale.
    b.SetParent(nullptr);
    EXPECT_NEAR(b.LocalPosition().y, 2, 1e-5);
    EXPECT_NEAR(b.LocalAngles().z, 90, 1e-4);
    EXPECT_NEAR(b.LocalScale().x, 2, 1e-5);
    // Here the local numbers stay and the object jumps: (10, 2) doubles to (20, 4), turns to (-4,
    // 20) and moves to (6, 20).
    b.SetParent(&a, Keep::LocalPlace);
    EXPECT_NEAR(b.Position().x, 6, 1e-5);
    EXPECT_NEAR(b.Position().y, 20, 1e-5);

    a.SetLocalPosition({0, 0, 0}); // what was read before must follow
    EXPECT_NEAR(b.Position().x, -4, 1e-5);
    b.SetPosition({3, 4, 5});
    EXPECT_NEAR(glm::distance(b.Position(), glm::vec3(3, 4, 5)), 0, 1e-5);
    // A scale of zero can't be undone, so no local position leads to (1, 1, 1). The result has to
    // stay finite all the same.
    a.SetLocalScale({0, 0, 0});
    b.SetPosition({1, 1, 1});
    b.SetParent(nullptr);
    EXPECT_EQ(b.Position(), glm::vec3(0)) << "nothing is left of its place, but no infinity either";
    EXPECT_THROW(a.SetParent(&a), ArgumentError);
}

TEST_F(SceneObjectTest, AnglesComeBack) {
    SceneObject& object = SceneObject::Create("object");
    for (glm::vec3 angles : {glm::vec3(0, 0, 30), {20, 0, 0}, {0, -100, 0}, {10, 20, 30}, {-80, 170, -170}}) {
        object.SetLocalAngles(angles);
        // Compares the numbers and not the turn, so an equal rotation told by other angles would
        // fail.
        EXPECT_NEAR(glm::distance(object.LocalAngles(), angles), 0, 1e-3)
            << angles.x << " " << angles.y << " " << angles.z;
    }
}

TEST_F(SceneObjectTest, TellsOfChangesInTheHierarchy) {
    SceneObject& parent = SceneObject::Create("parent");
    auto& gardener = parent.Add<Gardener>();
    SceneObject& a = SceneObject::Create("a", &parent);
    SceneObject& b = SceneObject::Create("b", &parent);
    EXPECT_EQ(std::exchange(gardener.Seen, {}).size(), 2);
    b.SetSiblingIndex(0);
    // An index beyond the end means the last place.
    a.SetSiblingIndex(std::numeric_limits<int>::max());
    EXPECT_EQ(b.SiblingIndex(), 0);
    b.SetActive(false);
    b.Destroy();
    EXPECT_EQ(std::exchange(gardener.Seen, {}).size(), 3);
    SceneObject& house = SceneObject::Create("house");
    parent.SetParent(&house);
    // The component hears of its own object's move, but not as a change of children.
    EXPECT_THAT(gardener.Seen, ElementsAre("parent"));
}

TEST_F(SceneObjectTest, MayChangeAnythingWhileItIsUpdated) {
    // Each update destroys the next object and makes a new one.
    class Eater : public Component {
    public:
        void OnUpdate() override {
            SceneObject& object = Object();
            auto siblings = object.Parent()->Children();
            // The remainder wraps from the last sibling to the first. With more than one sibling
            // the next is never the object itself.
            if (siblings.size() > 1) siblings[size_t(object.SiblingIndex() + 1) % siblings.size()]->Destroy();
            SceneObject::Create("new", object.Parent()).Add<Witness>();
        }
    };
    // A class inside a function is registered by hand; the static makes this happen once even if
    // the case is repeated.
    static const bool isRegistered = ComponentClass::Register(ComponentClass::Describe<Eater>("Eater"));
    ASSERT_TRUE(isRegistered);
    SceneObject& parent = SceneObject::Create("parent");
    for (int i = 0; i < 10; ++i) SceneObject::Create("eater", &parent).Add<Eater>();
    Step(20);
    EXPECT_GE(parent.Children().size(), 1);
}

// Routines

Task<> Count(int& steps) {
    for (;;) {
        // Counts before waiting, so starting the task already gives 1 and each frame adds one. The
        // counter has to outlive the task.
        ++steps;
        co_await NextFrame();
    }
}

// Turns the way a routine finishes into text. A cancellation is caught ahead of other errors to
// tell a stop from a failure.
Task<> Await(Routine routine, std::string& outcome) {
    try {
        co_await routine;
        outcome = "ended";
    } catch (const CancelledError&) {
        outcome = "stopped";
    } catch (const Exception& error) {
        outcome = error.Message();
    }
}

class RoutineTest : public SceneObjectTest {
protected:
    // Which component it is doesn't matter; it only has to own the routines.
    Component& Owner = SceneObject::Create("owner").Add<Lantern>();
};

TEST_F(RoutineTest, StopsAndTellsWhoWaits) {
    int steps = 0, others = 0;
    Routine routine = Owner.StartRoutine(Count(steps)), other = Owner.StartRoutine(Count(others));
    EXPECT_EQ(steps, 1) << "the first step runs inside the call";
    std::string outcome;
    Task<> waiting = Await(routine, outcome);
    Step(2);
    EXPECT_EQ(steps, 3);
    routine.Stop();
    // Stopping again must change nothing.
    routine.Stop();
    Step(2);
    EXPECT_EQ(steps, 3);
    EXPECT_EQ(others, 5);
    EXPECT_EQ(outcome, "stopped");
    EXPECT_FALSE(routine.IsRunning());

    // The assignment clears the text and passes the same variable on, so the old "stopped" can't
    // satisfy the check below.
    waiting = Await(other, outcome = "");
    Owner.StopRoutines();
    Step(2);
    EXPECT_EQ(others, 5);
    EXPECT_EQ(outcome, "stopped");
}

struct Clockwork : Component {
    // Runs tasks apart from StartRoutine, yet they have to end with the component as well.
    ComponentTasks Apart{this};
};
REGISTER_COMPONENT(Clockwork);

TEST_F(RoutineTest, TakesNoStepOnceItsComponentIsDestroyed) {
    // Four ways to lose a component: by itself, with its object, with the parent, and by being
    // moved under an object already destroyed.
    constexpr void (*Ends[])(Clockwork&) = {
        [](Clockwork& works) { works.Destroy(); },
        [](Clockwork& works) { works.Object().Destroy(); },
        [](Clockwork& works) { works.Object().Parent()->Destroy(); },
        [](Clockwork& works) {
            SceneObject& gone = SceneObject::Create("gone");
            gone.Destroy();
            works.Object().SetParent(&gone);
        },
    };
    for (auto end : Ends) {
        auto& works = SceneObject::Create("child", &SceneObject::Create("parent")).Add<Clockwork>();
        int steps = 0, late = 0;
        std::string outcome;
        Task<> waiting = Await(works.StartRoutine(Count(steps)), outcome);
        works.Apart.Run(Count(steps));
        end(works);
        // The first step still runs inside the call although the component is gone, so this
        // counter reaches 1 and no more.
        works.StartRoutine(Count(late));
        Step(2);
        // Both tasks share the counter: each took its first step when started, and neither takes
        // another.
        EXPECT_EQ(steps, 2);
        EXPECT_EQ(late, 1);
        EXPECT_EQ(outcome, "stopped");
    }
}

TEST_F(RoutineTest, MayStopItself) {
    Routine routine;
    int steps = 0;
    auto stopper = [&]() -> Task<> {
        // The first step runs before StartRoutine returns, so the routine is assigned only
        // afterwards. Waiting a frame makes sure there is something to stop.
        co_await NextFrame();
        ++steps;
        routine.Stop();
        // The stop takes effect at this wait, so the second count is never reached.
        co_await NextFrame();
        ++steps;
    };
    routine = Owner.StartRoutine(stopper());
    Step(3);
    EXPECT_EQ(steps, 1);
}

TEST_F(RoutineTest, AnErrorReachesWhoWaitsElseTheSink) {
    auto fail = [](int frames) -> Task<> {
        while (frames-- > 0) co_await NextFrame();
        throw Exception("Broken");
    };
    std::string outcome;
    // The error goes to the waiting task alone and is not reported a second time.
    Task<> waiting = Await(Owner.StartRoutine(fail(1)), outcome);
    Step(2);
    EXPECT_EQ(outcome, "Broken");
    EXPECT_THAT(TakeErrors(), IsEmpty());
    // This one throws in its first step, inside the call. The error still goes to the sink and not
    // to the caller.
    Owner.StartRoutine(fail(0));
    Owner.StartRoutine(fail(1));
    Step(2);
    EXPECT_EQ(TakeErrors().size(), 2);
}

} // namespace
