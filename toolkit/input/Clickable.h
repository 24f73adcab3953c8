#pragma once
#include <cstdint>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>

/// What an object of the world implements, beside its collider, to answer the finger.
namespace Tallow {

namespace ClickableLayerMasks {
/// Ordinary objects lie on layer 14; those on 15 answer even while clicks are blocked.
inline constexpr uint32_t DefaultMask = 1u << 14 | 1u << 15;
inline constexpr uint32_t BlockedInputMask = 1u << 15;
} // namespace ClickableLayerMasks

class IClickable {
public:
    virtual ~IClickable() = default;
    /// Down and up on this object, with no quick or long move in between.
    virtual void OnClick(glm::vec2 screenPosition) = 0;
};

class IDraggable {
public:
    virtual ~IDraggable() = default;
    virtual void OnDragBegin() = 0;
    virtual void OnDrag(glm::vec3 worldPosition) = 0;
    /// Also after a press that never moved.
    virtual void OnDragEnd() = 0;
};

class IPointerDown {
public:
    virtual ~IPointerDown() = default;
    virtual void OnPointerDown() = 0;
};

class IPointerUp {
public:
    virtual ~IPointerUp() = default;
    /// The finger was lifted here, and it was no click.
    virtual void OnPointerUp() = 0;
};

} // namespace Tallow
