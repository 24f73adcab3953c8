/*
 * Exercises helpers for scene objects, images, animated clips and loaded assets in a test scene
 * that is advanced frame by frame. Results are read from the objects' transforms, from tasks, from
 * the log and from the number of owners a sprite has. The fixture empties the log after the scene
 * is set up, so that the tests see their own lines.
 */
#include "framework/helpers/EngineExtensions.h"
#include "framework/helpers/AssetLoadManager.h"
#include "platform/interface/Image.h"
#include "platform/motion/Animator.h"
#include "tests/framework/LogLines.h"
#include "tests/platform/scene/SceneTest.h"

using namespace Tallow;
using namespace Tallow::EngineExtensions;
using testing::ElementsAre;

namespace {

class EngineExtensionsTest : public SceneTest {
protected:
    EngineExtensionsTest() { LogLines::Take(); }
    static void SetUpTestSuite() { SpriteAtlas::All(); } // those of the game, before the tests' assets count
};

TEST_F(EngineExtensionsTest, PutsCopiesOfTemplatesInPlace) {
    SceneObject& root = SceneObject::Create("root");
    root.SetLocalPosition({5, 0, 0});
    root.SetLocalAngles({0, 0, 90});
    // Place and scale are reset relative to the root, but the angle stays 30 although the root is
    // turned by 90.
    SceneObject& reset = InstantiateFromResources(&root, "Placed");
    EXPECT_EQ(reset.LocalPosition(), glm::vec3(0));
    EXPECT_EQ(reset.LocalScale(), glm::vec3(1));
    EXPECT_NEAR(reset.Angles().z, 30, 1e-4);
    // This variant keeps the template's place in the world: it ends at (1, 2, 0) although the root
    // stands at x = 5.
    SceneObject& kept = InstantiateSavePosition(&root, "Placed");
    EXPECT_EQ(kept.Parent(), &root);
    EXPECT_NEAR(glm::distance(kept.Position(), glm::vec3(1, 2, 0)), 0, 1e-5);

    EXPECT_THROW(InstantiateFromResources(&root, "Missing"), NotFoundError);
    EXPECT_THAT(
        LogLines::Take(),
        ElementsAre(
            "ERROR|EngineExtensions|-|InstantiateFromResources: can't load resources by path Missing"));
    // The template exists but has no such component, so the call fails after the template was
    // found.
    EXPECT_THROW(InstantiateFromResources<Animator>(&root, "Placed"), NotFoundError);
    EXPECT_EQ(root.Children().size(), 2) << "nothing half-made stays behind";
}

TEST_F(EngineExtensionsTest, SizesPictures) {
    auto& panel = SceneObject::Create("panel").Add<RectTransform>();
    panel.SetSize({300, 200});
    auto& image = SceneObject::Create("image", &panel.Object()).Add<Image>();
    image.Rectangle().SetSize({7, 7});
    SetNativeSizeRuntimeByWidth(image, 200);
    EXPECT_EQ(image.Rectangle().Size(), glm::vec2(7)) << "there is no sprite yet";
    auto sprite = std::make_shared<Sprite>();
    // Twice as wide as high: a width of 200 gives a height of 100, and a height of 200 gives a
    // width of 400.
    sprite->rect = {0, 0, 100, 50};
    image.SetSprite(sprite);
    SetNativeSizeRuntimeByWidth(image, 200);
    EXPECT_EQ(image.Rectangle().Size(), glm::vec2(200, 100));
    SetNativeSizeRuntimeByHeight(image, 200);
    EXPECT_EQ(image.Rectangle().Size(), glm::vec2(400, 200));
    image.Object().SetLocalPosition({5, 5, 0});
    // Makes the image fill its parent, hence the panel's 300 by 200, and moves it back to the
    // centre of its place.
    ResetUIStretch(image.Rectangle());
    EXPECT_EQ(image.Rectangle().Size(), glm::vec2(300, 200));
    EXPECT_EQ(image.Object().LocalPosition(), glm::vec3(0));
}

TEST_F(EngineExtensionsTest, ChannelsGoTo256) {
    // Channels are divided by 256, so 255 gives 0.99609375 and 256 is needed for a full 1.
    Color color = GetColor(255, 0, 0, 256);
    EXPECT_EQ(color.r, 0.99609375f);
    EXPECT_EQ(color.a, 1);
    // The rectangle starts at 1 and is 2 wide, so it ends at 3. The z of the point plays no part.
    EXPECT_TRUE(InRect({3, 1, 9}, {1, 1, 2, 2})) << "edges belong to it";
    EXPECT_FALSE(InRect({3.1f, 1, 9}, {1, 1, 2, 2}));
}

// Makes an animator that starts in a state without a clip; its other state moves x from 0 to 30
// within 0.5 s.
Animator& MakeDoor() {
    auto& door = SceneObject::Create("door").Add<Animator>();
    door.SetController(AnimatorController::Read(
        ParseJson(R"({"states": {"Shut": {}, "Open": {"clip": {"x": {"0": 0, "0.5 Linear": 30}}}}})")));
    return door;
}

TEST_F(EngineExtensionsTest, PlaysAClipAndWaits) {
    // Without an animator there is nothing to wait for, so the task is finished from the start.
    EXPECT_TRUE(PlayAwaitable(nullptr, "Open").IsDone());
    Animator& door = MakeDoor();
    EXPECT_TRUE(PlayAwaitable(&door, "Slam").IsDone()) << "a clip that isn't there takes no time";
    Task<> open = PlayAwaitable(&door, "Open");
    // The clip's half second ends between the 29th and the 31st frame.
    Step(29);
    EXPECT_FALSE(open.IsDone());
    Step(2);
    EXPECT_TRUE(open.IsDone());

    std::stop_source stop;
    Task<> stopped = PlayAwaitable(&door, "Open", 0, stop.get_token());
    stop.request_stop();
    Step();
    // A cancelled wait ends quietly: the result can be asked for without an exception.
    EXPECT_NO_THROW(stopped.Result());
}

TEST_F(EngineExtensionsTest, JumpsToEitherEndOfAClip) {
    Animator& door = MakeDoor();
    // The door is still in its first state, which has no clip.
    EXPECT_EQ(ClipLength(door), 0);
    door.Play("Open");
    EXPECT_EQ(ClipLength(door), 0.5f);
    FinishCurrentClip(door);
    EXPECT_EQ(door.Object().LocalPosition().x, 30);
    ResetCurrentClip(door);
    // Frames pass to show that the reset clip stays at its start instead of playing on.
    Step(10);
    EXPECT_EQ(door.Object().LocalPosition().x, 0);
}

TEST_F(EngineExtensionsTest, ASpriteLoadedTwiceIsReleasedOnce) {
    const auto lemon = FindSprite("lemon");
    // Counts the owners before loading, the local pointer among them, so that later counts show
    // what the manager adds.
    const long holders = lemon.use_count();
    AssetLoadManager assets;
    int calls = 0;
    auto count = [&](auto sprite) { calls += sprite == lemon; };
    // The second request starts before the first has ended. Both callbacks get the sprite, but the
    // manager keeps a single reference to it.
    Task<> first = assets.LoadSpriteAsync("lemon", count), second = assets.LoadSpriteAsync("lemon", count);
    Step(2);
    EXPECT_EQ(calls, 2);
    // The tasks are dropped before counting, so that nothing they may still hold is included.
    first = {}, second = {};
    EXPECT_EQ(lemon.use_count(), holders + 1);
    assets.ReleaseSprite("lemon");
    EXPECT_EQ(lemon.use_count(), holders);
}

TEST_F(EngineExtensionsTest, LogsWhatCantBeLoaded) {
    AssetLoadManager assets;
    SceneObject& parent = SceneObject::Create("parent");
    int calls = 0;
    Task<> sprite = assets.LoadSpriteAsync("nowhere", [&](auto) { ++calls; });
    // An empty reference is an error of the caller and is thrown from the task, while an unknown
    // key is logged and its task ends normally.
    Task<> reference = assets.LoadSpriteAsync(AssetReference{});
    Task<> made = assets.InstantiateAsync("Placed", &parent, [&](SceneObject& object) {
        ++calls;
        // The object is released inside the callback that receives it. Releasing null is allowed
        // and logged as False.
        assets.ReleaseInstance(&object);
        assets.ReleaseInstance(nullptr);
    });
    Task<> missing = assets.InstantiateAsync("Missing", &parent);
    Step(2);
    sprite.Result();
    EXPECT_THROW(reference.Result(), ArgumentError);
    // The one call comes from the template that was made; the missing sprite never reaches its
    // callback.
    EXPECT_EQ(calls, 1);
    // Releasing a key that was never loaded adds no line to the log.
    assets.ReleaseSprite("nowhere");
    EXPECT_THAT(
        LogLines::Take(),
        ElementsAre("INFO |AssetLoadManager|-|LoadSpriteAsync key: nowhere",
                    "INFO |AssetLoadManager|-|LoadSpriteAsync ref",
                    "WARN |Graphics|-|Sprite not found nowhere",
                    "ERROR|AssetLoadManager|-|Status Failed with exception There is no sprite nowhere",
                    "INFO |AssetLoadManager|-|ReleaseInstance released the object: True",
                    "INFO |AssetLoadManager|-|ReleaseInstance released the object: False",
                    "ERROR|AssetLoadManager|-|Status Failed with exception There is no asset "
                    "templates/Missing.json"));
}

} // namespace
