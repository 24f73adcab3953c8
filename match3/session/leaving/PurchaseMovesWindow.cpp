/*
 * Sells extra moves when a level has run out of them, or ends the level as failed. The model fills
 * viewData with the due step and the sprites for the level type, and the view draws them on show.
 * Buying goes through Seller and closes the window; leaving must first pass two warnings, then
 * reports the failure and opens an offer or the window for another try. Two flags, reset on each
 * show, tell ShowMatch3Character whether to publish a hide.
 */
#include "match3/session/leaving/PurchaseMovesWindow.h"

#include "data/progress/AppModel.h"
#include "framework/events/EventsBus.h"
#include "toolkit/SpriteAtlasesContainer.h"
#include "ui/Match3CharacterEvents.h"

namespace Tallow {

REGISTER_COMPONENT(PurchaseMovesWindowView);

void PurchaseMovesWindowModel::Init() {
    BaseWindowModelWithData::Init();
    Analytics->ExtraMovesShow(GoalsView->GetGoalsValues(), Seller->StepNumber());
    viewData.Step = Seller->Step();
    // Sprite names end in the number of the level type: type 2 gives bg_window_02, bg2_window_02
    // and ribbon_window_02. OnShow pairs them with the template's images by index, so the order
    // here must match theirs, and at() throws if there are fewer images than sprites.
    for (const char* name : {"bg_window_0{0}", "bg2_window_0{0}", "ribbon_window_0{0}"})
        viewData.ColorDependentSprites.push_back(
            SpriteAtlasesContainer::Instance()->GetUiSprite(Format(name, int(M3GameDetails->LevelType()))));
}

void PurchaseMovesWindowView::OnAwake() {
    _leaveButton->AddListener(Bind(this, &PurchaseMovesWindowView::LeaveButtonListener));
    OverrideCloseButtonHandler(Bind(this, &PurchaseMovesWindowView::LeaveButtonListener));
    _buyButton->AddListener(Bind(this, &PurchaseMovesWindowView::BuyButtonListener));
}

void PurchaseMovesWindowView::OnShow() {
    BaseWindowView::OnShow();
    _medalWarning->Hide();
    _boosterWarning->Hide();
    _isBuyMoves = _hideCharacter = false;
    _goals->Init(GoalsView->Container());
    _items->Init(viewData.Step.Content);
    _price->SetValue(std::to_string(viewData.Step.Price));
    for (size_t i = 0; i < viewData.ColorDependentSprites.size(); ++i)
        _colorDependentImages->at(i)->SetSprite(viewData.ColorDependentSprites[i]);
}

void PurchaseMovesWindowView::ShowMatch3Character(bool value) {
    if (!value && !_isBuyMoves && !_hideCharacter) return; // she stays for the next window
    EventsBus::Publish(ShowMatch3CharacterEvent{
        .HideCharacter = !value && _isBuyMoves, .Value = value, .WithAnimation = AnimationType::Lose});
}

void PurchaseMovesWindowView::BuyButtonListener() {
    if (!_isShown) return;
    // In player mode the price is not checked here. Otherwise a lack of gold leads to the bank,
    // and nothing is bought or closed by this click.
    if (!GameController->IsPlayerMode() && !PlayerProfile->CanSpendGold(viewData.Step.Price)) {
        _hideCharacter = true;
        return MonetizationService->ShowBankWindowNew(*OpenWindowCommand, "purchase_moves");
    }
    Seller->Buy();
    _isBuyMoves = true;
    HideClick_Handler();
}

void PurchaseMovesWindowView::LeaveButtonListener() {
    if (!_isShown) return;
    _hideCharacter = false;
    // A warning that returns true keeps the window open and the level not yet failed. The booster
    // warning is not asked while the medal one returns true.
    if (_medalWarning->Warn() || _boosterWarning->Warn()) return;
    HideClick_Handler();
    Progression->OnLevelFailed();
    Logger->Log(false, "cancel");
    _hideCharacter = SituationalOffers->ProcessSituationalOffer(AppModel::Level);
    if (!_hideCharacter) SituationalOffers->OpenStartGameWindow();
    Logger->LogFailLevel();
}

} // namespace Tallow
