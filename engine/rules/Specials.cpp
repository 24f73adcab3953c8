/*
 * Sets off special chips in two steps: OnSlotMatched only works out what a chip hits, then
 * ProcessSpecialSlot removes it and records commands that show it. ExecuteSpecials repeats this in
 * waves, fed by the specials that each blast activates. The board has therefore already changed
 * when SpecialSlotsActivateSystem hands the commands over. The activated flag links the steps: it
 * keeps a waiting chip from being queued twice and is cleared on a chip that survives.
 */
#include "engine/rules/Specials.h"

#include "engine/rules/Cells.h"
#include "engine/rules/Geometry.h"
#include "engine/rules/Removal.h"
#include "engine/rules/Slots.h"
#include "platform/core/Json.h"
#include "platform/core/QLog/LogManager.h"

namespace Tallow::QuillEngine {

static constexpr auto& SpecialsLog = QLog::LoggerOf<"SpecialSlotExecutor">;

namespace {

/// What a special chip does where it stands. Nothing is removed yet.
struct SpecialSlotMatchInfo {
    std::vector<Index2D> SpecialSlots;   // set off by it
    std::vector<Index2D> CellsToProcess; // hit by it
    // Slots are hit directly, AroundSlots for standing next to them. Both hold creation indexes as
    // well as places, so a hit is tied to one chip and not to whatever stands there later.
    std::vector<RemovedIndex> Slots, AroundSlots;
    RemoveSourceData Source;
    RemoveTriggerType Trigger{};
    bool WithAround = false;
    std::optional<Effects> Effect;
};

struct Blast {
    int radius;
    int corner; // how far the shape is cut at its outermost columns
    Effects effect;
    RemoveSources source;
};
// Indexed by the distance of the slot type from SlotType::Petard, so the rows must keep the order
// of that enum.
constexpr Blast Blasts[] = {
    {1, 1, Effects::PetardBlow, RemoveSources::Petard},
    {2, 1, Effects::BombBlow, RemoveSources::Bomb},
    {3, 2, Effects::DynamiteBlow, RemoveSources::Dynamite},
    {4, 3, Effects::BarrelBlow, RemoveSources::Barrel},
};

/// How a blast treats what stands at a place other than its own.
void HitByBlast(Services& services, Index2D index, SpecialSlotMatchInfo& info) {
    auto* chip = services.Slot(index);
    // Four outcomes follow. An ordinary chip is hit and its cell too; an obstacle or iced chip is
    // hit but spares the cell; a special without ice is set off instead of hit; anything else,
    // such as a locked chip, a rainbow or an empty place, leaves just the cell to be tried.
    bool isOpen = chip && !chip->isDestroyed() && (chip->hasDestructable() || chip->hasIce()) &&
                  !IsLockedForActions(*services.Cell(index), ActionType::Cross);
    if (isOpen && (!chip->isSpecial() || chip->hasIce())) {
        info.Slots.push_back(ToRemoveIndex(*chip));
        if (chip->isObstacle() || chip->hasIce()) return; // they shield the cell
    } else if (isOpen && !chip->isActivated() && !chip->isSpauning() && !IsRainbow(chip)) {
        // Set at once, so that another blast of the same wave finds the chip activated and doesn't
        // queue it a second time.
        chip->SetActivated(true);
        info.SpecialSlots.push_back(index);
    }
    info.CellsToProcess.push_back(index);
}

/// A square with its corners cut, column by column, each from the bottom.
SpecialSlotMatchInfo GoOff(Services& services, const Blast& blast, const SlotEntity& chip) {
    Index2D center = chip.position();
    SpecialSlotMatchInfo info{.Source = {blast.source, center, blast.radius},
                              .Trigger = RemoveTriggerType::Cross,
                              .Effect = blast.effect};
    for (int dx = -blast.radius; dx <= blast.radius; ++dx) {
        // Column height shrinks only near the outer edge. Radius 2 with corner 1 gives heights 1,
        // 2, 2, 2, 1, a 5 by 5 square without its four corners; radius 1 with corner 1 gives 0, 1,
        // 0, a plus of five places.
        int height = blast.radius - std::max(0, blast.corner - (blast.radius - std::abs(dx)));
        for (int dy = height; dy >= -height; --dy) {
            Index2D index{center.x + dx, center.y + dy};
            if (!services.Contains(index)) continue;
            if (index != center) {
                HitByBlast(services, index, info);
                continue;
            }
            // The chip that goes off hits itself as well. Under ice it loses the ice first, so its
            // cell is spared.
            info.Slots.push_back(ToRemoveIndex(chip));
            if (!chip.hasIce()) info.CellsToProcess.push_back(index);
        }
    }
    std::erase_if(info.CellsToProcess, [&](Index2D index) { return !services.Cell(index)->isSlotOnStart(); });
    return info;
}

/// Two rainbows take everything but rainbows, drop items and what is locked in.
SpecialSlotMatchInfo TakeAll(Services& services, const SlotEntity& rainbow) {
    auto& partner = rainbow.specialMatch();
    // Both rainbows are listed by hand because the loop below skips rainbows; others on the board
    // stay. SpecialSlots remains empty, so specials taken here add nothing to the next wave.
    SpecialSlotMatchInfo info{.Slots = {ToRemoveIndex(rainbow), {partner.Position, partner.CreationIndex}},
                              .Source = {RemoveSources::RainbowCombine, rainbow.position()},
                              .Trigger = RemoveTriggerType::RainbowCombine};
    for (auto* cell : services.cells) {
        info.CellsToProcess.push_back(cell->position());
        auto* chip = services.Slot(cell->position());
        if (chip && !HasLockedForActions(*cell) && !IsRainbow(chip) && !chip->hasDropDown())
            info.Slots.push_back(ToRemoveIndex(*chip));
    }
    return info;
}

/// The kind of uncoloured chip that a rainbow takes when there is no colour to take.
SlotType GetUncoloredType(const Services& services) {
    for (auto* chip : services.chips)
        if (chip->isDestroyByRainbow() && !chip->isColored() && !chip->isDestroyed()) return chip->slotType();
    // Ordinary stands for "nothing found"; TakeColor checks for it and then takes only the rainbow
    // itself.
    return SlotType::Ordinary;
}

/// A rainbow takes all chips of its partner's colour or kind; without a partner, of the most common colour.
SpecialSlotMatchInfo TakeColor(Services& services, const SlotEntity& rainbow) {
    SpecialSlotMatchInfo info{.CellsToProcess = {rainbow.position()},
                              .Slots = {ToRemoveIndex(rainbow)},
                              .Source = {RemoveSources::Rainbow, rainbow.position()},
                              .Trigger = RemoveTriggerType::Rainbow,
                              .WithAround = true};
    std::optional<SlotColor> color;
    SlotType type = SlotType::Ordinary;
    // A partner's colour wins over its type: the type counts only when there is no colour. The
    // policy is asked, and its answer logged, only without a partner.
    if (rainbow.hasSpecialMatch()) {
        color = rainbow.specialMatch().Color;
        type = rainbow.specialMatch().Type;
    } else {
        color = services.policies.RainbowColorPolicy(services.contexts);
        services.log.AddRainbowColor(color);
        if (!color) type = GetUncoloredType(services);
    }
    if (!color && type == SlotType::Ordinary) return info;

    for (auto* chip : services.chips) {
        auto& cell = *services.Cell(chip->position());
        if (!chip->isDestroyByRainbow() || chip->isDestroyed() || IsSlotDisabled(cell)) continue;
        if (color ? !IsColor(chip, *color) : chip->slotType() != type) continue;
        // A locked chip isn't hit, yet its cell is still listed below, as what locks it may be a
        // layer there.
        if (!IsLockedForActions(cell, ActionType::Rainbow)) {
            info.Slots.push_back(ToRemoveIndex(*chip));
            if (chip->isObstacle() || chip->hasIce()) continue;
        }
        info.CellsToProcess.push_back(chip->position());
    }
    // Worked out while the chips still stand, before ProcessSpecialSlot removes any.
    info.AroundSlots = GetSlotsAround(services, info.Slots);
    return info;
}

std::optional<SpecialSlotMatchInfo> OnSlotMatched(Services& services, const SlotEntity& chip) {
    int blast = int(chip.slotType()) - int(SlotType::Petard);
    if (blast >= 0 && blast < int(std::size(Blasts))) return GoOff(services, Blasts[blast], chip);
    if (!IsRainbow(&chip)) {
        QLog::LoggerOf<"SlotMatchersRegistry">().Error("Can't find matcher for " + EnumName(chip.slotType()) +
                                                       " type");
        return {};
    }
    bool isPair = chip.hasSpecialMatch() && chip.specialMatch().Type == SlotType::Rainbow;
    return isPair ? TakeAll(services, chip) : TakeColor(services, chip);
}

/// Tells the wheat which places the blast emptied.
void AddFilled(Services& services, const SlotEntity& chip, const SpecialSlotMatchInfo& info,
               const std::vector<RemovedIndex>& removed) {
    // A layer no longer found at its place counts as not top level.
    auto isTopLevel = [&](RemovedIndex layer) {
        for (auto* cell : services.contexts.cell.GetEntitiesWithPosition(layer.Index))
            if (cell->creationIndex() == layer.CreationIndex) return cell->isTopLevel();
        return false;
    };
    // Starts with the places that lost a layer below top level, which leaves them out; after that
    // it also drops repeats, so each remaining place is reported once.
    IndexSet seen;
    for (auto& layer : removed)
        if (!isTopLevel(layer)) seen.Add(layer.Index);
    std::vector<Index2D> cells;
    for (Index2D index : info.CellsToProcess)
        if (seen.Add(index)) cells.push_back(index);
    Index2D partner = chip.hasSpecialMatch() ? chip.specialMatch().Position : Index2D::None;
    services.contexts.game.CreateEntity().AddFilled(
        {std::move(cells), {}, {chip.slotType(), chip.position(), partner}});
}

/// Carries out what one special chip does and returns the places of those that it set off.
std::vector<Index2D> ProcessSpecialSlot(Services& services, Index2D index, SpecialCommands& commands) {
    auto* chip = services.Slot(index);
    if (!chip) {
        SpecialsLog().Warn("slot is null");
        return {};
    }
    auto info = OnSlotMatched(services, *chip);
    if (!info) {
        SpecialsLog().Warn("matcher is null");
        return {};
    }
    // The number of removals before this one, shared by the effect and its removal: 0 for the
    // first chip, 1 for the second. The size of Effects wouldn't do, since rainbows add none.
    int count = int(commands.Removals.size());
    if (info->Effect) commands.Effects.push_back(Make<PlayEffectCommand>(*info->Effect, index, count));
    // Chips go before cells, because a cell is hit only if its chip is gone by then.
    RemoveSlotsInIndexes(services, info->Slots);
    RemoveSlotsInIndexes(services, info->AroundSlots);
    auto removed =
        ProcessRemovedInteractionCellIndexes(services, info->CellsToProcess, info->Trigger,
                                             info->WithAround ? info->Slots : std::vector<RemovedIndex>());
    AddFilled(services, *chip, *info, removed.Direct);

    // Moving empties the lists, so this has to follow the cell step, which still reads Slots.
    auto removal = Make<DestroyItemsCommand>(std::move(info->Slots), std::move(info->AroundSlots),
                                             std::move(info->Source));
    removal->AddCells(removed.Direct);
    removal->AddAroundCells(removed.Around);
    removal->CommandsCount = count;
    if (!chip->isDestroyed()) chip->SetActivated(false); // a layered one can go off again
    commands.Removals.push_back(std::move(removal));
    return std::move(info->SpecialSlots);
}

} // namespace

Shared<ParallelCommand> SpecialCommands::Together(std::string triggerId) const {
    auto together = Make<ParallelCommand>(std::initializer_list<FieldCommandPtr>{
        Make<ParallelCommand>(Effects), Make<ParallelCommand>(Removals)});
    together->TriggeredId = std::move(triggerId);
    return together;
}

SpecialCommands ExecuteSpecials(Services& services, std::vector<Index2D> wave) {
    SpecialCommands commands;
    // A petard that reaches a bomb that reaches a barrel takes three waves of one chip each. The
    // chain ends when a wave activates nothing new; commands stay in the order of firing.
    while (!wave.empty()) {
        std::vector<Index2D> next;
        for (Index2D index : wave)
            std::ranges::move(ProcessSpecialSlot(services, index, commands), std::back_inserter(next));
        wave = std::move(next);
    }
    return commands;
}

void SpecialSlotsActivateSystem::Execute(const std::vector<SlotEntity*>& chips) {
    std::vector<Index2D> places;
    for (auto* chip : chips) places.push_back(chip->position());
    auto [effects, removals] = ExecuteSpecials(_services, std::move(places));
    if (effects.empty() && removals.empty()) return;

    auto reachesAround = [](auto& removal) {
        // Relies on ProcessSpecialSlot putting nothing but DestroyItemsCommand into Removals.
        auto* items = removal->template As<DestroyItemsCommand>();
        return !items->AroundCellsToRemove.empty() || !items->AroundSlotIndexes.empty();
    };
    FieldCommandPtr command;
    // Only a rainbow that takes a colour or kind can damage neighbours. Its removals then play one
    // after another; in other cases everything plays together.
    if (_rainbows && std::ranges::any_of(removals, reachesAround)) {
        auto inTurn = Make<SerialCommand>(Make<ParallelCommand>(effects));
        inTurn->AddRange(removals);
        command = std::move(inTurn);
    } else {
        auto together = Make<ParallelCommand>(removals);
        together->AddRange(effects);
        command = std::move(together);
    }
    auto& game = _services.contexts.game;
    if (game.gameBoardEntity()->hasFinalBlast() || game.isAutomatic())
        _services.commands.Enqueue(std::move(command));
    else
        _services.commands.Insert(std::move(command), false);
}

} // namespace Tallow::QuillEngine
