#pragma once
#include "analytics/events/AmplitudeEventsProvider.h"
#include "data/state/UserDataContainer.h"
#include "platform/interface/InputField.h"
#include "ui/windows/BaseWindowModel.h"

namespace Tallow {

struct UserNameWindowData {
    std::string PlayerName;
};

/// Where the player types his name. What stands in the field when the window is hidden is stored, unless it
/// is blank.
class UserNameWindowView : public BaseWindowViewWithData<UserNameWindowData> {
public:
    static constexpr const char* TemplatePath = "Map/UI/Windows/PlayerNameWindow";

private:
    static constexpr size_t NameLength = 2; // the least that can be confirmed

    void OnAwake() override;
    void OnShow() override;
    void OnHide() override;
    void OnWindowFocus(bool value) override;
    void HideTap_Handler() override {}
    void Check();

    Field<Handle<InputField>> _inputField{this, "InputField"};
    Field<Handle<CustomButton>> _confirmEnable{this, "ConfirmEnable"};
    Field<Handle<SceneObject>> _confirmDisable{this, "ConfirmDisable"};
    Dependency<Tallow::UserDataContainer> UserDataContainer{this};
    Dependency<Tallow::AmplitudeEventsProvider> AmplitudeEventsProvider{this};
};

class UserNameWindowModel : public BaseWindowModelWithoutData<UserNameWindowView> {
    void Init() override;

    Dependency<Tallow::UserDataContainer> UserDataContainer{this};
};

} // namespace Tallow
