/*
 * Builds the list of touches for a frame from the fingers on the screen, adding where each began
 * and how long its phase has lasted. GetTouches hands the previous list to Follow, which matches
 * fingers by id.
 */
#include "match3/session/InputUtils.h"

#include "platform/core/Clock.h"
#include "ui/loading/LoadingScreenViews.h"

#include <glm/geometric.hpp>

namespace Tallow {

// Equal parts count as vertical: (3, 3) gives Top and (3, -3) gives Bottom.
TouchDirection DirectionOf(glm::vec2 way) {
    if (std::abs(way.x) > std::abs(way.y)) return way.x < 0 ? TouchDirection::Left : TouchDirection::Right;
    return way.y < 0 ? TouchDirection::Bottom : TouchDirection::Top;
}

float TouchInfo::Distance() const { return glm::distance(StartPosition, Position); }

static TouchInfo Follow(const Finger& finger, const std::vector<TouchInfo>& before) {
    TouchInfo touch{finger.Position, finger.Phase, finger.Id, finger.Delta, finger.Position};
    auto last = std::ranges::find(before, finger.Id, &TouchInfo::FingerId);
    // A finger that has just come down starts afresh, even if its id was used before.
    if (finger.Phase == TouchPhase::Began || last == before.end()) return touch;
    touch.StartPosition = last->StartPosition;
    if (finger.Phase == last->Phase) touch.PhaseTime = last->PhaseTime + float(Clock::DeltaTime());
    return touch;
}

const std::vector<TouchInfo>& InputUtils::GetTouches() {
    static std::vector<TouchInfo> touches;
    static std::int64_t lastFrame = -1;
    // Stores this frame's number and compares the one before it. Rebuilding on a second call would
    // add DeltaTime to PhaseTime twice.
    if (std::exchange(lastFrame, Clock::FrameCount()) == Clock::FrameCount()) return touches;

    auto before = std::exchange(touches, {});
    // The history is dropped as well: a finger held through loading then starts from where it is.
    if (LoadingScreenViewsRoot::IsCovering()) return touches;
    for (const Finger& finger : Touch::Fingers())
        if (!finger.IsWheel) touches.push_back(Follow(finger, before));
    return touches;
}

bool InputUtils::IsTapped() {
    return std::ranges::count(GetTouches(), TouchPhase::Began, &TouchInfo::Phase) > 0;
}

} // namespace Tallow
