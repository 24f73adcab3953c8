#pragma once
#include "platform/motion/Animator.h"
#include "platform/scene/Template.h"
#include "toolkit/controls/RootContainer.h"

#include "framework/container/Dependency.h"
#include "framework/helpers/EngineExtensions.h"

/// Screens fill the view, stay as long as their owner likes, and are no windows: they don't enter the stack.
namespace Tallow {

/// The base of screens whose animator has the states "Show" and "Hide".
class BaseScreen : public Component {
public:
    virtual Task<> ShowAwaitable() { return EngineExtensions::PlayAwaitable(*_animator, "Show"); }
    virtual Task<> HideAwaitable() { return EngineExtensions::PlayAwaitable(*_animator, "Hide"); }

private:
    Field<Handle<Animator>> _animator{this, "Animator"};
};

/// The night passes and the sun comes up. It is used once: hidden, it is gone.
class NewDayScreen : public BaseScreen {
public:
    static constexpr const char* TemplatePath = "Map/UI/Screens/NewDayScreen";

    Task<> ShowAwaitable() override;
    Task<> HideAwaitable() override;
    void OnCreated() override { _root->SetActive(false); }

private:
    Field<Handle<SceneObject>> _root{this, "Root"};
};

/// Makes the screens of the town, a new one at each call.
class ScreensProvider : public IDependent {
public:
    template <class T>
    T& Get() {
        return EngineExtensions::InstantiateFromResources<T>(&Root->Root(), T::TemplatePath);
    }

private:
    Dependency<IRootContainer> Root{this, "ScreenSpaceUI"};
};

} // namespace Tallow
