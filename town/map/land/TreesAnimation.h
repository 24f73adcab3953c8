#pragma once
#include "platform/graphics/renderers/SpriteRenderer.h"

namespace Tallow {

class TreesAnimationController;

/// A tree that the wind may take. It wears the wind's material only while it sways.
class AnimatedTree : public Component {
public:
    void Init(TreesAnimationController& controller, float speed);
    bool InCameraView() const { return _inCameraView; }
    bool IsSwaying() const { return _isSwaying; }

    void OnAnimationStart(float offset);
    void SetIntensity(float intensity) { _renderer->Properties().SetFloat("_Intencity", intensity); }
    void OnAnimationEnd();

    void OnVisible(bool isVisible) override;

private:
    Field<std::shared_ptr<Material>> _animatedMaterial{this, "AnimatedMaterial"};
    Field<float> _power{this, "Power", 10}, _elasticity{this, "Elasticity", 1},
        _heightCoef{this, "HeightCoef", 1};
    Handle<TreesAnimationController> _controller;
    Handle<SpriteRenderer> _renderer;
    std::shared_ptr<Material> _defaultMaterial;
    PropertyBlock _defaultPropertyBlock, _animatedPropertyBlock;
    bool _inCameraView = false, _isSwaying = false;
};

/// Lets a share of the trees below it sway at a time, and only those in view.
class TreesAnimationController : public Component {
public:
    void Init();
    /// Lists a tree while it is in view and at rest.
    void OnTreeChanged(AnimatedTree& tree);

private:
    Task<> Blow();
    Task<> Sway(Handle<AnimatedTree> tree);
    static Task<> Fade(Handle<AnimatedTree> tree, float from, float to, float speed);

    Field<float> _animatedAtOnceCount{this, "AnimatedAtOnceCount", 0.25f}; // a share
    // The least and the most: seconds between two starts, seconds of a sway, its phase.
    Field<glm::vec2> _delay{this, "Delay"}, _duration{this, "Duration"}, _offset{this, "Offset"};
    Field<float> _speed{this, "Speed", 1}, _startSpeed{this, "StartSpeed", 1}, _endSpeed{this, "EndSpeed", 1};
    std::vector<Handle<AnimatedTree>> _animatableTrees;
    int _animatingCount = 0;
};

} // namespace Tallow
