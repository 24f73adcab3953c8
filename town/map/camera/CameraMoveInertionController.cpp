/*
 * Sums up the finger's last five steps into an offset against its movement, which the camera adds
 * to its position at the release. Each step computes it anew; a resting or lifted finger clears
 * it.
 */
#include "town/map/camera/CameraMoveInertionController.h"

#include "framework/container/DIContainerShell.h"

namespace Tallow {

void CameraMoveInertionController::OnInitialize() { DIContainerShell::BuildUp(*this); }

void CameraMoveInertionController::OnStart() {
    InputSystem->AddFreeMoveListener(Bind(this, &CameraMoveInertionController::OnStep));
    InputSystem->AddPointerHoldsListener(Bind(this, &CameraMoveInertionController::Reset));
    InputSystem->AddPointerUpListener(Bind(this, &CameraMoveInertionController::Reset));
}

void CameraMoveInertionController::OnStop() {
    if (!InputSystem) return;
    InputSystem->RemoveFreeMoveListener(Bind(this, &CameraMoveInertionController::OnStep));
    InputSystem->RemovePointerHoldsListener(Bind(this, &CameraMoveInertionController::Reset));
    InputSystem->RemovePointerUpListener(Bind(this, &CameraMoveInertionController::Reset));
}

void CameraMoveInertionController::OnStep(glm::vec2 delta) {
    // The new step overwrites the oldest. The sum doesn't depend on the order, so the ring needs
    // no unrolling.
    _lastIndex = (_lastIndex + 1) % PathLength;
    _path[_lastIndex] = glm::length(delta);
    float way = 0;
    // Longer steps count more than in proportion: 100 pixels add about 251, so five of them give
    // 1256, while a step of 50 adds nothing.
    for (float step : _path)
        if (step > MoveInertionThreshold) way += std::pow(step, MoveInertionPower);
    // Only the latest step gives the direction.
    _inertion = -glm::normalize(delta) * way;
}

void CameraMoveInertionController::Reset() {
    _path = {};
    _inertion = {};
}

} // namespace Tallow
