/*
 * Draws the enabled cameras each frame, from low depth to high. `Render` collects what is in view
 * into a draw list, chooses the target and paints. With an enabled `CameraPass` it paints on that
 * one's canvas, which is then drawn on the camera's own target; an enabled `Backcloth` can take
 * over the clearing and painting. `ViewMatrix` and the conversions of points rest on the same
 * size, aspect, position and rotation, so they have to change together.
 */
#include "platform/graphics/Camera.h"
#include "platform/core/FrameLoop.h"
#include "platform/graphics/Backcloth.h"
#include "platform/graphics/CameraPass.h"
#include "platform/graphics/Drawable.h"
#include "platform/graphics/Painter.h"
#include "platform/graphics/renderers/Renderer.h"
#include "platform/graphics/textures/RenderTexture.h"
#include "platform/scene/SceneObject.h"
#include <glm/gtc/matrix_transform.hpp>

namespace Tallow {
namespace {

std::vector<Camera*>& Enabled() {
    static auto& cameras = *new std::vector<Camera*>;
    return cameras;
}

int drawCalls = 0;

} // namespace

REGISTER_COMPONENT(Camera);

Camera::Camera() {
    // Static, so the first camera subscribes once for all of them.
    static const Subscription drawing = FrameLoop::On(FramePhase::Drawing, &Camera::DrawFrame);
}

void Camera::OnEnabled() { Enabled().push_back(this); }
void Camera::OnDisabled() { std::erase(Enabled(), this); }

std::vector<Camera*> Camera::AllEnabled() {
    std::vector<Camera*> cameras = Enabled();
    // Stable, so that cameras of equal depth draw in the order in which they were enabled.
    std::stable_sort(cameras.begin(), cameras.end(), [](auto* a, auto* b) { return a->_depth < b->_depth; });
    return cameras;
}

int Camera::DrawCalls() { return drawCalls; }

void Camera::DrawFrame() {
    Renderer::TellVisible();
    // Set back before the return below, so that a frame without drawing counts 0.
    drawCalls = 0;
    if (!Window::IsDrawing() || Window::IsHidden() || Window::IsFrozen()) return;
    Painter::ClearWindow();
    for (Camera* camera : AllEnabled()) camera->Render();
}

void Camera::Render() {
    if (!Window::IsDrawing()) return;
    // Shared by all cameras to reuse its memory. A drawable must not call `Render` from its
    // `Draw`, since that would empty the list being filled.
    static DrawList list;
    Collect(list);
    const Rect pixels = PixelRect();
    CameraPass* pass = Object().Get<CameraPass>();
    if (pass && !pass->IsEnabled()) pass = nullptr;
    if (pass)
        Painter::SetTarget(&pass->Canvas(pixels.Size()), {0, 0, pixels.width, pixels.height});
    else
        Painter::SetTarget(_target.get(), pixels);
    Backcloth* cloth = Object().Get<Backcloth>();
    // A backcloth begins with the background, so it can't serve a camera that leaves the old
    // picture standing.
    if (cloth && cloth->IsEnabled() && _clearing == ClearMode::Color) {
        drawCalls += cloth->Draw(list, ViewMatrix(), _background);
    } else {
        if (_clearing == ClearMode::Color) Painter::Clear(_background);
        Painter::Draw(list, ViewMatrix());
        drawCalls += int(list.Batches().size());
    }
    if (!pass) return;
    // The canvas is finished here; the pass draws it where the camera would have drawn.
    Painter::SetTarget(_target.get(), pixels);
    pass->Draw();
    ++drawCalls;
}

void Camera::Collect(DrawList& list) const {
    list.Begin(View());
    for (IDrawable* drawable : IDrawable::Shown()) Guarded("Drawing", [&] { drawable->Draw(list, *this); });
    list.Finish();
}

Rect Camera::PixelRect() const {
    const glm::vec2 size = _target ? _target->Size() : Window::Size();
    // Rounds the edges and not the size, so that neighbours meet without a gap: in a window 1000
    // wide, two viewports that touch at 0.3333 both have that edge at 333.
    const glm::vec2 min = glm::round(_viewport->Min() * size), max = glm::round(_viewport->Max() * size);
    return Rect::Between(min, max);
}

float Camera::Aspect() const {
    const Rect pixels = PixelRect();
    return pixels.width / pixels.height;
}

Rect Camera::View() const {
    // Takes all four corners, since a turned camera may have any of them outermost.
    const glm::vec2 corners[] = {ViewportToWorld({0, 0, 0}), ViewportToWorld({1, 0, 0}),
                                 ViewportToWorld({0, 1, 0}), ViewportToWorld({1, 1, 0})};
    return Rect::Between(glm::min(glm::min(corners[0], corners[1]), glm::min(corners[2], corners[3])),
                         glm::max(glm::max(corners[0], corners[1]), glm::max(corners[2], corners[3])));
}

// Depth is a matter of order alone: all that is drawn lands on one plane.
glm::mat4 Camera::ViewMatrix() const {
    const float size = _orthographicSize;
    // Read from the right: moves the camera to the origin, turns the world back and scales it to
    // -1 to 1. At size 540 and aspect 2, x = 1080 and y = 540 both become 1.
    return glm::scale(glm::mat4(1), {1 / (size * Aspect()), 1 / size, 0}) *
           glm::mat4_cast(glm::conjugate(Object().Rotation())) *
           glm::translate(glm::mat4(1), -Object().Position());
}

glm::vec3 Camera::WorldToViewport(const glm::vec3& point) const {
    const glm::vec3 seen = glm::conjugate(Object().Rotation()) * (point - Object().Position());
    const float height = 2 * _orthographicSize;
    return {seen.x / (height * Aspect()) + 0.5f, seen.y / height + 0.5f, seen.z};
}

glm::vec3 Camera::ViewportToWorld(const glm::vec3& point) const {
    // At size 540 the height is 1080, so a viewport y of 0.75 lies 270 above the centre.
    const float height = 2 * _orthographicSize;
    return Object().Position() + Object().Rotation() * glm::vec3((point.x - 0.5f) * height * Aspect(),
                                                                 (point.y - 0.5f) * height, point.z);
}

glm::vec3 Camera::WorldToScreen(const glm::vec3& point) const {
    const Rect pixels = PixelRect();
    const glm::vec3 inView = WorldToViewport(point);
    return {pixels.Min() + glm::vec2(inView) * pixels.Size(), inView.z};
}

glm::vec3 Camera::ScreenToWorld(const glm::vec3& point) const {
    const Rect pixels = PixelRect();
    return ViewportToWorld({(glm::vec2(point) - pixels.Min()) / pixels.Size(), point.z});
}

} // namespace Tallow
