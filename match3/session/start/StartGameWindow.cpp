/*
 * Handles the window shown between tries: the model gathers the view's data, and the view acts on
 * the presses. A start press goes through OnStartClick to StartLevel, which restarts the level
 * through the base class or, with no lives left, leaves for elsewhere. Start and close each set a
 * flag that the other checks, so the first press accepted settles the outcome.
 */
#include "match3/session/start/StartGameWindow.h"

#include "data/progress/AppModel.h"
#include "framework/events/EventsBus.h"
#include "framework/localization/LocalizationContainer.h"
#include "match3/session/ExitGameCommand.h"
#include "match3/session/LevelEvents.h"
#include "platform/core/QLog/LogManager.h"
#include "platform/interface/EventSystem.h"
#include "ui/Match3CharacterEvents.h"

namespace Tallow {

REGISTER_COMPONENT(StartGameWindowView);

void StartGameWindowView::OnAwake() {
    BaseStartGameWindowView::OnAwake();
    OverrideCloseButtonHandler(Bind(this, &StartGameWindowView::CloseButtonHandler));
    closeTapManager->AddListener(Bind(this, &StartGameWindowView::OnPress));
}

void StartGameWindowView::OnShow() {
    BaseStartGameWindowView::OnShow();
    GameController->LockField(); // for good: a move while the banner comes would count for the next try
}

void StartGameWindowView::OnStartClick() {
    const BuildingType building = viewData.BuildingType;
    // A free amulet for this building gives the same advantage as one that the player owns.
    StartLevel(viewData.Level, viewData.LevelType,
               UserData->bonusesData.IsHaveAmulet(int(building)) || FreeAmulets->Contains(building));
}

void StartGameWindowView::StartLevel(int level, LevelType levelType, bool withAdvantage) {
    // The branch without lives clears _isShown itself, so a second press while the scene is being
    // left stops here.
    if (!_isShown) return Log().Info(Format("Window _isShown: {0}", _isShown));
    if (_exitButtonClicked) return Log().Warn("The start is ignored: the player is leaving");
    Log().Info(Format("Level {0} again, levelType: {1}, NoLifes: {2}, withAdvantage: {3}", level,
                      EnumName(levelType), Profile->NoLives(), withAdvantage));
    // Set ahead of both branches, so that a close press is refused even when the start only leads
    // out of the level.
    _startButtonClicked = true;
    if (Profile->NoLives()) {
        _isShown = false;
        // The event leaves through the same command as the close button, while other levels load
        // the map directly.
        if (Progression->Scope() == GameScope::CookingEvent) return ExitGame->Execute();
        return LoadSceneCommands->Get<LoadMapSceneWithBannerCommand, BuildingType>()->ExecuteAsyncWithData(
            AppModel::ObjectsType, SceneIniters->MapAfterGame(level, false));
    }
    // Only a real retry gets this far; the returns above leave the count alone.
    Progression->SetLevelsPlayedCount(Progression->LevelsPlayedCount() - 1);
    BaseStartGameWindowView::StartLevel(level, levelType, withAdvantage);
}

void StartGameWindowView::CloseButtonHandler() {
    if (_startButtonClicked) return Log().Warn("The close is ignored: the level is starting");
    // The old flag comes back from the exchange, so a repeated press neither logs the level's end
    // again nor exits twice.
    if (std::exchange(_exitButtonClicked, true)) return;
    HideClick_Handler();
    LevelEnd->Log(false);
    ExitGame->Execute();
}

/// The testers' log button is a part of the area beside the window.
void StartGameWindowView::OnPress(glm::vec3 screenPosition) {
    closeTapManager->RefreshInvokedValue();
    // Returns at the first match, so one press publishes one event even if several hits bear the
    // name.
    for (const PointerHit& hit : EventSystem::Raycast(glm::vec2(screenPosition)))
        if (hit.Object->Name() == "LogButton") return EventsBus::Publish(LogEvent{});
}

void StartGameWindowView::ShowMatch3Character(bool value) {
    // The bubble needs both the opener's flag and the level's own record of a spent life. The
    // character event below goes out either way.
    if (viewData.IsMovesSpent && Stats->LifeSpent) EventsBus::Publish(ShowCharacterBubbleEvent{value});
    EventsBus::Publish(ShowMatch3CharacterEvent{
        .HideCharacter = false, .Value = value, .WithAnimation = AnimationType::Lose});
}

void StartGameWindowModel::Init() {
    BaseWindowModelWithData::Init();
    const std::string titleKey = Format("{0}_title_key", EnumName(modelData.BuildingType));
    // The inner braces fill the IStartGameData base and the last value fills IsMovesSpent, so the
    // order must follow the struct. When boosters are unlocked for the level, InitBoosters gets a
    // null provider in place of the player's own.
    viewData = {{.LevelType = modelData.LevelType,
                 .Level = modelData.Level,
                 .BuildingType = modelData.BuildingType,
                 .HeaderText = modelData.WindowTitle.empty() ? LocalizationExtensions::Localize(titleKey)
                                                             : modelData.WindowTitle,
                 .GoalsViewData = Goals->Data(),
                 .ColorDependentSprites = GetDependentSprites(modelData.LevelType),
                 .PackagesData = InitBoosters(
                     modelData.PackagesData, modelData.IsBoostersUnlocked ? nullptr : UnlockedBoosters.Get()),
                 .SelectedPackageId = modelData.SelectedPackageId,
                 .BoughtPackageId = modelData.BoughtPackageIndex},
                modelData.IsMovesSpent};
}

} // namespace Tallow
