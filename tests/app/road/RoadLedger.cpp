/*
 * Keeps an expected count for each item and compares it with what the player really holds. Changes
 * come in two ways: bus events alter the counts at once, while log lines and analytics records
 * wait until the differences are asked for. All of them meet in the same map, keyed by item name,
 * so each source has to spell an item as the stock count does.
 */
#include "tests/app/road/RoadLedger.h"

#include "data/PlayerEvents.h"
#include "data/state/UserDataContainer.h"
#include "data/story/LevelEventExecutingEvent.h"
#include "framework/events/EventsBus.h"
#include "platform/core/Files.h"
#include "tests/driver/Stock.h"
#include "tests/framework/LogLines.h"

namespace Tallow {

// The Id is read by a different enum for boosters and for bonuses, so the type has to be looked at
// first; other content goes by its type alone.
static std::string NameOf(const PackageContent& content) {
    if (content.Type == ContentType::Booster) return EnumName(PackageType(content.Id));
    if (content.Type == ContentType::Bonus) return EnumName(BonusType(content.Id));
    return EnumName(content.Type);
}

static std::string ReadAnalyticsFile() {
    return Files::Read(Files::DataFolder() / "analytics/product.jsonl").value_or("");
}

void RoadLedger::Open() {
    if (_due.empty()) {
        // Drops the lines logged so far: their grants are already in the stock counted next, and
        // would otherwise be added twice.
        LogLines::Take();
        _due = CountStock();
        _analyticsRead = ReadAnalyticsFile().size();
    }
    // Renewed at each opening, and emptied first so that no event is counted by two subscriptions.
    _listening.clear();
    _listening.push_back(EventsBus::Listen<GoldSpentEvent>(
        [this](const GoldSpentEvent& event) { Add(EnumName(ContentType::Gold), -event.Value); }));
    _listening.push_back(
        EventsBus::Listen<LevelEventExecutingEvent>([this](const LevelEventExecutingEvent& event) {
            if (event.Data.Type == LevelEventType::UnlockedBooster)
                Add(EnumName(PackageType(ParseInt(event.Data.Data))), 1);
        }));
}

void RoadLedger::ReadLog() {
    constexpr std::string_view Grant = "AddContent content: ";
    for (const std::string& line : LogLines::Take()) {
        const size_t start = line.find(Grant);
        if (start == line.npos) continue;
        const auto content = FromJson<PackageContent>(line.substr(start + Grant.size()));
        Add(NameOf(content), content.Count);
    }
}

void RoadLedger::ReadAnalytics() {
    const std::string file = ReadAnalyticsFile();
    // The exchange yields the old offset while storing the new one: with 100 read of 250
    // characters, it takes the last 150 and next time starts at 250.
    for (const std::string& line : Split(file.substr(std::exchange(_analyticsRead, file.size())), '\n')) {
        if (line.empty()) continue;
        const JsonObject call = ParseJson(line).as_object();
        if (!call.contains("name") || !call.contains("parameters")) continue;
        const std::string name = Replace(std::string(call.at("name").as_string()), "CookingEvent ", "");
        const JsonObject& values = call.at("parameters").as_object();
        const auto number = [&](const char* key) { return values.at(key).to_number<int>(); };
        const auto bonus = [&] { return std::string(values.at("bonus_id").as_string()); };

        if (name == "Level Complete") Add(EnumName(ContentType::Gold), number("reward"));
        if (name == "Game Bonus" && !values.contains("result")) Add(bonus(), -1);
        if (name == "Bonus Get") Add(bonus(), 1);
        // One record covers three boosters, and one that is infinite at the time of reading costs
        // nothing.
        if (name == "Level Start") {
            for (const auto& [booster, key] : {std::pair(PackageType::TwoBombs, "two_bombs"),
                                               {PackageType::Rainbow, "rainbow"},
                                               {PackageType::RainbowAndDynamite, "dynamite"}})
                if (!Driver::Player().boostersData.IsBoosterInfinite(int(booster)))
                    Add(EnumName(booster), -number(key));
        }
    }
}

std::vector<std::string> RoadLedger::Differences() {
    ReadLog();
    ReadAnalytics();
    std::vector<std::string> lines;
    const auto stock = CountStock();
    for (const auto& [item, count] : stock)
        if (count != _due[item]) lines.push_back(Format("{0}: {1} in place of {2}", item, count, _due[item]));
    // Each difference is thus told once: 90 in place of 70 is reported, then counting goes on from
    // 90.
    _due = stock;
    return lines;
}

} // namespace Tallow
