/*
 * Decides, for a family of offers, whether a window opens and which one. Each Handle asks IsDue
 * first, then looks at what the player already has. On false the service leaves the due attempt as
 * it is, so the offer can come up again after the next loss.
 */
#include "match3/session/offers/SituationalOfferHandlers.h"

#include "match3/session/bonuses/BuyBonusWindowModelData.h"
#include "ui/windows/HelperWindowsData.h"

namespace Tallow {

bool BoosterOfferHandler::Handle(const BoosterOfferHandlerData& data) {
    if (!IsDue() || UserData->boostersData.IsBoosterInfinite(int(data.PackageType))) return false;
    const bool hasOne = UserData->boostersData.GetCountPackages(data.PackageType) > 0;
    Analytics->LogSituationalShowEvent("booster", EnumName(data.PackageType) + (hasOne ? "_select" : ""));
    // One package or more leads to the reminder, none to the sale, which is why the purchase
    // delegate goes to the sale alone.
    return hasOne ? Open<BoosterSelectWindowModel>({data.PackageType})
                  : Open<BoosterOfferWindowModel>({data.OfferId, data.OnBuy});
}

bool BonusOfferHandler::Handle(const BonusOfferHandlerData& data) {
    if (!IsDue()) return false;
    const auto bonus = BonusType(data.BonusId);
    // Both windows get the same OfferAction; the count alone decides which of them opens.
    return UserData->bonusesData.GetBonusCount(bonus) > 0
               ? Open<BonusSelectWindowModel>({bonus, data.OfferAction})
               : Open<BuyBonusOfferWindowModel>({bonus, data.OfferAction});
}

bool AdvantageOfferHandler::Handle(const AdvantageOfferHandlerData& data) {
    if (!IsDue() || UserData->bonusesData.IsHaveAmulet(int(data.BuildingId)) ||
        FreeAmulets->Contains(data.BuildingId))
        return false;
    const BuildingType here = LevelInfo->Info().BuildingType;
    const bool isFree = here == BuildingType::Gardenbed;
    Analytics->LogSituationalShowEvent("advantage",
                                       Format("{0}_{1}", EnumName(here), isFree ? "free" : "activate"));
    // The type starts as the building of the current level, which is what the free window needs.
    // For a sale it is replaced by the offered building, and the price is looked up for that one.
    ActivateAmuletWindowModelData window{.Type = here, .OfferAction = data.OfferAction, .Source = "offer"};
    if (isFree) return Open<ActivateAmuletWindowModel>(window);
    window.Type = data.BuildingId;
    window.OfferData = {.Active = true, .Price = data.Config.GetAdvantageOfferPrice(data.BuildingId)};
    return Open<OfferAmuletWindowModel>(window);
}

} // namespace Tallow
