#pragma once
#include "framework/commands/Commands.h"
#include "platform/core/Delegate.h"
#include "platform/interface/Raycaster.h"
#include "toolkit/input/CustomInput.h"

namespace Tallow {

/// True asks for a block of the world's clicks, false gives one back. The town counts them.
struct BlockInputClickEvent {
    bool Value = false;
};

/// The same for scrolling and zooming.
struct BlockInputMovementEvent {
    bool Value = false;
};

/// The finger in the town and in the kitchen: clicks and drags go to the objects under it, everything else to
/// the listeners.
class InputSystem : public Component, public IDependent {
public:
    using Listener = Delegate<void()>;

    void AddPointerUpListener(Listener listener) { _pointerUp += listener; }
    void RemovePointerUpListener(const Listener& listener) { _pointerUp -= listener; }
    void AddPointerDownListener(Listener listener) { _pointerDown += listener; }
    void RemovePointerDownListener(const Listener& listener) { _pointerDown -= listener; }
    void AddPointerHoldsListener(Listener listener) { _pointerHolds += listener; }
    void RemovePointerHoldsListener(const Listener& listener) { _pointerHolds -= listener; }
    void AddPointerDownOutOfUIListener(Listener listener) { _pointerDownOutOfUI += listener; }
    void RemovePointerDownOutOfUIListener(const Listener& listener) { _pointerDownOutOfUI -= listener; }
    void AddScrollListener(Delegate<void(float)> listener) { _scroll += listener; }
    void RemoveScrollListener(const Delegate<void(float)>& listener) { _scroll -= listener; }
    void AddFreeMoveListener(Delegate<void(glm::vec2)> listener) { _freeMove += listener; }
    void RemoveFreeMoveListener(const Delegate<void(glm::vec2)>& listener) { _freeMove -= listener; }
    /// The finger was lifted where nothing answers.
    Event<>& EmptyClick() { return _emptyClick; }

    /// Off: neither the world nor the canvases that registered take any touch.
    void SetInputActive(bool isActive);
    /// Off: no scroll and no free move; drags and holds go on.
    void SetMovementActive(bool isActive) { _isMovementActive = isActive; }
    bool IsMovementActive() const { return _isMovementActive; }
    /// Off: the listeners hear of no pointer going down or up.
    void SetPointerEventsActive(bool isActive) { _arePointerEventsActive = isActive; }
    bool ArePointerEventsActive() const { return _arePointerEventsActive; }
    void SetLayerMask(uint32_t mask) { _layerMask = mask; }
    /// As long as that holds, no object of the world takes a touch; scroll and free move go on.
    void CloseObjectsWhile(std::function<bool()> condition) { _areObjectsClosed = std::move(condition); }
    void AddRaycaster(GraphicRaycaster& raycaster) { _raycasters.emplace_back(&raycaster); }
    void DragObject(IDraggable* draggable) { CustomInput->DragObject(draggable); }

    void OnCreated() override;
    void OnUpdate() override;

private:
    Dependency<ICustomInput> CustomInput{this};
    Dependency<ICamerasContainer> CamerasContainer{this};

    uint32_t _layerMask = ClickableLayerMasks::DefaultMask;
    std::function<bool()> _areObjectsClosed = [] { return false; };
    bool _isMovementActive = true, _arePointerEventsActive = true;
    std::vector<Handle<GraphicRaycaster>> _raycasters;
    Event<> _pointerUp, _pointerDown, _pointerHolds, _pointerDownOutOfUI, _emptyClick;
    Event<float> _scroll;
    Event<glm::vec2> _freeMove;
};

/// A canvas that goes deaf with the scene's `InputSystem`; an ordinary one where the scene has none.
class CustomGraphicsRaycaster : public GraphicRaycaster {
public:
    void OnCreated() override;
};

/// True leaves only the objects clickable that always are, and mutes pointer down and up.
class BlockInputSystemClicksCommand : public BaseCommandWithData<bool>, public IDependent {
public:
    void Execute() override;

private:
    Dependency<Tallow::InputSystem> InputSystem{this};
};

/// True mutes scroll and free move.
class BlockInputSystemMovementCommand : public BaseCommandWithData<bool>, public IDependent {
public:
    void Execute() override;

private:
    Dependency<Tallow::InputSystem> InputSystem{this};
};

} // namespace Tallow
