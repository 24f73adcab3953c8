/*
 * Makes objects, hands them out by type and name, and fills their dependencies. Resolve finds or
 * makes an object and passes it to BuildUp, which calls Resolve for each dependency, so one
 * request can build a whole tree. Registrations carry the scope in which they were made, which
 * lets OpenScope undo a failed start and ClearScope remove them together.
 */
#include "framework/container/Container.h"
#include "framework/helpers/EngineExtensions.h"
#include "framework/scenes/SceneObjectFinder.h"
#include <boost/core/demangle.hpp>

namespace Tallow {
namespace {

std::string FullName(const std::type_index& type) { return boost::core::demangle(type.name()); }
std::string Quoted(std::string_view text) { return "\"" + std::string(text) + "\""; }

} // namespace

void DependencyBase::FailAsNone() const {
    throw ContainerException("There is no " + TypeName(_type) + " (not injected, or its scene has ended)");
}

Container::Registration& Container::Register(ContainerKey key, Registration registration) {
    auto& place = _registrations[key];
    if (place) _dropped.Add(place->Made);
    // A new registration and not an overwritten one, because a Resolve under way or the copy in
    // OpenScope may still hold the old.
    place = std::make_shared<Registration>(std::move(registration));
    place->Scope = _currentScope;
    return *place;
}

AnyReference Container::Resolve(const ContainerKey& key) {
    auto known = _registrations.find(key);
    if (known == _registrations.end())
        throw ContainerException("Can't resolve type " + FullName(key.Type) +
                                 (key.Name ? " registered with name " + Quoted(key.Name) : ""));

    auto registration = known->second; // what is made may register anew
    AnyReference object = registration->Made;
    if (!object.Get() && registration->Make) object = registration->Make(*this);
    // Kept before it is built up, so that two that depend on each other find each other.
    if (registration->IsKept) registration->Made = object;
    if (registration->Inject == Registration::Never) return object;
    // Set before BuildUp: if two kept objects A and B need each other, the inner Resolve of A
    // returns above instead of building A up again without end.
    if (registration->Inject == Registration::Once) registration->Inject = Registration::Never;
    try {
        if (object.Dependent && object.Get()) BuildUp(*object.Dependent);
    } catch (...) {
        // Never must not stay after a failure, or the next Resolve would hand out the object with
        // dependencies missing.
        registration->Inject = registration->IsKept ? Registration::Once : Registration::Always;
        throw;
    }
    return object;
}

std::vector<std::string> Container::FindFaults() {
    std::vector<std::string> faults;
    // Walks a copy, since Resolve may register anew and change the map. The objects are really
    // made, and a failure joins the list without ending the walk.
    for (const auto& [key, registration] : decltype(_registrations)(_registrations)) {
        try {
            if (!Resolve(key).Get()) faults.push_back("There is no " + FullName(key.Type));
        } catch (...) {
            faults.push_back(ErrorInfo(std::current_exception()).Message);
        }
    }
    return faults;
}

void Container::BuildUp(IDependent& object) {
    for (DependencyBase* dependency : object._dependencies) {
        try {
            dependency->_reference = Resolve({dependency->_type, dependency->_name});
        } catch (const ContainerException&) {
            // Each level wraps the error of the one below, so the chain leads from the object
            // asked for to the type that is missing.
            throw ContainerException("Can't resolve property " + Quoted(TypeName(dependency->_type)) +
                                         " of class " + Quoted(FullName(typeid(object))),
                                     std::current_exception());
        }
    }
    object.OnInjected();
}

void Container::OpenScope(int scope, const std::function<void()>& registerAll) {
    int outer = std::exchange(_currentScope, scope);
    auto before = _registrations;
    try {
        registerAll();
    } catch (...) {
        DropScope(scope);
        _registrations = std::move(before);
        _currentScope = outer;
        throw;
    }
    // Scopes are bits here: 1 and 4 open make 5, and clearing 4 leaves 1.
    _scopes |= scope;
    _currentScope = outer;
}

void Container::ClearScope(int scope) {
    DropScope(scope);
    _scopes &= ~scope;
}

// Compares whole scope values, not bits. A key that this scope took over from another isn't given
// back: it stays unregistered until the next Register.
void Container::DropScope(int scope) {
    decltype(_registrations) kept;
    for (const auto& [key, registration] : _registrations) {
        if (registration->Scope == scope)
            _dropped.Add(registration->Made);
        else
            kept[key] = registration;
    }
    _registrations = std::move(kept);
}

SceneObject& Container::FindSceneObject(std::string_view path) {
    if (SceneObject* object = SceneObjectFinder::Find(path)) return *object;
    throw ContainerException("Can't find game object " + Quoted(path));
}

SceneObject& Container::FindOrMake(const std::string& scenePath, const std::string& templatePath,
                                   int siblingIndex) {
    auto [child, parent] = SceneObjectFinder::FindChildAndParent(scenePath);
    // An object already in the scene keeps its place; siblingIndex is for a new copy only.
    if (child) return *child;
    SceneObject& copy = EngineExtensions::InstantiateFromResources(parent, templatePath);
    copy.SetSiblingIndex(siblingIndex);
    return copy;
}

void Container::FailWithoutComponent(const std::type_info& type, std::string_view path) {
    throw ContainerException("Can't find component " + Quoted(FullName(type)) + " of game object " +
                             Quoted(path));
}

} // namespace Tallow
