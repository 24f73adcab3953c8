/*
 * Plays a clip and sparks with each value set, while UpdateCoins changes the number alone.
 */
#include "ui/awards/RewardGoldPanel.h"

#include "framework/helpers/EngineExtensions.h"

namespace Tallow {

REGISTER_COMPONENT(RewardGoldPanel);

void RewardGoldPanel::SetValue(int value) {
    UpdateCoins(value);
    _animation->Play();
    _sparks->Play();
}

void RewardGoldPanel::FinishAnimation() { EngineExtensions::FinishCurrentClip(**_animator); }

} // namespace Tallow
