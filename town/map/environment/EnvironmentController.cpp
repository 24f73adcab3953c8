/*
 * Brings the valley to life and takes pieces of it away as buildings grow. Init shows the object,
 * sets up its parts and then listens to the events bus; from there on a build that is played fades
 * placeholders out, while a silent one switches them on or off at once to match the level.
 */
#include "town/map/environment/EnvironmentController.h"

#include "framework/container/DIContainerShell.h"
#include "framework/events/EventsBus.h"
#include "town/map/environment/ShaderTransitionCommands.h"

namespace Tallow {

REGISTER_COMPONENT(BuildingEnvironmentPlaceholder);
REGISTER_COMPONENT(EnvironmentController);

std::vector<Handle<Renderer>> BuildingEnvironmentPlaceholder::Objects() const {
    const std::vector<Renderer*> pieces = Object().GetAllInChildren<Renderer>();
    return {pieces.begin(), pieces.end()};
}

void BuildingEnvironmentPlaceholder::FadeOut() {
    constexpr float Length = 2;
    // An inactive placeholder returns before the flag is touched, so it can still fade if it is
    // shown later.
    if (!Object().IsActive() || std::exchange(_hasFaded, true)) return;
    CommandsExecuter::ExecuteAsync<DisableWithMaterialCommand>(
        ObjectsWithMaterialData{Objects(), PlaceholderDisablingMaterial, Length}, {}, Tasks());
}

void EnvironmentController::Init() {
    DIContainerShell::BuildUp(*this);
    Object().SetActive(true);
    (*_environmentObjects).Init();
    (*_lockerObjects).Init();
    for (const Handle<LockerArea>& area : _lockerObjects->Values()) area->Init();
    for (const Handle<AmbientSoundController>& sounds : *_soundControllers) sounds->Init();
    Lockers->SetContainer(_lockerObjects->Dictionary());
    _trees->Init();
    LightRays->Init();

    // Subscribed last, because the handlers read the dictionaries and the container set up above.
    EventsBus::Subscribe<BuildingBuildEvent>(Bind(this, &EnvironmentController::OnBuild));
    EventsBus::Subscribe<BuildingSilentBuildEvent>(Bind(this, &EnvironmentController::OnSilentBuild));
    EventsBus::Subscribe<HideLockerEvent>(Bind(this, &EnvironmentController::OnHideLocker));
}

void EnvironmentController::OnBuild(const BuildingBuildEvent& event) {
    const Placeholders placeholders = GetEnvironmentObjects(event.BuildingType);
    // The level itself is included: level 1 fades entries 0 and 1. Entries from earlier levels are
    // asked again, and FadeOut ignores them.
    for (int stage = 0; stage <= event.Level && stage < std::ssize(placeholders); ++stage)
        if (placeholders[stage]) placeholders[stage]->FadeOut();
}

void EnvironmentController::OnSilentBuild(const BuildingSilentBuildEvent& event) {
    const Placeholders placeholders = GetEnvironmentObjects(event.BuildingType);
    // Matches OnBuild: with Unlocked at 1, level 1 gives 2, so entries 0 and 1 go. With Unlocked
    // and the level both at 0, nothing is cleared.
    const int cleared = event.Level + Buildings->GetBuildingData(event.BuildingType)->Unlocked;
    for (int stage = 0; stage < std::ssize(placeholders); ++stage)
        if (placeholders[stage]) placeholders[stage]->Object().SetActive(stage >= cleared);
}

void EnvironmentController::OnHideLocker(const HideLockerEvent& event) {
    if (Lockers->ContainsKey(event.BuildingType)) Lockers->Get(event.BuildingType).Object().SetActive(false);
}

} // namespace Tallow
