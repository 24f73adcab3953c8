/*
 * Chooses where the girl greets the player, puts her and the camera there, and plays the greeting.
 * The constructor starts listening for building or unlocking work, and what it hears ends up in
 * `_site`. `Init` reads that, so it has to come after those events, and `StartAwaitable` then
 * shows her where `Init` has put her.
 */
#include "town/map/characters/ChracterGreetingsProcessor.h"

#include "data/progress/Match3Progression.h"
#include "framework/container/DIContainerShell.h"
#include "framework/scenes/SceneLoader.h"
#include "platform/core/QLog/LogManager.h"
#include "town/map/buildings/BuildingEvents.h"
#include "town/map/lockers/LockerAreas.h"

namespace Tallow {

ChracterGreetingsProcessor::ChracterGreetingsProcessor()
    : Progression(this), Lockers(this),
      _comesFromWelcome(SceneLoader::Instance()->PrevSceneType == SceneType::Welcome) {
    DIContainerShell::BuildUp(*this);
    if (!_comesFromWelcome) return;
    _building = EventsBus::Listen<BuildingInProgressEvent>([this](const BuildingInProgressEvent& event) {
        // Keeps a question rather than a position: the stage is looked up when `Init` calls this.
        // The subscription ends with the first event.
        _site = [this, event] { return Positions->ViewOrHome(event.BuildingType).NewStagePosition(); };
        _building.End();
    });
    _unlocking = EventsBus::Listen<UnlockInProgressEvent>([this] {
        // Here the place is read at once and stored by value. With no locker area, `_site` stays
        // as it was.
        if (const LockerArea* area = Lockers->FirstOrDefault())
            _site = [place = area->CharacterPosition()] { return place; };
        _unlocking.End();
    });
}

FlippablePosition ChracterGreetingsProcessor::UsualPosition() const {
    const int level = Progression->GetLastLevel();
    Log().Info(Format("Lastlevel: {0}", level));
    // Levels 0 and 1 give the default place at home; from 2 on, the current level's building
    // decides.
    if (level < 2) return {Positions->GetDefaultPosition()};
    return Positions->ViewOrHome(CurrentLevel->Info().BuildingType).WorkingPosition();
}

void ChracterGreetingsProcessor::Init() {
    if (!_comesFromWelcome) return;
    const FlippablePosition place = _site ? _site() : UsualPosition();
    Mover->SetPositionImmediately(CharacterType::Girl, place);
    // The move runs among the camera's own tasks, so `Init` returns without waiting for it.
    TownCamera->Tasks().Run(AsTask(TownCamera->MoveToAwaitable(
        MapCharacter::CameraPositionAt(place.Position), CameraZoom::Middle, CameraSpeed::Immediate, false)));
}

Task<> ChracterGreetingsProcessor::StartAwaitable() {
    MapCharacter* girl = Characters->GetCharacter(CharacterType::Girl);
    if (!girl || !_comesFromWelcome) co_return;
    girl->Show();
    co_await Animations->ExecuteAwaitable<SingleTimeSkeletonClipPlayer>(CharacterType::Girl,
                                                                        MapCharacterAnimationType::Greeting);
}

} // namespace Tallow
