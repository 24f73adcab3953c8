/*
 * Moves characters by letting them vanish, placing them and showing them again. The awaited moves
 * share two halves: `Leave` hides a character who has some way to go, and `Arrive` places,
 * remembers and shows her. The camera variant puts its camera move between the two, and the
 * variant with work makes one full move before the work and another after it.
 */
#include "town/map/characters/CharacterMover.h"

#include "framework/container/DIContainerShell.h"

namespace Tallow {

// Only x and y count for the distance. From (0, 0) to (3, 4) it is exactly 5, which isn't above
// the threshold, so she stays in sight and simply shifts; to (6, 8) it is 10, and she vanishes
// first.
Task<> CharacterMover::Leave(CharacterType type, glm::vec2 target) {
    constexpr float HideCharacterThreshold = 5;
    MapCharacter& character = Characters->Get(type);
    if (glm::length(glm::vec2(character.Position()) - target) > HideCharacterThreshold)
        co_await character.HideAwaitable();
}

void CharacterMover::Arrive(CharacterType type, FlippablePosition place) {
    if (!TownCamera) return; // the town was left on the way
    SetPositionImmediately(type, place);
    Positions->SavePosition(type, place.Position);
    Characters->Get(type).Show();
}

Task<> CharacterMover::SetPositionAwaitable(CharacterType type, FlippablePosition place) {
    try {
        co_await Leave(type, place.Position);
        Arrive(type, place);
    } catch (...) {
        ReportError(std::current_exception(), "SetPositionAwaitable Exception. ");
    }
}

Task<> CharacterMover::MoveCameraAndSetPositionAwaitable(CharacterType type, CameraZoom zoom,
                                                         FlippablePosition place) {
    co_await Leave(type, place.Position);
    // Hiding takes time, in which the town may have been left, so the camera is checked before its
    // use here and once more in `Arrive`.
    if (!TownCamera) co_return;
    co_await TownCamera->MoveToAwaitable(MapCharacter::CameraPositionAt(place.Position), zoom,
                                         CameraSpeed::Fast);
    Arrive(type, place);
}

Task<> CharacterMover::SetPositionAndReturnAwaitable(std::function<Task<>()> work, CharacterType type,
                                                     FlippablePosition place) {
    // Taken before the first move, which overwrites both place and flip. The way back saves this
    // place as her remembered one.
    const FlippablePosition before{Characters->Get(type).Position(), Characters->Get(type).FlippedX()};
    co_await SetPositionAwaitable(type, place);
    co_await work();
    co_await SetPositionAwaitable(type, before);
}

void CharacterMover::SetPositionImmediately(CharacterType type, FlippablePosition place) {
    MapCharacter& character = Characters->Get(type);
    character.SetPosition(place.Position);
    character.SetFlipX(place.FlipX);
}

void CharacterMover::ResetPositionToSaved(CharacterType type) {
    Characters->Get(type).SetPosition(Positions->GetPosition(type));
}

Task<> MoveToCharacterCommand::ExecuteAwaitable(std::stop_token) {
    DIContainerShell::BuildUp(*this);
    co_await TownCamera->MoveToAwaitable(Characters->Get(data.Character).CameraPosition(), data.Zoom,
                                         data.Speed);
}

} // namespace Tallow
