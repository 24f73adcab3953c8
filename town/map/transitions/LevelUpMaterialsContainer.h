#pragma once
#include "platform/graphics/Material.h"
#include "platform/scene/Component.h"

namespace Tallow {

/// Makes the materials in which ground and roads blend: copies of their own with another shader, one for
/// each material and side.
class LevelUpMaterialsContainer : public Component {
public:
    std::shared_ptr<Material> GetGroundMaterial(const std::shared_ptr<Material>& source, bool old);
    std::shared_ptr<Material> GetRoadMaterial(const std::shared_ptr<Material>& source, bool old);

private:
    std::shared_ptr<Material> GetMaterial(const std::shared_ptr<Material>& source, int renderQueue, bool old,
                                          const std::string& shader, float transitionLength);

    Field<std::string> _groundShader{this, "GroundLevelUpShader"}, _roadShader{this, "RoadLevelUpShader"};
    Field<int> _groundQueue{this, "GroundRenderQueue"}, _roadQueue{this, "RoadRenderQueue"};
    Field<float> _groundLength{this, "GroundTransitionLength"}, _roadLength{this, "RoadTransitionLength"},
        _roadHeight{this, "RoadTransitionHeight"};
    std::map<std::pair<std::shared_ptr<Material>, bool>, std::shared_ptr<Material>> _made;
};

} // namespace Tallow
