/*
 * Checks the land round the buildings in the running town: placeholders, the wood's locker,
 * sounds, trees, drawing depth, amulets and light rays. The tests open the town at a level, move
 * the camera or publish a building event, let time pass and then read the scene's own components.
 * Tests that sweep over many objects first make sure that enough of them were found, as an empty
 * list would pass unnoticed. Those that go through several levels quit at the end of each pass, so
 * that the next one restores the town afresh.
 */
#include "data/resources/DecorSkinsContainer.h"
#include "economy/town/StartBundleBox.h"
#include "platform/graphics/renderers/MeshRenderer.h"
#include "platform/interface/Collider.h"
#include "tests/app/PlayTest.h"
#include "tests/driver/WholeTown.h"
#include "toolkit/audio/AudioPlayerUtils.h"
#include "town/amulets/AmuletViews.h"
#include "town/map/environment/EnvironmentController.h"
#include "town/map/land/GroundShapes.h"
#include "town/map/land/Planting.h"

namespace Tallow {
namespace {

class ValleyTest : public PlayTest {
protected:
    SceneObject& Land(std::string_view path) { return *The<EnvironmentController>().Object().Find(path); }
    // The mixer's own figure goes through Normalize, so that the tests can compare plain shares
    // such as 0.7.
    float VolumeOf(const char* group) {
        return AudioPlayerUtils::Normalize(The<AudioPlayer>().GetVolume(group));
    }

    /// For each stage whether something of its placeholder stands: "-x" for the second alone.
    std::string Overgrown(BuildingType building) {
        std::string marks;
        // A stage without a placeholder gives '-', and one running renderer is enough for an 'x'.
        // The position in the text is the stage's index.
        for (const auto& placeholder : The<EnvironmentController>().GetEnvironmentObjects(building))
            marks +=
                placeholder && std::ranges::any_of(placeholder->Objects(), &Renderer::IsRunning) ? 'x' : '-';
        return marks;
    }
};

TEST_F(ValleyTest, PlaceholdersGiveWayToTheBuildings) {
    OpenTown(1);
    EXPECT_EQ(Overgrown(BuildingType::Gardenbed), "-xxxx");
    EXPECT_EQ(Overgrown(BuildingType::Livestock), "xxx");

    EventsBus::Publish(BuildingBuildEvent{BuildingType::Livestock, 0});
    // The fade ends between 1.9 and 2.2 seconds after the event, and until then the placeholder
    // still counts as standing.
    PlayFor(1.9);
    EXPECT_EQ(Overgrown(BuildingType::Livestock), "xxx");
    PlayFor(0.3);
    EXPECT_EQ(Overgrown(BuildingType::Livestock), "-xx");
    // Stage 7 lies beyond the three placeholders, so all that are left have to go. The first is
    // already gone, and the check straight after the event would show an 'x' if the new fade
    // brought it back.
    EventsBus::Publish(BuildingBuildEvent{BuildingType::Livestock, 7});
    EXPECT_EQ(Overgrown(BuildingType::Livestock), "-xx") << "what has faded stays away";
    PlayFor(2.2);
    EXPECT_EQ(Overgrown(BuildingType::Livestock), "---");

    // The silent event clears stages 0 to 2 at once, with no time played between it and the check.
    EventsBus::Publish(BuildingSilentBuildEvent{BuildingType::Gardenbed, 2});
    EXPECT_EQ(Overgrown(BuildingType::Gardenbed), "---xx");
}

TEST_F(ValleyTest, TheWoodIsClosedThenWorkedAtThenOpen) {
    for (auto [level, isClosed, isWorkedAt] :
         {std::tuple{13, true, false}, {15, false, true}, {17, false, false}}) {
        SCOPED_TRACE(level);
        OpenTown(level);
        EXPECT_EQ(The<LockersContainer>().Get(BuildingType::Forest).IsRunning(), isClosed);
        EXPECT_EQ(The<LockerAreaViewsContainer>().FirstOrDefault() != nullptr, isWorkedAt);
        EXPECT_EQ(Overgrown(BuildingType::Livestock)[0] == 'x', level < 17);
        if (level < 17) {
            const glm::vec2 place = Land("Lockers/Forest").Position();
            // The camera moves first, because the tap needs the place's point on the screen as it
            // is then seen.
            LookAt(place);
            TapAt(PointOfPlace(place));
            Await("the tooltip", [&] { return Reads("The wood gives way at level 17"); });
        }
        Quit();
    }
}

TEST_F(ValleyTest, TheMillsCandleBurnsWhileTheStoryHasOne) {
    // The levels stand in pairs at the edges: 20 is dark and 21 burns, 59 burns and 60 is dark.
    // The later ones show that the candle is lit again at 63, out at 80 and lit once more at 101.
    for (auto [level, burns] :
         {std::pair(20, false), {21, true}, {59, true}, {60, false}, {63, true}, {80, false}, {101, true}}) {
        OpenTown(level);
        const SceneObject& window = WholeTown::StageOf(BuildingType::Mill).Object();
        // A switched-off parent counts too, so the flame may be put out at any height above this
        // object.
        EXPECT_EQ(window.Find("candlelight/motion")->IsActiveInHierarchy(), burns) << level;
        Quit();
    }
}

TEST_F(ValleyTest, WaterIsHeardOnlyWhileItIsInView) {
    OpenTown(1);
    // The silent place stands between the two with water, so the river has to fade out and come
    // back, not just rise once. Three seconds let the volumes settle before they are compared.
    for (auto [place, river, waterfall] :
         {std::tuple{glm::vec2(1300, -800), 0.7f, 0.f}, {{-1500, 0}, 0, 0}, {{1700, 1200}, 1, 1}}) {
        LookAt(place);
        PlayFor(3);
        EXPECT_NEAR(VolumeOf(MixerNames::River), river, 0.01);
        EXPECT_NEAR(VolumeOf(MixerNames::Waterfall), waterfall, 0.01);
    }
    LookAt({0, 0}, 1000);
    PlayFor(0.1);
    EXPECT_NEAR(VolumeOf(MixerNames::CameraDistance), 0.534, 0.01);
}

TEST_F(ValleyTest, AShareOfTheTreesInViewSways) {
    OpenTown(1);
    const auto trees = Land("Trees").GetAllInChildren<AnimatedTree>();
    for (glm::vec2 place : {glm::vec2(-1200, -600), glm::vec2(1900, 600)}) {
        LookAt(place, 700);
        PlayFor(2);
        const auto swaying = std::ranges::count_if(trees, &AnimatedTree::IsSwaying);
        EXPECT_GT(swaying, 1);
        // The half is rounded down: with 9 trees in view at most 4 may sway. As at least 2 must,
        // the places have to show 4 trees or more.
        EXPECT_LE(swaying, std::ranges::count_if(trees, &AnimatedTree::InCameraView) / 2);
        for (const AnimatedTree* tree : trees) {
            const Renderer& renderer = *tree->Object().Get<Renderer>();
            // A tree holds a material exactly while it sways and is visible; one that stands still
            // or is out of view must have given it back.
            EXPECT_EQ(renderer.Material() != nullptr, tree->IsSwaying() && renderer.IsVisible());
        }
    }
}

TEST_F(ValleyTest, NoTreeStandsOnARoadOrInTheWater) {
    OpenTown(1);
    const auto trees = Land("Trees").GetAllInChildren<SpriteRenderer>();
    // With no trees the loops below would compare nothing and pass.
    ASSERT_GT(trees.size(), 300u);
    for (const char* kind : {"Ways", "Water"})
        for (Clearing* clearing : Land(kind).GetAllInChildren<Clearing>())
            for (const SpriteRenderer* tree : trees)
                EXPECT_FALSE(clearing->Covers(tree->Object().Position(), -30))
                    << tree->Object().Path() << " on " << clearing->Object().Path();
}

TEST_F(ValleyTest, WhatStandsInTheTownIsCoveredOnlyByWhatStandsBeforeIt) {
    constexpr float DeepestHouse = 2; // from its walls, which sort it, to its lowest corner
    for (const int level : {10, 60}) {
        OpenTown(level);
        // The bundle's objects are put into their idle state, and a frame is played so that the
        // pieces are measured at rest.
        The<StartBundleObjectsMapContainer>().Get().SetIdleState();
        PlayFrame();
        size_t count = 0;
        for (const SceneObject* root : Scenes::Active().Roots())
            for (const Renderer* piece : root->GetAllInChildren<Renderer>()) {
                // Depth can settle the rank only among pieces that share order and layer, so
                // pieces with another order or layer are passed over, as are those that are
                // switched off.
                if (!piece->IsRunning() || piece->SortingOrder() != 0) continue;
                if (piece->SortingLayer().Name() != "Default") continue;
                // The picture's lower edge, scaled by 0.01, is the measure for its depth: an edge
                // at y 500 gives a foot of 5, and z must stay below 7.
                const float foot = piece->Bounds().y * 0.01f;
                EXPECT_LT(piece->Object().Position().z, foot + DeepestHouse) << piece->Object().Path();
                ++count;
            }
        EXPECT_GT(count, 300u);
        Quit();
    }
}

TEST_F(ValleyTest, NoAmuletHidesADecorationWhateverItWears) {
    OpenTown(60);
    WholeTown::Build();
    auto& decorations = The<DecorationController>();
    const auto amulets = Scenes::FindComponents<BaseAmuletView>();
    ASSERT_EQ(amulets.size(), 5u);
    const auto expectInSight = [&](const DecorationData& decoration) {
        // Each picture is sampled at 20 by 20 points, and an amulet may cover a tenth of the 400,
        // that is 40. The limit holds for one amulet over one piece, not for all amulets together.
        constexpr int Steps = 20, Brushed = Steps * Steps / 10; // its corners are empty
        for (const auto* piece :
             decorations.GetView(decoration).Object().GetAllInChildren<SpriteRenderer>()) {
            if (!piece->IsRunning() || piece->SortingOrder() != 0) continue;
            const Rect picture = piece->Bounds();
            for (const BaseAmuletView* amulet : amulets) {
                int covered = 0;
                for (int i = 0; i < Steps * Steps; ++i) {
                    // The index becomes a column and a row, and the half moves the point to the
                    // middle of its cell: 21 is column 1, row 1, at 0.075 of the width and height.
                    // No point falls on the picture's edge.
                    const glm::vec2 share = (glm::vec2(i % Steps, i / Steps) + 0.5f) / float(Steps);
                    const glm::vec2 point = picture.Min() + share * picture.Size();
                    covered += amulet->Object().Get<Collider>()->Contains({point, 0});
                }
                EXPECT_LE(covered, Brushed) << amulet->Object().Name() << " and " << piece->Object().Path();
            }
        }
    };
    for (BuildingType building : WholeTown::Buildings())
        for (const auto* root : WholeTown::StageOf(building).Object().GetAllInChildren<DecorationRoot>()) {
            const DecorationData decoration{building, root->Index};
            expectInSight(decoration);
            // A decoration without skins gives null here and is checked in its first look alone.
            if (const auto* skins = DecorSkinsContainer::Instance()->GetDecorSkinsByKey(decoration.GetKey()))
                for (const auto& [skin, price] : *skins) {
                    // The skin changes without a transition, so the check on the next line already
                    // sees the new pieces.
                    decorations.ChangeSkinImmediate(decoration, skin, false, false);
                    expectInSight(decoration);
                }
        }
}

TEST_F(ValleyTest, TheRingsOfAGroundLieOutsideItEitherWayRound) {
    OpenTown(1);
    // The same four corners are given in both directions, and then a single point, which is too
    // little for a curve.
    for (const char* anchors : {"[[100, 0], [0, 100], [-100, 0], [0, -100]]",
                                "[[100, 0], [0, -100], [-100, 0], [0, 100]]", "[[1, 1]]"}) {
        SceneObject& object = SceneObject::Create("Ground");
        auto& editor = object.Add<CurveEditor>();
        editor.FindField("Anchors")->Read(ParseJson(anchors));
        editor.FindField("Closed")->Read(true);
        // Bound by reference while still empty, so that it shows the mesh which exists once
        // GroundShape is added. The curve's fields are filled before that, as the shape is made
        // from them.
        const auto& mesh = object.Add<MeshRenderer>().Mesh();
        object.Add<GroundShape>();
        ASSERT_EQ(mesh != nullptr, editor.Inited());
        if (!mesh) continue;
        // That makes 294 indices, or 98 triangles: 18 fill an outline of 20 points, and 12 indices
        // for each point make two rings of quads round it.
        EXPECT_EQ(mesh->triangles.size(), 3u * 18 + 12 * 20);
        // Distance from the middle grows as uv.x falls: 100 at 1, 160 at 0.5 and 220 at 0. Rings
        // laid inwards would come out below 100. The tolerance of 3 allows for a curve that is not
        // quite a circle.
        for (const Vertex& vertex : mesh->vertices)
            EXPECT_NEAR(glm::length(vertex.position), 100 + 120 * (1 - vertex.uv.x), 3);
    }
}

TEST_F(ValleyTest, ATappedTreeRustlesAndStandsStillAgain) {
    OpenTown(11);
    SceneObject& tree = *Land("Trees/Home cherry").Children()[1];
    const glm::vec2 crown = tree.Get<Renderer>()->Bounds().Center();
    LookAt(crown);
    TapAt(PointOfPlace(crown));
    PlayFor(0.1);
    EXPECT_NE(tree.LocalAngles().z, 0);
    EXPECT_TRUE(Scenes::FindComponent<BaseSimpleEffect>());
    PlayFor(3);
    // The angle must be exactly zero, so that no small tilt is left over after a rustle.
    EXPECT_EQ(tree.LocalAngles().z, 0);
    EXPECT_FALSE(Scenes::FindComponent<BaseSimpleEffect>());
}

TEST_F(ValleyTest, TheRaysGoOutAtNight) {
    OpenTown(1);
    auto& rays = The<LightRaysEffectController>();
    const auto& particles = *rays.Object().Get<ParticleSystem>();
    EXPECT_TRUE(particles.IsPlaying());
    const Task<> night = rays.StopAwaitable();
    Await("the rays to fade", [&] { return night.IsDone(); });
    EXPECT_EQ(particles.Material()->GetFloat("_Transparency"), 0);
    // A restart after the stop must not bring the rays back.
    rays.Restart();
    EXPECT_FALSE(particles.IsPlaying());
}

} // namespace
} // namespace Tallow
