#pragma once
#include "platform/interface/InputField.h"
#include "town/account/OblivionService.h"
#include "ui/windows/BaseWindowModel.h"

namespace Tallow {

struct ConfirmRemoveWindowData {
    std::string HeaderTest, FirstMessage, YesButtonText, NoButtonText;
    std::string ConfirmMessage, ConfirmCancelButtonText, ConfirmSuccessButtonText;
};

/// Asks twice before the account is deleted, the second time for a typed word. It stays open after a try that
/// has failed, and tells of a missing connection.
class ConfirmRemoveDataWindowView : public BaseWindowViewWithData<ConfirmRemoveWindowData> {
public:
    static constexpr const char* TemplatePath = "Map/UI/Windows/ConfirmRemoveProfile";

private:
    void OnAwake() override;
    void OnShow() override;
    void OnHide() override;
    void HideTap_Handler() override {}

    void YesButtonListener();
    void OnChangeInputValue(const std::string& word);
    Task<> SuccessButtonListener();
    void CancelButtonListener();

    Field<Handle<Text>> _header{this, "Header"}, _firstMessage{this, "FirstMessage"},
        _confirmMessage{this, "ConfirmMessage"};
    Field<Handle<CustomButton>> _yesButton{this, "Yes"}, _noButton{this, "No"}, _cancelButton{this, "Cancel"},
        _successButton{this, "Success"};
    Field<Handle<SceneObject>> _confirmContainer{this, "FirstStep"}, _removeContainer{this, "TypingStep"};
    Field<Handle<InputField>> _inputField{this, "InputField"};
    Dependency<Tallow::OblivionService> OblivionService{this};
    Dependency<IOpenWindowCommand> OpenWindowCommand{this};
    bool _isActiveOblivion = false;
};

class ConfirmRemoveWindowDataModel : public BaseWindowModelWithoutData<ConfirmRemoveDataWindowView> {
    void Init() override;
};

} // namespace Tallow
