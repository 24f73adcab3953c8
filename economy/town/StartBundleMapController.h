#pragma once
#include "economy/offers/OfferService.h"
#include "economy/town/StartBundleBox.h"

namespace Tallow {

/// Keeps the parcel in the town from the start bundle's arrival until that, or its last chance, is bought or
/// over.
class StartBundleMapController : public BaseController {
    void OnInitialize() override { DIContainerShell::BuildUp(*this); }
    void OnStart() override;
    void OnStop() override {}
    void OnDispose() override;

    bool HasUnfinishedTransaction() const;
    void OnClickBox();
    void OnOfferEnded(int offerId, const char* how);

    Dependency<OfferService> Offers{this};
    Dependency<StartBundleObjectsMapContainer> ObjectsMapContainer{this};
    Dependency<IOpenWindowCommand> OpenWindowCommand{this};
    Subscription _clicks, _purchases, _expiries;
};

} // namespace Tallow
