#pragma once
#include "engine/commands/FieldCommand.h"
#include "engine/model/Creatables.h"
#include "engine/model/Matrix2D.h"
#include "engine/model/Records.h"
#include "platform/core/OrderedMap.h"

/// Every command of the engine but the two composites. A trigger id names a command that waits until the
/// playing animation asks for it.
namespace Tallow::QuillEngine {

// The board at the start, and new things on it

/// The board's cells at the start of a level, row by row.
struct AddCellsCommand final : FieldCommand<AddCellsCommand> {
    OrderedMap<Index2D, CreatableCell> Cells;
};
/// The chips at the start of a level.
struct AddSlotsCommand final : FieldCommand<AddSlotsCommand> {
    std::vector<CreatableSlot> Slots;
};
/// A chip comes into view.
struct AddSlotCommand final : FieldCommand<AddSlotCommand> {
    CreatableSlot Slot;
    bool IsNew = false;
};
/// A new cell layer comes into view, placed among those already drawn.
struct AddCellCommand final : FieldCommand<AddCellCommand> {
    CreatableCell Cell;
    Index2D Index;
    CompositeCellPositionState PositionState{};
};
/// The honey areas found at the start.
struct AddHoneyCommand final : FieldCommand<AddHoneyCommand> {
    std::vector<std::vector<Index2D>> Indexes;
};
/// A rainbow chip thrown onto the board.
struct AddRainbowCommand final : FieldCommand<AddRainbowCommand> {
    CreatableSlot Slot;
    Index2D Index;
};
/// The special chips that the final blast puts on the board.
struct AddFinalBlastSlotsCommand final : FieldCommand<AddFinalBlastSlotsCommand> {
    std::vector<CreatableSlot> Slots;
};
/// The boosters placed on the board.
struct SetBoostersCommand final : FieldCommand<SetBoostersCommand> {
    std::vector<CreatableSlot> Slots;
};
/// A chip changed its type or colour.
struct ChangeSlotCommand final : FieldCommand<ChangeSlotCommand> {
    CreatableSlot Slot;
};

/// A special chip and the matched chips that fly into it.
struct SpawnSpecialSlotData {
    CreatableSlot Slot;
    std::vector<RemovedIndex> RemoveIndexes;
    /// The chip in its place is still locked in: it gives way all the same, and counts as collected.
    bool ReplacesLocked = false;
};
/// A special chip is made from a match.
class SpawnSlotCommand final : public FieldCommand<SpawnSlotCommand, ITriggeredCommand> {
public:
    SpawnSpecialSlotData SpawnInfo;
    std::vector<RemovedIndex> AroundCells;

    SpawnSlotCommand(SpawnSpecialSlotData spawnInfo, std::string triggerId);
    void AddAroundCells(const std::vector<RemovedIndex>& cells);
    bool HasIndex(Index2D index) const override;
    bool HasCreationIndex(int creationIndex) const override;
    bool HasSlotId(int id) const override;
};
/// Several special chips are made at once.
struct SpawnSlotsCommand final : FieldCommand<SpawnSlotsCommand> {
    std::vector<SpawnSpecialSlotData> SpawnInfos;
};

// Movement

/// One chip moves along a path.
struct MoveSlotCommand final : FieldCommand<MoveSlotCommand> {
    int CreationIndex = 0;
    /// Where the chip starts.
    Index2D SlotIndex;
    /// The places reached, in order; never empty.
    std::vector<Index2D> IntermediateIndexes;
    /// Those among them that are portal exits.
    std::vector<Index2D> PortalOutIndexes;
    int Order = 0;
    int EntryOrder = 0;
    int PathIndex = 0;
    bool WithActivate = false;

    Index2D TargetIndex() const { return IntermediateIndexes.back(); }
    float Lenght() const { return Distance(SlotIndex, TargetIndex()) + float(EntryOrder); }
};
inline Shared<MoveSlotCommand> MakeMove(int creationIndex, Index2D from, std::vector<Index2D> path,
                                        int order) {
    return Make<MoveSlotCommand>(creationIndex, from, std::move(path), std::vector<Index2D>(), order);
}

/// Which chip comes to which place, by its creation index, in the order in which it happens.
using MoveOrder = std::vector<std::pair<Index2D, int>>;
/// The order in which the chips of the coming moves pass each cell.
struct MoveOrderCommand final : FieldCommand<MoveOrderCommand> {
    QuillEngine::MoveOrder MoveOrder;
};
/// A chip enters the portal at `From` and comes out at `To`.
struct PortalInCommand final : FieldCommand<PortalInCommand> {
    Index2D From, To;
    int CreationIndex = 0;
    int PathIndex = 0;
};
/// A chip comes out of a portal.
struct PortalOutCommand final : FieldCommand<PortalOutCommand> {
    Index2D Index;
    int PathIndex = 0;
};
/// Two chips, or a chip and an empty place, swap.
struct SwitchSlotsCommand final : FieldCommand<SwitchSlotsCommand> {
    bool IsUserActionSwipe = false;
    Index2D FirstIndex, SecondIndex;
};
/// A swipe that a fence or lock stops.
struct FenceSlotsCommand final : FieldCommand<FenceSlotsCommand> {
    Index2D FirstIndex;
    TouchDirection Direction{};
};
/// The board is shuffled: each chip moves from its first place to its second.
struct MixingSlotsCommand final : FieldCommand<MixingSlotsCommand> {
    std::vector<std::pair<Index2D, Index2D>> Positioning;
    bool Success = false;
};
/// The conveyor belts move what stands on them, one list of steps for each belt.
struct ConveyorCommand final : FieldCommand<ConveyorCommand> {
    std::vector<std::vector<QuillEngine::ConveyorData>> ConveyorData;
};
struct AppleGirlStartMovingCommand final : FieldCommand<AppleGirlStartMovingCommand> {
    Index2D Index;
};
struct AppleGirlMoveCommand final : FieldCommand<AppleGirlMoveCommand> {
    Index2D From, To;
    bool WithSwap = false;
};
struct AppleGirlStopMovingCommand final : FieldCommand<AppleGirlStopMovingCommand> {
    Index2D Index;
};
/// The apple girl reaches the tree.
struct AppleGirlFinishMovingCommand final : FieldCommand<AppleGirlFinishMovingCommand> {
    Index2D AppleGirlIndex, AppleTreeIndex;
};
/// The apple girl takes a layer that lies in her way at `CellPosition`.
struct RemoveAppleCellLayerCommand final : FieldCommand<RemoveAppleCellLayerCommand> {
    Index2D AppleGirlPosition, CellPosition;
    int CreationIndex = 0;
};

// Destruction

/// The cause of a removal.
struct RemoveSourceData {
    RemoveSources SourceType{};
    Index2D SourceIndex;
    /// The radius of a blast.
    std::optional<int> AdditionalData;
};
/// Chips and cell layers removed by one cause.
class DestroyItemsCommand final : public FieldCommand<DestroyItemsCommand, ITriggeredCommand> {
public:
    std::vector<RemovedIndex> CellsToRemove, AroundCellsToRemove;
    std::vector<RemovedIndex> SlotIndexes, AroundSlotIndexes;
    /// How many removals of the same chain of blasts come before this one.
    int CommandsCount = 0;
    std::optional<RemoveSourceData> Source;

    DestroyItemsCommand() = default;
    explicit DestroyItemsCommand(RemoveSourceData source) : Source(std::move(source)) {}
    explicit DestroyItemsCommand(std::vector<RemovedIndex> slots, std::optional<RemoveSourceData> source = {})
        : SlotIndexes(std::move(slots)), Source(std::move(source)) {}
    DestroyItemsCommand(std::vector<RemovedIndex> slots, std::vector<RemovedIndex> aroundSlots,
                        std::optional<RemoveSourceData> source = {})
        : SlotIndexes(std::move(slots)), AroundSlotIndexes(std::move(aroundSlots)),
          Source(std::move(source)) {}
    DestroyItemsCommand(std::vector<RemovedIndex> slots, std::string triggerId)
        : SlotIndexes(std::move(slots)) {
        TriggeredId = std::move(triggerId);
    }

    void SetTriggerId(std::string id) { TriggeredId = std::move(id); }
    void AddSlot(RemovedIndex slot) { SlotIndexes.push_back(slot); }
    void AddSlots(const std::vector<RemovedIndex>& slots);
    void AddCells(const std::vector<RemovedIndex>& cells);
    void AddAroundCells(const std::vector<RemovedIndex>& cells);

    /// False for a command that removed no cell around, wherever its own cells stood.
    bool HasIndex(Index2D index) const override;
    bool HasCreationIndex(int creationIndex) const override;
    bool HasSlotId(int id) const override;
};
/// The blast of a special chip, delayed like the removal of the same step of the chain.
struct PlayEffectCommand final : FieldCommand<PlayEffectCommand> {
    Effects EffectToPlay{};
    Index2D FieldIndex;
    int CommandsCount = 0;
};
/// A chip goes with all its layers.
struct DestroyAllLayersCommand final : FieldCommand<DestroyAllLayersCommand> {
    Index2D Index;
};
/// Some layers of a cell are removed.
struct DestroyCellChildCommand final : FieldCommand<DestroyCellChildCommand> {
    Index2D Index;
    int Count = 0;
};
/// What comes after it waits until a chip is down to `TargetLayer` layers.
struct LayerDestroyCommand final : FieldCommand<LayerDestroyCommand> {
    Index2D Index;
    int CreationIndex = 0;
    int TargetLayer = 0;
};
/// Cells that withstand a hit.
struct EvadeDestroyCommand final : FieldCommand<EvadeDestroyCommand> {
    std::vector<Index2D> Indexes;
};
/// Honey is collected.
class RemovedHoneyCommand final : public FieldCommand<RemovedHoneyCommand, ITriggeredCommand> {
public:
    std::vector<RemovedIndex> Indexes;

    explicit RemovedHoneyCommand(std::vector<RemovedIndex> indexes) : Indexes(std::move(indexes)) {}
    bool HasIndex(Index2D index) const override;
};
/// Plays the command that waits for the trigger.
struct TriggerDestroyCommand final : FieldCommand<TriggerDestroyCommand> {
    std::string TriggerId;
};
struct BasketBonusGameCommand final : FieldCommand<BasketBonusGameCommand> {
    std::vector<RemovedIndex> SlotIndexes;
};
struct BeeDestroyCommand final : FieldCommand<BeeDestroyCommand> {
    std::vector<TriggerByIndex> TriggerIndexes;
};
/// The broom sweeps from its centre.
struct BroomGameCommand final : FieldCommand<BroomGameCommand> {
    Index2D Index;
    int CenterRemovedChildCount = 0;
    OrderedMap<Index2D, int> RemovedChildCountByIndex;
    std::vector<TriggerByIndex> CommandsByPath;
};
struct HammerBonusCommand final : FieldCommand<HammerBonusCommand> {
    Index2D Index;
    std::vector<TriggerByIndex> CommandsByPath;
    bool IsSledge = false;
};
struct RoosterDestroyCommand final : FieldCommand<RoosterDestroyCommand> {
    std::vector<TriggerByIndex> CommandsByPath;
};
struct TractorDestroyCommand final : FieldCommand<TractorDestroyCommand> {
    std::vector<TriggerByIndex> CommandsByPath;
};
struct RacoonDestroyCommand final : FieldCommand<RacoonDestroyCommand> {
    Index2D Index;
    int CellCount = 0;
};

// Obstacles, bonuses, hints and the end

/// A generator pushes its boxes along and makes a new one.
struct GenerateBoxCommand final : FieldCommand<GenerateBoxCommand> {
    std::vector<std::pair<Index2D, Index2D>> SwapBoxPositions;
    Index2D GeneratorIndex, BoxIndex;
    CreatableCell Box;
};
struct FlowerbedActivateCommand final : FieldCommand<FlowerbedActivateCommand> {
    Index2D Index;
};
class FlowerbedStepCommand final : public FieldCommand<FlowerbedStepCommand, ITriggeredCommand> {
public:
    Index2D Index;
    int CurrentStep = 0;

    FlowerbedStepCommand(Index2D index, int currentStep) : Index(index), CurrentStep(currentStep) {}
    bool HasIndex(Index2D index) const override { return index == Index; }
};
struct StoveStepCommand final : FieldCommand<StoveStepCommand> {
    Index2D Index;
    int CurrentStep = 0;
};
/// A stove turns chips white; the oven glove may have fired it.
struct StoveActivateCommand final : FieldCommand<StoveActivateCommand> {
    bool BonusUsed = false;
    Index2D Index;
    std::vector<CreatableSlot> Slots;
};
/// These lianas open or close.
struct LianaSwitchStateCommand final : FieldCommand<LianaSwitchStateCommand> {
    std::vector<Index2D> Indexes;
};
/// The cells of this type are to be drawn anew.
struct UpdateFieldCommand final : FieldCommand<UpdateFieldCommand> {
    QuillEngine::CellType CellType{};
};
struct GoalCompleteCommand final : FieldCommand<GoalCompleteCommand> {
    GameMode Mode{};
    int Id = 0;
};
/// The hint: this swap matches these places.
struct HelpCommand final : FieldCommand<HelpCommand> {
    Index2D From, To;
    std::vector<Index2D> Indexes;
};
/// The hint: use this special chip.
struct HelpSpecialCommand final : FieldCommand<HelpSpecialCommand> {
    Index2D Index;
};
/// Shows where a bonus may be used. The engine takes taps on the places that the shared list still holds.
struct HighlightBonusCommand final : FieldCommand<HighlightBonusCommand> {
    QuillEngine::BonusType BonusType{};
    std::shared_ptr<std::vector<Index2D>> Indexes;
};
struct RemoveHighlightBonusCommand final : FieldCommand<RemoveHighlightBonusCommand> {
    BonusResult Result{};
};
/// The chosen bonus has no target now.
struct BonusCancelCommand final : FieldCommand<BonusCancelCommand> {};
struct EndGameCommand final : FieldCommand<EndGameCommand> {
    GameResult Result{};
    int MovesLeft = 0;
};

} // namespace Tallow::QuillEngine
