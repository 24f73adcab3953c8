/*
 * Reads the designers' table of level events and decides which of them a visit to a level gets.
 * The table is keyed by the level's number as text, and lookups by type go through
 * FirstDataOfType, where the first match hides later ones. MapProgression tells whether the level
 * is newly opened; the functions that look ahead in the story don't ask it.
 */
#include "data/story/LevelEventsGetter.h"

#include "data/config/DataHolder.h"
#include "data/story/LevelBuilding.h"

namespace Tallow {

namespace {

bool IsRepeatable(LevelEventType type) {
    using enum LevelEventType;
    constexpr std::array repeatable{
        OnLevelOpened, LevelDetails, M3Tutorial,         OpenM3, SetMainCharacterDialogues, AddWorker,
        OpenAmulet,    Decoration,   DecorationTutorial2};
    return std::ranges::count(repeatable, type) > 0;
}

std::optional<std::string> FirstDataOfType(int level, LevelEventType type) {
    for (const LevelEventData& event : LevelEventDatasContainer::GetEventData(level))
        if (event.Type == type) return event.Data;
    return std::nullopt;
}

std::vector<LevelEventData> EventsAfterTheStory(int lastLevel) {
    using enum LevelEventType;
    return {{OnLevelOpened, "Default/" + EnumName(LevelBuilding::OpeningOf(lastLevel).BuildingType)},
            {LevelDetails, "Default"},
            {SetMainCharacterDialogues, FirstDataOfType(lastLevel, SetMainCharacterDialogues).value_or("")}};
}

} // namespace

std::shared_ptr<const LevelEventsConfig> LevelEventDatasContainer::Datas() {
    return DataHolder::Instance().TryGetData<LevelEventsConfig>();
}

std::vector<LevelEventData> LevelEventDatasContainer::GetEventData(int level) {
    return Datas()->ValueOr(std::to_string(level), {});
}

int LevelEventDatasContainer::LastLevel() {
    // The local pointer keeps the table alive through the loop. Keys are compared as numbers,
    // since "9" would come after "10" as text; an empty table gives 0.
    const auto levels = Datas();
    int last = 0;
    for (const auto& [number, events] : *levels) last = std::max(last, ParseInt(number));
    return last;
}

std::vector<LevelEventData> LevelEventsGetter::Get(int level) const {
    // Tested before the first-visit check, so these events come back whether or not the level is
    // new.
    if (const int last = LevelEventDatasContainer::LastLevel(); level > last)
        return EventsAfterTheStory(last);
    std::vector<LevelEventData> events = LevelEventDatasContainer::GetEventData(level);
    if (!MapProgression->IsNewLevelOpened())
        std::erase_if(events, [](const LevelEventData& event) { return !IsRepeatable(event.Type); });
    return events;
}

std::optional<std::string> LevelEventsGetter::HasEventOnThisLevel(LevelEventType type) const {
    if (!MapProgression->IsNewLevelOpened()) return std::nullopt;
    return FirstDataOfType(MapProgression->GetCurrentLevel(), type);
}

std::optional<std::pair<std::string, int>> LevelEventsUtils::GetNextEventData(LevelEventType type,
                                                                              int fromLevel) {
    // Starts one level later, so an event on `fromLevel` itself isn't found.
    for (int level = fromLevel + 1, last = LevelEventDatasContainer::LastLevel(); level <= last; ++level)
        if (auto data = FirstDataOfType(level, type)) return std::pair(*data, level);
    return std::nullopt;
}

std::vector<bool> LevelEventsUtils::GetPresentsOnLevels(int fromLevel, int onLevel) {
    std::vector<bool> presents;
    // A present for winning a level stands among the events of the next one: 3 to 5 looks at
    // levels 4, 5 and 6 and gives three flags.
    for (int level = fromLevel; level <= onLevel; ++level)
        presents.push_back(FirstDataOfType(level + 1, LevelEventType::Present).has_value());
    return presents;
}

} // namespace Tallow
