/*
 * Shows progress as the size of a filler and as text. The plain setters write both at once; the
 * animated ones run a tween in _fill, whose steps call SetFiller and, in the longer form,
 * SetPercent. That form also takes the animator from Filled to Show at the start and back at the
 * end, before its callback.
 */
#include "ui/controls/ProgressBar.h"

#include "data/config/settings/AchievementProgressBarSettings.h"
#include "platform/core/FromAsset.h"

namespace Tallow {

REGISTER_COMPONENT(BaseProgressBar);
REGISTER_COMPONENT(ProgressBar);

void BaseProgressBar::SetValue(int value, int maxValue, int minValue) {
    if (_valueText)
        _valueText->SetValue(_showTwoNumbers ? Format("{0}/{1}", std::min(value, maxValue), maxValue)
                                             : Format("{0}", value));
    // 7 of 5 reads 5/5 with two numbers, and its 1.4 is cut to a full filler; a maxValue of 0
    // leaves the filler empty instead of dividing by it.
    SetFiller(maxValue == 0 ? 0 : float(value - minValue) / float(maxValue));
}

void BaseProgressBar::SetValue(float fraction) {
    SetPercent(fraction * 100);
    SetFiller(fraction);
}

void BaseProgressBar::AnimateProgress(const Delegate<void()>& onComplete) {
    SwapTriggers("Show", "Filled");
    onComplete();
}

void BaseProgressBar::SetFiller(float fraction) {
    if (!_fillerTransform) return;
    glm::vec2 size = _fillerTransform->Size();
    size[_vertical ? 1 : 0] = _maxFillerSize * std::clamp(fraction, 0.f, 1.f);
    _fillerTransform->SetSize(size);
}

void BaseProgressBar::SetPercent(float percent) {
    if (_valueText) _valueText->SetValue(Format("{0:N0}%", percent));
}

void BaseProgressBar::SwapTriggers(std::string_view reset, std::string_view set) {
    if (!_animator) return;
    _animator->ResetTrigger(reset);
    _animator->SetTrigger(set);
}

void ProgressBar::SetAnimateValue(float oldValue, float value, Delegate<void()> onComplete) {
    Tasks().Run(Fill(std::clamp(oldValue, 0.f, 1.f), std::clamp(value, 0.f, 1.f), std::move(onComplete)));
}

void ProgressBar::SetAnimateValue(float oldValue, float value) {
    Animate(std::clamp(oldValue, 0.f, 1.f), std::clamp(value, 0.f, 1.f), 0.3f,
            [this](float now) { SetFiller(now); });
}

Task<> ProgressBar::Fill(float from, float to, Delegate<void()> onComplete) {
    const auto settings =
        FromAsset<AchievementProgressBarSettings>("Settings/AchievementProgressBarSettings.json");
    SwapTriggers("Filled", "Show");
    Animate(from, to, settings.Duration, [=, this, step = settings.TextInterval](float now) {
        SetFiller(now);
        // The text moves in steps counted from the start: from 0.2 with step 5, a now of 0.37
        // gives 3 whole steps and 35%.
        SetPercent(from * 100 + std::trunc((now - from) * 100 / step) * step);
    });
    Tween fill = _fill;
    // The last whole step may fall short: 0 to 0.52 by 5 stops at 50%, so the end writes 52%.
    fill.OnEnd([=, this] { SetPercent(to * 100); });
    co_await fill.Over();
    AnimateProgress(onComplete);
}

void ProgressBar::Animate(float from, float to, float seconds, Delegate<void(float)> show) {
    _fill.Kill();
    _fill = Tween::Value(from, to, seconds, std::move(show)).SetTarget(*this);
}

} // namespace Tallow
