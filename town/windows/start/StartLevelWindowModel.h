#pragma once

#include "analytics/events/AllAnalytics.h"
#include "town/windows/start/StartLevelSlots.h"
#include "town/windows/start/StartLevelWindowView.h"
#include "town/windows/start/StoredGoalsViewDataProviders.h"
#include "ui/windows/BaseWindowModel.h"

namespace Tallow {

/// Fills the town's start window, and teaches what is new in it: a helper first, then a booster.
class StartLevelWindowModel
    : public BaseWindowModelWithData<StartLevelWindowModelData, StartLevelWindowView> {
    void Init() override;
    void Show() override;
    void OnFocus(bool value) override;
    void Hide() override;

    void ShowSlotsAnew();
    /// His hours may end while the window is open.
    Task<> FollowWorker();
    Task<> Teach();
    Task<> ComeIntoView();
    Task<> StartTutorial();
    Task<> TeachBooster(PackageType type);
    Task<> LeadToStartButton();
    void FinishBoosterTutorial();
    /// `step`: 0 at the booster, 1 at the button.
    void LogBoosterStep(int step, const char* reason);

    Dependency<MapGoalsViewDataProvider> Goals{this};
    Dependency<StartLevelSlots> Slots{this};
    Dependency<WorkersContainer> Workers{this};
    Dependency<AdvantagesSwitchState> SwitchState{this};
    Dependency<UnlockedBoostersProvider> UnlockedBoosters{this};
    Dependency<StartLevelWindowTutorial> Tutorial{this};
    Dependency<UserDataContainer> UserData{this};
    Dependency<AmplitudeEventsProvider> Analytics{this};
    Dependency<AllAnalytics> TutorialAnalytics{this};

    PackageType _packageType{}; // the one that is taught
    bool _isBoosterChosen = false;
};

} // namespace Tallow
