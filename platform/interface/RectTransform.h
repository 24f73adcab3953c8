#pragma once
#include "platform/graphics/Rect.h"
#include "platform/scene/SceneObject.h"

namespace Tallow {

enum class Alignment { TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight };
BOOST_DESCRIBE_ENUM(Alignment, TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight)

/// The place that the name means within a rectangle, from 0 to 1.
glm::vec2 PointOf(Alignment alignment);

/// What a rectangle hangs on: a part of its parent's rectangle, from (0, 0) at the lower left to (1, 1).
/// Templates write a point by its name, "TopLeft"; an edge along which to stretch, "TopEdge"; "Fill"; or the
/// four numbers.
struct Anchors {
    glm::vec2 Min{0.5f}, Max{0.5f};

    glm::vec2 Size() const { return Max - Min; }
    bool operator==(const Anchors&) const = default;
};
template <>
struct JsonForm<Anchors> {
    static void Read(const JsonValue& json, Anchors& value);
};

/// Distances from the four sides, inwards. Templates write one number for all, or [left, top, right, bottom].
struct Edges {
    float Left = 0, Top = 0, Right = 0, Bottom = 0;

    glm::vec2 LowerLeft() const { return {Left, Bottom}; }
    glm::vec2 UpperRight() const { return {Right, Top}; }
    glm::vec2 Size() const { return LowerLeft() + UpperRight(); }
    bool operator==(const Edges&) const = default;
};
template <>
struct JsonForm<Edges> {
    static void Read(const JsonValue& json, Edges& value);
};

/// The rectangle of an object in the interface. Position and size follow the parent's rectangle at once,
/// whatever changes; the object's own local place may be moved freely and counts as the position from then
/// on.
class RectTransform : public Component {
public:
    /// The object's rectangle; it gets one if it has none.
    static RectTransform& Of(SceneObject& object);

    const Anchors& GetAnchors() const { return *_anchors; }
    void SetAnchors(const Anchors& anchors);
    /// The point of its own rectangle that it is placed and turned by, from 0 to 1.
    glm::vec2 Pivot() const;
    void SetPivot(glm::vec2 pivot);
    /// The anchored position: of the pivot, seen from the same point of what it hangs on.
    glm::vec2 Position() const;
    void SetPosition(glm::vec2 position);

    glm::vec2 Size() const { return Area().Size(); }
    void SetSize(glm::vec2 size);
    void SetWidth(float width) { SetSize({width, Size().y}); }
    void SetHeight(float height) { SetSize({Size().x, height}); }
    /// How far its sides lie inside of what it hangs on.
    Edges Margins() const;
    void SetMargins(const Edges& margins);
    /// Fills the parent's rectangle.
    void Stretch();

    /// In the object's own coordinates, where the pivot is the origin.
    const Rect& Area() const;
    /// Its corner-to-corner box in the world.
    Rect WorldArea() const;
    bool Contains(const glm::vec3& worldPoint) const;
    /// The rectangle that it lies in, or none.
    RectTransform* Parent() const;

    /// Takes up a stretch of the parent's rectangle, measured from its left (axis 0) or lower side (axis 1).
    void PutAlong(int axis, float start, float length);

    void OnCreated() override;
    void OnEnabled() override;
    void OnFieldsSet() override { Place(); }
    void OnParentChanged() override;
    void OnChildrenChanged() override;

private:
    void Prepare();
    void Adopt();
    void MoveTo(glm::vec2 place);
    void Place();
    Rect ParentArea() const;
    glm::vec2 Origin() const;

    Field<Anchors> _anchors{this, "Anchors"};
    Field<std::optional<glm::vec2>> _pivot{this, "Pivot"}; // the middle of the anchors, if not given
    Field<glm::vec2> _position{this, "Position"};
    Field<glm::vec2> _size{this, "Size"}; // where it stretches: added to the length of what it hangs on
    Field<std::optional<Edges>> _margins{this, "Margins"}; // where it stretches: instead of position and size

    Rect _area;
    glm::vec2 _placed{}; // the local position that follows from the above
    bool _isPlaced = false;
};

} // namespace Tallow
