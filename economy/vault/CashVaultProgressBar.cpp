/*
 * Draws the savings box's progress with the minimum at the middle of the bar, whatever share of
 * the cap it is, and reports the marks passed while the bar fills.
 */
#include "economy/vault/CashVaultProgressBar.h"

#include "toolkit/audio/AudioClipNames.h"
#include "toolkit/audio/EnvironmentSoundController.h"

namespace Tallow {

REGISTER_COMPONENT(CashVaultProgressBar);
REGISTER_COMPONENT(CoinItem);

constexpr float MiddleOfTheBar = 0.5f;

float CashVaultProgressBar::FillOf(float value) const {
    // Caps overfull values, and also keeps a minimum equal to the cap from dividing by zero below.
    if (value >= 1) return 1;
    // With a minimum of 0.25, a value of 0.125 fills 0.25 of the bar, 0.25 fills 0.5, and 0.625
    // fills 0.75.
    return MiddleOfTheBar * (value < _minimum ? value / _minimum : 1 + (value - _minimum) / (1 - _minimum));
}

void CashVaultProgressBar::SetValue(float value) {
    StopFilling();
    // The percentage keeps the true fraction; only the filler is bent by FillOf.
    SetPercent(value * 100);
    SetFiller(FillOf(value));
}

void CashVaultProgressBar::SetAnimateValue(float oldValue, float value,
                                           Delegate<void(Milestone)> onMilestone) {
    // Remembers the highest fill so far, so each mark is told once. A step from 0.4 to 1 tells
    // Min, then Max; a start at 0.5 does not tell Min.
    const auto reached = std::make_shared<float>(FillOf(oldValue));
    Fill(*reached, FillOf(value), true, [=](float fill) {
        if (*reached < MiddleOfTheBar && fill >= MiddleOfTheBar) onMilestone(Milestone::Min);
        if (*reached < 1 && fill >= 1) onMilestone(Milestone::Max);
        *reached = std::max(*reached, fill);
    });
}

void CoinItem::SetActive(bool isReached) {
    coinImage->SetAlpha(isReached ? 1 : 0.3f);
    countText->SetMaterial(isReached ? *activeFont : *notActiveFont);
}

void CoinItem::AchieveCoin() {
    SetActive(true);
    EnvironmentSoundController::AudioRequest<PlayEffectCommand>(AudioClipNames::SafeMoneyFull);
    animator->Play("CoinAchieve");
}

} // namespace Tallow
