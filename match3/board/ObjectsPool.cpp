/*
 * Hands out copies of templates and takes them back for later use. GetObject looks by path, marks
 * a free copy as taken, switches it on if asked and runs its start action; FreeObject looks by the
 * object itself, switches it off, hangs it under the pool again and runs its end action. The one
 * instance hangs on an object that outlives scenes.
 */
#include "match3/board/ObjectsPool.h"

#include "platform/scene/Template.h"

namespace Tallow {

REGISTER_COMPONENT(PulledObjectInitializer);
REGISTER_COMPONENT(ObjectsPool);

void PulledObjectInitializer::OnCreated() {
    _position = Object().Position();
    Place(InitPosition);
    // Place also switches the object off, so a copy is inactive after either move.
    _unload = Scenes::Unloaded.Subscribe([this](Scene&) { Place(_position); });
}

void PulledObjectInitializer::Place(const glm::vec3& position) {
    Object().SetPosition(position);
    Object().SetActive(false);
}

ObjectsPool& ObjectsPool::Instance() {
    if (_instance) return *_instance;
    SceneObject& object = SceneObject::Create("ObjectsPool");
    object.KeepAcrossScenes();
    _instance = &object.Add<ObjectsPool>();
    return *_instance;
}

void ObjectsPool::DestroyPool() {
    if (_instance) _instance->Object().Destroy();
}

void ObjectsPool::AddObjectToPool(const std::string& path, int count, Action onStart, Action onFree,
                                  bool hideAfterInit) {
    while (count-- > 0) {
        SceneObject& copy = Instantiate(path, &Object());
        if (hideAfterInit) copy.Add<PulledObjectInitializer>();
        _pool[path].push_back({&copy, onStart, onFree});
    }
}

void ObjectsPool::ResetActions(const std::string& path, int count, Action onStart, Action onFree) {
    // The count matters only for an unknown path; copies that exist just get the new actions,
    // taken ones included.
    if (!_pool.contains(path)) return AddObjectToPool(path, count, std::move(onStart), std::move(onFree));
    for (PulledObject& pulled : _pool[path]) {
        pulled.OnStart = onStart;
        pulled.OnEnd = onFree;
    }
}

SceneObject* ObjectsPool::GetObject(const std::string& path, bool instantiateIfNotEnough, bool activate) {
    // A copy that was destroyed elsewhere leaves an empty handle, which must not be given out.
    auto isFree = [](const PulledObject& pulled) { return pulled.IsFree && pulled.Object; };
    auto* copies = _pool.TryGet(path);
    if (!copies || std::ranges::none_of(*copies, isFree)) {
        if (!instantiateIfNotEnough) return nullptr;
        // A path enters the pool only together with a copy, so front() exists. The new copy
        // inherits its actions.
        PulledObject like = copies ? copies->front() : PulledObject{};
        AddObjectToPool(path, 1, like.OnStart, like.OnEnd, false);
    }
    // Searched anew, since adding a copy may have moved the list.
    PulledObject& pulled = *std::ranges::find_if(_pool[path], isFree);
    pulled.IsFree = false;
    auto [object, onStart] = std::pair(pulled.Object, pulled.OnStart); // what they do may change the pool
    if (activate) object->SetActive(true);
    if (onStart) onStart(*object);
    return object;
}

void ObjectsPool::FreeObject(SceneObject& object) {
    for (auto& [path, copies] : _pool)
        for (PulledObject& pulled : copies) {
            if (pulled.Object.Get() != &object) continue;
            pulled.IsFree = true;
            // Copied, and followed by a return, because the action may change the pool under this
            // loop.
            Action onEnd = pulled.OnEnd;
            object.SetActive(false);
            object.SetParent(&Object());
            if (onEnd) onEnd(object);
            return;
        }
}

void ObjectsPool::ReturnAllObjectsToPool() {
    // Gathered first, as the actions run by FreeObject may change the lists. Handles show which
    // objects have been destroyed meanwhile.
    std::vector<Handle<SceneObject>> taken;
    for (const auto& [path, copies] : _pool)
        for (const PulledObject& pulled : copies)
            if (!pulled.IsFree) taken.push_back(pulled.Object);
    for (const auto& object : taken)
        if (object) FreeObject(*object);
}

} // namespace Tallow
