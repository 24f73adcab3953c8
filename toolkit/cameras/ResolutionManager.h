#pragma once
#include "framework/container/Dependency.h"
#include "platform/interface/Canvas.h"

namespace Tallow {

/// The sizes that interface and world are laid out in, for a design of 1920 x 1080. They are taken from the
/// screen once, at the start; what counts its pixels follows it when it grows or shrinks.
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
    int RenderWidth() const override;
    int RenderHeight() const override;
    int UiHeight() const override { return _uiHeight; }
    int UiWidth() const override { return _uiWidth; }
    int WorldWidth() const override { return _worldWidth; }
    int DefaultWorldHeight() const override { return int(DesignSize.y); }
    float DefaultRatio() const override { return DesignRatio; }
    float ScreenRatio() const override { return _screenRatio; }
    float RenderRatio() const override { return _renderRatio; }
    Rect CameraRect() const override { return _cameraRect; }
    float RenderDefaultRatio() const override { return float(RenderHeight()) / DesignSize.y; }
    void Init() override { Measure(std::numeric_limits<float>::infinity()); }

protected:
    static constexpr glm::vec2 DesignSize = Canvas::DesignSize;
    static constexpr float DesignRatio = DesignSize.x / DesignSize.y;
    /// Cuts what a screen is wider than `widestRatio`.
    void Measure(float widestRatio);

private:
    int _uiWidth = 0, _uiHeight = 0, _worldWidth = 0;
    float _screenRatio = 0, _renderRatio = 0;
    Rect _cameraRect{0, 0, 1, 1};
};

/// Shows no more than 16:9 of the world.
class HardCutResolutionManager : public DefaultResolutionManager {
public:
    void Init() override { Measure(DesignRatio); }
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
