#pragma once
#include "platform/graphics/renderers/MeshRenderer.h"
#include "platform/scene/SceneObject.h"

namespace Tallow {

/// In the town, what stands lower on the screen is nearer.
namespace ObjectSorterUnitily {

inline glm::vec3 SortOrthographic(glm::vec2 position) { return {position, position.y * 0.01f}; }
inline void SortOrthographic(SceneObject& object) { object.SetPosition(SortOrthographic(object.Position())); }

} // namespace ObjectSorterUnitily

/// Puts things into the order of the picture as it wakes, and whenever asked.
class IObjectSorter : public Component {
public:
    virtual void Sort() = 0;
    void OnCreated() override { Sort(); }
};

/// Keeps the sorters above from the sprite beside it, but for what it allows.
class IgnoreSorting : public Component {
public:
    Field<bool> AllowZSorting{this, "AllowZSorting"}, AllowSortingOrder{this, "AllowSortingOrder"};
};

/// Lays all sprites below it flat into one layer and order.
class LayerSpriteSorter : public IObjectSorter {
public:
    void Sort() override;

protected:
    virtual glm::vec3 PlaceOf(glm::vec2 position) const { return {position, 0}; }

private:
    Field<SortingLayer> _layer{this, "LayerName"};
    Field<int> _sortingOrder{this, "SortingOrder"};
};

/// The same, but each by its foot, and the farthest first among its siblings.
class DepthSpriteSorter : public LayerSpriteSorter {
public:
    void Sort() override;

protected:
    glm::vec3 PlaceOf(glm::vec2 position) const override {
        return ObjectSorterUnitily::SortOrthographic(position);
    }
};

/// Sorts its own object by its foot, with all that hangs below it.
class TransformSorter : public IObjectSorter {
public:
    void Sort() override { ObjectSorterUnitily::SortOrthographic(Object()); }
};

/// Gives a mesh its layer and order.
class MeshSorter : public IObjectSorter {
public:
    void Sort() override;

private:
    Field<Handle<MeshRenderer>> _meshRenderer{this, "MeshRenderer"};
    Field<SortingLayer> _layer{this, "SortingLayerName"};
    Field<int> _sortingOrder{this, "SortingOrder"};
};

} // namespace Tallow
