#pragma once
#include "data/state/UserDataContainer.h"
#include "data/story/LevelEventData.h"
#include "framework/controllers/BaseController.h"
#include "framework/timers/TimerManager.h"
#include "town/gifts/treasure/TreasureMapObject.h"
#include "ui/hud/icons/IconPanelContainer.h"
#include "ui/windows/OpenWindowCommand.h"

namespace Tallow {

/// At the start of a visit, asks for what the chest has to show: that it is found, that it ticks, or what it
/// holds. Only players of the first versions have one, and only one.
class TreasureMapController : public BaseController {
    void OnInitialize() override;
    void OnStart() override;
    void OnStop() override {}
    void OnDispose() override {}

    Dependency<UserDataContainer> UserData{this};
    Dependency<TreasureMapContainer> Chest{this};
    Dependency<LeftIconPanelContainer> Icons{this};
};

/// Watches the chest's clock while the player is in the town, and answers a tap on the chest.
class TreasureTimeController : public Trackable, public IDependent {
public:
    /// Once the level events are done.
    void Initialize();
    void Dispose();

    /// Shows what the chest holds, once a visit; ends when that window has closed.
    Task<> OfferReward();

private:
    void TimerManagerOnSecondTick();
    void OnTreasureClick();

    Dependency<UserDataContainer> UserData{this};
    Dependency<TimerManager> Timers{this};
    Dependency<IOpenWindowCommand> Windows{this};
    Dependency<TreasureMapContainer> Chest{this};
    bool _isOffered = false;
    Subscription _ticks, _clicks;
    TaskScope _tasks;
};

} // namespace Tallow
