#include "framework/container/Container.h"
#include "framework/scenes/SceneObjectFinder.h"
#include "platform/scene/Template.h"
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
    if (place) _dropped.push_back(place->Made);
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
    if (registration->Inject == Registration::Once) registration->Inject = Registration::Never;
    try {
        if (object.Dependent) BuildUp(*object.Dependent);
    } catch (...) {
        registration->Inject = registration->IsKept ? Registration::Once : Registration::Always;
        throw;
    }
    return object;
}

std::vector<std::string> Container::FindFaults() {
    std::vector<std::string> faults;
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
            throw ContainerException("Can't resolve property " + Quoted(TypeName(dependency->_type)) +
                                         " of class " + Quoted(FullName(typeid(object))),
                                     std::current_exception());
        }
    }
    object.OnInjected();
}

void Container::OpenScope(int scope, const std::function<void()>& registerAll) {
    if (_currentScope == scope) return; // asked for by an object that the scope is just making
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
    _scopes |= scope;
    _currentScope = outer;
}

void Container::ClearScope(int scope) {
    DropScope(scope);
    _scopes &= ~scope;
}

void Container::DropScope(int scope) {
    decltype(_registrations) kept;
    for (const auto& [key, registration] : _registrations) {
        if (registration->Scope == scope)
            _dropped.push_back(registration->Made);
        else
            kept[key] = registration;
    }
    _registrations = std::move(kept);
}

void Container::ReleaseUnused() {
    // Each dropped object and all that it holds, with the holders we know of. One with more holders than that
    // is used from outside, by a controller or a running task, and so is all that it holds.
    struct Node {
        AnyReference object;
        long holders = 1;
        bool isUsed = false;
    };
    OrderedMap<IDependent*, Node> nodes;
    auto visit = [&](auto& self, const AnyReference& object) -> void {
        if (!object.Dependent || object.Object.use_count() == 0)
            return; // objects of scenes end with their scene
        if (!nodes.TryAdd(object.Dependent, {object})) {
            ++nodes[object.Dependent].holders;
            return;
        }
        ++nodes[object.Dependent].holders;
        for (DependencyBase* dependency : object.Dependent->_dependencies) self(self, dependency->_reference);
    };
    for (const AnyReference& object : _dropped) visit(visit, object);

    auto markUsed = [&](auto& self, Node& node) -> void {
        if (std::exchange(node.isUsed, true)) return;
        for (DependencyBase* dependency : node.object.Dependent->_dependencies)
            if (Node* held = nodes.TryGet(dependency->_reference.Dependent)) self(self, *held);
    };
    for (auto& [dependent, node] : nodes)
        if (node.object.Object.use_count() > node.holders) markUsed(markUsed, node);

    std::vector<std::pair<std::weak_ptr<void>, IDependent*>> unused;
    for (auto& [dependent, node] : nodes)
        if (!node.isUsed) unused.emplace_back(node.object.Object, dependent);
    std::erase_if(_dropped, [&](const AnyReference& object) {
        Node* node = nodes.TryGet(object.Dependent);
        return !node || !node->isUsed;
    });
    nodes.clear();

    // Most have ended by now, with all that they depend on in place. What is left goes in circles.
    for (auto& [weak, dependent] : unused) {
        auto object = weak.lock();
        if (!object) continue;
        for (DependencyBase* dependency : dependent->_dependencies) std::exchange(dependency->_reference, {});
    }
}

SceneObject& Container::FindSceneObject(std::string_view path) {
    if (SceneObject* object = SceneObjectFinder::Find(path)) return *object;
    throw ContainerException("Can't find game object " + Quoted(path));
}

SceneObject& Container::FindOrMake(const std::string& scenePath, const std::string& templatePath,
                                   int siblingIndex) {
    auto [child, parent] = SceneObjectFinder::FindChildAndParent(scenePath);
    if (child) return *child;
    SceneObject& copy = Instantiate(templatePath, parent);
    copy.SetLocalPosition({0, 0, 0});
    copy.SetLocalScale({1, 1, 1});
    copy.SetSiblingIndex(siblingIndex);
    return copy;
}

void Container::FailWithoutComponent(const std::type_info& type, std::string_view path) {
    throw ContainerException("Can't find component " + Quoted(FullName(type)) + " of game object " +
                             Quoted(path));
}

} // namespace Tallow
