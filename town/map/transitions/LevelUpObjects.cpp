/*
 * Finds the pieces of the town that take part in a transition and switches each between its own
 * look and a transition's. Init remembers the renderer's material and properties, Wear puts on a
 * transition material over them, and ResetMaterial brings them back. Init has to come before Wear
 * or Bounds, as both use the renderer that it finds.
 */
#include "town/map/transitions/LevelUpObjects.h"

#include "framework/container/DIContainerShell.h"
#include "platform/graphics/renderers/MeshRenderer.h"
#include "town/map/decorations/DecorationItemRoot.h"
#include "town/map/transitions/LevelUpMaterialsContainer.h"
#include "town/map/transitions/OrderSetters.h"

namespace Tallow {

REGISTER_COMPONENT(BouncingLevelUpObject);
REGISTER_COMPONENT(BounceMeshLevelUpObject);
REGISTER_COMPONENT(BounceSkeletonLevelUpObject);
REGISTER_COMPONENT(DecorationLevelUpObject);
REGISTER_COMPONENT(BlendLevelUpObject);
REGISTER_COMPONENT(GroundIslandLevelUpObject);
REGISTER_COMPONENT(RoadLevelUpObject);

LevelUpObjects FindLevelUpObjects(const SceneObject& root) {
    // The setters write Order and AppearAtTheEnd, so they have to run before the sort reads Order.
    for (auto* setter : root.GetAllInChildren<LinearOrderSetter>()) setter->Apply();
    auto found = root.GetAllInChildren<IShaderLevelUpObject>();
    std::ranges::stable_sort(found, {}, [](auto* object) { return *object->Order; });
    return {found.begin(), found.end()};
}

void IShaderLevelUpObject::Init() {
    // A second pass while the piece wears a transition material would remember that one as its own
    // look.
    if (_renderer) return;
    _renderer = Object().Get<Renderer>();
    if (!_renderer) throw NotFoundError("Sprite missing on game object: " + Object().Name());
    _defaultMaterial = _renderer->Material();
    _propertyBlock = _renderer->Properties();
    // Comes last because ground and road pieces derive their transition materials from
    // _defaultMaterial.
    OnAwake();
}

void IShaderLevelUpObject::DefaultTo(std::string_view oldMaterial, std::string_view newMaterial) {
    if (!OldTransitionMaterial) OldTransitionMaterial = Material::Load(oldMaterial);
    if (!NewTransitionMaterial) NewTransitionMaterial = Material::Load(newMaterial);
}

PropertyBlock& IShaderLevelUpObject::Wear(std::shared_ptr<Material> material) {
    _renderer->SetMaterial(std::move(material));
    // Putting the remembered block back first clears what an earlier transition wrote, such as its
    // start time; the caller then adds new values to the returned block.
    _renderer->SetProperties(_propertyBlock);
    // A mesh has its picture in its material.
    if (auto texture = _defaultMaterial ? _defaultMaterial->GetTexture("_MainTex") : nullptr)
        if (Object().Get<MeshRenderer>()) _renderer->Properties().SetTexture("_MainTex", std::move(texture));
    return _renderer->Properties();
}

void IShaderLevelUpObject::ResetMaterial() {
    if (!_renderer) return;
    _renderer->SetMaterial(_defaultMaterial);
    _renderer->SetProperties(_propertyBlock);
}

void BounceSkeletonLevelUpObject::SetActive(bool isActive) {
    BouncingLevelUpObject::SetActive(isActive);
    // Only showing reaches up to the root. Hiding leaves it alone, since other parts may still
    // stand under it.
    if (auto* root = Object().GetInParents<SkeletonDecorationItemRoot>(); root && isActive)
        root->SetActive(true);
}

void GroundIslandLevelUpObject::OnAwake() {
    // Unlike DefaultTo, this replaces even materials that the template names.
    auto materials = DIContainerShell::Container().Resolve<LevelUpMaterialsContainer>();
    OldTransitionMaterial = materials->GetGroundMaterial(_defaultMaterial, true);
    NewTransitionMaterial = materials->GetGroundMaterial(_defaultMaterial, false);
}

void RoadLevelUpObject::OnAwake() {
    auto materials = DIContainerShell::Container().Resolve<LevelUpMaterialsContainer>();
    OldTransitionMaterial = materials->GetRoadMaterial(_defaultMaterial, true);
    NewTransitionMaterial = materials->GetRoadMaterial(_defaultMaterial, false);
}

} // namespace Tallow
