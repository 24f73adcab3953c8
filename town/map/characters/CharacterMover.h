#pragma once
#include "framework/commands/Commands.h"
#include "town/map/camera/CameraMovementController.h"
#include "town/map/characters/CharacterPositions.h"
#include "town/map/characters/MapCharacter.h"

namespace Tallow {

/// The one service that places characters. For more than a few units they vanish first; after a move they are
/// always seen, and their place is remembered.
class CharacterMover : public IDependent {
public:
    /// Its errors are reported, not thrown.
    Task<> SetPositionAwaitable(CharacterType type, FlippablePosition place);
    void SetPositionAsync(CharacterType type, FlippablePosition place) {
        _tasks.Run(SetPositionAwaitable(type, place));
    }
    /// She appears once the camera has arrived.
    Task<> MoveCameraAndSetPositionAwaitable(CharacterType type, CameraZoom zoom, FlippablePosition place);
    /// There for a piece of work, and back again.
    Task<> SetPositionAndReturnAwaitable(std::function<Task<>()> work, CharacterType type,
                                         FlippablePosition place);

    // These neither hide, show nor remember.
    void SetPositionImmediately(CharacterType type, FlippablePosition place);
    void ResetPositionToSaved(CharacterType type);

private:
    Task<> Leave(CharacterType type, glm::vec2 target);
    void Arrive(CharacterType type, FlippablePosition place);

    Dependency<MapCharactersContainer> Characters{this};
    Dependency<CameraMovementController> TownCamera{this};
    Dependency<CharacterPositionDataProvider> Positions{this};
    TaskScope _tasks;
};

struct MoveToCharacterData {
    CharacterType Character = CharacterType::Girl;
    CameraSpeed Speed = CameraSpeed::Fast;
    CameraZoom Zoom = CameraZoom::Middle;
};

/// Lets the camera look at a character.
class MoveToCharacterCommand : public BaseAwaitableCommandWithData<MoveToCharacterData>, public IDependent {
public:
    Task<> ExecuteAwaitable(std::stop_token) override;

private:
    Dependency<MapCharactersContainer> Characters{this};
    Dependency<CameraMovementController> TownCamera{this};
};

} // namespace Tallow
