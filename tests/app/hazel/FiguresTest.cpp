/*
 * Drives the walking, standing and flying pieces of the town with small templates written into the
 * tests. Each template is registered, the town is opened and the template instantiated, and then
 * the test plays a measured time and looks at places, clips and scales. The expected numbers
 * follow from the delays, positions and speeds given in the templates, so a change to one means
 * working out the other again.
 */
#include "tests/app/PlayTest.h"
#include "toolkit/flights/PickUpItemViews.h"
#include "toolkit/flights/PickUpers.h"
#include "toolkit/skeletons/PathWalkers.h"
#include "toolkit/skeletons/SkeletonPlayerObjects.h"
#include "town/map/buildings/ReplacableLevelObjects.h"

namespace Tallow {
namespace {

struct FiguresTest : PlayTest {
    /// Templates are read once for all tests: each takes a name of its own.
    SceneObject& Make(const std::string& name, std::string_view text) {
        UseAsset("templates/" + name + ".json", text);
        OpenTown(1);
        return Instantiate(name);
    }
};

TEST_F(FiguresTest, AWalkerFinishesHisLapAndOneWhoGoesNowhereDoesNotHang) {
    // The figure starts at A and covers 100 units a second: B after 1 second, half a second of
    // rest there, C after 2.5 seconds. Figure itself has no key, it is the one being moved.
    SceneObject& yard = Make("WalkersYard", R"({
        "AnimationPathObject": { "Keys": [
            { "AnimationClipName": "idle", "MoveToTransform": "A", "InversedX": true, "SortingOrder": 3 },
            { "AnimationClipName": "walking", "MoveToTransform": "B", "Delay": 0.5 },
            { "AnimationClipName": "carrying", "MoveToTransform": "C", "Delay": 9 }] },
        "children": {
            "A": { "position": [100, 0], "AnimationPathObject": { "Keys": [{ "AnimationClipName": "idle", "MoveToTransform": "." }] } },
            "B": { "position": [200, 0] }, "C": { "position": [200, 100] }, "Figure": { "extends": "Hazel/Figure" } } })");
    SceneObject& figure = *yard.Find("Figure");
    const AnimationWalkerData data{&figure, figure.Get<Skeleton>(), 100, true};
    AnimationPathWalker walker(*yard.Get<AnimationPathObject>(), data);
    walker.Start();
    PlayFor(0.5);
    EXPECT_NEAR(figure.LocalPosition().x, 150, 5);
    // Asking to stop lets the lap end first. At 0.5 + 1.8 = 2.3 seconds he is still on his way to
    // C, and 0.5 more is enough to arrive but not to sit out C's delay of 9.
    const Task<> stop = walker.StopAsync();
    PlayFor(1.8);
    EXPECT_TRUE(walker.IsWalking());
    Await("the lap's end", [&] { return stop.IsDone(); }, 0.5);
    EXPECT_EQ(figure.LocalPosition(), glm::vec3(200, 100, 0));
    // The order comes from the first key. The later keys name none, so it has to stay.
    EXPECT_EQ(figure.Get<Skeleton>()->SortingOrder(), 3);

    // A's only key leads to A itself, so a lap takes no time. A walker that went round without
    // waiting for a frame would never let PlayFor return.
    AnimationPathWalker idler(*yard.Find("A")->Get<AnimationPathObject>(), data);
    idler.Start();
    PlayFor(0.1);
    EXPECT_TRUE(idler.IsWalking());
}

TEST_F(FiguresTest, APieceStandsAtItsLevels) {
    SceneObject& stage = Make("PieceOfLevels", R"({ "children": { "Piece": {
        "SpriteRenderer": {}, "SpriterRendererSpriteChanger": {},
        "ReplacableLevelObject": { "SpriteChanger": ".", "FromLevel": 2, "ToLevel": 4, "LevelStates": [
            { "SpriteName": "money", "Position": [5, 6, 0], "XFlip": true }, { "Disabled": true }, { "SpriteName": "money" }] } } } })");
    // LevelStates are counted from FromLevel: level 2 takes the first, 3 the disabled one, 4 the
    // last. Levels 1 and 5 lie outside the range and hide the piece, which gives "-2-4-".
    auto& piece = *stage.Find("Piece")->Get<IReplacableLevelObject>();
    piece.Init();
    std::string shown;
    for (int level = 1; level <= 5; ++level) {
        piece.InitState(level);
        piece.UpdateState();
        shown += piece.Object().IsActive() ? std::to_string(level) : "-";
    }
    EXPECT_EQ(shown, "-2-4-");
    // The piece was last hidden at level 5, so going back to 2 must wake it and set place and flip
    // again.
    piece.InitState(2);
    piece.UpdateState();
    EXPECT_EQ(piece.Object().LocalPosition(), glm::vec3(5, 6, 0));
    EXPECT_TRUE(piece.Object().Get<SpriteRenderer>()->FlipX());
}

TEST_F(FiguresTest, PlayersRestOutOfView) {
    SceneObject& pair = Make("FiguresInView", R"({ "VisibleObjectsListener": {}, "children": {
        "Round": { "extends": "Hazel/Figure", "SkeletonSequencePlayer": { "Skeleton": ".", "Clips": [{ "Name": "walking" }, { "Name": "feeding" }] } },
        "Seldom": { "extends": "Hazel/Figure", "RandomIntervalSkeletonLoop": { "Skeleton": ".", "Clip": "walking", "FirstDelay": [0.5, 0.5], "Delay": [1, 1] } } } })");
    Skeleton &round = *pair.Find("Round")->Get<Skeleton>(), &seldom = *pair.Find("Seldom")->Get<Skeleton>();
    PlayFor(1.2);
    EXPECT_NE(round.ClipName(), "feeding");
    // Had the clip started after its first delay of 0.5, its track would stand at 0.7 by now. 0.79
    // or more means that the old track has run on undisturbed.
    EXPECT_GE(seldom.Track()->Time, 0.79f);
    pair.Get<VisibleObjectsListener>()->OnVisible(true);
    PlayFor(1);
    EXPECT_EQ(round.ClipName(), "feeding");
    // The first delay counts from the moment of coming into view: 1 second less 0.5 leaves 0.5 on
    // the track.
    EXPECT_NEAR(seldom.Track()->Time, 0.5, 0.1);
}

TEST_F(FiguresTest, ABonusFliesFromTheWorldByItsRestToItsGoal) {
    OpenTown(1);
    SceneObject &rest = Find("GoldPanel"), &goal = Find("PlayM3Button");
    auto& view = The<PickUpItemViewsContainer>().Get(Find("SafeArea"), FindSprite("icon_gift"));
    view.Show();
    const auto isAt = [&](SceneObject& place) {
        return glm::length(glm::vec2(view.Object().Position() - place.Position())) < 1;
    };
    PlayFor(1);
    // The bonus starts at Hazel, grows to 1.5 at the resting place and shrinks to nothing at the
    // goal. Each stage gets 0.6 seconds, slightly more than the 0.5 passed here, and the second is
    // begun only after the first is done.
    GeneratedBonusPickUper flight(Find("Hazel"), goal.Position(), 0.5f, {&view.Object(), &rest, 1.5f});
    const Task<> first = flight.FirstPickUpStageAwaitable();
    PlayFor(0.6);
    EXPECT_TRUE(first.IsDone() && isAt(rest));
    EXPECT_FLOAT_EQ(view.Object().LocalScale().x, 1.5f);
    const Task<> second = flight.PickUpAwaitable();
    PlayFor(0.6);
    EXPECT_TRUE(second.IsDone() && isAt(goal));
    EXPECT_NEAR(view.Object().LocalScale().x, 0, 0.001);
}

} // namespace
} // namespace Tallow
