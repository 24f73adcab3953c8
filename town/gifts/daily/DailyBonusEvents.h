#pragma once
#include "analytics/notifications/NotificationController.h"
#include "framework/controllers/BaseController.h"
#include "town/events/CharacterProcessors.h"
#include "town/events/VisitWindows.h"
#include "town/gifts/daily/DailyBonusService.h"
#include "town/gifts/daily/DailyBonusTree.h"
#include "ui/windows/OpenWindowCommand.h"

namespace Tallow {

/// At the start of a visit, asks for the owl's introduction or for today's present. A tap on her opens her
/// window.
class DailyBonusMapController : public BaseController {
    void OnInitialize() override;
    void OnStart() override;
    void OnStop() override {}
    void OnDispose() override { _clicks.End(); }
    void OnOwlClick();

    Dependency<DailyBonusService> Bonus{this};
    Dependency<DailyBonusMapObjectsContainer> Objects{this};
    Dependency<IOpenWindowCommand> Windows{this};
    Subscription _clicks;
};

/// The introduction: the tree shakes until it is tapped, and the owl comes out with her first present.
class DailyBonusEventProcessor : public SpeakingLevelEventProcessor {
    Task<> ExecuteView() override;
    Task<> SkipEvent() override { co_return Bonus->Activate(); }
    void OnFailed() override { SettleOwl(); }

    Task<> AwaitTap();
    void SettleOwl();
    DailyBonusTree& Tree() const { return Objects->Get(DailyBonusMapObjectType::Owl); }

    Dependency<DailyBonusService> Bonus{this};
    Dependency<DailyBonusMapObjectsContainer> Objects{this};
    Dependency<CharacterMover> GirlMover{this};
    Dependency<PointersController> Pointers{this};
    Dependency<IOpenWindowCommand> Windows{this};
    Dependency<NotificationController> Notifications{this};
};

/// Today's present, and now and then the question about notifications.
class DailyBonusWindowEventProcessor : public BaseLevelEventProcessor {
    Task<> ExecuteView() override;

    Dependency<VisitWindows> Visit{this};
    Dependency<IOpenWindowCommand> Windows{this};
    Dependency<NotificationController> Notifications{this};
};

} // namespace Tallow
