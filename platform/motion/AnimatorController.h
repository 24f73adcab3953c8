#pragma once
#include "platform/motion/Clip.h"

#include <boost/preprocessor/cat.hpp>

namespace Tallow {

class Animator;

/// Does something whenever an animator enters the state that names it, as "enter": {"HideWindow": {}}. Its
/// fields are described like those of any record. One object serves all animators, so it holds nothing else.
class StateBehaviour {
public:
    virtual ~StateBehaviour() = default;
    virtual void OnEntered(Animator& animator) const = 0;

    using Reader = std::shared_ptr<const StateBehaviour> (*)(const JsonValue&);
    static bool Register(std::string name, Reader read);
    template <class T>
    static bool Register(std::string name) {
        return Register(std::move(name),
                        [](const JsonValue& fields) -> std::shared_ptr<const StateBehaviour> {
                            auto behaviour = std::make_shared<T>();
                            if constexpr (boost::describe::has_describe_members<T>::value)
                                ReadJson(fields, *behaviour);
                            return behaviour;
                        });
    }
    /// Makes one from its text; an unknown name is a `JsonError`.
    static std::shared_ptr<const StateBehaviour> Read(std::string_view name, const JsonValue& fields);
};

#define REGISTER_STATE_BEHAVIOUR(Type)                                                                       \
    [[maybe_unused]] static const bool BOOST_PP_CAT(isBehaviourRegistered, __COUNTER__) =                    \
        ::Tallow::StateBehaviour::Register<Type>(#Type)

/// The states of an animator and the ways between them, as text in `assets/animators/NAME.json`.
/// docs/animation.md tells how to write one.
class AnimatorController {
public:
    /// Something that must hold of a parameter.
    struct Condition {
        size_t Parameter;
        enum { Above, Below, IsSet, IsNotSet } Test;
        float Limit = 0;
    };
    struct Way {
        size_t To;
        std::vector<Condition> When;
        bool IsAtEnd = false; // only once the clip is over
    };
    struct State {
        std::string Name;
        std::shared_ptr<const Tallow::Clip> Clip;
        float Speed = 1;
        std::vector<Way> Ways;
        std::vector<std::shared_ptr<const StateBehaviour>> Behaviours;
    };
    /// A truth value or a number; a trigger is one that falls back once it has led somewhere.
    struct Parameter {
        std::string Name;
        bool IsTrigger;
        float Start;
    };

    static std::shared_ptr<const AnimatorController> Load(std::string_view name);
    static std::shared_ptr<const AnimatorController> Read(const JsonValue& json);

    /// In the order of the text; animators begin in the first.
    std::vector<State> States;
    /// From whatever state; they go before a state's own.
    std::vector<Way> WaysFromAny;
    std::vector<Parameter> Parameters;

    std::optional<size_t> FindState(std::string_view name) const;
    std::optional<size_t> FindParameter(std::string_view name) const;
};

template <>
struct JsonForm<std::shared_ptr<const AnimatorController>> : AnimationForm<AnimatorController> {};

} // namespace Tallow
