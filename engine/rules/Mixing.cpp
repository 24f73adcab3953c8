#include "engine/rules/Cells.h"
#include "engine/rules/Geometry.h"
#include "engine/rules/Matches.h"
#include "engine/rules/Slots.h"
#include "engine/rules/ValidMoves.h"
#include "platform/core/QLog/LogManager.h"
#include "platform/core/Text.h"

namespace Tallow::QuillEngine {

static constexpr auto& Log = QLog::LoggerOf<"MixingExtentions">;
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

/// Makes a move by one exchange on a board without any: of three chips in a row the outer ones shall have one
/// colour, and so shall a chip beside the gap between them. Exchanges that don't do are taken back.
class MoveMaker {
public:
    MoveMaker(Services& services, const std::vector<SlotEntity*>& chips)
        : _services(services), _chips(chips) {}

    bool Make() const {
        // For each chip: the gap on one side of it, its partner on the other.
        for (auto* chip : _chips)
            for (auto side : {Direction::Bottom, Direction::Right, Direction::Left, Direction::Top})
                if (Make(*chip, side)) return true;
        return false;
    }

private:
    bool Make(const SlotEntity& chip, Direction side) const {
        Index2D gap = Move(chip.position(), side), beyond = Move(chip.position(), Reflect(side));
        auto* partner = _services.Slot(beyond);
        if (!PlaceIsAvailableToMoves(_services, gap) || !IsColor(partner, chip.slotColor())) return false;
        if (HasLockedForActions(*_services.Cell(beyond))) return false;
        bool isVertical = side == Direction::Top || side == Direction::Bottom;
        for (auto next : {side, isVertical ? Direction::Left : Direction::Top,
                          isVertical ? Direction::Right : Direction::Bottom}) {
            auto* third = _services.Slot(Move(gap, next));
            if (!third || std::ranges::count(_chips, third) == 0 || third->hasIce()) continue;
            auto& cell = *_services.Cell(third->position());
            if (IsLockedForActions(cell, ActionType::Mix) ||
                HasFenceBetween(*_services.Cell(gap), cell, next))
                continue;
            if (Exchange(chip, *partner, *third)) return true;
        }
        return false;
    }

    /// Puts another chip of the colour in place of the third one.
    bool Exchange(const SlotEntity& chip, const SlotEntity& partner, SlotEntity& third) const {
        for (auto* same : _chips) {
            if (same == &chip || same == &partner || same == &third || !IsColor(same, chip.slotColor()))
                continue;
            SwapPosition(*same, third);
            if (!HasMatch(_services, *same) && !HasMatch(_services, third)) return true;
            SwapPosition(*same, third);
            return false;
        }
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
    int max = GetMaxMixCount(services);
    for (int i = 1; i <= max; ++i) {
        Permute(chips, services.random.Recorded);
        if (std::ranges::any_of(chips, hasMatch)) continue;
        if (!IsCombinationsExists(services) && !MoveMaker(services, chips).Make()) continue;
        Log().Info(Format("Mixing was complete by {0} iterations", i));
        return true;
    }
    // No arrangement will do: the old one at least has no ready line.
    for (size_t i = 0; i < chips.size(); ++i) chips[i]->ReplacePosition(before[i]);
    Log().Error(Format("Can't mixing with {0} iterations!", max));
    return false;
}

Shared<MixingSlotsCommand> CreateMixCommand(Services& services) {
    std::vector<SlotEntity*> chips;
    for (auto* chip : services.chips) {
        bool isPlain = chip->isColored() && chip->hasSlotColor() && (!chip->hasLayer() || chip->layer() == 1);
        if (isPlain && IsPlaceAvailable(services.Cell(chip->position()))) chips.push_back(chip);
    }
    if (chips.empty()) return nullptr;
    auto command = Make<MixingSlotsCommand>();
    for (auto* chip : chips) command->Positioning.push_back({chip->position(), {}});
    command->Success = Mixing(services, chips);
    for (size_t i = 0; i < chips.size(); ++i) command->Positioning[i].second = chips[i]->position();
    return command;
}

} // namespace Tallow::QuillEngine
