#pragma once
#include "platform/core/OrderedMap.h"
#include "platform/graphics/textures/RenderTexture.h"
#include "toolkit/cameras/ResolutionManager.h"

namespace Tallow {

namespace RenderTextureNames {
inline constexpr const char* WorldScreenshotTexture = "WorldScreenshotTexture";
inline constexpr const char* WorldHalfSizeTexture = "WorldHalfSizeTexture";
inline constexpr const char* Match3GrabTexture = "Match3GrabTexture";
inline constexpr const char* Match3DistortionTexture = "Match3DistortionTexture";
inline constexpr const char* UIFullSizeTexture = "UIFullSizeTexture";
} // namespace RenderTextureNames

/// The game's few off-screen pictures, each made at its first use and shared by all who ask for its name.
class RenderTexturesContainer : public IDependent {
public:
    Dependency<IResolutionManager> ResolutionManager{this};

    /// Forgets the textures of an earlier start.
    void Init() { _cache.clear(); }
    std::shared_ptr<RenderTexture> Get(const std::string& name);

private:
    glm::vec2 SizeOf(const std::string& name) const;
    OrderedMap<std::string, std::shared_ptr<RenderTexture>> _cache;
};

} // namespace Tallow
