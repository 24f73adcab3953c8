/*
 * Runs scene loads, unloads and clears frame by frame and compares what happens with the expected
 * order. Witness components and the fixture's handlers for the scene events write to the one
 * static Witness::Log, so the order between component callbacks and scene events shows too.
 * LoadNow brings a test to its starting point and empties that log; from there the test steps the
 * frames itself. Two helper components hold references, tasks and subscriptions, or create objects
 * while they are destroyed, to give a teardown something it could leave behind.
 */
#include "tests/BytesInUse.h"
#include "tests/platform/scene/SceneTest.h"

using namespace Tallow;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

/// Refers to an object below another root, and keeps tasks and subscriptions that must end with it.
class Signpost : public Component {
public:
    Field<Handle<SceneObject>> Goal{this, "Goal"};
    void OnCreated() override {
        Scenes::Loaded += Bind(this, &Signpost::OnLoaded);
        Tasks().Run(Wait());
    }
    void OnDestroyed() override { Scenes::Loaded -= Bind(this, &Signpost::OnLoaded); }

private:
    void OnLoaded(Scene&, LoadMode) {}
    Task<> Wait() {
        // Waits as long as Goal refers to something, so the task is normally still pending when
        // its component goes. The lambda reads this, so the task must not outlive the component.
        co_await Until([this] { return !Goal; });
    }
};
REGISTER_COMPONENT(Signpost);

/// Makes something new when it ends.
class Litterer : public Component {
public:
    // Left is a handle, so it turns empty once the new object is destroyed. That is how the tests
    // see whether a teardown also removes what was created during it.
    void OnDestroyed() override { Left = &SceneObject::Create("litter"); }
    static inline Handle<SceneObject> Left;
};
REGISTER_COMPONENT(Litterer);

class ScenesTest : public SceneTest, public Trackable {
protected:
    ScenesTest() {
        // The log is static, and the base fixture's destructor clears the scenes after a test has
        // last read it, so entries of the test before may still be there.
        Witness::TakeLog();
        _subscriptions.push_back(Scenes::ActiveChanged.Subscribe(Bind(this, &ScenesTest::OnActiveChanged)));
        _subscriptions.push_back(Scenes::Loaded.Subscribe(Bind(this, &ScenesTest::OnLoaded)));
        _subscriptions.push_back(Scenes::Unloaded.Subscribe(Bind(this, &ScenesTest::OnUnloaded)));
    }
    static void LoadNow(std::string_view name, LoadMode mode = LoadMode::Single) {
        SceneOperation load = Scenes::Load(name, mode);
        // A failed ASSERT leaves only this function, not the calling test.
        ASSERT_TRUE(FrameLoop::StepUntil([&] { return load.IsDone(); }, 1));
        Witness::TakeLog();
    }

private:
    void OnActiveChanged(Scene& from, Scene& to) {
        Witness::Log.push_back("active " + from.Name() + " -> " + to.Name());
    }
    void OnLoaded(Scene& scene, LoadMode mode) {
        Witness::Log.push_back("loaded " + scene.Name() + " " + EnumName(mode));
    }
    void OnUnloaded(Scene& scene) { Witness::Log.push_back("unloaded " + scene.Name()); }
    std::vector<Subscription> _subscriptions;
};

TEST_F(ScenesTest, ASingleLoadGoesInOrder) {
    LoadNow("Garden");
    SceneOperation load = Scenes::Load("House");
    load.HoldActivation();
    EXPECT_EQ(load.Progress(), 0);
    Step(5);
    // Loading stops short at 0.9 while activation is held; the rest comes with the change of
    // scenes.
    EXPECT_EQ(load.Progress(), 0.9f);
    EXPECT_EQ(Scenes::Active().Name(), "Garden") << "held until it is allowed";
    Witness::TakeLog();

    // This only permits the change. The next frame carries it out, so the load isn't done yet.
    load.AllowActivation();
    EXPECT_FALSE(load.IsDone());
    Step();
    EXPECT_TRUE(load.IsDone());
    EXPECT_EQ(load.Progress(), 1);
    // Each root is disabled as a whole before any of it is destroyed, so Roses, below Beds, is
    // disabled before Beds is destroyed. Shy has no "disabled" since it was never enabled. The new
    // scene starts and updates within the same frame.
    EXPECT_THAT(Witness::TakeLog(),
                ElementsAre("Beds disabled", "Roses disabled", "Beds destroyed", "Roses destroyed",
                            "Path disabled", "Path destroyed", "Shy destroyed", "Room created",
                            "Room enabled", "active Garden -> House", "loaded House Single",
                            "unloaded Garden", "Room started", "Room update", "Room late update"));
    EXPECT_EQ(SceneObject::Create("new").GetScene(), &Scenes::Active());
}

TEST_F(ScenesTest, AllAreCreatedBeforeTheFirstIsEnabled) {
    Scenes::Load("Garden");
    Step();
    EXPECT_THAT(Witness::TakeLog(), IsEmpty()) << "a load takes a frame";
    Step();
    auto log = Witness::TakeLog();
    // Keeps the creations and the first three enablings; scene events, starts and updates follow
    // them.
    log.resize(7);
    EXPECT_THAT(log, ElementsAre("Beds created", "Roses created", "Path created", "Shy created",
                                 "Beds enabled", "Roses enabled", "Path enabled"));
    EXPECT_EQ(Scenes::FindComponent<Signpost>()->Goal->Path(), "Beds/Roses");
}

TEST_F(ScenesTest, AnAdditiveSceneTakesOverWhenTheActiveOneLeaves) {
    LoadNow("House");
    LoadNow("Garden", LoadMode::Additive);
    EXPECT_EQ(Scenes::Active().Name(), "House");
    // The keeper begins below Room, which is destroyed with House, so it can only live on if
    // keeping it takes it away from its parent.
    SceneObject& keeper = SceneObject::Create("keeper", Scenes::FindNamed("Room"));
    keeper.KeepAcrossScenes();
    SceneOperation unload = Scenes::Unload(*Scenes::Find("House"));
    EXPECT_NE(Scenes::Find("House"), nullptr) << "not within the call";
    Step();
    EXPECT_TRUE(unload.IsDone());
    auto log = Witness::TakeLog();
    log.resize(4);
    EXPECT_THAT(log,
                ElementsAre("Room disabled", "Room destroyed", "active House -> Garden", "unloaded House"));
    LoadNow("House");
    EXPECT_EQ(Scenes::FindNamed("keeper"), &keeper);
    EXPECT_EQ(Scenes::All().size(), 1);
}

TEST_F(ScenesTest, ObjectsLeaveNothingBehind) {
    LoadNow("House");
    LoadNow("Garden", LoadMode::Additive);
    // Garden's first root makes an object while the single load destroys it, and that object must
    // go as well.
    Scenes::Find("Garden")->Roots()[0]->Add<Litterer>();
    LoadNow("House");
    EXPECT_FALSE(Litterer::Left);

    SceneObject::Create("keeper").Add<Litterer>().Object().KeepAcrossScenes();
    Scenes::Clear();
    EXPECT_FALSE(Litterer::Left);
}

TEST_F(ScenesTest, AFaultySceneLeavesTheOldOneInPlace) {
    LoadNow("House");
    for (const char* name : {"Faulty", "Missing"}) {
        // A coroutine lambda's captures live in the closure, not in the task, so the closure is a
        // variable that lasts until the load is over. Because the task awaits the load, the error
        // comes out of Result and doesn't reach the error sink.
        auto load = [&]() -> Task<> { co_await Scenes::Load(name); };
        Task<> loading = load();
        Step(3);
        EXPECT_THROW(loading.Result(), Exception);
    }
    EXPECT_NE(Scenes::FindNamed("Room"), nullptr);
    Scenes::Load("Missing");
    Step(3);
    EXPECT_EQ(TakeErrors().size(), 1) << "nobody awaited it";
}

TEST_F(ScenesTest, AThousandChangesLeaveNothingBehind) {
    size_t before = 0;
    for (int i = 0; i < 1000; ++i) {
        Scenes::Load(i % 2 ? "House" : "Garden");
        Step(3);
        Instantiate("Window").Destroy();
        Witness::TakeLog();
        // Measured after 100 changes, when lasting caches are filled. Round 99 ends in House as
        // round 999 does, so both measurements see the same scene. Over the 900 rounds between
        // them, 1000 bytes allow little more than one byte a round.
        if (i == 99) before = BytesInUse();
    }
    EXPECT_EQ(Scenes::Active().Name(), "House");
    EXPECT_GT(before, 0);
    EXPECT_LE(BytesInUse(), before + 1000);
}

} // namespace
