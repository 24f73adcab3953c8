#pragma once
#include "platform/graphics/Camera.h"
#include "platform/scene/SceneObject.h"

#include <optional>

namespace Tallow {

/// The cameras of a scene, and the way between the world's places and the interface's.
class ICamerasContainer {
public:
    virtual ~ICamerasContainer() = default;
    virtual Camera& WorldCamera() const = 0;
    virtual Camera& WorldUICamera() const = 0;
    virtual Camera& UiCamera() const = 0;
    virtual Camera& ScreenshotCamera() const = 0;
    /// Width by height of the screen.
    virtual float Ratio() const = 0;
    virtual glm::vec3 WorldToUI(const glm::vec3& point) const = 0;
    virtual glm::vec3 UIToWorld(const glm::vec3& point) const = 0;
    /// Holds the world's picture while something covers it.
    virtual void StopRendering() = 0;
    /// Brings the cameras back as they were at the first stop.
    virtual void StartRendering() = 0;
};

/// What the scenes' containers share. Each names the cameras that show the world.
class BaseCamerasContainer : public Component, public ICamerasContainer {
public:
    Camera& WorldCamera() const override { return *worldCamera.Value; }
    Camera& WorldUICamera() const override { return UiCamera(); }
    Camera& UiCamera() const override { return *uiCamera.Value; }
    Camera& ScreenshotCamera() const override { return *screenshotCamera.Value; }
    float Ratio() const override;
    glm::vec3 WorldToUI(const glm::vec3& point) const override;
    glm::vec3 UIToWorld(const glm::vec3& point) const override;
    void StopRendering() override;
    void StartRendering() override;

protected:
    virtual std::vector<Camera*> WorldCameras() const { return {&WorldCamera()}; }

private:
    Field<Handle<Camera>> worldCamera{this, "WorldCamera"}, uiCamera{this, "UiCamera"},
        screenshotCamera{this, "ScreenshotCamera"};
    struct CameraContainerState {
        std::vector<bool> AreEnabled;
        ClearMode UiClearing;
    };
    std::optional<CameraContainerState> _state; // while rendering is stopped
};

/// The town: dark until `Init`.
class MapCamerasContainer : public BaseCamerasContainer {
public:
    Camera& WorldUICamera() const override { return *worldUiCamera.Value; }
    void OnCreated() override;
    void Init();

private:
    Field<Handle<Camera>> worldUiCamera{this, "WorldUiCamera"};
};

/// A level: the field and what must be cut off at its edge have cameras of their own.
class Match3CamerasContainer : public BaseCamerasContainer {
public:
    Camera& FieldCamera() const { return *fieldCamera.Value; }
    Camera& ClipCamera() const { return *clipCamera.Value; }
    void OnCreated() override { ScreenshotCamera().SetEnabled(false); }
    void StopRendering() override;

protected:
    std::vector<Camera*> WorldCameras() const override { return {&WorldCamera(), &FieldCamera(), &ClipCamera()}; }

private:
    Field<Handle<Camera>> fieldCamera{this, "FieldCamera"}, clipCamera{this, "ClipCamera"};
};

class CookingEventCamerasContainer : public BaseCamerasContainer {};

} // namespace Tallow
