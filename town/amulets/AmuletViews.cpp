/*
 * Shows an amulet through the states of its animator, to which the skeleton kind adds clips of its
 * own. Init must come before the rest, as it fills the dependencies and registers the view for
 * pointers. Waking plays an effect and a state, then waits for the fireworks.
 */
#include "town/amulets/AmuletViews.h"

#include "framework/container/DIContainerShell.h"
#include "platform/graphics/renderers/SpriteRenderer.h"
#include "platform/motion/Skeleton.h"
#include "platform/motion/Tween.h"
#include "town/amulets/AmuletsController.h"
#include "town/map/effects/Salutes.h"
#include "town/map/effects/SimpleEffects.h"

namespace Tallow {

REGISTER_COMPONENT(SpriteAmuletView);
REGISTER_COMPONENT(SkeletonAmuletView);

static constexpr std::string_view AmuletPointerTarget = "SpriteAmuletView";

// Set here because the header only declares AmuletsController.
BaseAmuletView::BaseAmuletView() : Amulets(this) {}

void BaseAmuletView::Init(BuildingType type) {
    DIContainerShell::BuildUp(*this);
    _type = type;
    // Both kinds of view share one target name; the building's name tells them apart, and OnClick
    // must pass the same pair.
    Pointers->AddPointerTarget(AmuletPointerTarget, *this, EnumName(type));
}

void BaseAmuletView::Appear(const char* state) { _animator->Play(state); }
void BaseAmuletView::Hide() { _animator->Play("Hidden"); }

Task<> BaseAmuletView::ActivateAwaitable() {
    constexpr int Salutes = 3;
    SimpleEffectsFactory::Build<DecorationAppearEffect>(ActivationPosition());
    Appear("Activate");
    SaluteSpawner fireworks;
    co_await fireworks.SpawningAwaitable<AmuletActivationPattern>(_salutesPoint->Position(), Salutes);
}

// Starts a tween for each picture and skeleton below this object and returns without waiting for
// them.
void BaseAmuletView::FadeTo(float alpha) {
    constexpr float Duration = 0.9f;
    for (auto* picture : Object().GetAllInChildren<SpriteRenderer>())
        Tween::Fade(*picture, alpha, Duration).SetEase(Ease::InQuad);
    for (auto* figure : Object().GetAllInChildren<Skeleton>())
        Tween::Fade(*figure, alpha, Duration).SetEase(Ease::InQuad);
}

void BaseAmuletView::OnClick(glm::vec2) {
    Amulets->OnClick(_type);
    Pointers->OnClick(AmuletPointerTarget, EnumName(_type));
}

void SkeletonAmuletView::ShowActiveState() {
    BaseAmuletView::ShowActiveState();
    Play({});
}

// Not a coroutine itself: the clips start at the call, before the returned task is awaited.
Task<> SkeletonAmuletView::ActivateAwaitable() {
    Play(*_appearWithEffectAnimation);
    return BaseAmuletView::ActivateAwaitable();
}

// Taken by value, so that the idle clips can be appended without changing the field that it came
// from. An empty list leaves just the idle ones.
void SkeletonAmuletView::Play(Clips first) {
    first.insert(first.end(), (*_idleAnimation).begin(), (*_idleAnimation).end());
    _animationPlayer.Init(&**_skeleton, std::move(first));
    _animationPlayer.Start(false);
}

} // namespace Tallow
