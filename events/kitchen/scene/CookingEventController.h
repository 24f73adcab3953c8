#pragma once
#include "data/events/CookingEventProvider.h"
#include "events/kitchen/scene/CookingEventLevelsController.h"
#include "framework/controllers/BaseController.h"
#include "framework/timers/TimerManager.h"
#include "toolkit/input/InputSystem.h"
#include "ui/hud/HudButtons.h"

namespace Tallow {

/// The root of the kitchen's controllers. It lays the table, and follows a won step with its award and the
/// last one with a wish. Then, or when the time is over, it leads back to the town: once, and never while an
/// award is still to be taken.
class CookingEventController : public BaseController {
public:
    static constexpr int WishesCount = 50;

private:
    void OnInitialize() override;
    void OnStart() override;
    void OnStop() override;
    void OnDispose() override {}

    void SetLevelInfo();
    void TryFinish();
    void StartTimer();
    void Tick();
    void ReturnToMap();

    void ShowAward();
    void OnScreenViewClosed();
    void ChooseWish();
    /// Of a wish that the player hasn't had yet; of any, once he has had them all.
    std::pair<std::string, int> GetTextAndLocaleId() const;
    void SetUiActivity(bool isActive);

    Dependency<UserDataContainer> UserData{this};
    Dependency<CookingEventLevelsController> Levels{this};
    Dependency<CookingEventProvider> CookingEvent{this};
    Dependency<AwardScreenViewFactory> AwardScreens{this};
    Dependency<TimerManager> Timers{this};
    Dependency<LoadSceneCommandsContainer> LoadSceneCommands{this};
    Dependency<ISceneIniters> Initers{this};
    Dependency<CurrentLevelInfoContainerWrapper> LevelInfo{this};
    Dependency<MapProgressionWrapper> MapProgression{this};
    Dependency<Match3EventProgression> Progression{this};
    Dependency<EventTimerPanel> TimerPanel{this};
    Dependency<InputSystem> Input{this};

    std::string _wishText;
    std::function<DateTime()> _end;
    bool _isCelebrating = false; // from the teapot until the step's last screen has left
    bool _isLeaving = false;
    Subscription _sceneLoads, _screenCloses, _locks, _filledCups, _ticks;
};

} // namespace Tallow
