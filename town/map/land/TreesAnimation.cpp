/*
 * Makes trees sway a few at a time. Trees report each change of sight or sway to the controller,
 * which keeps a list of those that are in view and at rest. One endless task draws from that list
 * at random, and each drawn tree gets a task of its own that fades the sway in, holds it and fades
 * it out. Init must come before a sway, as it sets the renderer and both property blocks.
 */
#include "town/map/land/TreesAnimation.h"

#include "platform/core/Clock.h"
#include "platform/core/Random.h"
#include "platform/core/Waits.h"
#include "platform/scene/SceneObject.h"

namespace Tallow {
namespace {

float AnyOfRange(glm::vec2 range) { return Random::Looks().Range(range.x, range.y); }

} // namespace

REGISTER_COMPONENT(AnimatedTree);
REGISTER_COMPONENT(TreesAnimationController);

void AnimatedTree::Init(TreesAnimationController& controller, float speed) {
    _controller = &controller;
    _renderer = Object().Get<SpriteRenderer>();
    _defaultMaterial = _renderer->Material();
    // The default block is kept as it was found, to be put back after a sway; only the other one
    // takes the wind's values.
    _animatedPropertyBlock = _defaultPropertyBlock = _renderer->Properties();
    _animatedPropertyBlock.SetFloat("_Speed", speed);
    _animatedPropertyBlock.SetFloat("_Power", _power);
    _animatedPropertyBlock.SetFloat("_Elasticity", _elasticity);
    _animatedPropertyBlock.SetFloat("_HeightCoef", _heightCoef);
    // Sight may have been reported before there was a controller, so it is reported again, and a
    // tree already in view gets listed.
    OnVisible(_inCameraView);
}

void AnimatedTree::OnVisible(bool isVisible) {
    _inCameraView = isVisible;
    if (_controller) _controller->OnTreeChanged(*this);
}

void AnimatedTree::OnAnimationStart(float offset) {
    _animatedPropertyBlock.SetFloat("_Offset", offset);
    _animatedPropertyBlock.SetVector("_TexSize", {_renderer->Sprite()->rect.Size(), 0, 0});
    _renderer->SetProperties(_animatedPropertyBlock);
    _renderer->SetMaterial(_animatedMaterial);
    _isSwaying = true;
    // The flag is set by now, so this takes the tree off the list and it can't be drawn twice.
    _controller->OnTreeChanged(*this);
}

void AnimatedTree::OnAnimationEnd() {
    _renderer->SetProperties(_defaultPropertyBlock);
    _renderer->SetMaterial(_defaultMaterial);
    _isSwaying = false;
    _controller->OnTreeChanged(*this);
}

void TreesAnimationController::Init() {
    for (AnimatedTree* tree : Object().GetAllInChildren<AnimatedTree>()) tree->Init(*this, _speed);
    Tasks().Run(Blow());
}

void TreesAnimationController::OnTreeChanged(AnimatedTree& tree) {
    // Taking the tree out before adding it keeps it from being listed twice. Handles of trees that
    // are gone leave on the way.
    std::erase_if(_animatableTrees, [&](const auto& listed) { return !listed || listed.Get() == &tree; });
    if (tree.InCameraView() && !tree.IsSwaying()) _animatableTrees.push_back(&tree);
}

Task<> TreesAnimationController::Blow() {
    while (Object().IsActiveInHierarchy()) {
        const int resting = int(_animatableTrees.size());
        // The share is of the trees still at rest. With 0.25 and 8 trees, two may start: 0 < 2,
        // then 1 < ceil(1.75), but 2 >= ceil(1.5) waits. With none at rest the limit is 0, so the
        // draw below never meets an empty list.
        if (_animatingCount >= std::ceil(_animatedAtOnceCount * float(resting))) {
            co_await NextFrame();
            continue;
        }
        Tasks().Run(Sway(_animatableTrees[Random::Looks().Next(resting)]));
        co_await Seconds(AnyOfRange(_delay));
    }
}

Task<> TreesAnimationController::Sway(Handle<AnimatedTree> tree) {
    if (!tree) co_return;
    ++_animatingCount;
    tree->OnAnimationStart(AnyOfRange(_offset));
    co_await Fade(tree, 0, 1, _startSpeed);
    for (float left = AnyOfRange(_duration); left > 0 && tree && tree->InCameraView();) {
        left -= Clock::DeltaTime();
        co_await NextFrame();
    }
    co_await Fade(tree, 1, 0, _endSpeed);
    // Counted down even when the tree is gone, or its place would stay taken.
    --_animatingCount;
    if (tree) tree->OnAnimationEnd();
}

Task<> TreesAnimationController::Fade(Handle<AnimatedTree> tree, float from, float to, float speed) {
    // Speed is the share done in a second: at 2 the fade takes half a second. Out of view it ends
    // at once.
    for (float done = 0; done < 1 && tree && tree->InCameraView(); done += speed * Clock::DeltaTime()) {
        tree->SetIntensity(std::lerp(from, to, done));
        co_await NextFrame();
    }
}

} // namespace Tallow
