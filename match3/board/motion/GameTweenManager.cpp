/*
 * Starts the motions of chips, belts, boxes, goals and hints, with curves from its fields and
 * times mostly from the board's settings. A fall is one curve over CellsOfFall cells: single
 * steps, portal halves and the times given to callers are all cut from it, so that they fit
 * together. The methods return at once and report through callbacks or the tween they give back;
 * several of them hold their chip by a handle, since it may be gone before the motion ends.
 */
#include "match3/board/motion/GameTweenManager.h"

#include "match3/board/AnimatorNames.h"
#include "match3/board/BaseAnimationView.h"
#include "match3/board/GameM3Settings.h"
#include "platform/core/Text.h"
#include "platform/graphics/renderers/SpriteRenderer.h"
#include "platform/interface/Text.h"

#include <cmath>

namespace Tallow {

REGISTER_COMPONENT(GameTweenManager);

using namespace GameM3Settings;

// A whole fall lasts as long as the same cells at steady speed; the curve only shares that time
// out unevenly.
const float GameTweenManager::FallTime = CellsOfFall * OneCellMovingTime;

void GameTweenManager::Wait(float seconds, Callback callback) {
    Sequence sequence;
    sequence.AppendInterval(seconds).AppendCallback(std::move(callback));
    sequence.SetTarget(*this);
}

Tween GameTweenManager::AnimateCounter(Text& text, int target) {
    // The handle is tested at each value, so a text that goes away during the count is left alone.
    auto show = [shown = Handle(&text)](float value) {
        if (shown) shown->SetValue(std::to_string(int(std::round(value))));
    };
    // Counts from the number that the text shows now, so it must hold one: from "12" to a target
    // of 15, say.
    return Tween::Value(float(ParseInt(text.Value())), float(target), AddMovesAnimationTime, show)
        .SetTarget(text);
}

void GameTweenManager::AppearSlotTween(ISlotView& slot, std::function<void(ISlotView&)> callback) {
    SceneObject& object = slot.Transform();
    // Sets the start itself, so the chip grows from a hundredth to full size whatever scale it had
    // before.
    object.SetLocalScale(glm::vec3(0.01f));
    Tween scale = Tween::Scale(object, glm::vec3(1), AppearSlotsTime);
    if (callback) scale.OnEnd([slot = Handle(&slot), callback] { callback(*slot); });
    if (auto* picture = object.GetInChildren<SpriteRenderer>())
        Tween::Fade(*picture, 1, AppearSlotsTime).SetEase(removeAlphaCurve);
}

Tween GameTweenManager::SwitchSlotTween(SceneObject& slot, const glm::vec3& finish, bool isMain,
                                        Callback moveCallback, Callback scaleCallback) {
    float grow = isMain ? SwitchSlotsDeltaScale : -SwitchSlotsDeltaScale;
    glm::vec3 pulse(grow, grow, 0);
    Sequence sequence;
    // The second half takes off what the first has added, so the chip ends at the scale it came
    // with.
    sequence.Append(Tween::ScaleBy(slot, pulse, SwitchingSlotsTime / 2))
        .Append(Tween::ScaleBy(slot, -pulse, SwitchingSlotsTime / 2));
    sequence.OnEnd(std::move(scaleCallback));
    // Runs beside the pulse and lasts as long as its two halves together. Both callbacks therefore
    // come at the end of the switch; don't build on their order.
    return Tween::LocalMove(slot, finish, SwitchingSlotsTime).OnEnd(std::move(moveCallback));
}

Tween GameTweenManager::FenceSlotTween(SceneObject& slot, QuillEngine::TouchDirection direction,
                                       Callback callback) {
    // The direction's number is the index, so this order must match the enumeration: 0 is up, 1
    // right, 2 down, 3 left.
    constexpr glm::vec3 Directions[] = {{0, 1, 0}, {1, 0, 0}, {0, -1, 0}, {-1, 0, 0}};
    return Tween::MoveBy(slot, Directions[int(direction)] * FenceStrength, FenceTime / 2)
        .SetEase(fenceCurve)
        .OnEnd(std::move(callback));
}

void GameTweenManager::SwitchCellEffectTween(SceneObject& object, const glm::vec3& finish) {
    Tween::LocalMove(object, finish, SwitchingSlotsEffectTime);
}

void GameTweenManager::ConveyorTween(SceneObject& object, const glm::vec3& finish) {
    Tween::LocalMove(object, finish, ConveyorTime).SetEase(conveyorCurve);
}

void GameTweenManager::ConveyorBoundaryTween(SceneObject& object, const glm::vec3& finish,
                                             const glm::vec3& leaving, const glm::vec3& entering) {
    // Place and size follow one curve: as far as the chip moves, it gives way, and stays within its cell.
    auto slide = [&object, curve = *conveyorCurve](const glm::vec3& to, const glm::vec3& size) {
        Tween::Scale(object, size, ConveyorTime / 2).SetEase(curve);
        return Tween::LocalMove(object, to, ConveyorTime / 2).SetEase(curve);
    };
    // Read before the first slide shrinks the chip, so that the second can bring it back to the
    // same size.
    const glm::vec3 size = object.LocalScale(); // less in ice
    // With a chip at x = 5, leaving and entering both 0.5 and finish at 0, it slides to 5.5, jumps
    // to -0.5 while tiny, and slides to 0.
    slide(object.LocalPosition() + leaving, {0.01f, 0.01f, 1}).OnEnd([=, &object] {
        object.SetLocalPosition(finish - entering);
        slide(finish, size);
    });
}

Tween GameTweenManager::BoxTween(SceneObject& object, const glm::vec3& finish) {
    return Tween::LocalMove(object, finish, BoxTime).SetEase(boxCurve);
}

void GameTweenManager::SpawnSlotEffectTween(SceneObject& object, const glm::vec3& finish) {
    Tween::LocalMove(object, finish, AggregateSlotsEffectTime).SetEase(spawnCurve);
}

void GameTweenManager::SpawnSlotTween(ISlotView& slot, const glm::vec3& finish,
                                      std::function<void(ISlotView&)> callback) {
    SceneObject& object = slot.Transform();
    Tween::Scale(object, {0.01f, 0.01f, 1}, AggregateSlotsTime).SetEase(spawnScaleCurve);
    if (auto* picture = object.GetInChildren<SpriteRenderer>())
        Tween::Fade(*picture, 0, AggregateSlotsTime).SetEase(spawnAlphaCurve);
    // Shrinking, fading and moving last equally long. The callback hangs on the move, so a chip
    // without a picture reports as well.
    Tween move = Tween::LocalMove(object, finish, AggregateSlotsTime).SetEase(spawnCurve);
    if (callback) move.OnEnd([slot = Handle(&slot), callback] { callback(*slot); });
}

// The first call makes all the steps, later ones only look them up, so a change of pathCurve after
// that has no effect here. The step must lie below CellsOfFall. With the default InQuad and nine
// cells, step 0 takes a third of FallTime, as a third squared is a ninth, and step 1 about 0.14 of
// it.
const CurveExtention::PartCurve& GameTweenManager::StepOfFall(int step) {
    for (int made = int(_steps.size()); made < CellsOfFall; ++made)
        _steps.push_back(CurveExtention::GetPartCurve(pathCurve, float(made) / CellsOfFall,
                                                      float(made + 1) / CellsOfFall));
    return _steps[size_t(step)];
}

Tween GameTweenManager::MoveSlotTween(ISlotView& slot, int step, const glm::vec3& to, Callback finishCallback,
                                      bool isLast) {
    SceneObject& object = slot.Transform();
    // Steps past the end of the curve go on at a steady OneCellMovingTime for each cell.
    Tween move =
        step < CellsOfFall
            ? Tween::LocalMove(object, to, StepOfFall(step).Time * FallTime).SetEase(StepOfFall(step).Shape)
            : Tween::LocalMove(object, to, OneCellMovingTime).SetEase(Ease::Linear);
    return move.OnEnd([this, slot = Handle(&slot), finishCallback = std::move(finishCallback), isLast] {
        // A chip that is gone can't bounce, but finishCallback still runs, so whoever waits for
        // the step is answered. It doesn't wait for the bounce.
        if (isLast && slot) {
            Tween::MoveBy(slot->Transform(), {0, SlotsBounceDY, 0}, SlotsBounceTime).SetEase(bounceCurve);
            slot->SetTrigger(AnimatorTriggerTypes::Land);
        }
        if (finishCallback) finishCallback();
    });
}

void GameTweenManager::EnterSlotTween(ISlotView& slot) {
    // At once: a trigger would show the whole chip above the board for a frame.
    if (auto* view = dynamic_cast<BaseAnimationView*>(&slot)) view->PlayState(AnimatorStatesType::Enter);
}

// The motion is half a cell down on either side of a portal. Here fall is a share of the whole:
// after three of nine cells it is 1/3, and the part runs to 1/3 + 1/18 = 7/18. From 1 on, the
// speed is steady.
Tween GameTweenManager::SlotPortalTween(SceneObject& slot, float fall, Callback callback) {
    glm::vec3 to = slot.LocalPosition() - glm::vec3(0, CellSize / 2, 0);
    if (fall < 1) {
        auto part = CurveExtention::GetPartCurve(pathCurve, fall, fall + 0.5f / CellsOfFall);
        return Tween::LocalMove(slot, to, part.Time * FallTime)
            .SetEase(part.Shape)
            .OnEnd(std::move(callback));
    }
    return Tween::LocalMove(slot, to, OneCellMovingTime / 2).SetEase(Ease::Linear).OnEnd(std::move(callback));
}

void GameTweenManager::HelpTween(SceneObject& from, const SceneObject& to) {
    glm::vec3 way = to.Position() - from.Position();
    float distance = HelpMoveDistance * CellSize;
    // In world units: neighbours in a row count as sideways only while a cell is wider than 1.
    bool isSideways = std::abs(way.x) > 1;
    // Only the sign comes from the way, the length is fixed: a way of -3 with a distance of 0.5
    // leans by -0.5.
    glm::vec3 lean = isSideways ? glm::vec3(std::copysign(distance, way.x), 0, 0)
                                : glm::vec3(0, std::copysign(distance, way.y), 0);
    glm::vec3 rest = from.LocalPosition();
    Sequence sequence;
    // Out, half back, out again and home. The places are reckoned from rest, and the last one is
    // rest, so the loop restarts without a jump.
    for (const glm::vec3& place : {rest + lean, rest + lean / 2.f, rest + lean, rest})
        sequence.Append(Tween::LocalMove(from, place, HelpMoveTime).SetEase(helpCurve));
    sequence.AppendInterval(HelpDelayTime);
    // Never ends by itself; the hint lasts until the tweens of its chip are stopped.
    sequence.SetLoops(Tween::Forever).SetTarget(from);
}

void GameTweenManager::ExplosionCrossSlotTween(ISlotView& slot, const glm::vec3& offset, float delay,
                                               float duration, bool isDestroyed) {
    // Tested at the call, while the lock is set only when the push starts, after its delay.
    if (slot.IsLocked()) return;
    auto start = [chip = Handle(&slot), isDestroyed] {
        if (!chip) return;
        chip->SetIsLocked(true);
        // A chip that is being destroyed is pushed and locked like the others, but isn't told of
        // the explosion.
        if (!isDestroyed) chip->Explosion();
    };
    auto end = [chip = Handle(&slot)] {
        if (chip) chip->SetIsLocked(false);
    };
    Tween::MoveBy(slot.Transform(), offset, duration)
        .SetEase(exploCrossCurve)
        .SetDelay(delay)
        .OnStart(start)
        .OnEnd(end);
}

void GameTweenManager::ExplosionRainbowCombineSlotTween(ISlotView& slot, const glm::vec3& offset, float delay,
                                                        float duration) {
    // Unlike the cross, this push neither looks at the lock nor sets it.
    Tween::MoveBy(slot.Transform(), offset, duration).SetEase(exploRainbowCombineCurve).SetDelay(delay);
}

void GameTweenManager::TrailGoalTarget(SceneObject& object, const glm::vec3& to, float fromScale,
                                       Callback callback) {
    // With the defaults, ten cells take 0.35 + 10 * 0.03 = 0.65 s.
    float seconds = goalStartTime + glm::distance(to, object.Position()) / CellSize * goalTimePerCell;
    // A factor on the present scale, while the end is a fixed 2: an object at 0.5 with a factor of
    // 2 grows from 1 to 2.
    object.SetLocalScale(object.LocalScale() * fromScale);
    Tween::Scale(object, glm::vec3(2), seconds).SetEase(goalXCurveScale);
    Tween::Move(object, Axis::X, to.x, seconds).SetEase(goalXCurve);
    Tween::Move(object, Axis::Y, to.y, seconds)
        .SetEase(goalYCurve)
        .OnEnd([flown = Handle(&object), callback] {
            // The callback runs even if the object has gone before its arrival. It is called
            // untested, so it must not be empty.
            if (flown) flown->Destroy();
            callback();
        });
}

void GameTweenManager::TrailAppleTarget(SceneObject& object, const glm::vec3& to, Callback callback) {
    // The target is in the space of the object's parent, unlike that of TrailGoalTarget.
    Tween::LocalMove(object, to, appleGirlSlotMoveTime)
        .SetEase(appleGirlSlotMoveCurve)
        .OnEnd(std::move(callback));
}

static void ChangeAlpha(SceneObject& object, float alpha, float seconds, const std::optional<Curve>& curve,
                        bool force) {
    auto* picture = object.Get<SpriteRenderer>();
    // Looks at the object itself, not its children; a sprite that already has the wanted alpha
    // starts no tween.
    if (!picture || picture->Alpha() == alpha) return;
    // Time and curve play no part here.
    if (force) return picture->SetAlpha(alpha);
    Tween fade = Tween::Fade(*picture, alpha, seconds);
    if (curve) fade.SetEase(*curve);
}

void GameTweenManager::Fade(SceneObject& object, float seconds, std::optional<Curve> curve, bool force) {
    ChangeAlpha(object, 0, seconds, curve, force);
}

void GameTweenManager::Appear(SceneObject& object, float seconds, std::optional<Curve> curve, bool force) {
    ChangeAlpha(object, 1, seconds, curve, force);
}

} // namespace Tallow
