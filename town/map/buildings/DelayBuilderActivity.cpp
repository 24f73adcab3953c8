/*
 * Plays the rise of a building as a chain of coroutines around one shared `Show`, which holds the
 * input pause and the handles of the building and its next stage. `ExecuteAsync` creates it;
 * `Play` flies the camera there, builds the stage and picks a way: unlocking at level 0, otherwise
 * an upgrade led by the old stage's timeline or by the transition of pieces. Each way ends in
 * `Finish`, which hands the stage to the building and gives the input back.
 */
#include "town/map/buildings/DelayBuilderActivity.h"

#include "framework/core/TaskUtils.h"
#include "town/map/InputPause.h"
#include "town/map/characters/CharacterEvents.h"
#include "town/map/effects/Salutes.h"
#include "town/map/transitions/ObjectsTransitionController.h"

namespace Tallow {
namespace {

void LaunchFireworks(glm::vec3 position) { SaluteSpawner().StartSpawning<AmuletActivationPattern>(position); }

} // namespace

// Shared, because the callback of a timeline still needs it after `Play` has returned.
struct DelayBuilderActivity::Show {
    BuildingType Type;
    int Level;
    Handle<IBuildingView> Building;
    Subscription InputPause;
    Handle<BaseBuildingLevelView> Next{};

    TimelineBuildingLevelView* Timeline() const {
        return dynamic_cast<TimelineBuildingLevelView*>(Next.Get());
    }
    void Finish() {
        // As a local, the pause ends on whichever path this returns, also when the building or the
        // stage is gone.
        const Subscription pause = std::move(InputPause);
        if (!Building || !Next) return;
        Next->OnUpdateEnd();
        Building->SetLevel(*Next);
    }
};

Task<> DelayBuilderActivity::ExecuteAsync(BuildingType type, IBuildingView& building, CameraZoom zoom,
                                          float zoomTime) {
    // The level read here is the one to be shown, so the container must already hold the new level
    // when the show starts.
    auto show =
        std::make_shared<Show>(type, Buildings->GetBuildingLevel(type), &building, PauseInput(*InputSystem));
    try {
        co_await Play(show, zoom, zoomTime);
    } catch (...) {
        ReportError(std::current_exception(), "Building " + EnumName(type));
        // If the stage had been built before the failure, the building still gets it; if not, this
        // only gives the input back.
        Guarded("Showing " + EnumName(type), [&] { show->Finish(); });
    }
}

Task<> DelayBuilderActivity::Play(std::shared_ptr<Show> show, CameraZoom zoom, float zoomTime) {
    Guarded("Hiding the girl", [] { EventsBus::Publish(ShowCharacterEvent{.Value = false}); });
    co_await Camera->MoveToAwaitable(show->Building->CameraPosition(), zoom, CameraSpeed::Fast, true,
                                     zoomTime);
    if (!show->Building) co_return; // the town was left

    show->Next = &Stages->Build(show->Type, show->Level);
    show->Next->Init(*show->Building, show->Type);
    show->Building->OnUpdateViewStart();
    show->Next->PrepareForUpdate();
    if (show->Level == 0) co_return co_await Unlock(*show);

    if (show->Level > 1) show->Next->UpdateDecorationsBeforeBuilding();
    // Still the stage from before, since `SetLevel` waits for `Finish`.
    BaseBuildingLevelView& old = show->Building->GetLevel();
    if (auto* timeline = dynamic_cast<TimelineBuildingLevelView*>(&old))
        TimelineUpgrade(show, *timeline);
    else
        co_await ShaderUpgrade(*show, old, zoomTime);
}

Task<> DelayBuilderActivity::Unlock(Show& show) {
    _sounds.Run(PlaySounds(show.Type));
    // The timeline is started and not waited for, so `Finish` follows at once; the transition of
    // pieces is waited for.
    if (show.Timeline())
        show.Timeline()->PlayBuildTimeline();
    else
        co_await ObjectsTransitionController::Run({}, show.Next->LevelObjects());
    show.Finish();
}

Task<> DelayBuilderActivity::ShaderUpgrade(Show& show, BaseBuildingLevelView& old, float zoomTime) {
    _sounds.Run(PlaySounds(show.Type));
    Task<> pieces = ObjectsTransitionController::Run(old.LevelObjects(), show.Next->LevelObjects());
    if (show.Timeline()) show.Timeline()->PlayBuildTimeline();
    // Both have to end. With a `zoomTime` of 1 the fireworks start after 3 seconds and are looked
    // at until second 7, or until a tap; slower pieces hold the show longer.
    co_await AllOf(std::move(pieces), FireworksOnBuilding(show.Next->SalutePosition().Position(), zoomTime));
    show.Finish();
}

Task<> DelayBuilderActivity::FireworksOnBuilding(glm::vec3 position, float zoomTime) {
    co_await Seconds(zoomTime + 2);
    LaunchFireworks(position);
    // The wait for a tap begins only after the launch, so an earlier tap doesn't cut the look
    // short.
    co_await FirstOf(Seconds(4), TaskUtils::FromEvent(Gestures->OnPointerDown));
}

void DelayBuilderActivity::TimelineUpgrade(std::shared_ptr<Show> show, TimelineBuildingLevelView& old) {
    _sounds.Run(PlaySounds(show->Type));
    // Without a timeline in the new stage nothing would call `Finish` later.
    if (!show->Timeline()) return show->Finish();
    old.PlayHideTimeline(Bind(&old, &BaseBuildingLevelView::Dispose));
    const glm::vec3 sky = show->Next->SalutePosition().Position();
    // The last callback holds the show, and with it the input pause, until the timeline is
    // through.
    show->Timeline()->PlayBuildTimeline([sky] { LaunchFireworks(sky); }, [show] { show->Finish(); });
}

Task<> DelayBuilderActivity::PlaySounds(BuildingType type) {
    co_await Sounds->PlayUpgradeAppear();
    Sounds->PlayBackground(type);
}

} // namespace Tallow
