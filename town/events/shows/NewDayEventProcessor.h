#pragma once
#include "analytics/events/AmplitudeEventsProvider.h"
#include "data/config/packs/NewDayDialoguesData.h"
#include "data/progress/Match3Progression.h"
#include "data/resources/HomeLevelsProfile.h"
#include "data/resources/HomeUpgradeDataContainer.h"
#include "toolkit/input/BasicInputGesters.h"
#include "town/events/CharacterProcessors.h"
#include "town/events/shows/CandleNightScreen.h"
#include "town/map/buildings/BuildingBuilder.h"
#include "town/map/characters/PlayCharacterAnimationCommand.h"
#include "ui/screens/Screens.h"
#include "ui/windows/OpenWindowCommand.h"

namespace Tallow {

class HomeBuilding;

/// "3": that day ends. The girl goes home, night brings the day's gift, and in the morning the home may grow.
class NewDayEventProcessor : public SpeakingLevelEventProcessor {
    void OnInit(const DataFields& fields) override;
    Task<> ExecuteView() override;
    void OnFailed() override;

    Task<> MoveCharacterAsync(glm::vec3 place);
    Task<> SayGoodNight();
    Task<> HoldCandleNight();
    /// Only behind the still of the night, which follows it unseen.
    void EndCandleNight();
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
    Dependency<IBasicInputGesters> Gestures{this};
    Dependency<AmplitudeEventsProvider> Analytics{this};
    NewDayDialogues _evening;
    Handle<SceneObject> _neighbours; // they wait for Candle Night
    bool _isNight = false;
    Handle<CandleNightScreen> _candleNight;
    Handle<NewDayScreen> _morning;
};

} // namespace Tallow
