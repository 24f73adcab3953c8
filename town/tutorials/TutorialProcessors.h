#pragma once
#include "data/progress/CurrentLevelInfoContainer.h"
#include "match3/session/awards/AwardsModificators.h"
#include "town/account/SocialService.h"
#include "town/events/BaseLevelEventProcessor.h"
#include "town/map/decorations/DecorationController.h"
#include "town/tutorials/MapTutorial.h"
#include "ui/loading/LoadSceneCommands.h"
#include "ui/windows/OpenWindowCommand.h"

/// The level events that teach a new player.
namespace Tallow {

/// Asks for the player's name, unless he has one; who has signed in by then gets his reward.
class NameWindowEventProcessor : public BaseLevelEventProcessor {
protected:
    /// Whether it had to.
    Task<bool> AskName();
    Task<> ExecuteView() override;

private:
    Dependency<UserDataContainer> UserData{this};
    Dependency<IOpenWindowCommand> OpenWindowCommand{this};
    Dependency<Tallow::SocialService> SocialService{this};
};

/// Asks for the name, too, and then starts the level without its window.
class FirstPlayEventProcessor : public NameWindowEventProcessor {
    Task<> ExecuteView() override;
    Task<> SkipEvent() override { return StartLevel(); }
    /// Never ends: what else the visit holds would only flash up.
    Task<> StartLevel();

    Dependency<CurrentLevelInfoContainerWrapper> LevelInfo{this};
    Dependency<AwardsModificatorFactory> Modificators{this};
    Dependency<LoadSceneCommandsContainer> LoadSceneCommands{this};
};

/// Points at the play button, and doesn't wait for the press.
class PlayM3EventProcessor : public BaseLevelEventProcessor {
    Task<> ExecuteView() override;

    Dependency<MapTutorial> Tutorial{this};
};

/// Points at the weathercock until the player has found the way to its skins; once, and without waiting.
class ChooseDecorationTutorialProcessor : public BaseLevelEventProcessor {
    Task<> ExecuteView() override;

    Dependency<MapTutorial> Tutorial{this};
    Dependency<DecorationController> Decorations{this};
    Dependency<UserDataContainer> UserData{this};
};

} // namespace Tallow
