#pragma once
#include "platform/interface/Control.h"

namespace Tallow {

/// A value between two ends, shown by a fill and a knob from left to right; the player can drag it unless it
/// isn't interactable, as in a progress bar.
class Slider : public Control, public IDragHandler {
public:
    float Value() const { return _value; }
    /// Keeps it between the ends; raises `Changed` if it is another value.
    void SetValue(float value);
    float Min() const { return _min; }
    float Max() const { return _max; }
    void SetRange(float min, float max);
    /// The part that grows with the value.
    void SetFill(RectTransform* fill);
    Event<float>& Changed() { return _changed; }

    void OnPointerDown(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override { Follow(event); }
    void OnCreated() override;
    void OnFieldsSet() override;

private:
    void Follow(const PointerEvent& event);
    void ShowValue();

    Field<float> _value{this, "Value"};
    Field<float> _min{this, "Min"};
    Field<float> _max{this, "Max", 1};
    Field<bool> _isWhole{this, "Whole"};
    Field<Handle<RectTransform>> _fill{this, "Fill", Optional}; // stretched as far as the value goes
    Field<Handle<RectTransform>> _knob{this, "Knob", Optional}; // moved to the value
    Event<float> _changed;
};

} // namespace Tallow
