#pragma once
#include "platform/motion/Animator.h"
#include "platform/scene/SceneObject.h"

namespace Tallow {

/// The heading of an award screen; unseen until it is shown.
class RewardLabelContainer : public Component {
public:
    Task<> ShowAwaitable();
    Task<> HideAwaitable();

    void OnCreated() override { _rewardText->SetActive(false); }

private:
    Field<Handle<Animator>> _animator{this, "Animator"};
    Field<Handle<SceneObject>> _rewardText{this, "RewardText"};
};

} // namespace Tallow
