#include "ui/awards/MoveIconHelper.h"

#include "platform/motion/Tween.h"

namespace Tallow {

void MoveIconHelper::Move(SceneObject& icon, glm::vec2 start, glm::vec2 target,
                          const MoveOfferIconSetting& setting, Delegate<void()> onComplete) {
    const auto place = [&icon, start, target, setting](float share) {
        const glm::vec2 way(setting.XMoveCurve(share), setting.YMoveCurve(share));
        icon.SetPosition({glm::mix(start, target, way), 0});
        icon.SetLocalPosition({glm::vec2(icon.LocalPosition()), 0});
    };
    place(0);
    Tween::Value(0, 1, setting.Duration, place)
        .SetEase(setting.Easing)
        .SetTarget(icon)
        .OnEnd(std::move(onComplete));
}

} // namespace Tallow
