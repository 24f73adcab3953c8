/*
 * Reads a farm's name, gold, deeds and payments out of a state, and writes deeds into a state as
 * properties with a prefix, so that they travel wherever the state goes.
 */
#include "tests/app/account/walks/Farm.h"

#include "data/state/UserDataContainer.h"

namespace Tallow {

static constexpr std::string_view MarkOfDeed = "deed ";

Farm Farm::Of(const JsonValue& userData) {
    Farm farm;
    boost::json::error_code missing;
    // With an error code, find_pointer gives null for a missing path and doesn't throw, so an
    // empty state makes a farm without a name.
    if (const JsonValue* name = userData.find_pointer("/playerData/playerName", missing))
        ReadJson(*name, farm.Name);
    if (const JsonValue* properties = userData.find_pointer("/playerData/properties", missing)) {
        std::map<std::string, int> all;
        ReadJson(*properties, all);
        farm.Gold = all[GamePropertyNames::Gold];
        // The property "deed win 3" becomes the deed "win 3".
        for (const auto& [name, value] : all)
            if (name.starts_with(MarkOfDeed)) farm.Deeds[name.substr(MarkOfDeed.size())] = value;
    }
    if (const JsonValue* payments = userData.find_pointer("/paymentsData/transactions", missing))
        ReadJson(*payments, farm.Payments);
    return farm;
}

void Farm::Mark(UserDataContainer& player, const std::string& deed, int gold) {
    player.playerData.SetProperty(std::string(MarkOfDeed) + deed, gold);
}

void Farm::Add(JsonValue& userData, const std::string& deed, int gold) {
    // The state must already hold gold and level as integers, or this throws. The level goes up by
    // one along with the gold.
    JsonObject& properties = userData.at("playerData").at("properties").as_object();
    properties[GamePropertyNames::Gold] = properties[GamePropertyNames::Gold].as_int64() + gold;
    properties[GamePropertyNames::Level] = properties[GamePropertyNames::Level].as_int64() + 1;
    properties[std::string(MarkOfDeed) + deed] = gold;
}

std::string Farm::Describe() const {
    std::vector<std::string> deeds;
    for (const auto& [deed, gold] : Deeds) deeds.push_back(deed);
    for (const auto& [payment, count] : Payments)
        deeds.push_back(count == 1 ? payment : Format("{0} x {1}", payment, count));
    return Format("{0} ({1}; {2} gold)", Name.empty() ? "a new farm" : Name, Join(deeds, ", "), Gold);
}

} // namespace Tallow
