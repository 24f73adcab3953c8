/*
 * Connects a fold-out panel to its buttons and carries out what they ask for. No flag tells
 * whether it is open or locked: the first is read from openedState's activity, the second from the
 * small button. Toggle and Fold only play clips, which have to change that activity. Exit either
 * leaves at once or opens a window that asks, depending on what the player has used.
 */
#include "match3/session/hud/SettingsPanel.h"

#include "framework/container/DIContainerShell.h"
#include "framework/events/EventsBus.h"
#include "match3/session/leaving/LeavingWindowsData.h"
#include "toolkit/GameplaySettings.h"
#include "ui/Match3CharacterEvents.h"

namespace Tallow {

REGISTER_COMPONENT(SettingsPanel);

void SettingsPanel::OnCreated() {
    constexpr int FirstLevelWithPanel = 3;
    DIContainerShell::BuildUp(*this);
    // Returns before any listener is added, so a hidden panel reacts to nothing.
    if (Progression->Scope() != GameScope::CookingEvent && Progression->GetLastLevel() < FirstLevelWithPanel)
        return SetActive(false);
    smallToggleButton->AddListener([this] { Toggle(true); });
    bigToggleButton->AddListener([this] { Toggle(false); });
    _aims = TutorialController->OnBonusHighlight.Subscribe(Bind(this, &SettingsPanel::Fold));
    exitButton->AddListener(Bind(this, &SettingsPanel::Exit));
    soundButton->Init(GameplaySettings::IsSoundOn(), [this](bool) { SwitchSound(); });
    musicButton->Init(GameplaySettings::IsMusicOn(), [this](bool) { SwitchMusic(); });
}

bool SettingsPanel::Covers(glm::vec2 screenPoint) const {
    return openedState->Object().IsActiveInHierarchy() &&
           openedState->Contains(CamerasContainer->UiCamera().ScreenToWorld(glm::vec3(screenPoint, 0)));
}

void SettingsPanel::Lock() {
    Fold();
    smallToggleButton->SetInteractable(false);
}

void SettingsPanel::Fold() {
    // Asks neither for the lock nor for a tutorial, as Toggle does, so it folds the panel in those
    // cases too. A folded one doesn't play the clip again.
    if (openedState->Object().IsActiveInHierarchy()) animator->Play("Hide");
}

void SettingsPanel::Toggle(bool open) {
    // The lock is tested first, so a locked panel doesn't withdraw a bonus.
    if (IsLocked() || GameController->WithdrawBonus()) return; // it would open beneath the shade
    if (!GameController->GameField().IsTutorialActive) animator->Play(open ? "Show" : "Hide");
}

void SettingsPanel::SwitchSound() {
    // Flips the stored setting and ignores the value that the button passes. The volume then
    // follows what is read back.
    GameplaySettings::SetIsSoundOn(!GameplaySettings::IsSoundOn());
    Audio->Execute<SetSoundVolumeCommand>(GameplaySettings::IsSoundOn() ? 1.f : 0.f);
}

void SettingsPanel::SwitchMusic() {
    GameplaySettings::SetIsMusicOn(!GameplaySettings::IsMusicOn());
    Audio->Execute<SetMusicVolumeCommand>(GameplaySettings::IsMusicOn() ? 1.f : 0.f);
}

void SettingsPanel::Exit() {
    if (!Stats->IsUserActed() && !Stats->IsPresetBoosters()) { // it costs him nothing
        GameController->LockField(); // a move while the banner comes would cost a life
        Analytics->LogLevelCancelEvent(false);
        ExitGameCommand->Execute();
    } else {
        EventsBus::Publish(ShowMatch3CharacterEvent{.Value = true, .WithAnimation = AnimationType::Lose});
        OpenWindowCommand->Execute<ExitWindowModel>({.IsMovesSpent = Stats->MovesSpent});
    }
    Toggle(false);
}

} // namespace Tallow
