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
    Camera& WorldCamera() const override { return *_worldCamera.Value; }
    Camera& WorldUICamera() const override { return UiCamera(); }
    Camera& UiCamera() const override { return *_uiCamera.Value; }
    Camera& ScreenshotCamera() const override { return *_screenshotCamera.Value; }
    float Ratio() const override;
    glm::vec3 WorldToUI(const glm::vec3& point) const override;
    glm::vec3 UIToWorld(const glm::vec3& point) const override;
    void StopRendering() override;
    void StartRendering() override;

protected:
    virtual std::vector<Camera*> WorldCameras() const { return {&WorldCamera()}; }

private:
    Field<Handle<Camera>> _worldCamera{this, "WorldCamera"}, _uiCamera{this, "UiCamera"},
        _screenshotCamera{this, "ScreenshotCamera"};
    std::optional<std::vector<bool>> _wereEnabled; // the world's cameras, while rendering is stopped
};

/// The town: dark until `Init`.
class MapCamerasContainer : public BaseCamerasContainer {
public:
    Camera& WorldUICamera() const override { return *_worldUiCamera.Value; }
    void OnCreated() override;
    void Init();

private:
    Field<Handle<Camera>> _worldUiCamera{this, "WorldUiCamera"};
};

/// A level: the field and what must be cut off at its edge have cameras of their own.
class Match3CamerasContainer : public BaseCamerasContainer {
public:
    Camera& FieldCamera() const { return *_fieldCamera.Value; }
    Camera& ClipCamera() const { return *_clipCamera.Value; }
    void OnCreated() override { ScreenshotCamera().SetEnabled(false); }
    void StopRendering() override;
    void StartRendering() override;

protected:
    std::vector<Camera*> WorldCameras() const override {
        return {&WorldCamera(), &FieldCamera(), &ClipCamera()};
    }

private:
    Field<Handle<Camera>> _fieldCamera{this, "FieldCamera"}, _clipCamera{this, "ClipCamera"};
    std::optional<ClearMode> _uiClearing; // as it was, while rendering is stopped
};

/// The cooking event: one camera for its world.
class CookingEventCamerasContainer : public BaseCamerasContainer {};

} // namespace Tallow
