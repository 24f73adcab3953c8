#pragma once
#include "economy/discount/FirstPaymentDiscountController.h"
#include "town/events/BaseLevelEventProcessor.h"
#include "town/events/VisitWindows.h"
#include "ui/hud/PlayerResourcesUI.h"

namespace Tallow {

/// At each visit: queues the discount's start when it is due, and ends it when its time is up.
class FirstPaymentDiscountMapController : public BaseController {
    void OnInitialize() override { DIContainerShell::BuildUp(*this); }
    void OnStart() override;
    void OnStop() override {}
    void OnDispose() override {}

    Dependency<FirstPaymentDiscountController> Discount{this};
};

/// Starts the discount, tells of it, and leads into the bank.
class FirstPaymentDiscountEventProcessor : public BaseLevelEventProcessor {
    Task<> ExecuteView() override;

    Dependency<VisitWindows> Visit{this};
    Dependency<IOpenWindowCommand> OpenWindowCommand{this};
    Dependency<IMonetizationService> Monetization{this};
    Dependency<FirstPaymentDiscountController> Discount{this};
    Dependency<PlayerResourcesUI> Counters{this};
};

} // namespace Tallow
