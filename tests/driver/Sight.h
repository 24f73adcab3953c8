#pragma once
#include "platform/graphics/Rect.h"
#include "platform/scene/SceneObject.h"

/// What a player sees of the objects. Points and areas are in pixels of the screen, from the lower left.
namespace Tallow::Sight {

/// The objects of all scenes, inactive ones too, that go by a name such as "Play" or a path such as
/// "Shop/Play", which may leave out any of the objects above and between.
std::vector<SceneObject*> Named(std::string_view path);
/// The texts that are shown and hold these words.
std::vector<SceneObject*> Reading(std::string_view words);

/// Of its rectangle, or of all that it draws; in units of the world.
Rect WorldAreaOf(const SceneObject& object);
/// Where the camera that looks at the object shows a part of the world; none if there is no such camera.
std::optional<Rect> OnScreen(const Rect& worldArea, const SceneObject& object);
std::optional<Rect> AreaOf(const SceneObject& object);
std::optional<glm::vec2> OriginOf(const SceneObject& object);
/// Why it can't be seen, as in "is off the screen"; empty if it can. What may lie above it doesn't count.
std::string WhyHidden(const SceneObject& object);
inline bool IsShown(const SceneObject& object) { return WhyHidden(object).empty(); }

/// Where a finger meets an object, or what keeps it from doing so, as in "is covered by Screen/Shade".
struct Reach {
    glm::vec2 Point{};
    std::string Obstacle;
};
Reach ReachOf(const SceneObject& object);
inline bool CanBeTouched(const SceneObject& object) { return ReachOf(object).Obstacle.empty(); }
/// The path of the uppermost thing that a finger meets there, or "nothing".
std::string WhatIsAt(glm::vec2 point);

/// What is badly laid out on an object and below it, a line each: texts that spill or are cut, controls
/// outside the safe area, and whatever has left its window's frame.
std::vector<std::string> FlawsOf(const SceneObject& root);
/// The same for all that is shown, and the buttons that answer no click.
std::vector<std::string> Flaws();

} // namespace Tallow::Sight
