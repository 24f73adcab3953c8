/*
 * Searches the board for swaps that line up three chips of one colour, and for special chips that
 * can go off where they stand. FindMove does the work for one chip: it lays the patterns over it
 * and returns the first swap that fits. The public functions run it over the whole board or a
 * given list, and test the chip's own cell first, which FindMove leaves to them.
 */
#include "engine/rules/ValidMoves.h"

#include "engine/rules/Cells.h"
#include "engine/rules/Geometry.h"
#include "engine/rules/Slots.h"
#include "platform/core/QLog/LogManager.h"
#include "platform/core/Text.h"

namespace Tallow::QuillEngine {

static constexpr auto& ValidMovesLog = QLog::LoggerOf<"CombinationHelper">;

bool PlaceIsAvailableToMoves(const Services& services, Index2D index) {
    auto* chip = services.Slot(index);
    return chip && !chip->hasIce() && IsPlaceAvailable(services.Cell(index));
}

bool HasNeighbors(const Services& services, Index2D index) {
    return std::ranges::any_of(Around(index),
                               [&](Index2D next) { return PlaceIsAvailableToMoves(services, next); });
}

namespace {

/// Two chips of a line with a gap beside or between them: a third one next to the gap can come in.
struct Pattern {
    Index2D pair, gap;
    // An empty entry ends the list, so it has to come last.
    std::array<std::optional<Direction>, 3> from; // the sides of the gap where the third one may stand
};
constexpr auto Left = Direction::Left, Right = Direction::Right, Top = Direction::Top,
               Bottom = Direction::Bottom;
// The side of the gap where the chip itself stands is left out. In the last two patterns the gap
// parts the pair, which leaves two sides; they reach only right and down, so such a pair is found
// from its left or upper chip.
constexpr Pattern Patterns[] = {
    {{1, 0}, {-1, 0}, {Top, Bottom, Left}}, {{-1, 0}, {1, 0}, {Top, Bottom, Right}},
    {{0, 1}, {0, -1}, {Top, Left, Right}},  {{0, -1}, {0, 1}, {Bottom, Left, Right}},
    {{2, 0}, {1, 0}, {Bottom, Top, {}}},    {{0, 2}, {0, 1}, {Right, Left, {}}},
};

// Take a chip at (3, 4) with its like at (4, 4): the first pattern puts the gap at (2, 4) and
// tries (2, 3) first. If the colour stands there, the swap is (2, 3) to (2, 4).
std::optional<ValidMove> FindMove(const Services& services, const SlotEntity& chip) {
    if (!chip.isColored() || !chip.hasSlotColor()) return {};
    auto [x, y] = chip.position();
    for (auto& [pairStep, gapStep, sides] : Patterns) {
        Index2D pair{x + pairStep.x, y + pairStep.y}, gap{x + gapStep.x, y + gapStep.y};
        // The pair stays where it is, so ice on it isn't tested; the gap and the third chip do
        // have to be movable.
        if (!IsColor(services.Slot(pair), chip.slotColor()) || !IsSlotAvailable(services.Cell(pair)))
            continue;
        if (!PlaceIsAvailableToMoves(services, gap)) continue;
        for (auto side : sides) {
            if (!side) break;
            Index2D from = Move(gap, *side);
            // The fence test comes last because it dereferences both cells; by then each is known
            // to hold a chip.
            if (IsColor(services.Slot(from), chip.slotColor()) && PlaceIsAvailableToMoves(services, from) &&
                !HasFenceBetween(*services.Cell(gap), *services.Cell(from), *side))
                return ValidMove{from, gap};
        }
    }
    return {};
}

bool CanGoOff(const Services& services, const SlotEntity& chip) {
    return chip.isSpecial() && !chip.hasIce() &&
           !IsLockedForActions(*services.Cell(chip.position()), ActionType::Swap);
}

} // namespace

bool IsCombinationsExists(const Services& services) {
    for (auto* chip : services.chips) {
        if (!IsSlotAvailable(services.Cell(chip->position()))) continue;
        if (CanGoOff(services, *chip)) return true;
        auto move = FindMove(services, *chip);
        if (!move) continue;
        if (ValidMovesLog().IsEnabled(QLog::LogLevel::Info))
            ValidMovesLog().Info(
                Format("combination = [{0}, {1}]", move->From.ToString(), move->To.ToString()));
        return true;
    }
    return false;
}

std::optional<ValidMove> GetFirstValidMove(const Services& services, const std::vector<SlotEntity*>& chips) {
    for (auto* chip : chips)
        if (IsSlotAvailable(services.Cell(chip->position())))
            if (auto move = FindMove(services, *chip)) return move;
    return {};
}

// A chip adds at most one swap, but the same swap can be listed twice when it completes two lines.
std::vector<ValidMove> GetAllValidMoves(const Services& services, const std::vector<SlotEntity*>& chips) {
    std::vector<ValidMove> moves;
    for (auto* chip : chips)
        if (IsSlotAvailable(services.Cell(chip->position())))
            if (auto move = FindMove(services, *chip)) moves.push_back(*move);
    for (auto* chip : services.chips)
        if (CanGoOff(services, *chip)) moves.push_back({chip->position(), chip->position()});
    return moves;
}

} // namespace Tallow::QuillEngine
