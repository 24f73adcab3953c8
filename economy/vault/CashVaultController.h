#pragma once
#include "data/economy/CashVaultProvider.h"
#include "economy/offers/BaseOfferController.h"
#include "town/events/BaseLevelEventProcessor.h"
#include "town/events/VisitWindows.h"
#include "ui/hud/icons/IconPanelContainer.h"
#include "ui/windows/OpenWindowCommand.h"

namespace Tallow {

/// Brings the savings box into each visit of the town: its icon, and its window when it is new or has passed
/// a mark.
class CashVaultController : public BaseOfferController {
private:
    void OnStart() override;
    Task<> TryShowFloatingPoints() override;
    bool CanShowIntroWindow() const;

    Dependency<CashVaultProvider> Vault{this};
    Dependency<IconPanelContainer> Icons{this};
};

class CashVaultIntroLevelEvent : public BaseLevelEventProcessor {
private:
    Task<> ExecuteView() override;

    Dependency<VisitWindows> Visit{this};
    Dependency<CashVaultProvider> Vault{this};
    Dependency<IOpenWindowCommand> OpenWindowCommand{this};
};

class CashVaultIconLevelEvent : public BaseLevelEventProcessor {
private:
    Task<> ExecuteView() override;

    Dependency<IconPanelContainer> Icons{this};
};

} // namespace Tallow
