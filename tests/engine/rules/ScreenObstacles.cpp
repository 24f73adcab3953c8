/*
 * Keeps the test's own picture of the board up to date for the commands of obstacles and bonuses.
 * In `_places` each place has a stack of layers and, apart from it, the chip that stands there. A
 * tool's command is first spelled out as destroy commands for layers, chips and triggers, while
 * the commands that change a place directly are applied to the picture here. Taking a layer that
 * isn't there stops nothing but adds a line to `_faults`.
 */
#include "engine/rules/Geometry.h"
#include "platform/core/Text.h"
#include "tests/engine/rules/Screen.h"

/// How the screen shows obstacles and bonuses.
namespace Tallow::QuillEngine {

namespace {

// `Composite` decides whether the hits come together or one after another. An empty path gives an
// empty composite, not the null with which `SpellOut` answers a command that is no tool.
template <class Composite>
FieldCommandPtr Follow(const std::vector<TriggerByIndex>& path) {
    auto hits = Make<Composite>();
    // Wrapped, since a row of commands doesn't wait for a bare trigger.
    for (auto& hit : path) hits->Add(Make<ParallelCommand>(Make<TriggerDestroyCommand>(hit.TriggerId)));
    return hits;
}

// Goes round the four neighbours in a fixed order and ends with the broom's own place. On each
// side the layers of the cell go before the chips there are hit.
FieldCommandPtr Sweep(const BroomGameCommand& broom) {
    auto sweep = Make<SerialCommand>();
    for (auto side : {Direction::Bottom, Direction::Right, Direction::Top, Direction::Left}) {
        Index2D index = Move(broom.Index, side);
        // A side without an entry loses no layers.
        if (auto* count = broom.RemovedChildCountByIndex.TryGet(index))
            sweep->Add(Make<DestroyCellChildCommand>(index, *count));
        // The path is searched again for each side, so the hits follow the order of the sides,
        // whatever their order in the path.
        for (auto& hit : broom.CommandsByPath)
            if (hit.Index == index) sweep->Add(Follow<ParallelCommand>({hit}));
    }
    sweep->Add(Make<DestroyCellChildCommand>(broom.Index, broom.CenterRemovedChildCount));
    return sweep;
}

} // namespace

/// What a tool does, in plainer commands; none for any other command.
FieldCommandPtr Screen::SpellOut(const IFieldCommand& command) {
    if (auto* hammer = command.As<HammerBonusCommand>())
        return Follow<ParallelCommand>(hammer->CommandsByPath);
    if (auto* bees = command.As<BeeDestroyCommand>()) return Follow<ParallelCommand>(bees->TriggerIndexes);
    if (auto* rooster = command.As<RoosterDestroyCommand>())
        return Follow<SerialCommand>(rooster->CommandsByPath);
    if (auto* tractor = command.As<TractorDestroyCommand>())
        return Follow<SerialCommand>(tractor->CommandsByPath);
    if (auto* broom = command.As<BroomGameCommand>()) return Sweep(*broom);
    // Two commands are needed, as the first takes only layers of the cell and the second only the
    // chip.
    if (auto* racoon = command.As<RacoonDestroyCommand>())
        return Make<SerialCommand>(std::initializer_list<FieldCommandPtr>{
            Make<DestroyCellChildCommand>(racoon->Index, racoon->CellCount),
            Make<DestroyAllLayersCommand>(racoon->Index)});
    return nullptr;
}

/// Like `Change`.
bool Screen::ChangeObstacle(const IFieldCommand& command) {
    if (auto* added = command.As<AddCellCommand>()) {
        AddLayer(added->Index, {added->Cell.creationIndex, added->Cell.cellType}, added->PositionState);
    } else if (auto* taken = command.As<DestroyCellChildCommand>()) {
        // Each layer that is missing gives its own fault: a count of 3 on a stack of 2 takes both
        // and adds one line.
        for (int i = 0; i < taken->Count; ++i) TakeTop(taken->Index);
    } else if (auto* whole = command.As<DestroyAllLayersCommand>()) {
        // The layers of this command are the chip's. The chip goes whole, and the stack of the
        // cell stays as it is.
        _places[whole->Index].Standing.reset();
    } else if (auto* basket = command.As<BasketBonusGameCommand>()) {
        Hit(basket->SlotIndexes);
    } else if (auto* honey = command.As<RemovedHoneyCommand>()) {
        Remove(honey->Indexes);
    } else if (auto* stove = command.As<StoveActivateCommand>()) {
        for (auto& chip : stove->Slots) _places[chip.Position].Standing = Chip{chip};
    } else if (auto* belts = command.As<ConveyorCommand>()) {
        for (auto& belt : belts->ConveyorData) Carry(belt);
    } else if (auto* box = command.As<GenerateBoxCommand>()) {
        // The pairs run one after another, each on the stacks that the earlier ones left, unlike
        // the chips in `Carry`, which are all lifted first.
        for (auto [from, to] : box->SwapBoxPositions) AddLayer(to, TakeTop(from));
        AddLayer(box->BoxIndex, {box->Box.creationIndex, box->Box.cellType});
    } else if (auto* walk = command.As<AppleGirlMoveCommand>()) {
        AddLayer(walk->To, TakeTop(walk->From));
        // Without a swap only the layer walks, and both chips stay where they are.
        if (walk->WithSwap) std::swap(_places[walk->From].Standing, _places[walk->To].Standing);
    } else if (auto* cleared = command.As<RemoveAppleCellLayerCommand>()) {
        Remove({{cleared->CellPosition, cleared->CreationIndex}});
    } else {
        // These are known but change nothing in the picture. False is left for a command that no
        // branch knows.
        return command.Is<AddHoneyCommand>() || command.Is<UpdateFieldCommand>() ||
               command.Is<GoalCompleteCommand>() || command.Is<StoveStepCommand>() ||
               command.Is<FlowerbedStepCommand>() || command.Is<FlowerbedActivateCommand>() ||
               command.Is<LianaSwitchStateCommand>() || command.Is<AppleGirlStartMovingCommand>() ||
               command.Is<AppleGirlStopMovingCommand>() || command.Is<AppleGirlFinishMovingCommand>();
    }
    return true;
}

// The end of the stack is its top. With c added to a, b the stack becomes c, a, b for `Behind`, a,
// c, b for `UnderTop`, and a, b, c for any other state.
void Screen::AddLayer(Index2D index, Layer layer, CompositeCellPositionState state) {
    auto& stack = _places[index].Layers;
    auto place = stack.end();
    if (state == CompositeCellPositionState::Behind) place = stack.begin();
    // An empty stack has nothing to step back over, and its end is the right place anyway.
    if (state == CompositeCellPositionState::UnderTop && !stack.empty()) --place;
    stack.insert(place, layer);
}

Screen::Layer Screen::TakeTop(Index2D index) {
    auto& stack = _places[index].Layers;
    if (stack.empty()) {
        _faults += Format("No layer can be taken at {0}\n", index.ToString());
        // A caller that moves the layer goes on with this blank one and puts it on the target.
        return {};
    }
    Layer top = stack.back();
    stack.pop_back();
    return top;
}

// All chips are lifted before the first is put down. On a ring from A to B, B to C and C to A,
// moving them one by one would overwrite the chip on B before it was carried on.
void Screen::Carry(const std::vector<ConveyorData>& belt) {
    std::vector<std::optional<Chip>> chips;
    // The exchange empties the place, so one that no step leads to stays empty, and an empty place
    // is carried along like a chip.
    for (auto& step : belt) chips.push_back(std::exchange(_places[step.From].Standing, std::nullopt));
    for (size_t i = 0; i < belt.size(); ++i) _places[belt[i].To].Standing = chips[i];
}

} // namespace Tallow::QuillEngine
