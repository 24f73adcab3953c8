/*
 * Puts new chips on the board on request: a changed chip, purchased boosters or a thrown rainbow.
 * The three handlers settle on a place first, given or searched for, then replace what stands
 * there and queue a command that carries the new chip. ReplaceSlot does the bare exchange;
 * CollectAndReplaceSlot and ClearPlace run RemoveWholeSlot on the old chip beforehand. A request
 * for which no usable place is found is passed over without a command.
 */
#include "engine/requests/ChipRequests.h"

#include "engine/factories/SlotFactory.h"
#include "engine/requests/CommandSystems.h"
#include "engine/rules/Cells.h"
#include "engine/rules/Removal.h"
#include "engine/rules/Slots.h"
#include "engine/rules/ValidMoves.h"

namespace Tallow::QuillEngine {

SlotEntity& ReplaceSlot(Services& services, SlotType type, Index2D index) {
    SlotColor color{};
    auto* old = services.Slot(index);
    // The colour has to be read before the loop below destroys the chip. Without an old colour the
    // value-initialised one is kept.
    if (old && old->hasSlotColor()) color = old->slotColor();
    while (old) {
        // A chip can hold another in childSlot, and that one another. The link is read before
        // Destroy, as the entity can't be asked afterwards.
        SlotEntity* layer = old->hasChildSlot() ? old->childSlot() : nullptr;
        old->Destroy();
        old = layer;
    }
    auto& chip = CreateSlot(services.contexts.slot, type, index);
    // A colour that CreateSlot has already given wins over the old one.
    if (chip.isColored() && !chip.hasSlotColor()) chip.AddSlotColor(color);
    return chip;
}

SlotEntity& CollectAndReplaceSlot(Services& services, SlotType type, Index2D index) {
    // RemoveWholeSlot must see the old chip while it still stands there, so it comes before
    // ReplaceSlot destroys it.
    if (auto* old = services.Slot(index)) RemoveWholeSlot(services, *old);
    return ReplaceSlot(services, type, index);
}

namespace {

bool IsOrdinary(const SlotEntity& chip) { return chip.isColored() && !chip.isFalling() && !chip.isSpecial(); }
// The chip's layer has reached its goalLayer; a chip that lacks either component doesn't count.
bool HasWorm(const SlotEntity& chip) {
    return chip.hasGoalLayer() && chip.hasLayer() && chip.layer() >= chip.goalLayer();
}

/// The place of an ordinary chip that passes the test; of one with a worm only where there is no other.
std::optional<Index2D> FindOrdinary(Services& services, const std::function<bool(const SlotEntity&)>& test) {
    // Two passes over the board: the first refuses chips with a worm, the second takes them too. A
    // chip with a worm is thus returned only if the first pass found nothing.
    for (bool mayHaveWorm : {false, true})
        if (auto index = GetFirstAvailableIndex(services, [&](auto& chip) {
                return IsOrdinary(chip) && (mayHaveWorm || !HasWorm(chip)) && test(chip);
            }))
            return index;
    return {};
}

/// Where a booster goes for which the game named no place: where the replay had it, else on an ordinary chip,
/// else on any cell.
std::optional<Index2D> FindBoosterPlace(Services& services, SlotType type,
                                        const std::vector<Index2D>& excluded) {
    if (services.player && !services.player->BonusesPurchase.empty()) {
        // A reference, so that the erase below uses up the player's own record and the next
        // booster gets the next entry. A recorded place is returned without a look at the excluded
        // ones.
        auto& recorded = services.player->BonusesPurchase;
        Index2D index = recorded.front().Index();
        recorded.erase(recorded.begin());
        return index;
    }
    // A rainbow also needs neighbours at its place, a demand that holds for the fallback to any
    // cell as well.
    auto isFree = [&](Index2D index) {
        return std::ranges::find(excluded, index) == excluded.end() &&
               (type != SlotType::Rainbow || HasNeighbors(services, index));
    };
    if (auto index = GetFirstAvailableIndex(
            services, [&](auto& chip) { return IsOrdinary(chip) && isFree(chip.position()); }))
        return index;
    return GetFirstAvailableCell(services, [&](auto& cell) { return isFree(cell.position()); });
}

/// Clears a place for a booster: its chip counts as collected, and what locks the cell goes.
void ClearPlace(Services& services, CellEntity& cell) {
    if (auto* chip = services.Slot(cell.position())) {
        RemoveWholeSlot(services, *chip);
        chip->Destroy();
    }
    // Runs even if the cell had no chip, since a lock can cover an empty cell. The command is
    // queued only when at least one layer went.
    if (!HasLockedForActions(cell)) return;
    if (int count = DestroyAllChildren(services, cell, RemoveTriggerType::Match))
        services.commands.Enqueue(Make<DestroyCellChildCommand>(cell.position(), count));
}

} // namespace

void ChangeSlots(Services& services, const RequestSystem::Batch& requests) {
    for (auto* request : requests) {
        auto index = request->hasIndex() ? std::optional(request->index())
                                         : FindOrdinary(services, [](auto&) { return true; });
        // A given place may be empty, and then nothing is changed: this request exchanges chips
        // and doesn't fill gaps.
        if (!index || !services.Slot(*index)) continue;
        auto command =
            Make<ChangeSlotCommand>(CreatableSlot(CollectAndReplaceSlot(services, request->slot(), *index)));
        if (request->isForce())
            services.commands.AddForced(command);
        else
            services.commands.Enqueue(command);
        services.log.AddCheat(services.contexts.game.moves(), request->slot(), *index);
    }
}

void SetBoosters(Services& services, const RequestSystem::Batch& requests) {
    std::vector<CreatableSlot> boosters;
    for (auto* request : requests) {
        auto& [data, excluded] = request->boosters();
        for (auto [type, given] : data) {
            // A place that the request names is taken as it is; the exclusions bind only the
            // search. HasCell then drops places without a cell, recorded ones included.
            auto index = given ? given : FindBoosterPlace(services, type, excluded);
            if (!index || !HasCell(services, *index)) continue;
            ClearPlace(services, *services.Cell(*index));
            boosters.emplace_back(ReplaceSlot(services, type, *index));
            services.log.AddBonusPurchase(type, *index);
        }
    }
    // The boosters of the whole batch go into one command, and none is queued if no booster found
    // a place.
    if (!boosters.empty()) services.commands.Enqueue(Make<SetBoostersCommand>(std::move(boosters)));
}

void ThrowRainbows(Services& services, const RequestSystem::Batch& requests) {
    for (auto* request : requests) {
        auto index = request->throwRainbow();
        if (!index)
            index = FindOrdinary(services, [&](auto& chip) {
                return !chip.hasIce() && HasNeighbors(services, chip.position());
            });
        // Unlike ChangeSlots, this asks for a cell and not for a chip, so a rainbow can land on an
        // empty cell.
        if (!index || !HasCell(services, *index)) continue;
        services.commands.Enqueue(Make<AddRainbowCommand>(
            CreatableSlot(CollectAndReplaceSlot(services, SlotType::Rainbow, *index)), *index));
        services.log.AddCheat(services.contexts.game.moves(), SlotType::Rainbow, *index);
    }
}

} // namespace Tallow::QuillEngine
