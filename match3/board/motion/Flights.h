#pragma once
#include "platform/motion/ClipPlayer.h"
#include "platform/motion/Tween.h"
#include "platform/scene/Template.h"

namespace Tallow {

/// Two unlike curves bend a flight.
struct FlightCurves {
    Curve X = Ease::InQuad, Y = Ease::InQuad;
};
BOOST_DESCRIBE_STRUCT(FlightCurves, (), (X, Y))

/// What trails, rays and all that is thrown have in common.
namespace Flights {

SceneObject& MakeAt(const TemplateOf<SceneObject>& flyer, const glm::vec3& position);
float CellsBetween(glm::vec2 from, glm::vec2 to);
/// The tween that it gives ends with the flight.
Tween Fly(SceneObject& object, const glm::vec3& to, const FlightCurves& curves, float seconds);
/// Its picture goes at once; what it has left in the air is seen for so many seconds more.
void Hide(SceneObject& trail, float seconds);
void DestroyAfter(SceneObject& object, float seconds, std::function<void()> callback = {});
/// Leaves a copy of a template, if there is one, in the place of what goes. It is gone when its clip has
/// ended.
void LeaveBehind(const SceneObject& gone, const TemplateOf<ClipPlayer>& remains);

} // namespace Flights
} // namespace Tallow
