/*
 * Finds the colliders under a point of the world. Enabled ones enter themselves in a shared list;
 * FindAll filters it by layer and by Contains, which turns the point into the object's own
 * coordinates and leaves the test to the shape's Holds.
 */
#include "platform/interface/Collider.h"

#include "platform/core/Vectors.h"

namespace Tallow {

REGISTER_COMPONENT(BoxCollider);
REGISTER_COMPONENT(CircleCollider);
REGISTER_COMPONENT(PolygonCollider);

namespace {

std::vector<Collider*>& Enabled() {
    static auto& colliders = *new std::vector<Collider*>;
    return colliders;
}

} // namespace

void Collider::OnEnabled() { Enabled().push_back(this); }
void Collider::OnDisabled() { std::erase(Enabled(), this); }

bool Collider::Contains(const glm::vec3& worldPoint) const {
    // Scaled to nothing, as before it grows, it would take every point for its own origin.
    if (glm::determinant(glm::mat3(Object().WorldMatrix())) == 0) return false;
    return Holds(Object().WorldToLocal(worldPoint));
}

std::vector<Collider*> Collider::FindAll(const glm::vec3& worldPoint, uint32_t layers) {
    std::vector<Collider*> found;
    // Bit n of the mask stands for layer n: a mask of 8 lets layer 3 through.
    for (Collider* collider : Enabled())
        if (layers >> collider->Object().Layer() & 1 && collider->Contains(worldPoint))
            found.push_back(collider);
    // Equal depths keep the order in which they were enabled.
    std::ranges::stable_sort(found, {}, &Collider::Depth);
    return found;
}

Collider* Collider::Find(const glm::vec3& worldPoint, uint32_t layers) {
    const auto found = FindAll(worldPoint, layers);
    return found.empty() ? nullptr : found[0];
}

bool BoxCollider::Holds(glm::vec2 point) const {
    // Doubled to compare with the full size: 100 wide reaches 50 to either side, edges included.
    const glm::vec2 distance = glm::abs(point - *_center) * 2.f;
    return distance.x <= _size->x && distance.y <= _size->y;
}

bool CircleCollider::Holds(glm::vec2 point) const { return glm::distance(point, *_center) <= _radius; }

bool PolygonCollider::Holds(glm::vec2 point) const {
    bool isInside = false;
    for (size_t i = 0; i < _points->size(); ++i) {
        const glm::vec2 a = (*_points)[i], b = (*_points)[(i + 1) % _points->size()];
        // Counts the edges that cross to the right of the point; an odd number means inside. A
        // level edge fails the first test, so the division never meets zero.
        if ((a.y > point.y) != (b.y > point.y) && point.x < a.x + (b.x - a.x) * (point.y - a.y) / (b.y - a.y))
            isInside = !isInside;
    }
    return isInside;
}

} // namespace Tallow
