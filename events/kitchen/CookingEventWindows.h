#pragma once
#include "data/economy/GameContentHelper.h"
#include "data/events/CookingEventProvider.h"
#include "data/progress/CurrentLevelInfoContainer.h"
#include "data/progress/MapProgression.h"
#include "events/EventCountdown.h"
#include "events/kitchen/CookingEventEnd.h"
#include "ui/loading/ISceneIniters.h"
#include "ui/loading/LoadSceneCommands.h"
#include "ui/windows/BaseWindowModel.h"

namespace Tallow {

struct CookingEventIntroWindowData {
    std::function<DateTime()> end;
    std::string startBtn;
};
using CookingEventInfoWindowData = CookingEventIntroWindowData;

/// A window that shows the cooking event's time, and closes when that is over.
class CookingEventTimedWindowView : public BaseWindowViewWithData<CookingEventIntroWindowData> {
protected:
    void OnShow() override;
    void OnHide() override;

private:
    Field<Handle<Text>> timerText{this, "TimerText"};
    Dependency<TimerManager> Timers{this};
    Subscription _countdown;
};

/// The door from the town to the kitchen.
class CookingEventIntroWindowView : public CookingEventTimedWindowView {
public:
    static constexpr const char* TemplatePath = "Map/UI/Windows/CookingEventIntroWindow";

private:
    void OnAwake() override;
    void OnShow() override;
    void StartCookingEvent();

    Field<Handle<CustomButton>> okBtn{this, "Start"};
    Field<Handle<Text>> startBtnText{this, "StartLabel"};
    Dependency<LoadSceneCommandsContainer> LoadSceneCommands{this};
    Dependency<ISceneIniters> Initers{this};
};

/// The rules, in the kitchen.
class CookingEventInfoWindowView : public CookingEventTimedWindowView {
public:
    static constexpr const char* TemplatePath = "Map/UI/Windows/CookingEventInfoWindow";

private:
    void OnHide() override;
};

/// The farewell. Closed in the kitchen, it leads back to the town.
class CookingEventFinishWindowView : public BaseWindowViewWithData<CookingEventInfoWindowData> {
public:
    static constexpr const char* TemplatePath = "Map/UI/Windows/CookingEventFinishWindow";

private:
    void OnAwake() override;
    void OnHide() override;

    Field<Handle<CustomButton>> _ok{this, "Ok"};
    Dependency<MapProgressionWrapper> MapProgression{this};
    Dependency<CurrentLevelInfoContainerWrapper> LevelInfo{this};
    Dependency<LoadSceneCommandsContainer> LoadSceneCommands{this};
    Dependency<ISceneIniters> Initers{this};
};

/// The base of the three models. Without a current event their windows don't open.
template <class TView>
class CookingEventWindowModel : public BaseWindowModelWithoutData<TView> {
protected:
    /// Before the window of a current event is shown.
    virtual void Prepare() {}

    Dependency<CookingEventProvider> CookingEvent{this};

private:
    void Show() final {
        if (!CookingEvent->CurrentCookingEvent()) return this->Close();
        this->viewData.end = EndOfCurrent(*CookingEvent);
        Prepare();
        WindowModelBase::Show();
    }
};

class CookingEventIntroWindowModel : public CookingEventWindowModel<CookingEventIntroWindowView> {
    void Prepare() override;

    Dependency<UserDataContainer> UserData{this};
};

class CookingEventInfoWindowModel : public CookingEventWindowModel<CookingEventInfoWindowView> {};

/// Ends the event as it opens. An award that the player has left in the kitchen is granted now.
class CookingEventFinishWindowModel : public CookingEventWindowModel<CookingEventFinishWindowView> {
    void Prepare() override;

    Dependency<Match3ProgressionWrapper> Match3Progression{this};
    Dependency<GameContentHelper> Content{this};
};

} // namespace Tallow
