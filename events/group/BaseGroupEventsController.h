#pragma once
#include "data/story/LevelEventData.h"
#include "events/IAnnouncedEventController.h"
#include "events/group/GroupEventEvents.h"
#include "framework/controllers/BaseControllerWithTimer.h"
#include "server/auth/AccountStanding.h"
#include "server/events/GroupEventsServerProviders.h"
#include "toolkit/input/InputSystem.h"
#include "town/events/VisitWindows.h"
#include "ui/hud/icons/IconPanelContainer.h"
#include "ui/windows/OpenWindowCommand.h"

namespace Tallow {

/// Drives a competition during a visit of the town: adopts an event, joins its group, sends the points, and
/// has an ended one finished. What the player should see of it is noted, and shown when the queue of level
/// events comes to it; later, once nothing covers the town.
class BaseGroupEventsController : public BaseControllerWithTimer, public IAnnouncedEventController {
public:
    void ShowLockedIcon() final { LeftIconPanel->BuildLockIcon(_traits.IconType); }
    /// The event's time has run out before the player's eyes: he is in a group,
    void FinishEvent() { _work.Run(OnceClear(&BaseGroupEventsController::NoteFinish)); }
    /// or he isn't, and the next one may begin.
    void StartEvent() { _work.Run(OnceClear(&BaseGroupEventsController::CheckToStartNewEvent)); }

protected:
    struct Traits {
        GroupEventType EventType;
        IconTypes IconType;
        LevelEventData QueueStep;
        const QLog::Logger& Log;
    };
    explicit BaseGroupEventsController(Traits traits) : _traits(std::move(traits)) {}

    virtual BaseGroupEventsServerProvider& GroupEventsServerProvider() const = 0;
    /// The player has done what it takes to join a group.
    virtual bool MayJoin() const = 0;
    /// There are levels that would bring him points. Else he only sees through what he has begun.
    virtual bool CanScore() const { return true; }
    /// None without an icon.
    virtual BaseIconView* Icon() const = 0;
    virtual Task<> ShowFloatingPoint(SceneObject& icon, int count) = 0;
    virtual Task<> OpenInfoScreenAwaitable() = 0;
    virtual Task<> OpenIntroWindowAwaitable() = 0;
    virtual Task<> OpenRatingWindowAwaitable(GroupEventsRatingWindowModelData climb) = 0;

    Dependency<IOpenWindowCommand> OpenWindowCommand{this};
    Dependency<LeftIconPanelContainer> LeftIconPanel{this};

private:
    void OnInitialize() final;
    void OnStart() final;
    void OnStop() final;
    void OnDispose() final { OnStop(); }

    BaseGroupEventsDataProvider& GroupEventsProvider() const;
    bool StartEventGuard() const;
    bool HasCurrentEvent() const;
    /// The event that he takes part in has ended.
    bool IsResultDue() const;
    /// He has joined a group, and has yet to be told how it goes. What he was told is saved.
    bool IsInfoDue() const;
    std::string ToldKey() const { return "told_of_" + EnumName(_traits.EventType); }

    // What is to be done
    Task<> Begin();
    Task<> Init();
    Task<> CheckToStartNewEvent();
    bool TryToStartEvent();
    Task<> NoteFinish();
    Task<> UpdateStatus();
    Task<> ProcessTemp();
    Task<> ProcessCurrentCount();
    /// One that isn't locked.
    bool HasOpenIcon() const;
    void ShowEventIcon();

    // What is to be seen
    Task<> OnStartEvent(std::shared_ptr<Subscription> callback);
    Task<> OnStatusUpdated();
    Task<> ShowPoints();
    /// While the visit has room; at an end before the player's eyes in any case. The finish waits while he
    /// has to choose between two towns.
    bool IsRatingDue() const;
    Task<> ShowRating();

    // What happens later in the visit
    Task<> OnceClear(Task<> (BaseGroupEventsController::*step)());
    Task<> ShowOnceClear(Task<> step);
    /// The server is there again, or has sent a configuration.
    void OnNews();
    Task<> Renew();
    void OnFinished(const FinishGroupEventEvent& event);

    Dependency<Tallow::UserDataContainer> UserDataContainer{this};
    Dependency<Tallow::InputSystem> InputSystem{this};
    Dependency<VisitWindows> Visit{this};
    Dependency<AccountStanding> Account{this};
    Dependency<Tallow::ServerConfigProvider> ServerConfigProvider{this};
    const Traits _traits;
    bool AutoOpenIntro = false, AutoOpenRating = false;
    bool InitializationFinished = false;
    GroupEventsRatingWindowModelData _climb;
    int _tempCount = 0;    // the last level's points, until they are shown
    int _ratingsEnded = 0; // in this visit
    Subscription _result;  // the room for the window of an ended event
    DateTime _arrival;
    std::vector<Subscription> _subscriptions;
    TaskScope _work; // ends when the town is left
};

} // namespace Tallow
