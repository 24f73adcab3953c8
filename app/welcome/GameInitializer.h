#pragma once
#include "analytics/PlayerEventsReporter.h"
#include "data/state/UserDataContainer.h"
#include "framework/localization/LocalizationService.h"
#include "match3/session/LoyaltyFlagsController.h"
#include "server/sync/DataVersionController.h"
#include "toolkit/RenderTexturesContainer.h"
#include "toolkit/audio/AudioCommands.h"
#include "toolkit/cameras/ResolutionManager.h"
#include "town/account/OblivionService.h"
#include "town/achievements/progress/BuildAchievementsController.h"

namespace Tallow {

/// What must happen once in a run before anything else. The first scene makes one and prepares it before its
/// other objects wake, and starts it in its first frame; those of later scenes do nothing.
class GameInitializer : public IDependent {
public:
    GameInitializer();
    /// Services, texts and the screen.
    void Prepare();
    /// The player and the configuration.
    void Start();

    /// The containers that keep a part of the configuration take it anew.
    static void ReadConfiguration();

private:
    void SetUserData();
    /// A town that is there without its cloud version, after a damage, stays until the server shows its copy.
    void BeginProfile();

    Dependency<Tallow::RenderTexturesContainer> RenderTexturesContainer{this};
    Dependency<IAnalyticsService> AnalyticsService{this};
    Dependency<Tallow::AmplitudeEventsProvider> AmplitudeEventsProvider{this};
    Dependency<Tallow::PlayerEventsReporter> PlayerEventsReporter{this};
    Dependency<UserDataContainer> UserData{this};
    Dependency<IAudioCommandsExecuter> AudioCommandsExecuter{this};
    Dependency<IResolutionManager> ResolutionManager{this};
    Dependency<Tallow::DataVersionController> DataVersionController{this};
    Dependency<ILocalizationService> LocalizationService{this};
    Dependency<LoyaltyFlagsController> Loyalty{this};
    Dependency<BuildAchievementsController> Achievements{this};
    Dependency<OblivionService> _farewell{this}; // a deletion may be finished in any scene

    static inline bool _isInitialized = false;
};

} // namespace Tallow
