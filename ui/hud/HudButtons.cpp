/*
 * Wires the HUD's buttons to their actions, mostly to opening a window through the injected
 * command. BuildUp comes before the listeners, since their handlers use the dependencies. The
 * settings button waits for a call to Init, while the other buttons set themselves up in
 * OnCreated.
 */
#include "ui/hud/HudButtons.h"

#include "data/progress/AppModel.h"
#include "framework/container/DIContainerShell.h"
#include "framework/core/DebugBuild.h"
#include "framework/core/ServerTime.h"
#include "framework/helpers/TimeExtensions.h"

namespace Tallow {

REGISTER_COMPONENT(SettingsMapButton);
REGISTER_COMPONENT(ExitEventButton);
REGISTER_COMPONENT(InfoEventButton);
REGISTER_COMPONENT(CheckpointsButton);
REGISTER_COMPONENT(EventTimerPanel);

void SettingsMapButton::Init() {
    constexpr int FirstLevel = 3;
    DIContainerShell::BuildUp(*this);
    _settingsButton->Object().SetActive(UserData->playerData.GetLevel() >= FirstLevel);
    // Init can run again, and without this each run would add a listener, so that one press opened
    // the window several times.
    _settingsButton->ClearListeners();
    _settingsButton->AddListener(Bind(this, &SettingsMapButton::SettingsButtonListener));
}

void SettingsMapButton::SettingsButtonListener() {
    Analytics->ShowSettingsWindow();
    OpenWindowCommand->Execute<SettingsWindowModel>();
}

void ExitEventButton::OnCreated() {
    DIContainerShell::BuildUp(*this);
    _exitBtn->AddListener(Bind(this, &ExitEventButton::Exit));
}

void ExitEventButton::Exit() {
    // The load is asynchronous; dropping the listener first keeps a second press from starting it
    // again.
    _exitBtn->RemoverListener(Bind(this, &ExitEventButton::Exit));
    LoadSceneCommands->Get<LoadMapSceneWithBannerCommand, BuildingType>()->ExecuteAsyncWithData(
        LevelInfo->Info().BuildingType, Initers->MapAfterGame(AppModel::Level, false));
}

void InfoEventButton::OnCreated() {
    DIContainerShell::BuildUp(*this);
    _openInfoWindowBtn->AddListener(Bind(this, &InfoEventButton::OpenInfo));
}

void CheckpointsButton::OnCreated() {
    // Outside debug builds the object goes before anything is injected or bound.
    if (!DebugBuild::IsOn()) return Object().Destroy();
    DIContainerShell::BuildUp(*this);
    _button->AddListener(Bind(this, &CheckpointsButton::OpenList));
}

void EventTimerPanel::OnCreated() { _timerText->SetValue(TimeExtensions::ToEventTimerString(0)); }

void EventTimerPanel::UpdateTime(DateTime endTime) {
    // The cast drops fractions: 59.9 seconds left are passed on as 59.
    const auto left = std::chrono::duration_cast<std::chrono::seconds>(endTime - ServerTime::UtcNow());
    _timerText->SetValue(TimeExtensions::ToEventTimerString(left.count()));
}

} // namespace Tallow
