#pragma once
#include "data/resources/IMapProgression.h"
#include "data/story/BuildingSavesDataGetter.h"
#include "data/town/BuildingsContainer.h"
#include "toolkit/cameras/CamerasContainer.h"
#include "town/achievements/list/AchievementViewsController.h"
#include "town/map/buildings/BuildingSoundPlayer.h"
#include "ui/tooltips/TooltipController.h"
#include "ui/windows/OpenWindowCommand.h"

namespace Tallow {

/// One answer to a tap on a building.
class ISelectAction : public IDependent {
public:
    ~ISelectAction() override = default;
    /// Whether it has taken the tap.
    virtual bool Run(const BuildingData& building, glm::vec2 mousePosition) = 0;
};

/// Plays the sound of whatever has been built, and opens the home's window; not while an award is claimed
/// there.
class TryOpenHomeWindowAction : public ISelectAction {
public:
    bool Run(const BuildingData& building, glm::vec2 mousePosition) override;

private:
    Dependency<BuildingSoundPlayer> Sounds{this};
    Dependency<IOpenWindowCommand> OpenWindowCommand{this};
    Dependency<AchievementViewsController> Achievements{this};
};

/// Lets a ruin say its line, one at a time.
class ZeroStageTooltipAction : public ISelectAction {
public:
    bool Run(const BuildingData& building, glm::vec2 mousePosition) override;

protected:
    bool IsShowing() const { return _tooltip && _tooltip->Active(); }

    Dependency<TooltipController> Tooltips{this};
    Dependency<ICamerasContainer> Cameras{this};
    Handle<ITooltipView> _tooltip;
};

/// Tells what a building is waiting for. A ruin for which the story has no plans says its line.
class TryShowCustomTextOnBuilding : public ZeroStageTooltipAction {
public:
    bool Run(const BuildingData& building, glm::vec2 mousePosition) override;

private:
    /// None when there is nothing to promise.
    const char* TextKey(const BuildingData& building, int toLevel) const;

    Dependency<BuildingSavesDataGetter> Saves{this};
    Dependency<IMapProgression> Progression{this};
};

} // namespace Tallow
