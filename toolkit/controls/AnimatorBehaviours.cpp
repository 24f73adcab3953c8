/*
 * On entering a state, these behaviours write one parameter of the animator: a boolean, or a
 * trigger that is set or reset. `OnEntered` is const, so the fields stay as they were configured.
 */
#include "platform/motion/Animator.h"

/// What a state of an animator may do to its parameters as it is entered.
namespace Tallow {

// It writes `value`, so it can also turn the parameter on; false is just the default.
struct ResetBooleanOnEnterBehaviour : StateBehaviour {
    std::string parameterName;
    bool value = false;
    void OnEntered(Animator& animator) const override { animator.SetBool(parameterName, value); }
};
// A new field must be added to this list too, or reflection does not see it.
BOOST_DESCRIBE_STRUCT(ResetBooleanOnEnterBehaviour, (), (parameterName, value))
REGISTER_STATE_BEHAVIOUR(ResetBooleanOnEnterBehaviour);

struct ResetTriggerOnEnterBehaviour : StateBehaviour {
    std::string triggerName;
    void OnEntered(Animator& animator) const override { animator.ResetTrigger(triggerName); }
};
BOOST_DESCRIBE_STRUCT(ResetTriggerOnEnterBehaviour, (), (triggerName))
REGISTER_STATE_BEHAVIOUR(ResetTriggerOnEnterBehaviour);

struct SetTriggerOnEnterBehaviour : StateBehaviour {
    std::string triggerName;
    void OnEntered(Animator& animator) const override { animator.SetTrigger(triggerName); }
};
BOOST_DESCRIBE_STRUCT(SetTriggerOnEnterBehaviour, (), (triggerName))
REGISTER_STATE_BEHAVIOUR(SetTriggerOnEnterBehaviour);

} // namespace Tallow
