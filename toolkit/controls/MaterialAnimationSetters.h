#pragma once
#include "platform/graphics/Material.h"
#include "platform/scene/Component.h"

namespace Tallow {

/// Lets a clip move a property of a shared material, through the field `Value`. The material gets its own
/// value back in the end.
class FloatMaterialAnimationSetter : public Component {
public:
    void OnCreated() override { _defaultValue = _material->GetFloat(*_propertyName); }
    void OnUpdate() override;
    void OnDestroyed() override { _material->SetFloat(*_propertyName, _defaultValue); }

private:
    Field<std::string> _propertyName{this, "PropertyName"};
    Field<float> _value{this, "Value"};
    Field<bool> _update{this, "Update"}; // writes once, changed or not
    Field<std::shared_ptr<Material>> _material{this, "Material"};
    float _defaultValue = 0, _prevValue = 0;
};

/// The same for a copy of the material that only the graphic on its object has.
class GraphicsFloatMaterialAnimationSetter : public Component {
public:
    void OnEnabled() override;
    void OnUpdate() override;

private:
    Field<std::string> _propertyName{this, "PropertyName"};
    Field<float> _value{this, "Value"};
    Field<std::shared_ptr<Material>> _material{this, "Material"};
    std::shared_ptr<Material> _workingMaterial;
    float _prevValue = 0;
};

} // namespace Tallow
