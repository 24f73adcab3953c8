#pragma once
#include "engine/model/Enumerations.h"
#include "match3/board/ISlotView.h"
#include "platform/motion/Tween.h"
#include "platform/scene/Singletons.h"

namespace Tallow {

class Text;

/// Moves whatever moves on the board. Its curves are where the game feels good or doesn't; they stand in the level's
/// scene. All motions start at once.
class GameTweenManager : public SingleScript<GameTweenManager> {
public:
    using Callback = std::function<void()>;

    void OnCreated() override { InitInstance(false); }

    void Wait(float seconds, Callback callback);
    Tween AnimateCounter(Text& text, int target);

    void AppearSlotTween(ISlotView& slot, std::function<void(ISlotView&)> callback = {});
    /// The main chip is the one that the player drags: it grows for a moment, the other shrinks.
    void SwitchSlotTween(SceneObject& slot, const glm::vec3& finish, bool isMain, Callback moveCallback = {},
                         Callback scaleCallback = {});
    /// A nudge against a fence.
    void FenceSlotTween(SceneObject& slot, QuillEngine::TouchDirection direction, Callback callback = {});
    void SwitchCellEffectTween(SceneObject& object, const glm::vec3& finish);
    void ConveyorTween(SceneObject& object, const glm::vec3& finish);
    void BoxTween(SceneObject& object, const glm::vec3& finish, Callback callback = {});

    /// Matched chips fly together into a new special one.
    void SpawnSlotEffectTween(SceneObject& object, const glm::vec3& finish);
    void SpawnSlotTween(ISlotView& slot, const glm::vec3& finish, std::function<void(ISlotView&)> callback = {});

    /// One cell of a fall. Successive steps of a chip, counted from 0, are one accelerating motion; the last one lands.
    Tween MoveSlotTween(ISlotView& slot, int step, const glm::vec3& to, Callback finishCallback, bool isLast);
    /// A new chip comes out of nothing while it enters the board.
    void EnterSlotTween(ISlotView& slot);
    /// Half a cell into or out of a portal, `fall` of nine cells after the start.
    Tween SlotPortalTween(SceneObject& slot, float fall, Callback callback = {});
    /// When a fall has come that far, from 0 to 1 for nine cells.
    float GetMoveCurveTime(float fall) const;

    /// The hint: a chip leans towards its partner, again and again.
    void HelpTween(SceneObject& from, const SceneObject& to);
    /// A blast pushes a chip, which comes back. It adds to whatever else moves the chip.
    void ExplosionCrossSlotTween(ISlotView& slot, const glm::vec3& offset, float delay, float duration, bool isDestroyed);
    void ExplosionRainbowCombineSlotTween(ISlotView& slot, const glm::vec3& offset, float delay, float duration);

    /// Something that counts for a goal flies to its icon, and is gone.
    void TrailGoalTarget(SceneObject& object, const glm::vec3& to, float fromScale, Callback callback);

    void Fade(SceneObject& object, float seconds, std::optional<Curve> curve = {}, bool force = false);

private:
    /// A part of the fall as a curve of its own, and its seconds.
    struct FallPart {
        Curve Shape;
        float Seconds = 0;
    };
    FallPart PartOfFall(float from, float to) const;
    const FallPart& StepOfFall(int step);

    Field<Curve> pathCurve{this, "PathCurve", Ease::InQuad}, bounceCurve{this, "BounceCurve"},
        removeAlphaCurve{this, "RemoveAlphaCurve"}, spawnCurve{this, "SpawnCurve"},
        spawnAlphaCurve{this, "SpawnAlphaCurve"}, spawnScaleCurve{this, "SpawnScaleCurve"},
        exploCrossCurve{this, "ExploCrossCurve"}, exploRainbowCombineCurve{this, "ExploRainbowCombineCurve"},
        conveyorCurve{this, "ConveyorCurve"}, fenceCurve{this, "FenceCurve"}, boxCurve{this, "BoxCurve"},
        goalXCurve{this, "GoalXCurve"}, goalYCurve{this, "GoalYCurve"}, goalXCurveScale{this, "GoalXCurveScale"},
        helpCurve{this, "HelpCurve"};
    Field<float> goalStartTime{this, "GoalStartTime", 0.35f}, goalTimePerCell{this, "GoalTimePerCell", 0.03f};

    std::vector<FallPart> _steps; // made at their first use
};

} // namespace Tallow
