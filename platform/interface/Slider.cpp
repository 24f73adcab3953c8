/*
 * Keeps a number between two ends and shows it by moving the horizontal anchors of a fill and a
 * knob. A press or drag is turned into a value by Follow and goes through SetValue, which rounds,
 * clamps, stores, redraws and then raises the event.
 */
#include "platform/interface/Slider.h"

namespace Tallow {

REGISTER_COMPONENT(Slider);

void Slider::OnCreated() {
    Control::OnCreated();
    ShowValue();
}

void Slider::OnFieldsSet() {
    Control::OnFieldsSet();
    ShowValue();
}

void Slider::SetValue(float value) {
    // Rounding comes before clamping, so an end that isn't whole still holds: with ends 0 and 2.5,
    // 2.6 rounds to 3 and becomes 2.5. The inner max keeps the upper bound from lying below the
    // lower, which std::clamp doesn't allow.
    value = std::clamp(_isWhole ? std::round(value) : value, *_min, std::max(*_min, *_max));
    if (_value == value) return;
    _value = value;
    ShowValue();
    _changed.Raise(value);
}

void Slider::SetRange(float min, float max) {
    _min = min;
    _max = max;
    SetValue(_value);
    // SetValue returns early if the value stays, yet its share may differ: 5 is half of 0 to 10
    // but a quarter of 0 to 20.
    ShowValue();
}

void Slider::SetFill(RectTransform* fill) {
    _fill = fill;
    ShowValue();
}

void Slider::ShowValue() {
    const float part = _max > _min ? std::clamp((_value - _min) / (_max - _min), 0.f, 1.f) : 0;
    if (RectTransform* fill = *_fill)
        fill->SetAnchors({{0, fill->GetAnchors().Min.y}, {part, fill->GetAnchors().Max.y}});
    if (RectTransform* knob = *_knob)
        knob->SetAnchors({{part, knob->GetAnchors().Min.y}, {part, knob->GetAnchors().Max.y}});
}

void Slider::OnPointerDown(const PointerEvent& event) {
    Control::OnPointerDown(event);
    Follow(event);
}

/// The value under the pointer, along the track that fill or knob lie in.
void Slider::Follow(const PointerEvent& event) {
    if (!IsUsable()) return;
    RectTransform* mark = *_knob ? *_knob : *_fill;
    RectTransform* track = mark ? mark->Parent() : nullptr;
    if (!track || track->Size().x <= 0) return;
    const float x = track->Object().WorldToLocal(event.WorldPosition()).x;
    // A pointer beyond the track gives a value beyond the ends; SetValue clamps it.
    SetValue(glm::mix(*_min, *_max, (x - track->Area().x) / track->Size().x));
}

} // namespace Tallow
