#pragma once
#include "analytics/events/AmplitudeEventsProvider.h"
#include "data/progress/Match3Progression.h"
#include "data/resources/HomeLevelsProfile.h"
#include "data/resources/HomeUpgradeDataContainer.h"
#include "town/events/CharacterProcessors.h"
#include "town/map/buildings/BuildingBuilder.h"
#include "town/map/characters/PlayCharacterAnimationCommand.h"
#include "ui/screens/Screens.h"
#include "ui/windows/OpenWindowCommand.h"

namespace Tallow {

class HomeBuilding;

/// "3": that day ends. The girl goes home, night brings the day's gift, and in the morning the home may grow.
class NewDayEventProcessor : public SpeakingLevelEventProcessor {
    Task<> ExecuteView() override;
    void OnFailed() override;

    Task<> MoveCharacterAsync(glm::vec3 place);
    Task<> SayGoodNight();
    Task<> GiveTheGift();
    Task<> LetDayBreak();
    Task<> UpgradeHome();
    HomeBuilding& Home() const;

    Dependency<HomeLevelsProfile> HomeLevels{this};
    Dependency<HomeUpgradeDataContainer> HomeUpgrades{this};
    Dependency<DaysDataContainer> Days{this};
    Dependency<NewDayTracker> Tracker{this};
    Dependency<Match3Progression> Progression{this};
    Dependency<BuildingsContainer> Buildings{this};
    Dependency<BuildingBuilder> Builder{this};
    Dependency<ScreensProvider> Screens{this};
    Dependency<IOpenWindowCommand> OpenWindowCommand{this};
    Dependency<IPlayCharacterAnimationCommand> Animations{this};
    Dependency<AmplitudeEventsProvider> Analytics{this};
    bool _isNight = false;
    Handle<NewDayScreen> _morning;
};

} // namespace Tallow
