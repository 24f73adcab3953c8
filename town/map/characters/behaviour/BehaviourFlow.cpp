/*
 * Turns events from the bus into a choice of what the girl does, and keeps a single runner that
 * plays it. Building and unlocking events merely note the kind and the site; the runner itself
 * changes when Run is called. Start puts in a level events runner without setting it going; a
 * dialogue or a pause does that. Once the level events are done, ContinueFlow may run the noted
 * kind, and it is also the way back after awards and amulets.
 */
#include "town/map/characters/behaviour/BehaviourFlow.h"

#include "data/state/UserDataContainer.h"
#include "framework/container/DIContainerShell.h"
#include "framework/scenes/SceneLoader.h"
#include "platform/core/FromAsset.h"
#include "platform/core/Random.h"
#include "town/amulets/AmuletEvents.h"
#include "town/dialogues/ShowDialogueCommand.h"
#include "town/map/buildings/BuildingEvents.h"
#include "town/map/lockers/LockerAreas.h"
#include "ui/awards/AwardEvents.h"

namespace Tallow {

BehaviourStateRunnerProvider::BehaviourStateRunnerProvider()
    : UserData(this), Lockers(this),
      _states(FromAsset<CharacterBehaviourStates>("Settings/CharacterBehaviourStates.json")) {
    DIContainerShell::BuildUp(*this);
    _states.Init();
}

std::unique_ptr<BaseBehaviourStatesRunner> BehaviourStateRunnerProvider::Get(BehaviourType type,
                                                                             BuildingType site) {
    MapCharacter& girl = Characters->Get(CharacterType::Girl);
    switch (type) {
    case BehaviourType::Working: return Working(girl);
    case BehaviourType::LevelEvents:
        // Begins at a random pose, so that she doesn't take the same one at each pause.
        return std::make_unique<LevelEventsBehaviourStatesRunner>(
            girl, _states.idleStates, Random::Looks().Next(int(_states.idleStates.size())));
    case BehaviourType::Building:
        return std::make_unique<BehaviourWithDialoguesStatesRunner>(
            girl, _states.buildingInProgressDatas[site], 0, Positions->ViewOrHome(site).NewStagePosition());
    case BehaviourType::Unlocking:
        const LockerArea* area = Lockers->FirstOrDefault();
        if (!area) return Working(girl); // it has been opened meanwhile
        return std::make_unique<UnlockingAreaStatesRunner>(girl, _states.unlockInProgressDatas[site], 0,
                                                           area->CharacterPosition());
    }
    throw ArgumentError("type");
}

std::unique_ptr<BaseBehaviourStatesRunner> BehaviourStateRunnerProvider::Working(MapCharacter& girl) {
    const BuildingType building = CurrentLevel->Info().BuildingType;
    // Goes on after the state that was saved last. The sum may pass the end of the list, since the
    // runner wraps it: with 3 states and 2 saved, it starts from 3 % 3 = 0.
    auto runner = std::make_unique<BehaviourWithDialoguesStatesRunner>(
        girl, _states.buildingWorkDatas[building],
        UserData->workingCharacterBehaviourData.LastRunningState() + 1,
        Positions->ViewOrHome(building).WorkingPosition());
    // Saved as a state starts, not as it ends, so a new runner doesn't repeat one that was cut
    // short. The index has been wrapped by then.
    runner->OnStateStarted = [this](int state) {
        UserData->workingCharacterBehaviourData.SetLastState(state);
    };
    return runner;
}

template <class Event, class Action>
void BehaviourFlow::On(Action action) {
    _listening.push_back(EventsBus::Listen<Event>(std::move(action)));
}

BehaviourFlow::BehaviourFlow() {
    DIContainerShell::BuildUp(*this);
    // Takes effect at the next ContinueFlow; the present runner is left alone.
    On<BuildingInProgressEvent>([this](const BuildingInProgressEvent& event) {
        _type = BehaviourType::Building;
        _site = event.BuildingType;
    });
    On<UnlockInProgressEvent>([this](const UnlockInProgressEvent& event) {
        _type = BehaviourType::Unlocking;
        _site = event.BuildingType;
    });
    On<DialogueEvent>([this] { Resume(); });
    On<WithoutShowCharacterEvent>([this] { _withoutShowCharacter = true; });
    On<LevelEventsDoneEvent>([this] { OnLevelEventsDone(); });

    // A pause leaves _type as it is, so that goOn finds the former work again. Before the level
    // events are done goOn does nothing, and she keeps her idle poses.
    const auto pause = [this] { Run(BehaviourType::LevelEvents); };
    const auto goOn = [this] { ContinueFlow(); };
    On<AmuletActivatingEvent>(pause);
    On<AmuletActivationEndEvent>(goOn);
    On<AwardGivingEvent>(pause);
    On<AwardGivenEvent>(goOn);
    On<AwardEmptyEvent>(goOn);
    On<LoadSceneEvent>([pause](const LoadSceneEvent& event) {
        if (!event.Loaded && event.SceneType == SceneType::Loading) pause();
    });

    // These animations may overlap, hence the count: after two starts the first end leaves 1 and
    // she waits, the second leaves 0 and she resumes.
    On<CharacterThirdTimeAnimationStart>([this] {
        ++_thirdTimeAnimations;
        if (_statesRunner) _statesRunner->ForceStop();
    });
    On<CharacterThirdTimeAnimationEnd>([this] {
        if (_thirdTimeAnimations > 0 && --_thirdTimeAnimations == 0) Resume();
    });
}

// An exception that leaves a destructor ends the program, hence the guard. After this body the
// subscriptions go before the runner, as they are declared last.
BehaviourFlow::~BehaviourFlow() {
    if (_statesRunner) Guarded("Stopping the girl", [&] { _statesRunner->ForceStop(); });
}

void BehaviourFlow::OnLevelEventsDone() {
    // The flag holds for one occasion: reading it also clears it.
    if (!std::exchange(_withoutShowCharacter, false)) Characters->Get(CharacterType::Girl).Show();
    _flowStarted = true;
    ContinueFlow();
}

void BehaviourFlow::ContinueFlow() {
    if (_flowStarted) Run(_type);
}

// The old runner is stopped before the next one is made, as both move the same girl.
void BehaviourFlow::Replace(BehaviourType type) {
    if (_statesRunner) _statesRunner->ForceStop();
    _statesRunner = _runnerProvider.Get(type, _site);
    // Interruptions belonged to the old runner. If one started before an award, its late end finds
    // 0 here and doesn't resume anything.
    _thirdTimeAnimations = 0;
}

void BehaviourFlow::Run(BehaviourType type) {
    // Whoever gives an award or ends the level events goes on, whatever becomes of her.
    Guarded("The girl's behaviour", [&] {
        Replace(type);
        Resume();
    });
}

// RunAsync would begin again from the first state, so a runner that is already going is left in
// peace.
void BehaviourFlow::Resume() {
    if (_statesRunner && !_statesRunner->IsRunning()) _statesRunner->RunAsync();
}

} // namespace Tallow
