/*
 * Looks up methods by name and runs them on a scene object's components. REGISTER_METHOD fills one
 * shared table during static initialisation; Exists and Call then use the same search, so they
 * agree on what is found.
 */
#include "platform/scene/Method.h"

#include "platform/core/QLog/LogManager.h"
#include "platform/scene/SceneObject.h"

namespace Tallow {
namespace {

using Methods = std::multimap<std::string, ComponentMethod::Entry, std::less<>>;
// Built on first use, so a registration from another source file finds it ready in whatever order
// the statics are initialised.
Methods& AllMethods() {
    static Methods methods;
    return methods;
}

std::pair<Component*, const ComponentMethod::Entry*> FindMethod(SceneObject& object, std::string_view name) {
    auto [first, last] = AllMethods().equal_range(name);
    // The order of the components decides first, that of registration second.
    for (Component* component : object.Components())
        for (auto method = first; method != last; ++method)
            if (method->second.IsOf(*component)) return {component, &method->second};
    return {};
}

} // namespace

bool ComponentMethod::Register(std::string name, Entry entry) {
    AllMethods().emplace(std::move(name), entry);
    return true;
}

bool ComponentMethod::Exists(SceneObject& object, std::string_view name) {
    return FindMethod(object, name).first != nullptr;
}

void ComponentMethod::Call(SceneObject& object, std::string_view name) {
    if (auto [component, method] = FindMethod(object, name); component) return method->Call(*component);
    QLog::LoggerOf<"Scene">().Warn("No component of " + object.Path() + " has a method " + std::string(name));
}

} // namespace Tallow
