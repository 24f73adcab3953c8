#pragma once
#include "analytics/events/AllAnalytics.h"
#include "data/config/packs/TutorialsData.h"
#include "data/economy/GameContentService.h"
#include "match3/session/hud/RainbowBonus.h"
#include "match3/session/hud/SettingsPanel.h"
#include "toolkit/input/BasicInputGesters.h"
#include "ui/tutorial/TutorialView.h"

namespace Tallow {

class TutorialController;

/// One tutorial on the board: shows each step, waits for the player to do it, and at the end notes it as
/// finished. However it ends, it gives back the locks that it has taken.
class Lesson : public IDependent {
public:
    /// The lesson of the building's bonus lasts until the bonus is used, not only chosen.
    static constexpr int BuildingBonusId = 12;
    static constexpr int MinStepSwitchDelay = 500; // milliseconds

    Lesson(TutorialData data, TutorialController& controller);

    void Start() { _course.Run(Run()); }
    /// It stays unfinished, and will be given again.
    void BreakOff();
    bool IsRunning() const { return !_course.IsEmpty(); }

    const TutorialData& Data() const { return _data; }
    int CurrentStepId() const { return int(_currentStepId); }
    const TutorialStep* ShownStep() const { return _isShown ? &Step() : nullptr; }
    bool IsActiveIndex(Index2D index) const;

private:
    const TutorialStep& Step() const { return _data.Steps[_currentStepId]; }
    IGameWorkedGameFieldView& Field() const { return GameController->GameField(); }

    Task<> Run();
    /// Boosters, an advantage or a lucky fall may have taken the chips that the step is about.
    bool IsStepPossible() const;
    void ApplyStep();
    Task<> StepEnd();
    Task<> BonusUse();
    void ClearStep();
    Task<> Aftermath();
    /// The player may do as he likes again.
    void FreeBoard();
    void LogStep(const char* reason);

    void Highlight();
    void RemoveHighlight();
    void TakeLocks();
    void Unlock();
    /// The chosen bonus can't be withdrawn, and no other be chosen.
    Task<> HoldBonus();

    void ShowOverlay();
    void ShowArrows();
    void PointAtCombination(Index2D cell);
    glm::vec3 PointOf(Index2D cell) const;

    Dependency<Tallow::GameController> GameController{this};
    Dependency<Tallow::UserDataContainer> UserDataContainer{this};
    Dependency<TutorialView> View{this};
    Dependency<BonusesProvider> Bonuses{this};
    Dependency<SettingsPanel> Settings{this};
    Dependency<RainbowBonus> Rainbow{this};
    Dependency<IBasicInputGesters> Gestures{this};
    Dependency<AllAnalytics> Analytics{this};
    Dependency<IGameContentService> Content{this};
    Dependency<ICamerasContainer> Cameras{this};

    TutorialData _data;
    TutorialController& _controller;
    size_t _currentStepId = 0;
    bool _isShown = false, _holdsLocks = false;
    double _shownAt = 0; // real time
    TaskScope _focus, _heldBonus, _course;
};

} // namespace Tallow
