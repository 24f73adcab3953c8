#pragma once
#include "platform/interface/Text.h"
#include "ui/windows/BaseWindowModel.h"

/// The windows that only show what their templates hold.
namespace Tallow {

/// The player has played every level that there is.
class SoonWindowView : public BaseWindowView {
public:
    static constexpr const char* TemplatePath = "Map/UI/Windows/SoonWindow";

private:
    void OnAwake() override { _okButton->AddListener(Bind(this, &SoonWindowView::HideClick_Handler)); }

    Field<Handle<CustomButton>> _okButton{this, "OkButton"};
};

class SoonWindowModel : public BaseWindowModel<SoonWindowView> {};

/// The server has closed the account.
class UserBannedWindowView : public BaseWindowView {
public:
    static constexpr const char* TemplatePath = "UI/Welcome/UserBannedWindow";
};

class UserBannedWindowModel : public BaseWindowModel<UserBannedWindowView> {};

/// The account was deleted; this is the end of the way.
class ReinstallAppWindowView : public BaseWindowView {
public:
    static constexpr const char* TemplatePath = "Map/UI/Windows/ReinstallAppWindow";

private:
    void OnAwake() override;
    void HideTap_Handler() override {}

    Field<Handle<Text>> _folder{this, "Folder"}; // which he has to remove
};

class ReinstallAppWindowModel : public BaseWindowModel<ReinstallAppWindowView> {};

} // namespace Tallow
