#pragma once
#include "data/economy/CumulativeOfferProvider.h"
#include "economy/offers/BaseOfferController.h"
#include "town/events/BaseLevelEventProcessor.h"
#include "town/events/VisitWindows.h"
#include "town/hud/OpenM3Button.h"
#include "town/map/decorations/DecorationController.h"
#include "ui/hud/icons/IconPanelContainer.h"

namespace Tallow {

/// Brings the coupon book into each visit of the town: its icon, and its window when it begins, when it is
/// full, and once more when its time is over.
class CumulativeOfferController : public BaseOfferController {
public:
    /// It has run out before the player's eyes: it is shown for the last time as soon as nothing else is. If
    /// he goes on first, the next visit shows it.
    void TryFinishOffer() { Tasks().Run(FinishOffer()); }

private:
    void OnStart() override;
    Task<> TryShowFloatingPoints() override;
    Task<> UpdateIconView();
    Task<> FinishOffer();

    Dependency<VisitWindows> Visit{this};
    Dependency<CumulativeOfferProvider> Coupons{this};
    Dependency<IconPanelContainer> Icons{this};
    Dependency<IOpenWindowCommand> OpenWindowCommand{this};
    Dependency<DecorationController> Decorations{this};
};

class CumulativeOfferIntroLevelEvent : public BaseLevelEventProcessor {
private:
    Task<> ExecuteView() override;

    Dependency<VisitWindows> Visit{this};
    Dependency<CumulativeOfferProvider> Coupons{this};
    Dependency<IOpenWindowCommand> OpenWindowCommand{this};
    Dependency<OpenM3Button> PlayButton{this};
};

class CumulativeOfferIconLevelEvent : public BaseLevelEventProcessor {
private:
    Task<> ExecuteView() override;

    Dependency<IconPanelContainer> Icons{this};
};

} // namespace Tallow
