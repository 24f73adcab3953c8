#pragma once
#include "platform/core/FrameLoop.h"
#include "platform/scene/Scenes.h"

namespace Tallow {

/// Runs the components of all scenes: calls them at the right times and ends what was destroyed. Only this
/// folder uses it.
///
/// Its part of a frame. Updates: scenes come and go, new components are started, then all are updated.
/// LateUpdates: the same start for those enabled since, then late updates. EndOfFrame: destroyed objects end.
class Stage {
public:
    static Stage& Get();

    /// Puts an object that hangs nowhere under a parent or into a scene, without telling it.
    void Attach(SceneObject& object, SceneObject* parent, Scene* scene);
    void Detach(SceneObject& object);
    /// Activates or deactivates what hangs below the objects, after their flags or places changed.
    void Refresh(std::span<SceneObject* const> objects);
    void Refresh(SceneObject& object) { Refresh(std::array{&object}); }
    /// Lets a component run or stop, after its own flag changed.
    void Refresh(Component& component);
    void Create(Component& component);
    void TellChildrenChanged(SceneObject* parent);
    void TellParentChanged(SceneObject& object);

    void Destroy(SceneObject& object);
    void Destroy(Component& component);
    /// Tells the components that they are destroyed, once.
    void End(SceneObject& object);
    void End(Component& component);
    /// Ends and frees what was destroyed. Nothing of it may be running.
    void Sweep();

    std::vector<std::unique_ptr<Scene>> Loaded;
    Scene* Active;
    std::unique_ptr<Scene> Surviving;              // holds what survives the change of scenes
    std::vector<std::function<bool()>> Operations; // called once a frame until they return true

private:
    /// Components in the order in which they were enabled. Those that leave during a pass leave a gap until
    /// its end.
    struct Calls {
        std::vector<Component*> List;
        int Component::* Place;
        size_t Gaps = 0;
        void Add(Component& component);
        void Remove(Component& component);
        template <auto Method>
        void Run();
    };

    Stage();
    void Update();
    void LateUpdate();
    void StartNew();

    Calls _updates{{}, &Component::_updatePlace}, _lateUpdates{{}, &Component::_lateUpdatePlace};
    std::vector<Component*> _new;
    std::vector<SceneObject*> _destroyedObjects;
    std::vector<Component*> _destroyedComponents;
    std::vector<Subscription> _phases;
};

} // namespace Tallow
