/*
 * Puts the container through registration, resolving, circular injection, scopes and scene
 * objects. Left and Right depend on each other, and Right also needs a lamp named "night", so a
 * missing lamp or a cleared scope shows up through them. Left counts its living instances in a
 * static, which lets a test prove that a released circle is really gone.
 */
#include "framework/container/Container.h"
#include "tests/platform/scene/SceneTest.h"

using namespace Tallow;

namespace {

// Light gives 0 here and 5 in Lamp, so the number tells which class was made. It stays concrete
// because a later test registers ILamp as its own implementation.
struct ILamp {
    virtual ~ILamp() = default;
    virtual int Light() const { return 0; }
};
struct Lamp : ILamp {
    int Light() const override { return 5; }
};

struct Right;
struct Left : IDependent {
    static inline int alive = 0;
    Left() { ++alive; }
    ~Left() override { --alive; }
    void OnInjected() override { ++injections; }
    Dependency<Right> Other{this};
    int injections = 0;
};
struct Right : IDependent {
    Dependency<Left> Other{this};
    Dependency<ILamp> Light{this, "night"};
};

struct Settings {
    int Speed = 1;
};
BOOST_DESCRIBE_STRUCT(Settings, (), (Speed))

std::string MessageOf(const std::function<void()>& function) {
    try {
        function();
    } catch (const ContainerException& error) {
        return error.Message();
    }
    return "";
}

} // namespace

TEST(Container, HandsOutByTypeAndName) {
    Container container;
    container.RegisterSingleton<ILamp, Lamp>("night");
    container.RegisterType<ILamp>([] { return std::make_shared<Lamp>(); }, "");
    EXPECT_EQ(container.Resolve<ILamp>("night")->Light(), 5);
    EXPECT_EQ(container.Resolve<ILamp>("night").Get(), container.Resolve<ILamp>("night").Get());
    // Both handles are kept while they are compared; if the first object were freed, the second
    // could land at its address.
    auto one = container.Resolve<ILamp>(""), two = container.Resolve<ILamp>("");
    EXPECT_NE(one.Get(), two.Get());
    EXPECT_THAT(MessageOf([&] { container.Resolve<ILamp>(); }),
                testing::MatchesRegex("Can't resolve type .*::ILamp"));
    EXPECT_THAT(MessageOf([&] { container.Resolve<ILamp>("day"); }),
                testing::MatchesRegex("Can't resolve type .*::ILamp registered with name \"day\""));
    EXPECT_FALSE(container.TryResolve<ILamp>());
}

TEST(Container, FillsInDependenciesThatGoInACircle) {
    Container container;
    container.RegisterSingleton<Left>();
    container.RegisterSingleton<Right>();
    // What is missing is the lamp inside Right, but the message names the property of the class
    // that was asked for. The one missing lamp makes two faults, and registering it clears both.
    EXPECT_THAT(MessageOf([&] { container.Resolve<Left>(); }),
                testing::MatchesRegex("Can't resolve property \"Right\" of class \".*::Left\""));
    EXPECT_EQ(container.FindFaults().size(), 2u);
    container.RegisterSingleton<ILamp, Lamp>("night");
    EXPECT_THAT(container.FindFaults(), testing::IsEmpty());
    auto left = container.Resolve<Left>();
    EXPECT_EQ(left->Other->Other.Get(), left.Get());
    EXPECT_EQ(left->Other->Light->Light(), 5);
    container.Resolve<Left>();
    EXPECT_EQ(left->injections, 1);
    EXPECT_THROW(*Left().Other, ContainerException);

    // Left and Right refer to each other, and alive is shared by the whole process. The pair is
    // let go here so that the count of 0 in the next test can hold.
    left = nullptr;
    container.ClearScope(0);
    container.ReleaseUnused();
}

TEST(Container, AClearedScopeEndsWhenNobodyUsesItAnyMore) {
    Container container;
    container.RegisterSingleton<ILamp, Lamp>("night");
    auto build = [&] {
        container.RegisterSingleton<Left>();
        container.RegisterSingleton<Right>();
    };
    container.OpenScope(4, build);
    EXPECT_TRUE(container.IsScopeOpen(4) && container.IsScopeOpen(0) && !container.IsScopeOpen(6));
    auto user = std::make_unique<Right>(); // as a controller that is disposed after the scope was cleared
    container.BuildUp(*user);

    container.ClearScope(4);
    container.ReleaseUnused();
    EXPECT_FALSE(container.IsScopeOpen(4));
    EXPECT_FALSE(container.TryResolve<Left>());
    EXPECT_TRUE(container.TryResolve<ILamp>("night"));
    EXPECT_EQ(user->Other->Other->Light->Light(), 5) << "all that it holds is still complete";
    // With the user gone, nothing outside holds the circle, so ReleaseUnused has to free Left
    // although Right still refers to it.
    user.reset();
    container.ReleaseUnused();
    EXPECT_EQ(Left::alive, 0);
}

TEST(Container, AServiceOfTheWholeGameIsNotPiledUpByTheScopesThatNameIt) {
    Container container;
    auto lasting = std::make_shared<Right>();
    for (int scene = 0; scene < 3; ++scene) {
        container.OpenScope(2, [&] { container.RegisterSingletonDependentInstance<Right>(lasting); });
        container.ClearScope(2);
        container.ReleaseUnused();
    }
    // One owner is lasting itself and one more may remain; a share kept for each of the three
    // scopes would make 4.
    EXPECT_EQ(lasting.use_count(), 2);
}

TEST(Container, AScopeThatFailsToOpenLeavesNothingBehind) {
    Container container;
    container.RegisterSingleton<ILamp, Lamp>();
    auto before = container.Resolve<ILamp>();
    EXPECT_THROW(container.OpenScope(2,
                                     [&] {
                                         // Stands in for the outer ILamp until the last
                                         // registration throws. The checks below expect the
                                         // earlier registrations to be undone and the old lamp to
                                         // answer again.
                                         container.RegisterSingleton<ILamp>();
                                         container.RegisterSingleton<Left>();
                                         container.RegisterSceneObject<SceneObject>("Nowhere");
                                     }),
                 ContainerException);
    EXPECT_FALSE(container.IsScopeOpen(2));
    EXPECT_FALSE(container.TryResolve<Left>());
    EXPECT_EQ(container.Resolve<ILamp>().Get(), before.Get());
}

struct ContainerInScene : SceneTest {
    ContainerInScene() : SceneTest("tests/framework/assets") {}
};

TEST_F(ContainerInScene, FindsObjectsAndMakesThemFromTemplates) {
    Container container;
    SceneObject& root = SceneObject::Create("Screen");
    root.SetTag("RootObject");
    SceneObject::Create("First", &root);
    container.RegisterLazyTemplateObject<SceneObject>("Screen/Fader", "Fader", 0);
    // Registering makes nothing yet, so First is still the only child. Resolving creates the fader
    // at index 0, before First; once it is destroyed, the next Resolve makes another.
    EXPECT_EQ(root.Children().size(), 1u);
    Reference<SceneObject> fader = container.Resolve<SceneObject>();
    EXPECT_EQ(fader->Path(), "Screen/Fader");
    EXPECT_EQ(fader->SiblingIndex(), 0);
    EXPECT_EQ(container.Resolve<SceneObject>().Get(), fader.Get());
    fader->DestroyNow();
    EXPECT_FALSE(fader);
    EXPECT_TRUE(container.Resolve<SceneObject>());

    EXPECT_EQ(MessageOf([&] { container.RegisterSceneObject<SceneObject>("Screen/None"); }),
              "Can't find game object \"Screen/None\"");
    container.RegisterSettingsAsset<Settings>("settings/Speed");
    // The default is 1, so the 7 has to come from the asset.
    EXPECT_EQ(container.Resolve<Settings>()->Speed, 7);
}
