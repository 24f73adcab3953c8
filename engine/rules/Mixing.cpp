#include "engine/rules/Mixing.h"

#include "engine/rules/Cells.h"
#include "engine/rules/Geometry.h"
#include "engine/rules/Matches.h"
#include "engine/rules/Slots.h"
#include "engine/rules/ValidMoves.h"
#include "platform/core/QLog/LogManager.h"
#include "platform/core/Text.h"

namespace Tallow::QuillEngine {

static constexpr auto& MixingLog = QLog::LoggerOf<"MixingExtentions">;
static constexpr int DefaultMaxMixCount = 50;

namespace {

/// Gives the chips a random permutation of their own places.
void Permute(const std::vector<SlotEntity*>& chips, Random& random) {
    std::vector<Index2D> places;
    for (auto* chip : chips) places.push_back(chip->position());
    Shuffle(places, random);
    for (size_t i = 0; i < chips.size(); ++i)
        if (chips[i]->position() != places[i]) chips[i]->ReplacePosition(places[i]);
}

/// Exchanges each chip of a ready line for one with which no line is left. Tells whether that did for all.
bool BreakLines(Services& services, const std::vector<SlotEntity*>& chips) {
    auto hasMatch = [&](auto* chip) { return HasMatch(services, *chip); };
    for (auto* chip : chips) {
        if (!hasMatch(chip)) continue;
        std::ranges::any_of(chips, [&](auto* other) {
            SwapPosition(*chip, *other);
            const bool isBroken = !hasMatch(chip) && !hasMatch(other);
            if (!isBroken) SwapPosition(*chip, *other);
            return isBroken;
        });
    }
    return std::ranges::none_of(chips, hasMatch);
}

/// The side of a chip on which the gap lies, and the sides of the gap from which the third chip may come.
struct CombinationPair {
    Direction gap;
    Direction third[3];
};
constexpr CombinationPair CombinationPairs[] = {
    {Direction::Bottom, {Direction::Bottom, Direction::Left, Direction::Right}},
    {Direction::Right, {Direction::Right, Direction::Top, Direction::Bottom}},
    {Direction::Left, {Direction::Left, Direction::Top, Direction::Bottom}},
    {Direction::Top, {Direction::Top, Direction::Right, Direction::Left}},
};

/// Makes a move by one exchange on a board without any: next to the gap at the end of two like chips it puts
/// a third. Exchanges that don't do are taken back.
class MoveMaker {
public:
    MoveMaker(Services& services, const std::vector<SlotEntity*>& chips)
        : _services(services), _chips(chips) {}

    bool Make() const {
        for (auto* chip : _chips)
            for (auto& pair : CombinationPairs)
                if (Make(*chip, pair)) return true;
        return false;
    }

private:
    bool Make(const SlotEntity& chip, const CombinationPair& pair) const {
        Index2D place = chip.position(), gap = Move(place, pair.gap), beyond = Move(place, Reflect(pair.gap));
        auto* partner = _services.Slot(beyond);
        if (!PlaceIsAvailableToMoves(_services, gap) || !IsColor(partner, chip.slotColor())) return false;
        if (HasLockedForActions(*_services.Cell(beyond))) return false;
        for (auto side : pair.third) {
            auto* third = GetExchangeable(gap, side);
            if (!third || !Exchange(chip, *partner, *third)) continue;
            MixingLog().Info(
                Format("slot {0}, toSlot {1}, movedPos {2}, slotWithSameColor {3}, swappedSlot {4}",
                       place.ToString(), beyond.ToString(), gap.ToString(), third->position().ToString(),
                       Move(gap, side).ToString()));
            return true;
        }
        return false;
    }

    /// The chip on this side of the gap, if it is being shuffled and could come into the gap.
    SlotEntity* GetExchangeable(Index2D gap, Direction side) const {
        auto* chip = _services.Slot(Move(gap, side));
        if (std::ranges::count(_chips, chip) == 0) return nullptr;
        auto& cell = *_services.Cell(chip->position());
        bool isHeld =
            IsLockedForActions(cell, ActionType::Mix) || HasFenceBetween(*_services.Cell(gap), cell, side);
        return isHeld ? nullptr : chip;
    }

    /// Puts another chip of the colour in place of the third one.
    bool Exchange(const SlotEntity& chip, const SlotEntity& partner, SlotEntity& third) const {
        auto same = std::ranges::find_if(_chips, [&](auto* other) {
            return other != &chip && other != &partner && other != &third && IsColor(other, chip.slotColor());
        });
        if (same == _chips.end()) return false;
        SwapPosition(**same, third);
        if (!HasMatch(_services, **same) && !HasMatch(_services, third)) return true;
        SwapPosition(**same, third);
        return false;
    }

    Services& _services;
    const std::vector<SlotEntity*>& _chips;
};

/// More attempts the more one colour outweighs the others.
int GetMaxMixCount(const Services& services) {
    auto colors = GetFieldColorsCount(
        services, [](const SlotEntity&, const CellEntity& cell) { return !HasLockedForActions(cell); });
    if (colors.size() < 2) return DefaultMaxMixCount;
    return int(float(colors[0].second) / float(colors[1].second) * DefaultMaxMixCount);
}

} // namespace

bool Mixing(Services& services, const std::vector<SlotEntity*>& chips) {
    auto hasMatch = [&](auto* chip) { return HasMatch(services, *chip); };
    std::vector<Index2D> before;
    for (auto* chip : chips) before.push_back(chip->position());
    const int byChance = GetMaxMixCount(services), max = 2 * byChance;
    for (int i = 1; i <= max; ++i) {
        Permute(chips, services.random.Recorded);
        // Chance alone rarely finds a large board in few colours without a ready line.
        if (std::ranges::any_of(chips, hasMatch) && !(i > byChance && BreakLines(services, chips))) continue;
        if (!IsCombinationsExists(services) && !MoveMaker(services, chips).Make()) continue;
        MixingLog().Info(Format("Mixing was complete by {0} iterations", i));
        return true;
    }
    // No arrangement will do: the old one at least has no ready line.
    for (size_t i = 0; i < chips.size(); ++i) chips[i]->ReplacePosition(before[i]);
    MixingLog().Error(Format("Can't mixing with {0} iterations!", max));
    return false;
}

bool CanMix(const Services& services) {
    ColorsCount colors;
    for (auto* chip : services.chips) {
        if (chip->isSpecial() && !chip->hasIce()) return true;
        if (chip->isColored()) Count(colors, chip->slotColor());
    }
    return std::ranges::any_of(colors, [](auto& color) { return color.second >= 3; });
}

bool IsMixable(const Services& services, const SlotEntity& chip) {
    return chip.isColored() && (!chip.hasLayer() || chip.layer() == 1) &&
           IsPlaceAvailable(services.Cell(chip.position()));
}

Shared<MixingSlotsCommand> CreateMixCommand(Services& services) {
    std::vector<SlotEntity*> chips;
    for (auto* chip : services.chips)
        if (IsMixable(services, *chip)) chips.push_back(chip);
    if (chips.empty()) return nullptr;
    auto command = Make<MixingSlotsCommand>();
    for (auto* chip : chips) command->Positioning.push_back({chip->position(), {}});
    command->Success = Mixing(services, chips);
    for (size_t i = 0; i < chips.size(); ++i) command->Positioning[i].second = chips[i]->position();
    return command;
}

} // namespace Tallow::QuillEngine
