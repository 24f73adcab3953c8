#pragma once
#include "toolkit/input/Clickable.h"
#include "town/map/effects/SimpleEffects.h"
#include "ui/hud/PointersController.h"

namespace Tallow {

/// The dust in which the parcel lands.
struct StartBundleEffect : BaseSimpleEffect {
    static constexpr auto Path = "Map/Offers/StartBundleEffect";
};

/// The parcel in the town, unseen until it appears or idles.
class StartBundleBox : public Component,
                       public IDependent,
                       public IClickable,
                       public IPointerTransformHolder {
public:
    static constexpr std::string_view PointerTarget = "StartBundleBox";

    /// A tap, once its arrival is over.
    Event<> OnClickBox;

    glm::vec3 CharacterPosition() const { return _characterPosition->Position(); }
    SceneObject& PointerTransform() const override { return **_pointerRoot; }

    Task<> Appear();
    void SetIdleState() { _animator->Play("Idle"); }
    void SetCompleteActivation() { _isCompleteActivation = true; }
    /// While it is, a tap opens it and answers the arrow.
    void SetInteractable(bool value) { _interactable = value; }
    /// Its clip calls this as it lands.
    void AnimationEventTrigger();

    void OnClick(glm::vec2) override;
    void OnCreated() override;

private:
    Task<> Open();

    Field<Handle<Animator>> _animator{this, "Animator"};
    Field<Handle<SceneObject>> _pointerRoot{this, "PointerRoot"},
        _characterPosition{this, "CharacterPosition"}, _boxTransform{this, "BoxTransform"};
    Dependency<PointersController> Pointers{this};
    bool _interactable = false, _isCompleteActivation = false;
};

/// Holds the town's one parcel.
class StartBundleObjectsMapContainer {
public:
    /// Makes it if there is none.
    StartBundleBox& Get();
    bool ExistBox() const { return bool(_startBundleBox); }
    void Dispose();

private:
    Handle<StartBundleBox> _startBundleBox;
};

} // namespace Tallow
