/*
 * Loads the scene to return to, chosen by the scope of the progression. A cooking event goes back
 * with Kitchen, whatever building AppModel holds; any other scope opens the map for AppModel's
 * building and level.
 */
#include "match3/session/ExitGameCommand.h"

#include "data/progress/AppModel.h"
#include "platform/core/QLog/LogManager.h"

namespace Tallow {

void ExitGameCommand::Execute() {
    Log().Info("Execute");
    if (Progression->Scope() == GameScope::CookingEvent)
        LoadSceneCommands->Get<LoadCookingEventSceneWithBannerCommand, BuildingType>()->ExecuteAsyncWithData(
            BuildingType::Kitchen, Initers->CookingEvent());
    else
        LoadSceneCommands->Get<LoadMapSceneWithBannerCommand, BuildingType>()->ExecuteAsyncWithData(
            AppModel::ObjectsType, Initers->MapAfterGame(AppModel::Level, false));
}

} // namespace Tallow
