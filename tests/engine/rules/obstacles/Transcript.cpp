/*
 * Turns a board and its queued commands into plain text. WriteMap lays out a grid and asks a
 * callback what stands at a place; boards and depths share it, while the goals take one line of
 * their own. CommandWriter drains the forced commands and then the queue, unfolds groups, and
 * passes each command through a chain of type checks that end in Line. Tool and Fire lead back
 * into Write for commands that wait for a trigger, so nesting shows as deeper indentation.
 */
#include "tests/engine/rules/obstacles/Transcript.h"

#include "engine/level/LevelText.h"
#include "engine/rules/Cells.h"
#include "platform/core/Json.h"
#include "platform/core/Text.h"

namespace Tallow::QuillEngine {

namespace {

// ---- The board ----

std::string WriteChip(const SlotEntity& chip) {
    // The layer count includes the ice, so the ice is taken off and written apart: for a green
    // chip, layer 3 with ice 2 gives "G+2" and layer 4 with ice 2 gives "G2+2". A chip without a
    // layer value counts as one layer.
    int ice = chip.hasIce() ? chip.ice() : 0, layers = chip.hasLayer() ? chip.layer() - ice : 1;
    std::string text = EnumName(chip.slotType());
    // An ordinary chip is its colour's first letter, except that Bilberry becomes L and not B. A
    // new colour needs an initial that is still free, or two colours read the same.
    if (chip.slotType() == SlotType::Ordinary)
        text = chip.slotColor() == SlotColor::Bilberry ? 'L' : EnumName(chip.slotColor())[0];
    if (layers > 1) text += std::to_string(layers);
    return ice ? text + "+" + std::to_string(ice) : text;
}

std::string WriteLayer(const CellEntity& layer) {
    std::string name = EnumName(layer.cellType());
    // The direction is an index into the four arrows, so 0 is > and 3 is ^; the enum's values must
    // keep to this order and range.
    if (layer.hasConveyor()) return {">v<^"[int(layer.conveyor())]};
    if (layer.hasLayer()) return name + std::to_string(layer.layer());
    if (layer.hasStove()) return name + std::to_string(layer.stove().steps);
    if (IsCellType(layer, CellType::Flowerbed)) return name + std::to_string(layer.additionalData());
    if (IsCellType(layer, CellType::Liana)) return EnumName(LianaTypes(layer.additionalData()));
    return name;
}

std::string WritePlace(const Services& board, const CellEntity& cell) {
    if (cell.isHole()) return "_";
    std::vector<std::string> parts;
    if (auto* chip = board.Slot(cell.position())) parts.push_back(WriteChip(*chip));
    // Walks down from the cell, which is itself not written. A layer of the same type as the one
    // directly above is left out: Wax, Wax, Honey below a cell of another type gives "Wax/Honey",
    // with the number of the upper Wax if it has one.
    for (auto* above = &cell; auto* layer = Below(*above); above = layer)
        if (!IsCellType(*above, layer->cellType())) parts.push_back(WriteLayer(*layer));
    return parts.empty() ? "." : Join(parts, "/");
}

std::string WriteMap(const Services& board, const std::function<std::string(const CellEntity&)>& write) {
    std::vector<std::string> rows(size_t(board.Rows()), "  |");
    for (int x = 0; x < board.Cols(); ++x) {
        // Rows are padded to one more than the longest so far, so a column starts at the same
        // offset in all of them: after "  | R" and "  | Wax2" the next text starts at offset 9.
        // The last column is not padded. Taking the maximum needs at least one row.
        size_t width = std::ranges::max(rows, {}, &std::string::size).size() + 1;
        for (int y = 0; y < board.Rows(); ++y) {
            rows[size_t(y)].resize(width, ' ');
            rows[size_t(y)] += write(*board.Cell({x, y}));
        }
    }
    return Join(rows, "\n") + "\n";
}

// ---- The commands ----

std::string Text(const char* text) { return text; }
std::string Text(const std::string& text) { return text; }
std::string Text(int number) { return std::to_string(number); }
std::string Text(Index2D index) { return Format("{0}:{1}", index.x, index.y); }
std::string Text(const RemovedIndex& removed) { return Text(removed.Index); }
std::string Text(const CreatableSlot& chip) { return Text(chip.Position); }
std::string Text(const std::pair<Index2D, Index2D>& move) {
    return Text(move.first) + ">" + Text(move.second);
}
std::string Text(const ConveyorData& step) {
    return Text(step.From) + (step.IsBoundary ? ">>" : ">") + Text(step.To);
}
// The overloads for single items have to stand above this template: its inner call finds functions
// of the unnamed namespace only if they are declared before it, as argument-dependent lookup does
// not search there.
template <class T>
std::string Text(const std::vector<T>& items) {
    std::vector<std::string> texts;
    for (auto& item : items) texts.push_back(Text(item));
    return Join(texts, " ");
}
/// Nothing for an empty list.
template <class T>
std::string Named(const std::string& name, const std::vector<T>& items) {
    return items.empty() ? "" : name + " " + Text(items);
}

class CommandWriter {
public:
    explicit CommandWriter(ReadableCommands& commands) : _commands(commands) {}

    // The forced commands come first, until GetForced gives none, and then the queue until it is
    // free. The text only grows, so a writer serves for one call.
    std::string WriteAll() {
        while (auto forced = _commands.GetForced()) Write(*forced);
        while (!_commands.IsFree()) Write(*_commands.Dequeue());
        return _text;
    }

private:
    // The checks are not exclusive and have no fallback: a command that matches none of them
    // writes nothing, which is how plain motion stays out. A new command type shows up only once
    // one of the helpers knows it.
    void Write(const IFieldCommand& command) {
        if (auto* serial = command.As<SerialCommand>())
            for (auto& member : serial->Commands) Write(*member);
        // Members of a parallel group are written one after the other like those of a serial one,
        // so the text does not tell the two apart.
        if (auto* parallel = command.As<ParallelCommand>())
            for (auto& member : parallel->Commands) Write(*member);
        if (auto* trigger = command.As<TriggerDestroyCommand>()) Fire("on landing", trigger->TriggerId);
        WriteRemoval(command);
        WriteObstacle(command);
        WriteAppleGirl(command);
        WriteBonus(command);
    }

    void WriteRemoval(const IFieldCommand& command) {
        if (auto* c = command.As<DestroyItemsCommand>())
            Line("Destroy", c->Source ? "by " + EnumName(c->Source->SourceType) : "",
                 Named("chips", c->SlotIndexes), Named("and", c->AroundSlotIndexes),
                 Named("layers", c->CellsToRemove), Named("layers around", c->AroundCellsToRemove));
        if (auto* c = command.As<DestroyCellChildCommand>())
            Line("DestroyCellChild", c->Index, "count", c->Count);
        if (auto* c = command.As<DestroyAllLayersCommand>()) Line("DestroyAllLayers", c->Index);
        if (auto* c = command.As<EvadeDestroyCommand>()) Line("Evade", c->Indexes);
        if (auto* c = command.As<RemovedHoneyCommand>()) Line("RemovedHoney", c->Indexes);
    }

    void WriteObstacle(const IFieldCommand& command) {
        // Indexed by the numeric PositionState, so the words must follow the enum's order and a
        // fourth state needs a fourth word.
        constexpr const char* States[] = {"in front", "behind", "under the top"};
        if (auto* c = command.As<AddCellCommand>())
            Line("AddCell", EnumName(c->Cell.cellType), c->Index, States[int(c->PositionState)]);
        if (auto* c = command.As<AddHoneyCommand>())
            for (auto& comb : c->Indexes) Line("AddHoney", comb);
        if (auto* c = command.As<ConveyorCommand>())
            for (auto& belt : c->ConveyorData) Line("Conveyor", belt);
        if (auto* c = command.As<PortalInCommand>()) Line("Portal", std::pair(c->From, c->To));
        if (auto* c = command.As<GenerateBoxCommand>())
            Line("GenerateBox", std::pair(c->GeneratorIndex, c->BoxIndex),
                 Named("pushes", c->SwapBoxPositions));
        if (auto* c = command.As<StoveStepCommand>()) Line("StoveStep", c->Index, "to", c->CurrentStep);
        if (auto* c = command.As<StoveActivateCommand>())
            Line("StoveActivate", c->Index, c->BonusUsed ? "by bonus" : "", Named("chips", c->Slots));
        if (auto* c = command.As<FlowerbedStepCommand>())
            Line("FlowerbedStep", c->Index, "to", c->CurrentStep);
        if (auto* c = command.As<FlowerbedActivateCommand>()) Line("FlowerbedActivate", c->Index);
        if (auto* c = command.As<LianaSwitchStateCommand>()) Line("LianaSwitchState", c->Indexes);
        if (auto* c = command.As<GoalCompleteCommand>()) Line("GoalComplete", GoalTargetName(c->Mode, c->Id));
    }

    void WriteAppleGirl(const IFieldCommand& command) {
        if (auto* c = command.As<AppleGirlStartMovingCommand>()) Line("AppleGirlStart", c->Index);
        if (auto* c = command.As<AppleGirlMoveCommand>())
            Line("AppleGirlMove", std::pair(c->From, c->To), c->WithSwap ? "with swap" : "");
        if (auto* c = command.As<AppleGirlStopMovingCommand>()) Line("AppleGirlStop", c->Index);
        if (auto* c = command.As<RemoveAppleCellLayerCommand>())
            Line("RemoveAppleCellLayer", c->CellPosition, "from", c->AppleGirlPosition);
        if (auto* c = command.As<AppleGirlFinishMovingCommand>())
            Line("AppleGirlFinish", c->AppleGirlIndex, "tree", c->AppleTreeIndex);
    }

    void WriteBonus(const IFieldCommand& command) {
        if (auto* c = command.As<HighlightBonusCommand>()) Line("Highlight", *c->Indexes);
        if (command.Is<BonusCancelCommand>()) Line("BonusCancel");
        if (auto* c = command.As<BasketBonusGameCommand>()) Line("Basket", c->SlotIndexes);
        if (auto* c = command.As<RacoonDestroyCommand>()) Line("Racoon", c->Index, "layers", c->CellCount);
        if (auto* c = command.As<HammerBonusCommand>())
            Tool(c->CommandsByPath, c->IsSledge ? "Sledgehammer" : "Hammer", c->Index);
        if (auto* c = command.As<RoosterDestroyCommand>()) Tool(c->CommandsByPath, "Rooster");
        if (auto* c = command.As<TractorDestroyCommand>()) Tool(c->CommandsByPath, "Tractor");
        if (auto* c = command.As<BeeDestroyCommand>()) Tool(c->TriggerIndexes, "Bees");
        if (auto* c = command.As<BroomGameCommand>()) {
            std::vector<std::string> counts{Text(c->Index) + "=" + Text(c->CenterRemovedChildCount)};
            for (auto& [index, count] : c->RemovedChildCountByIndex)
                counts.push_back(Text(index) + "=" + Text(count));
            Tool(c->CommandsByPath, "Broom layers", counts);
        }
    }

    // The path comes first because a parameter pack can be deduced only at the end of the list.
    // The triggers fire in path order, at the same indentation as the heading.
    void Tool(const std::vector<TriggerByIndex>& path, const auto&... words) {
        Line(words...);
        for (auto& [index, triggerId] : path) Fire("at " + Text(index), triggerId);
    }

    // Writes the heading even if no command waits under the id. A waiting command is written two
    // spaces deeper, and since Write can come back here, its own triggers go deeper still; the
    // last line restores the indentation for the caller.
    void Fire(const std::string& when, const std::string& triggerId) {
        Line(when);
        _indent += "  ";
        if (auto command = _commands.TryGetCommand(triggerId)) Write(*command);
        _indent.resize(_indent.size() - 2);
    }

    void Line(const auto&... words) {
        // Words that turn out empty are erased before joining, so callers can pass "" for an
        // optional part without leaving a double space: a move without a swap becomes
        // "AppleGirlMove 1:2>1:3".
        std::vector<std::string> texts{Text(words)...};
        std::erase(texts, "");
        _text += _indent + Join(texts, " ") + "\n";
    }

    ReadableCommands& _commands;
    std::string _text, _indent = "  ";
};

} // namespace

std::string WriteBoard(const Services& board) {
    return WriteMap(board, [&](auto& cell) { return WritePlace(board, cell); });
}

std::string WriteDepths(const Services& board) {
    return WriteMap(board, [](auto& cell) { return cell.hasDeepIndex() ? Text(cell.deepIndex()) : "_"; });
}

std::string WriteGoals(const Services& board) {
    auto& game = board.contexts.game;
    std::string text = Format("  {0} moves", game.moves());
    for (auto* goal : board.goals)
        text += Format(", {0} {1} of {2}", GoalTargetName(goal->goalType(), goal->goalTarget()),
                       goal->goalCollected(), goal->goalCount());
    // A result follows the moves and goals on the same line and does not replace them.
    return text + (game.hasGameResult() ? ", " + EnumName(game.gameResult()) : "") + "\n";
}

std::string WriteCommands(ReadableCommands& commands) { return CommandWriter(commands).WriteAll(); }

} // namespace Tallow::QuillEngine
