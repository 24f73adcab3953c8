#pragma once
#include "ui/hud/PointersController.h"
#include "ui/windows/BaseWindowModel.h"

namespace Tallow {

/// Tells that gold is won in levels, and then points at the play button.
class NotEnoughMoneyWindowView : public BaseWindowView {
public:
    static constexpr const char* TemplatePath = "Map/UI/Windows/NotEnoughMoneyWindow";

private:
    void OnAwake() override;
    Task<> OnOkClickedAsync();

    Field<Handle<CustomButton>> _okButton{this, "OkButton"};
    Dependency<PointersController> Pointers{this};
};

class NotEnoughMoneyWindowModel : public BaseWindowModel<NotEnoughMoneyWindowView> {};

} // namespace Tallow
