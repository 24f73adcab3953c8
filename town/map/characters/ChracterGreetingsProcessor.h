#pragma once
#include "town/map/characters/CharacterMover.h"
#include "town/map/characters/PlayCharacterAnimationCommand.h"

namespace Tallow {

class LockerAreaViewsContainer;
class Match3ProgressionWrapper;

/// Lets the girl greet a player who comes from the welcome screen, and does nothing for any other. It is made
/// before the town is restored, so that it hears where work is going on.
class ChracterGreetingsProcessor : public IDependent {
public:
    ChracterGreetingsProcessor();

    /// Puts her and the camera in place.
    void Init();
    Task<> StartAwaitable();

private:
    FlippablePosition UsualPosition() const;

    Dependency<Match3ProgressionWrapper> Progression;
    Dependency<LockerAreaViewsContainer> Lockers;
    Dependency<CurrentLevelInfoContainerWrapper> CurrentLevel{this};
    Dependency<MapCharactersContainer> Characters{this};
    Dependency<CharacterPositionDataProvider> Positions{this};
    Dependency<CharacterMover> Mover{this};
    Dependency<CameraMovementController> TownCamera{this};
    Dependency<IPlayCharacterAnimationCommand> Animations{this};

    bool _comesFromWelcome;
    std::function<FlippablePosition()> _site; // asked once the whole town stands
    Subscription _building, _unlocking;
};

} // namespace Tallow
