#pragma once
#include "town/map/characters/CharacterMover.h"
#include "town/map/characters/behaviour/CharacterBehaviourStates.h"

namespace Tallow {

class BaseQueueRunner;
struct LevelEventExecutingEvent;

/// Plays states of the girl one after another, in a circle. Without states it plays nothing.
class BaseBehaviourStatesRunner : public Trackable {
public:
    BaseBehaviourStatesRunner(MapCharacter& girl, BehaviourStates states, int fromState)
        : girl(&girl), states(std::move(states)), _fromState(size_t(std::max(fromState, 0))) {}
    virtual ~BaseBehaviourStatesRunner() = default;

    /// From the state that it was made with, whichever it had reached.
    void RunAsync();
    void ForceStop();
    bool IsRunning() const { return _isRunning; }
    int CurrentState() const { return int(_currentState); }

    std::function<void(int)> OnStateStarted;

protected:
    /// What comes before the first state.
    virtual Task<> Prepare() { co_return; }
    /// Gives the state that is to follow, where that isn't simply the next.
    virtual Task<std::optional<size_t>> RunState(const BehaviourStateData& state) = 0;
    virtual void OnStop() {}

    /// One round of a state's clips; it takes a frame at least.
    Task<> PlayClips(const BehaviourStateData& state);

    Handle<MapCharacter> girl;
    const BehaviourStates states;

private:
    Task<> RunStates();

    size_t _fromState, _currentState = 0;
    bool _isRunning = false;
    SkeletonAnimationTransition _animationTransition;
    TaskScope _process;
};

/// Her poses while level events run. One of those may ask for a certain pose.
class LevelEventsBehaviourStatesRunner : public BaseBehaviourStatesRunner {
public:
    LevelEventsBehaviourStatesRunner(MapCharacter& girl, BehaviourStates states, int fromState);

private:
    Task<std::optional<size_t>> RunState(const BehaviourStateData& state) override;
    void OnLevelEvent(const LevelEventExecutingEvent& event);

    std::optional<size_t> _interruptedBy;
    Subscription _levelEvents;
};

/// Her work at a place, to which it first brings her and the camera. A state's clips repeat until, after a
/// random pause, she has said its lines.
class BehaviourWithDialoguesStatesRunner : public BaseBehaviourStatesRunner, public IDependent {
public:
    BehaviourWithDialoguesStatesRunner(MapCharacter& girl, BehaviourStates states, int fromState,
                                       FlippablePosition position);

protected:
    Task<> Prepare() override;

    Dependency<CharacterMover> Mover{this};
    const FlippablePosition position;

private:
    Task<std::optional<size_t>> RunState(const BehaviourStateData& state) override;
    void OnStop() override;
    Task<> Talk(const BehaviourStateData& state);

    bool _firstRun = true;
    TaskScope _arrival; // goes on through a stop, else she would stay hidden
    std::shared_ptr<BaseQueueRunner> _dialoguesQueueRunner;
};

/// The same at a closed area, where she already stands when the camera comes.
class UnlockingAreaStatesRunner : public BehaviourWithDialoguesStatesRunner {
public:
    using BehaviourWithDialoguesStatesRunner::BehaviourWithDialoguesStatesRunner;

private:
    Task<> Prepare() override;
};

} // namespace Tallow
