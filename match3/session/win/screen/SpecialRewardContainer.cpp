/*
 * Runs the three extras of a won level: the building's bar, the card and the present.
 * InitContainer comes first and leaves _work or _present empty where there is none; the bar's
 * methods test _work, the card's test _card, and the screen asks IsHaveSpecialReward before it
 * starts on the present. Taps arrive as flags, _completed for the card's stage and _isGetReward
 * for the present's, which the waiting tasks clear and then poll.
 */
#include "match3/session/win/screen/SpecialRewardContainer.h"

#include "data/economy/SpecialRewardUtils.h"
#include "data/progress/AppModel.h"
#include "framework/container/DIContainerShell.h"
#include "framework/helpers/EngineExtensions.h"
#include "toolkit/audio/EnvironmentSoundController.h"

namespace Tallow {

REGISTER_COMPONENT(BuildingRewardView);
REGISTER_COMPONENT(SpecialRewardContainer);

Task<> BuildingRewardView::ShowViewAwaitable() {
    return EngineExtensions::PlayAwaitable(&**animator, "Show");
}

Task<> BuildingRewardView::HideAwatable() { return EngineExtensions::PlayAwaitable(&**animator, "Hide"); }

Task<> BuildingRewardView::PlayGetPresentAnimtionAwaitable() {
    if (auto* mark = ReachedMark(int(Items.size()))) co_await mark->GetPresentAwatable();
}

void SpecialRewardContainer::InitContainer() {
    DIContainerShell::BuildUp(*this);
    if (AppModel::ObjectsType == BuildingType::Kitchen) return; // its levels are not the town's
    // The present is looked up one level further than the work: after level 12, under 13 and 12.
    _present = SpecialRewardUtils::GetRewardFromLevel(AppModel::Level + 1);
    _work = Saves->GetFromLevel(AppModel::Level);
    if (!_work) return;
    _buildingRewardView = &EngineExtensions::InstantiateFromResources<BuildingRewardView>(
        &Object(), "Match3/UI/Win/BuildingReward");
    _buildingRewardView->Init(LevelsDone(), LastMark(),
                              SpecialRewardUtils::GetPresentsOnLevels(_work->FromLevel, _work->ToLevel));
}

// With work from level 10 to 15 and level 12 just won, the bar starts at 2, AnimateProgress takes
// it to 3, and LastMark is 4. Needs _work.
int SpecialRewardContainer::LevelsDone() const { return AppModel::Level - _work->FromLevel; }

Task<> SpecialRewardContainer::ShowInstrumetsBoxAwaitable() {
    if (_work) co_await _buildingRewardView->ShowViewAwaitable();
}

Task<> SpecialRewardContainer::AnimateProgress() {
    if (_work) co_await _buildingRewardView->AnimateProgress(LevelsDone() + 1, LastMark());
}

Task<> SpecialRewardContainer::PlaySmallBoxAnimationAwaitable() {
    if (_work) co_await _buildingRewardView->PlayGetPresentAnimtionAwaitable();
}

Task<> SpecialRewardContainer::HideInstrumentBoxAwaitable() {
    if (_work) co_await _buildingRewardView->HideAwatable();
}

// Nothing else builds the card, so it stays null on kitchen levels, where the screen leaves this
// step out.
Task<> SpecialRewardContainer::ProcessAwaitable() {
    EnvironmentSoundController::AudioRequest<PlayEffectCommand>(AudioClipNames::LevelSpecialReward);
    _card = Cards->BuildSpecialContainer(**_rootContainers, AppModel::Level, Award->ExtraCoinsAward());
    if (_card) co_await _card->PlayAppearAwaitable();
}

Task<> SpecialRewardContainer::ActionAwaiter() {
    // Cleared first, so a tap made before the wait does not end it.
    _completed = false;
    co_await Until([this] { return _completed; });
}

void SpecialRewardContainer::GetExtraReward(Delegate<void(const glm::vec3&)> onGetReward) {
    if (!_card || _card->Type() != SpecialContainerType::ExtraCoins) return;
    Award->ApplyExtraAward();
    _card->FinishAnimation();
    onGetReward(_card->GetRootPoint());
}

void SpecialRewardContainer::PlayHideRewardLabelAnimation() {
    if (_card) Tasks().Run(_card->PlayDisappearAwaitable());
}

Task<> SpecialRewardContainer::ShowBoxAnimation() {
    co_await Seconds(0.3);
    _contentRoot->SetActive(true);
    _awardRaysAnimator->Play("Show");
    _boxEffects->Play("BoxAppearEffectAnimation");
    co_await PlayOnce->PlayToCompleteAsync(&**_boxAnimation, "00_appearing", false);
    // The idle loop starts only after the appearing clip has run to its end.
    _boxAnimation->SetClip("01_idle", true);
}

Task<> SpecialRewardContainer::AwaitTap(SceneObject& hint) {
    if (_isGetReward) co_return; // he was faster
    hint.SetActive(true);
    co_await Until([this] { return _isGetReward; });
    hint.SetActive(false);
}

Task<> SpecialRewardContainer::GetSpecialReward() {
    constexpr double OpeningSeconds = 1.49;
    _isGetReward = false;
    if (_card) _card->Disable();
    co_await AwaitTap(**_tapToOpen);
    EnvironmentSoundController::AudioRequest<PlayEffectCommand>(AudioClipNames::GiftOpen);
    _boxAnimation->SetClip("02_opening", false);
    _boxEffects->Play("BoxOpenEffectAnimation");
    co_await Seconds(OpeningSeconds);
    _boxAnimation->Object().SetActive(false);
    // Reads _present without a test, so this step may run only when IsHaveSpecialReward is true.
    _specialRewardView->SetData(_present->Content);
    _specialRewardView->Show();
}

Task<> SpecialRewardContainer::GetRewardContent() {
    constexpr double LookSeconds = 1.4;
    // Cleared before the pause and not after it, so an early tap within the 1.4 seconds is kept
    // and AwaitTap returns without showing its hint. The tap that opened the box does not count.
    _isGetReward = false;
    co_await Seconds(LookSeconds);
    co_await AwaitTap(**_tapToTake);
    Tasks().Run(_specialRewardView->DisposeAwaitable());
    _awardRaysAnimator->Play("Hide");
    Award->ApplyPresent();
}

} // namespace Tallow
