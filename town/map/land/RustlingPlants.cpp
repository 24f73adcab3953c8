/*
 * Turns a tap into a shaking plant. The screen point becomes a world point, each group below the
 * same parent names its plant there, and the one with the smallest z wins. Its group then gives
 * the falling leaves, and the plant swings by a curve.
 */
#include "town/map/land/RustlingPlants.h"

#include "framework/container/DIContainerShell.h"
#include "town/map/land/Planting.h"

namespace Tallow {

REGISTER_COMPONENT(RustlingPlants);

void RustlingPlants::OnCreated() { DIContainerShell::BuildUp(*this); }

void RustlingPlants::OnClick(glm::vec2 screenPosition) {
    const glm::vec2 finger = Cameras->WorldCamera().ScreenToWorld({screenPosition, 0});
    const Planting* planting = nullptr;
    const SpriteRenderer* nearest = nullptr;
    for (const Planting* group : Object().Parent()->GetAllInChildren<Planting>()) {
        const SpriteRenderer* plant = group->PlantAt(finger);
        // A group without leaves is passed over whole, so a plant of it neither shakes nor covers
        // one farther back.
        if (!group->Leaves() || !plant) continue;
        if (!nearest || plant->Object().Position().z < nearest->Object().Position().z)
            nearest = plant, planting = group;
    }
    if (!nearest) return;
    Audio->Execute<PlayEffectCommand>("leaves_rustle");
    BaseSimpleEffect& leaves = planting->Leaves().Instantiate();
    leaves.Object().SetPosition({nearest->Bounds().Center(), 0});
    leaves.Init();
    Shake(nearest->Object());
}

/// From its foot. A plant that is tapped again begins anew.
void RustlingPlants::Shake(SceneObject& plant) {
    // Two tweens left running would both set the angle, so the old one goes first. SetTarget below
    // is what ties the new one to the plant.
    Tween::KillAll(plant);
    // The value runs evenly from 0 to the curve's length in as many seconds, so it is the time at
    // which the curve is read.
    Tween::Value(0, _shake->Length(), _shake->Length(),
                 [&plant, shake = *_shake](float time) { plant.SetLocalAngles({0, 0, shake(time)}); })
        .SetEase(Ease::Linear)
        .SetTarget(plant);
}

} // namespace Tallow
