/*
 * Declares the window for another try as a model and a view. The model turns the opener's data,
 * the goals and the boosters into view data; the view reads that data when a button is pressed and
 * either restarts the level or leaves it.
 */
#pragma once

#include "data/town/FreeContentContainers.h"
#include "match3/session/GameAchievementsLogger.h"
#include "match3/session/GameController.h"
#include "match3/session/start/BaseStartGameWindowView.h"
#include "ui/loading/ISceneIniters.h"
#include "ui/windows/BaseWindowModel.h"

namespace Tallow {

class ExitGameCommand;

// Adds to the common start data the one value that decides whether the character's bubble may
// appear.
struct StartGameWindowViewData : IStartGameData {
    bool IsMovesSpent = false;
};

/// After a level was lost or left: another try, or the way home. The first press decides.
class StartGameWindowView : public BaseStartGameWindowView<StartGameWindowViewData> {
public:
    static constexpr const char* TemplatePath = "Match3/UI/Windows/StartGameWindow";

private:
    void OnAwake() override;
    void OnShow() override;
    void OnStartClick() override;
    void StartLevel(int level, LevelType levelType, bool withAdvantage) override;
    void ShowMatch3Character(bool value) override;
    void CloseButtonHandler();
    void OnPress(glm::vec3 screenPosition);

    Dependency<ExitGameCommand> ExitGame{this};
    // The type is qualified because the member of the same name hides it inside the class.
    Dependency<Tallow::GameController> GameController{this};
    Dependency<GameAchievementsLogger> LevelEnd{this};
    Dependency<FreeAmuletsContentContainer> FreeAmulets{this};
    Dependency<Match3ProgressionWrapper> Progression{this};
    Dependency<ISceneIniters> SceneIniters{this};
    Dependency<LevelStatsProvider> Stats{this};
    // At most one becomes true, since each handler gives up when the other's flag is set. Neither
    // is cleared again, so a view serves a single decision.
    bool _startButtonClicked = false, _exitButtonClicked = false;
};

class StartGameWindowModel : public BaseWindowModelWithData<StartGameWindowModelData, StartGameWindowView> {
    void Init() override;

    Dependency<IGoalsViewDataProvider> Goals{this};
    Dependency<UnlockedBoostersProvider> UnlockedBoosters{this};
};

} // namespace Tallow
