#pragma once
#include "platform/motion/AnimatorController.h"
#include "platform/motion/ClipRun.h"
#include "platform/scene/Component.h"

namespace Tallow {

/// Plays the clips of an `AnimatorController` on its object. It sets only what the present clip changes, as
/// long as the clip runs; the next state gives back what it doesn't change itself.
///
/// It begins in the first state whenever its object becomes active, and forgets all parameters when that
/// goes. While only the animator is switched off, it stands still.
class Animator : public Component {
public:
    /// Goes to a state at once, from a share of its clip's length on; the one that plays begins anew. While
    /// the object is inactive: begins there when it becomes active. An unknown state gives a warning.
    void Play(std::string_view state, float normalizedTime = 0);
    bool HasState(std::string_view name) const;
    /// The present state; empty while nothing plays.
    std::string_view State() const;
    /// How much of the present clip has played, 0 to 1.
    float NormalizedTime() const;

    /// Seconds of the clip of that name, whatever the speed; 0 if there is none.
    float ClipLength(std::string_view clip) const;
    /// Gives a state another clip, in this animator only.
    void SetClip(std::string_view state, std::shared_ptr<const Clip> clip);

    // Parameters; unknown ones are ignored
    void SetTrigger(std::string_view name) { Set(name, 1); }
    void ResetTrigger(std::string_view name) { Set(name, 0); }
    void SetBool(std::string_view name, bool value) { Set(name, value); }
    void SetFloat(std::string_view name, float value) { Set(name, value); }
    float GetFloat(std::string_view name) const;

    float Speed() const { return _speed; }
    void SetSpeed(float speed) { _speed = speed; }
    const std::shared_ptr<const AnimatorController>& Controller() const { return _controller; }
    void SetController(std::shared_ptr<const AnimatorController> controller);

    void OnChecked(std::vector<std::string>& mistakes) override;
    void OnEnabled() override;
    void OnUpdate() override;
    void OnDisabled() override;

private:
    void Set(std::string_view parameter, float value);
    std::vector<float>& Parameters();
    void Enter(size_t state, float time);
    /// Goes the first way that is open, if any.
    bool GoOn();
    bool IsOpen(const AnimatorController::Way& way);
    const std::shared_ptr<const Clip>& ClipOf(size_t state) const;
    void Reset();

    Field<std::shared_ptr<const AnimatorController>> _controller{this, "Controller"};
    Field<float> _speed{this, "Speed", 1.f};
    std::map<size_t, std::shared_ptr<const Clip>> _replaced; // by state
    std::map<size_t, std::shared_ptr<ClipRun>> _runs;        // by state, made when first entered
    std::vector<float> _parameters;

    std::optional<size_t> _state;
    std::shared_ptr<ClipRun> _run;     // of the present state
    std::pair<size_t, float> _start{}; // state and time at the next beginning
    std::int64_t _enteredIn = 0;       // frame
    bool _isSettled = false;           // nothing moves until a parameter changes
};

} // namespace Tallow
