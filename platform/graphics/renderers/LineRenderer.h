#pragma once
#include "platform/graphics/Gradient.h"
#include "platform/graphics/renderers/Renderer.h"
#include "platform/motion/Curve.h"
#include <deque>

namespace Tallow {

/// The base of what is drawn as a ribbon along points: its width and colour run from the first point to the
/// last. Without a material it is plain, with smooth edges.
class RibbonRenderer : public Renderer {
public:
    float Width() const { return _width; }
    void SetWidth(float width) { _width = width; }
    const Tallow::Gradient& Gradient() const { return *_gradient; }
    void SetGradient(Tallow::Gradient gradient) { _gradient = std::move(gradient); }

protected:
    /// What the points cover, with half the width around them.
    Rect BoundsOf(std::span<const glm::vec3> points) const;
    void DrawRibbon(DrawList& list, const SortKey& key, Paint paint, std::span<const glm::vec3> points,
                    const glm::mat4& place) const;

private:
    Field<float> _width{this, "Width", 10};
    Field<Curve> _widthCurve{this, "WidthCurve", Curve({{0, 1}})}; // multiplies the width along the way
    Field<Tallow::Gradient> _gradient{this, "Gradient"};
    /// Of one picture along the ribbon; 0 stretches it over all.
    Field<float> _textureLength{this, "TextureLength", 0};
};

/// Draws a line through points.
class LineRenderer : public RibbonRenderer {
public:
    const std::vector<glm::vec3>& Points() const { return *_points; }
    void SetPoints(std::vector<glm::vec3> points) { _points = std::move(points); }

    Rect Bounds() const override;

protected:
    void Draw(DrawList& list, const SortKey& key, Paint paint) override;

private:
    Field<std::vector<glm::vec3>> _points{this, "Points"};
    Field<bool> _isInWorld{this, "IsInWorld"}; // the points don't move with the object
};

/// Draws where its object was during the last moments, beginning at the object.
class TrailRenderer : public RibbonRenderer {
public:
    /// How long a point of the trail stays, in seconds.
    float Time() const { return _time; }
    void SetTime(float seconds) { _time = seconds; }
    /// Forgets the way so far, as after a jump.
    void Clear() { _trail.clear(); }

    Rect Bounds() const override;

    void OnEnabled() override;
    void OnLateUpdate() override;

protected:
    void Draw(DrawList& list, const SortKey& key, Paint paint) override;

private:
    struct Point {
        glm::vec3 position;
        double time;
    };
    std::vector<glm::vec3> Points() const;

    Field<float> _time{this, "Time", 0.5f};
    Field<float> _step{this, "Step", 4}; // from one point to the next, in units
    std::deque<Point> _trail;            // the newest first
};

} // namespace Tallow
