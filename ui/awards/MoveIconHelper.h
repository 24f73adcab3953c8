#pragma once
#include "data/config/settings/BonusMoveSetting.h"
#include "data/config/settings/BoxAnimationSettings.h"
#include "data/config/settings/ExtraCoinAnimationSettings.h"
#include "data/config/settings/MoveOfferIconSetting.h"
#include "platform/core/Delegate.h"
#include "platform/scene/SceneObject.h"

namespace Tallow {

/// A component of something that flies as a bonus, and whose picture goes out when it arrives.
class IFlyingBonusItem {
public:
    virtual void DisableImage() = 0;

protected:
    ~IFlyingBonusItem() = default;
};

/// Flights to the HUD along the designers' curves. Each ends with what it moves.
namespace MoveIconHelper {

void Move(SceneObject& icon, glm::vec2 start, glm::vec2 target, const MoveOfferIconSetting& setting,
          Delegate<void()> onComplete = {});
/// The coin with that index leaves so many delays later.
void MoveCoinIcon(SceneObject& coin, glm::vec2 start, glm::vec2 target,
                  const ExtraCoinAnimationSettings& settings, Delegate<void()> onComplete, int index);
/// From where it is, after a target that may move. `onComplete` follows the arrival by `DelayBeforeDestroy`.
void MoveBonusIcon(SceneObject& icon, SceneObject& target, const BaseBonusMoveSetting& setting, float delay,
                   Delegate<void()> onArrival = {}, Delegate<void()> onComplete = {});
Task<> MoveSpecialRewardBox(SceneObject& box, const SceneObject& start, SceneObject& target,
                            const BoxAnimationSettings& settings);

} // namespace MoveIconHelper
} // namespace Tallow
