/*
 * Carries building data over to the views and tells the rest of the town by events. The silent way
 * sets the new stage itself, while the show passes the view to the activity. Both get the view
 * through ViewOf.
 */
#include "town/map/buildings/BuildingBuilder.h"

namespace Tallow {

void BuildingBuilder::UnlockBuilding(BuildingType type) {
    const auto building = Buildings->GetBuildingData(type);
    building->Unlocked = true;
    const std::string id = EnumName(type);
    Analytics->LogEpisodeBuildingGetEvent(id, Progression->GetLastLevelAttempts());
    Analytics->LogEpisodeBuildingGetCurrencyEvent(id);
    Analytics->LogEpisodeBuildingGetLivesEvent(id);
    Analytics->LogEpisodeBuildingGetBoostersEvent(id);
    Saver->SaveBuildingLevel(type, {true, building->Level});
    // Published last, so that listeners meet data already unlocked and handed to the saver.
    EventsBus::Publish(BuildingBuildEvent{type, 0});
}

void BuildingBuilder::SilentUpdateBuildingView(BuildingType type) {
    const int level = Buildings->GetBuildingLevel(type);
    IBuildingView& view = ViewOf(type);
    // The factory's stage is not ready yet: SetLevel initialises it and disposes of the one
    // before.
    view.SetLevel(Stages->Build(type, level));
    EventsBus::Publish(BuildingSilentBuildEvent{type, level});
}

Task<> BuildingBuilder::UpdateBuildingViewAwaitable(BuildingType type, CameraZoom zoom, float zoomTime) {
    IBuildingView& view = ViewOf(type);
    Analytics->LogEpisodeBuildingLevelUpEvent(EnumName(type), Progression->GetLastLevelAttempts());
    // The guard keeps a failing listener from stopping the show that follows.
    Guarded("BuildingBuildEvent",
            [&] { EventsBus::Publish(BuildingBuildEvent{type, Buildings->GetBuildingLevel(type)}); });
    co_await Activity->ExecuteAsync(type, view, zoom, zoomTime);
}

Task<> BuildingBuilder::UpdateBuildingViewAsync(BuildingType type, Delegate<void()> callback, CameraZoom zoom,
                                                float zoomTime) {
    EventsBus::Publish(BuildingViewUpdateEvent{type, false});
    co_await UpdateBuildingViewAwaitable(type, zoom, zoomTime);
    callback();
    EventsBus::Publish(BuildingViewUpdateEvent{type, true});
}

IBuildingView& BuildingBuilder::ViewOf(BuildingType type) {
    // This runs on every use, also when the building already has its view, so CreateBuilding has
    // to bear repeated calls.
    Buildings->CreateBuilding(type, &Roots->GetRoot());
    return Buildings->GetBuilding(type);
}

} // namespace Tallow
