#pragma once
#include "analytics/events/AmplitudeEventsProvider.h"
#include "data/progress/CurrentLevelInfoContainer.h"
#include "data/state/UserDataContainer.h"
#include "platform/core/Clock.h"
#include "platform/interface/Text.h"
#include "toolkit/controls/CustomButton.h"
#include "ui/loading/ISceneIniters.h"
#include "ui/loading/LoadSceneCommands.h"
#include "ui/windows/OpenWindowCommand.h"

namespace Tallow {

/// The gear. It comes at level 3 of the town, and opens the settings.
class SettingsMapButton : public Component, public IDependent {
public:
    void Init();

private:
    void SettingsButtonListener();

    Field<Handle<CustomButton>> _settingsButton{this, "Button"};
    Dependency<IOpenWindowCommand> OpenWindowCommand{this};
    Dependency<UserDataContainer> UserData{this};
    Dependency<AmplitudeEventsProvider> Analytics{this};
};

/// Leads from the kitchen back to the town, once.
class ExitEventButton : public Component, public IDependent {
public:
    void OnCreated() override;

private:
    void Exit();

    Field<Handle<CustomButton>> _exitBtn{this, "Button"};
    Dependency<LoadSceneCommandsContainer> LoadSceneCommands{this};
    Dependency<ISceneIniters> Initers{this};
    Dependency<CurrentLevelInfoContainerWrapper> LevelInfo{this};
};

/// Opens the window that explains the cooking event.
class InfoEventButton : public Component, public IDependent {
public:
    void OnCreated() override;

private:
    void OpenInfo() { OpenWindowCommand->Execute<CookingEventInfoWindowModel>(); }

    Field<Handle<CustomButton>> _openInfoWindowBtn{this, "Button"};
    Dependency<IOpenWindowCommand> OpenWindowCommand{this};
};

/// Opens the list of checkpoints; players' builds haven't got it.
class CheckpointsButton : public Component, public IDependent {
public:
    void OnCreated() override;

private:
    void OpenList() { OpenWindowCommand->Execute<CheckpointsWindowModel>(); }

    Field<Handle<CustomButton>> _button{this, "Button"};
    Dependency<IOpenWindowCommand> OpenWindowCommand{this};
};

/// The time that the cooking event has left.
class EventTimerPanel : public Component {
public:
    void UpdateTime(DateTime endTime);
    void OnCreated() override;

private:
    Field<Handle<Text>> _timerText{this, "TimerText"};
};

} // namespace Tallow
