#pragma once
#include "toolkit/controls/CustomButton.h"
#include "ui/hud/icons/IconViews.h"

namespace Tallow {

/// The HUD's way back to the invitation to sign in.
class FbIconView : public BaseIconView {
public:
    /// Off the panel of the present scene, if it has one.
    static void Remove();

    void OnCreated() override;

private:
    Field<Handle<CustomButton>> _button{this, "Button"};
};

} // namespace Tallow
