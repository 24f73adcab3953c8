/*
 * Gathers what the retry window needs from the running level and opens it. Execute does nothing in
 * the preloader scope or outside a match-3 scene. In the cooking event it also unlocks the
 * boosters and builds a title from the level's place in the event.
 */
#include "match3/session/start/OpenStartGameWindowCommand.h"

#include "data/config/DataHolder.h"
#include "data/progress/AppModel.h"
#include "framework/helpers/CommonExtensions.h"
#include "framework/localization/LocalizationContainer.h"
#include "framework/scenes/SceneLoader.h"
#include "platform/core/QLog/LogManager.h"

namespace Tallow {

void OpenStartGameWindowCommand::Execute(int selectedPackageId, int boughtPackageIndex, bool isMovesSpent) {
    Log().Info("Execute");
    if (Progression->Scope() == GameScope::Preloader) return;
    // A tester may open in the town what leads here.
    if (SceneLoader::Instance()->CurrentSceneType != SceneType::Match3) return;
    const bool isEvent = Progression->Scope() == GameScope::CookingEvent;
    Log().Info(isEvent ? "ExecuteEventLevel" : "ExecuteSimpleLevel");
    OpenWindowCommand->Execute<StartGameWindowModel>({
        .Level = AppModel::Level,
        .LevelType = LevelInfo->Info().LevelType,
        .BuildingType = LevelInfo->Info().BuildingType,
        .PackagesData = DataHolder::Instance().TryGetData<StartLevelPackagesData>()->data,
        .SelectedPackageId = selectedPackageId,
        .BoughtPackageIndex = boughtPackageIndex,
        .WindowTitle = isEvent ? EventTitle() : "",
        .IsBoostersUnlocked = isEvent,
        .IsMovesSpent = isMovesSpent,
    });
}

std::string OpenStartGameWindowCommand::EventTitle() const {
    const std::vector<int> levels = CookingEvent->GetLevels();
    // The title counts places in the event's list, not level numbers: with levels 5, 8 and 12 and
    // the current level 8, the index is 1 and the title ends in 2/3.
    const int index = CommonExtensions::IndexOf(
        levels, [this](int level) { return level == CookingEvent->CurrentLevel(); });
    return LocalizationExtensions::Localize("default_level_title") + " " +
           Format("{0}/{1}", index + 1, int(levels.size()));
}

} // namespace Tallow
