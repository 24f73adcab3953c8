/*
 * Makes copies of templates, steers animators and places objects and rectangles. The functions
 * that make a copy first check that the template exists, so a wrong path throws before anything is
 * added to the scene. The two that take a parent differ in what they keep: one only the authored
 * rotation, the other the authored place in the world.
 */
#include "framework/helpers/EngineExtensions.h"
#include "framework/helpers/CommonExtensions.h"
#include "platform/core/QLog/LogManager.h"
#include "platform/interface/Image.h"
#include "platform/motion/Animator.h"

namespace Tallow::EngineExtensions {
namespace {

void RequireTemplate(std::string_view path) {
    if (Template::Exists(path)) return;
    std::string message = "InstantiateFromResources: can't load resources by path " + std::string(path);
    Log().Error(message);
    throw NotFoundError(message);
}

} // namespace

SceneObject& InstantiateFromResources(std::string_view path) {
    RequireTemplate(path);
    return Instantiate(path);
}

SceneObject& InstantiateFromResources(SceneObject* parent, std::string_view path) {
    RequireTemplate(path);
    SceneObject& copy = Instantiate(path, parent);
    // Below a parent turned by 90 degrees, a template authored at 0 thus stands at 0 in the world
    // and not at 90.
    copy.SetRotation(copy.LocalRotation()); // as authored, but in the world
    ResetPositionAndScale(copy);
    return copy;
}

SceneObject& InstantiateSavePosition(SceneObject* parent, std::string_view path) {
    // Made as a root first, so that the authored place is one in the world; this relies on
    // SetParent keeping it there.
    SceneObject& copy = InstantiateFromResources(path);
    copy.SetParent(parent);
    return copy;
}

float ClipLength(const Animator& animator) { return animator.ClipLength(animator.State()); }

void ResetCurrentClip(Animator& animator) {
    animator.Play(animator.State());
    animator.SetEnabled(false);
}

// The second argument is a share of the clip and not seconds, so 1 is its end.
void FinishCurrentClip(Animator& animator) { animator.Play(animator.State(), 1); }

Task<> PlayAwaitable(Animator* animator, std::string clipName, float time, std::stop_token token) {
    if (!animator) co_return;
    animator->Play(clipName, time);
    // The wait is the clip's whole length, even when time lets it start further on; a length of 0
    // skips it. The animator isn't touched after the wait, so it may be gone by then.
    if (const float length = animator->ClipLength(clipName); length > 0)
        co_await CommonExtensions::MuteCancelableTask(length, std::move(token));
}

void ResetPositionAndScale(SceneObject& object) {
    object.SetLocalPosition(glm::vec3(0));
    object.SetLocalScale(glm::vec3(1));
}

void ResetUIStretch(RectTransform& rectangle) {
    // Without a parent the size stays as it is, and only the position is reset.
    if (const RectTransform* parent = rectangle.Parent()) rectangle.SetSize(parent->Size());
    rectangle.Object().SetLocalPosition(glm::vec3(0));
}

void SetNativeSizeRuntimeByWidth(Image& image, float width) {
    if (!image.Sprite()) return;
    glm::vec2 size = image.Sprite()->Size();
    // A sprite of 200 by 100 with a width of 50 becomes 50 by 25. The sprite's own width is the
    // divisor and must not be 0.
    image.Rectangle().SetSize({width, size.y * width / size.x});
}

void SetNativeSizeRuntimeByHeight(Image& image, float height) {
    if (!image.Sprite()) return;
    glm::vec2 size = image.Sprite()->Size();
    image.Rectangle().SetSize({size.x * height / size.y, height});
}

// Two rectangles that share an edge both contain a point on it.
bool InRect(const glm::vec3& point, const Rect& rect) {
    return point.x >= rect.x && point.x <= rect.Right() && point.y >= rect.y && point.y <= rect.Top();
}

} // namespace Tallow::EngineExtensions
