#pragma once
#include "data/config/packs/TutorialsData.h"
#include "framework/container/Dependency.h"
#include "platform/core/Delegate.h"
#include "platform/interface/PointerEvents.h"
#include "toolkit/controls/RootContainer.h"

#include <map>

namespace Tallow {

/// Tells where a tutorial's hole goes, in the coordinates of the interface's root.
class ITutorialPlaceholder : public Component {
public:
    virtual glm::vec2 UiSpacePosition() const = 0;
    virtual glm::vec2 Size() const = 0;
};

/// Something whose use ends a step of a tutorial.
class ITutorialInteractable : public Component {
public:
    void AddListener(Delegate<void()> action) { _onInteracted += std::move(action); }
    void RemoveListener(const Delegate<void()>& action) { _onInteracted -= action; }

protected:
    void Interact() { _onInteracted.Raise(); }

private:
    Event<> _onInteracted;
};

/// What tutorials can point at in a scene. Things register themselves; those that are gone don't count.
class TutorialObjectsContainer {
public:
    /// The first of a kind stays.
    void Register(TutorialObjectType key, ITutorialPlaceholder& placeholder);
    void Register(TutorialObjectType key, ITutorialInteractable& interactable);
    ITutorialPlaceholder* GetPlaceholder(TutorialObjectType key) { return _placeholders[key]; }
    std::vector<Handle<ITutorialInteractable>> GetInteractables(TutorialObjectType key);
    void ClearContainer() { *this = {}; }

private:
    std::map<TutorialObjectType, Handle<ITutorialPlaceholder>> _placeholders;
    std::map<TutorialObjectType, std::vector<Handle<ITutorialInteractable>>> _interactables;
};

/// A hole around its object. It follows that, unless its position is preset or cached.
class BaseTutorialPlaceholder : public ITutorialPlaceholder, public IDependent {
public:
    /// Registers it.
    void Init();
    /// Takes size and position from its rectangle as that is now.
    void InitFromEditor();
    glm::vec2 UiSpacePosition() const override;
    glm::vec2 Size() const override { return _size; }

private:
    glm::vec2 PositionIn(const SceneObject& root) const { return root.WorldToLocal(Object().Position()); }

    Field<TutorialObjectType> _type{this, "Type"};
    Field<glm::vec2> _size{this, "Size"}, _position{this, "Position"};
    Field<bool> _cachePositionOnAwake{this, "CachePositionOnAwake"}, _presetPosition{this, "PresetPosition"};
    Dependency<IRootContainer> ScreenSpaceUI{this, "ScreenSpaceUI"};
    Dependency<TutorialObjectsContainer> Objects{this};
};

/// One that registers itself.
class AutoTutorialPlaceholder : public BaseTutorialPlaceholder {
public:
    void OnCreated() override { Init(); }
};

/// An interactable that registers itself.
class BaseTutorialInteractable : public ITutorialInteractable, public IDependent {
public:
    void OnCreated() override;

private:
    Field<TutorialObjectType> _type{this, "Type"};
    Dependency<TutorialObjectsContainer> Objects{this};
};

/// A click of the `CustomButton` on its object ends the step.
class BaseTutorialButton : public BaseTutorialInteractable {
public:
    void OnChecked(std::vector<std::string>& mistakes) override;
    void OnCreated() override;
};

/// A finger that goes down on it ends the step.
class TutorialOnPointerDownInteractable : public BaseTutorialInteractable, public IPressHandler {
public:
    void OnPointerDown(const PointerEvent&) override { Interact(); }
};

} // namespace Tallow
