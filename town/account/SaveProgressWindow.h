#pragma once
#include "ui/windows/BaseWindowModel.h"

namespace Tallow {

/// What the two buttons do, once the window has closed.
struct SaveProgressWindowModelData {
    Delegate<void()> OnFbButtonClicked, OnAppleButtonClicked;
};

/// Offers the two sign-ins, with which a farm outlives its device.
class SaveProgressWindowView : public BaseWindowViewWithData<SaveProgressWindowModelData> {
public:
    static constexpr const char* TemplatePath = "Map/UI/Windows/SaveProgressWindow";

private:
    void OnAwake() override;
    void HideTap_Handler() override { HideClick_Handler(); }
    void Choose(Delegate<void()> action);

    Field<Handle<CustomButton>> fbButton{this, "SocialButton"}, appleButton{this, "AppleButton"};
};

class SaveProgressWindowModel
    : public BaseWindowModelWithData<SaveProgressWindowModelData, SaveProgressWindowView> {
    void Init() override {
        BaseWindowModelWithData::Init();
        viewData = modelData;
    }
};

} // namespace Tallow
