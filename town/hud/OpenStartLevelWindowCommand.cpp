/*
 * Chooses between two windows by whether the story has reached its end, and opens the chosen one
 * either at once or as a task that ends when it closes. Both ways gather the level window's data
 * at the moment of the call.
 */
#include "town/hud/OpenStartLevelWindowCommand.h"

#include "data/config/DataHolder.h"

namespace Tallow {

void OpenStartLevelWindowCommand::Open(const std::string& trigger, int packageId) {
    if (StoryEnd->IsReached()) return OpenWindowCommand->Execute<SoonWindowModel>();
    OpenWindowCommand->Execute<StartLevelWindowModel>(MakeData(trigger, packageId));
}

Task<> OpenStartLevelWindowCommand::OpenAwaitable(const std::string& trigger, int packageId) {
    // The promise of more levels takes no data, so trigger and package are dropped here.
    if (StoryEnd->IsReached()) return OpenWindowCommand->ExecuteAndWaitClosed<SoonWindowModel>();
    return OpenWindowCommand->ExecuteAndWaitClosed<StartLevelWindowModel>(MakeData(trigger, packageId));
}

StartLevelWindowModelData OpenStartLevelWindowCommand::MakeData(const std::string& trigger, int packageId) {
    // Braced members are evaluated in the order written, so the level is selected before the level
    // info is read.
    return {.Level = LevelSelecter->Select(),
            .LevelType = LevelInfo->Info().LevelType,
            .BuildingType = LevelInfo->Info().BuildingType,
            .ContentType = LevelInfo->AdditionalInfo().ContentType,
            .AwardImageName = LevelInfo->AdditionalInfo().AwardImageName,
            .PackagesData = DataHolder::Instance().TryGetData<StartLevelPackagesData>()->data,
            .SelectedPackageId = packageId,
            .Trigger = trigger};
}

} // namespace Tallow
