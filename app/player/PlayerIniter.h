#pragma once
#include "analytics/notifications/NotificationController.h"
#include "app/welcome/GameInitializer.h"
#include "data/progress/CurrentLevelInfoContainer.h"
#include "data/progress/LevelProvider.h"
#include "data/progress/Match3Progression.h"
#include "data/progress/StoryEnd.h"
#include "data/state/UserDataContainer.h"
#include "data/town/BuildingsContainer.h"
#include "devtools/match3/ReplayPanel.h"
#include "town/gifts/daily/DailyBonusService.h"
#include "ui/loading/LoadSceneCommands.h"

namespace Tallow {

/// The developer's way in: stands in a scene of its own, and does of the start-up what needs neither a
/// server nor an answer.
class PlayerIniter : public Component, public IDependent {
public:
    void OnCreated() override;
    void OnStarted() override;

private:
    /// Once the player is loaded.
    void BeginSession();

    Dependency<Tallow::UserDataContainer> UserDataContainer{this};
    Dependency<Tallow::BuildingsContainer> BuildingsContainer{this};
    Dependency<ILevelProvider> LevelProvider{this};
    Dependency<IAnalyticsService> AnalyticsService{this};
    Dependency<DailyBonusService> DailyBonus{this};
    Dependency<NotificationController> Notifications{this};
    std::optional<GameInitializer> _gameInitializer;
};

/// Plays a level at once, or shows its town: the one that was asked for, else the player's. After the last
/// level there is only the town. A recorded game is offered in a panel first.
class PlayerPath : public Component, public IDependent {
public:
    static inline SceneType Destination = SceneType::Match3;
    static inline std::optional<int> Level;
    /// He has no past of his own, and gets one that fits the level.
    static inline bool IsGuest = false;
    static inline std::optional<QuillEngine::GameSessionLogger> Replay;
    void OnStarted() override;

private:
    void Go();
    void MovePlayerTo(int level);
    void OpenTown();
    void Play(const LevelStart& start);

    Field<TemplateOf<ReplayPanel>> _replayPanel{this, "ReplayPanel"};
    Dependency<Tallow::UserDataContainer> UserDataContainer{this};
    Dependency<LoadSceneCommandsContainer> LoadSceneCommands{this};
    Dependency<Match3ProgressionWrapper> Progression{this};
    Dependency<CurrentLevelInfoContainerWrapper> LevelInfo{this};
    Dependency<Tallow::StoryEnd> StoryEnd{this};
};

} // namespace Tallow
