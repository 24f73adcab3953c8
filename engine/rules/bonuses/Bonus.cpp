/*
 * Looks up a bonus, runs it and sets the board in motion afterwards. The BonusPath methods change
 * the board at once but hand what is to be shown to commands that wait under an id; the tool's own
 * command later carries these ids along with their places.
 */
#include "engine/rules/bonuses/Bonus.h"

#include "engine/rules/Falling.h"
#include "engine/rules/Matches.h"
#include "engine/rules/Removal.h"
#include "engine/rules/Slots.h"
#include "engine/rules/Specials.h"
#include "platform/core/Json.h"
#include "platform/core/QLog/LogManager.h"

namespace Tallow::QuillEngine {

// The bonuses are static objects, so the pointer stays valid. An unknown type is logged and gives
// null, on which ApplyBonus stops before it changes anything.
const HighlightedBonus* GetBonus(BonusType type) {
    switch (type) {
    case BonusType::Basket: return &BasketBonus;
    case BonusType::Rooster: return &RoosterBonus;
    case BonusType::Broom: return &BroomBonus;
    case BonusType::Tractor: return &TractorBonus;
    case BonusType::Racoon: return &RacoonBonus;
    case BonusType::OvenGlove: return &OvenGloveBonus;
    case BonusType::Beehive: return &BeehiveBonus;
    case BonusType::Hammer: return &HammerBonus;
    case BonusType::Sledgehammer: return &SledgehammerBonus;
    }
    QLog::LoggerOf<"BonusFactory">().Error("Can't create bonus with type " + EnumName(type));
    return nullptr;
}

void ApplyBonus(Services& services, BonusType type, const std::vector<Index2D>& indexes,
                Index2D selectedIndex) {
    auto* bonus = GetBonus(type);
    if (!bonus) return;
    bonus->Apply(services, indexes, selectedIndex);
    // Like a move, it is over when the board has settled again.
    services.contexts.game.SetMoveEnd(false);
    SetFalling(services, services.Rows());
    // The area is given by its two corner places, both on the board: with 8 columns and 9 rows,
    // (0, 0) and (7, 8).
    if (bonus->CanCreateMatch)
        CreateMatchesAround(services, {Index2D::Zero, {services.Cols() - 1, services.Rows() - 1}});
    services.events.OnBonusUsed.Raise(type);
}

// The same id goes into the command and into the trigger. It is read back before the command is
// moved away.
void BonusPath::Add(Index2D index, TriggeredCommandPtr command) {
    command->TriggeredId = _services.random.GetGuildId();
    Triggers.push_back({index, command->TriggeredId});
    _services.commands.AddById(std::move(command), _services.contexts.game.gameCycle(), false);
}

// The chip is recorded as it stands before the hit. The command is returned so that the caller can
// add cells that go at the same moment.
Shared<DestroyItemsCommand> BonusPath::HitSlot(SlotEntity& chip) {
    auto command = Make<DestroyItemsCommand>(std::vector{ToRemoveIndex(chip)});
    Add(chip.position(), command);
    RemoveSlotsInIndexes(_services, {ToRemoveIndex(chip)});
    return command;
}

// If nothing was removed, no trigger is added either.
bool BonusPath::HitCell(Index2D index) {
    auto removed = ProcessRemovedCellIndexes(_services, {index}, RemoveTriggerType::Bonus);
    if (removed.empty()) return false;
    auto command = Make<DestroyItemsCommand>();
    command->AddCells(removed);
    Add(index, std::move(command));
    return true;
}

std::vector<RemovedIndex> BonusPath::SetOff(SlotEntity& chip) {
    Index2D index = chip.position();
    auto chain = ExecuteSpecials(_services, {index});
    auto together = chain.Together();
    together->ByBonus = true;
    Add(index, std::move(together));
    std::vector<RemovedIndex> removed;
    // Read after Together(), which therefore has to leave Removals filled. Each of them is
    // expected to be a DestroyItemsCommand, as the cast isn't tested.
    for (auto& command : chain.Removals) {
        auto* items = command->As<DestroyItemsCommand>();
        for (auto* list : {&items->SlotIndexes, &items->CellsToRemove})
            removed.insert(removed.end(), list->begin(), list->end());
    }
    return removed;
}

// An egg with layer 2 or more is wrapped; with layer 1 or no layer at all it is bare.
bool IsBareEgg(const SlotEntity& chip) {
    return chip.slotType() == SlotType::Egg && (!chip.hasLayer() || chip.layer() < 2);
}

} // namespace Tallow::QuillEngine
