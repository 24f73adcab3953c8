/*
 * Prepares and shows the window before an event level. The model logs the opening and gathers
 * viewData in Init; the view then draws the progress bar, hides the character and handles start
 * and close.
 */
#include "town/windows/start/StartEventLevelWindow.h"

#include "framework/events/EventsBus.h"
#include "framework/localization/LocalizationContainer.h"
#include "ui/Match3CharacterEvents.h"

namespace Tallow {

REGISTER_COMPONENT(StartEventLevelWindowView);

void StartEventLevelWindowView::OnAwake() {
    BaseStartGameWindowView::OnAwake();
    OverrideCloseButtonHandler(Bind(this, &StartEventLevelWindowView::CloseButtonHandler));
}

void StartEventLevelWindowView::OnShow() {
    BaseStartGameWindowView::OnShow();
    // The level about to be played isn't done yet. At LevelIndex 1 the bar stands at 0 and its
    // fill is hidden.
    ShowProgress(viewData.LevelIndex - 1);
    EventsBus::Publish(ShowMatch3CharacterEvent{.Value = false, .WithAnimation = AnimationType::Idle});
}

void StartEventLevelWindowView::ShowProgress(int levelsDone) {
    for (size_t i = 0; i < _awardLevels->size(); ++i) {
        // A present for level 5 is still a picture at LevelIndex 5, with 4 levels done, and
        // becomes a checkmark at LevelIndex 6.
        if ((*_awardLevels)[i] > levelsDone) continue;
        // Images pair with levels by index, and at() throws if there are fewer images than levels.
        Image& award = *_awardImages->at(i);
        award.SetSprite(*_checkmark);
        award.SetNativeSize();
    }
    _fill->SetActive(levelsDone > 0);
    _progress->SetValue(float(levelsDone));
}

void StartEventLevelWindowView::OnStartClick() {
    // Without lives he stays, and nobody would unlock the kitchen.
    if (!Profile->NoLives()) EventsBus::Publish(LockUiEvent{true});
    StartLevel(viewData.Level, viewData.LevelType, false);
}

// HideTap_Handler leads here too, so both ways out are logged before the window hides.
void StartEventLevelWindowView::CloseButtonHandler() {
    Analytics->LobbyClose("close_btn");
    HideClick_Handler();
}

void StartEventLevelWindowModel::Init() {
    BaseWindowModelWithData::Init();
    Analytics->LobbyOpen(modelData.Trigger);
    // The inner braces fill the IStartGameData base, and the value after them is LevelIndex.
    viewData = {
        {.LevelType = modelData.LevelType,
         .Level = modelData.Level,
         .BuildingType = modelData.BuildingType,
         .HeaderText = LocalizationExtensions::Localize("default_level_title") + " " + modelData.WindowTitle,
         .GoalsViewData = Goals->Data(),
         .ColorDependentSprites = GetDependentSprites(modelData.LevelType),
         .PackagesData = InitBoosters(modelData.PackagesData, nullptr),
         .SelectedPackageId = modelData.SelectedPackageId},
        modelData.levelIndex};
}

} // namespace Tallow
