/*
 * Turns touches on a decoration into a hop or, after a long press, into a request for its skin
 * panel. Each view registers with the controller when it is created, and the controller then
 * decides what is shown and whether a panel may open. The composite kind passes activation,
 * appearance and animator switching on to its roots, while flashing always goes through the
 * DecorationFlash components below the view.
 */
#include "town/map/decorations/DecorationViews.h"

#include "framework/container/DIContainerShell.h"
#include "toolkit/input/PointerListener.h"
#include "town/map/decorations/DecorationController.h"
#include "town/map/decorations/DecorationFlash.h"
#include "town/map/decorations/DecorationItemRoot.h"
#include "town/map/effects/SimpleEffects.h"

namespace Tallow {

REGISTER_COMPONENT(BaseDecorationView);
REGISTER_COMPONENT(CompositeDecorationView);
REGISTER_COMPONENT(SkeletonDecorationView);

BaseDecorationView::BaseDecorationView() : Decorations(this) {}

void BaseDecorationView::OnCreated() {
    DIContainerShell::BuildUp(*this);
    auto& pointer = Object().Add<PointerListener>();
    pointer.OnPointerPressedEvent += Bind(this, &BaseDecorationView::StartLoading);
    pointer.OnPointerStopPressed += Bind(this, &BaseDecorationView::StopLoading);
    Decorations->RegisterView(*this);
}

void BaseDecorationView::AppearWithEffectAsync() {
    Object().SetActive(true);
    SimpleEffectsFactory::Build<DecorationAppearEffect>(Object().Position());
    if (auto* animator = Object().Get<Animator>()) animator->Play(DecorationItemRoot::AppearState);
}

void BaseDecorationView::OnClick(glm::vec2) {
    // AnimateOnShow starts from the current height and scale, so a second hop in mid-air would
    // take the raised, squashed state as its rest.
    if (_hop.IsAlive()) return;
    Audio->Execute<PlayEffectCommand>("decoration_tapped");
    AnimateOnShow();
}

void BaseDecorationView::AnimateOnShow() {
    // A scale of 1 becomes 1.1 wide and 0.9 high. The hop takes 0.25 s up and 0.25 s down; the
    // squash starts 0.1 s later with 0.2 s each way, so both end after half a second.
    const glm::vec3 squashed = Object().LocalScale() * glm::vec3(1.1f, 0.9f, 1);
    _hop = Tween::LocalMove(Object(), Axis::Y, Object().LocalPosition().y + 30, 0.25f).SetLoops(2, true);
    Tween::Scale(Object(), squashed, 0.2f).SetDelay(0.1f).SetLoops(2, true);
}

void BaseDecorationView::StartFlash() {
    // A virtual call, so each kind of view decides what stands still during the flash; StopFlash
    // undoes it last.
    EnableAnimator(false);
    for (auto* flash : Object().GetAllInChildren<DecorationFlash>()) flash->StartFlash();
}

void BaseDecorationView::StopFlash() {
    for (auto* flash : Object().GetAllInChildren<DecorationFlash>()) flash->StopFlash();
    EnableAnimator(true);
}

void BaseDecorationView::EnableAnimator(bool isEnabled) {
    if (auto* animator = Object().Get<Animator>()) animator->SetEnabled(isEnabled);
}

void BaseDecorationView::StartLoading() {
    if (Decorations->IsDecorPanelShowing() || !Decorations->IsDecorPanelAvailable()) return;
    if (!Decorations->HasSkins(Data())) return;
    // Only one hold may run, or two would each open the panel.
    _press.Stop();
    _press = StartRoutine(Hold());
}

void BaseDecorationView::StopLoading() { _press.Stop(); }

// The first 150 ms show nothing, so a quick tap brings up no arrow; the panel opens after 550 ms
// in all. The routine holds the arrow's subscription, so the arrow goes when the routine ends,
// early or not.
Task<> BaseDecorationView::Hold() {
    co_await RealMilliseconds(150);
    const Subscription arrow = Decorations->ShowLoadingArrow(Object().Position());
    co_await RealMilliseconds(400);
    Decorations->ShowDecorPanel(Data(), true, DecorPanelSource::Default);
}

void CompositeDecorationView::SetActive(bool isActive) {
    BaseDecorationView::SetActive(isActive);
    for (auto* root : Object().GetAllInChildren<DecorationItemRoot>()) root->SetActive(isActive);
}

void CompositeDecorationView::AppearWithEffectAsync() {
    Object().SetActive(true);
    // The base version is not called, as it would add one more puff at the view's own position.
    for (auto* root : Object().GetAllInChildren<DecorationItemRoot>()) {
        SimpleEffectsFactory::Build<DecorationAppearEffect>(root->Object().Position());
        root->AppearWithEffect();
    }
}

void CompositeDecorationView::EnableAnimator(bool isEnabled) {
    for (auto* root : Object().GetAllInChildren<DecorationItemRoot>()) root->SetAnimatorActive(isEnabled);
}

} // namespace Tallow
