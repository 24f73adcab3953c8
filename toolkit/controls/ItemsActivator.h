#pragma once
#include "platform/scene/SceneObject.h"

#include <vector>

namespace Tallow {

/// An item of a list that can be shown and hidden.
class IActivatable {
public:
    virtual ~IActivatable() = default;
    virtual void Activate() { SetActive(true); }
    virtual void SetActive(bool isActive) = 0;
};

/// One that shows a value.
template <class TData>
class IActivatableWithData : public IActivatable {
public:
    virtual void SetData(TData data) = 0;
};

/// Fills a list of views: those that are there are used again, the missing ones are spawned below the root,
/// the rest is hidden. An item is a scene object, or a component with `SetActive`; `spawn` gives a pointer or
/// a reference to a new one.
class ItemsActivator {
public:
    template <class T>
    using Items = std::vector<Handle<T>>;

    template <class T, class Spawn>
    static Items<T>& Activate(SceneObject* root, Items<T>& items, int count, Spawn spawn,
                              bool resetPosition = true) {
        Grow(root, items, count, spawn, resetPosition);
        for (int i = 0; i < int(items.size()); ++i) items[size_t(i)]->SetActive(i < count);
        return items;
    }
    /// New ones stay where they are spawned.
    template <class T, class Spawn>
    static Items<T>& Activate(Items<T>& items, int count, Spawn spawn) {
        return Activate(nullptr, items, count, spawn, false);
    }
    /// New ones stay hidden, for an animation to bring them in.
    template <class T, class Spawn>
    static Items<T>& ActivateAnimateItem(SceneObject* root, Items<T>& items, int count, Spawn spawn,
                                         bool resetPosition = true) {
        const int shown = std::min(count, int(items.size()));
        Grow(root, items, count, spawn, resetPosition);
        return Activate(items, shown, spawn);
    }
    template <class T, class Data, class Spawn>
    static Items<T>& SetDataAndActivate(SceneObject* root, Items<T>& items, const Data& data, Spawn spawn,
                                        bool resetPosition = true) {
        const int count = int(std::size(data));
        Grow(root, items, count, spawn, resetPosition);
        for (size_t i = 0; const auto& value : data) items[i++]->SetData(value);
        return Activate(items, count, spawn);
    }

private:
    template <class T, class Spawn>
    static void Grow(SceneObject* root, Items<T>& items, int count, Spawn& spawn, bool resetPosition) {
        while (int(items.size()) < count) {
            if constexpr (std::is_reference_v<decltype(spawn())>)
                items.push_back(&spawn());
            else
                items.push_back(spawn());
            if (root) Place(ObjectOf(*items.back()), *root, resetPosition);
        }
    }
    static SceneObject& ObjectOf(SceneObject& item) { return item; }
    static SceneObject& ObjectOf(const Component& item) { return item.Object(); }
    static void Place(SceneObject& item, SceneObject& root, bool resetPosition) {
        item.SetParent(&root);
        // Spawned at the top of the scene, it would be seen by the world's camera.
        item.ForEach([&](SceneObject& part) { part.SetLayer(root.Layer()); });
        item.SetLocalScale(glm::vec3(1));
        item.SetLocalAngles(glm::vec3(0));
        if (resetPosition) item.SetLocalPosition(glm::vec3(0));
    }
};

} // namespace Tallow
