/*
 * Draws a helper's slot from its SupportViewData and answers its taps. Init keeps a copy of the
 * data, and FirstState picks the animator state from it; a slot that waits for its tutorial stays
 * in its starting state until TutorialAdvantagesSwitchHandler lowers the flag and plays the turn.
 */
#include "town/windows/start/StartLevelWindowSupportView.h"

#include "framework/container/DIContainerShell.h"
#include "match3/session/start/BoosterStartItem.h"
#include "toolkit/audio/EnvironmentSoundController.h"

namespace Tallow {

REGISTER_COMPONENT(AdvantageSwitcher);
REGISTER_COMPONENT(StartLevelSupportItemView);
REGISTER_COMPONENT(StartLevelWindowSupportView);

void AdvantageSwitcher::Init(std::shared_ptr<const Sprite> from, std::shared_ptr<const Sprite> to) {
    _from->SetSprite(std::move(from));
    _to->SetSprite(std::move(to));
}

void StartLevelSupportItemView::OnCreated() {
    DIContainerShell::BuildUp(*this);
    _button->AddListener(Bind(this, &StartLevelSupportItemView::OnTap));
}

void StartLevelSupportItemView::Init(const SupportViewData& data) {
    _data = data;
    _activateButton->SetActive(data.Interactable);
    _image->SetSprite(data.ContentSprite);
    if (data.Switching) _switcher->Init(data.PrevContentSprite, data.ContentSprite);
    _stateAnimator->Play(FirstState());
    if (data.UnlockedOnThisLevel)
        EnvironmentSoundController::AudioRequest<PlayEffectCommand>(AudioClipNames::UnlockSound);
    ShowContent(data.PrefabPath);
}

// The order decides when several flags are set: a switch outranks a lock, and a lock outranks an
// unlocking. With Switching and Locked set and no tutorial to wait for, the result is
// "SwitchingToLocked".
const char* StartLevelSupportItemView::FirstState() const {
    if (_data.Switching && _data.SwitchingTutorial) return "SwitchingStart";
    if (_data.Switching) return _data.Locked ? "SwitchingToLocked" : "Switching";
    if (_data.Locked) return "Locked";
    return _data.UnlockedOnThisLevel ? "Unlocking" : "Unlocked";
}

void StartLevelSupportItemView::TutorialAdvantagesSwitchHandler() {
    _data.SwitchingTutorial = false;
    _stateAnimator->Play(FirstState());
}

void StartLevelSupportItemView::ShowContent(const std::string& path) {
    // The exchange stores the new path and returns the old one, so a redraw with the same path
    // keeps its view. An empty path only removes the old view.
    if (std::exchange(_viewPath, path) == path) return;
    if (_view) _view->Destroy();
    _view = path.empty() ? nullptr : &Instantiate(path, &**_contentRoot);
}

// A slot with nothing to buy and a blank tooltip ignores the tap.
void StartLevelSupportItemView::OnTap() {
    if (_data.Interactable)
        _data.ButtonCallback();
    else if (!Trim(_data.TooltipText).empty())
        RefuseWithTooltip(*Tooltips, Object(), _data.TooltipText);
}

void StartLevelWindowSupportView::TutorialAdvantagesSwitchHandler() {
    _buildingSupportItemView->TutorialAdvantagesSwitchHandler();
    _advantageSupportItemView->TutorialAdvantagesSwitchHandler();
}

} // namespace Tallow
