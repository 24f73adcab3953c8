/*
 * Plays a list of states as one endless coroutine. RunAsync starts it; after Prepare it awaits
 * RunState for one state after another, and the derived class decides how long a state lasts and
 * whether it names its successor. ForceStop ends the loop, the clips and whatever the derived
 * class has begun. A stopped runner can be run again, from its first state.
 */
#include "town/map/characters/behaviour/BehaviourStatesRunners.h"

#include "data/story/LevelEventExecutingEvent.h"
#include "framework/container/DIContainerShell.h"
#include "platform/core/Random.h"
#include "platform/core/Waits.h"
#include "town/dialogues/ShowDialogueQueueCommand.h"

namespace Tallow {

void BaseBehaviourStatesRunner::RunAsync() {
    ForceStop();
    _isRunning = true;
    _process.Run(RunStates());
}

// The loop goes first, so that it can't begin new clips or lines after the present ones have been
// stopped.
void BaseBehaviourStatesRunner::ForceStop() {
    _process.Clear();
    _isRunning = false;
    _animationTransition.ForceStop();
    OnStop();
}

Task<> BaseBehaviourStatesRunner::RunStates() {
    co_await Prepare();
    // The girl may vanish between two states, which ends the loop. The check for states also keeps
    // the modulo below from dividing by zero.
    for (size_t next = _fromState; girl && !states.empty();) {
        // Wraps both a start beyond the end and the step after the last state: with 3 states, 5
        // becomes 2, and the following 3 becomes 0.
        _currentState = next % states.size();
        if (OnStateStarted) OnStateStarted(CurrentState());
        next = (co_await RunState(states[_currentState])).value_or(_currentState + 1);
    }
}

Task<> BaseBehaviourStatesRunner::PlayClips(const BehaviourStateData& state) {
    _animationTransition.Init(girl ? girl->SkeletonAnimation() : nullptr, state.Animation);
    _animationTransition.Start(false);
    // Waits a frame even when there is nothing to play; otherwise the endless loop above would
    // spin without giving way to the game.
    do co_await NextFrame();
    while (_animationTransition.Running());
}

LevelEventsBehaviourStatesRunner::LevelEventsBehaviourStatesRunner(MapCharacter& girl, BehaviourStates states,
                                                                   int fromState)
    : BaseBehaviourStatesRunner(girl, std::move(states), fromState),
      _levelEvents(EventsBus::Listen<LevelEventExecutingEvent>(
          Bind(this, &LevelEventsBehaviourStatesRunner::OnLevelEvent))) {}

// Picks the first state whose first clip has the wanted name. A pose that is already playing isn't
// begun again; before the run any match is kept, since no state is current yet.
void LevelEventsBehaviourStatesRunner::OnLevelEvent(const LevelEventExecutingEvent& event) {
    const auto pose = std::ranges::find_if(states, [&](const BehaviourStateData& state) {
        return !state.Animation.empty() && state.Animation[0].Name == event.Data.AnimationClipName.Name;
    });
    const auto index = pose - states.begin();
    if (pose != states.end() && (!IsRunning() || index != CurrentState())) _interruptedBy = size_t(index);
}

Task<std::optional<size_t>> LevelEventsBehaviourStatesRunner::RunState(const BehaviourStateData& state) {
    // A pose asked for before this state began skips the clips altogether. If state 1 plays and
    // state 3 is asked for, the wait ends, 3 is returned and cleared, and the loop goes to it.
    if (!_interruptedBy) {
        const Task<> clips = PlayClips(state);
        while (!clips.IsDone() && !_interruptedBy) co_await NextFrame();
    }
    co_return std::exchange(_interruptedBy, std::nullopt);
}

BehaviourWithDialoguesStatesRunner::BehaviourWithDialoguesStatesRunner(MapCharacter& girl,
                                                                       BehaviourStates states, int fromState,
                                                                       FlippablePosition position)
    : BaseBehaviourStatesRunner(girl, std::move(states), fromState), position(position) {
    DIContainerShell::BuildUp(*this);
}

// A second run doesn't move her again, but still waits for an arrival that the stop left under
// way.
Task<> BehaviourWithDialoguesStatesRunner::Prepare() {
    if (std::exchange(_firstRun, false))
        _arrival.Run(
            Mover->MoveCameraAndSetPositionAwaitable(CharacterType::Girl, CameraZoom::Middle, position));
    while (!_arrival.IsEmpty()) co_await NextFrame();
}

Task<std::optional<size_t>> BehaviourWithDialoguesStatesRunner::RunState(const BehaviourStateData& state) {
    TaskScope talk;
    talk.Run(Talk(state));
    // Clips end in whole rounds, and the pause counts even without lines: with clips of 4 seconds
    // and a pause of 13, the state lasts about 16.
    do co_await PlayClips(state);
    while (!talk.IsEmpty());
    co_return std::nullopt;
}

Task<> BehaviourWithDialoguesStatesRunner::Talk(const BehaviourStateData& state) {
    constexpr float MinDelay = 10, MaxDelay = 25;
    co_await Seconds(Random::Looks().Range(MinDelay, MaxDelay));
    while (girl && !girl->Visible()) co_await NextFrame(); // no bubble above an empty place
    // Asked again, because she may have gone during the waits.
    if (!girl || state.Dialogues.empty()) co_return;
    _dialoguesQueueRunner = ShowDialogueQueueCommand::ShowDialogueQueue(
        MapCharacter::SpeechPositionAt(position.Position), state.Dialogues);
    while (_dialoguesQueueRunner->Running()) co_await NextFrame();
}

// Clearing the loop ends the wait for the lines, so the lines themselves are stopped here.
void BehaviourWithDialoguesStatesRunner::OnStop() {
    if (const auto lines = std::exchange(_dialoguesQueueRunner, nullptr); lines && lines->Running())
        lines->Stop();
}

Task<> UnlockingAreaStatesRunner::Prepare() {
    // Happens on every run, whereas the camera's move in the base belongs to the first.
    co_await Mover->SetPositionAwaitable(CharacterType::Girl, position);
    co_await BehaviourWithDialoguesStatesRunner::Prepare();
}

} // namespace Tallow
