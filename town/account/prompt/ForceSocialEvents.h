#pragma once
#include "framework/controllers/BaseController.h"
#include "town/account/SocialService.h"
#include "town/events/BaseLevelEventProcessor.h"
#include "town/events/VisitWindows.h"
#include "ui/hud/icons/IconPanelContainer.h"

/// What a visit of the town brings for one who has never signed in, or was never thanked for it.
namespace Tallow {

/// Queues the invitation: at once the first time, later only before the first level of a session.
class ForceSocialMapController : public BaseController {
    void OnInitialize() override;
    void OnStart() override;
    void OnStop() override {}
    void OnDispose() override {}

    Dependency<Tallow::SocialService> SocialService{this};
    Dependency<Tallow::UserDataContainer> UserDataContainer{this};
    Dependency<IconPanelContainer> Icons{this};
};

/// Queues the reward, if it is owed.
class ForceSocialRewardMapController : public BaseController {
    void OnInitialize() override;
    void OnStart() override;
    void OnStop() override {}
    void OnDispose() override {}

    Dependency<Tallow::UserDataContainer> UserDataContainer{this};
    Dependency<Tallow::FbDecorator> FbDecorator{this};
};

/// Shows the invitation. The first one that is closed without an answer flies to the HUD as an icon.
class ForceSocialEventProcessor : public BaseLevelEventProcessor {
    Task<> ExecuteView() override;

    Dependency<VisitWindows> Visit{this};
    Dependency<Tallow::SocialService> SocialService{this};
    Dependency<Tallow::UserDataContainer> UserDataContainer{this};
    Dependency<IconPanelContainer> Icons{this};
};

/// Gives the reward, once the first lessons are over.
class ForceSocialRewardEventProcessor : public BaseLevelEventProcessor {
    Task<> ExecuteView() override;

    Dependency<Tallow::SocialService> SocialService{this};
    Dependency<Tallow::UserDataContainer> UserDataContainer{this};
};

} // namespace Tallow
