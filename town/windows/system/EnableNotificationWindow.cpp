/*
 * Opens the window that asks for notifications if the controller finds it time, and waits until it
 * is closed. The model resets the stored data as it opens and calls the opener's callback as it
 * hides.
 */
#include "town/windows/system/EnableNotificationWindow.h"

#include "framework/helpers/DeviceHelpers.h"

namespace Tallow {

REGISTER_COMPONENT(EnableNotificationWindowView);

void EnableNotificationWindowModel::Init() {
    BaseWindowModelWithData::Init();
    DataContainer->notificationsData.ResetNotificationWindowData();
}

void EnableNotificationWindowModel::Hide() {
    BaseWindowModelWithData::Hide();
    modelData.DisposeCallback();
}

void EnableNotificationWindowView::OnAwake() {
    _enableButton->AddListener(Bind(this, &EnableNotificationWindowView::EnableNotificationListener));
    // Phones keep the positions of the template; only a tablet gets the two below.
    if (!DeviceHelper::IsTablet()) return;
    _characterPosition->SetPosition({-135, -260});
    _arrowPosition->SetPosition({-11.8f, -150});
}

void EnableNotificationWindowView::EnableNotificationListener() {
    NotificationController->EnableNotifications();
    HideClick_Handler();
}

Task<> ShowEnableNotificationWindow(NotificationController& notifications, IOpenWindowCommand& openWindow) {
    if (notifications.IsTimeToAsk())
        co_await openWindow.ExecuteAndWaitClosed<EnableNotificationWindowModel>();
}

} // namespace Tallow
