#pragma once
#include "town/map/characters/behaviour/BehaviourStatesRunners.h"

namespace Tallow {

class LockerAreaViewsContainer;
class UserDataContainer;

enum class BehaviourType { Working, LevelEvents, Building, Unlocking };

/// Makes the runner for each kind of the girl's behaviour.
class BehaviourStateRunnerProvider : public IDependent {
public:
    BehaviourStateRunnerProvider();
    /// The site is the building that is being built or unlocked.
    std::unique_ptr<BaseBehaviourStatesRunner> Get(BehaviourType type, BuildingType site);

private:
    std::unique_ptr<BaseBehaviourStatesRunner> Working(MapCharacter& girl);

    Dependency<UserDataContainer> UserData;
    Dependency<LockerAreaViewsContainer> Lockers;
    Dependency<MapCharactersContainer> Characters{this};
    Dependency<CurrentLevelInfoContainerWrapper> CurrentLevel{this};
    Dependency<CharacterPositionDataProvider> Positions{this};
    CharacterBehaviourStates _states;
};

/// Decides what the girl does by herself. During level events, awards and amulets she only stands by; else
/// she is where something is being built or unlocked, or at the work of the level's building.
class BehaviourFlow : public IDependent {
public:
    BehaviourFlow();
    ~BehaviourFlow() override;

    void Start() { Replace(BehaviourType::LevelEvents); }
    /// Begins her work anew, once the level events are done.
    void ContinueFlow();

private:
    template <class Event, class Action>
    void On(Action action);

    void Replace(BehaviourType type);
    void Run(BehaviourType type);
    void Resume();
    void OnLevelEventsDone();

    Dependency<MapCharactersContainer> Characters{this};
    BehaviourStateRunnerProvider _runnerProvider;
    std::unique_ptr<BaseBehaviourStatesRunner> _statesRunner;

    BehaviourType _type = BehaviourType::Working;
    BuildingType _site = BuildingType::None;
    bool _flowStarted = false, _withoutShowCharacter = false;
    int _thirdTimeAnimations = 0; // that interrupt the present runner
    std::vector<Subscription> _listening;
};

} // namespace Tallow
