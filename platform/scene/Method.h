#pragma once
#include "platform/scene/Component.h"

namespace Tallow {

/// The methods that animation clips and templates call by name. One line in the class's source file makes a
/// method known, `REGISTER_METHOD(ReshuffleEffect, HideChips);`, also to the classes derived from it.
class ComponentMethod {
public:
    template <class T, void (T::*Method)()>
    static bool Register(std::string name) {
        return Register(std::move(name), [](Component& component) {
            auto* receiver = dynamic_cast<T*>(&component);
            if (receiver) (receiver->*Method)();
            return receiver != nullptr;
        });
    }
    /// Calls the method on the first of the object's components that has it. If none has, it warns.
    static void Call(SceneObject& object, std::string_view name);

private:
    static bool Register(std::string name, bool (*call)(Component&));
};

#define REGISTER_METHOD(Type, Name)                                                                          \
    [[maybe_unused]] static const bool BOOST_PP_CAT(isMethodRegistered, __COUNTER__) =                       \
        ::Tallow::ComponentMethod::Register<Type, &Type::Name>(#Name)

} // namespace Tallow
