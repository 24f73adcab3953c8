/*
 * Turns anchors, pivot, position and size into a rectangle in the object's own coordinates and a
 * local position for the object. Place() works both out from the parent's area and, when its own
 * area changes, goes on to the children and tells the layout. _placed holds the local position
 * last accounted for; if the object stands elsewhere, the difference counts as a change of
 * position, which Adopt() takes up.
 */
#include "platform/interface/RectTransform.h"

#include "platform/core/Vectors.h"
#include "platform/interface/Canvas.h"
#include "platform/interface/Layout.h"

namespace Tallow {

REGISTER_COMPONENT(RectTransform);

glm::vec2 PointOf(Alignment alignment) {
    // Relies on the names being declared row by row from the top: Right is 5, in column 2 and row
    // 1, which gives (1, 0.5).
    const int place = int(alignment);
    return {float(place % 3) / 2, 1 - float(place / 3) / 2};
}

void JsonForm<Anchors>::Read(const JsonValue& json, Anchors& value) {
    static const std::map<std::string, Anchors, std::less<>> stretched{
        {"Fill", {{0, 0}, {1, 1}}},     {"TopEdge", {{0, 1}, {1, 1}}},   {"BottomEdge", {{0, 0}, {1, 0}}},
        {"LeftEdge", {{0, 0}, {0, 1}}}, {"RightEdge", {{1, 0}, {1, 1}}},
    };
    if (json.is_string()) {
        std::string name;
        ReadJson(json, name);
        if (auto found = stretched.find(name); found != stretched.end()) {
            value = found->second;
        } else {
            Alignment point;
            ReadJson(json, point);
            // Both corners are the same point, so nothing stretches.
            value = {PointOf(point), PointOf(point)};
        }
    } else {
        glm::vec4 sides;
        ReadJson(json, sides);
        value = {{sides.x, sides.y}, {sides.z, sides.w}};
    }
}

void JsonForm<Edges>::Read(const JsonValue& json, Edges& value) {
    if (json.is_array()) {
        glm::vec4 sides;
        ReadJson(json, sides);
        value = {sides.x, sides.y, sides.z, sides.w};
    } else {
        float all = 0;
        ReadJson(json, all);
        value = {all, all, all, all};
    }
}

RectTransform& RectTransform::Of(SceneObject& object) {
    auto* found = object.Get<RectTransform>();
    return found ? *found : object.Add<RectTransform>();
}

RectTransform* RectTransform::Parent() const {
    SceneObject* parent = Object().Parent();
    return parent ? parent->Get<RectTransform>() : nullptr;
}

Rect RectTransform::ParentArea() const {
    RectTransform* parent = Parent();
    return parent ? parent->Area() : Rect();
}

/// The point that its position is measured from, in the parent's coordinates.
glm::vec2 RectTransform::Origin() const {
    const Rect parent = ParentArea();
    return parent.Min() + parent.Size() * glm::mix(_anchors->Min, _anchors->Max, Pivot());
}

void RectTransform::OnCreated() { Place(); }

void RectTransform::OnEnabled() { OnChildrenChanged(); }

void RectTransform::OnParentChanged() {
    // Held to its place in the world it was moved, and stays there; else it hangs from the new parent as from
    // the old.
    const glm::vec2 place = Object().LocalPosition();
    if (place != _placed) {
        _position = place - Origin();
        // Keeps Adopt(), called in Place(), from counting the same move twice.
        _placed = place;
    }
    Place();
    OnChildrenChanged();
}

void RectTransform::OnChildrenChanged() {
    Canvas::OrderChanged();
    Layout::Changed(*this);
}

const Rect& RectTransform::Area() const {
    if (!_isPlaced) const_cast<RectTransform*>(this)->Place(); // asked before its object was first active
    return _area;
}

/// Turns what only templates say into position and size.
void RectTransform::Prepare() {
    // Fixed at the first placement, so later anchors leave the pivot where it is.
    if (!*_pivot) _pivot = (_anchors->Min + _anchors->Max) * 0.5f;
    if (!*_margins) return;
    const Edges& margins = **_margins;
    // With margins of 10 left and 30 right and the pivot at 0.5, size becomes -40 and position
    // -10. In a parent 200 wide that covers 10 to 170.
    for (int axis = 0; axis < 2; ++axis) {
        if (_anchors->Size()[axis] == 0) continue;
        (*_size)[axis] = -margins.Size()[axis];
        (*_position)[axis] = glm::mix(margins.LowerLeft()[axis], -margins.UpperRight()[axis], Pivot()[axis]);
    }
}

/// Counts what moved the object itself as a change of position.
void RectTransform::Adopt() {
    _position = Position();
    _placed = Object().LocalPosition();
}

void RectTransform::Place() {
    // Marked before the work starts, because asking for the parent's area may place the parent,
    // which places its children in turn.
    if (!std::exchange(_isPlaced, true)) Prepare();
    // Must come before the new place is worked out, or a move made on the object itself would be
    // lost.
    Adopt();

    const glm::vec2 place = Origin() + *_position;
    if (place != _placed) MoveTo(place);
    const glm::vec2 size = _anchors->Size() * ParentArea().Size() + *_size;

    const glm::vec2 corner = -Pivot() * size;
    const Rect area{corner.x, corner.y, size.x, size.y};
    // Children depend on the area alone, so a mere move ends here.
    if (area == _area) return;
    // Stored before the children are placed, since they read it through ParentArea().
    _area = area;
    for (SceneObject* child : Object().Children())
        if (auto* rectangle = child->Get<RectTransform>()) rectangle->Place();
    Layout::Resized(*this);
}

void RectTransform::SetAnchors(const Anchors& anchors) {
    // Completes a first placement still due, so that Prepare() can't later overwrite what is set
    // here.
    Area();
    _anchors = anchors;
    Place();
}

glm::vec2 RectTransform::Pivot() const { return (*_pivot).value_or((_anchors->Min + _anchors->Max) * 0.5f); }

void RectTransform::SetPivot(glm::vec2 pivot) {
    Area();
    _pivot = pivot;
    Place();
}

glm::vec2 RectTransform::Position() const {
    // With _position 5 and _placed 100, an object now at 110 has position 15.
    return *_position + glm::vec2(Object().LocalPosition()) - _placed;
}

void RectTransform::SetPosition(glm::vec2 position) {
    Area();
    Adopt();
    const glm::vec2 change = position - *_position;
    _position = position;
    // The local place shifts by as much as the position, so the origin isn't needed.
    MoveTo(_placed + change);
}

void RectTransform::MoveTo(glm::vec2 place) {
    // Recorded with the move, so that Position() doesn't count it as one from outside.
    _placed = place;
    Object().SetLocalPosition({place, Object().LocalPosition().z});
}

// Adds the difference to the present size, which also works when stretched: at 160 wide with _size
// -40, asking for 100 makes it -100.
void RectTransform::SetSize(glm::vec2 size) {
    *_size += size - Size();
    Place();
}

Edges RectTransform::Margins() const {
    // Reverses the sum in Prepare(): position -10, size -40 and pivot 0.5 give 10 and 30 again.
    const glm::vec2 lowerLeft = Position() - *_size * Pivot();
    const glm::vec2 upperRight = -lowerLeft - *_size;
    return {lowerLeft.x, upperRight.y, upperRight.x, lowerLeft.y};
}

void RectTransform::SetMargins(const Edges& margins) {
    Area();
    _size = -margins.Size();
    SetPosition(glm::mix(margins.LowerLeft(), -margins.UpperRight(), Pivot()));
    // SetPosition() only moves the object; this brings the new size to the area and the children.
    Place();
}

void RectTransform::Stretch() {
    SetAnchors({{0, 0}, {1, 1}});
    SetMargins({});
}

void RectTransform::PutAlong(int axis, float start, float length) {
    Area();
    const Rect parent = ParentArea();
    (*_size)[axis] = length - _anchors->Size()[axis] * parent.Size()[axis];
    // Read whole, so that the other axis keeps its value.
    glm::vec2 position = Position();
    position[axis] = parent.Min()[axis] + start + Pivot()[axis] * length - Origin()[axis];
    SetPosition(position);
    Place();
}

bool RectTransform::Contains(const glm::vec3& worldPoint) const {
    // Scaled to nothing, it would take every point for its own origin.
    if (glm::determinant(glm::mat3(Object().WorldMatrix())) == 0) return false;
    return Area().Contains(Object().WorldToLocal(worldPoint));
}

Rect RectTransform::WorldArea() const {
    const Rect& area = Area();
    glm::vec2 min(std::numeric_limits<float>::max()), max = -min;
    // Takes all four corners, as a turned rectangle may reach farthest with any of them.
    for (glm::vec2 corner :
         {area.Min(), area.Max(), glm::vec2(area.x, area.Top()), glm::vec2(area.Right(), area.y)}) {
        const glm::vec2 point = Object().LocalToWorld({corner, 0});
        min = glm::min(min, point);
        max = glm::max(max, point);
    }
    return Rect::Between(min, max);
}

} // namespace Tallow
