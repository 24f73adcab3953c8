/*
 * Takes matches from the hit on their chips to the commands that show it. MatchingSystem stores
 * its results on the match entity: the chips hit, the open ones among them and, for a longer
 * match, the spawn data. The other rules wait for these parts, add neighbours and cells, and turn
 * them into commands that are queued at once, filed by trigger id or kept under another trigger.
 * RemoveMatchesSystem ends a match without spawn data and SpawnSpecialSystem one with it, so the
 * removal has to be made before the spawn.
 */
#include "engine/rules/Matching.h"

#include "engine/rules/Cells.h"
#include "engine/rules/Falling.h"
#include "engine/rules/Geometry.h"
#include "engine/rules/Matches.h"
#include "engine/rules/Moves.h"
#include "engine/rules/Removal.h"
#include "engine/rules/Slots.h"
#include "platform/core/QLog/LogManager.h"

namespace Tallow::QuillEngine {

namespace {

/// The chip that was matched; another rule may have moved it since.
SlotEntity* GetMatched(const Services& services, RemovedIndex matched) {
    if (auto* chip = FindSlot(services, matched)) return chip;
    // The creation index still identifies a chip whose position has changed. When that finds
    // nothing either, the caller gets null and drops the match.
    auto moved = std::ranges::find(services.chips, matched.CreationIndex, &SlotEntity::creationIndex);
    if (moved == services.chips.end()) return nullptr;
    QLog::LoggerOf<"MatchingSystem">().Warn("Can't find slot by position");
    return *moved;
}

// The place must have a cell, as it is dereferenced without a check.
bool IsLocked(const Services& services, Index2D index, ActionType actions) {
    return IsLockedForActions(*services.Cell(index), actions);
}

/// Cascades are shown as their chips land, in any order. One that replaces a layered chip must wait for those
/// that hit it before, or they would wait for that chip for ever.
FieldCommandPtr CreateBarrier(const Services& services, const MatchEntity& match) {
    if (!match.hasTriggerId() || match.combination()->CombinationType() == SlotCombinations::Match3)
        return nullptr;
    // This must run before the match hits its chips: the command records the chip's layer as it is
    // now.
    auto* chip = services.Slot(GetSpawnPosition(services, match));
    if (!chip || !chip->hasLayer()) return nullptr;
    return Make<LayerDestroyCommand>(chip->position(), chip->creationIndex(), chip->layer());
}

} // namespace

void MatchingSystem::Execute(const std::vector<MatchEntity*>& matches) {
    auto& game = _services.contexts.game;
    // The cycle goes up once for the whole batch, even if every match in it is dropped. The
    // commands are filed under it, and SettleRestingSystem sees by it that something happened.
    game.ReplaceGameCycle(game.gameCycle() + 1);
    std::vector<SlotEntity*> chips;
    for (auto* match : matches) {
        chips.clear();
        for (auto& matched : match->combination()->MatchIndexes)
            chips.push_back(GetMatched(_services, matched));
        // One missing or destroyed chip cancels the whole match before anything is hit. So if an
        // earlier match of the batch destroyed a shared chip, the later one ends here.
        if (std::ranges::any_of(chips, [](auto* chip) { return !chip || chip->isDestroyed(); })) {
            match->Destroy();
            continue;
        }
        auto barrier = CreateBarrier(_services, *match);
        HitChips(*match, chips);
        MakeSpecial(*match, chips, std::move(barrier));
    }
}

void MatchingSystem::HitChips(MatchEntity& match, const std::vector<SlotEntity*>& chips) {
    std::vector<RemovedIndex> hit, open;
    for (auto* chip : chips) {
        // A chip locked against matching stays in the combination but isn't hit.
        if (IsLocked(_services, chip->position(), ActionType::Match)) continue;
        hit.push_back(ToRemoveIndex(*chip));
        // Ice is asked about before the hit, which may change it. An iced chip is hit too, but it
        // doesn't pass the match on to its neighbours.
        if (!chip->hasIce()) open.push_back(ToRemoveIndex(*chip));
    }
    RemoveSlotsInIndexes(_services, hit);
    // Both lists are added even when empty, because the later rules filter on their presence.
    // Without them a match would never reach RemoveMatchesSystem and end.
    match.AddDestroyedSlots(std::move(hit));
    match.AddAvailableForAroundDestroyedSlots(std::move(open));
}

void MatchingSystem::MakeSpecial(MatchEntity& match, const std::vector<SlotEntity*>& chips,
                                 FieldCommandPtr barrier) {
    auto* special = CreateSlotFromMatch(_services, match);
    // A short match gets no spawn data, which is how RemoveMatchesSystem knows that it may end it.
    if (!special) return;
    Index2D place = special->position();
    // SpawnSpecialSystem finds the chip by this mark, and RemoveCellsSystem doesn't take a marked
    // chip for one that survived the match.
    special->SetSpauning(true);
    special->AddCombinationType(match.combination()->CombinationMatchDisposition);
    if (CanMove(_services, place)) special->SetFalling(true);

    std::vector<RemovedIndex> flying;
    // The chip at the special one's own place is listed even if it is locked; the others must be
    // free both to match and to move.
    for (auto* chip : chips)
        if (chip->position() == place ||
            !IsLocked(_services, chip->position(), ActionType::Match | ActionType::Moving))
            flying.push_back(ToRemoveIndex(*chip));
    match.AddSpawnData({place, std::move(flying), std::move(barrier)});
    if (!match.isAuto()) _services.events.OnCombinationCreated.Raise(match.combination()->CombinationType());
}

void RemoveSlotsAroundSystem::Execute(const std::vector<MatchEntity*>& matches) {
    for (auto* match : matches) {
        auto around = GetSlotsAround(_services, match->availableForAroundDestroyedSlots());
        // With no neighbours hit, the match gets no such part, and CreateRemoval asks for it
        // before reading.
        if (around.empty()) continue;
        RemoveSlotsInIndexes(_services, around);
        match->AddDestroyedSlotsAround(std::move(around));
    }
}

void RemoveCellsSystem::Initialize() {
    auto& game = _services.contexts.game;
    if (!game.hasMatchCounter()) game.gameBoardEntity()->AddMatchCounter(0);
}

void RemoveCellsSystem::Execute(const std::vector<MatchEntity*>& matches) {
    auto& game = _services.contexts.game;
    for (auto* match : matches) {
        std::string trigger = match->hasTriggerId() ? match->triggerId() : "";
        // The trigger is set before the cells are processed, anew for each match.
        // RemoveMatchesSystem takes it away after its batch.
        game.ReplaceCurrentRemoveCellTrigger(trigger);
        std::vector<Index2D> indexes;
        for (auto& matched : match->combination()->MatchIndexes) indexes.push_back(matched.Index);
        auto removed = ProcessRemovedInteractionCellIndexes(_services, indexes, RemoveTriggerType::Match,
                                                            match->availableForAroundDestroyedSlots());

        // What stays are places whose cell wasn't removed directly and where no old chip lives on.
        // Of three places, one with a removed cell and one with a surviving chip leave one; the
        // new special chip doesn't count as a survivor.
        std::erase_if(indexes, [&](Index2D index) {
            auto* chip = _services.Slot(index);
            return std::ranges::count(removed.Direct, index, &RemovedIndex::Index) > 0 ||
                   (chip && !chip->isDestroyed() && !chip->isSpauning());
        });
        game.CreateEntity().AddFilled({std::move(indexes), std::move(trigger), {}});
        if (removed.IsNotEmpty()) match->AddRemovedCells(std::move(removed));
    }
}

void RemoveUnderTransparentCellsSystem::Execute(const std::vector<MatchEntity*>& matches) {
    if (_transparent.IsEmpty()) return;
    for (auto* match : matches) {
        RemovedCellIndexes removed;
        for (auto& matched : match->combination()->MatchIndexes) {
            // Three layers are needed: the cell at the place, a transparent one below it and a
            // covering floor below that. If one is missing or of another kind, the place is
            // skipped.
            auto* top = Below(*_services.Cell(matched.Index));
            auto* floor = top ? Below(*top) : nullptr;
            if (!floor || !top->isTransparent() || !floor->isCovering()) continue;
            // The floor is noted before the hit, which may take it away, and is listed only if the
            // hit had an effect.
            RemovedIndex layer = ToRemoveIndex(*floor);
            if (FireOnRemoveCells(_services, *top, RemoveSource::Directly, RemoveTriggerType::Match))
                removed.Direct.push_back(layer);
        }
        // The cells found earlier are kept and these added; a plain replacement would lose them to
        // the presentation.
        if (removed.IsNotEmpty())
            match->ReplaceRemovedCells(match->hasRemovedCells() ? match->removedCells() + removed : removed);
    }
}

namespace {
/// What the match removed, or none.
Shared<DestroyItemsCommand> CreateRemoval(const MatchEntity& match) {
    auto command = Make<DestroyItemsCommand>();
    // The chips of a longer match are seen to fly into the special chip.
    if (match.combination()->CombinationType() == SlotCombinations::Match3)
        command->AddSlots(match.destroyedSlots());
    if (match.hasDestroyedSlotsAround()) command->AddSlots(match.destroyedSlotsAround());
    if (match.hasRemovedCells()) {
        command->AddCells(match.removedCells().Direct);
        command->AddAroundCells(match.removedCells().Around);
    } else if (command->SlotIndexes.empty()) {
        // Without chips or cells there is nothing to show. A match with removed cells gives a
        // command even when no chip is listed.
        return nullptr;
    }
    return command;
}

/// The making of a special chip that waits for a trigger.
TriggeredCommandPtr CreateSpawn(const MatchEntity& match, SpawnSpecialSlotData data,
                                const std::string& triggerId) {
    auto spawn = Make<SpawnSlotCommand>(std::move(data), triggerId);
    if (match.hasRemovedCells()) spawn->AddAroundCells(match.removedCells().Around);
    if (!match.spawnData().barrier) return spawn;
    // In series the barrier comes first, so the special chip isn't made until the layer command is
    // done.
    return Make<SerialCommand>(std::vector<FieldCommandPtr>{match.spawnData().barrier, spawn}, triggerId);
}
} // namespace

void RemoveMatchesSystem::Execute(const std::vector<MatchEntity*>& matches) {
    auto& game = _services.contexts.game;
    auto together = Make<ParallelCommand>();
    for (auto* match : matches) {
        if (auto command = CreateRemoval(*match)) {
            if (match->hasTriggerId()) {
                command->SetTriggerId(match->triggerId());
                _services.commands.AddById(std::move(command), game.gameCycle(), false);
            } else if (match->hasByTrigger()) {
                auto& [triggerId, id] = match->byTrigger();
                // The removal waits under the other trigger, where SpawnSpecialSystem may join a
                // spawn to it.
                GetMovingCommands(_services).triggeredData[triggerId][id] = std::move(command);
            } else {
                together->Add(std::move(command));
            }
        }
        // A match with spawn data lives on, as SpawnSpecialSystem still needs its parts.
        if (!match->hasSpawnData()) match->Destroy();
    }
    if (!together->Commands.empty()) _services.commands.Enqueue(std::move(together));
    game.RemoveCurrentRemoveCellTrigger();
}

void SpawnSpecialSystem::Execute(const std::vector<MatchEntity*>& matches) {
    auto together = Make<SpawnSlotsCommand>();
    bool isSlave = false;
    for (auto* match : matches) {
        // The chip must still bear the mark from MakeSpecial, so SpawnSlotReleaseSystem may clear
        // it only after this rule.
        SlotEntity* special = nullptr;
        for (auto* chip : _services.contexts.slot.GetEntitiesWithPosition(match->spawnData().specialIndex))
            if (chip->isSpauning()) special = chip;
        // If the chip at this place was locked against matching, HitChips left it out, so wasHit
        // is false and the data gets true.
        bool wasHit =
            std::ranges::count(match->destroyedSlots(), special->position(), &RemovedIndex::Index) > 0;
        SpawnSpecialSlotData data{CreatableSlot(*special), match->spawnData().indexes, !wasHit};

        if (match->hasTriggerId()) {
            _services.commands.AddById(CreateSpawn(*match, std::move(data), match->triggerId()),
                                       _services.contexts.game.gameCycle(), match->isSlave());
            special->ReplaceByTrigger(_services.triggers.Next(match->triggerId()));
        } else if (match->hasByTrigger()) {
            auto& [triggerId, id] = match->byTrigger();
            auto spawn = CreateSpawn(*match, std::move(data), triggerId);
            auto& waiting = GetMovingCommands(_services).triggeredData[triggerId][id];
            // The slot may already hold the removal of the same match. Both are then shown
            // together; storing the spawn alone would drop the removal.
            if (waiting)
                spawn = Make<ParallelCommand>(std::initializer_list<FieldCommandPtr>{spawn, waiting});
            waiting = std::move(spawn);
        } else {
            together->SpawnInfos.push_back(std::move(data));
            // One slave match is enough to make the joint command a slave.
            isSlave |= match->isSlave();
        }
        match->Destroy();
    }
    if (!together->SpawnInfos.empty()) _services.commands.Insert(std::move(together), isSlave);
}

void SpawnSlotReleaseSystem::Execute(const std::vector<SlotEntity*>& chips) {
    for (auto* chip : chips) {
        // A chip that is still falling keeps its trigger; one at rest has no more use for it here.
        if (chip->hasByTrigger() && !chip->isFalling()) chip->RemoveByTrigger();
        chip->SetSpauning(false);
    }
}

void SettleRestingSystem::Execute() {
    std::pair now(_services.spentMoves, _services.contexts.game.gameCycle());
    // The exchange stores the new pair and gives back the old, so each change settles the board
    // once: a cycle going from 4 to 5 does so, and the next update with 5 and the same moves
    // doesn't.
    if (std::exchange(_seen, now) != now) Settle(_services);
}

} // namespace Tallow::QuillEngine
