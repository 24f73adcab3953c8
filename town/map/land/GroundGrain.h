#pragma once
#include "platform/scene/Component.h"

namespace Tallow {

/// Gives all shaders `_Grain`, a texture without seams: clouds of noise in red and in green, blades of grass
/// in blue, each around one half. It is painted when it is first drawn.
class GroundGrain : public Component {
public:
    void OnCreated() override;
};

} // namespace Tallow
