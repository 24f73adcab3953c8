#pragma once
#include "platform/core/Task.h"
#include "platform/motion/Animator.h"

namespace Tallow {

/// Shows and hides all panels of a level at once.
class Match3HudController : public Component {
public:
    void Show();
    Task<> HideAwaitable();

private:
    Field<Handle<Animator>> _hudAnimator{this, "Animator"};
};

} // namespace Tallow
