/*
 * Plays the level events that change the town's buildings and decorations. OnInit reads an event's
 * fields and keeps what the show needs; ExecuteView later works from that alone. Buildings go
 * through the builder and decorations through their controller, while bus events tell the rest of
 * the town what happens.
 */
#include "town/events/shows/BuildingProcessors.h"

#include "framework/localization/LocalizationContainer.h"
#include "toolkit/audio/AudioClipNames.h"
#include "town/map/buildings/BuildingEvents.h"
#include "town/windows/buildings/BuildingWindowsData.h"

namespace Tallow {

void NewBuildingLevelEventProcessor::OnInit(const DataFields& fields) {
    _building = fields.Enum<BuildingType>(0);
    if (fields.Has(1)) _zoom = fields.Enum<CameraZoom>(1);
    _zoomTime = fields.TryFloat(2).value_or(0);
}

void OpenBuildingLevelEventProcessor::OnInit(const DataFields& fields) {
    _building = fields.Enum<BuildingType>(0);
    Builder->UnlockBuilding(_building);
}

Task<> OpenBuildingLevelEventProcessor::ExecuteView() {
    Builder->SilentUpdateBuildingView(_building);
    EventsBus::Publish(BuildingInProgressEvent{_building});
    co_return;
}

void BuildDecorationLevelEventProcessor::OnInit(const DataFields& fields) {
    _decoration = {fields.Enum<BuildingType>(0), fields.Int(1)};
    // The word "flip" takes a field of its own, so the camera's place moves by one: in
    // "Home/2/10/-3/flip/100/200" it begins at field 5, and without the word at field 4.
    const bool flip = fields.Contain("flip");
    if (fields.Has(2)) _girlsPlace = {{fields.Float(2), fields.Float(3), 0}, flip};
    if (const size_t camera = flip ? 5 : 4; fields.Has(camera))
        _decoration.CameraPosition = fields.Vector(camera);
}

// A decoration without skins counts as owned unless a new level has just been opened, so a later
// visit doesn't announce it again. One with skins counts as owned once the user data has its key.
bool BuildDecorationLevelEventProcessor::IsOwned() const {
    if (!Decorations->HasSkins(_decoration)) return !MapProgression->IsNewLevelOpened();
    return UserData->decorationSkinsData.HasDecoration(_decoration.GetKey());
}

Task<> BuildDecorationLevelEventProcessor::ExecuteView() {
    if (IsOwned()) co_return;
    Decorations->InvokeDecorationAvailable(_decoration);
    EventsBus::Publish(ShowCharacterEvent{.Value = false});
    Audio->Execute<PlayEffectCommand>(AudioClipNames::NewDecorationDlgAppear);
    const NewDecorationWindowModelData announcement{_decoration.GetKey()};
    co_await OpenWindowCommand->ExecuteAndWaitClosed<NewDecorationWindowModel>(announcement);
    // She is moved while still hidden, so that nobody sees her jump. Without a place in the fields
    // she comes back where she was.
    if (_girlsPlace) co_await Mover->SetPositionAwaitable(CharacterType::Girl, *_girlsPlace);
    EventsBus::Publish(ShowCharacterEvent{.Value = true});
    co_await Decorations->ShowDecorationAsync(_decoration);
}

Task<> PresentLevelEventProcessor::ExecuteView() {
    Log().Info(Format("Present on level {0} was given: {1}", currentLevel,
                      LocalizationExtensions::Localize(data.Description)));
    co_return;
}

} // namespace Tallow
