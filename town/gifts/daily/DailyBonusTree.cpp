/*
 * Moves the tree and its owl, and decides what a tap on them does. Shaking runs frame by frame in
 * OnUpdate; stopping it only starts a fade there and waits for its end.
 */
#include "town/gifts/daily/DailyBonusTree.h"

#include "framework/container/DIContainerShell.h"
#include "framework/events/EventsBus.h"

namespace Tallow {

REGISTER_COMPONENT(BonusTreeShaker);
REGISTER_COMPONENT(BonusTreeOwl);
REGISTER_COMPONENT(DailyBonusTree);
REGISTER_COMPONENT(DailyBonusSquirrel);

void BonusTreeShaker::StartShaking() {
    _time = 0;
    _stopProgress.reset();
    _shaking = true;
    _renderer->SetMaterial(_shakeMaterial);
}

Task<> BonusTreeShaker::StopShakingAwaitable() {
    _stopProgress = 0;
    // The handle lets the wait end if the shaker is destroyed meanwhile.
    co_await Until([self = Handle<BonusTreeShaker>(this)] { return !self || !self->_shaking; });
}

void BonusTreeShaker::ResetShaker() {
    _shaking = false;
    _renderer->SetMaterial(_defaultMaterial);
}

void BonusTreeShaker::OnUpdate() {
    if (!_shaking) return;
    // An empty optional compares as less than 1, so a tree that isn't being stopped goes on.
    if (_stopProgress >= 1) return ResetShaker();
    const float step = Clock::DeltaTime();
    // With a stop duration of 2 seconds, a frame of 0.02 adds 0.01.
    if (_stopProgress) *_stopProgress += step / _stopDuration;
    const float stopFactor = _stopProgress ? (*_stopShakeCurve)(*_stopProgress) : 1;
    // `_frequency` works as a period: at 1, a time of 2.3 reads the curve at 0.3.
    _renderer->Properties().SetFloat("_Intencity",
                                     stopFactor * (*_shakeCurve)(std::fmod(_time, *_frequency)));
    _time += step;
}

Task<> BonusTreeOwl::ActivateAwaitable() {
    SetState(_activateState, false);
    // A fixed wait, whatever the length of the clips.
    co_await RealMilliseconds(2500);
}

void BonusTreeOwl::SetState(const std::vector<SkeletonAnimationClipData>& clips, bool loop) {
    Object().SetActive(true);
    _animationTransition.Init(*_owlAnimation, clips);
    _animationTransition.Start(loop);
}

void DailyBonusTree::Init() {
    DIContainerShell::BuildUp(*this);
    Pointers->AddPointerTarget(PointerTarget, *this);
}

void DailyBonusTree::Show() {
    Object().SetActive(true);
    _treeOwl->Object().SetActive(false);
}

void DailyBonusTree::Idle() {
    _treeShaker->ResetShaker();
    _treeOwl->Idle();
}

Task<> DailyBonusTree::ActivateAwaitable() {
    co_await _treeShaker->StopShakingAwaitable();
    co_await _treeOwl->ActivateAwaitable();
}

void DailyBonusTree::OnClick(glm::vec2) {
    if (_isCompleteActivation) OnOwlClick.Raise();
    // The exchange clears the flag, so one SetInteractable lets a single tap through to the
    // pointer.
    if (std::exchange(_startFlowInteractable, false)) Pointers->OnClick(PointerTarget);
}

void DailyBonusSquirrel::OnCreated() {
    // Held by the component, so a hidden squirrel can still be called back.
    _actions = EventsBus::Listen<DailyBonusSquirrelAction>(
        [this](const DailyBonusSquirrelAction& action) { Object().SetActive(action.IsActive); });
}

} // namespace Tallow
