#pragma once
#include "engine/model/Enumerations.h"
#include "platform/interface/Touch.h"

#include <vector>

namespace Tallow {

using QuillEngine::TouchDirection;

/// The side to which a way on the screen mostly points; none at all reads as `Top`.
TouchDirection DirectionOf(glm::vec2 way);

/// A finger on the screen, with its history.
struct TouchInfo {
    glm::vec2 Position{};
    TouchPhase Phase = TouchPhase::Began;
    int FingerId = 0;
    glm::vec2 DeltaPosition{};
    glm::vec2 StartPosition{};
    /// Seconds in this phase.
    float PhaseTime = 0;

    glm::vec2 TotalDeltaPosition() const { return Position - StartPosition; }
    float Distance() const;
    /// Of the whole way: the last frame's movement is only jitter.
    TouchDirection Direction() const { return DirectionOf(TotalDeltaPosition()); }
};

namespace InputUtils {

/// The touches of this frame, however often it is asked. The wheel isn't one.
const std::vector<TouchInfo>& GetTouches();
/// A finger has come down in this frame, wherever.
bool IsTapped();

} // namespace InputUtils
} // namespace Tallow
