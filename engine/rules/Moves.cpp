/*
 * Turns the paths of chips into commands for the presentation. GatherMoves splits each path at its
 * portals, attaches the chip's view and triggers, and stores the result on the board, either in
 * the common list or under the trigger it waits for. When the board has settled, StartMovingSystem
 * sorts the store, sends it off and removes it. ClearMovingSystem then drops leftover waits and
 * generation orders, so the next fall starts afresh.
 */
#include "engine/rules/Moves.h"

#include "platform/core/QLog/LogManager.h"
#include "platform/core/Text.h"

namespace Tallow::QuillEngine {

static constexpr auto& MovesLog = QLog::LoggerOf<"StartMovingSystem">;

// Made on first use and removed by HandOver, so the reference must not be kept beyond that.
MovingCommandsComponent& GetMovingCommands(Services& services) {
    auto& board = *services.contexts.game.gameBoardEntity();
    if (!board.hasMovingCommands()) board.AddMovingCommands({});
    return board.movingCommands();
}

// Opening the id lets HandOver tell a trigger of the present moves from one of earlier moves.
std::string CreateTrigger(Services& services) {
    std::string id = services.random.GetGuildId();
    services.triggers.Open(id);
    return id;
}

namespace {

/// The parts of a path between portals, with the jumps from one to the next.
std::vector<FieldCommandPtr> SplitByPortals(const Shared<MoveSlotCommand>& move) {
    if (move->PortalOutIndexes.empty()) return {move};
    std::vector<std::vector<Index2D>> segments(1);
    size_t exit = 0;
    for (Index2D index : move->IntermediateIndexes) {
        // A new chip drops into its entry, even if that is the exit by which it comes round again.
        bool isEntering = move->WithActivate && segments.front().empty();
        // Exits are matched in the order of the jumps, so a path may cross the same place again
        // without being split there.
        if (!isEntering && exit < move->PortalOutIndexes.size() && index == move->PortalOutIndexes[exit]) {
            segments.emplace_back();
            ++exit;
        }
        segments.back().push_back(index);
    }

    // With start A, steps B, C, X, Y and exit X, this gives a move from A over B to C, a jump from
    // C to X with path index 2, and a move from X to Y that also has path index 2.
    std::vector<FieldCommandPtr> commands;
    int pathIndex = 0;
    Index2D at = move->SlotIndex;
    for (size_t i = 0; i < segments.size(); ++i) {
        auto& path = segments[i];
        if (i > 0) { // the exit, where this part begins
            int creationIndex = move->CreationIndex;
            commands.push_back(Make<PortalInCommand>(at, path.front(), creationIndex, pathIndex));
            commands.push_back(Make<PortalOutCommand>(path.front(), pathIndex));
            at = path.front();
            // The jump has already brought the chip to the exit, so it is no step of the part that
            // follows.
            path.erase(path.begin());
        }
        if (!path.empty()) {
            auto part = MakeMove(move->CreationIndex, at, path, i == 0 ? move->Order : 0);
            // The entry belongs to the first part alone; later parts carry their place in the
            // whole path instead.
            if (i == 0) {
                part->WithActivate = move->WithActivate;
                part->EntryOrder = move->EntryOrder;
            } else {
                part->PathIndex = pathIndex;
            }
            at = path.back();
            commands.push_back(std::move(part));
        }
        // A part that is nothing but its exit still counts as one, so that the next jump gets an
        // index of its own.
        pathIndex += i > 0 && path.empty() ? 1 : int(path.size());
    }
    return commands;
}

// View and triggers are taken off the chip as they go into the command, so a later move of the
// same chip does not carry them again.
SerialMoveCommand CreateSerialCommand(SlotEntity& chip) {
    SerialMoveCommand move(SplitByPortals(chip.moving()));
    if (chip.hasView()) {
        move.AddEntry(Make<AddSlotCommand>(chip.view(), true));
        chip.RemoveView();
    }
    if (chip.hasTriggerId()) {
        move.AddTrigger(Make<TriggerDestroyCommand>(chip.triggerId()));
        chip.RemoveTriggerId();
    }
    if (chip.hasTriggersByPath()) {
        move.AddTriggerByPath(std::move(chip.triggersByPath()));
        chip.RemoveTriggersByPath();
    }
    return move;
}

} // namespace

void GatherMoves(Services& services, const std::vector<SlotEntity*>& chips) {
    auto& moves = GetMovingCommands(services);
    for (auto* chip : chips) {
        // Until its trigger fires, a chip has waited for all that it found in its way.
        if (chip->hasByTrigger()) chip->moving()->EntryOrder = 0;
        auto move = CreateSerialCommand(*chip);
        if (chip->hasByTrigger()) {
            // These are references into the component, which is why it is removed after their last
            // use.
            auto& [triggerId, id] = chip->byTrigger();
            move.AddByTrigger(triggerId);
            moves.triggeredData[triggerId][id] = move.ToCommand();
            chip->RemoveByTrigger();
        } else {
            moves.data.push_back(std::move(move));
        }
        // Both gathering rules ask for a path, so without it the chip is not gathered twice.
        chip->RemoveMoving();
    }
}

void StartMovingSystem::OnSettled() {
    auto& game = _services.contexts.game;
    auto& board = *game.gameBoardEntity();
    if (board.hasMovingCommands() && board.movingCommands().IsNotEmpty()) HandOver(board.movingCommands());
    if (IsQuiet(_services)) game.SetMoveEnd(true);

    // Without a running time, the tunnel protection and the portal locks stay as they are.
    if (!board.hasMovingTime()) return;
    if (MovesLog().IsEnabled(QLog::LogLevel::Info))
        MovesLog().Info(Format("ElapsedMilliseconds = {0}",
                               board.movingTime().ElapsedMilliseconds(_services.contexts.updates)));
    board.movingTime().Reset();
    board.SetTunnelProtect(false);
    for (auto* portal : _services.portals)
        if (portal->hasPortalPos() && portal->portalPos().isLocked)
            portal->ReplacePortalPos({portal->portalPos().index, false});
}

// The move order goes first, then the sets that wait for open triggers, and last the common
// command.
void StartMovingSystem::HandOver(MovingCommandsComponent& moves) {
    auto& game = _services.contexts.game;
    auto& commands = _services.commands;
    if (game.hasMoveOrder()) {
        commands.AddForced(Make<MoveOrderCommand>(std::move(game.moveOrder())));
        game.RemoveMoveOrder();
    }
    std::vector<std::tuple<int, int, size_t>> order; // of equals, the one gathered first
    order.reserve(moves.data.size());
    // Sorted by entry order, then order, then gathering: keys (1,5), (0,7), (0,2) come out as
    // third, second, first.
    for (auto& move : moves.data) order.push_back({move.EntryOrder(), move.Order(), order.size()});
    std::ranges::sort(order);
    auto all = Make<ParallelCommand>();
    all->Commands.reserve(order.size());
    for (auto& key : order) all->Add(moves.data[std::get<size_t>(key)].ToCommand());

    for (auto& [triggerId, waiting] : moves.triggeredData) {
        auto together = Make<ParallelCommand>();
        for (auto& [id, command] : waiting) together->Add(command);
        // A trigger of earlier moves has fired by the time these begin.
        if (!_services.triggers.IsOpen(triggerId)) {
            all->AddRange(together->Commands);
            continue;
        }
        together->TriggeredId = triggerId;
        commands.AddById(std::move(together), game.gameCycle(), true);
    }
    // Enqueued after the loop, which may still have added sets whose trigger is no longer open.
    commands.Enqueue(std::move(all));
    game.gameBoardEntity()->RemoveMovingCommands();
    // Must follow the checks above. From here on these ids count as those of earlier moves.
    _services.triggers.Clear();
}

void ClearMovingSystem::OnSettled() {
    for (auto* chip : _waiting.GetEntities()) chip->RemoveByTrigger();
    for (auto* cell : _services.cells) {
        if (cell->hasGenerateOrder()) cell->RemoveGenerateOrder();
        if (!cell->isSlotOnStart() && _services.Slot(cell->position())) cell->SetSlotOnStart(true);
    }
}

} // namespace Tallow::QuillEngine
