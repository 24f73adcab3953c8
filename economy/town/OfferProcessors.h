#pragma once
#include "analytics/notifications/NotificationLaunch.h"
#include "data/progress/Match3Progression.h"
#include "data/story/LevelEventsGetter.h"
#include "economy/offers/OfferService.h"
#include "town/events/BaseLevelEventProcessor.h"
#include "town/events/VisitWindows.h"
#include "ui/hud/icons/IconPanelContainer.h"

/// The offers' level events. The data of the first two is the offer's id.
namespace Tallow {

/// Shows the window that a trigger has asked for.
class ShowOfferWindowEventProcessor : public BaseLevelEventProcessor {
    Task<> ExecuteView() override;

    Dependency<OfferService> Offers{this};
    Dependency<IOpenWindowCommand> OpenWindowCommand{this};
    Dependency<UserDataContainer> UserData{this};
};

/// Shows the harvest fair once in a run, and again at each third new level, where the store can be reached.
class DateTimeOfferEventProcessor : public BaseLevelEventProcessor {
    Task<> ExecuteView() override;

    Dependency<OfferService> Offers{this};
    Dependency<IOpenWindowCommand> OpenWindowCommand{this};
    Dependency<UserDataContainer> UserData{this};
    Dependency<Match3ProgressionWrapper> Progression{this};
    Dependency<LevelEventsGetter> Story{this};
    Dependency<VisitWindows> Visit{this};
};

/// Gives each offer that can be bought its icon.
class OfferIconLevelEvent : public BaseLevelEventProcessor {
    Task<> ExecuteView() override;

    Dependency<OfferService> Offers{this};
    Dependency<IconPanelContainer> Icons{this};
};

/// Shows the start bundle to who has come for its notification.
class StartBundleOfferHandler : public IActionableHandler {
    Task<> Process(NotificationData data) override;
    ActionableType TypeHandler() const override { return ActionableType::Offers; }
};

} // namespace Tallow
