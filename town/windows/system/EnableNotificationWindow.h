#pragma once
#include "analytics/notifications/NotificationController.h"
#include "data/state/UserDataContainer.h"
#include "town/windows/system/SystemWindowsData.h"
#include "ui/windows/BaseWindowModel.h"
#include "ui/windows/OpenWindowCommand.h"

namespace Tallow {

struct EnableNotificationViewData {};

/// Hazel asks whether the player wants to hear from the farm while he is away.
class EnableNotificationWindowView : public BaseWindowViewWithData<EnableNotificationViewData> {
public:
    static constexpr const char* TemplatePath = "Map/UI/Windows/NotificationEnableWindow";

private:
    void OnAwake() override;
    void EnableNotificationListener();

    Field<Handle<CustomButton>> _enableButton{this, "EnableButton"};
    Field<Handle<RectTransform>> _characterPosition{this, "Character"}, _arrowPosition{this, "Arrow"};
    Dependency<Tallow::NotificationController> NotificationController{this};
};

/// Being asked starts the wait for the next time anew, whatever the answer.
class EnableNotificationWindowModel
    : public BaseWindowModelWithData<EnableNotificationWindowModelData, EnableNotificationWindowView> {
    void Init() override;
    void Hide() override;

    Dependency<UserDataContainer> DataContainer{this};
};

/// Asks the player if it is time to, and waits for his answer.
Task<> ShowEnableNotificationWindow(NotificationController& notifications, IOpenWindowCommand& openWindow);

} // namespace Tallow
