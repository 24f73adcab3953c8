/*
 * Teaches how to try on a skin and accept it. Two short tasks share _step: the first runs at once,
 * the second starts when a skin is tapped. Accepting ends the lesson at either stage, records it
 * as done and locks the play button until the level's events are over.
 */
#include "town/skins/ChooseDecorPanelTutorial.h"

#include "framework/localization/LocalizationContainer.h"
#include "town/hud/OpenM3Button.h"
#include "town/skins/ChooseDecorPanel.h"
#include "town/tutorials/MapTutorial.h"
#include "ui/tutorial/TutorialView.h"

namespace Tallow {

REGISTER_COMPONENT(ChooseDecorPanelTutorial);

static constexpr int PanelTutorial = 1;

ChooseDecorPanelTutorial::ChooseDecorPanelTutorial() : PlayButton(this) {}

void ChooseDecorPanelTutorial::TryShowTutorial(ChooseDecorPanel& panel) {
    DIContainerShell::BuildUp(*this);
    if (UserData->decorationSkinsData.IsTutorialDone(PanelTutorial)) return;
    _firstPreview = panel.OnItemClickEvent.Subscribe([this] {
        _firstPreview.End();
        // A tap within the first 500 ms finds step one still waiting; clearing it keeps its
        // overlay from appearing over step two.
        _step.Clear();
        _step.Run(ShowSecondStep());
    });
    _acceptance = panel.OnAcceptButtonClickEvent.Subscribe([this] { FinishTutorial(); });
    _step.Run(ShowFirstStep());
}

Task<> ChooseDecorPanelTutorial::ShowFirstStep() {
    co_await RealMilliseconds(500);
    Object().SetActive(true);
    _tutorialView = &ShowTutorialView(_tutorialViewTemplate, Object(), {-795, 713},
                                      LocalizationExtensions::Localize("tut_choose_decor_01_key"));
}

Task<> ChooseDecorPanelTutorial::ShowSecondStep() {
    _itemArrowsBlock->SetActive(false);
    // Empty when the tap came before the first overlay was made.
    if (_tutorialView) _tutorialView->Hide();
    co_await RealMilliseconds(750);
    // Also needed here, as a quick tap drops step one before it activates the object.
    Object().SetActive(true);
    _acceptButtonArrow->SetActive(true);
}

void ChooseDecorPanelTutorial::FinishTutorial() {
    _firstPreview.End();
    _acceptance.End();
    _step.Clear();
    UserData->decorationSkinsData.FinishTutorial(PanelTutorial);
    Object().SetActive(false);

    // The HUD may be back before the story has had its say.
    PlayButton->SetClickLocked(true);
    _levelEventsEnd = EventsBus::Listen<LevelEventsDoneEvent>([this] { PlayButton->SetClickLocked(false); });
}

} // namespace Tallow
