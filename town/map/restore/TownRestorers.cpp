/*
 * Puts the records of a level back into the town's data and views. Buildings get their level and a
 * view, the home follows its own profile, closed areas and unfinished work are shown by comparing
 * levels, and decorations come with their saved skins. Where this level's events are still to be
 * viewed, buildings show the stage before, while areas and decorations are left alone.
 */
#include "town/map/restore/TownRestorers.h"

#include "data/progress/Match3Progression.h"
#include "framework/container/DIContainerShell.h"

namespace Tallow {

void LevelProgressSaveRestorer::Restore(const SavedLevelData&, int level, bool, bool) {
    DIContainerShell::Container().Resolve<Match3ProgressionWrapper>()->SetLevel(level);
}

void BuildingsSaveRestorer::RestoreData(const SavedLevelData& data, int) {
    for (const BuildingSave& save : data.Buildings) RestoreBuilding(save);
}

void BuildingsSaveRestorer::RestoreBuilding(const BuildingSave& save) {
    // While the home can still grow, its level comes from the profile and not from the record.
    const bool homeGrows = save.Type == BuildingType::Home && Home->CanUpgradeHome();
    const int level = homeGrows ? Home->HomeLevel() : save.Level;
    const auto building = Buildings->GetBuildingData(save.Type);
    building->Unlocked = true;
    // The view is drawn from the level in the data, so that is lowered for the drawing and set
    // right below. A record of 3 may be drawn as 2 and end as 3; one of 0 gives -1 and nothing is
    // drawn.
    building->Level = homeGrows || ShouldBeViewedOnThisLevel() ? level - 1 : level;
    if (building->Level >= 0)
        Guarded("Restoring " + EnumName(save.Type), [&] { Builder->SilentUpdateBuildingView(save.Type); });
    // Outside the guarded call, so the level is right even when the drawing failed.
    building->Level = level;
}

void HomeRestorer::Restore(const SavedLevelData&, int, bool, bool lastSaveData) {
    if (!lastSaveData) return;
    const auto home = Buildings->GetBuildingData(BuildingType::Home);
    home->Unlocked = true;
    home->Level = Home->HomeLevel();
    // The view is left as it is only while the home can grow and a day is owed, though the data
    // already holds the new level.
    if (!Home->CanUpgradeHome() || !Days->IsDayOwed()) Builder->SilentUpdateBuildingView(BuildingType::Home);
}

void BuildingInProgressSaveRestorer::Restore(const SavedLevelData& data, int level, bool, bool lastSaveData) {
    // Work that ends at this very level is done and shows no progress.
    if (lastSaveData && data.BuildingInProgress && data.BuildingInProgress->ToLevel != level)
        InProgress->ShowProgress(*data.BuildingInProgress);
}

void ShowLockersRestorer::RestoreData(const SavedLevelData& data, int level) {
    if (ShouldBeViewedOnThisLevel()) return;
    for (const auto& locker : data.Lockers) {
        EventsBus::Publish(HideLockerEvent{locker->BuildingType});
        // For an area that opens at 10: level 9 shows the work and announces it, level 10 shows it
        // only if that level is newly opened, and level 11 only hides the closed area.
        const bool isClosed = level < locker->ToLevel;
        if (isClosed || (level == locker->ToLevel && MapProgression->IsNewLevelOpened()))
            Views->Build(locker->BuildingType);
        if (isClosed) EventsBus::Publish(UnlockInProgressEvent{locker->BuildingType});
    }
}

void DecorationsSaveRestorer::RestoreData(const SavedLevelData& data, int) {
    if (ShouldBeViewedOnThisLevel()) return;
    for (const DecorationData& decoration : data.Decorations)
        Guarded("Restoring " + decoration.GetKey(), [&] { RestoreDecoration(decoration); });
}

void DecorationsSaveRestorer::RestoreDecoration(const DecorationData& decoration) {
    if (Decorations->HasSkins(decoration)) {
        if (!UserData->decorationSkinsData.HasDecoration(decoration.GetKey())) return;
        // The skin takes the building's level, which has to be restored by then.
        Decorations->InstantiateSavedSkin(decoration,
                                          Buildings->GetBuilding(decoration.BuildingType).GetLevel());
    }
    Decorations->OnDecorationAvailable(decoration);
}

} // namespace Tallow
