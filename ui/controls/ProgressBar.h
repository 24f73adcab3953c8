#pragma once
#include "platform/interface/RectTransform.h"
#include "platform/interface/Text.h"
#include "platform/motion/Animator.h"
#include "platform/motion/Tween.h"

namespace Tallow {

/// A filler that grows, and a text that tells how far. Either may be left out.
class BaseProgressBar : public Component {
public:
    /// "3", or "3/5". The filler shows (value - minValue) / maxValue.
    virtual void SetValue(int value, int maxValue, int minValue = 0);
    /// "60%".
    virtual void SetValue(float fraction);
    /// Lets the animator know that it has filled, then calls back.
    void AnimateProgress(const Delegate<void()>& onComplete = {});

protected:
    void SetFiller(float fraction);
    void SetPercent(float percent);
    void SwapTriggers(std::string_view reset, std::string_view set);

private:
    Field<Handle<Animator>> _animator{this, "Animator", Optional};
    Field<Handle<Text>> _valueText{this, "ValueText", Optional};
    Field<bool> _showTwoNumbers{this, "ShowTwoNumbers"}, _vertical{this, "Vertical"};
    Field<Handle<RectTransform>> _fillerTransform{this, "Filler", Optional};
    Field<float> _maxFillerSize{this, "MaxFillerSize"};
};

/// One that can fill before the player's eyes. A new fill stops the one under way.
class ProgressBar : public BaseProgressBar {
public:
    /// The text counts along, and ends on the value.
    void SetAnimateValue(float oldValue, float value, Delegate<void()> onComplete);
    /// The filler alone, quickly.
    void SetAnimateValue(float oldValue, float value);

private:
    Task<> Fill(float from, float to, Delegate<void()> onComplete);
    void Animate(float from, float to, float seconds, Delegate<void(float)> show);

    Tween _fill;
};

} // namespace Tallow
