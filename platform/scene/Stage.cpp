/*
 * Leads components through their life and frees what was destroyed. A change of flags or place
 * ends in Refresh, which works out who is active, calls OnCreated, OnEnabled or OnDisabled, and
 * keeps the lists of running components. The frame loop then calls Update, LateUpdate and Sweep,
 * which start new components, run the lists and free the dead. Destroy only takes a thing out of
 * the tree and queues it; its memory stays until Sweep, so the loops here may still read the flags
 * of what a callback destroyed.
 */
#include "platform/scene/Stage.h"

namespace Tallow {
namespace {

/// Calls a component behind the barrier.
template <auto Method, class... Args>
void Call(Component& component, Args... args) {
    // A component that throws is reported, and the pass goes on with the next one.
    try {
        (component.*Method)(args...);
    } catch (...) {
        ReportError(std::current_exception(),
                    component.Object().Path() + ", " + std::string(component.Class().Name));
    }
}

} // namespace

Stage& Stage::Get() {
    static Stage& stage = *new Stage; // lives as long as anything may still look for objects
    return stage;
}

Stage::Stage() : Surviving(new Scene("Surviving")) {
    // One scene is there from the start, so Active has a target before the first load.
    Active = Loaded.emplace_back(new Scene("")).get();
    _phases.push_back(FrameLoop::On(FramePhase::Updates, [this] { Update(); }));
    _phases.push_back(FrameLoop::On(FramePhase::LateUpdates, [this] { LateUpdate(); }));
    _phases.push_back(FrameLoop::On(FramePhase::EndOfFrame, [this] { Sweep(); }));
}

// Only a root has a scene of its own: with a parent the scene is ignored, without one it must not
// be null. The object must hang nowhere beforehand, or two lists would hold it.
void Stage::Attach(SceneObject& object, SceneObject* parent, Scene* scene) {
    object._parent = parent;
    object._scene = parent ? nullptr : scene;
    (parent ? parent->_children : scene->_roots).push_back(&object);
}

void Stage::Detach(SceneObject& object) {
    if (object._parent) std::erase(object._parent->_children, &object);
    if (object._scene) std::erase(object._scene->_roots, &object);
    object._parent = nullptr;
    object._scene = nullptr;
}

// Flags are settled for the whole tree before the first component is called, because callbacks may
// change the tree.
void Stage::Refresh(std::span<SceneObject* const> objects) {
    std::vector<Component*> changed;
    auto spread = [&](auto& self, SceneObject& object) -> void {
        // A switched-on child of an inactive parent is inactive, and so is a root that is in no
        // scene.
        bool isActive = object._isActive &&
                        (object._parent ? object._parent->_isActiveInHierarchy : object._scene != nullptr);
        // What hangs below depends on this object only through this value, so an unchanged one
        // ends the walk.
        if (isActive == object._isActiveInHierarchy) return;
        object._isActiveInHierarchy = isActive;
        changed.insert(changed.end(), object._components.begin(), object._components.end());
        for (SceneObject* child : object._children) self(self, *child);
    };
    for (SceneObject* object : objects) spread(spread, *object);
    // All are created before the first is enabled, so OnEnabled can rely on the OnCreated of those
    // activated with it.
    for (Component* component : changed) Create(*component);
    for (Component* component : changed) Refresh(*component);
}

void Stage::Create(Component& component) {
    if (component._isCreated || component._isDestroyed || !component._object->_isActiveInHierarchy) return;
    // Set before the call, so that a Refresh from within OnCreated can't create it twice.
    component._isCreated = true;
    Call<&Component::OnCreated>(component);
}

void Stage::Refresh(Component& component) {
    bool isRunning = component._isEnabled && component._isCreated && !component._isDestroyed &&
                     component._object->_isActiveInHierarchy;
    // This test makes OnEnabled and OnDisabled take turns and pairs each Add with one Remove.
    if (isRunning == component._isRunning) return;
    component._isRunning = isRunning;
    const auto& calls = component._class->Calls;
    if (isRunning) {
        if (calls.Update) _updates.Add(component);
        if (calls.LateUpdate) _lateUpdates.Add(component);
        // A component switched on, off and on again before its start stands here twice; StartNew
        // still starts it once.
        if (!component._isStarted) _new.push_back(&component);
        Call<&Component::OnEnabled>(component);
    } else {
        if (calls.Update) _updates.Remove(component);
        if (calls.LateUpdate) _lateUpdates.Remove(component);
        Call<&Component::OnDisabled>(component);
    }
}

void Stage::TellChildrenChanged(SceneObject* parent) {
    if (!parent) return;
    // Goes by index, since a callback may add components and so move the vector's memory.
    for (size_t i = 0; i < parent->_components.size(); ++i) {
        Component& component = *parent->_components[i];
        if (component._isCreated && component._class->Calls.ChildrenChanged)
            Call<&Component::OnChildrenChanged>(component);
    }
}

void Stage::TellParentChanged(SceneObject& object) {
    std::vector<Component*> told;
    object.ForEach([&](SceneObject& below) {
        for (Component* component : below._components)
            if (component->_isCreated && component->_class->Calls.ParentChanged) told.push_back(component);
    });
    for (Component* component : told)
        if (!component->_isDestroyed) Call<&Component::OnParentChanged>(*component);
}

void Stage::Destroy(SceneObject& object) {
    if (object._isDestroyed) return;
    // Switching it off first lets OnDisabled run while the object still has its parent and its
    // path.
    object._isActive = false;
    Refresh(object);
    if (object._isDestroyed) return; // by one of its own components, just now
    SceneObject* parent = object._parent;
    Detach(object);
    object.EndBelow();
    _destroyedObjects.push_back(&object);
    TellChildrenChanged(parent);
}

void Stage::Destroy(Component& component) {
    if (component._isDestroyed) return;
    component.SetEnabled(false);
    if (component._isDestroyed) return;
    component.MarkDestroyed();
    std::erase(component._object->_components, &component);
    _destroyedComponents.push_back(&component);
    component.CloseTasks();
}

void Stage::End(Component& component) {
    // Only what was created hears OnDestroyed. The flag is cleared first, so a component reached
    // through both queues hears it once.
    if (std::exchange(component._isCreated, false)) Call<&Component::OnDestroyed>(component);
}

void Stage::End(SceneObject& object) {
    object.ForEach([this](SceneObject& below) {
        for (size_t i = 0; i < below._components.size(); ++i) End(*below._components[i]);
    });
}

void Stage::Sweep() {
    // Destructors may queue more, so this repeats until both queues stay empty.
    while (!_destroyedObjects.empty() || !_destroyedComponents.empty()) {
        // Ending one may destroy others. All have ended before the first is freed.
        for (size_t object = 0, component = 0;;) {
            if (component < _destroyedComponents.size())
                End(*_destroyedComponents[component++]);
            else if (object < _destroyedObjects.size())
                End(*_destroyedObjects[object++]);
            else
                break;
        }
        // StartNew reads these pointers, so they must go before the memory does.
        std::erase_if(_new, [](Component* component) { return component->_isDestroyed; });
        for (Component* component : std::exchange(_destroyedComponents, {})) delete component;
        for (SceneObject* object : std::exchange(_destroyedObjects, {})) delete object;
    }
}

void Stage::Calls::Add(Component& component) {
    // Place says which index field of the component belongs to this list; Remove finds the slot by
    // it without a search.
    component.*Place = int(List.size());
    List.push_back(&component);
}

void Stage::Calls::Remove(Component& component) {
    List[size_t(component.*Place)] = nullptr;
    ++Gaps;
}

template <auto Method>
void Stage::Calls::Run() {
    // The count is taken beforehand: with three in the list, a fourth enabled during the pass
    // waits for the next one. Those that haven't been started are passed over.
    for (size_t i = 0, count = List.size(); i < count; ++i)
        if (Component* component = List[i]; component && component->_isStarted) Call<Method>(*component);
    if (Gaps == 0) return;
    Gaps = 0;
    // [A, gap, C] becomes [A, C], and the place of C goes from 2 to 1. Without new places Remove
    // would clear the wrong slot.
    std::erase(List, nullptr);
    for (size_t i = 0; i < List.size(); ++i) List[i]->*Place = int(i);
}

void Stage::StartNew() {
    // One that was stopped before its start is dropped here; enabling it again puts it back into
    // the list.
    for (Component* component : std::exchange(_new, {}))
        if (component->_isRunning && !std::exchange(component->_isStarted, true))
            Call<&Component::OnStarted>(*component);
}

void Stage::Update() {
    // Taken out during the calls, so that an operation may add others. The unfinished ones go back
    // in front of those.
    auto operations = std::exchange(Operations, {});
    std::erase_if(operations, [](auto& operation) { return operation(); });
    Operations.insert(Operations.begin(), operations.begin(), operations.end());
    StartNew();
    _updates.Run<&Component::OnUpdate>();
}

void Stage::LateUpdate() {
    StartNew();
    _lateUpdates.Run<&Component::OnLateUpdate>();
}

} // namespace Tallow
