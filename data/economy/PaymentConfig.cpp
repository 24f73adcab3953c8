/*
 * Answers look-ups in the shop configuration by searching its lists from the front. Find gives a
 * pointer or null, and Require turns null into a NotFoundError. The pointers and references lead
 * into the configuration's own vectors, so they are good only while those live unchanged.
 */
#include "data/economy/PaymentConfig.h"

#include "platform/core/QLog/LogManager.h"

namespace Tallow {
namespace {

/// The first item whose field has that value, or none.
template <class Item, class Field, class Value>
const Item* Find(const std::vector<Item>& items, Field Item::* field, const Value& value) {
    // The member pointer lets one search serve any field. The value has a type of its own, so a
    // string_view is compared with a string field without a copy.
    auto found =
        std::find_if(items.begin(), items.end(), [&](const Item& item) { return item.*field == value; });
    return found == items.end() ? nullptr : &*found;
}

template <class Item>
const Item& Require(const Item* item, std::string_view error) {
    // The text is often a view of a temporary that ends with the caller's expression, so the
    // exception takes a copy. Callers build it even when the item is found.
    if (!item) throw NotFoundError(std::string(error));
    return *item;
}

int OfferPriceOf(const std::vector<BonusOfferPrice>& prices, BuildingType type) {
    // A configured price may be 0 as well, so the result alone doesn't tell a missing entry; the
    // log does.
    if (const auto* found = Find(prices, &BonusOfferPrice::Type, type)) return found->Price;
    Log().Error(Format("price from bonus {0} not found", EnumName(type)));
    return 0;
}

} // namespace

const SituationBoosterOffer& SituationalOffersConfig::GetBoosterOfferById(int id) const {
    return Require(Find(BoosterOffers, &SituationBoosterOffer::Id, id),
                   Format("Not found offer by id : {0}", id));
}

const SituationBoosterOffer& SituationalOffersConfig::GetBoosterOfferBuyContentType(PackageType type) const {
    // The type lies one level deeper, in the offer's content, where the member pointer of Find
    // can't reach.
    for (const SituationBoosterOffer& offer : BoosterOffers)
        if (offer.Content.Type == type) return offer;
    throw NotFoundError(Format("not found offer from content {0}", EnumName(type)));
}

int SituationalOffersConfig::GetBonusOfferPrice(BuildingType type) const {
    return OfferPriceOf(BonusOfferPrices, type);
}

int SituationalOffersConfig::GetAdvantageOfferPrice(BuildingType type) const {
    return OfferPriceOf(AdvantageOfferPrices, type);
}

int Package::GetContentCountFromType(ContentType type) const {
    // Stops at the first match: with gold items of 100 and 50 this gives 100, while
    // PaymentConfig::ContentCount gives 150.
    const PackageContent* item = Find(Content, &PackageContent::Type, type);
    return item ? item->Count : 0;
}

const Package* PaymentConfig::GetPackage(std::string_view productId) const {
    return Find(Packages, &Package::BundleId, productId);
}

const Package& PaymentConfig::GetPackageByBundleId(std::string_view productId) const {
    return Require(GetPackage(productId), Format("not found config from package : {0}", productId));
}

const Package& PaymentConfig::GetPackageById(int id) const {
    return Require(Find(Packages, &Package::Id, id), Format("not found config from package : {0}", id));
}

std::vector<const Package*> PaymentConfig::GetPackages(const std::vector<int>& ids) const {
    std::vector<const Package*> packages;
    // Goes through the packages and not the ids: for ids 3, 1, 3 and packages 1, 2, 3 the result
    // is 1, 3. An id given twice adds its package once, and an unknown one is left out without an
    // error.
    for (const Package& package : Packages)
        if (std::count(ids.begin(), ids.end(), package.Id)) packages.push_back(&package);
    return packages;
}

int PaymentConfig::ContentCount(std::string_view productId, ContentType type) const {
    // An unknown product throws, so a 0 from here means that the package exists and holds nothing
    // of that type.
    const Package& package =
        Require(GetPackage(productId), Format("Package {0} not found in config", productId));
    int count = 0;
    for (const PackageContent& item : package.Content)
        if (item.Type == type) count += item.Count;
    return count;
}

const OfferConfig& PaymentConfig::GetOfferConfigById(int id) const {
    return Require(Find(OfferConfigs, &OfferConfig::Id, id),
                   Format("Offer config from id : {0} not found", id));
}

const OfferConfig& PaymentConfig::GetOfferBuyProductId(std::string_view productId) const {
    const Package* package = GetPackage(productId);
    // An unknown product and a package that no offer sells end in the same error. The null check
    // keeps the package from being read when there is none.
    return Require(package ? Find(OfferConfigs, &OfferConfig::PackageId, package->Id) : nullptr,
                   Format("Not found offer config from product : {0}", productId));
}

const SituationBoosterOffer& PaymentConfig::GetBoosterOfferBuyId(int id) const {
    return Require(Find(SitutionalOffers.BoosterOffers, &SituationBoosterOffer::Id, id),
                   Format("not found booster offer by Id : {0}", id));
}

const Package& PaymentConfig::GetOfferPackageFromId(int offerId) const {
    const OfferConfig& offer = Require(Find(OfferConfigs, &OfferConfig::Id, offerId),
                                       Format("not found offer config by id : {0}", offerId));
    // The second step can fail on its own, if the offer names a package that isn't configured; the
    // error then names the package id and not the offer's.
    return GetPackageById(offer.PackageId);
}

const BuyBonusConfig& PaymentConfig::GetDataFromBonus(BonusType type) const {
    return Require(Find(PaymentBonuses, &BuyBonusConfig::Type, type),
                   Format("Missing payment config from {0}", EnumName(type)));
}

const CurrencyCodeConfig& PaymentConfig::GetCurrencyCodeData(CurrencyType type) const {
    // Default needs an entry too: GetCurrencyValue turns unknown codes into it, and without the
    // entry they would throw here.
    return Require(Find(CurrencyCodes, &CurrencyCodeConfig::Type, type),
                   Format("Missing currency config from {0}", EnumName(type)));
}

} // namespace Tallow
