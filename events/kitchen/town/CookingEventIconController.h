#pragma once
#include "data/events/CookingEventProvider.h"
#include "events/IAnnouncedEventController.h"
#include "framework/controllers/BaseController.h"
#include "town/events/BaseLevelEventProcessor.h"
#include "town/events/VisitWindows.h"
#include "ui/hud/icons/IconPanelContainer.h"
#include "ui/windows/OpenWindowCommand.h"

namespace Tallow {

/// The town's queue has come to the cooking event.
struct StartCookingEventEvent {};

/// Holds the cooking event's place in that queue.
class StartCookingEventProcessor : public BaseLevelEventProcessor {
    Task<> ExecuteView() override {
        EventsBus::Publish(StartCookingEventEvent{});
        co_return;
    }
};

/// The cooking event in the town: its icon while it runs, its last window when it is won or over. It looks
/// once in a visit, after that window, and whenever the connection comes back.
class CookingEventIconController : public BaseController, public IAnnouncedEventController {
public:
    AnnouncedEventType GetAnnouncedEventType() const override { return AnnouncedEventType::Cooking; }
    void ShowLockedIcon() override { Icons->BuildLockIcon(IconTypes::CookingEvent); }
    void UpdateStatus();

private:
    void OnInitialize() override;
    void OnStart() override;
    void OnStop() override { _turn.End(); }
    void OnDispose() override { _connection.End(); }

    void OnConnectionChanged(bool isOnline);
    void OnCookingEventStart();
    void ShowCookingEventIcon();
    /// It is won, or its time has run out, and the player hasn't been told.
    bool IsOver() const;
    /// He comes back to an end, and was never in the kitchen: nobody thanks him.
    bool HasMissedIt() const;

    Dependency<LeftIconPanelContainer> Icons{this};
    Dependency<CookingEventProvider> CookingEvent{this};
    Dependency<IOpenWindowCommand> OpenWindowCommand{this};
    Dependency<Match3EventProgression> Progression{this};
    Dependency<VisitWindows> Visit{this};
    Dependency<UserDataContainer> UserData{this};
    Subscription _connection, _turn;
    Subscription _farewell; // the room for the last window
};

} // namespace Tallow
