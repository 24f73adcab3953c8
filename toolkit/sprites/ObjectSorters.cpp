/*
 * Writes depth, layer and order into the objects to be drawn. LayerSpriteSorter asks the virtual
 * PlaceOf for each position, so DepthSpriteSorter changes only the depth and then reorders the
 * siblings.
 */
#include "toolkit/sprites/ObjectSorters.h"

#include "platform/graphics/renderers/SpriteRenderer.h"

namespace Tallow {

REGISTER_COMPONENT(IgnoreSorting);
REGISTER_COMPONENT(LayerSpriteSorter);
REGISTER_COMPONENT(DepthSpriteSorter);
REGISTER_COMPONENT(TransformSorter);
REGISTER_COMPONENT(MeshSorter);

void LayerSpriteSorter::Sort() {
    for (SpriteRenderer* sprite : Object().GetAllInChildren<SpriteRenderer>()) {
        SceneObject& object = sprite->Object();
        const auto* ignore = object.Get<IgnoreSorting>();
        if (!ignore || ignore->AllowZSorting) object.SetPosition(PlaceOf(object.Position()));
        if (!ignore || ignore->AllowSortingOrder) {
            sprite->SetSortingLayer(_layer);
            sprite->SetSortingOrder(_sortingOrder);
        }
    }
}

void DepthSpriteSorter::Sort() {
    // Must come first, as it writes the z that the sort below reads.
    LayerSpriteSorter::Sort();
    std::vector<SpriteRenderer*> sprites = Object().GetAllInChildren<SpriteRenderer>();
    std::ranges::stable_sort(sprites, {}, [](auto* sprite) { return sprite->Object().Position().z; });
    // Each sprite pushes the earlier ones back, so depths 1, 2, 3 end up as siblings in the order
    // 3, 2, 1.
    for (SpriteRenderer* sprite : sprites) sprite->Object().SetSiblingIndex(0);
}

void MeshSorter::Sort() {
    _meshRenderer->SetSortingLayer(_layer);
    _meshRenderer->SetSortingOrder(_sortingOrder);
}

} // namespace Tallow
