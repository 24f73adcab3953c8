/*
 * Looks up the sprites that the game's data name. Most configs are written out as JSON and walked
 * from top to bottom, so a test line gives only the names of the members that hold sprites, not
 * the way to them. The views of buildings are read directly from their maps.
 */
#include "data/config/DataHolder.h"
#include "data/config/packs/AchievementsConfig.h"
#include "data/config/packs/BuildingViewData.h"
#include "data/config/packs/DailyBonusConfig.h"
#include "data/config/packs/SpecialRewardConfig.h"
#include "data/config/packs/StartLevelPackagesData.h"
#include "data/config/packs/TreasureConfig.h"
#include "data/config/packs/UpdateLetterConfig.h"
#include "data/economy/PaymentConfig.h"
#include "platform/graphics/Sprite.h"

#include <gtest/gtest.h>

namespace Tallow {
namespace {

/// Every sprite that stands in a member of one of these names.
void ExpectSprites(const JsonValue& json, const std::set<std::string_view>& members) {
    if (json.is_array())
        for (const JsonValue& item : json.get_array()) ExpectSprites(item, members);
    if (!json.is_object()) return;
    // An empty name means no picture and passes. A listed member that isn't a string is walked
    // into like any other: in {"Image": {"Icon": "coin"}} it is coin that gets looked up.
    for (const auto& [name, item] : json.get_object())
        if (item.is_string() && members.contains(name) && !item.get_string().empty())
            EXPECT_TRUE(FindSprite(std::string(item.get_string()))) << name << ": " << item;
        else
            ExpectSprites(item, members);
}

template <class T>
void ExpectSprites(const std::set<std::string_view>& members) {
    // The members are matched by their names in the written JSON, capitals included; a name that
    // doesn't occur there matches nothing.
    ExpectSprites(WriteJson(*DataHolder::Instance().TryGetData<T>()), members);
}

TEST(DataSpritesTest, EveryPictureOfTheGamesDataIsDrawn) {
    ExpectSprites<PaymentConfig>({"Icon", "PackageIcon", "Image"});
    ExpectSprites<StartLevelPackagesData>({"ImageName"});
    ExpectSprites<SpecialRewardConfig>({"BoxIcon", "PackageIcon"});
    ExpectSprites<DailyBonusConfig>({"PackageIcon"});
    ExpectSprites<TreasureConfig>({"PackageIcon"});
    ExpectSprites<UpdateLetterConfig>({"PackageIcon"});
    ExpectSprites<AchievementsConfig>({"IconTemplate", "PackageIcon"});
    // Goes through the whole enumeration, so a new building needs view data of its own.
    for (BuildingType building : EnumValues<BuildingType>()) {
        auto colours = DataHolder::Instance().TryGetData<BuildingViewData>(building);
        for (const auto& [colour, sprite] : colours->Views) EXPECT_TRUE(FindSprite(sprite)) << sprite;
        for (const auto& [level, better] : colours->Replacers)
            EXPECT_TRUE(FindSprite(better.To)) << better.To;
    }
}

} // namespace
} // namespace Tallow
