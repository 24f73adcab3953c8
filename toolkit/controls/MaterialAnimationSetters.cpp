/*
 * Copies an animated field into a material property on update, skipping values already written.
 */
#include "toolkit/controls/MaterialAnimationSetters.h"

#include "platform/interface/Graphic.h"

namespace Tallow {

REGISTER_COMPONENT(FloatMaterialAnimationSetter);
REGISTER_COMPONENT(GraphicsFloatMaterialAnimationSetter);

void FloatMaterialAnimationSetter::OnUpdate() {
    if (_value == _prevValue && !_update) return;
    // One forced write uses up the flag. It matters for a first value of 0, which equals the
    // initial `_prevValue`.
    _update = false;
    _material->SetFloat(*_propertyName, _prevValue = _value);
}

void GraphicsFloatMaterialAnimationSetter::OnEnabled() {
    _workingMaterial = _material->Clone();
    // Starting from the clone's value avoids a needless first write.
    _prevValue = _workingMaterial->GetFloat(*_propertyName);
    if (auto* graphic = Object().Get<Graphic>()) graphic->SetMaterial(_workingMaterial);
}

void GraphicsFloatMaterialAnimationSetter::OnUpdate() {
    if (_value != _prevValue) _workingMaterial->SetFloat(*_propertyName, _prevValue = _value);
}

} // namespace Tallow
