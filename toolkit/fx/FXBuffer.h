#pragma once
#include "toolkit/RenderTexturesContainer.h"
#include "toolkit/cameras/CamerasContainer.h"

namespace Tallow {

/// The layers that only a grab sees, and the one that the night leaves out.
namespace FXSettings {
inline constexpr int CharactersLayer = 17;
inline constexpr int GrabFXLayer = 24;
inline constexpr int GrabFXUILayer = 25;
inline constexpr uint32_t FXLayersMask = 1u << GrabFXLayer | 1u << GrabFXUILayer;
} // namespace FXSettings

/// Takes pictures of chosen layers, as the world's or the interface's camera would see them now. Each goes
/// into the shared texture of its name.
class FXBuffer : public IDependent {
public:
    std::shared_ptr<RenderTexture> Get(uint32_t layerMask, const std::string& textureName);
    /// One layer. The background stays for later grabs of the world.
    std::shared_ptr<RenderTexture> Get(int layer, const std::string& textureName, const Color& background);
    std::shared_ptr<RenderTexture> GetUI(int layer, const std::string& textureName);
    Camera& GrabUICamera() const { return *_grabUICamera; }

    void OnInjected() override;

private:
    Dependency<Tallow::RenderTexturesContainer> RenderTexturesContainer{this};
    Dependency<ICamerasContainer> CamerasContainer{this};

    std::shared_ptr<RenderTexture> Grab(Camera& camera, const Camera& source, uint32_t layerMask,
                                        const std::string& textureName);

    Handle<Camera> _grabWorldCamera, _grabUICamera;
};

} // namespace Tallow
