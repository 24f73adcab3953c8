#pragma once
#include "analytics/notifications/NotificationController.h"
#include "data/BuildingType.h"
#include "framework/commands/Commands.h"
#include "toolkit/controls/RootContainer.h"
#include "toolkit/flights/PickUpItemViews.h"
#include "town/hud/OpenM3Button.h"
#include "ui/awards/AwardScreenViewFactory.h"
#include "ui/windows/OpenWindowCommand.h"

namespace Tallow {

/// Shows a bonus that has been taken: it flies to the middle of the screen, and at a tap on to the play
/// button.
class GeneratedBonusesPickUper : public IDependent {
public:
    Task<> PickUpAsync(SceneObject& from, std::shared_ptr<const Sprite> sprite, BuildingType building);

private:
    Dependency<OpenM3Button> PlayButton{this};
    Dependency<AwardScreenViewFactory> Screens{this};
    Dependency<IRootContainer> TooltipRoot{this, "UITooltipContainer"};
    Dependency<NotificationController> Notifications{this};
    Dependency<IOpenWindowCommand> OpenWindowCommand{this};
    Dependency<PickUpItemViewsContainer> Items{this};
};

/// Lets a building's generator make a bonus on the spot, and takes it.
class AddAndPickUpBonus : public BaseCommandWithData<BuildingType> {
public:
    void Execute() override;
};

} // namespace Tallow
