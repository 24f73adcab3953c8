/*
 * Tests the scene loader together with the container, whose services live as long as the scope of
 * their scene. The Welcome scene provides AppService for the whole run; Map and Match3 each bring
 * their own Baker and Market. GoTo gives the loader an Initer, which creates a controller when the
 * scene awakes and closes the scope when it ends. Objects are counted, so that the fixture can see
 * whether something outlives its scene. The last tests check routines, repeaters and late updates,
 * partly across a change of scene.
 */
#include "framework/scenes/SceneLoader.h"
#include "framework/commands/WaitLateUpdateCommand.h"
#include "framework/container/DIContainerShell.h"
#include "framework/controllers/CreateControllerCommand.h"
#include "framework/helpers/Repeaters.h"
#include "tests/BytesInUse.h"
#include "tests/framework/LogLines.h"
#include "tests/platform/scene/SceneTest.h"

using namespace Tallow;
using testing::ElementsAre;

namespace {

// Each type passed as T gets a counter of its own, because the static member belongs to the
// instantiation.
template <class T>
struct Counted {
    static inline int alive = 0;
    Counted() { ++alive; }
    ~Counted() { --alive; }
};

struct AppService : Counted<AppService> {};
struct Market;
// Baker and Market need each other. The container must be able to build this circle and also to
// free it, which the counts at the end of each test show.
struct Baker : IDependent, Counted<Baker> {
    Dependency<Market> Place{this};
    Dependency<AppService> App{this};
};
struct Market : IDependent, Counted<Market> {
    Dependency<Baker> Seller{this};
    Dependency<SceneObject> Ground{this};
};

/// In both scenes: needs its services as soon as it is created.
class Villager : public Component, public IDependent {
public:
    Dependency<Market> Place{this};
    // Runs while the scene is still being loaded, so the scope and its builder must be ready
    // before the first component is created.
    void OnCreated() override { DIContainerShell::BuildUp(*this); }
};
REGISTER_COMPONENT(Villager);

struct Cook : BaseController, Counted<Cook> {
    Dependency<Baker> Helper{this};
    void OnInitialize() override { DIContainerShell::BuildUp(*this); }
    void OnStart() override {}
    void OnStop() override {}
    void OnDispose() override { placeAtEnd = Helper->Place->Ground.Get(); } // the scope is already cleared
    static inline SceneObject* placeAtEnd;
};

struct Initer : ISceneIniter, IDependent, Counted<Initer> {
    explicit Initer(SceneType scene) : scene(scene) {}
    void OnAwake() override {
        told += EnumName(scene) + " awake, ";
        root = CreateControllerCommand().Create<Cook>();
        root->Start();
        // Work that goes on when the scene has ended, with what it needs.
        AppScope().Run([](Reference<Baker> baker) -> Task<> {
            // The baker comes as a parameter, which the coroutine keeps in its frame; a capture
            // would be lost with the temporary lambda after the first wait. Five frames are more
            // than the four steps of GoTo, so this work can reach into the next scene.
            for (int i = 0; i < 5; ++i) co_await NextFrame();
            EXPECT_TRUE(baker->Place->Seller);
        }(root->Helper));
    }
    void OnStart() override { told += "start, "; }
    void OnUpdate() override {}
    void OnDestroy() override {
        told += EnumName(scene) + " destroy, ";
        // The scope is cleared before the controller is disposed, so that Cook has to follow its
        // dependencies when the container no longer offers them.
        DIContainerShell::Container().ClearScope(int(scene));
        root->Dispose();
    }
    void OnApplicationFocus(bool focus) override { told += focus ? "focus, " : "no focus, "; }
    BaseController* Controller() override { return root.get(); }

    SceneType scene;
    std::shared_ptr<Cook> root;
    static inline std::string told;
};

struct AppBuilder : IDependenciesBuilder {
    void Build(Container& container) override { container.RegisterSingleton<AppService>(); }
};
struct SceneBuilder : IDependenciesBuilder {
    explicit SceneBuilder(const char* ground) : ground(ground) {}
    void Build(Container& container) override {
        container.RegisterSceneObject<SceneObject>(ground);
        container.RegisterSingleton<Baker>();
        container.RegisterSingleton<Market>();
    }
    // The name of the scene object that Market gets as its ground, "Town" or "Board", by which the
    // tests tell the scenes apart.
    const char* ground;
};

struct SceneLoaderTest : SceneTest {
    SceneLoaderTest() : SceneTest("tests/framework/assets") {
        DIContainerShell::SetBuilder(SceneType::Welcome, std::make_unique<AppBuilder>());
        DIContainerShell::SetBuilder(SceneType::Map, std::make_unique<SceneBuilder>("Town"));
        DIContainerShell::SetBuilder(SceneType::Match3, std::make_unique<SceneBuilder>("Board"));
        Scenes::Load("Welcome");
        Step(3);
        app = DIContainerShell::Container().Resolve<AppService>();
        // Static and therefore shared by all tests, so it is emptied before each.
        Initer::told.clear();
    }
    ~SceneLoaderTest() override {
        Scenes::Clear();
        // Ten frames let the work started in OnAwake run out. Only then are the app's reference
        // and the container dropped, because the count below must find nothing alive.
        Step(10);
        app = nullptr;
        DIContainerShell::Clear();
        // The builders would otherwise stay for the tests that follow.
        for (auto scene : {SceneType::Welcome, SceneType::Map, SceneType::Match3})
            DIContainerShell::SetBuilder(scene, nullptr);
        EXPECT_EQ(AppService::alive + Baker::alive + Market::alive + Cook::alive + Initer::alive, 0);
    }
    static SceneLoader& Loader() { return *SceneLoader::Instance(); }
    static void GoTo(SceneType scene) {
        AppScope().Run(Loader().LoadSceneAsync(scene, std::make_shared<Initer>(scene)));
        Step(4);
        // OnStart waits for the loading screen to close. Without this event an Initer tells only
        // "awake", as the preloading test shows.
        EventsBus::Publish(LoadingScreenEvent{false});
    }
    Reference<AppService> app;
};

} // namespace

TEST_F(SceneLoaderTest, ScopesFollowTheScenes) {
    EXPECT_EQ(Loader().CurrentSceneType, SceneType::Welcome);
    GoTo(SceneType::Map);
    auto& container = DIContainerShell::Container();
    Market* market = container.Resolve<Market>().Get();
    // The component, the controller and the container must all lead to one and the same Market:
    // there is one for each scope.
    EXPECT_EQ(Scenes::FindComponent<Villager>()->Place.Get(), market);
    EXPECT_EQ(market->Ground->Name(), "Town");
    EXPECT_EQ(DIContainerShell::GetMainController<Cook>()->Helper->Place.Get(), market);
    EXPECT_EQ(container.Resolve<AppService>().Get(), app.Get());

    GoTo(SceneType::Match3);
    EXPECT_EQ(container.Resolve<Market>()->Ground->Name(), "Board");
    EXPECT_FALSE(container.IsScopeOpen(int(SceneType::Map)));
    EXPECT_EQ(Loader().PrevSceneType, SceneType::Map);
    // Loading the scene that is already there is a full change too: the old Initer is destroyed
    // before the new one awakes, and a new scope is built.
    GoTo(SceneType::Match3);
    EXPECT_EQ(container.Resolve<Market>()->Ground->Name(), "Board");
    EXPECT_EQ(Initer::told,
              "Map awake, start, Map destroy, Match3 awake, start, Match3 destroy, Match3 awake, start, ");
}

TEST_F(SceneLoaderTest, ATownIsPreloadedBesideTheWelcomeScene) {
    std::string events;
    auto listener = EventsBus::Listen<LoadSceneEvent>([&](const LoadSceneEvent& load) {
        events += EnumName(load.SceneType) + (load.Loaded ? " loaded, " : " loads, ");
    });
    // Loads the town and fills its services, but the current scene stays Welcome and no event is
    // sent. Events and the Initer come only with the switch.
    Task<> preload = Loader().PreloadSceneSilently(SceneType::Map);
    Step(4);
    EXPECT_TRUE(preload.IsDone());
    EXPECT_EQ(Loader().CurrentSceneType, SceneType::Welcome);
    EXPECT_TRUE(Scenes::FindComponent<Villager>()->Place->Ground);
    EXPECT_EQ(events, "");

    Task<> change = Loader().SwitchToPreloadScene(std::make_shared<Initer>(SceneType::Map));
    Step(4);
    EXPECT_TRUE(change.IsDone());
    EXPECT_EQ(Scenes::Active().Name(), "Map");
    EXPECT_EQ(Loader().CurrentSceneType, SceneType::Map);
    EXPECT_EQ(Loader().PreloadSceneType, SceneType::None);
    EXPECT_EQ(events, "None loaded, Map loads, Map loaded, ");
    EXPECT_EQ(Initer::told, "Map awake, ");
    Scenes::SetFocus(false);
    EXPECT_EQ(Initer::told, "Map awake, no focus, ");

    // Nothing is preloaded any more, so the call has to end without an Initer, at the latest after
    // one step.
    Task<> nothing = Loader().SwitchToPreloadScene(nullptr);
    EXPECT_TRUE(nothing.IsDone() || (Step(), nothing.IsDone()));
}

TEST_F(SceneLoaderTest, ALoadEndsAlsoWhenItsIniterFails) {
    struct Broken : Initer {
        void OnAwake() override {
            // The controller and the background work exist before the failure, so the fixture's
            // count also covers what a broken start leaves behind.
            Initer::OnAwake();
            throw Exception("No ground");
        }
        using Initer::Initer;
    };
    bool isLoaded = false;
    auto listener =
        EventsBus::Listen<LoadSceneEvent>([&](const LoadSceneEvent& load) { isLoaded = load.Loaded; });
    AppScope().Run(Loader().LoadSceneAsync(SceneType::Map, std::make_shared<Broken>(SceneType::Map)));
    Step(4);
    // Whoever waits for the end of loading is told of it in spite of the failure, and the error is
    // logged once.
    EXPECT_TRUE(isLoaded);
    EXPECT_THAT(TakeErrors(), ElementsAre(testing::HasSubstr("No ground")));
}

TEST_F(SceneLoaderTest, AThousandChangesOfSceneLeaveNothingBehind) {
    size_t bytes = 0;
    for (int i = 0; i < 1000; ++i) {
        SceneType scene = i % 2 ? SceneType::Map : SceneType::Match3;
        GoTo(scene);
        auto& container = DIContainerShell::Container();
        ASSERT_EQ(container.Resolve<Market>()->Ground->Name(), i % 2 ? "Town" : "Board");
        ASSERT_EQ(container.Resolve<AppService>().Get(), app.Get());
        // Asks for both scenes at once. One of them is open here, and together they must not be.
        ASSERT_FALSE(container.IsScopeOpen(int(SceneType::Map) | int(SceneType::Match3)));
        // The trace and the log would grow with each round and be taken for a leak.
        Initer::told.clear();
        LogLines::Take();
        // Measured after 101 changes, when whatever is set up once is in place. The 899 that
        // follow may add less than 10,000 bytes, so a leak of 12 bytes a change, 10,788 in all,
        // would fail.
        if (i == 100) bytes = BytesInUse();
    }
    EXPECT_LE(Baker::alive, 2); // the last one may still be in use
    EXPECT_EQ(AppService::alive, 1);
    EXPECT_LT(double(BytesInUse()), double(bytes) + 10'000);
}

TEST_F(SceneLoaderTest, ALoadLeavesNobodyWaitingForARoutine) {
    auto& container = DIContainerShell::Container();
    container.RegisterLazyTemplateObject<CoroutineRunner>("CoroutineRunner", "CoroutineRunner", 0);
    auto runner = container.Resolve<CoroutineRunner>();
    std::string told;
    auto say = [&](const char* word) { return [&told, word] { told += word; }; };

    // DoFor speaks at once and again in a later frame, and WaitAndRun speaks at once if its
    // condition already holds, hence "now ready" before any step. The stopped routine never
    // speaks.
    runner->DoFor(say("now "), 0.03f);
    runner->RunNextFrame(say("drawn "));
    runner->WaitAndRun([] { return true; }, say("ready "));
    runner->Stop(runner->DeferredRun(0.01f, say("stopped ")));
    EXPECT_EQ(told, "now ready ");
    Step(3);
    EXPECT_EQ(told, "now ready now drawn ");

    auto forever = [] { return AsTask(Until([] { return false; })); };
    // RunTask returns a task whose result tells whether the work was completed: true for the wait
    // that ends, false for the one that throws, and false for the one cut off by the change of
    // scene.
    auto cut = runner->RunTask(forever()), done = runner->RunTask(AsTask(Seconds(0.01)));
    auto failed = runner->RunTask([]() -> Task<> {
        co_await NextFrame();
        throw Exception("Tripped");
    }());
    Task<> delay = runner->RunTaskDelay(100);
    // Still waiting when the scene changes, and so never heard, even after the twenty steps below.
    runner->DeferredRun(0.1f, say("never "));
    Step(2);
    EXPECT_TRUE(done.Result().Result());
    EXPECT_FALSE(failed.Result().Result());
    EXPECT_EQ(TakeErrors().size(), 1u);
    GoTo(SceneType::Map);
    EXPECT_FALSE(cut.Result().Result());
    // Awaiting code is released by the change instead of hanging for ever.
    EXPECT_TRUE(delay.IsDone());
    Step(20);
    EXPECT_EQ(told, "now ready now drawn ");
    EXPECT_TRUE(runner) << "it survives the change";
}

namespace {

struct Sing : IRepeatingAction {
    static inline std::string song;
    void SetData(std::string value) { word = std::move(value); }
    void Start() override { song += word; }
    void Stop() override { song += "."; }
    std::string word;
};

} // namespace

TEST_F(SceneLoaderTest, ARepeaterWaitsOnePeriodAndEndsWithItsScene) {
    DIContainerShell::Container().RegisterLazyTemplateObject<CoroutineRunner>("CoroutineRunner",
                                                                              "CoroutineRunner", 0);
    auto repeater = RepeaterFactory().Build<Sing, std::string>("la", 15);
    Sing::song.clear();
    repeater->Start();
    FrameLoop::Step(14);
    EXPECT_EQ(Sing::song, "");
    // The clock stands at 22, 30, 38 and 46 s after these steps. A period of 15 s counts from the
    // last singing: the first comes at 22, the next is due at 37 and comes at 38, the third not
    // before 53.
    for (int i = 0; i < 4; ++i) FrameLoop::Step(8);
    EXPECT_EQ(Sing::song, "lala");
    GoTo(SceneType::Map);
    // Longer than a period and yet silent, because the change of scene ended the repetition. Stop
    // still reaches the action and adds the full stop.
    FrameLoop::Step(20);
    repeater->Stop();
    EXPECT_EQ(Sing::song, "lala.");
}

TEST_F(SceneLoaderTest, ALateUpdateIsAwaitedOnlyWhileTheObjectIsThere) {
    SceneObject &active = SceneObject::Create("active"), &asleep = SceneObject::Create("asleep");
    asleep.SetActive(false);
    auto wait = [](SceneObject& object) {
        // The command gets a handle to the object, so it can notice when the object is gone.
        return CommandsExecuter::ExecuteAwaitable<WaitLateUpdateCommand>(Handle<SceneObject>(&object), {});
    };
    Task<> first = wait(active), second = wait(asleep);
    Step();
    EXPECT_TRUE(first.IsDone());
    EXPECT_FALSE(second.IsDone());
    // An inactive object gets no late update, so the second wait would go on. Destroying the
    // object ends it.
    asleep.Destroy();
    Step();
    EXPECT_TRUE(second.IsDone());
}
