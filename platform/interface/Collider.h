#pragma once
#include "platform/scene/SceneObject.h"

namespace Tallow {

/// A shape on an object in the world that pointers can meet. It moves, turns and scales with its object.
class Collider : public Component {
public:
    /// All enabled ones that hold a point of the world and lie on the layers, the lowest depth first.
    static std::vector<Collider*> FindAll(const glm::vec3& worldPoint, uint32_t layers = ~0u);
    /// The first of them, or none.
    static Collider* Find(const glm::vec3& worldPoint, uint32_t layers = ~0u);

    bool Contains(const glm::vec3& worldPoint) const;
    float Depth() const { return Object().Position().z + _depth; }

    void OnEnabled() override;
    void OnDisabled() override;

protected:
    /// In the object's own coordinates.
    virtual bool Holds(glm::vec2 point) const = 0;

private:
    Field<float> _depth{this, "Depth"}; // beside the object's own; below 0 it is met before its neighbours
};

class BoxCollider final : public Collider {
private:
    bool Holds(glm::vec2 point) const override;
    Field<glm::vec2> _center{this, "Center"};
    Field<glm::vec2> _size{this, "Size", glm::vec2(100)};
};

class CircleCollider final : public Collider {
private:
    bool Holds(glm::vec2 point) const override;
    Field<glm::vec2> _center{this, "Center"};
    Field<float> _radius{this, "Radius", 50};
};

class PolygonCollider final : public Collider {
public:
    const std::vector<glm::vec2>& Points() const { return *_points; }
    /// One closed outline. Where it runs around a point twice, as around a hole, that is outside.
    void SetPoints(std::vector<glm::vec2> points) { _points = std::move(points); }

private:
    bool Holds(glm::vec2 point) const override;
    Field<std::vector<glm::vec2>> _points{this, "Points"};
};

} // namespace Tallow
