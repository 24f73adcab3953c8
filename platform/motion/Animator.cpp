/*
 * Runs the states of a controller, each playing one clip on the object. Each update moves the
 * present clip on and then follows the ways that are open; Enter is where every change of state
 * happens, whether it comes from a way, from Play or from being enabled. Setting a parameter only
 * stores it, and the next update acts on it. Clips and behaviours may call back into the animator,
 * so what is in use is held by local pointers meanwhile.
 */
#include "platform/motion/Animator.h"

#include "platform/core/Clock.h"
#include "platform/core/QLog/LogManager.h"

namespace Tallow {

REGISTER_COMPONENT(Animator);

void Animator::OnChecked(std::vector<std::string>& mistakes) {
    if (!*_controller) return;
    for (const auto& state : _controller->States)
        if (state.Clip) CheckCalls(*state.Clip, Object(), mistakes);
}

void Animator::OnEnabled() {
    // A state that is still set means only the component was off, so it goes on where it stood.
    // The start set by Play serves once; after that it is the first state at time 0 again.
    if (_state || !*_controller) return;
    auto [state, time] = std::exchange(_start, {});
    Enter(state, time);
}

void Animator::OnDisabled() {
    if (IsEnabled()) Reset(); // the object went, not just this component
}

void Animator::Reset() {
    if (_run) _run->End();
    _run = nullptr;
    _state.reset();
    _parameters.clear();
}

void Animator::SetController(std::shared_ptr<const AnimatorController> controller) {
    Reset();
    // Both maps go by the places of states in the old controller, which mean nothing in the new
    // one.
    _runs.clear();
    _replaced.clear();
    _start = {};
    _controller = std::move(controller);
    if (IsRunning()) OnEnabled();
}

void Animator::Play(std::string_view name, float normalizedTime) {
    auto state = *_controller ? _controller->FindState(name) : std::nullopt;
    if (!state) return Log().Warn(Object().Path() + " has no state " + std::string(name));
    // A share of 0.5 in a clip of 2 seconds starts it at 1 second.
    float time = normalizedTime * ClipOf(*state)->Length;
    if (Object().IsActiveInHierarchy())
        Enter(*state, time);
    else
        _start = {*state, time};
}

void Animator::Enter(size_t state, float time) {
    if (!_runs.contains(state)) _runs[state] = std::make_shared<ClipRun>(Object(), ClipOf(state));
    // Held here: what the clip or a behaviour calls may change everything.
    const auto run = _runs[state];
    const auto controller = *_controller;
    _state = state;
    _enteredIn = Clock::FrameCount();
    _isSettled = false;
    // The new run is already the present one when Begin gets the former, which is null at the
    // first start and the same run when a state is entered again.
    run->Begin(time, std::exchange(_run, run));
    for (const auto& behaviour : controller->States[state].Behaviours) {
        if (_run != run) return; // what was called went elsewhere
        behaviour->OnEntered(*this);
    }
}

void Animator::OnUpdate() {
    if (!_run || _isSettled) return;
    // A state entered earlier in this frame isn't moved on yet, so its clip is seen from its
    // starting time.
    if (_enteredIn != Clock::FrameCount()) {
        auto run = _run; // its methods may change everything
        run->Advance(Clock::DeltaTime() * _speed * _controller->States[*_state].Speed);
    }
    // At most eight ways a frame, so states that lead to each other in a circle can't hang the
    // game.
    for (int steps = 0; steps < 8 && _run && GoOn(); ++steps) {
    }
    // With the clip over and no way open, only a parameter can open one, so updates stop until Set
    // clears this.
    _isSettled = _run && _run->IsOver();
}

bool Animator::GoOn() {
    // Ways from any state come before the state's own, and in each list the first open one wins.
    for (const auto* ways : {&_controller->WaysFromAny, &_controller->States[*_state].Ways})
        for (const AnimatorController::Way& way : *ways) {
            if (!IsOpen(way)) continue;
            // Triggers are used up before the state is entered, so a behaviour may set them again
            // in OnEntered.
            for (const auto& condition : way.When)
                if (_controller->Parameters[condition.Parameter].IsTrigger)
                    Parameters()[condition.Parameter] = 0;
            // Time past the end carries over: at 1.05 in a clip of 1 second the next one begins at
            // 0.05.
            Enter(way.To, way.IsAtEnd ? _run->Time() - _run->GetClip().Length : 0);
            return true;
        }
    return false;
}

bool Animator::IsOpen(const AnimatorController::Way& way) {
    if (way.IsAtEnd && !_run->IsOver()) return false;
    bool isTriggered = way.IsAtEnd;
    for (const auto& [parameter, test, limit] : way.When) {
        float value = Parameters()[parameter];
        bool holds = test == AnimatorController::Condition::Above   ? value > limit
                     : test == AnimatorController::Condition::Below ? value < limit
                     : test == AnimatorController::Condition::IsSet ? value != 0
                                                                    : value == 0;
        if (!holds) return false;
        isTriggered |= _controller->Parameters[parameter].IsTrigger;
    }
    // With Speed > 0.5 leading from any state to Run, the way opens from Idle but not again while
    // in Run. A trigger or the end of the clip may start the same state anew.
    return isTriggered || way.To != _state; // what merely goes on to hold starts nothing again
}

std::vector<float>& Animator::Parameters() {
    // Filled at first need, so parameters set before the first state is entered are kept.
    if (_parameters.empty() && *_controller)
        for (const auto& parameter : _controller->Parameters) _parameters.push_back(parameter.Start);
    return _parameters;
}

void Animator::Set(std::string_view name, float value) {
    auto place = *_controller ? _controller->FindParameter(name) : std::nullopt;
    if (!place) return;
    Parameters()[*place] = value;
    _isSettled = false;
}

float Animator::GetFloat(std::string_view name) const {
    auto place = *_controller ? _controller->FindParameter(name) : std::nullopt;
    // Even a first read may have to fill in the start values, hence the cast.
    return place ? const_cast<Animator*>(this)->Parameters()[*place] : 0;
}

bool Animator::HasState(std::string_view name) const { return *_controller && _controller->FindState(name); }

std::string_view Animator::State() const {
    return _state ? std::string_view(_controller->States[*_state].Name) : std::string_view();
}

float Animator::NormalizedTime() const {
    return _run && _run->GetClip().Length > 0 ? std::min(1.f, _run->Time() / _run->GetClip().Length) : 0;
}

const std::shared_ptr<const Clip>& Animator::ClipOf(size_t state) const {
    auto replaced = _replaced.find(state);
    return replaced == _replaced.end() ? _controller->States[state].Clip : replaced->second;
}

float Animator::ClipLength(std::string_view name) const {
    if (!*_controller) return 0;
    // Names of clips go before names of states; the state's name is tried only when no clip
    // matches.
    for (size_t i = 0; i < _controller->States.size(); ++i)
        if (ClipOf(i)->Name == name) return ClipOf(i)->Length;
    auto state = _controller->FindState(name);
    return state ? ClipOf(*state)->Length : 0;
}

void Animator::SetClip(std::string_view name, std::shared_ptr<const Clip> clip) {
    auto state = *_controller ? _controller->FindState(name) : std::nullopt;
    if (!state || !clip) return;
    _replaced[*state] = std::move(clip);
    // The present run is held by its own pointer too, so it outlives its place in the map.
    _runs.erase(*state); // the present run goes on until the state is entered anew
}

} // namespace Tallow
