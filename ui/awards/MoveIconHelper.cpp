/*
 * Moves icons, coins, bonuses and boxes with tweens that run a share from 0 to 1. Designers'
 * curves turn that share into a position and, except in Move, a scale. Flights either keep a fixed
 * target point or chase an object.
 */
#include "ui/awards/MoveIconHelper.h"

#include "platform/motion/Tween.h"

namespace Tallow {
namespace {

glm::vec2 PointOfFlight(glm::vec2 start, glm::vec2 target, const auto& setting, float share) {
    // Separate curves for X and Y bend the path. From (0, 0) to (100, 200), curve values 0.5 and
    // 0.8 give (50, 160); a value above 1 overshoots the target.
    return glm::mix(start, target, glm::vec2(setting.XMoveCurve(share), setting.YMoveCurve(share)));
}

/// Follows its target; one that is gone counts where it was last.
Tween ChasingFlight(SceneObject& icon, SceneObject& target, const auto& setting) {
    // The start is read when the flight is made, not after a delay set later, so the icon must
    // already be in place.
    auto place = [&icon, setting, start = icon.Position(), goal = target.Position(),
                  target = Handle<SceneObject>(&target)](float share) mutable {
        if (target) goal = target->Position();
        icon.SetPosition({PointOfFlight(start, goal, setting, share), start.z});
        icon.SetLocalScale({setting.XScaleCurve(share), setting.YScaleCurve(share), 1});
    };
    return Tween::Value(0, 1, setting.Duration, place).SetTarget(icon);
}

} // namespace

void MoveIconHelper::Move(SceneObject& icon, glm::vec2 start, glm::vec2 target,
                          const MoveOfferIconSetting& setting, Delegate<void()> onComplete) {
    const auto place = [&icon, start, target, setting](float share) {
        icon.SetPosition({PointOfFlight(start, target, setting, share), 0});
        // Zeroing the local depth after the world position puts the icon in its parent's plane,
        // however deep that lies.
        icon.SetLocalPosition({glm::vec2(icon.LocalPosition()), 0});
    };
    // Places the icon at once rather than at the tween's first step.
    place(0);
    Tween::Value(0, 1, setting.Duration, place)
        .SetEase(setting.Easing)
        .SetTarget(icon)
        .OnEnd(std::move(onComplete));
}

void MoveIconHelper::MoveCoinIcon(SceneObject& coin, glm::vec2 start, glm::vec2 target,
                                  const ExtraCoinAnimationSettings& settings, Delegate<void()> onComplete,
                                  int index) {
    const auto place = [&coin, start, target, settings, z = coin.Position().z](float share) {
        coin.SetPosition({PointOfFlight(start, target, settings, share), z});
        coin.SetLocalScale({glm::vec2(settings.ScaleCurve(share)), 1});
    };
    Tween::Value(0, 1, settings.Duration, place)
        .SetDelay(settings.Delay * float(index))
        .SetEase(settings.Easing)
        .SetTarget(coin)
        .OnEnd(std::move(onComplete));
}

void MoveIconHelper::MoveBonusIcon(SceneObject& icon, SceneObject& target,
                                   const BaseBonusMoveSetting& setting, float delay,
                                   Delegate<void()> onArrival, Delegate<void()> onComplete) {
    const auto arrive = [&icon, onArrival, onComplete, rest = setting.DelayBeforeDestroy] {
        if (auto* item = icon.Get<IFlyingBonusItem>()) item->DisableImage();
        // The rest is set up before onArrival, because that callback may destroy the icon, and
        // nothing here touches it afterwards.
        Sequence().AppendInterval(rest).SetTarget(icon).OnEnd(onComplete);
        onArrival();
    };
    ChasingFlight(icon, target, setting).SetEase(setting.Easing).SetDelay(delay).OnEnd(arrive);
}

Task<> MoveIconHelper::MoveSpecialRewardBox(SceneObject& box, const SceneObject& start, SceneObject& target,
                                            const BoxAnimationSettings& settings) {
    // Must precede ChasingFlight, which takes the box's current position as its start.
    box.SetPosition(start.Position());
    const Tween flight = ChasingFlight(box, target, settings);
    co_await flight.Over();
}

} // namespace Tallow
