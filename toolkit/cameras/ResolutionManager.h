#pragma once
#include "framework/container/Dependency.h"
#include "platform/graphics/Rect.h"
#include "platform/scene/Component.h"

namespace Tallow {

/// The sizes that interface and world are laid out in, for a design of 1920 x 1080. Taken from the screen once, at the
/// start.
class IResolutionManager {
public:
    virtual ~IResolutionManager() = default;
    virtual int RenderWidth() const = 0;
    virtual int RenderHeight() const = 0;
    virtual int UiHeight() const = 0;
    virtual int UiWidth() const = 0;
    virtual int WorldWidth() const = 0;
    virtual int DefaultWorldHeight() const = 0;
    virtual float DefaultRatio() const = 0;
    virtual float ScreenRatio() const = 0;
    virtual float RenderRatio() const = 0;
    /// The part of the screen that cameras fill.
    virtual Rect CameraRect() const = 0;
    virtual float RenderDefaultRatio() const = 0;
    virtual void Init() = 0;
};

/// The interface is 1920 wide on screens up to 16:9, and 1080 high on wider ones.
class DefaultResolutionManager : public IResolutionManager {
public:
    int RenderWidth() const override { return renderWidth; }
    int RenderHeight() const override { return renderHeight; }
    int UiHeight() const override { return uiHeight; }
    int UiWidth() const override { return uiWidth; }
    int WorldWidth() const override { return worldWidth; }
    int DefaultWorldHeight() const override { return int(defaultCameraSize.y); }
    float DefaultRatio() const override { return defaultRatio; }
    float ScreenRatio() const override { return screenRatio; }
    float RenderRatio() const override { return renderRatio; }
    Rect CameraRect() const override { return cameraRect; }
    float RenderDefaultRatio() const override { return float(renderHeight) / defaultCameraSize.y; }
    void Init() override { Measure(1e9f); }

protected:
    static constexpr float defaultRatio = 16.f / 9;
    /// Cuts what a screen is wider than `widestRatio`.
    void Measure(float widestRatio);

private:
    glm::vec2 defaultCameraSize{1920, 1080};
    int renderWidth = 0, renderHeight = 0, uiWidth = 0, uiHeight = 0, worldWidth = 0;
    float screenRatio = 0, renderRatio = 0;
    Rect cameraRect{0, 0, 1, 1};
};

/// Shows no more than 16:9 of the world.
class HardCutResolutionManager : public DefaultResolutionManager {
public:
    void Init() override { Measure(defaultRatio); }
};

/// Keeps a camera within the part of the screen that is used.
class CameraAspectSetter : public Component, public IDependent {
public:
    Dependency<IResolutionManager> ResolutionManager{this};
    void OnCreated() override { SetAspect(); }

protected:
    void SetAspect();
};

/// The same for the first scene, whose services are there only once it starts.
class WelcomeSceneCameraAspectSetter : public CameraAspectSetter {
public:
    void OnCreated() override {}
    void OnStarted() override { SetAspect(); }
};

} // namespace Tallow
