#pragma once
#include "platform/motion/Animator.h"
#include "platform/motion/ClipPlayer.h"
#include "platform/scene/ObjectsPool.h"

namespace Tallow {

/// A view that sits on the object that it stands for, or, with a root, on a child of it.
class BaseGameView : public Component, public ITransform {
public:
    bool WithRoot() const { return _withRoot; }
    void SetWithRoot(bool withRoot) {
        _withRoot = withRoot;
        OnRootChanged();
    }
    /// The object that motions move.
    SceneObject& Transform() override { return _withRoot ? *Object().Parent() : Object(); }

protected:
    virtual void OnRootChanged() = 0;

private:
    Field<bool> _withRoot{this, "WithRoot"};
};

/// A view that can be animated, when its template has the means; else it stays still.
class BaseAnimationView : public BaseGameView {
public:
    void OnCreated() override { OnRootChanged(); }

    /// Of a state that the animator hasn't got, nothing is played.
    virtual void PlayState(std::string_view state);
    void PlayState(std::string_view state, float normalizedTime);
    void SetTrigger(std::string_view trigger);
    /// Seconds; 0 for a clip that isn't there.
    float ClipLength(std::string_view clip) const;
    /// Plays the clip player's own clip.
    void Play();

protected:
    void OnRootChanged() override;
    Handle<Tallow::Animator> Animator;
    Handle<ClipPlayer> Animation;
};

} // namespace Tallow
