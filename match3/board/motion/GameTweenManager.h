#pragma once
#include "engine/model/Enumerations.h"
#include "match3/board/motion/CurveExtention.h"
#include "match3/board/slots/ISlotView.h"
#include "platform/motion/Tween.h"
#include "platform/scene/Singletons.h"
#include "platform/scene/Template.h"

namespace Tallow {

class SpriteRenderer;
class Text;

struct HoneyAnimationData {
    TemplateOf<SceneObject> Template;
    Curve ScaleCurve, MoveCurve, AlphaCurve;
    float TimeFromCenter = 0.8f, TimePerCell = 0.03f, FromScale = 1, ToScale = 0.3f, FromAlpha = 1,
          ToAlpha = 1;
};
BOOST_DESCRIBE_STRUCT(HoneyAnimationData, (),
                      (Template, ScaleCurve, MoveCurve, AlphaCurve, TimeFromCenter, TimePerCell, FromScale,
                       ToScale, FromAlpha, ToAlpha))

/// The flight of one bee.
struct BeeMoveData {
    Curve MoveXCurve, MoveYCurve;
    float TimeFromCenter = 0.8f, TimePerCell = 0.03f;
};
BOOST_DESCRIBE_STRUCT(BeeMoveData, (), (MoveXCurve, MoveYCurve, TimeFromCenter, TimePerCell))

struct BeeAnimationData {
    TemplateOf<SceneObject> Template;
    Curve ScaleCurve;
    float FromScale = 0.5f, ToScale = 1;
    std::vector<BeeMoveData> BeeData; // taken in turn
};
BOOST_DESCRIBE_STRUCT(BeeAnimationData, (), (Template, ScaleCurve, FromScale, ToScale, BeeData))

/// Moves whatever moves on the board. Its curves are where the game feels good or doesn't; they stand in the
/// level's scene. All motions start at once.
class GameTweenManager : public SingleScript<GameTweenManager> {
public:
    using Callback = std::function<void()>;

    void OnCreated() override { InitInstance(false); }

    void Wait(float seconds, Callback callback);
    Tween AnimateCounter(Text& text, int target);

    void AppearSlotTween(ISlotView& slot, std::function<void(ISlotView&)> callback = {});
    /// The main chip is the one that the player drags: it grows for a moment, the other shrinks.
    Tween SwitchSlotTween(SceneObject& slot, const glm::vec3& finish, bool isMain, Callback moveCallback = {},
                          Callback scaleCallback = {});
    /// A nudge against a fence.
    Tween FenceSlotTween(SceneObject& slot, QuillEngine::TouchDirection direction, Callback callback = {});
    void SwitchCellEffectTween(SceneObject& object, const glm::vec3& finish);
    void ConveyorTween(SceneObject& object, const glm::vec3& finish);
    /// A chip leaves the end of a belt by one offset and shrinks away, and grows as it comes in at the belt's
    /// start by the other.
    void ConveyorBoundaryTween(SceneObject& object, const glm::vec3& finish, const glm::vec3& leaving,
                               const glm::vec3& entering);
    Tween BoxTween(SceneObject& object, const glm::vec3& finish);

    /// Matched chips fly together into a new special one.
    void SpawnSlotEffectTween(SceneObject& object, const glm::vec3& finish);
    void SpawnSlotTween(ISlotView& slot, const glm::vec3& finish,
                        std::function<void(ISlotView&)> callback = {});

    /// One cell of a fall. Successive steps of a chip, counted from 0, are one accelerating motion; the last
    /// one lands.
    Tween MoveSlotTween(ISlotView& slot, int step, const glm::vec3& to, Callback finishCallback, bool isLast);
    /// A new chip grows out of the board's edge during its first step.
    void EnterSlotTween(ISlotView& slot);
    /// Half a cell into or out of a portal, `fall` of nine cells after the start.
    Tween SlotPortalTween(SceneObject& slot, float fall, Callback callback = {});

    /// The hint: a chip leans towards its partner, again and again.
    void HelpTween(SceneObject& from, const SceneObject& to);
    /// A blast pushes a chip, which comes back. It adds to whatever else moves the chip.
    void ExplosionCrossSlotTween(ISlotView& slot, const glm::vec3& offset, float delay, float duration,
                                 bool isDestroyed);
    void ExplosionRainbowCombineSlotTween(ISlotView& slot, const glm::vec3& offset, float delay,
                                          float duration);

    /// Something that counts for a goal flies to its icon, and is gone.
    void TrailGoalTarget(SceneObject& object, const glm::vec3& to, float fromScale, Callback callback);

    void TrailAppleTarget(SceneObject& object, const glm::vec3& to, Callback callback);

    /// The figure of a bonus comes in, crosses the board through the waypoints, goes out, and is gone.
    Sequence MoveByPath(SceneObject& figure, QuillEngine::BonusType type, float seconds,
                        std::span<const glm::vec3> waypoints, std::function<void(int)> waypointCallback,
                        Callback hideCallback, Callback finishCallback);
    /// The picture of a comb is taken from its cell and flies to its goal. `indexDiff`: columns from the
    /// middle; `scale`: of the board in the interface.
    Task<> RemoveHoney(glm::vec3 from, glm::vec3 to, int indexDiff, SpriteRenderer& comb, float scale = 1);
    /// A bee flies from the bonus button to its cell, and is gone.
    void MoveBee(const glm::vec3& to, int indexDiff, int beeIndex, std::function<void(int)> callback);

    /// A sprite fades away, or, with `force`, is gone at once; `Appear` brings it back.
    void Fade(SceneObject& object, float seconds, std::optional<Curve> curve = {}, bool force = false);
    void Appear(SceneObject& object, float seconds, std::optional<Curve> curve = {}, bool force = false);

    /// How long a chip takes for the first part of a fall of nine cells.
    float GetMoveCurveTime(float fall) const { return PartOfFall(fall).Time * FallTime; }
    /// Eases a motion as that part.
    void UpdatePathCurve(Tween& tween, float fall) const { tween.SetEase(PartOfFall(fall).Shape); }

private:
    static const float FallTime;
    const CurveExtention::PartCurve& StepOfFall(int step);
    CurveExtention::PartCurve PartOfFall(float fall) const {
        return CurveExtention::GetPartCurve(pathCurve, 0, fall);
    }

    Field<HoneyAnimationData> honeyConfig{this, "HoneyConfig"};
    Field<BeeAnimationData> beeConfig{this, "BeeConfig"};
    Field<Handle<SceneObject>> bonusTransform{this, "BonusTransform", Optional};
    Field<Curve> appleGirlSlotMoveCurve{this, "AppleGirlSlotMoveCurve", Ease::InOutQuad};
    Field<float> appleGirlSlotMoveTime{this, "AppleGirlSlotMoveTime", 0.5f};
    Field<Curve> pathCurve{this, "PathCurve", Ease::InQuad}, bounceCurve{this, "BounceCurve"},
        removeAlphaCurve{this, "RemoveAlphaCurve"}, spawnCurve{this, "SpawnCurve"},
        spawnAlphaCurve{this, "SpawnAlphaCurve"}, spawnScaleCurve{this, "SpawnScaleCurve"},
        exploCrossCurve{this, "ExploCrossCurve"}, exploRainbowCombineCurve{this, "ExploRainbowCombineCurve"},
        conveyorCurve{this, "ConveyorCurve"}, fenceCurve{this, "FenceCurve"}, boxCurve{this, "BoxCurve"},
        goalXCurve{this, "GoalXCurve"}, goalYCurve{this, "GoalYCurve"},
        goalXCurveScale{this, "GoalXCurveScale"}, helpCurve{this, "HelpCurve"};
    Field<float> goalStartTime{this, "GoalStartTime", 0.35f}, goalTimePerCell{this, "GoalTimePerCell", 0.03f};

    std::vector<CurveExtention::PartCurve> _steps; // made at their first use
};

} // namespace Tallow
