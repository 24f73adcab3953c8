/*
 * Shows the icon of a bonus and, on either button, closes and runs the caller's action. The model
 * turns the bonus type into a sprite and passes the action through to the view.
 */
#include "match3/session/offers/BonusSelectWindow.h"

#include "data/economy/AdditionalContentProvider.h"
#include "toolkit/SpriteAtlasesContainer.h"
#include "ui/Match3CharacterEvents.h"

namespace Tallow {

REGISTER_COMPONENT(BonusSelectWindowView);

void BonusSelectWindowView::OnAwake() {
    _useButton->AddListener(Bind(this, &BonusSelectWindowView::UseButtonListener));
    OverrideCloseButtonHandler(Bind(this, &BonusSelectWindowView::UseButtonListener));
}

void BonusSelectWindowView::OnShow() {
    BaseWindowView::OnShow();
    _bonusIcon->SetSprite(viewData.BonusIcon);
}

void BonusSelectWindowView::ShowMatch3Character(bool value) { PointAtAnOffer(value); }

void BonusSelectWindowView::UseButtonListener() {
    if (!_isShown) return;
    HideClick_Handler();
    // The stored action is emptied before it runs, so the delegate lives in a temporary even if
    // the call replaces viewData.
    std::exchange(viewData.BuyListener, {})();
}

void BonusSelectWindowModel::Init() {
    BaseWindowModelWithData::Init();
    const std::string icon = AdditionalContentProvider::BuildBonusIconName(int(modelData.BonusType));
    viewData = {modelData.OnBuyAction, SpriteAtlasesContainer::Instance()->GetUiSprite(icon)};
}

} // namespace Tallow
