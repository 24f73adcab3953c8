#pragma once
#include "platform/scene/Component.h"

namespace Tallow {

/// Hands a value that clips can move to all shaders, as "_FadeUI".
class FadeChanger : public Component {
public:
    void OnUpdate() override;

private:
    Field<float> _fade{this, "Fade"};
};

} // namespace Tallow
