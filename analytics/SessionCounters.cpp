/*
 * Keeps the figures of the session and of the running level, and turns boosters and bonuses into
 * their price in gold. `UpdateValues` starts the session's figures from the player's present gold
 * and lives, and `ResetValues` starts the level's. Neither touches `_levelCurrencyAmount`, which
 * goes back to 0 when `LevelCurrencyAmount` takes it.
 */
#include "analytics/SessionCounters.h"

#include "data/config/DataHolder.h"
#include "data/state/sections/Counts.h"

namespace Tallow {

// Throws without a payment configuration. Both callers run it inside `Guarded`, so the sum then
// stays as it was.
static std::shared_ptr<const PaymentConfig> ShopPrices() {
    auto config = DataHolder::Instance().TryGetData<PaymentConfig>();
    if (!config) throw NotFoundError("Not found Payment config file!!!");
    return config;
}

void Match3LevelsLogger::UpdateValues() {
    _levels.clear();
    CurrencyStart = UserDataContainer->playerData.GetProperty(GamePropertyNames::Gold);
    LivesStart = UserDataContainer->playerData.GetProperty(GamePropertyNames::LivesCount);
    ReplayCount = FailCount = WinCount = _reshuffleNumber = 0;
}

void Match3LevelsLogger::ResetValues() {
    TotalGoldSpendOnMatch3 = PurchasedMoves = 0;
    SendLevelCurrencyEvent = false;
}

void Match3LevelsLogger::AddBoostersLevelCurrencyAmount(PackageType packageType) {
    Guarded("Pricing a booster", [&] {
        // Held in a variable, so that the configuration stays alive while the loop refers into it.
        auto prices = ShopPrices();
        // The first offer of the type counts. The price of one piece is a whole number: 100 gold
        // for 3 pieces adds 33.
        for (const SituationBoosterOffer& offer : prices->SitutionalOffers.BoosterOffers)
            if (offer.Content.Type == packageType) return AddOnePiece(offer.Price, offer.Content.Count);
        throw NotFoundError(Format("not found offer from content {0}", EnumName(packageType)));
    });
}

void Match3LevelsLogger::AddBonusLevelCurrencyAmount(BonusType type) {
    Guarded("Pricing a bonus", [&] {
        BuyBonusConfig sale = ShopPrices()->GetDataFromBonus(type);
        AddOnePiece(sale.Price, sale.Content.Count);
    });
}

void DecorationLogger::AddSessionDecorId(int id) { Remember(_sessionDecorations, id); }

} // namespace Tallow
