#pragma once
#include "data/progress/CurrentLevelInfoContainer.h"
#include "data/town/FreeContentContainers.h"
#include "match3/session/GameStateListener.h"
#include "match3/session/awards/AwardsModificators.h"
#include "platform/interface/Button.h"
#include "ui/loading/LoadSceneCommands.h"
#include "ui/windows/OpenWindowCommand.h"

namespace Tallow {

/// The testers' panel beside the board: ends the level, changes its speed and moves, steps through a recorded
/// game, leads to the neighbouring levels, and reports the level's log.
class DebugView : public Component, public IDependent {
public:
    void OnCreated() override;
    void OnStarted() override;
    void OnDestroyed() override;

private:
    void OnClick(const Field<Handle<Button>>& button, void (DebugView::*action)());

    void Win();
    void Fail();
    Task<> ShowExitWindow();
    void SendLog();
    void PlayNextMove();
    void ChangeTimeScale();
    void ShowTimeScale(float scale);
    void SelectMoves();
    void SetMoves();
    void PreviousLevel();
    void NextLevel();
    void LoadLevel(int level);
    void ShowMoves();

    Field<Handle<Button>> _win{this, "Win"}, _fail{this, "Fail"}, _log{this, "Log"}, _next{this, "Next"},
        _timeScale{this, "TimeScale"}, _previousLevel{this, "PreviousLevel"}, _nextLevel{this, "NextLevel"},
        _selectMoves{this, "SelectMoves"}, _setMoves{this, "SetMoves"};
    Field<Handle<Text>> _movesText{this, "MovesText"}, _timeScaleText{this, "TimeScaleText"},
        _selectedMovesText{this, "SelectedMovesText"}, _logText{this, "LogText"};

    Dependency<Tallow::GameController> GameController{this};
    Dependency<Tallow::GameStateListener> GameStateListener{this};
    Dependency<IOpenWindowCommand> OpenWindowCommand{this};
    Dependency<LoadSceneCommandsContainer> LoadSceneCommands{this};
    Dependency<AwardsModificatorFactory> AwardsModificators{this};
    Dependency<CurrentLevelInfoContainerWrapper> LevelInfo{this};
    Dependency<FreeAmuletsContentContainer> FreeAmulets{this};

    size_t _nextTimeScale = 0, _selectedMoves = 2;
    bool _isBusy = false;
    std::vector<Subscription> _events;
};

} // namespace Tallow
