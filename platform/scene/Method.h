#pragma once
#include "platform/scene/Component.h"

namespace Tallow {

/// The methods that animation clips and templates call by name. One line in the class's source file makes a
/// method known, `REGISTER_METHOD(ReshuffleEffect, HideChips);`, also to the classes derived from it.
class ComponentMethod {
public:
    template <class T, void (T::*Method)()>
    static bool Register(std::string name) {
        return Register(std::move(name),
                        {[](Component& component) { return dynamic_cast<T*>(&component) != nullptr; },
                         [](Component& component) { (dynamic_cast<T&>(component).*Method)(); }});
    }
    /// Calls the method on the first of the object's components that has it. If none has, it warns.
    static void Call(SceneObject& object, std::string_view name);
    static bool Exists(SceneObject& object, std::string_view name);

    struct Entry {
        bool (*IsOf)(Component&);
        void (*Call)(Component&);
    };

private:
    static bool Register(std::string name, Entry entry);
};

#define REGISTER_METHOD(Type, Name)                                                                          \
    [[maybe_unused]] static const bool BOOST_PP_CAT(isMethodRegistered, __COUNTER__) =                       \
        ::Tallow::ComponentMethod::Register<Type, &Type::Name>(#Name)

} // namespace Tallow
