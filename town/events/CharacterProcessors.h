#pragma once
#include "town/events/BaseLevelEventProcessor.h"
#include "town/map/characters/CharacterMover.h"
#include "town/map/characters/behaviour/CharacterClickProcessor.h"

/// The level events of the girl.
namespace Tallow {

/// The base of the events in which she speaks. A window takes her line off the screen; she says it again
/// once that is gone.
class SpeakingLevelEventProcessor : public BaseLevelEventProcessor {
protected:
    /// Until the line has gone for any reason but a pause.
    Task<> Say(DialogueData line);
    /// One after another, in a bubble over someone who stands there.
    Task<> SayAt(glm::vec2 feet, std::vector<DialogueData> lines);
    /// Brings her and the camera there.
    Task<> MoveGirl(FlippablePosition place, CameraZoom zoom = CameraZoom::Middle);
    MapCharacter& Girl() const { return Characters->Get(CharacterType::Girl); }

    Dependency<CameraMovementController> Camera{this};

private:
    void OnPause() final;

    Dependency<CharacterMover> Mover{this};
    Dependency<MapCharactersContainer> Characters{this};
    bool _isSpeaking = false;
};

/// "Text/Middle/key/100/-20/4": she appears there and says a line; a movie text moves only the camera.
class DialogueLevelEventProcessor : public SpeakingLevelEventProcessor {
    void OnInit(const DataFields& fields) override;
    Task<> ExecuteView() override;

    DialogueData _line;
    CameraZoom _zoom{};
    glm::vec3 _place{};
};

/// "Text/key/3/Text/other_key/3": what she says when tapped, from the building of the queue on.
class SetMainCharacterDialoguesProcessor : public BaseLevelEventProcessor {
    void OnInit(const DataFields& fields) override;
    Task<> ExecuteView() override { co_return; }

    Dependency<MainCharacterDialoguesContainer> Lines{this};
};

/// "3.5/-2/true": puts her there at once.
class SetCharacterPositionEventProcessor : public BaseLevelEventProcessor {
    void OnInit(const DataFields& fields) override;
    Task<> ExecuteView() override { co_return Mover->SetPositionImmediately(CharacterType::Girl, _place); }

    Dependency<CharacterMover> Mover{this};
    FlippablePosition _place;
};

} // namespace Tallow
