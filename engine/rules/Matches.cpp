/*
 * Finds runs of three or more chips of one colour, joins those that cross, and makes the special
 * chip a longer match earns. The board search collects rows and columns apart, then
 * FindCrossMatches pairs them and trims the rest; the search from one chip walks outwards with
 * GetLine. Both give a CombinationInfo whose places run from end to end of a line, and the centre,
 * the log text and the spawn place depend on that order. A swap must be noted with SetSwapPosition
 * before CreateSlotFromMatch reads the centre.
 */
#include "engine/rules/Matches.h"

#include "engine/factories/SlotFactory.h"
#include "engine/rules/Cells.h"
#include "engine/rules/Geometry.h"
#include "engine/rules/Moves.h"
#include "engine/rules/Removal.h"
#include "engine/rules/Slots.h"
#include "platform/core/Json.h"
#include "platform/core/QLog/LogManager.h"

namespace Tallow::QuillEngine {

static constexpr auto& MatchesLog = QLog::LoggerOf<"MatchesFinder">;
static constexpr auto& MatchLog = QLog::LoggerOf<"MatchFinder">;

// A cross has no two ends, so its crossing is named instead. A line needs at least one place,
// since its front and back are read.
std::string ToString(const CombinationInfo& match) {
    bool isCross = match.CrossIndex.has_value();
    std::string text = "Match " + std::string(EnumName(match.CombinationMatchDisposition)) +
                       " color = " + std::string(EnumName(match.Color)) +
                       " length = " + std::to_string(match.MatchIndexes.size());
    if (isCross) return text + " cross = " + match.CrossIndex->ToString();
    return text + " start = " + match.MatchIndexes.front().Index.ToString() +
           " end = " + match.MatchIndexes.back().Index.ToString();
}

namespace {

void Write(const QLog::Logger& log, const CombinationInfo& match) {
    if (log.IsEnabled(QLog::LogLevel::Info)) log.Info(ToString(match));
}

/// Whether the chip can be part of a match now: a chip in motion can't.
bool IsMatchable(const Services& services, const SlotEntity& chip) {
    // All three must hold: a falling chip that has stopped, or that has no movement, can be
    // matched.
    bool isInMotion = chip.isFalling() && chip.hasMoving() && !chip.isStopped();
    return !isInMotion && !chip.isDestroyed() && IsSlotAvailable(services.Cell(chip.position()));
}

/// Adds the runs of three or more along a row or column.
void GetMatchesInLine(const Services& services, Index2D start, MatchDisposition disposition,
                      std::vector<CombinationInfo>& found) {
    // The start must be the first place of the row or column, because size counts from there.
    auto step = disposition == MatchDisposition::Horizontal ? Direction::Right : Direction::Bottom;
    int size = disposition == MatchDisposition::Horizontal ? services.Cols() : services.Rows();
    auto chipAt = [&](int i) { return services.Slot(Move(start, step, i)); };
    for (int from = 0; from + 2 < size; ++from) {
        // Colours first: they rule out nearly every place.
        auto* first = chipAt(from);
        if (!first || !first->isColored()) continue;
        SlotColor color = first->slotColor();
        if (!IsColor(chipAt(from + 1), color) || !IsColor(chipAt(from + 2), color)) continue;

        // The colour check above doesn't ask about motion, so the run is measured anew. The loop
        // has no bound of its own and relies on a place past the edge giving no chip of the
        // colour.
        int end = from;
        while (IsColor(chipAt(end), color) && IsMatchable(services, *chipAt(end))) ++end;
        // An unmatchable chip cuts the run. With five alike and the second in motion, from = 0
        // ends at 1, from = 1 ends at once, and from = 2 reaches 5, a run of three.
        if (end - from < 3) continue;
        auto& run = found.emplace_back(CombinationInfo{color, disposition});
        run.MatchIndexes.reserve(size_t(end - from));
        for (int i = from; i < end; ++i) run.MatchIndexes.push_back(ToRemoveIndex(*chipAt(i)));
        // The loop adds one, so the search goes on at end and no part of this run is found twice:
        // four alike from 0 give end = 4, from = 3, then 4.
        from = end - 1;
    }
}

/// The place that both lines share, or none.
std::optional<Index2D> GetCrossing(const CombinationInfo& vertical, const CombinationInfo& horizontal) {
    // A column has one x and a row one y, so only this place can be common. Neither line may be
    // empty.
    Index2D crossing{vertical.MatchIndexes.front().Index.x, horizontal.MatchIndexes.front().Index.y};
    auto holds = [=](auto& line) {
        return std::ranges::count(line.MatchIndexes, crossing, &RemovedIndex::Index) > 0;
    };
    return holds(vertical) && holds(horizontal) ? std::optional(crossing) : std::nullopt;
}

// The crossing is skipped the second time, so each place is listed once: 3 and 3 give 5.
CombinationInfo MakeCross(const CombinationInfo& first, const CombinationInfo& second, Index2D crossing) {
    CombinationInfo cross{first.Color, MatchDisposition::Cross, first.MatchIndexes, crossing};
    for (auto& index : second.MatchIndexes)
        if (index.Index != crossing) cross.MatchIndexes.push_back(index);
    return cross;
}

/// Takes out used places, each with the shorter side of the line; too short a rest is no match.
void Trim(std::vector<CombinationInfo>& lines, const IndexSet& used) {
    for (auto& line : lines) {
        auto& indexes = line.MatchIndexes;
        // Going from the back, no used place is left behind i. In seven places with index 2 used,
        // four lie behind and two before, so 0 to 2 go and the work is done. With index 4 used, 4
        // to 6 go and 0 to 3 are still searched.
        for (size_t i = indexes.size(); i-- > 0;) {
            if (i >= indexes.size() || !used.Contains(indexes[i].Index)) continue;
            auto at = indexes.begin() + std::ptrdiff_t(i);
            if (indexes.size() - 1 - i > i) {
                indexes.erase(indexes.begin(), at + 1);
                break;
            }
            // When both sides are equal the back goes: five places with index 2 used keep two, too
            // few for a match.
            indexes.erase(at, indexes.end());
        }
    }
    std::erase_if(lines, [](auto& line) { return line.MatchIndexes.size() < 3; });
}

/// Makes crosses of lines that share a place, the largest first.
std::vector<CombinationInfo> FindCrossMatches(std::vector<CombinationInfo>& vertical,
                                              std::vector<CombinationInfo>& horizontal) {
    std::vector<CombinationInfo> crosses;
    IndexSet used;
    for (;;) {
        size_t most = 0, v = 0, h = 0;
        for (size_t i = vertical.size(); i-- > 0;)
            for (size_t j = horizontal.size(); j-- > 0;) {
                // The shared chip counts once. Only a greater length replaces the best, so among
                // equals the pair latest in the lists stays.
                size_t length = vertical[i].MatchIndexes.size() + horizontal[j].MatchIndexes.size() - 1;
                if (length > most && GetCrossing(vertical[i], horizontal[j])) most = length, v = i, h = j;
            }
        // No pair crosses any more. Each round takes a line from both lists, so this is reached in
        // the end.
        if (most == 0) return crosses;
        auto& cross = crosses.emplace_back(
            MakeCross(vertical[v], horizontal[h], *GetCrossing(vertical[v], horizontal[h])));
        for (auto& index : cross.MatchIndexes) used.Add(index.Index);
        // The indexes v and h hold only until Trim, which may drop lines and shift the others.
        vertical.erase(vertical.begin() + std::ptrdiff_t(v));
        horizontal.erase(horizontal.begin() + std::ptrdiff_t(h));
        Trim(vertical, used);
        Trim(horizontal, used);
    }
}

/// The line through a chip, one end first; shorter than three when there is none.
std::vector<RemovedIndex> GetLine(const Services& services, const SlotEntity& chip, Direction back) {
    std::vector<RemovedIndex> line;
    auto walk = [&](Direction direction) {
        for (Index2D index = Move(chip.position(), direction);; index = Move(index, direction)) {
            auto* next = services.Slot(index);
            if (!IsColor(next, chip.slotColor()) || !IsSlotAvailable(services.Cell(index))) return;
            line.push_back(ToRemoveIndex(*next));
        }
    };
    // For a chip at x = 3 with its like at 1, 2 and 4, walking left gives 2, 1. Reversed, then
    // with the chip and the way right added, this becomes 1, 2, 3, 4. The chip itself is always in
    // the line.
    walk(back);
    std::ranges::reverse(line);
    line.push_back(ToRemoveIndex(chip));
    walk(Reflect(back));
    return line;
}

} // namespace

// Whole rows and columns are searched, as a line can start outside the area. A cross comes out
// only when both its row and its column pass through the area.
std::vector<CombinationInfo> FindAllMatches(const Services& services, Rectangle area) {
    std::vector<CombinationInfo> matches, vertical;
    for (int y = area.y; y < area.y + area.height; ++y)
        GetMatchesInLine(services, {0, y}, MatchDisposition::Horizontal, matches);
    for (int x = area.x; x < area.x + area.width; ++x)
        GetMatchesInLine(services, {x, 0}, MatchDisposition::Vertical, vertical);
    if (matches.empty() && vertical.empty()) return matches;
    // This changes both lists: they keep only lines of three or more that share no place with a
    // cross. The result then holds rows, columns and crosses, in that order.
    auto crosses = FindCrossMatches(vertical, matches);
    std::ranges::move(vertical, std::back_inserter(matches));
    std::ranges::move(crosses, std::back_inserter(matches));
    for (auto& match : matches) Write(MatchesLog(), match);
    return matches;
}

std::optional<CombinationInfo> FindMatch(const Services& services, Index2D index) {
    auto* chip = services.Slot(index);
    if (!chip || !chip->isColored() || !chip->hasSlotColor()) {
        MatchLog().Warn("slot by index " + index.ToString() + " is't colored!");
        return {};
    }
    CombinationInfo horizontal{chip->slotColor(), MatchDisposition::Horizontal,
                               GetLine(services, *chip, Direction::Left)};
    CombinationInfo vertical{chip->slotColor(), MatchDisposition::Vertical,
                             GetLine(services, *chip, Direction::Top)};
    bool isRow = horizontal.MatchIndexes.size() >= 3, isColumn = vertical.MatchIndexes.size() >= 3;
    if (!isRow && !isColumn) return {};
    // The chip lies in both lines, so its own place is the crossing. A line that crosses at
    // another chip isn't looked for.
    auto match = isRow && isColumn ? MakeCross(horizontal, vertical, index) : isRow ? horizontal : vertical;
    Write(MatchLog(), match);
    return match;
}

bool HasMatch(const Services& services, const SlotEntity& chip) {
    return GetLine(services, chip, Direction::Left).size() >= 3 ||
           GetLine(services, chip, Direction::Top).size() >= 3;
}

MatchEntity& CreateMatch(Services& services, CombinationInfo combination, bool isAuto, bool isUnique) {
    auto& match = services.contexts.match.CreateEntity();
    if (isUnique) match.AddTriggerId(CreateTrigger(services));
    // The combination becomes shared and const, so later rules read it but can't change it through
    // this pointer.
    match.AddCombination(std::make_shared<const CombinationInfo>(std::move(combination)));
    match.SetAuto(isAuto);
    return match;
}

bool CreateMatchesAround(Services& services, const std::vector<Index2D>& places) {
    if (places.empty()) return false;
    auto matches = FindAllMatches(services, CreateMatchRectangle(places, services.Cols(), services.Rows()));
    for (auto& match : matches) CreateMatch(services, std::move(match), true);
    // Moving the matches out leaves the vector's size as it was, so it still tells whether any was
    // found.
    return !matches.empty();
}

Index2D GetCenterPosition(const CombinationInfo& match) {
    // Three places give index 1, four and five give 2. An even line thus takes the later of its
    // two middle places.
    return match.CrossIndex ? *match.CrossIndex : match.MatchIndexes[match.MatchIndexes.size() / 2].Index;
}

namespace {

bool IsLockedForRemove(const Services& services, Index2D index) {
    auto* cell = services.Cell(index);
    return cell && IsLockedForActions(*cell, ActionType::Remove);
}

/// Where the special chip appears when the middle is locked.
std::optional<Index2D> GetAlternativeCenterPosition(const Services& services, const CombinationInfo& match,
                                                    Index2D center) {
    // The middle of four is index 2, so index 1 is the other middle place.
    if (match.CombinationType() == SlotCombinations::Match4) return match.MatchIndexes[1].Index;
    // The neighbour must belong to the match, or the special chip would replace a chip that wasn't
    // matched.
    for (Index2D index : Around(center)) {
        bool belongs = std::ranges::count(match.MatchIndexes, index, &RemovedIndex::Index) > 0;
        if (belongs && !IsLockedForRemove(services, index)) return index;
    }
    return {};
}

} // namespace

Index2D GetSpawnPosition(const Services& services, const MatchEntity& match) {
    // A centre set by the swap comes before the question of locks.
    if (match.hasCenterPosition()) return match.centerPosition();
    Index2D center = GetCenterPosition(*match.combination());
    if (!IsLockedForRemove(services, center)) return center;
    // Without a free neighbour the locked centre is used after all, so there is a place in every
    // case.
    return GetAlternativeCenterPosition(services, *match.combination(), center).value_or(center);
}

SlotEntity* CreateSlotFromMatch(Services& services, const MatchEntity& match) {
    static constexpr SlotType Specials[] = {SlotType::Petard, SlotType::Bomb, SlotType::Dynamite,
                                            SlotType::Barrel};
    // Match4 gives 0 and so a Petard; Match3 falls below zero and makes nothing. Specials must
    // keep the order of the SlotCombinations values from Match4 on.
    int size = int(match.combination()->CombinationType()) - int(SlotCombinations::Match4);
    if (size < 0) return nullptr;
    Index2D place = GetSpawnPosition(services, match);
    // The old chips go before the new one is created, or this loop would take that one too.
    for (auto* chip : services.contexts.slot.GetEntitiesWithPosition(place)) RemoveWholeSlot(services, *chip);
    return &CreateSlot(services.contexts.slot, Specials[size], place);
}

void SetSwapPosition(MatchEntity& match, Index2D index) {
    auto& combination = *match.combination();
    // A Match3 makes no special chip and needs no centre. A place outside the match leaves the
    // centre as it was.
    bool isLong = combination.CombinationType() != SlotCombinations::Match3;
    if (isLong && std::ranges::count(combination.MatchIndexes, index, &RemovedIndex::Index) > 0)
        match.ReplaceCenterPosition(index);
}

} // namespace Tallow::QuillEngine
