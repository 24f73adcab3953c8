/*
 * Hands the numbers of a hue shift to the sprite's own property block, so sprites that share a
 * material can still differ in colour. A helper applies nothing by itself: PropertyBlockSetter
 * does it at start for those below it.
 */
#include "toolkit/sprites/HueShift.h"

namespace Tallow {

REGISTER_COMPONENT(HueShiftHelper);
REGISTER_COMPONENT(PropertyBlockSetter);

void HueShiftHelper::Apply() {
    SpriteRenderer& sprite = *Object().Get<SpriteRenderer>();
    PropertyBlock& properties = sprite.Properties();
    properties.SetColor("_Color", _color);
    properties.SetColor("_Shift", _targetColor);
    properties.SetFloat("_Range", _range);
    properties.SetFloat("_Offset", _offset);
    properties.SetFloat("_Power", _power);
    properties.SetFloat("_BrightnessOffset", _brightnessOffset);
    if (sprite.Material()) sprite.Material()->SetKeyword("SHOW_DEBUG", _debug);
}

void PropertyBlockSetter::OnStarted() {
    for (HueShiftHelper* sprite : Object().GetAllInChildren<HueShiftHelper>()) sprite->Apply();
}

} // namespace Tallow
