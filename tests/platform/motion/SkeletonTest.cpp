/*
 * Builds skeletons from rig texts, plays clips on them and reads the resulting pose. A rig holds
 * bones, slots, skins and clips; a skeleton owns a track that moves its pose, and the helpers turn
 * that pose into bone places and picture names. The last case renders a walking figure and
 * compares its steps by pixels.
 */
#include "platform/motion/Skeleton.h"

#include "platform/graphics/Camera.h"
#include "platform/graphics/textures/RenderTexture.h"
#include "tests/platform/graphics/GraphicsTest.h"

namespace Tallow {
namespace {

// At rest the hook is at (0, 5) + 2 * (10, 0) = (20, 5), since the arm's scale applies to what
// hangs on it. The hook bone brings slot 0 through its sprite, and the lamp is slot 1.
constexpr auto Crane = R"({
    "bones": {
        "hook": {"on": "arm", "position": [10, 0], "sprite": "hook"}, // hangs on a bone further down
        "arm": {"position": [0, 5], "scale": 2},
    },
    "slots": {"lamp": {"on": "arm", "sprite": "lamp off", "color": "#ff0000"}},
    "skins": {"default": {"hook": "iron hook"}, "gold": {"lamp on": "gold lamp"}},
    "clips": {
        "lift": {"arm: rotation": {"0": 0, "1 Linear": 90}, "lamp: sprite": {"0.5": "lamp on"}, "lamp: alpha": {"0": 0.5}},
        "turn": {"arm: rotation": {"0": 180}, "hook: x": {"0": 0, "2 Linear": 20}},
    }})";

struct SkeletonTest : SceneTest {
    SkeletonTest() : SceneTest("assets") {}

    Skeleton& Build(std::string_view text = Crane) {
        auto& skeleton = SceneObject::Create("Crane").Add<Skeleton>();
        skeleton.SetRig(Rig::Read(ParseJson(text)));
        return skeleton;
    }
    // Bones and places share one index, and column 3 of a place is its translation. The name has
    // to exist, or the index runs past the end.
    static glm::vec2 PlaceOf(const Skeleton& skeleton, std::string_view name) {
        const auto& bones = skeleton.Rig()->Bones();
        auto bone = std::ranges::find(bones, name, &Rig::Bone::Name);
        return glm::vec2(skeleton.Rig()->PlacesOf(skeleton.Pose())[size_t(bone - bones.begin())][3]);
    }
    // The pose stores the slot's own sprite name, which the skin then replaces, such as "hook" by
    // "iron hook".
    static std::string PictureOf(const Skeleton& skeleton, size_t slot, const char* skin = "default") {
        return skeleton.Rig()->Dressed(skeleton.Pose().Slots[slot].first, skin);
    }
    static void ExpectNear(glm::vec2 place, glm::vec2 expected) {
        EXPECT_NEAR(place.x, expected.x, 1e-3);
        EXPECT_NEAR(place.y, expected.y, 1e-3);
    }
};

TEST_F(SkeletonTest, ARigAndItsClipsExtendOthers) {
    Skeleton& raccoon = Build(R"({
        "extends": "raccoon", "mix": 0.5,
        "bones": {"wand": {"position": [1, 2]}},
        "clips": {
            "right": {"wand: x": 10, "wand: y": 10},
            "up": {"wand: y": 20, "length": 3},
            "both": {"extends": ["right", "up"]},
            "left": {"extends": "both", "wand: x": -10},
        }})");
    EXPECT_GT(raccoon.ClipDuration("walk"), 0);
    EXPECT_EQ(raccoon.Rig()->Mix(), 0.5f);
    // The length of 3 reaches "left" through "both" from "up".
    EXPECT_EQ(raccoon.SetClip("left", false)->Duration, 3);
    // Clip values add to the bone's own position (1, 2). "left" replaces x by -10 and inherits y
    // 20, giving (-9, 22), without any step in between.
    ExpectNear(PlaceOf(raccoon, "wand"), {-9, 22});
    // Overriding only the tail's rotation has to leave its inherited position alone. A clip that
    // extends its own name takes the one from the extended rig; with no such rig it is a ring and
    // throws, as the last check shows.
    Skeleton& painted = Build(R"({
        "extends": "raccoon", "bones": {"tail": {"rotation": 9}}, "dyes": {"#ff0000": ["tail"]},
        "clips": {"walk": {"extends": "walk", "tail: x": 7}}})");
    EXPECT_EQ(painted.ClipDuration("walk"), raccoon.ClipDuration("walk"));
    const auto placeIn = [](const Skeleton& figure) {
        return std::ranges::find(figure.Rig()->Bones(), "tail", &Rig::Bone::Name)->Place;
    };
    EXPECT_EQ(placeIn(painted).Rotation, 9);
    EXPECT_EQ(placeIn(painted).Position, placeIn(raccoon).Position);
    EXPECT_EQ(painted.Rig()->Slots()[0].Color, Color(1, 0, 0));
    EXPECT_EQ(PictureOf(painted, 0), PictureOf(raccoon, 0));
    EXPECT_THROW(Build(R"({"bones": {"a": {}}, "clips": {"loop": {"extends": "loop"}}})"), JsonError);
}

TEST_F(SkeletonTest, ClipsMoveBonesFromWhereTheyWereDrawn) {
    Skeleton& crane = Build();
    ExpectNear(PlaceOf(crane, "hook"), {20, 5});
    EXPECT_EQ(PictureOf(crane, 0), "iron hook");

    SkeletonTrack* track = crane.SetClip("lift", false);
    EXPECT_FLOAT_EQ(track->Duration, 1);
    // The first sprite key is at 0.5, so at time 0 the lamp still has its own picture. The alpha
    // key replaces only the alpha of the red.
    EXPECT_EQ(PictureOf(crane, 1), "lamp off");
    EXPECT_EQ(crane.Pose().Slots[1].second, Color(1, 0, 0, 0.5f));
    Step(60);
    // The arm has turned by 90 degrees, so the hook's offset (20, 0) becomes (0, 20) above y 5.
    // Without looping the clip then stays at its end.
    ExpectNear(PlaceOf(crane, "hook"), {0, 25});
    EXPECT_EQ(PictureOf(crane, 1, "gold"), "gold lamp");
    Step(60);
    ExpectNear(PlaceOf(crane, "hook"), {0, 25});

    crane.SetTimeScale(0.5f);
    crane.SetClip("lift", true);
    // At half speed 180 frames are 1.5 seconds of the clip, which loops to 0.5. The arm is then at
    // 45 degrees.
    Step(60 + 120);
    EXPECT_NEAR(crane.Track()->Time, 0.5f, 1e-3);
    float h = 20 * std::sqrt(0.5f);
    ExpectNear(PlaceOf(crane, "hook"), {h, 5 + h});

    // Clearing drops the track but keeps the last pose; going back to the rest pose takes a call
    // of its own.
    crane.Clear();
    Step(10);
    EXPECT_EQ(crane.Track(), nullptr);
    ExpectNear(PlaceOf(crane, "hook"), {h, 5 + h});
    crane.SetToSetupPose();
    ExpectNear(PlaceOf(crane, "hook"), {20, 5});

    EXPECT_EQ(crane.SetClip("dance", true), nullptr);
    EXPECT_FLOAT_EQ(crane.ClipDuration("turn"), 2);
    EXPECT_FLOAT_EQ(crane.ClipDuration("dance"), 0);
}

TEST_F(SkeletonTest, OneClipPassesIntoTheNext) {
    // The mix time is put in front of the clips by replacing text.
    Skeleton& crane = Build(Replace(Crane, "\"clips\"", "\"mix\": 0.5, \"clips\""));
    crane.SetClip("lift", false)->Time = 1;
    crane.SetClip("turn", false);
    // The new clip starts with no weight, so the old pose still shows. After 15 frames, half of
    // the 0.5 seconds, the rotation is halfway between 90 and 180.
    ExpectNear(PlaceOf(crane, "hook"), {0, 25});
    Step(15);
    // Bone 0 is the arm although the text lists the hook first: a bone comes after the one it
    // hangs on.
    EXPECT_NEAR(crane.Pose().Bones[0].Rotation, 135, 0.1);
    crane.Track()->Time = 2; // is to be seen at once
    // Time 2 is past the mix, so "turn" has full weight: x is 10 + 20 = 30, doubled by the arm and
    // turned by 180 degrees to -60.
    ExpectNear(PlaceOf(crane, "hook"), {-60, 5});
}

TEST_F(SkeletonTest, BeginsWithItsAuthoredClip) {
    Skeleton& crane = Build();
    crane.FindField("Clip")->Read("turn");
    crane.SetSkin("gold");
    crane.SetLoopsAtStart(false);
    // The clip name, skin and looping are set beforehand because the rebuild is what starts the
    // authored clip with them.
    crane.Rebuild();
    EXPECT_EQ(crane.ClipName(), "turn");
    EXPECT_FALSE(crane.Track()->IsLooping);
}

TEST_F(SkeletonTest, FaultsInATextNameTheirPlace) {
    std::pair<const char*, const char*> cases[] = {
        {R"({"bones": {"a": {"on": "b"}}})", "bones.a: There is no bone b"},
        {R"({"bones": {"a": {"on": "b"}, "b": {"on": "a"}}})",
         "bones.a: The bones hang on each other in a ring"},
        {R"({"bones": {"a": {}}, "clips": {"c": {"b: x": 1}}})", "clips.c.b: x: There is no bone b"},
        {R"({"bones": {"a": {}}, "clips": {"c": {"a: sprite": "s"}}})",
         "clips.c.a: sprite: There is no slot a"},
        {R"({"bones": {"a": {}}, "clips": {"c": {"a: width": 1}}})",
         "clips.c.a: width: Rigs have no such property"},
    };
    for (auto [text, message] : cases) try {
            Rig::Read(ParseJson(text));
            // Reached only if reading did not throw, so a text that is wrongly accepted fails too.
            ADD_FAILURE() << text;
        } catch (const JsonError& error) {
            EXPECT_EQ(error.Message(), message);
        }
}

struct FigureTest : GraphicsTest {};

/// A figure of the game walks past, one picture a step.
TEST_F(FigureTest, Walks) {
    constexpr int Steps = 8, Width = 200, Height = 300;
    auto& figure = SceneObject::Create("Raccoon").Add<Skeleton>();
    figure.SetRig(Rig::Load("raccoon"));
    figure.SetClip("walk", true);
    auto& camera = SceneObject::Create("Camera").Add<Camera>();
    camera.Object().SetPosition({0, 130, -10});
    // Half the height in units makes one unit one pixel, so each figure fits a cell 200 wide. The
    // first stands at x -700, the middle of its cell.
    camera.SetOrthographicSize(Height / 2);
    camera.SetBackground(Color::Parse("#a5e1f7"));
    camera.SetTarget(std::make_shared<RenderTexture>(glm::ivec2(Steps * Width, Height)));
    // The camera draws only when Render is called, once for each step.
    camera.SetEnabled(false);
    for (int i = 0; i < Steps; ++i) {
        figure.Object().SetPosition({Width * (i + 0.5f - Steps / 2.f), 0, 0});
        // Clearing only before the first picture keeps the earlier steps in the strip.
        camera.SetClearing(i == 0 ? ClearMode::Color : ClearMode::Nothing);
        camera.Render();
        figure.Advance(figure.Track()->Duration / Steps);
    }
    Picture strip = camera.Target()->Read();
    Save(strip, "walk");

    // Red boots, near the ground in every step, and each time elsewhere.
    std::set<std::vector<bool>> seen;
    for (int i = 0; i < Steps; ++i) {
        // Pixels are taken in the same order within each cell, so two masks are equal only if the
        // boots have the same place and shape. The set then has to keep all eight.
        std::vector<bool> boots;
        for (int y = Height - 60; y < Height; ++y)
            for (int x = i * Width; x < (i + 1) * Width; ++x) {
                Color32 pixel = strip.At(x, y);
                boots.push_back(pixel.r > 150 && pixel.g < 110 && pixel.b < 110);
            }
        EXPECT_GT(std::ranges::count(boots, true), 500) << "step " << i;
        seen.insert(std::move(boots));
    }
    EXPECT_EQ(seen.size(), size_t(Steps));
}

} // namespace
} // namespace Tallow
