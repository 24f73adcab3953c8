#pragma once
#include "town/account/SocialService.h"
#include "ui/windows/BaseWindowModel.h"

namespace Tallow {

/// Which of the two buttons are there, and what they do once the window has closed. Without an action, a
/// button signs in or out.
struct SaveProgressWindowModelData {
    bool HasFb = true, HasApple = true;
    Delegate<void()> OnFbButtonClicked, OnAppleButtonClicked;
};

/// Offers the two sign-ins, with which a farm outlives its device.
class SaveProgressWindowView : public BaseWindowViewWithData<SaveProgressWindowModelData> {
public:
    static constexpr const char* TemplatePath = "Map/UI/Windows/SaveProgressWindow";

private:
    void OnAwake() override;
    void OnShow() override;
    void HideTap_Handler() override { HideClick_Handler(); }
    void Choose(Delegate<void()> action);

    Field<Handle<CustomButton>> fbButton{this, "SocialButton"}, appleButton{this, "AppleButton"};
};

class SaveProgressWindowModel
    : public BaseWindowModelWithData<SaveProgressWindowModelData, SaveProgressWindowView> {
    void Init() override;
    /// It outlives the window, and so takes what it needs along.
    Delegate<void()> SignInOrOut(SignInPlatform platform) const;

    Dependency<Tallow::SocialService> SocialService{this};
    Dependency<Tallow::SignIns> SignIns{this};
    Dependency<IOpenWindowCommand> OpenWindowCommand{this};
};

} // namespace Tallow
