#pragma once
#include "data/progress/Match3Progression.h"
#include "toolkit/controls/CustomButton.h"
#include "town/map/decorations/DecorationController.h"

namespace Tallow {

/// The HUD's brush: it puts bubbles over the decorations that can be dressed, in place of the HUD. Until
/// there is one it stays away.
class DecorationTooltipsButton : public Component, public IDependent {
public:
    void OnCreated() override;

private:
    Field<Handle<CustomButton>> _button{this, "Button"};
    Dependency<DecorationController> Decorations{this};
    Dependency<Match3ProgressionWrapper> Progression{this};
    Subscription _decorations;
};

/// Comes and goes with the bubbles, and leads back from them to the HUD.
class DecorationTooltipsHideButton : public Component, public IDependent {
public:
    void OnCreated() override;

private:
    void Move(bool isShown);

    Field<Handle<CustomButton>> _button{this, "Button"};
    Dependency<DecorationController> Decorations{this};
    bool _isShown = false;
    Tween _move;
    Subscription _tooltips;
};

} // namespace Tallow
