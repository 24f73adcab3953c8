#pragma once
#include <glm/vec3.hpp>

namespace Tallow {

/// Holds back what follows something: it goes only half the way.
class Vector3PositionsSmoother {
public:
    void Init(const glm::vec3& start) { _start = start; }
    glm::vec3 Smooth(const glm::vec3& position) const { return (_start + position) / 2.f; }

private:
    glm::vec3 _start{0};
};

} // namespace Tallow
