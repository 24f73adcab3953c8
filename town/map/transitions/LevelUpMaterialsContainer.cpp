/*
 * Gives out blending copies of ground and road materials and keeps each one under its source and
 * side. Both public methods go through GetMaterial, which clones a source when it is first asked
 * for and hands back the same copy afterwards, so pieces with the same look share one material.
 */
#include "town/map/transitions/LevelUpMaterialsContainer.h"

#include "platform/graphics/Shader.h"

namespace Tallow {

REGISTER_COMPONENT(LevelUpMaterialsContainer);

std::shared_ptr<Material>
LevelUpMaterialsContainer::GetGroundMaterial(const std::shared_ptr<Material>& source, bool old) {
    return GetMaterial(source, _groundQueue, old, _groundShader, _groundLength);
}

std::shared_ptr<Material> LevelUpMaterialsContainer::GetRoadMaterial(const std::shared_ptr<Material>& source,
                                                                     bool old) {
    auto material = GetMaterial(source, _roadQueue, old, _roadShader, _roadLength);
    material->SetFloat("_TransitionHeight", _roadHeight);
    return material;
}

std::shared_ptr<Material> LevelUpMaterialsContainer::GetMaterial(const std::shared_ptr<Material>& source,
                                                                 int renderQueue, bool old,
                                                                 const std::string& shader,
                                                                 float transitionLength) {
    auto& material = _made[{source, old}];
    if (material) return material;
    material = (source ? source : Material::Load("sprite"))->Clone();
    material->SetShader(Shader::Load(shader));
    // Only the last three digits of the source's queue count, and they are subtracted: with a base
    // of 3000, a source at 2010 lands at 2990 and one at 2020 at 2980.
    material->SetRenderQueue(renderQueue - material->RenderQueue() % 1000);
    material->SetFloat("_TransitionLength", transitionLength);
    return material;
}

} // namespace Tallow
