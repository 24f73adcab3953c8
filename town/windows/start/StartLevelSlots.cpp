/*
 * Gathers what the support and amulet slots of the start window show. Each public method looks up
 * the state, the opening level and the newness of its own kind of helper, lets GetSupportViewData
 * build the common part, and adds the callback that opens the matching window. The callbacks
 * capture this object, so it has to outlive the slots that hold them.
 */
#include "town/windows/start/StartLevelSlots.h"

#include "framework/localization/LocalizationContainer.h"
#include "ui/windows/HelperWindowsData.h"

namespace Tallow {

SupportViewData StartLevelSlots::GetBuildingSupportData(BuildingType building) const {
    const WorkerInfo worker{building, WorkerType::Support};
    // A worker stops being new once his start window is recorded as acted on, even while the level
    // stays the same.
    const bool isNew = UnlockedWorkers->UnlockedOnThisLevel(worker) &&
                       !UserData->workersData.IsStartWindowActed(worker.GetId());
    SupportViewData slot =
        GetSupportViewData({"Support", "support"}, building, Workers->GetWorkerState(worker),
                           Saves->GetWorkerLevel(Progression->GetLastLevel(), building), isNew);
    slot.ButtonCallback = [this, worker] {
        // The worker is keyed by the building he helps, but the window wants the building he comes
        // from, which is looked up at the press.
        const BuildingType home = Buildings->GetSupportBuildingDataForBuilding(worker.ForBuilding)->Type;
        OpenWindowCommand->Execute<SupportWorkerWindowModel>(
            {.BuildingType = home, .WorkerInfo = worker, .Source = "lobby"});
    };
    return slot;
}

SupportViewData StartLevelSlots::GetAdvantageSupportData(BuildingType building) const {
    SupportViewData slot = GetSupportViewData({"Amulet", "advantage"}, building, Amulets->GetState(building),
                                              Saves->GetAmuletLevel(Progression->GetLastLevel(), building),
                                              UnlockedAmulets->UnlockedOnThisLevel(building));
    slot.ButtonCallback = [this, building] {
        OpenWindowCommand->Execute<ActivateAmuletWindowModel>({.Type = building, .Source = "lobby"});
    };
    return slot;
}

/// A building's own template, where it has one; else the one that all share.
static std::string SlotContentPath(const char* kind, BuildingType building, SupportState state) {
    // For Support, Bridge and Opened this tries Support/Bridge_Opened first and falls back to
    // Support/Opened.
    const std::string own =
        Format("Map/UI/Items/StartLevel/{0}/{1}_{2}", kind, EnumName(building), EnumName(state));
    return Template::Exists(own) ? own : Format("Map/UI/Items/StartLevel/{0}/{1}", kind, EnumName(state));
}

SupportViewData StartLevelSlots::GetSupportViewData(Kind kind, BuildingType building, SupportState state,
                                                    int opensAt, bool isNew) const {
    using LocalizationExtensions::Localize;
    // The activated picture serves every state; the state shows through the flags and the template
    // instead.
    const auto pictureAt = [&](BuildingType place) {
        return FindSprite(Format("{0}_{1}_activated", kind.Name, EnumName(place)));
    };
    SupportViewData slot{.Interactable = state == SupportState::Opened,
                         .Activated = state == SupportState::Activated,
                         .Locked = state == SupportState::Closed,
                         .ContentSprite = pictureAt(building),
                         .Switching = SwitchState->IsDue(),
                         .SwitchingTutorial = SwitchState->TutorialPossible()};
    // IsDue has already ruled out None as the previous building, so there is a real one to name
    // here.
    if (slot.Switching) slot.PrevContentSprite = pictureAt(Episode->PrevType());
    if (slot.Locked) {
        // With opensAt 12 the closed tooltip of this kind gets 12 filled in; with 0 there is no
        // level to name, and a general text is used. A locked slot keeps an empty PrefabPath and
        // isn't marked as new.
        slot.TooltipText = opensAt > 0 ? Format(Localize(Format("closed_{0}_tooltip", kind.Key)), opensAt)
                                       : Localize("no_support_tooltip");
    } else {
        slot.UnlockedOnThisLevel = isNew;
        slot.TooltipText = Localize(Format("active_{0}_{1}_tooltip", EnumName(building), kind.Key));
        slot.PrefabPath = SlotContentPath(kind.Name, building, state);
    }
    return slot;
}

} // namespace Tallow
