/*
 * Builds the running offers and the data that their windows open with. `Create` picks a class by
 * the configured type, injects its dependencies and then logs its data; `GetOfferData` asks the
 * payment service anew on each call and keeps nothing. An offer therefore has to come from
 * `Create`, or be built up likewise, before its data is asked for.
 */
#include "economy/offers/Offers.h"

namespace Tallow {

OfferWindowModelData AbstractOffer::GetOfferData(std::string headerKey) const {
    const PaymentConfig& shop = Payments->PaymentConfig();
    const Package& package = shop.GetPackageById(Config().PackageId);
    OfferDependedData depended;
    // -1 stands for no other offer; price and sale then stay 0.
    if (const int other = Config().DependedOfferId; other != -1)
        depended = {Payments->GetPriceQuantity(shop.GetBundleIdFromOffer(other)),
                    shop.GetOfferConfigById(other).Sale};
    std::vector<float> oldPrices;
    for (const std::string& product : Config().DependedPackages)
        oldPrices.push_back(Payments->GetPriceQuantity(product));
    return {.EndTime = FinishTime(),
            .OfferId = Id(),
            .OfferContent = Contents->Of(package),
            .Price = Payments->GetPriceQuantity(package.BundleId),
            .CurrencyCode = Payments->GetCurrencyCode(package.BundleId),
            .Sale = Config().Sale,
            .DependedData = depended,
            .OldPrices = std::move(oldPrices),
            .HeaderKey = std::move(headerKey)};
}

static std::shared_ptr<AbstractOffer> OfferOfItsKind(const OfferCreateParam& data) {
    switch (data.Config.Type) {
    case OfferType::StartBundle: return std::make_shared<StartBundleOffer>(data);
    case OfferType::OneTimeStartBundle: return std::make_shared<OneTimeStartBundle>(data);
    case OfferType::DateTimeOffer: return std::make_shared<DateTimeOfferBundle>(data);
    // These kinds share the plain `AbstractOffer`, so showing their window returns at once.
    case OfferType::FirstPurchase:
    case OfferType::SingleEntry:
    case OfferType::Situational:
    case OfferType::SituationalProcedure:
    case OfferType::OneTimeOffer: return std::make_shared<AbstractOffer>(data);
    }
    throw NotFoundError(Format("Not found inplementation from offer type : {0}", EnumName(data.Config.Type)));
}

std::shared_ptr<AbstractOffer> OfferFactory::Create(const OfferCreateParam& data) {
    const auto offer = OfferOfItsKind(data);
    // Has to come before the log line, since `GetOfferData` reaches through the injected
    // `Payments` and `Contents`.
    DIContainerShell::BuildUp(*offer);
    Guarded("Telling of an offer",
            [&] { Log().Info("BuildOfferData data: " + ToJson(offer->GetOfferData())); });
    return offer;
}

} // namespace Tallow
