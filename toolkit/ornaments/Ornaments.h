#pragma once
#include "platform/graphics/renderers/LineRenderer.h"
#include "platform/graphics/renderers/SpriteRenderer.h"
#include "platform/interface/PointerEvents.h"
#include "platform/motion/Animator.h"
#include "platform/motion/Curve.h"
#include "platform/scene/SceneObject.h"

namespace Tallow {

/// Stands at any angle.
class RandomRotateAngle : public Component {
public:
    void OnStarted() override;
};

/// Turns, by degrees a second.
class AutoRotation : public Component {
public:
    void OnCreated() override;
    void OnUpdate() override;

private:
    Field<float> _speed{this, "Speed"};
    Field<bool> _isRandom{this, "Random"}, _isInverse{this, "IsInverse"};
    Field<float> _minRandom{this, "MinRandom", 1}, _maxRandom{this, "MaxRandom", 1};
    float _rotationSpeed = 0;
};

/// Lets a flower drift away and fade, each time it is switched on.
class GrassFlowerTweener : public Component {
public:
    void OnEnabled() override;

private:
    Field<Handle<SpriteRenderer>> _flower{this, "Flower"};
    // The least and the most
    Field<glm::vec2> _xPosition{this, "XPosition"}, _yPosition{this, "YPosition"}, _time{this, "Time"};
    Field<Curve> _flowerXCurve{this, "FlowerXCurve"}, _flowerYCurve{this, "FlowerYCurve"},
        _alphaCurve{this, "AlphaCurve"};
};

/// Moves the hands of a clock on, tick by tick.
class ClockArrowsController : public Component {
public:
    void OnEnabled() override { Tasks().Run(Tick()); }
    void OnDisabled() override;

private:
    Task<> Tick();

    Field<Handle<SceneObject>> _arrowLong{this, "ArrowLong"}, _arrowShort{this, "ArrowShort"};
    Field<float> _longAngle{this, "LongAngle"}, _shortAngle{this, "ShortAngle"};
    Field<float> _stepDelay{this, "StepDelay"}, _stepTime{this, "StepTime"};
    Field<Curve> _rotationCurve{this, "RotationCurve"};
};

/// Lets a clip fade the two ends of a ribbon.
class TrailGradientAnimationSetter : public Component {
public:
    void OnCreated() override { _default = DefaultGradient(); }
    void OnLateUpdate() override;
    void OnDestroyed() override;

protected:
    virtual Gradient DefaultGradient() const { return _ribbon->Gradient(); }

private:
    Field<Handle<RibbonRenderer>> _ribbon{this, "Renderer"};
    Field<float> _alphaLeftValue{this, "AlphaLeftValue", 1}, _alphaRightValue{this, "AlphaRightValue", 1};
    Gradient _default;
};

/// The same, in the colours of any one of its gradients.
class LineGradientAnimationSetter : public TrailGradientAnimationSetter {
    Gradient DefaultGradient() const override;

    Field<std::vector<Gradient>> _gradients{this, "Gradients"};
};

/// Begins a state anywhere in its clip, so that neighbours move out of step.
class AnimationRandomStartTime : public Component {
public:
    void OnEnabled() override;

private:
    Field<Handle<Animator>> _animator{this, "Animator"};
    Field<std::string> _clip{this, "Clip"};
    Field<bool> _isRandomSpeed{this, "IsRandomSpeed"};
};

/// Gives a parameter of an animator any value from 0 to 1.
class AnimationRandomFrameViaTransition : public Component {
public:
    void OnStarted() override;

private:
    Field<Handle<Animator>> _animator{this, "Animator"};
    Field<std::string> _floatName{this, "FloatName"};
};

/// Lets an award screen take its coin away.
class AnimateCoinReward : public Component {
public:
    void DisableView() { _coinView->SetActive(false); }

private:
    Field<Handle<SceneObject>> _coinView{this, "CoinView"};
};

/// The savings box clinks when it is tapped.
class SafeComponent : public Component, public IClickHandler {
public:
    void OnPointerClick(const PointerEvent&) override;
};

/// Sees to it that sprites can be asked for in its scene.
class SpriteAtlasesContainerManager : public Component {
public:
    void OnCreated() override;
};

} // namespace Tallow
