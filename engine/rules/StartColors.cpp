#include "engine/rules/StartColors.h"

#include "engine/rules/Cells.h"
#include "engine/rules/Generation.h"
#include "engine/rules/Geometry.h"
#include "engine/rules/Matches.h"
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

std::optional<SlotColor> Draw(Services& services, SlotEntity& chip) {
    std::vector<int> possible;
    for (int color : services.config.Metadata.Colours) {
        chip.ReplaceSlotColor(SlotColor(color));
        if (!HasMatch(services, chip)) possible.push_back(color);
    }
    auto drawn = GetRandomColor(services.random.Recorded, possible);
    if (drawn)
        chip.ReplaceSlotColor(*drawn);
    else if (chip.hasSlotColor())
        chip.RemoveSlotColor();
    return drawn;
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

bool Recolor(Services& services, SlotEntity& chip) {
    SlotColor own = chip.slotColor();
    auto colours = services.config.Metadata.Colours;
    std::erase(colours, int(own));
    Shuffle(colours, services.random.Recorded);
    for (int color : colours) {
        chip.ReplaceSlotColor(SlotColor(color));
        if (HasMatch(services, chip) || !MatchesAfterSwap(services, chip)) continue;
        CheckLog().Info(Format("Change slot color by {0} position from {1} to {2}",
                               chip.position().ToString(), EnumName(own), EnumName(SlotColor(color))));
        return true;
    }
    chip.ReplaceSlotColor(own);
    return false;
}

void MakeMove(Services& services) {
    std::vector<SlotEntity*> chips;
    for (auto* chip : GetColoredChips(services))
        if (HasNeighbors(services, chip->position())) chips.push_back(chip);
    if (chips.empty()) return CheckLog().Error("Can't found slot with neighbors");
    Shuffle(chips, services.random.Recorded);
    if (std::ranges::any_of(chips, [&](auto* chip) { return Recolor(services, *chip); })) return;
    if (!IsCombinationsExists(services)) Mixing(services, chips);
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

    // A chip without a possible colour is down to its neighbours: draw them anew, but not for ever.
    for (int attempts = 20; attempts > 0; --attempts) {
        auto stuck =
            std::ranges::find_if_not(chips, [&](auto* chip) { return Draw(services, *chip).has_value(); });
        if (stuck == chips.end()) return;
        FillLog().Warn(Format("Can't generate slot color on {0} position", (*stuck)->position().ToString()));
        if (attempts > 1)
            for (auto* chip : chips)
                if (chip->hasSlotColor()) chip->RemoveSlotColor();
    }
    auto& colours = services.config.Metadata.Colours;
    for (auto* chip : chips)
        if (!Draw(services, *chip))
            chip->ReplaceSlotColor(
                colours.empty()
                    ? SlotColor::Red
                    : SlotColor(colours[size_t(services.random.Recorded.Next(int(colours.size())))]));
}

void CheckCombination(Services& services) {
    if (IsLeftOpen(services.config.Metadata) && !IsCombinationsExists(services)) MakeMove(services);
    Record(services);
}

} // namespace Tallow::QuillEngine
