/*
 * Turns the block entity of a level into an offer, and keeps the attempt at which the next one is
 * due. ProcessSituationalOffer looks the entity up, Offer picks a handler by its first part, and
 * once a window has opened the due attempt moves on and is saved. Handlers get delegates that lead
 * to the start window, so an offer brings the player there by itself; after false the caller has
 * to do it.
 */
#include "match3/session/offers/SituationalOfferService.h"

#include "data/AdvantageTypeHandler.h"
#include "data/config/DataHolder.h"
#include "engine/level/BlockEntities.h"
#include "platform/core/Numbers.h"
#include "platform/core/QLog/LogManager.h"
#include "toolkit/audio/EnvironmentSoundController.h"

namespace Tallow {

const SituationalOffersConfig& SituationalOfferService::Config() {
    // Loaded at first use and then kept, so the returned reference stays valid as long as the
    // service does.
    if (!_paymentConfig) _paymentConfig = DataHolder::Instance().TryGetData<PaymentConfig>();
    if (!_paymentConfig) throw NotFoundError("Payment config not found");
    return _paymentConfig->SitutionalOffers;
}

bool SituationalOfferService::ProcessSituationalOffer(int level) {
    const bool isEvent = Progression->Scope() == GameScope::CookingEvent;
    // Level 7 gives level_00007, or cooking_event_level_00007 in the event.
    const std::string key = Format("{0}_{1:00000}", isEvent ? "cooking_event_level" : "level", level);
    const std::string* blockEntity = LevelProvider->BlockEntities.TryGet(key);
    if (!blockEntity) {
        Log().Info("block entities from level " + key + " not found.");
        return false;
    }
    // Whatever is wrong with an offer, the player must get his next try.
    bool isOffered = false;
    // An exception inside leaves isOffered false, so a missing config or a malformed entity counts
    // as no offer, and the due attempt does not move.
    Guarded("The offer of a level", [&] { isOffered = Offer(*blockEntity); });
    if (!isOffered) return false;
    CalculateConditionals();
    UserData->SaveData(UserDataContainer::OnlyChanged);
    return true;
}

bool SituationalOfferService::Offer(const std::string& blockEntity) {
    using namespace QuillEngine::BlockEntities;
    // The first part names the family; bonuses and advantages need a number as the second. Without
    // it at(1) throws, which ends as no offer.
    const std::vector<std::string> parts = Split(blockEntity, '_');
    const std::string family = parts.empty() ? None : parts[0];
    const auto goOn = Bind(this, &SituationalOfferService::OpenStartGameWindow);

    if (family == TwoBombs) return OfferBooster(PackageType::TwoBombs);
    if (family == Rainbow) return OfferBooster(PackageType::Rainbow);
    if (family == RainbowDynamite) return OfferBooster(PackageType::RainbowAndDynamite);
    if (family == Bonus) return BonusOffers->Handle({ParseInt(parts.at(1)), goOn});
    if (family != Advantage) return false;
    const auto advantage = QuillEngine::AdvantageType(ParseInt(parts.at(1)));
    return AdvantageOffers->Handle({AdvantageTypeHandler::ToBuildingType(advantage), Config(), goOn});
}

bool SituationalOfferService::OfferBooster(PackageType type) {
    return BoosterOffers->Handle({type, Config().GetBoosterOfferIdFromContentType(type),
                                  Bind(this, &SituationalOfferService::BuyBoostersOffer)});
}

// With a RecommendedAttempt of 3, an offer chosen at attempt 4 is due at 7. At attempt 5 the
// latest sensible value is 8, so 7 stays. If the attempts restart at 0, that value is 3, and 7 is
// brought down to 3.
void SituationalOfferService::CalculateValues() {
    UserData->offers.CountShowPurchased = 0;
    // The kitchen begins anew with each event, and the attempts with it.
    if (IsCanRecalculateValues() || OfferAttempt(UserData->generalData, *Progression) > NextOfferAttempt())
        CalculateConditionals();
}

int SituationalOfferService::NextOfferAttempt() {
    return LimitedSum(Progression->GetLastLevelAttempts(), Config().RecommendedAttempt);
}

void SituationalOfferService::SetOfferAttempt(int attempt) {
    OfferAttempt(UserData->generalData, *Progression) = attempt;
    // The write goes through a plain reference, so the section has to be told of the change by
    // hand. Saving is left to the caller.
    UserData->generalData.Invalidate();
}

void SituationalOfferService::BuyBoostersOffer(int offerId) {
    Log().Info(Format("BuyBoostersOffer offerId: {0}", offerId));
    const SituationBoosterOffer& offer = Config().GetBoosterOfferById(offerId);
    const auto [type, count] = offer.Content;
    const std::string name = EnumName(type);
    // The sale window has already closed, so both ways out open the start window: with no package
    // if the gold was not spent, otherwise with the one just bought.
    if (!Profile->SpendGold(offer.Price, name)) return OpenStartGameWindow();
    EnvironmentSoundController::AudioRequest<PlayEffectCommand>(AudioClipNames::CoinsSpendSound);

    UserData->boostersData.AddPackage(int(type), count, 0);
    AnalyticsData& counters = UserData->analyticsData;
    // Counts purchases, not packages: an offer of three adds one.
    counters.SetBoosterPurchaseCounter(counters.BoosterPurchaseCounter() + 1);
    UserData->SaveData(UserDataContainer::OnlyChanged);

    Analytics->LogBoosterPurchaseEvent(type, "offer");
    Analytics->LogBoosterReceivedEvent("offer", name, std::to_string(offer.Price), count);
    Analytics->LogSituationalPurchaseEvent("booster", name, false);
    Synchronization->StartSynchronization();
    StartGameWindow->Execute(int(type), int(type), true);
}

} // namespace Tallow
