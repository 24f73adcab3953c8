#pragma once
#include "toolkit/shapes/CustomShape.h"

/// The meshes of the land. Their shaders read `uv.x` as how far in from the edge a point lies, `uv1.xy` as
/// the way that its ground slopes, and `uv1.zw` as its place on the ground, across and along.
namespace Tallow {

/// The ground is seen at a slant: a step up the screen is two steps on it.
inline constexpr glm::vec2 MapToGround{1, 2};

/// An area within a closed path, with two rings around it in which it blends into what lies below.
class GroundShape : public CustomShape {
    Mesh BuildMesh(CurveEditor& editor) const override;

    Field<float> _edgeWidth{this, "EdgeWidth", 60};
    /// `uv.x` of the outer ring, the inner ring and the area.
    Field<glm::vec3> _textureIndices{this, "TextureIndices", glm::vec3(0, 0.5f, 1)};
};

/// A road or a river along an open path. It runs out a little beyond its ends.
class RibbonShape : public CustomShape {
public:
    /// On the ground, with its verges.
    Field<float> Width{this, "Width", 200};

private:
    Mesh BuildMesh(CurveEditor& editor) const override;
};

} // namespace Tallow
