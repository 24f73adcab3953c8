/*
 * Plays the shows that raise a building from stage to stage, and checks that they end with the
 * right view and a free town. Raise drives a show frame by frame and reports fireworks;
 * RaiseThroughAllStages then compares the outcome with the same stage put up directly. LookOf
 * turns a building into lines of text for that comparison. Other tests cover the order of the
 * pieces, taps during a show, shows that fail and leaving midway.
 */
#include "tests/app/town/TownTest.h"

#include "platform/graphics/renderers/SpriteRenderer.h"
#include "town/map/effects/SimpleEffects.h"

namespace Tallow {

struct TownBuildingTest : TownTest {
    /// What is shown of a building, in which material, and where unless it moves by itself.
    static std::vector<std::string> LookOf(BuildingType type) {
        std::vector<std::string> look;
        for (const Renderer* shown : The<BuildingsRoot>().GetRoot(type).GetAllInChildren<Renderer>()) {
            const SceneObject& object = shown->Object();
            if (!object.IsActiveInHierarchy()) continue;
            const auto* player = object.GetInParents<ClipPlayer>();
            // What an animation is moving, or what has no sprite renderer, gets an empty place: it
            // is still compared by path and material, but listed at 0, 0, 0 high.
            const bool moves = (player && player->IsPlaying()) || !object.Get<SpriteRenderer>();
            const Rect place = moves ? Rect() : shown->Bounds();
            look.push_back(Format("{0} in {1} at {2}, {3}, {4} high", object.Path(),
                                  shown->Material() ? shown->Material()->Name() : "", std::lround(place.x),
                                  std::lround(place.y), std::lround(place.height)));
        }
        return look;
    }

    /// Plays the whole show in frames of that length, and tells whether there were fireworks.
    bool Raise(BuildingType type, int stage, double frame) {
        Task<> show = WholeTown::Raise(type, stage);
        EXPECT_FALSE(IsTownFree());
        bool hadFireworks = false;
        auto step = [&](double seconds) {
            FrameLoop::Step(seconds);
            // Once seen, fireworks stay noted, even if they are over when the show ends.
            hadFireworks = hadFireworks || Scenes::FindComponent<SaluteEffect>();
        };
        // The show may be done before the town is free, so both are awaited. The limit of 20
        // seconds, 80 frames of 0.25, turns a show that hangs into a failed expectation.
        for (double time = 0; time < 20 && !(show.IsDone() && IsTownFree()); time += frame) step(frame);
        EXPECT_TRUE(IsTownFree());
        // Brings out an exception that ended the show, which would otherwise go unnoticed.
        show.Result();
        for (int rest = 0; rest < 40; ++rest) step(0.25); // until the sky is clear
        return hadFireworks;
    }

    void RaiseThroughAllStages(BuildingType type, double frame) {
        for (int stage = 0; stage <= WholeTown::LastStageOf(type); ++stage) {
            SCOPED_TRACE(Format("{0} {1}", EnumName(type), stage));
            // Stage 0 has to rise without fireworks, the later ones with them.
            EXPECT_EQ(Raise(type, stage, frame), stage > 0);
            // Taken before ShowStage below puts up the view it is compared with.
            const auto raised = LookOf(type);
            WholeTown::ShowStage(type, stage);
            if (stage == 1) // only now has it earned its decorations
                EXPECT_EQ(StageShown(type), "Level_1");
            else
                EXPECT_THAT(raised, testing::ContainerEq(LookOf(type)));
        }
    }
};

TEST_F(TownBuildingTest, EveryBuildingRisesThroughAllItsStagesInLongFrames) {
    OpenTown(1);
    for (BuildingType type : WholeTown::Buildings()) RaiseThroughAllStages(type, 0.25);
}

TEST_F(TownBuildingTest, TheHomeRisesInShortFrames) {
    OpenTown(1);
    RaiseThroughAllStages(BuildingType::Home, 1 / 30.0);
}

TEST_F(TownBuildingTest, PiecesPopUpOneAfterAnotherFromTheFirstOn) {
    OpenTown(1);
    Task<> show = WholeTown::Raise(BuildingType::Gardenbed, 1);
    const SceneObject& stage = AwaitShown("Buildings/Gardenbed/Level_1");
    auto pieces = stage.GetAllInChildren<BouncingLevelUpObject>();
    // Pieces inside a decoration are dropped, leaving the building's own to be checked for order.
    std::erase_if(pieces,
                  [](auto* piece) { return piece->Object().template GetInParents<BaseDecorationView>(); });
    auto isShown = [](auto* piece) { return piece->Object().IsActive(); };
    std::set<ptrdiff_t> counts;
    Await("the show's end", [&] {
        // Holds while the shown pieces all come before the hidden ones: shown, shown, hidden
        // passes, but shown, hidden, shown fails.
        EXPECT_TRUE(std::ranges::is_partitioned(pieces, isShown));
        counts.insert(std::ranges::count_if(pieces, isShown));
        return show.IsDone();
    });
    // Three pieces appearing singly give the counts 0, 1, 2 and 3. One of these may be missed, but
    // not two, so pieces that pop up together in larger groups fail.
    EXPECT_GE(counts.size(), pieces.size());
}

TEST_F(TownBuildingTest, ATapShortensTheFireworksAndNothingBefore) {
    OpenTown(1);
    for (const auto& [stage, isTapped] : {std::pair(1, false), {2, true}}) {
        LookAt(BuildingType::Gardenbed);
        const Task<> show = WholeTown::Raise(BuildingType::Gardenbed, stage);
        const double begin = Clock::Time();
        bool hadFireworks = false;
        Await("the show's end", [&] {
            // Taps from the start, yet fireworks must still be seen below: an early tap may not
            // skip them.
            if (isTapped) TapTheSky();
            hadFireworks = hadFireworks || Scenes::FindComponent<SaluteEffect>();
            return show.IsDone();
        });
        EXPECT_TRUE(hadFireworks);
        // Works both ways: the tapped show must take less than 5 seconds, the untapped one at
        // least 5.
        EXPECT_EQ(Clock::Time() - begin < 5, isTapped);
    }
}

TEST_F(TownBuildingTest, AShowThatFailsStillEndsWithTheFingerOn) {
    UseWellStage(10,
                 R"({"extends": "Map/Pieces/Stage", "children": {"Bare": {"BouncingLevelUpObject": {}}}})");
    OpenTown(1);
    // The piece named Bare is given no sprite, so its show is expected to complain. Raise still
    // requires a free town afterwards.
    Complaints.Expect("Sprite missing on game object: Bare");
    Raise(BuildingType::Well, 10, 0.25);
    EXPECT_EQ(StageShown(BuildingType::Well), "Level_10");

    // No stage 99 was supplied, so the view from the first part has to remain.
    Complaints.Expect("Level_99");
    Raise(BuildingType::Well, 99, 0.25);
    EXPECT_EQ(StageShown(BuildingType::Well), "Level_10");
}

TEST_F(TownBuildingTest, AfterATimelineWithoutSignalsAndBeforeAShaderStageTheFingerComesBack) {
    for (int stage : {20, 21})
        UseWellStage(stage, R"({"extends": "Map/Pieces/TimelineStage",
            "TimelineBuildingLevelView": {"ShowTimeline": {"length": 1}, "HideTimeline": {"length": 1}}})");
    OpenTown(1);
    WholeTown::ShowStage(BuildingType::Well, 20);
    // Stage 21 follows another timeline stage, and stage 2 then follows 21, so a timeline is left
    // for both kinds.
    for (int stage : {21, 2}) {
        Raise(BuildingType::Well, stage, 0.25);
        EXPECT_EQ(StageShown(BuildingType::Well), Format("Level_{0}", stage));
        // A single child means that the former stage is gone, not just covered.
        EXPECT_EQ(The<BuildingsRoot>().GetRoot(BuildingType::Well).Children().size(), 1u);
    }
}

TEST_F(TownBuildingTest, TheTownCanBeLeftInTheMiddleOfAShow) {
    for (double seconds : {0.5, 1.5, 4.0}) {
        OpenTown(1);
        // Handed to the app's scope, so the test doesn't wait for a show that Quit cuts short.
        AppScope().Run(WholeTown::Raise(BuildingType::Home, 1));
        PlayFor(seconds);
        Quit();
    }
}

} // namespace Tallow
