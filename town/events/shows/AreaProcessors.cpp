/*
 * Shows lockers over closed areas and later removes them to reveal the buildings. Each view is a
 * chain of awaited steps, so camera, fades, speech and building updates follow one another. The
 * forest scene reuses the announcement and the hiding of the locker, but puts the girl, her lines
 * and the fading of a placeholder between them.
 */
#include "town/events/shows/AreaProcessors.h"

#include "data/config/DataHolder.h"
#include "data/config/packs/LockersDialoguesData.h"
#include "town/map/effects/Salutes.h"
#include "town/map/environment/ShaderTransitionCommands.h"
#include "town/map/transitions/ObjectsTransitionController.h"
#include "town/windows/buildings/BuildingWindowsData.h"

namespace Tallow {

void ShowLockerEventProcessor::OnInit(const DataFields& fields) {
    _building = fields.Enum<BuildingType>(0);
    if (fields.Has(2)) _dialogueTime = fields.Int(2);
    _placeholder = &Lockers->Get(_building);
    _locker = &LockerViews->Build(_building);
}

Task<> ShowLockerEventProcessor::ExecuteView() {
    EventsBus::Publish(UnlockInProgressEvent{_building});
    const glm::vec2 place = _locker->Object().Position();
    co_await Camera->MoveToAwaitable(place, CameraZoom::Middle, CameraSpeed::Medium, false);
    co_await ObjectsTransitionController::Run(_placeholder->Objects(), _locker->Objects());
    // Switched off only after the transition, so that this is seen to its end.
    _placeholder->Object().SetActive(false);

    const auto lines = DataHolder::Instance().TryGetData<LockersDialoguesData>();
    // A building without an entry makes this throw. The locker already stands by then, so only the
    // line is lost.
    const DialogueData line{lines->ShowLockerDialogues.at(_building),
                            DialogueType::MovieText,
                            {place.x, place.y},
                            float(_dialogueTime)};
    co_await Say(line);
}

void UnlockAreaEventProcessor::OnInit(const DataFields& fields) {
    _area = fields.Enum<BuildingType>(0);
    const DataFields buildings(fields[1], StaticSettings::SecondDataSeparator);
    areaBuilding = buildings.Enum<BuildingType>(0);
    // The first building is the area's own, and a true third field keeps it out of the announced
    // list. Of three buildings, the window then names the second and third; with false it names
    // all three.
    for (size_t place = fields.Bool(2) ? 1 : 0; buildings.Has(place); ++place)
        _buildings.push_back(buildings.Enum<BuildingType>(place));
}

Task<> UnlockAreaEventProcessor::ExecuteView() {
    co_await Announce();
    co_await Unlock();
}

Task<> UnlockAreaEventProcessor::Announce() {
    return OpenWindowCommand->ExecuteAndWaitClosed<UnlockAreaWindowModel>(
        {.BuildingType = _area, .BuildingTypes = _buildings});
}

Task<> UnlockAreaEventProcessor::Unlock() {
    co_await Camera->MoveToAwaitable(Locker().Object().Position(), CameraZoom::Middle, CameraSpeed::Fast);
    co_await HideLocker();
    co_await Builder->UpdateBuildingViewAsync(areaBuilding, {}, CameraZoom::Middle, 0);
}

Task<> UnlockAreaEventProcessor::HideLocker() {
    // The other buildings change silently while the locker still stands, so they are ready once it
    // fades. The area's own is skipped even if listed, because the callers update it in view
    // afterwards.
    for (BuildingType building : _buildings)
        if (building != areaBuilding) Builder->SilentUpdateBuildingView(building);
    co_await ObjectsTransitionController::Run(Locker().Objects(), {});
    Locker().Object().SetActive(false);
}

void UnlockAreaForestEventProcessor::OnInit(const DataFields& fields) {
    UnlockAreaEventProcessor::OnInit(fields);
    if (fields.Has(4))
        for (const std::string& key : Split(fields[4], StaticSettings::SecondDataSeparator))
            _lines.push_back({.Data = key, .Time = 4, .RightOriented = true});
    const auto placeholders = Environment->GetEnvironmentObjects(BuildingType::Livestock);
    // Without such an object the pointer stays null, and the scene goes on without the fade.
    if (!placeholders.empty()) _placeholder = placeholders.front();
    // Shown while the queue is built, so that it stands there until this step fades it.
    if (_placeholder) _placeholder->Object().SetActive(true);
}

Task<> UnlockAreaForestEventProcessor::ExecuteView() {
    // Wherever the visit has found her, the scene needs her at her work.
    Girl().SetPosition(Locker().CharacterPosition().Position);
    Girl().Show();
    // Not awaited, so the working clip doesn't hold up the announcement.
    Animations->ExecuteAsync<SkeletonClipPlayer>(CharacterType::Girl, MapCharacterAnimationType::LogWorking);
    co_await Announce();

    const glm::vec2 place = Locker().Object().Position();
    co_await Camera->MoveToAwaitable(place, CameraZoom::Middle, CameraSpeed::Medium);
    if (_placeholder) co_await FadePlaceholder();

    // FadePlaceholder has hidden her, so she is turned before she is seen again.
    Girl().SetFlipX(true);
    Girl().Show();
    SaluteSpawner().StartSpawning<AmuletActivationPattern>({place, 0});
    co_await Animations->ExecuteAwaitable<SingleTimeSkeletonClipPlayer>(CharacterType::Girl,
                                                                        MapCharacterAnimationType::Happy);
    co_await SayAt(Girl().Position(), _lines);

    co_await HideLocker();
    co_await Builder->UpdateBuildingViewAwaitable(areaBuilding, CameraZoom::Middle, 0);
    EventsBus::Publish(WithoutShowCharacterEvent{});
}

Task<> UnlockAreaForestEventProcessor::FadePlaceholder() {
    const auto pieces = _placeholder->Objects();
    // The division drops the remainder: ten pieces make three waves of three. The tenth gets no
    // fade and goes when the whole object is switched off at the end.
    const auto third = std::ssize(pieces) / 3;
    std::vector<Task<>> waves;
    auto first = pieces.begin();
    for (double delay : {1.3, 1.4, 1.6}) {
        waves.push_back(FadeAfter(delay, {first, first + third}));
        first += third;
    }
    co_await Seconds(1.5);
    Girl().Hide();
    // The object goes only after the slowest wave, or it would take pieces away in the middle of
    // their fade.
    co_await AllOf(std::move(waves));
    _placeholder->Object().SetActive(false);
}

// The pieces come by value because the coroutine sleeps first and must still own them when it
// wakes.
Task<> UnlockAreaForestEventProcessor::FadeAfter(double seconds, std::vector<Handle<Renderer>> pieces) {
    co_await Seconds(seconds);
    const ObjectsWithMaterialData fade{std::move(pieces), *_placeholder->PlaceholderDisablingMaterial};
    co_await CommandsExecuter::ExecuteAwaitable<DisableWithMaterialCommand>(fade, {});
}

} // namespace Tallow
