/*
 * Adds won coins to a running total, shows it, and plays the icon's clip and the collect effect
 * each time.
 */
#include "match3/session/hud/CoinGoalView.h"

#include "match3/board/motion/EffectsManager.h"

namespace Tallow {

REGISTER_COMPONENT(CoinGoalView);

void CoinGoalView::Increment(int value) {
    _count += value;
    _countText->SetValue(std::to_string(_count));
    _animation->Play();
    EffectsManager::PlayEffect(EffectsType::GoalCollect, _animation->Object().Position());
}

} // namespace Tallow
