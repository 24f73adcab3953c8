#pragma once
#include "framework/container/Dependency.h"
#include "platform/motion/Animator.h"
#include "platform/scene/SceneObject.h"

namespace Tallow {

class IAudioCommandsExecuter;

/// The bubble at the play button that tells what the next level gives.
class LevelTaskView : public Component, public IDependent {
public:
    LevelTaskView();
    void OnCreated() override;

    /// Where the reward is drawn.
    SceneObject& Content() const { return **_content; }
    void Show();
    void Hide() { _animator->Play("Disappear"); }

private:
    Field<Handle<SceneObject>> _content{this, "Content"};
    Field<Handle<Animator>> _animator{this, "Animator"};
    Dependency<IAudioCommandsExecuter> Audio;
};

/// Its place in the HUD. The view is made when it is first asked for.
class LevelTaskViewsContainer : public Component {
public:
    LevelTaskView& Get();

private:
    Handle<LevelTaskView> _view;
};

} // namespace Tallow
