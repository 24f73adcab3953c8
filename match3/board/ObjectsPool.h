#pragma once
#include "platform/core/OrderedMap.h"
#include "platform/scene/Scenes.h"

namespace Tallow {

/// Keeps a copy that waits in the pool out of the way, behind the world. With the scene it goes back to where
/// its template wanted it.
class PulledObjectInitializer : public Component {
public:
    static constexpr glm::vec3 InitPosition{0, 0, -1000};
    void OnCreated() override;

private:
    void Place(const glm::vec3& position);
    glm::vec3 _position{};
    Subscription _unload;
};

/// Keeps copies of templates, by their paths, for their next use. There is one, made when it is first asked
/// for; it survives the change of scenes.
class ObjectsPool : public Component {
public:
    using Action = std::function<void(SceneObject&)>;

    static ObjectsPool& Instance();
    static bool Exists() { return bool(_instance); }
    /// Ends the pool with all its objects.
    static void DestroyPool();

    /// The actions are called whenever one of these copies is taken, or given back.
    void AddObjectToPool(const std::string& path, int count, Action onStart = {}, Action onFree = {},
                         bool hideAfterInit = true);
    /// Gives all copies of the path other actions; makes so many when there are none.
    void ResetActions(const std::string& path, int count, Action onStart, Action onFree);

    /// The first free copy. Without one, the pool grows by one, or else the answer is none.
    SceneObject* GetObject(const std::string& path, bool instantiateIfNotEnough, bool activate);
    /// One that isn't the pool's is ignored.
    void FreeObject(SceneObject& object);
    void ReturnAllObjectsToPool();
    /// Forgets its objects; they stay in the scene.
    void FreePool() { _pool.clear(); }

private:
    struct PulledObject {
        Handle<SceneObject> Object;
        Action OnStart, OnEnd;
        bool IsFree = true;
    };

    static inline Handle<ObjectsPool> _instance;
    OrderedMap<std::string, std::vector<PulledObject>> _pool;
};

} // namespace Tallow
