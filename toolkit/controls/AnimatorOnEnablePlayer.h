#pragma once
#include "platform/core/Delegate.h"
#include "platform/motion/Animator.h"
#include "platform/scene/SceneObject.h"

namespace Tallow {

/// Plays a state now or, while its object is inactive, as soon as that is active; and tells when.
class AnimatorOnEnablePlayer : public Component {
public:
    void PlayOnEnable(std::string state, float normalizedTime = 0);

    Event<> OnStartPlayAnimation;

    void OnEnabled() override;

private:
    Field<Handle<Animator>> _animator{this, "Animator"};
    std::optional<std::pair<std::string, float>> _waiting;
};

} // namespace Tallow
