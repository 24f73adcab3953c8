/*
 * Draws the start window and turns its taps into starting or closing. OnShow paints the whole of
 * it, while ShowSlots and DrawReward are also run again on an open window to bring it up to date.
 * The model's lessons place the single arrow, which OnShow hides at first.
 */
#include "town/windows/start/StartLevelWindowView.h"

namespace Tallow {

REGISTER_COMPONENT(StartLevelWindowView);

void StartLevelWindowView::OnAwake() {
    BaseStartGameWindowView::OnAwake();
    OverrideCloseButtonHandler(Bind(this, &StartLevelWindowView::CloseButtonHandler));
    _levelInput->Object().SetActive(false);
}

void StartLevelWindowView::OnShow() {
    BaseStartGameWindowView::OnShow();
    for (const auto& text : *_inkTexts) text->SetColor(viewData.TextColor);
    ShowSlots(viewData.SupportBuildingData, viewData.AdvantageData);
    DrawReward();
    _couponsHard->SetActive(Coupons->CouponsAtStake() == 1);
    _couponsSuperHard->SetActive(Coupons->CouponsAtStake() == 2);
    HideArrow();
}

void StartLevelWindowView::ShowSlots(const SupportViewData& worker, const SupportViewData& amulet) {
    // Kept in viewData as well as drawn: OnStartClick reads AdvantageData.Activated from there, so
    // an amulet obtained while the window is open counts.
    _supportView->InitAdvantage(viewData.AdvantageData = amulet);
    _supportView->InitSupport(viewData.SupportBuildingData = worker);
}

void StartLevelWindowView::OnWindowFocus(bool value) {
    BaseStartGameWindowView::OnWindowFocus(value);
    if (value) DrawReward();
}

void StartLevelWindowView::DrawReward() {
    if (_reward) _reward->Object().Destroy();
    _reward = RewardBuilder->BuildLevelRewardContainer(viewData.Level);
    // The builder may give none; then nothing is drawn and the extra root is hidden.
    if (_reward) _reward->Draw(**_awardRoot);
    _extraRoot->SetActive(_reward && _reward->Type() == SpecialContainerType::ExtraCoins);
}

void StartLevelWindowView::OnStartClick() {
    Achievements->SetCurrentLevelAchievementsValues();
    const std::string& typed = _levelInput->Value();
    // With 57 typed, level 57 starts, but with the type of the level on show.
    StartLevel(typed.empty() ? viewData.Level : ParseInt(typed), viewData.LevelType,
               viewData.AdvantageData.Activated);
}

void StartLevelWindowView::HideTap_Handler() {
    closeTapManager->RefreshInvokedValue();
    if (!Tutorial->IsActive()) CloseButtonHandler();
}

void StartLevelWindowView::CloseButtonHandler() {
    // On the guided level neither way of closing works, since HideTap_Handler comes through here
    // too.
    if (viewData.Level == GuidedLevel) return;
    Analytics->LobbyClose("close_btn");
    HideClick_Handler();
}

void StartLevelWindowView::ShowArrow(PackageType type) {
    ShowArrowAt({_arrowXIndexes->at(size_t(type)), -173, 0});
}

void StartLevelWindowView::ShowArrowStartButton() {
    ShowArrowAt(startButton->Object().LocalPosition() + glm::vec3(200, 10, 0));
}

void StartLevelWindowView::ShowArrowAt(glm::vec3 place) {
    _arrow->SetLocalPosition(place);
    _arrow->SetActive(true);
}

} // namespace Tallow
