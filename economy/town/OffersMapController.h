#pragma once
#include "data/progress/Match3Progression.h"
#include "economy/offers/OfferService.h"
#include "ui/hud/icons/IconPanelContainer.h"

namespace Tallow {

/// Brings the running offers into the town: their icons, and the windows that a trigger has asked for.
class OffersMapController : public BaseController {
public:
    /// Once the store has answered. What was asked for until then is shown at each third level; what is
    /// asked for later, at once.
    void DetectForcedOffers();

private:
    void OnInitialize() override { DIContainerShell::BuildUp(*this); }
    void OnStart() override;
    void OnStop() override {}
    void OnDispose() override { _subscriptions.clear(); }

    bool IsTooSoon(int offerId, OfferTriggerType triggerType) const;
    void ForceOffer(int offerId, OfferTriggerType triggerType);
    void RemoveIconOf(int offerId);

    Dependency<OfferService> Offers{this};
    Dependency<IOpenWindowCommand> OpenWindowCommand{this};
    Dependency<IconPanelContainer> Icons{this};
    Dependency<UserDataContainer> UserData{this};
    Dependency<Match3ProgressionWrapper> Progression{this};
    std::vector<Subscription> _subscriptions;
};

} // namespace Tallow
