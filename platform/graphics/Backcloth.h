#pragma once
#include "platform/graphics/textures/RenderTexture.h"
#include "platform/scene/Component.h"
#include <glm/mat4x4.hpp>
#include <optional>

namespace Tallow {

struct Color;
class DrawList;

/// Spares the camera beside it work while it rests: what lies at the bottom of its picture and stays as it is
/// gets painted once, and is then copied. The picture is the same to the pixel.
class Backcloth : public Component {
public:
    /// Fills the painter's present target, and tells how many draw calls that took.
    int Draw(const DrawList& list, const glm::mat4& view, const Color& background);

    void OnDisabled() override;

private:
    /// How many of the first draw calls are those of the last frame.
    size_t CountStill(const DrawList& list, const glm::mat4& view, const Color& background);

    std::optional<RenderTexture> _picture;
    size_t _painted = 0; // draw calls that are in it
    uint64_t _scene = 0; // what the first of them were painted on, and how
    std::vector<uint64_t> _calls;
    size_t _still = 0;
    int _framesAlike = 0; // since `_still` last changed
};

} // namespace Tallow
