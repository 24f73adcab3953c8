#pragma once
#include "platform/graphics/renderers/SpriteRenderer.h"
#include "platform/scene/SceneObject.h"

namespace Tallow {

/// Gives one colour of the sprite beside it another hue, light and shade kept. The sprite's material has the
/// shader `hue_shift`, which tells what the numbers mean.
class HueShiftHelper : public Component {
public:
    void Apply();

private:
    Field<Color> _color{this, "Color"}, _targetColor{this, "TargetColor"};
    Field<float> _range{this, "Range", 0.5f}, _offset{this, "Offset"}, _power{this, "Power", 1},
        _brightnessOffset{this, "BrightnessOffset", 1};
    Field<bool> _debug{this, "Debug"}; // shows where it works, in all that share the material
};

/// Applies all that are below it, once.
class PropertyBlockSetter : public Component {
public:
    void OnStarted() override;
};

} // namespace Tallow
