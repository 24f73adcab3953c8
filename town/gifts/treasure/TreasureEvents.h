#pragma once
#include "analytics/events/AmplitudeEventsProvider.h"
#include "town/events/CharacterProcessors.h"
#include "town/gifts/treasure/TreasureControllers.h"

namespace Tallow {

/// Hazel finds the chest, and its clock begins to run.
class TreasureEventProcessor : public SpeakingLevelEventProcessor {
    Task<> ExecuteView() override;
    void OnFailed() override { SetHudHidden(false); }
    void SetHudHidden(bool isHidden);

    Dependency<TreasureMapContainer> Chest{this};
    Dependency<CharacterMover> GirlMover{this};
    Dependency<IOpenWindowCommand> Windows{this};
    Dependency<UserDataContainer> UserData{this};
    Dependency<LeftIconPanelContainer> Icons{this};
    bool _hidesHud = false;
};

/// The clock ran out while the player was away.
class TreasureGetRewardEventProcessor : public BaseLevelEventProcessor {
    Task<> ExecuteView() override;

    Dependency<TreasureTimeController> Watch{this};
    Dependency<UserDataContainer> UserData{this};
    Dependency<AmplitudeEventsProvider> Analytics{this};
};

/// A reminder that it still runs.
class ShowTreasureWindowEventProcessor : public BaseLevelEventProcessor {
    Task<> ExecuteView() override;

    Dependency<IOpenWindowCommand> Windows{this};
};

} // namespace Tallow
