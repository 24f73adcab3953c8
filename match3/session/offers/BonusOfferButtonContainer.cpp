/*
 * Fills the old price, the discount marker and the bonus icon beside an offer button, then starts
 * a task that waits for the late update before it plays two animations.
 */
#include "match3/session/offers/BonusOfferButtonContainer.h"

#include "data/economy/AdditionalContentProvider.h"
#include "data/state/sections/BonusData.h"
#include "framework/commands/WaitLateUpdateCommand.h"

namespace Tallow {

REGISTER_COMPONENT(BonusOfferButtonContainer);

void BonusOfferButtonContainer::Init(bool discount, BuildingType type, int oldPrice) {
    _oldPrice->SetValue(std::to_string(oldPrice));
    _discountMarker->SetActive(discount);
    const auto bonus = BonusDataHelper::ConvertBuildingTypeToBonusType(type);
    // A building type may have no bonus; then the icon is hidden and no sprite is looked up.
    _icon->Object().SetActive(bonus.has_value());
    if (bonus) _icon->SetSprite(FindSprite(AdditionalContentProvider::BuildBonusIconName(int(*bonus))));
    Tasks().Run(Appear());
}

Task<> BonusOfferButtonContainer::Appear() {
    co_await CommandsExecuter::ExecuteAwaitable<WaitLateUpdateCommand>(Handle(&Object()), {});
    _oldPriceAnimator->Play("OldPriceAnimation");
    _animator->Play("ShowActionContent");
}

} // namespace Tallow
