/*
 * Builds the stack of cell entities for a board place from its level description. `CreateCells`
 * makes either a hole or a composite with the traits of the whole place, then walks
 * `CellRegistrations` and hangs an entity for each layer beneath it. What a type does is looked up
 * in `TraitsOf` or `TraitsOfLayer` and written to the entity by `Give`; traits that depend on an
 * additional value follow from `DecorateWithAdditionalData`. The `CreatableCell` constructor goes
 * the other way and turns a stack of entities into nested records.
 */
#include "engine/factories/CellFactory.h"

#include "engine/model/Creatables.h"

namespace Tallow::QuillEngine {

namespace {

using Cell = CellMatcher;
constexpr auto Every = RemoveTriggerType::All;

struct CellTraits {
    Matcher<CellEntity> flags;
    RemoveTriggerType destructable{}; // by what; by nothing when empty
    ActionType locked{};              // for what
    FenceDirection around{};          // from which sides a match damages it
};

constexpr auto Floor = Cell::AllOf(Cell::AvailableForSlot, Cell::AvailableForWater, Cell::Covering);
constexpr CellTraits Blocked{Cell::SlotDisabled, {}, ActionType::All};
constexpr CellTraits Grass{Cell::AllOf(Cell::AvailableForSlot, Cell::SlotDisabled), Every, ActionType::All,
                           FenceDirection::All};

/// The types of which a cell has one layer.
constexpr CellTraits TraitsOf(CellType type) {
    switch (type) {
    case CellType::Conveyor: return {Cell::AvailableForSlot};
    case CellType::Dirt: return {Floor, Every};
    case CellType::Pig: return {Cell::GoalDirectly, Every, ActionType::All, FenceDirection::All};
    case CellType::Milk: return {Cell::SlotDisabled, Every, ActionType::All, FenceDirection::Top};
    case CellType::Wheat: return {Floor};
    case CellType::Box: return Grass;
    case CellType::AppleGirl:
    case CellType::AppleTree: return Blocked;
    case CellType::AppleRoad: return {Cell::AllOf(Cell::AvailableForSlot, Cell::AvailableForWater)};
    case CellType::WaterGenerator:
        return {Cell::AllOf(Cell::SlotDisabled, Cell::WaterGenerator), {}, ActionType::All};
    case CellType::Stove:
        return {Cell::AllOf(Cell::SlotDisabled, Cell::ActivateByInteraction),
                {},
                ActionType::All,
                FenceDirection::All};
    // Mouse, honey, liana, flowerbed and box generator land here: their traits come from
    // `DecorateWithAdditionalData`, so without an additional value such a layer has none.
    default: return {};
    }
}

/// The types that come in layers; the nth from the bottom.
constexpr CellTraits TraitsOfLayer(CellType type, int n) {
    constexpr auto Open = Cell::AvailableForSlot,
                   Closed = Cell::AllOf(Cell::AvailableForSlot, Cell::SlotDisabled);
    constexpr auto Locked = ActionType::All;
    constexpr auto Around = FenceDirection::All;
    switch (type) {
    case CellType::Rope: return {Open, Every, Locked};
    case CellType::Grass: return Grass;
    // The bottom straw leaves out `SlotDisabled`, the layers above it are grass. Of three layers,
    // 3 and 2 keep chips out and 1 doesn't.
    case CellType::Straw: return n == 1 ? CellTraits{Open, Every, Locked} : Grass;
    case CellType::Ground: return {Floor, Every};
    case CellType::Mole: return {Cell::LastCollectOnly, Every, Locked, Around};
    // Matches beside it damage only the bottom layer; the upper ones have `Destructable` alone.
    case CellType::Stone: return {Closed, Every, Locked, n == 1 ? Around : FenceDirection{}};
    case CellType::Water: return {Cell::AllOf(Closed, Cell::WaterGenerator), Every, Locked, Around};
    case CellType::Snail:
        // The bottom layer gets neither `Destructable` nor sides to be damaged from; the layers
        // above it have both.
        if (n == 1) return {Cell::AllOf(Cell::GroupingRemove, Cell::SlotDisabled), {}, Locked};
        return {Cell::GroupingRemove, Every, Locked, Around};
    case CellType::Wax:
        // The third layer's mask lacks `Match` and `Advantage`; layers 2 and 1 take every trigger.
        return {Floor, n == 3 ? Every & ~(RemoveTriggerType::Match | RemoveTriggerType::Advantage) : Every};
    default: return {};
    }
}

// An empty mask adds no component, so its absence tells a rule that the cell can't be destroyed,
// locked or damaged that way.
void Give(CellEntity& cell, const CellTraits& traits) {
    cell.SetFlags(traits.flags);
    if (int(traits.destructable)) cell.AddDestructable(traits.destructable);
    if (int(traits.locked)) cell.AddLockedForActions(traits.locked);
    if (int(traits.around)) cell.AddDestroyFromAroundMatches(traits.around);
}

/// The traits of the whole place.
void DecorateComposite(CellEntity& cell, const CellMetadata& description) {
    Give(cell, {Cell::AllOf(Cell::Composite, Cell::AvailableForSlot), Every});
    cell.SetSlotOnStart(description.HasSlotOnStart);
    cell.SetBasket(description.IsBasket());
    cell.SetPortalOut(description.IsPortalOut());
    cell.SetEntry(description.IsEntry());
    if (description.IsEntry()) cell.AddEntryType(description.EntryType);
    cell.SetPortalIn(description.IsPortalIn());
    // The packed exit is used only if the portal bit is set too; the fence below follows the same
    // rule.
    if (auto exit = description.GetAdditionalData(CellType::PortalIn); exit && description.IsPortalIn())
        cell.AddPortalPos({UnpackPlace(*exit)});
    if (auto sides = description.GetAdditionalData(CellType::Fence); sides && description.HasFence())
        cell.AddFence(FenceDirection(*sides));
}

} // namespace

CellEntity& CreateCell(CellContext& context, CellType type, Index2D index) {
    auto& cell = context.CreateEntity();
    cell.SetGameBoardElement(true);
    cell.AddPosition(index);
    cell.AddCellType(type);
    return cell;
}

CellEntity& CreateCells(CellContext& context, const CellMetadata& description, Index2D index) {
    // A hole gets no composite and no layers, but it is still an entity with a position, locked
    // for all actions.
    if (!description.IsCellExists()) {
        auto& hole = CreateCell(context, CellType::Empty, index);
        hole.SetHole(true);
        Give(hole, Blocked);
        return hole;
    }
    auto& composite = CreateCell(context, CellType::Normal, index);
    DecorateComposite(composite, description);
    for (auto [type, isLayered] : CellRegistrations) {
        if (!description.BitIsOne(type)) continue;
        int layers = isLayered ? description.GetLayer(type) : 1;
        // `AddChild` inserts directly beneath the composite, so the layer made last ends up on
        // top. Two layers of ground and one of stone give the chain composite, stone 1, ground 2,
        // ground 1. A layer count of 0 makes nothing.
        for (int n = 1; n <= layers; ++n) {
            auto& layer = CreateCell(context, type, index);
            if (isLayered)
                DecorateWithLayer(layer, type, n);
            else
                Decorate(layer, type);
            AddChild(composite, layer);
            if (auto value = description.GetAdditionalData(type); value && !isLayered)
                DecorateWithAdditionalData(layer, type, *value);
        }
    }
    return composite;
}

void AddChild(CellEntity& parent, CellEntity& child) {
    // The old top must go under the child before the parent points to the child; in the other
    // order the child would be linked to itself.
    if (parent.hasChildCell()) child.AddChildCell(parent.childCell());
    parent.ReplaceChildCell(&child);
}

void Decorate(CellEntity& cell, CellType type) {
    Give(cell, TraitsOf(type));
    if (type == CellType::Pig) cell.AddRemoveByUpper({CellType::Liana});
}

void DecorateWithLayer(CellEntity& cell, CellType type, int layer) {
    cell.AddLayer(layer);
    Give(cell, TraitsOfLayer(type, layer));
}

void DecorateWithAdditionalData(CellEntity& cell, CellType type, int value) {
    switch (type) {
    case CellType::Conveyor: return cell.AddConveyor(ConveyorDirection(value));
    case CellType::BoxGenerator: Give(cell, Blocked); return cell.AddBoxGenerator(Direction(value));
    case CellType::Mouse:
        Give(cell, Blocked);
        cell.AddMouse(MouseTypes(value));
        // Only a mouse part whose value holds all of `Bottom` stays open to goals.
        return cell.SetNotForGoals(!HasAll(MouseTypes(value), MouseTypes::Bottom));
    case CellType::Liana:
        cell.SetFlags(Cell::AllOf(Cell::AvailableForSlot, Cell::Transparent));
        // A closed liana blocks its place, an open one falls to everything but a match. Any other
        // value leaves just the flags above.
        if (value == int(LianaTypes::Close)) Give(cell, Blocked);
        if (value == int(LianaTypes::Open))
            Give(cell, {Cell::AllOf(Cell::TopLevel, Cell::RemoveBelow), Every & ~RemoveTriggerType::Match});
        return cell.AddAdditionalData(value);
    case CellType::Honey: cell.SetFlags(Floor); return cell.AddAdditionalData(value);
    case CellType::Flowerbed: Give(cell, TraitsOf(CellType::Stove)); return cell.AddAdditionalData(value);
    default: return;
    }
}

CreatableCell::CreatableCell(const CellEntity& cell)
    : creationIndex(cell.creationIndex()), cellType(cell.cellType()), isEntry(cell.isEntry()),
      isBasket(cell.isBasket()), isPortalIn(cell.isPortalIn()), isPortalOut(cell.isPortalOut()) {
    if (cell.hasLayer()) layer = cell.layer();
    if (cell.hasConveyor()) conveyor = cell.conveyor();
    if (cell.hasBoxGenerator()) boxGenerator = cell.boxGenerator();
    if (cell.hasFence()) fence = cell.fence();
    if (cell.hasMouse()) mouse = cell.mouse();
    if (cell.hasAdditionalData()) additionalData = cell.additionalData();
    // The recursion follows the chain down to the lowest layer, which has no child, so a record
    // made from the composite holds the whole stack.
    if (cell.hasChildCell()) childCell = std::make_shared<CreatableCell>(*cell.childCell());
}

} // namespace Tallow::QuillEngine
