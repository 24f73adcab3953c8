/*
 * Checks the built-in data for consistency: the fixture loads the configs without downloaded
 * packs, and the tests compare records that refer to one another, such as levels, buildings,
 * workers, texts and shop packages. Loops go by the enums or by the data itself, so a new entry is
 * checked without a change here. EXPECT lets a loop go on to the next fault, while ASSERT stands
 * where the following lines need the value. CollectKeys gathers text keys to look up in English,
 * and Bargain puts packages on one scale for the shop tests.
 */
#include "data/config/DataHolder.h"
#include "data/config/EncryptedResourceProvider.h"
#include "data/config/LocalizationsLoader.h"
#include "data/config/packs/AchievementsConfig.h"
#include "data/config/packs/AmuletPricesConfig.h"
#include "data/config/packs/AmuletTextsConfig.h"
#include "data/config/packs/BuildingViewData.h"
#include "data/config/packs/DailyBonusConfig.h"
#include "data/config/packs/DaysData.h"
#include "data/config/packs/DecorationAwardTexts.h"
#include "data/config/packs/FinalBlastData.h"
#include "data/config/packs/HelpSystemConfig.h"
#include "data/config/packs/HomeData.h"
#include "data/config/packs/LevelAwardData.h"
#include "data/config/packs/LockersDialoguesData.h"
#include "data/config/packs/NewDayDialoguesData.h"
#include "data/config/packs/ObjectsData.h"
#include "data/config/packs/ReplacerData.h"
#include "data/config/packs/StartBundleMapData.h"
#include "data/config/packs/StartLevelPackagesData.h"
#include "data/config/packs/SupportBuildingsModificatorsConfig.h"
#include "data/config/packs/TooltipKeysConfig.h"
#include "data/config/packs/TreasureConfig.h"
#include "data/config/packs/TutorialsData.h"
#include "data/config/packs/UnlockingBonusesConfig.h"
#include "data/config/packs/WorkerPricesConfig.h"
#include "data/config/packs/WorkerTextsData.h"
#include "data/config/packs/WorkerTimesData.h"
#include "data/config/settings/AchievementProgressBarSettings.h"
#include "data/config/settings/BonusMoveSetting.h"
#include "data/config/settings/BoxAnimationSettings.h"
#include "data/config/settings/CameraMoveSettings.h"
#include "data/config/settings/CashVaultTooltipSettings.h"
#include "data/config/settings/CoinAnimationSettings.h"
#include "data/config/settings/DecorationFlashSettings.h"
#include "data/config/settings/ExtraCoinAnimationSettings.h"
#include "data/config/settings/LevelRewardSettings.h"
#include "data/config/settings/MoveOfferIconSetting.h"
#include "data/config/settings/SkippedLevelEventsSettings.h"
#include "data/config/settings/StarsMoveSettings.h"
#include "data/config/settings/WellDoneScreenSettings.h"
#include "data/economy/PackageContent.h"
#include "data/economy/PaymentConfig.h"
#include "data/resources/DaysDataContainer.h"
#include "data/state/UserDataContainer.h"
#include "data/story/BuildingSavesDataGetter.h"
#include "data/story/DataFields.h"
#include "data/story/ParserManager.h"
#include "data/story/SavesManager.h"
#include "engine/QuillConfig.h"
#include "platform/core/FromAsset.h"
#include "tests/framework/LogLines.h"

#include <gmock/gmock.h>

using namespace Tallow;
using testing::AnyOf;
using testing::Contains;
using testing::HasSubstr;

namespace {

// The tests that go level by level check 1 to this one, inclusive.
constexpr int LastLevel = 100;

/// The data as designers wrote it: whatever is wrong with it is listed in one run.
class GameDataTest : public testing::Test {
protected:
    // The order matters. Reset removes downloads that would hide the built-in files, and Take
    // discards older log lines, so that the log afterwards holds what this load wrote. The guard
    // strict lives until the end of the constructor and so covers LoadConfigs, but not what a test
    // reads later.
    GameDataTest() {
        EncryptedResourceProvider::Instance().Reset();
        LogLines::Take();
        StrictJson strict;
        DataHolder::Instance().LoadConfigs();
    }
    template <class T>
    static const T& Get() {
        // The registry must have the record, as the pointer isn't checked. The reference counts on
        // the registry to keep it, which holds because no test of this class loads the configs
        // again.
        return *DataHolder::Instance().TryGetData<T>();
    }
};

TEST_F(GameDataTest, AStartLogsNoWarning) {
    // These are the lines from the load in the constructor, as nothing else has run since.
    for (const std::string& line : LogLines::Take())
        EXPECT_FALSE(line.starts_with("WARN") || line.starts_with("ERROR")) << line;
}

TEST_F(GameDataTest, EveryLevelHasItsEvents) {
    const auto& levels = Get<LevelEventsConfig>();
    for (int level = 1; level <= LastLevel; ++level) {
        // The keys are level numbers written as text without leading zeros, such as "7".
        const auto* events = levels.TryGet(std::to_string(level));
        ASSERT_TRUE(events) << level;
        // Matches a list in which at least one event has the given type, wherever it stands.
        auto has = [&](LevelEventType type) { return Contains(testing::Field(&LevelEventData::Type, type)); };
        EXPECT_THAT(*events, has(LevelEventType::OnLevelOpened)) << level;
        EXPECT_THAT(*events, has(LevelEventType::LevelDetails)) << level;
        // The result is dropped: the call is made for its log. Data that can't be read leaves a
        // line with "Exception", which the check after the loop finds.
        for (const LevelEventData& event : *events) ParserManager::DeserializeData(event.Data, event.Type);
    }
    EXPECT_EQ(levels.at("1").back().Type, LevelEventType::OpenM3) << "else the play button never shows";
    EXPECT_THAT(LogLines::Take(), testing::Not(Contains(HasSubstr("Exception"))))
        << "a data string that can't be read";
}

TEST_F(GameDataTest, EveryLevelsBuildingHasItsBonusAndItsSupport) {
    std::map<int, BuildingType> buildings;
    for (const auto& [level, events] : Get<LevelEventsConfig>())
        for (const LevelEventData& event : events)
            if (event.Type == LevelEventType::OnLevelOpened)
                buildings[ParseInt(level)] = DataFields(event.Data).Enum<BuildingType>(1);
    // A level without an entry would get the enum's zero value from operator[], so a missing one
    // fails here unless that value is the expected one.
    EXPECT_EQ(buildings[1], BuildingType::Gardenbed);
    for (auto [level, building] : buildings)
        EXPECT_TRUE(BonusDataHelper::IsHaveBuildingBonus(building)) << level;

    const auto& objects = Get<ObjectsData>().data;
    for (BuildingType building : EnumValues<BuildingType>()) {
        if (!BonusDataHelper::IsHaveBuildingBonus(building)) continue;
        // Looks the relation up backwards: the supporting object names the building that it helps.
        // Its own name is then the key to the modificators.
        auto support = std::ranges::find(objects, building, &ObjectData::SupportFor);
        ASSERT_NE(support, objects.end()) << EnumName(building);
        // at throws for a missing key, so a support that isn't listed ends the test, while one
        // with an empty list only fails the check.
        EXPECT_FALSE(Get<SupportBuildingsModificatorsConfig>().at(EnumName(support->Name)).empty());
        int unlocked = Get<UnlockingBonusesConfig>().at(building);
        // A bonus unlocked at level 40, for example, belongs to the building in which level 40 is
        // opened. Level 1 and anything above LastLevel are left out of this comparison.
        if (unlocked > 1 && unlocked <= LastLevel) {
            EXPECT_EQ(buildings[unlocked], building) << unlocked;
        }
    }
}

TEST_F(GameDataTest, TheBoardHasWhatItNeeds) {
    EXPECT_EQ(Get<QuillEngine::QuillSettings>().Cols, 12);
    EXPECT_EQ(Get<QuillEngine::QuillSettings>().Rows, 9);
    EXPECT_GE(Get<FinalBlastData>().MoveToBoosterRatio, 1);
    // A new cell type fails here until Default has an entry for it.
    for (CellType cell : EnumValues<CellType>())
        EXPECT_TRUE(Get<CellViewReplacerData>().Default.contains(cell)) << EnumName(cell);
}

TEST_F(GameDataTest, EveryMapLiesInTheFolderOfItsDay) {
    auto days = DaysDataContainer::Instance();
    // The ranges must be set up before GetRange is asked for one.
    days->Init();
    for (const auto& map :
         std::filesystem::recursive_directory_iterator(Files::AssetFolders().back() / "levels")) {
        std::string name = map.path().stem();
        if (map.path().extension() != ".level" || !name.starts_with("level_")) continue;
        // The name is cut after "level_": level_00112 gives 112, and its folder must bear the name
        // of the range that contains 112.
        EXPECT_EQ(map.path().parent_path().filename(), days->GetRange(ParseInt(name.substr(6)))) << name;
    }
}

TEST_F(GameDataTest, WhatIsUnderConstructionIsFinishedAndAnnounced) {
    auto announced = FromAsset<LevelRewardSettings>("Settings/LevelRewardSettings.json");
    for (int level = 1; level <= LastLevel; ++level) {
        auto work = BuildingSavesDataGetter().GetFromLevel(level);
        // Compares both ways: construction without an announcement fails, and so does an
        // announcement for a level where nothing is being built.
        EXPECT_EQ(work != nullptr, announced.GetTypeFromLevel(level) != SpecialContainerType::None) << level;
        if (!work) continue;
        EXPECT_NE(work->Type, BuildingType::None) << level;
        // The work must end at a later level than the one at which it is seen.
        EXPECT_GT(work->ToLevel, level);
    }
}

/// Collects the keys of texts from a pack: what stands in members of these names.
void CollectKeys(const JsonValue& json, const std::set<std::string_view>& members,
                 std::set<std::string>& keys) {
    // An array passes its items on without the name it stands under, so strings directly in a list
    // are not collected, even if the list's own name is in members.
    if (json.is_array())
        for (const JsonValue& item : json.get_array()) CollectKeys(item, members, keys);
    if (!json.is_object()) return;
    for (const auto& [name, item] : json.get_object()) {
        // Looks at each member and then goes down into it, so depth doesn't matter. With "Data" in
        // members, {"Data": "a", "Steps": [{"Data": "b"}]} gives a and b.
        if (item.is_string() && members.contains(name)) keys.insert(std::string(item.get_string()));
        CollectKeys(item, members, keys);
    }
}

template <class T>
void CollectKeys(const T& config, const std::set<std::string_view>& members, std::set<std::string>& keys) {
    // The record goes through JSON, so the names in members are those of the written form. The
    // call then picks the overload for JsonValue and not this template again.
    CollectKeys(WriteJson(config), members, keys);
}

void CollectKeys(const LevelEventData& event, std::set<std::string>& keys) {
    // What a text is depends on the kind of event, so the data is read into its own type and the
    // casts below pick out the ones that carry texts. If there is no data, the casts give null and
    // add nothing.
    auto data = ParserManager::DeserializeData(event.Data, event.Type);
    // One string may hold several keys: "a,b" adds a and b.
    auto add = [&](const std::string& list) {
        for (const std::string& key : Split(list, ',')) keys.insert(key);
    };
    // For an image the message is no key to a text, so it would be reported as missing.
    if (auto* dialogue = dynamic_cast<DialogueLevelEventData*>(data.get());
        dialogue && dialogue->DialogueType != DialogueType::Image)
        add(dialogue->Message);
    if (auto* area = dynamic_cast<UnlockAreaData*>(data.get()); area && area->WithDialogue)
        add(area->DialogueData);
    if (auto* lines = dynamic_cast<SetMainCharacterDialoguesData*>(data.get()))
        for (const Dialogue& line : lines->DialogueData) add(line.Data);
    // For other types the description isn't looked up here.
    if (event.Type == LevelEventType::Decoration || event.Type == LevelEventType::Present)
        add(event.Description);
}

TEST_F(GameDataTest, EveryTextIsWritten) {
    std::set<std::string> keys;
    for (const auto& [level, events] : Get<LevelEventsConfig>())
        for (const LevelEventData& event : events) CollectKeys(event, keys);
    CollectKeys(Get<TutorialsData>(), {"DialogTextKey"}, keys);
    CollectKeys(Get<WorkerTextsData>(), {"Data"}, keys);
    CollectKeys(Get<AmuletTextsConfig>(), {"Data", "Description"}, keys);
    CollectKeys(Get<NewDayDialoguesData>(), {"Data"}, keys);
    CollectKeys(Get<DailyBonusConfig>(), {"Data"}, keys);
    CollectKeys(Get<TreasureConfig>(), {"Data"}, keys);
    CollectKeys(Get<StartBundleMapData>(), {"Data"}, keys);
    CollectKeys(Get<HelpSystemConfig>(), {"TopicNameKey"}, keys);
    CollectKeys(Get<AchievementsConfig>(), {"Title", "Description"}, keys);
    CollectKeys(Get<PaymentConfig>(), {"Name"}, keys);
    // From here on the keys are items of lists or values of maps. They have no member name to
    // search for, so they are added by hand.
    for (const auto& [worker, texts] : Get<WorkerTextsData>().AppearTexts)
        keys.insert(texts.begin(), texts.end());
    for (const auto& [building, key] : Get<LockersDialoguesData>().ShowLockerDialogues) keys.insert(key);
    for (const auto& [tooltip, texts] : Get<TooltipKeysConfig>())
        for (const auto& [place, key] : texts) keys.insert(key);
    for (const std::string& key : Get<DecorationAwardTexts>().EndTexts) keys.insert(key);
    keys.erase("");

    auto languages = LocalizationsLoader().Load();
    ASSERT_EQ(languages.size(), 6u);
    // Only the first table, English, is checked: a language that lacks a text falls back on it.
    for (const std::string& key : keys) EXPECT_TRUE(languages[0].contains(key)) << key;
}

TEST_F(GameDataTest, BuildingsAndWorkersAreComplete) {
    std::map<BuildingType, int> buildings;
    // Counts the entries by name, so that both a missing building, with 0, and a duplicate, with
    // 2, differ from the expected 1.
    for (const ObjectData& building : Get<ObjectsData>().data) ++buildings[building.Name];
    for (BuildingType type : EnumValues<BuildingType>()) {
        EXPECT_EQ(buildings[type], type == BuildingType::None ? 0 : 1) << EnumName(type);
        auto colours = DataHolder::Instance().TryGetData<BuildingViewData>(type);
        // The colours are used next, so a missing record has to end the test here.
        ASSERT_TRUE(colours);
        EXPECT_EQ(colours->Views.size(), 7u) << EnumName(type) << " needs a sprite for each colour";
    }
    const auto& texts = Get<WorkerTextsData>();
    const auto& times = Get<WorkerTimesData>();
    // The price list decides which workers there are: one with a price needs its times and its
    // texts as well.
    for (const auto& [worker, price] : Get<WorkerPricesConfig>()) {
        EXPECT_TRUE(times.Times.contains(worker) && times.FreeTimes.contains(worker)) << worker;
        EXPECT_TRUE(texts.StartWorkingTexts.contains(worker) && texts.WaitingTexts.contains(worker))
            << worker;
        ASSERT_TRUE(texts.AppearTexts.contains(worker)) << worker;
        EXPECT_FALSE(texts.AppearTexts.at(worker).empty()) << worker;
    }
    const auto& days = Get<DaysData>().data;
    EXPECT_EQ(Get<NewDayDialoguesData>().Datas.size(), days.size() - 1); // the last begins no day
    for (const DayData& day : days) EXPECT_FALSE(day.Award.empty()) << day.Level;
    // Two days at the same level would still pass, as is_sorted only objects to a step down.
    EXPECT_TRUE(std::ranges::is_sorted(days, {}, &DayData::Level));
    EXPECT_TRUE(std::ranges::is_sorted(Get<HomeData>().data));
}

TEST_F(GameDataTest, TheShopHoldsTogether) {
    const auto& shop = Get<PaymentConfig>();
    std::set<int> ids;
    std::set<std::string> products;
    for (const Package& package : shop.Packages) {
        // insert reports false for a value that is already there, so a repeated id or a repeated
        // product fails. After a repeated id the product isn't entered any more.
        EXPECT_TRUE(ids.insert(package.Id).second && products.insert(package.BundleId).second) << package.Id;
        EXPECT_GT(package.Price, 0) << package.Id;
    }
    EXPECT_EQ(shop.GetPackages(shop.DefaultBank).size(), 6u);
    EXPECT_EQ(shop.GetPackages(shop.BigBankItems).size(), 6u);
    for (const OfferConfig& offer : shop.OfferConfigs)
        EXPECT_NO_THROW(shop.GetOfferPackageFromId(offer.Id)) << offer.Id;
    for (const OfferTriggerConfig& trigger : shop.TriggerConfigs)
        EXPECT_TRUE(trigger.TriggeredOfferId == -1 || shop.GetOfferConfigById(trigger.TriggeredOfferId).Id)
            << trigger.Id;
    for (BonusType bonus : EnumValues<BonusType>()) EXPECT_GT(shop.GetDataFromBonus(bonus).Price, 0);
    for (CurrencyType currency : EnumValues<CurrencyType>())
        EXPECT_NO_THROW(shop.GetCurrencyCodeData(currency));
    EXPECT_FALSE(shop.PurchasedMoves.ContentSteps.empty());
    for (PackageType type : EnumValues<PackageType>()) {
        // The list is indexed by the enum's value, so the entry at place 2 must be of type 2: a
        // changed order in the file would hand out the wrong package.
        EXPECT_EQ(Get<StartLevelPackagesData>().data.at(size_t(type)).PackageType, type);
        // Bargain takes the value of a booster from these offers; one without an offer would count
        // as worth nothing.
        EXPECT_THAT(shop.SitutionalOffers.BoosterOffers,
                    Contains(testing::Truly([&](const auto& offer) { return offer.Content.Type == type; })));
    }
}

/// What a package would cost in gold, for each dollar. Unlimited lives are thrown in.
float Bargain(const PaymentConfig& shop, const Package& package) {
    // Adds up what the contents cost when bought singly. For example, 1000 gold and 2 bonuses,
    // sold 3 for 900, come to 1000 + 2 * 900 / 3 = 1600 gold; at a price of 4 that is 400 gold for
    // a dollar.
    float gold = 0;
    for (const PackageContent& item : package.Content) {
        if (item.Type == ContentType::Gold) gold += float(item.Count);
        if (item.Type == ContentType::Bonus) {
            // Id has a meaning only together with Type: here it is a BonusType, for a booster it
            // is compared with the type in the offer.
            const BuyBonusConfig& sold = shop.GetDataFromBonus(BonusType(item.Id));
            // Divides as float, as the share of a bundle is seldom a whole number of gold.
            gold += float(item.Count * sold.Price) / float(sold.Content.Count);
        }
        for (const SituationBoosterOffer& sold : shop.SitutionalOffers.BoosterOffers)
            if (item.Type == ContentType::Booster && int(sold.Content.Type) == item.Id)
                gold += float(item.Count * sold.Price) / float(sold.Content.Count);
    }
    // Needs a price above 0, which TheShopHoldsTogether demands of the packages.
    return gold / package.Price;
}

TEST_F(GameDataTest, TheShopTellsTheTruth) {
    const auto& shop = Get<PaymentConfig>();
    auto bargain = [&](const Package* package) { return Bargain(shop, *package); };
    std::vector<const Package*> bank;
    for (auto [ids, line] : {std::pair(shop.DefaultBank, "pack"), {shop.BigBankItems, "superpack"}}) {
        auto packages = shop.GetPackages(ids);
        for (size_t i = 0; i < packages.size(); ++i) {
            // Products are numbered from 1 in the order of the bank, so the first ends in pack1
            // and the second in pack2. Within a line a later pack may not give less gold for a
            // dollar than the one before it.
            EXPECT_EQ(packages[i]->BundleId, Format("kvo.tallowmere.{0}{1}", line, i + 1));
            if (i > 0)
                EXPECT_GE(bargain(packages[i]), bargain(packages[i - 1]))
                    << "in gold for a dollar, " << packages[i]->BundleId
                    << " is a worse buy than the pack before";
        }
        bank.insert(bank.end(), packages.begin(), packages.end());
    }
    // Both lines compete for the one best buy. If two are equal, max takes the first, and that one
    // must bear the mark.
    const Package& best = *std::ranges::max(bank, {}, bargain);
    EXPECT_TRUE(best.bestValue) << best.BundleId << " is, with " << bargain(&best) << " gold for a dollar";

    for (const DiscountId& discount : shop.FirstDiscountBankItems) {
        const Package &cheap = shop.GetPackageById(discount.PackageId),
                      &usual = shop.GetPackageById(discount.DependedPackageId);
        EXPECT_EQ(ToJson(cheap.Content), ToJson(usual.Content)) << cheap.Id;
        // A discount of 40 fits a price of 2.99 against the usual 4.99: 100 * (1 - 2.99 / 4.99) is
        // about 40.1. The tolerance of 1 leaves room for prices that end in 99 cents.
        EXPECT_NEAR(100 * (1 - cheap.Price / usual.Price), discount.DiscountValue, 1) << cheap.Id;
    }
    for (const OfferConfig& offer : shop.OfferConfigs) {
        // At the old price a dollar buys less by the share of the sale: 500 gold for a dollar with
        // a sale of 60 means 500 * 40 / 100 = 200 before. If that is below the first pack of the
        // default bank, nobody would have paid the old price.
        float atOldPrice = bargain(&shop.GetOfferPackageFromId(offer.Id)) * float(100 - offer.Sale) / 100;
        EXPECT_GE(atOldPrice, bargain(bank.front()))
            << "the old price of offer " << offer.Id << " is made up";
    }
}

/// All prices hang on that reward.
TEST_F(GameDataTest, PricesFitWhatAWonLevelBrings) {
    constexpr int SpecialChips = 12; // in a final blast, on average
    const auto& award = Get<LevelAwardData>();
    // The average reward plus the gold from the final blast. With counts from 40 to 60 and a ratio
    // of 2 a win brings 50 + 12 * 2 = 74 gold.
    const float win =
        float(award.MinCount + award.MaxCount) / 2 + float(SpecialChips * award.ExplosionToGoldRatio);
    // Measures a price in won levels, so the limits stay the same when the reward changes. If a
    // win brings 100 gold, a refill for 400 takes 4 wins and lies within 3 to 4.5, while one for
    // 500 does not.
    const auto expectWins = [&](const std::string& name, int price, float least, float most) {
        const float wins = float(price) / win;
        EXPECT_TRUE(least <= wins && wins <= most)
            << name << " costs " << price << " gold, " << wins << " wins at " << win << "; wanted are "
            << least << " to " << most;
    };
    const auto& shop = Get<PaymentConfig>();
    for (const auto& step : shop.PurchasedMoves.ContentSteps)
        expectWins("a step of more moves", step.Price, 2, 6);
    expectWins("a refill of all lives", shop.RefillLivesPrice, 3, 4.5f);
    for (BonusType bonus : EnumValues<BonusType>())
        expectWins(EnumName(bonus), shop.GetDataFromBonus(bonus).Price, 2, 5);
    for (const auto& [worker, price] : Get<WorkerPricesConfig>())
        if (worker.ends_with("_Support")) expectWins(worker, price.TemporalPrice, 3, 5);
    for (const auto& [amulet, price] : Get<AmuletPricesConfig>())
        expectWins(amulet, price.IternalPrice, 7, 16);
}

TEST_F(GameDataTest, TheSettingsCanBeRead) {
    // These files are read directly and not through the registry. One telling value from each is
    // enough: a comparison with 0 or with an empty text fails if the member was left unset.
    EXPECT_GT(FromAsset<CameraMoveSettings>("Map/CameraMoveSettings.json").Threshold, 0);
    EXPECT_GT(FromAsset<MoveOfferIconSetting>("Settings/MoveIconSettings.json").Duration, 0);
    EXPECT_FALSE(FromAsset<SkippedLevelEventsSettings>("Settings/SkippedLevelEventsSettings.json")
                     .DefaultLevelEventsGroup.empty());
    // A quarter of the way through, the scale must be above 1, so the icon grows beyond its size
    // on the way.
    EXPECT_GT(FromAsset<BonusMoveSetting>("Settings/BonusMoveSetting.json").XScaleCurve(0.25f), 1);
    EXPECT_GT(FromAsset<DailyBonusMoveSetting>("Settings/DailyBonusMoveSetting.json").Duration, 0);
    // The curves must end at exactly 1, or the animation would stop short of its final size or
    // place.
    EXPECT_FLOAT_EQ(FromAsset<BoxAnimationSettings>("Settings/BoxAnimationSettings.json").XScaleCurve(1), 1);
    EXPECT_FLOAT_EQ(FromAsset<CoinAnimationSettings>("Settings/CoinAnimationSettings.json").XMoveCurve(1), 1);
    EXPECT_FLOAT_EQ(
        FromAsset<ExtraCoinAnimationSettings>("Settings/ExtraCoinAnimationSettings.json").YMoveCurve(1), 1);
    EXPECT_GT(
        FromAsset<AchievementProgressBarSettings>("Settings/AchievementProgressBarSettings.json").Duration,
        0);
    EXPECT_GT(FromAsset<CashVaultTooltipSettings>("Settings/CashVaultTooltipSettings.json").Count, 0);
    EXPECT_GT(FromAsset<DecorationFlashSettings>("Settings/DecorationFlashSettings.json").FlashSpeed, 0);
    EXPECT_FALSE(FromAsset<StarsMoveSettings>("Settings/StarsMoveSettings.json").StarShowAnimation.empty());
    EXPECT_GT(
        FromAsset<WellDoneScreenSettings>("Settings/WellDoneScreenSettings.json").HideRewardUiAnimationLength,
        0);
}

} // namespace
