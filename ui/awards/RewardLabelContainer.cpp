/*
 * Plays the heading's two animations; its text is switched on before Show and stays on after Hide.
 */
#include "ui/awards/RewardLabelContainer.h"

#include "framework/helpers/EngineExtensions.h"

namespace Tallow {

REGISTER_COMPONENT(RewardLabelContainer);

Task<> RewardLabelContainer::ShowAwaitable() {
    _rewardText->SetActive(true);
    return EngineExtensions::PlayAwaitable(*_animator, "Show");
}

Task<> RewardLabelContainer::HideAwaitable() { return EngineExtensions::PlayAwaitable(*_animator, "Hide"); }

} // namespace Tallow
