/*
 * Counts the locks on input and switches the event system off with the first and on again with the
 * last. Lock and Unlock also show and hide the spinner, which isn't counted.
 */
#include "ui/loading/LockScreenView.h"

#include "framework/container/DIContainerShell.h"
#include "platform/core/QLog/LogManager.h"
#include "platform/core/Text.h"

namespace Tallow {

REGISTER_COMPONENT(LockScreenView);
REGISTER_COMPONENT(SpinnerView);

void LockScreenView::OnCreated() {
    if (InitInstance(false)) _spinnerView->SetActive(false);
}

void LockScreenView::Lock() {
    Log().Info("Lock");
    _spinnerView->SetActive(true);
    LockInput();
}

void LockScreenView::Unlock() {
    Log().Info("Unlock");
    _spinnerView->SetActive(false);
    UnlockInput();
}

void LockScreenView::LockInput() {
    Log().Info(Format("LockInput _lockInputCounter: {0}", _lockInputCounter));
    // The dependency is filled at its first use, not when the view is created.
    if (!EventSystem) DIContainerShell::BuildUp(*this);
    // Two locks take the counter from 0 to 1 to 2, and only the step from 0 disables the event
    // system.
    if (_lockInputCounter++ == 0) EventSystem->SetEnabled(false);
}

void LockScreenView::UnlockInput() {
    Log().Info(Format("UnlockInput _lockInputCounter: {0}", _lockInputCounter));
    // Each call must answer an earlier LockInput. From 2 the first release leaves 1 and input
    // stays off; the second reaches 0 and turns it on.
    --_lockInputCounter;
    if (!EventSystem) DIContainerShell::BuildUp(*this);
    if (_lockInputCounter == 0) EventSystem->SetEnabled(true);
}

void SpinnerView::OnUpdate() {
    // The rotation's own part in the step makes it swing a little.
    const float degrees = Object().Rotation().z - _speed;
    Object().SetLocalAngles(Object().LocalAngles() + glm::vec3(0, 0, degrees));
}

} // namespace Tallow
