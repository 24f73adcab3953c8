/*
 * Runs the device reader once a frame and passes its result on to listeners, while switches hold
 * back parts of it. Objects of the world are told inside CustomInput->Update, so they hear of a
 * touch before the listeners do. The commands set those switches, and canvases register themselves
 * to be turned off along with the system.
 */
#include "toolkit/input/InputSystem.h"

#include "framework/container/DIContainerShell.h"

namespace Tallow {

REGISTER_COMPONENT(InputSystem);
REGISTER_COMPONENT(CustomGraphicsRaycaster);

void InputSystem::OnCreated() { DIContainerShell::BuildUp(*this); }

void InputSystem::OnUpdate() {
    const bool isClosed = !Touch::Fingers().empty() && _areObjectsClosed(); // asked only when it matters
    // Called even while objects are closed, with an empty mask, so that drags can still end and
    // pinches are still read.
    const InputFrame frame = CustomInput->Update(isClosed ? 0 : _layerMask);
    if (_isMovementActive && frame.Scroll != 0) _scroll.Raise(frame.Scroll);
    if (_isMovementActive && frame.FreeMove != glm::vec2(0)) _freeMove.Raise(frame.FreeMove);
    if (frame.PointerHolds) _pointerHolds.Raise();
    if (frame.PointerDownOutOfUI) _pointerDownOutOfUI.Raise();
    if (frame.EmptyClick) _emptyClick.Raise();
    // Only pointer up and down obey this switch; holds, empty clicks and presses outside the
    // interface still go out.
    if (frame.PointerUp && _arePointerEventsActive) _pointerUp.Raise();
    if (frame.PointerDown && _arePointerEventsActive) _pointerDown.Raise();
}

void InputSystem::SetInputActive(bool isActive) {
    SetEnabled(isActive);
    if (auto* raycaster = CamerasContainer->WorldCamera().Object().Get<PhysicsRaycaster>())
        raycaster->SetEnabled(isActive);
    // The list is never pruned, so handles that have become empty are skipped.
    for (const auto& raycaster : _raycasters)
        if (raycaster) raycaster->SetEnabled(isActive);
}

void CustomGraphicsRaycaster::OnCreated() {
    GraphicRaycaster::OnCreated();
    const auto input = DIContainerShell::Container().TryResolve<InputSystem>();
    if (input && *input) (*input)->AddRaycaster(*this);
}

void BlockInputSystemClicksCommand::Execute() {
    DIContainerShell::BuildUp(*this);
    // The mask and the pointer events change together. Nothing is counted here: one false lifts
    // the block however many trues came before.
    InputSystem->SetLayerMask(Data ? ClickableLayerMasks::BlockedInputMask
                                   : ClickableLayerMasks::DefaultMask);
    InputSystem->SetPointerEventsActive(!Data);
}

void BlockInputSystemMovementCommand::Execute() {
    DIContainerShell::BuildUp(*this);
    InputSystem->SetMovementActive(!Data);
}

} // namespace Tallow
