/*
 * Keeps a list of snapshots of the player's data and puts him back to one of them, or moves him to
 * another level. What differs between the derived synchronizers, such as the save key and how play
 * starts, comes from virtual methods. OnInjected fills the list from the save file, so the
 * checkpoints are there only after it.
 */
#include "devtools/checkpoints/BaseCheckpointSynchronizer.h"

#include "framework/logging/CrashReportInit.h"
#include "platform/core/QLog/LogManager.h"

namespace Tallow {

void BaseCheckpointSynchronizer::OnInjected() {
    try {
        _checkpoints = Saver->Load(SaveKey(), std::vector<Checkpoint>(), true);
    } catch (...) {
        ReportError(std::current_exception(), "OnInjected");
    }
    const int level = MapProgression->GetCurrentLevel();
    // A level that is listed gets no second checkpoint, so its snapshot stays the one first taken
    // there.
    if (std::ranges::count(_checkpoints, level, [](auto& one) { return one.Info.Level; })) return;
    _checkpoints.push_back(TakeCheckpoint());
    Save();
}

Checkpoint BaseCheckpointSynchronizer::TakeCheckpoint() const {
    return {{MapProgression->GetCurrentLevel(), GetCheckpointName(), GetSpriteName()},
            UserData->GetDataJson()};
}

std::string BaseCheckpointSynchronizer::GetCheckpointName() const {
    return Format("{0} - {1}", ListedLevel(), EnumName(CurrentLevelInfo->AdditionalInfo().ContentType));
}

std::string BaseCheckpointSynchronizer::GetSpriteName() const {
    const std::string& award = CurrentLevelInfo->AdditionalInfo().AwardImageName;
    // Without an award image a Mill gives nameplate_mill.
    return award.empty() ? ToLower("nameplate_" + EnumName(CurrentLevelInfo->Info().BuildingType)) : award;
}

void BaseCheckpointSynchronizer::LoadCheckpoint(const Checkpoint& checkpoint) try {
    // Read into a container of its own, so that a parse error or an empty player is thrown before
    // ClearData empties the live one.
    UserDataContainer snapshot;
    snapshot.ReadDataJson(checkpoint.SyncDatas);
    if (snapshot.playerData.Properties().empty()) throw FormatError("The checkpoint has no player");
    UserData->ClearData(false);
    UserData->SetContainer(&snapshot);
    UserData->UpdateData();
    StartFromCheckpoint();
} catch (...) {
    ReportError(std::current_exception(), "The checkpoint " + checkpoint.Info.Title);
}

void BaseCheckpointSynchronizer::MoveToLevel(int level) {
    if (!CheckIfLevelRelevant(level)) return;
    try {
        Match3Progression->SetLevel(level);
        StartFromLevel();
    } catch (const std::exception& error) {
        Log().Error(Format("Can't move to level: {0}. Exception: {1}", level, error.what()));
        CrashReportInit::TrackException(std::current_exception());
    }
}

void BaseCheckpointSynchronizer::ForgetCheckpoints() {
    _checkpoints.clear();
    Save();
}

void BaseCheckpointSynchronizer::ForgetCookingEvent() {
    UserData->cookingEventData.Clear(false);
    UserData->finishedTutorialIds.clear();
    CookingEvent->ResetValues();
    Match3Progression->ClearEvent();
    // Comes after the clearing above, so that old progress has no part in the choice, and before
    // the save, which then includes it.
    CookingEvent->CheckSuitableEvents();
    UserData->SaveData(UserDataContainer::All);
}

} // namespace Tallow
