#pragma once
#include "platform/graphics/Color.h"
#include "platform/graphics/Rect.h"
#include "platform/scene/Template.h"
#include <stop_token>

namespace Tallow {

class Animator;
class Image;
class RectTransform;

/// What screens and views do again and again with templates, animators and places.
namespace EngineExtensions {

/// A copy of the template at the path, as a root of the scene. A missing template is logged and thrown;
/// nothing half-made stays behind.
SceneObject& InstantiateFromResources(std::string_view path);
/// The same in the middle of a parent and in its scale.
SceneObject& InstantiateFromResources(SceneObject* parent, std::string_view path);
/// The same below a parent, in the place in the world that the template names.
SceneObject& InstantiateSavePosition(SceneObject* parent, std::string_view path);

/// The same three for the component or interface that the template's root carries.
template <class T>
T& InstantiateFromResources(std::string_view path) {
    return PartOfCopy<T>(InstantiateFromResources(path));
}
template <class T>
T& InstantiateFromResources(SceneObject* parent, std::string_view path) {
    return PartOfCopy<T>(InstantiateFromResources(parent, path));
}
template <class T>
T& InstantiateSavePosition(SceneObject* parent, std::string_view path) {
    return PartOfCopy<T>(InstantiateSavePosition(parent, path));
}

/// Seconds of the clip that plays; 0 when none does.
float ClipLength(const Animator& animator);
/// Begins the present clip anew and switches the animator off there.
void ResetCurrentClip(Animator& animator);
/// Shows the end of the present clip at once, if one plays.
void FinishCurrentClip(Animator& animator);
/// Plays the state named after a clip and waits, in real time, as long as the clip is; a stop token ends the
/// wait quietly. Without an animator it ends at once.
Task<> PlayAwaitable(Animator* animator, std::string clipName, float time = 0, std::stop_token token = {});

/// In the middle of its parent, and in its scale.
void ResetPositionAndScale(SceneObject& object);
/// Gives a rectangle the size of its parent's, in the parent's middle.
void ResetUIStretch(RectTransform& rectangle);
/// Gives a picture the width and a height in its sprite's proportions, or the other way round. Without a
/// sprite nothing changes; `Image::SetNativeSize` takes the sprite's own size.
void SetNativeSizeRuntimeByWidth(Image& image, float width);
void SetNativeSizeRuntimeByHeight(Image& image, float height);

/// From channels of 0 to 256.
constexpr Color GetColor(int r, int g, int b, int a) { return {r / 256.f, g / 256.f, b / 256.f, a / 256.f}; }
/// Moves a place in the world along the screen; its depth stays.
inline glm::vec3 AddVector2(const glm::vec3& a, glm::vec2 b) { return a + glm::vec3(b, 0); }
/// The depth of what is added is dropped.
inline glm::vec2 AddVector3(glm::vec2 a, const glm::vec3& b) { return a + glm::vec2(b); }
/// Edges included; z doesn't count.
bool InRect(const glm::vec3& point, const Rect& rect);

} // namespace EngineExtensions

namespace MathUtils {
/// Both ends included.
constexpr bool IsBetween(int num, int lower, int upper) { return lower <= num && num <= upper; }
} // namespace MathUtils

} // namespace Tallow
