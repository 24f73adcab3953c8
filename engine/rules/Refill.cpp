/*
 * Keeps the board filling: free entries get new chips, those step into the entry, and drop items
 * leave at baskets. FillSystem makes a chip above its entry and marks it new, which wakes
 * FallNewSlotsSystem to give it its first path. Once nothing falls, nothing was made and no chip
 * can move, FillSystem ends the filling and resets the colour preference that GeneratorCheatSystem
 * set at its start.
 */
#include "engine/rules/Refill.h"

#include "engine/rules/Cells.h"
#include "engine/rules/Falling.h"
#include "engine/rules/Geometry.h"
#include "engine/rules/Moves.h"
#include "engine/rules/Removal.h"
#include "engine/rules/Slots.h"

namespace Tallow::QuillEngine {

namespace {
/// Whether a chip can come in here now.
bool IsFree(const Services& services, const CellEntity& entry) {
    return !services.Slot(entry.position()) && IsAvailableForSlot(entry) &&
           !IsLockedForActions(entry, ActionType::Moving);
}
} // namespace

void GeneratorCheatSystem::Execute(const std::vector<GameEntity*>&) {
    auto& settings = _services.config.Settings.GeneratorCheat;
    auto& game = _services.contexts.game;
    int moves = game.moves();
    // MoveTo is included and MoveFrom is not: with 3 and 8 it works from 7 moves left down to 3.
    if (!game.isGeneratorCheat() || moves < settings.MoveTo || moves >= settings.MoveFrom) return;
    if (_services.generatorCheat.IsActive()) return;

    std::vector<int> columns;
    ColorsCount colors;
    IndexSet seen;
    for (auto* entry : _services.cells) {
        if (!entry->isEntry() || !IsFree(_services, *entry)) continue;
        auto [x, y] = entry->position();
        columns.push_back(x);
        for (Index2D index :
             {Index2D{x, y + 1}, {x, y + 2}, {x - 1, y}, {x + 1, y}, {x + 1, y + 1}, {x - 1, y + 1}}) {
            auto* chip = _services.Slot(index);
            // A chip that borders on two free entries is counted once.
            if (seen.Add(index) && chip && chip->hasSlotColor()) Count(colors, chip->slotColor());
        }
    }
    // Guards the search for the maximum below, which needs at least one colour.
    if (colors.empty()) return;
    // Three free entries at 2 each with a maximum of 5 give 5. The size must be read before the
    // columns are moved away.
    int count = std::min(settings.CountByGenerator * int(columns.size()), settings.CountMax);
    _services.generatorCheat = {std::ranges::max_element(colors, {}, &ColorsCount::value_type::second)->first,
                                std::move(columns), count, settings.MinWeight};
}

void FillSystem::Execute() {
    auto& game = _services.contexts.game;
    if (!game.isFilling()) return;
    // Read before the entries are served, because Generate itself sets chips falling.
    bool hasStopped = _falling.IsEmpty(), generated = false;
    for (auto* entry : _entries)
        if (IsFree(_services, *entry) && Generate(*entry)) generated = true;
    if (!hasStopped) return;
    if (generated) {
        // The fall goes on, and so do the paths: each chip has one move for the presentation to follow.
        for (auto* chip : _moving) chip->SetFalling(true);
        return;
    }
    // A fall begins only above its holes, but it can open ways for chips further down.
    if (CanAnyMove(_services)) return SetFalling(_services, _services.Rows());
    game.SetFilling(false);
    _services.generatorCheat = {};
}

bool FillSystem::Generate(CellEntity& entry) {
    auto* chip = _generators.Generate(entry.entryType(), Move(entry.position(), Direction::Top));
    if (!chip) return false;
    // FallNewSlotsSystem reads this number as the chip's entry order, which comes first when
    // HandOver sorts.
    IncrementGenerateOrder(entry);
    chip->SetNew(true);
    chip->SetFalling(true);
    chip->AddView(CreatableSlot(*chip));
    return true;
}

// For an entry at (4,0) the chip is made at (4,-1), and its path begins with the step to (4,0).
void FallNewSlotsSystem::Execute(const std::vector<SlotEntity*>& chips) {
    auto& board = *_services.contexts.game.gameBoardEntity();
    for (auto* chip : chips) {
        Index2D from = chip->position(), to = Move(from, Direction::Bottom);
        int order = board.hasMovingIndexes() ? board.movingIndexes()[to] : 0;
        auto move = MakeMove(chip->creationIndex(), from, {to}, order);
        move->EntryOrder = _services.Cell(to)->generateOrder();
        move->WithActivate = true;
        chip->AddMoving(std::move(move));
        chip->ReplacePosition(to);
        AddToMoveOrder(_services, *chip);
        chip->SetMoveOnLast(true);
        chip->SetNew(false);
    }
    // Dropped after the loop, since each new chip looks up its order there.
    if (board.hasMovingIndexes()) board.RemoveMovingIndexes();
}

void BasketSystem::Execute() {
    if (_baskets.IsEmpty()) return;
    std::vector<RemovedIndex> collected;
    for (auto* basket : _baskets) {
        auto* item = _services.Slot(basket->position());
        // Ice keeps an item in: a hit would take off the ice and leave the item on the board.
        if (!item || !item->hasDropDown() || item->hasIce() ||
            IsLockedForActions(*basket, ActionType::Basket))
            continue;
        collected.push_back(ToRemoveIndex(*item));
        // Comes before the removal, so that the item already has its trigger when the path of a
        // destroyed chip is gathered.
        Collect(*item);
    }
    if (collected.empty()) return;
    RemoveSlotsInIndexes(_services, collected);
    for (auto* chip : _moving.GetEntities()) chip->SetStopped(true);
}

void BasketSystem::Collect(SlotEntity& item) {
    auto command = Make<DestroyItemsCommand>(RemoveSourceData{RemoveSources::DropItem, item.position()});
    if (item.hasMoving()) {
        // It is seen to arrive first.
        command->SetTriggerId(CreateTrigger(_services));
        // The path fires this id at its end and so releases the waiting command. Both uses of the
        // id must precede the handing over of the command.
        item.ReplaceTriggerId(command->TriggeredId);
        _services.commands.AddById(std::move(command), _services.contexts.game.gameCycle(), false);
    } else {
        _services.commands.Enqueue(std::move(command));
    }
    item.SetFalling(true);
    // HitSlot does not raise this event, so the item is counted once.
    _services.events.OnDropItemCollected.Raise(item.dropDown());
}

} // namespace Tallow::QuillEngine
