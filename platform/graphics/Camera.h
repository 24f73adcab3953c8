#pragma once
#include "platform/graphics/Color.h"
#include "platform/graphics/Rect.h"
#include "platform/scene/Component.h"
#include <glm/mat4x4.hpp>

namespace Tallow {

class DrawList;
class RenderTexture;

/// What a camera does with the picture before it draws.
enum class ClearMode { Color, Nothing };
BOOST_DESCRIBE_ENUM(ClearMode, Color, Nothing)

/// Looks along z at the world and draws what it sees, each frame while it is enabled or once when asked.
/// Points on the screen are in pixels and in the viewport from 0 to 1, both from the lower left; their z is
/// the distance from the camera.
class Camera : public Component {
public:
    Camera();

    /// Half the height of what it sees, in units.
    float OrthographicSize() const { return _orthographicSize; }
    void SetOrthographicSize(float size) { _orthographicSize = size; }
    /// A bit for each layer of scene objects that it draws.
    uint32_t CullingMask() const { return _cullingMask; }
    void SetCullingMask(uint32_t mask) { _cullingMask = mask; }
    bool Sees(int layer) const { return _cullingMask >> layer & 1; }
    ClearMode Clearing() const { return _clearing; }
    void SetClearing(ClearMode mode) { _clearing = mode; }
    const Color& Background() const { return _background; }
    void SetBackground(const Color& color) { _background = color; }
    /// The part of the screen or texture that it fills, from 0 to 1.
    const Rect& Viewport() const { return _viewport; }
    void SetViewport(const Rect& viewport) { _viewport = viewport; }
    /// Cameras draw in ascending order.
    float Depth() const { return _depth; }
    void SetDepth(float depth) { _depth = depth; }
    /// Where it draws to; none is the screen.
    const std::shared_ptr<RenderTexture>& Target() const { return _target; }
    void SetTarget(std::shared_ptr<RenderTexture> target) { _target = std::move(target); }

    /// Width by height of the viewport.
    float Aspect() const;
    /// The part of the world that it sees, seen from the front.
    Rect View() const;

    /// Draws now, enabled or not.
    void Render();
    /// What it would draw now, in order; works without drawing, too.
    void Collect(DrawList& list) const;

    glm::vec3 WorldToViewport(const glm::vec3& point) const;
    glm::vec3 ViewportToWorld(const glm::vec3& point) const;
    glm::vec3 WorldToScreen(const glm::vec3& point) const;
    glm::vec3 ScreenToWorld(const glm::vec3& point) const;

    /// The enabled ones in the order in which they draw.
    static std::vector<Camera*> AllEnabled();
    /// Draw calls of the last frame.
    static int DrawCalls();

    void OnEnabled() override;
    void OnDisabled() override;

private:
    static void DrawFrame();
    Rect PixelRect() const;
    glm::mat4 ViewMatrix() const;

    Field<float> _orthographicSize{this, "OrthographicSize", 540};
    Field<uint32_t> _cullingMask{this, "CullingMask", ~0u};
    Field<ClearMode> _clearing{this, "Clearing", ClearMode::Color};
    Field<Color> _background{this, "Background", Color::Black};
    Field<Rect> _viewport{this, "Viewport", Rect{0, 0, 1, 1}};
    Field<float> _depth{this, "Depth", 0};
    std::shared_ptr<RenderTexture> _target;
};

} // namespace Tallow
