/*
 * Builds the authored templates by their paths, drives them through the view interfaces that a
 * level uses, and lets frames pass by hand. What is checked is that a view's ending comes within a
 * fixed time: its task is done, its object is gone or its effect has reported completion. The
 * loops build a fresh object for each combination and destroy it before the next, so that no round
 * sees leftovers of another. The log counts as a result too: errors are taken at the end and may
 * only be of the expected kind.
 */
#include "engine/factories/CellFactory.h"
#include "framework/container/DIContainerShell.h"
#include "match3/board/cells/BaseCellView.h"
#include "match3/board/motion/EffectsManager.h"
#include "match3/board/slots/BaseSlotView.h"
#include "tests/framework/LogLines.h"
#include "tests/platform/scene/SceneTest.h"
#include "toolkit/skeletons/SkeletonAnimationPlayOnceCommand.h"

namespace Tallow {
namespace {

using namespace testing;

/// The authored chips, cells and effects of the game. Whoever plays a level waits for their ends.
class BoardTemplatesTest : public SceneTest {
protected:
    // The container is shared by the whole process, so what is registered here must be cleared
    // again by the destructor, or it would reach into the next test.
    BoardTemplatesTest() {
        Files::SetAssetFolders(_folders);
        DIContainerShell::Container()
            .RegisterType<ISkeletonAnimationPlayOnceCommand, SkeletonAnimationPlayOnceCommand>();
    }
    ~BoardTemplatesTest() override { DIContainerShell::Clear(); }
};

TEST_F(BoardTemplatesTest, EveryChipEndsWhateverHitsIt) {
    using enum RemoveSources;
    // Thirteen templates with four sources each, the first of which is no source, make 52 rounds.
    for (const char* path : {"Ordinary", "Worm", "Nut", "Teacup", "Rainbow", "Box", "Chick", "Apple",
                             "Items/Egg", "Cross/Petard", "Cross/Bomb", "Cross/Dynamite", "Cross/Barrel"})
        for (std::optional<RemoveSources> source :
             {std::optional<RemoveSources>(), {Petard}, {RainbowCombine}, {Pig}}) {
            SceneObject& object = Instantiate(std::string("Match3/Slots/") + path);
            auto& view = *object.Get<BaseSlotView>();
            Step(2);
            view.SetTrigger(AnimatorTriggerTypes::Help); // in the middle of something else
            Step(2);
            // The chip is still busy with the Help trigger from two frames ago. Disappear has to
            // break into that, and the Sway that follows must not replace the ending.
            Task<> end = view.Disappear(source, false);
            view.SetTrigger(AnimatorTriggerTypes::Sway); // a blast nearby doesn't hold it up
            // The limit is tight on purpose of the check: a task that needs more than 0.35 seconds
            // fails here, even if it would end later.
            FrameLoop::StepFor(0.35f);
            EXPECT_TRUE(end.IsDone()) << path << ", source " << (source ? EnumName(*source) : "none");
            object.DestroyNow();
        }
    // Each also accepts an empty list, so errors about sounds are allowed but not demanded. Any
    // other error fails.
    EXPECT_THAT(TakeErrors(), Each(HasSubstr("No sound"))); // no player of sounds is there
}

TEST_F(BoardTemplatesTest, AChipOutOfIceIsAsLargeAsBefore) {
    auto& view = *Instantiate("Match3/Slots/Ordinary").Get<BaseIcedSlotView>();
    view.SetIceLayer(1);
    // A chip in ice is drawn smaller, so the size has to be put back when the ice goes.
    EXPECT_LT(view.Transform().LocalScale().x, 1);
    Task<> hit = view.Disappear({}, false);
    FrameLoop::StepFor(0.5f);
    EXPECT_TRUE(hit.IsDone());
    // The hit costs the ice and not the chip: its own layer is still 1. The scale is compared
    // exactly, so the animation must end on 1 and not merely near it.
    EXPECT_EQ(view.Layer(), 1);
    EXPECT_EQ(view.Transform().LocalScale(), glm::vec3(1));
}

TEST_F(BoardTemplatesTest, AChickHopsOutUnlessAGoalTakesIt) {
    for (bool withGoal : {false, true}) {
        SceneObject& board = SceneObject::Create("Board");
        auto& crate = *Instantiate("Match3/Slots/Chick", &board).Get<BaseSlotView>();
        Task<> hit = crate.Disappear({}, withGoal);
        // The crate goes while its hit may still be playing. The chick must therefore hang on the
        // board and not on the crate, or it would go with it.
        crate.Destroy();
        Step(2);
        // Without a goal the chick is found beside the vanished crate; with a goal there is none.
        // Either way the board is empty 1.1 seconds later.
        EXPECT_EQ(board.Find("Chick") != nullptr, !withGoal);
        FrameLoop::StepFor(1.1f);
        EXPECT_THAT(board.Children(), IsEmpty());
        board.DestroyNow();
    }
    EXPECT_THAT(TakeErrors(), Each(HasSubstr("No sound")));
}

TEST_F(BoardTemplatesTest, EveryLayerGoesWhenItIsHit) {
    using enum CellType;
    // For these types the list of layers below is empty, so they get no round at all.
    const std::set staying{AppleRoad,      AppleGirl,    AppleTree, Conveyor,
                           WaterGenerator, BoxGenerator, Stove,     Flowerbed};
    for (auto [type, isLayered] : QuillEngine::CellRegistrations)
        for (int layer : staying.contains(type) ? std::vector<int>() : std::vector{1, 2})
            for (RemoveSource source : EnumValues<RemoveSource>()) {
                auto& cell = *Instantiate("Match3/Cells/Normal").Get<NormalCellView>();
                SceneObject& object = Instantiate("Match3/Cells/" + EnumName(type));
                // The handle turns false when the view is destroyed, which the check below relies
                // on. A plain pointer would dangle there.
                Handle<BaseCellView> view = object.Get<BaseCellView>();
                // Layers and mice are asked for as interfaces, and a template without them gives
                // null and is left as it is. It still runs twice, once for each layer number.
                if (auto* layered = object.Get<IViewWithLayers>()) layered->SetLayer(layer);
                if (auto* mouse = object.Get<IMouseCell>()) mouse->SetType(QuillEngine::MouseTypes::Bottom);
                cell.AddChild(*view, CompositeCellPositionState::Front, true);
                cell.Activate(true);
                Step(2);
                cell.Explosion();
                cell.DestroyChild(source, false);
                // The cell lets go of its child at once, though the child's picture may stay for
                // up to a second more.
                EXPECT_FALSE(cell.HasChild());
                FrameLoop::StepFor(1); // one that has just come up finishes that first
                EXPECT_FALSE(view) << EnumName(type) << " with " << layer << " layers";
                // The view being gone isn't enough: pieces that it has hung on the cell must have
                // gone too.
                EXPECT_THAT(cell.Object().Children(), IsEmpty())
                    << EnumName(type) << " leaves something behind";
                cell.Object().DestroyNow();
            }
    EXPECT_THAT(TakeErrors(), Each(HasSubstr("No sound")));
}

TEST_F(BoardTemplatesTest, APigCanBeCaughtAtAnyMomentOfItsComingUp) {
    // Throws away what was logged before, so that the check at the end speaks of the pigs alone.
    LogLines::Take();
    // Each round catches the pig one frame later, from 1 to 59, so that a moment which works only
    // by luck is found.
    for (int frames = 1; frames < 60; ++frames) {
        auto& cell = *Instantiate("Match3/Cells/Normal").Get<NormalCellView>();
        auto& pig = *Instantiate("Match3/Cells/Pig").Get<BaseCellView>();
        cell.AddChild(pig, CompositeCellPositionState::Front, true);
        Step(frames);
        cell.DestroyChild(RemoveSource::Directly, true);
        Step();
        // The cell goes one frame after the pig was caught, so an ending that still plays loses
        // its cell and must bear that without a line in the log.
        cell.Object().DestroyNow();
    }
    EXPECT_THAT(LogLines::Take(), IsEmpty());
    EXPECT_THAT(TakeErrors(), Each(HasSubstr("No sound")));
}

TEST_F(BoardTemplatesTest, EveryEffectEndsAndIsUsedAgain) {
    for (EffectsType type : EnumValues<EffectsType>()) {
        if (type == EffectsType::None) continue;
        AnimatedEffectController* effect = EffectsManager::PlayEffect(type, glm::vec3(0));
        // Must be an ASSERT, because the effect is dereferenced just below.
        ASSERT_TRUE(effect) << EnumName(type);
        bool hasEnded = false;
        // The subscription has to be kept while the frames pass. It is declared after the flag
        // that its callback writes to, and so goes before it.
        Subscription end =
            effect->AnimationComplete.Subscribe([&](AnimatedEffectController&) { hasEnded = true; });
        FrameLoop::StepFor(type == EffectsType::RainbowRayHit ? 4.2f : 2.2f);
        EXPECT_TRUE(hasEnded) << EnumName(type);
        // The same pointer comes back, so an effect that has ended is free for the next call and
        // no second one is made.
        EXPECT_EQ(EffectsManager::PlayEffect(type, glm::vec3(0)), effect) << EnumName(type);
    }
    EXPECT_THAT(TakeErrors(), Each(HasSubstr("Localizations"))); // nor are texts
}

} // namespace
} // namespace Tallow
