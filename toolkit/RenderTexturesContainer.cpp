/*
 * Makes a texture at the first request for its name and returns the same one from then on, so it
 * keeps the size that the window or the resolution had at that moment.
 */
#include "toolkit/RenderTexturesContainer.h"

#include "platform/graphics/Window.h"

namespace Tallow {

std::shared_ptr<RenderTexture> RenderTexturesContainer::Get(const std::string& name) {
    if (auto* texture = _cache.TryGet(name)) return *texture;
    // SizeOf runs before the entry is made, so an unknown name throws and leaves no empty texture
    // behind.
    return _cache[name] = std::make_shared<RenderTexture>(glm::ivec2(glm::ceil(SizeOf(name))));
}

glm::vec2 RenderTexturesContainer::SizeOf(const std::string& name) const {
    using namespace RenderTextureNames;
    glm::vec2 screen(Window::Size());
    if (name == WorldScreenshotTexture || name == UIFullSizeTexture) return screen;
    if (name == WorldHalfSizeTexture) return screen * 0.5f;
    if (name == Match3GrabTexture || name == Match3DistortionTexture)
        return glm::vec2(ResolutionManager->RenderWidth(), ResolutionManager->RenderHeight()) * 0.5f;
    throw NotFoundError("There is no render texture generator for key: " + name);
}

} // namespace Tallow
