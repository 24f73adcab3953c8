#pragma once
#include "data/economy/CashVaultProvider.h"
#include "match3/session/screens/BaseMatch3Screen.h"
#include "ui/tooltips/TooltipController.h"
#include "ui/windows/CloseTapManager.h"

namespace Tallow {

/// Answers as the finger goes down, on its object or on one below it.
class ColliderTapManager : public BaseCloseTapManager, public IPressHandler {
public:
    void OnPointerDown(const PointerEvent& event) override { InvokeEvent({event.PressPosition, 0}); }
};

/// Shows what a win puts into the savings box, before that is booked. A tap ends it early.
class CashVaultScreen : public BaseMatch3Screen {
public:
    /// The level's coins.
    void SetCoinsCount(int count) { _coinsCount = count; }
    /// Ends at once unless the box takes coins.
    Task<> RunAwaitable();

private:
    Task<> Show();

    Field<Handle<Animator>> animator{this, "Animator"};
    Field<Handle<Text>> coinsCount{this, "CoinsCount"};
    Field<Handle<ColliderTapManager>> colliderTapManager{this, "Catcher"};
    Field<Handle<SceneObject>> root{this, "TooltipPlace"};
    Dependency<TooltipController> Tooltips{this};
    Dependency<CashVaultProvider> Vault{this};
    int _coinsCount = 0;
    Handle<ITooltipView> _view;
};

} // namespace Tallow
