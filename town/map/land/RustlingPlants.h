#pragma once
#include "framework/container/Dependency.h"
#include "platform/motion/Tween.h"
#include "toolkit/audio/AudioCommands.h"
#include "toolkit/cameras/CamerasContainer.h"
#include "toolkit/input/Clickable.h"

namespace Tallow {

/// Lies behind all that answers a tap. The nearest plant under the finger shakes and drops some leaves, if
/// its `Planting` has any.
class RustlingPlants : public Component, public IDependent, public IClickable {
public:
    void OnCreated() override;
    void OnClick(glm::vec2 screenPosition) override;

private:
    void Shake(SceneObject& plant);

    /// Degrees over time.
    Field<Curve> _shake{this, "Shake"};
    Dependency<ICamerasContainer> Cameras{this};
    Dependency<IAudioCommandsExecuter> Audio{this};
};

} // namespace Tallow
