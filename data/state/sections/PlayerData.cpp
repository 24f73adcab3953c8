/*
 * Keeps the player's integer properties in one map by name, and brings them into range when they
 * are loaded. Loading first makes whole numbers of the counts in the text, then lets the base
 * class fill the fields, then limits level, gold and lives. An error in a single count is held
 * back until all this is done.
 */
#include "data/state/sections/PlayerData.h"

#include "framework/core/ServerTime.h"
#include "platform/core/QLog/LogManager.h"

namespace Tallow {

// A property that was never set can't be told from one that is 0.
int PlayerData::GetProperty(const std::string& key) const { return properties.ValueOr(key, 0); }

void PlayerData::SetProperty(const std::string& key, int value) {
    Log().Info(Format("SetProperty key: {0}, value: {1}", key, value));
    Store(properties[key], value);
}

void PlayerData::SetDefaultProperties(const OrderedMap<std::string, int>& defaultProperties) {
    Log().Info("SetDefaultProperties " + Tallow::ToJson(defaultProperties));
    Store(properties, defaultProperties);
}

void PlayerData::AddMissingProperties(const OrderedMap<std::string, int>& defaultProperties) {
    for (const auto& [key, value] : defaultProperties) properties.TryAdd(key, value);
    Invalidate();
}

void PlayerData::CheckPrevLevelTime() {
    // A player at level 1 has no won level behind him. A time of 0 counts as missing.
    if (GetLevel() < 2 || GetProperty(GamePropertyNames::TimeForPrev) != 0) return;
    properties[GamePropertyNames::TimeForPrev] = ServerTime::ToUnixTimeSeconds();
}

void PlayerData::Clear(bool oblivion) {
    Log().Info("Clear");
    UserData::Clear(oblivion);
}

/// Counts are cut to whole numbers within reach. One that is no number is an error, and costs no other.
static JsonValue WithWholeCounts(JsonValue player, FirstError& errors) {
    using Limits = std::numeric_limits<int>;
    // Text without a properties object goes on to the base class unchanged.
    JsonValue* stored = player.is_object() ? player.get_object().if_contains("properties") : nullptr;
    if (!stored || !stored->is_object()) return player;
    JsonObject counts;
    for (const auto& [key, value] : stored->get_object())
        errors.Try([&] {
            // Clamped before the cast, because converting a double beyond the range of int is
            // undefined: 3e9 becomes 2147483647, and 4.7 becomes 4. The right side is evaluated
            // first, so a value that can't be read leaves no entry behind.
            counts[key] = int(std::clamp<double>(Detail::ReadNumber(value), Limits::min(), Limits::max()));
        });
    *stored = std::move(counts);
    return player;
}

void PlayerData::FromJson(std::string_view data) {
    FirstError errors;
    UserData::FromJson(data.empty() ? "" : PrintJson(WithWholeCounts(ParseJson(data), errors)));
    constexpr int Least = std::numeric_limits<int>::min(), Most = std::numeric_limits<int>::max();
    constexpr std::tuple<const char*, int, int> Limits[] = {
        {GamePropertyNames::Level, 1, Most},
        {GamePropertyNames::Gold, 0, Most},
        {GamePropertyNames::LivesCount, 0, Most},
        {GamePropertyNames::MaxLivesCount, Least, 1000}}; // the time in which all come back can be counted
    // Properties that are missing are not added here. A level of 0 becomes 1, gold of -5 becomes
    // 0, and a maximum of 5000 lives becomes 1000.
    for (const auto& [key, least, most] : Limits)
        if (int* value = properties.TryGet(key); value && std::clamp(*value, least, most) != *value)
            Store(*value, std::clamp(*value, least, most));
    CheckPrevLevelTime();
    // Comes last, so that one bad count doesn't keep the others from being loaded and limited.
    errors.Throw();
}

void PlayerData::KeepInReach() {
    for (const char* won : {GamePropertyNames::TimeForPrev, GamePropertyNames::TimeForPrevCookingEventLevel})
        if (int* time = properties.TryGet(won)) Limit(*time, ServerTime::ToUnixTimeSeconds());
}

} // namespace Tallow
