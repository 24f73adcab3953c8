#pragma once
#include "data/economy/CashVaultProvider.h"
#include "economy/filling/FillingOfferIconView.h"
#include "economy/icons/CountableMapItem.h"
#include "ui/tooltips/TooltipViews.h"

namespace Tallow {

/// The coins that drop into the icon of the savings box.
class AddCoinMap : public CountableMapItem {
public:
    /// Called by its clip.
    void PlayAddCoinsSound();
};

/// The savings box in the HUD, with the count of its coins. Its lid is open once they can be bought.
class CashVaultIconView : public FillingOfferIconView {
public:
    void Init(IconTypes type, const OfferViewData* data) override;
    /// Shows what was saved since the icon was last seen. It ends early when the icon goes.
    Task<> PlayCoinsAnimations(std::stop_token token);

private:
    FillingOfferProvider& Offer() const override { return *Vault; }
    bool IsOfferRunning() const override { return Vault->IsActiveEvent(); }
    void OpenWindow() override { OpenWindowCommand->Execute<CashVaultIntroWindowModel>(); }
    void SetCoinsCount(int count);

    Field<Handle<CashVaultTooltipView>> tooltip{this, "Tooltip"}; // counts up in `countText`
    Field<Handle<Text>> countText{this, "CountText"}, openSafeText{this, "OpenSafeText"};
    Field<Handle<Image>> cashVaultImage{this, "Image"};
    Field<Handle<SceneObject>> root{this, "Counter"};
    Dependency<CashVaultProvider> Vault{this};
    bool _activateCoins = false;
};

} // namespace Tallow
