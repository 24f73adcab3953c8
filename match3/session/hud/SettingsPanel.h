#pragma once
#include "analytics/events/AmplitudeEventsProvider.h"
#include "match3/session/ExitGameCommand.h"
#include "match3/session/GameController.h"
#include "match3/session/LevelStatsProvider.h"
#include "match3/session/tutorial/TutorialController.h"
#include "platform/motion/Animator.h"
#include "toolkit/controls/CustomButton.h"
#include "ui/windows/OpenWindowCommand.h"

namespace Tallow {

/// The drawer with the switches for sound and music, and the way out of a level. It folds when a bonus is
/// being aimed; its button, and so the back key, then withdraws that. The town's first two levels have none.
class SettingsPanel : public Component, public IDependent {
public:
    void SetActive(bool isActive) { Object().SetActive(isActive); }
    /// A locked one is folded, and stays so.
    bool IsLocked() const { return !smallToggleButton->IsInteractable(); }
    void Lock();
    void Unlock() { smallToggleButton->SetInteractable(true); }
    /// Whether it is open, and lies there.
    bool Covers(glm::vec2 screenPoint) const;

    void OnCreated() override;

private:
    void Toggle(bool open);
    /// Where it is open, it covers cells.
    void Fold();
    void SwitchSound();
    void SwitchMusic();
    void Exit();

    Field<Handle<CustomButton>> smallToggleButton{this, "Open"}, bigToggleButton{this, "Close"},
        exitButton{this, "Exit"};
    Field<Handle<CustomToggleButton>> soundButton{this, "Sound"}, musicButton{this, "Music"};
    Field<Handle<RectTransform>> openedState{this, "OpenedState"};
    Field<Handle<Animator>> animator{this, "Animator"};

    Dependency<IAudioCommandsExecuter> Audio{this};
    Dependency<IOpenWindowCommand> OpenWindowCommand{this};
    Dependency<LevelStatsProvider> Stats{this};
    Dependency<Tallow::ExitGameCommand> ExitGameCommand{this};
    Dependency<AmplitudeEventsProvider> Analytics{this};
    Dependency<Tallow::GameController> GameController{this};
    Dependency<Tallow::TutorialController> TutorialController{this};
    Dependency<Match3ProgressionWrapper> Progression{this};
    Dependency<ICamerasContainer> CamerasContainer{this};

    Subscription _aims;
};

} // namespace Tallow
