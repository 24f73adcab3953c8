#include "engine/rules/StartColors.h"

#include "engine/rules/Cells.h"
#include "engine/rules/Generation.h"
#include "engine/rules/Geometry.h"
#include "engine/rules/Matches.h"
#include "engine/rules/Mixing.h"
#include "engine/rules/Slots.h"
#include "engine/rules/ValidMoves.h"
#include "platform/core/Json.h"
#include "platform/core/QLog/LogManager.h"
#include "platform/core/Text.h"

namespace Tallow::QuillEngine {

static constexpr auto& FillLog = QLog::LoggerOf<"FillGameBoardSystem">;
static constexpr auto& CheckLog = QLog::LoggerOf<"CheckCombinationSystem">;
static constexpr int AnyColor = LevelMetadata::AnyColor;

namespace {

/// The chips that get their colours at the start, row by row.
std::vector<SlotEntity*> GetColoredChips(const Services& services) {
    std::vector<SlotEntity*> chips;
    for (auto* chip : services.chips)
        if (chip->isColored() && chip->slotType() == SlotType::Ordinary) chips.push_back(chip);
    std::ranges::sort(chips, {},
                      [](auto* chip) { return std::pair(chip->position().y, chip->position().x); });
    return chips;
}

bool IsLeftOpen(const LevelMetadata& level) {
    return level.Slots.empty() || std::ranges::count(level.Slots, AnyColor) > 0;
}

void FillFromMeta(const Services& services, const std::vector<SlotEntity*>& chips) {
    auto colours = services.config.Metadata.Slots;
    if (colours.empty()) return;
    if (colours.size() == chips.size()) {
        FillLog().Info("Field filled from slots in meta");
    } else {
        std::erase(colours, AnyColor);
        if (colours.size() != chips.size()) return;
        FillLog().Info("Field filled with multiColor from slots in meta");
    }
    for (size_t i = 0; i < chips.size(); ++i)
        if (colours[i] != AnyColor) chips[i]->AddSlotColor(SlotColor(colours[i]));
}

/// Whether the colour would make three in a row here. Chips that lie covered count too: they will be freed.
bool CompletesLine(const Services& services, Index2D index, SlotColor color) {
    auto run = [&](Direction side) {
        int length = 0;
        while (IsColor(services.Slot(Move(index, side, length + 1)), color)) ++length;
        return length;
    };
    return run(Direction::Left) + run(Direction::Right) >= 2 ||
           run(Direction::Top) + run(Direction::Bottom) >= 2;
}

/// Gives the chip a colour that completes no line and tells how many draws that took. When none is found the
/// chip keeps the last one drawn.
std::optional<int> Draw(Services& services, SlotEntity& chip) {
    constexpr int MostDraws = 100;
    for (int draws = 1; draws <= MostDraws; ++draws) {
        auto color = GetRandomColor(services.random.Recorded, services.config.Metadata.Colours);
        chip.ReplaceSlotColor(color.value_or(SlotColor::Red));
        if (!CompletesLine(services, chip.position(), chip.slotColor())) return draws;
    }
    return {};
}

/// Draws the colours of these chips anew; tells whether no line came of it.
bool FillField(Services& services, const std::vector<SlotEntity*>& chips) {
    for (auto* chip : chips)
        if (chip->hasSlotColor()) chip->RemoveSlotColor();
    int mostDraws = 0;
    std::optional<Index2D> stuck;
    for (auto* chip : chips) {
        auto draws = Draw(services, *chip);
        if (!draws && !stuck) stuck = chip->position();
        mostDraws = std::max(mostDraws, draws.value_or(0));
    }
    if (stuck)
        FillLog().Warn(Format("Can't generate slot color on {0} position", stuck->ToString()));
    else
        FillLog().Info(Format("MaxloopCount on generate slot colors {0}", mostDraws));
    return !stuck;
}

bool MatchesAfterSwap(const Services& services, SlotEntity& chip) {
    Index2D place = chip.position();
    if (!PlaceIsAvailableToMoves(services, place)) return false;
    for (auto direction : {Direction::Top, Direction::Bottom, Direction::Left, Direction::Right}) {
        Index2D next = Move(place, direction);
        if (!PlaceIsAvailableToMoves(services, next) ||
            HasFenceBetween(*services.Cell(place), *services.Cell(next), direction))
            continue;
        auto& other = *services.Slot(next);
        SwapPosition(chip, other);
        bool matches = HasMatch(services, chip);
        SwapPosition(chip, other);
        if (matches) return true;
    }
    return false;
}

/// Gives the chip another colour with which it makes a move, if there is one.
bool Recolor(Services& services, SlotEntity& chip, int& tries) {
    SlotColor own = chip.slotColor();
    auto colours = services.config.Metadata.Colours;
    std::erase(colours, int(own));
    Shuffle(colours, services.random.Recorded);
    for (int color : colours) {
        chip.ReplaceSlotColor(SlotColor(color));
        if (!HasMatch(services, chip) && MatchesAfterSwap(services, chip)) {
            CheckLog().Info(Format("Change slot color by {0} position from {1} to {2} by {3} tryCount",
                                   chip.position().ToString(), EnumName(own), EnumName(SlotColor(color)),
                                   tries));
            return true;
        }
        ++tries;
    }
    chip.ReplaceSlotColor(own);
    return false;
}

/// A shuffle that moves the colours and leaves the chips: the log then tells all of the first board.
void MixColors(Services& services, std::vector<SlotEntity*> chips) {
    std::erase_if(chips, [&](auto* chip) { return !IsMixable(services, *chip); });
    std::vector<Index2D> places;
    for (auto* chip : chips) places.push_back(chip->position());
    Mixing(services, chips);
    std::vector<SlotColor> colors;
    for (Index2D place : places) colors.push_back(services.Slot(place)->slotColor());
    for (size_t i = 0; i < chips.size(); ++i) {
        chips[i]->ReplacePosition(places[i]);
        chips[i]->ReplaceSlotColor(colors[i]);
    }
}

void ProvideMove(Services& services) {
    auto chips = GetColoredChips(services);
    std::erase_if(chips, [&](auto* chip) { return !HasNeighbors(services, chip->position()); });
    if (chips.empty()) return CheckLog().Error("Can't found slot with neighbors");
    Shuffle(chips, services.random.Recorded);
    int tries = 0;
    if (std::ranges::none_of(chips, [&](auto* chip) { return Recolor(services, *chip, tries); }))
        MixColors(services, std::move(chips));
}

void Record(Services& services) {
    std::vector<int> colors;
    for (auto* chip : GetColoredChips(services)) colors.push_back(int(chip->slotColor()));
    if (colors != services.config.Metadata.Slots) services.log.AddStartedColors(colors);
}

} // namespace

void FillGameBoard(Services& services) {
    auto chips = GetColoredChips(services);
    FillFromMeta(services, chips);
    std::erase_if(chips, [](auto* chip) { return chip->hasSlotColor(); });

    if (chips.empty()) return;
    // A chip without a possible colour is down to its neighbours: draw them anew, but not for ever.
    constexpr int MostPasses = 20;
    for (int pass = 0; pass < MostPasses; ++pass)
        if (FillField(services, chips)) return;
}

void CheckCombination(Services& services) {
    if (IsLeftOpen(services.config.Metadata) && !IsCombinationsExists(services)) ProvideMove(services);
    Record(services);
}

} // namespace Tallow::QuillEngine
