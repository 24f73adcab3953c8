#pragma once
#include "ui/windows/BaseWindowModel.h"

namespace Tallow {

struct UpdateAppWindowViewData {
    Delegate<void()> OnAppButtonClicked;
    bool ShowExitData = false;
};

/// Sends the player to the store for a newer game. It is opened with whether he may close it.
class UpdateAppWindowView : public BaseWindowViewWithData<UpdateAppWindowViewData> {
public:
    static constexpr const char* TemplatePath = "UI/Welcome/UpdateWindow";

private:
    void OnAwake() override;
    void OnShow() override;
    void HideTap_Handler() override;

    Field<Handle<CustomButton>> toAppButton{this, "ToAppButton"};
};

class UpdateAppWindowModel : public BaseWindowModelWithData<bool, UpdateAppWindowView> {
    void Init() override;
};

} // namespace Tallow
