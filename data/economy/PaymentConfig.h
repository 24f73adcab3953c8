#pragma once
#include "data/BoardTypes.h"
#include "data/BuildingType.h"
#include "data/economy/PackageContent.h"

namespace Tallow {

enum class StoreProductType { Consumable = 0, NonConsumable = 1, Subscription = 2 };
BOOST_DESCRIBE_ENUM(StoreProductType, Consumable, NonConsumable, Subscription)

/// Something that the store sells.
struct Package {
    int Id = 0;
    std::string Name;
    std::string BundleId; // the store's product id
    float Price = 0;
    StoreProductType Type = StoreProductType::Consumable;
    std::vector<PackageContent> Content;
    std::string Icon;
    bool bestValue = false, mostPopular = false;

    const std::string& CurrentBundleId() const { return BundleId; }
    /// Of the first item of that type, or 0.
    int GetContentCountFromType(ContentType type) const;
};
BOOST_DESCRIBE_STRUCT(Package, (), (Id, Name, BundleId, Price, Type, Content, Icon, bestValue, mostPopular))

enum class DiscountPlateType { Gold = 0, Red = 1, Purple = 2 };
BOOST_DESCRIBE_ENUM(DiscountPlateType, Gold, Red, Purple)

/// A bank item with its first-purchase discount; the old price is that of the package it depends on.
struct DiscountId {
    int PackageId = 0, DependedPackageId = 0, DiscountValue = 0;
    DiscountPlateType Type = DiscountPlateType::Gold;
};
BOOST_DESCRIBE_STRUCT(DiscountId, (), (PackageId, DependedPackageId, DiscountValue, Type))

enum class OfferType {
    StartBundle = 0,
    FirstPurchase = 1,
    SingleEntry = 2,
    Situational = 3,
    SituationalProcedure = 4,
    OneTimeOffer = 5,
    OneTimeStartBundle = 6,
    DateTimeOffer = 7
};
BOOST_DESCRIBE_ENUM(OfferType, StartBundle, FirstPurchase, SingleEntry, Situational, SituationalProcedure,
                    OneTimeOffer, OneTimeStartBundle, DateTimeOffer)

/// A package sold for a limited time.
struct OfferConfig {
    int Id = 0;
    OfferType Type = OfferType::StartBundle;
    int PackageId = 0, Duration = 0; // seconds
    std::string Icon, Sound;
    bool AutoStart = false;
    int Sale = 0; // percent
    bool TimeDependence = false;
    int DependedOfferId = -1; // whose price is shown beside this one
    std::vector<std::string> DependedPackages;
    bool UseOfferViewPanel = false, UpdateBonusPackage = false;
};
BOOST_DESCRIBE_STRUCT(OfferConfig, (),
                      (Id, Type, PackageId, Duration, Icon, Sound, AutoStart, Sale, TimeDependence,
                       DependedOfferId, DependedPackages, UseOfferViewPanel, UpdateBonusPackage))

enum class OfferTriggerType {
    FinishedLevel = 0,
    MapLoading = 1,
    FailLevel = 2,
    CloseBankWithotTransaction = 3,
    OfferExpired = 4,
    RemainderStartBundle = 5,
    FailLevelForce = 6,
    OnePurcased = 7,
    DateTime = 8
};
BOOST_DESCRIBE_ENUM(OfferTriggerType, FinishedLevel, MapLoading, FailLevel, CloseBankWithotTransaction,
                    OfferExpired, RemainderStartBundle, FailLevelForce, OnePurcased, DateTime)

/// What starts an offer.
struct OfferTriggerConfig {
    int Id = 0;
    OfferTriggerType Type = OfferTriggerType::FinishedLevel;
    int TriggeredOfferId = 0;
    std::vector<int> Parametr;
    bool IsForceWindowTrigger = false;
};
BOOST_DESCRIBE_STRUCT(OfferTriggerConfig, (), (Id, Type, TriggeredOfferId, Parametr, IsForceWindowTrigger))

struct SituationalBoosterContent {
    PackageType Type = PackageType::TwoBombs;
    int Count = 0;
};
BOOST_DESCRIBE_STRUCT(SituationalBoosterContent, (), (Type, Count))

struct SituationBoosterOffer {
    int Id = 0;
    std::string Icon, Name;
    int Price = 0;
    SituationalBoosterContent Content;
};
BOOST_DESCRIBE_STRUCT(SituationBoosterOffer, (), (Id, Icon, Name, Price, Content))

struct BonusOfferPrice {
    BuildingType Type = BuildingType::None;
    int Price = 0;
};
BOOST_DESCRIBE_STRUCT(BonusOfferPrice, (), (Type, Price))

/// What a level offers to a player who needs help.
struct SituationalOffersConfig {
    std::vector<SituationBoosterOffer> BoosterOffers;
    int RecommendedAttempt = 0;
    std::vector<BonusOfferPrice> BonusOfferPrices, AdvantageOfferPrices;

    /// An offer that isn't there is an error.
    const SituationBoosterOffer& GetBoosterOfferById(int id) const;
    const SituationBoosterOffer& GetBoosterOfferBuyContentType(PackageType type) const;
    int GetBoosterOfferIdFromContentType(PackageType type) const {
        return GetBoosterOfferBuyContentType(type).Id;
    }
    /// A price that isn't there is 0, with an error in the log.
    int GetBonusOfferPrice(BuildingType type) const;
    int GetAdvantageOfferPrice(BuildingType type) const;
};
BOOST_DESCRIBE_STRUCT(SituationalOffersConfig, (),
                      (BoosterOffers, RecommendedAttempt, BonusOfferPrices, AdvantageOfferPrices))

enum class StepContentType { Moves = 0, Slots = 1 };
BOOST_DESCRIBE_ENUM(StepContentType, Moves, Slots)

struct StepsContent {
    StepContentType Type = StepContentType::Moves;
    int Count = 0;
    Tallow::SlotType SlotType = Tallow::SlotType::Ordinary;
    std::string Image;
};
BOOST_DESCRIBE_STRUCT(StepsContent, (), (Type, Count, SlotType, Image))

/// One step of the help offered when a level is lost; each further step costs more.
struct MovedStep {
    int Price = 0;
    std::vector<StepsContent> Content;
};
BOOST_DESCRIBE_STRUCT(MovedStep, (), (Price, Content))

struct PurchasedMovesConfig {
    std::vector<MovedStep> ContentSteps;

    /// Steps count from 1.
    const MovedStep& GetContent(int step) const { return ContentSteps.at(size_t(step - 1)); }
    bool IsResetSteps(int step) const { return step > int(ContentSteps.size()); }
};
BOOST_DESCRIBE_STRUCT(PurchasedMovesConfig, (), (ContentSteps))

/// A bonus sold for gold.
struct BuyBonusConfig {
    BonusType Type = BonusType::Basket;
    int Price = 0;
    PackageContent Content;
};
BOOST_DESCRIBE_STRUCT(BuyBonusConfig, (), (Type, Price, Content))

enum class CurrencyType {
    Default = 0,
    INR = 1,
    AUD = 2,
    GBP = 3,
    MXN = 4,
    IDR = 5,
    USD = 6,
    EUR = 7,
    RUB = 8
};
BOOST_DESCRIBE_ENUM(CurrencyType, Default, INR, AUD, GBP, MXN, IDR, USD, EUR, RUB)

/// How prices of a currency are written: {0} is the price; for Default {0} is the code and {1} the price.
struct CurrencyCodeConfig {
    CurrencyType Type = CurrencyType::Default;
    std::string Value;
};
BOOST_DESCRIBE_STRUCT(CurrencyCodeConfig, (), (Type, Value))

/// Everything that the game sells. A look-up that finds nothing throws and names what was asked for, unless
/// it returns a pointer; of several matches the first counts.
struct PaymentConfig {
    std::vector<Package> Packages;
    std::vector<int> DefaultBank, BigBankItems;
    std::vector<DiscountId> FirstDiscountBankItems;
    std::vector<OfferConfig> OfferConfigs;
    std::vector<OfferTriggerConfig> TriggerConfigs;
    SituationalOffersConfig SitutionalOffers;
    int RefillLivesPrice = 0, RefillLivesCount = 0;
    PurchasedMovesConfig PurchasedMoves;
    std::vector<BuyBonusConfig> PaymentBonuses;
    std::vector<CurrencyCodeConfig> CurrencyCodes;
    int StartDiscountLevel = 0, DiscountDuration = 0;

    const Package* GetPackage(std::string_view productId) const;
    const Package& GetPackageByBundleId(std::string_view productId) const;
    const Package& GetPackageCurrentByBundleId(std::string_view productId) const {
        return GetPackageByBundleId(productId);
    }
    const Package& GetPackageById(int id) const;
    /// In the order of the configuration, not of the ids.
    std::vector<const Package*> GetPackages(const std::vector<int>& ids) const;
    /// Of all items of that type together.
    int ContentCount(std::string_view productId, ContentType type) const;
    const OfferConfig& GetOfferConfigById(int id) const;
    const OfferConfig& GetOfferBuyProductId(std::string_view productId) const;
    const SituationBoosterOffer& GetBoosterOfferBuyId(int id) const;
    const std::string& GetBundleIdFromOffer(int offerId) const {
        return GetOfferPackageFromId(offerId).BundleId;
    }
    const Package& GetOfferPackageFromId(int offerId) const;
    const BuyBonusConfig& GetDataFromBonus(BonusType type) const;
    const CurrencyCodeConfig& GetCurrencyCodeData(CurrencyType type) const;
};
BOOST_DESCRIBE_STRUCT(PaymentConfig, (),
                      (Packages, DefaultBank, BigBankItems, FirstDiscountBankItems, OfferConfigs,
                       TriggerConfigs, SitutionalOffers, RefillLivesPrice, RefillLivesCount, PurchasedMoves,
                       PaymentBonuses, CurrencyCodes, StartDiscountLevel, DiscountDuration))

} // namespace Tallow
