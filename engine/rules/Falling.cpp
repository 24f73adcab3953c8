/*
 * Moves chips down the board one place per Execute and finds out when they come to rest. The row
 * form of SetFalling marks chips and starts the filling; FallSystem then steps the marked ones,
 * asking Ways for each next place, until none can move and Stop ends their fall. Ways holds the
 * routing rules and learns through a callable which places are taken, so the same rules serve the
 * real board and the imagined one with which StopSlotsSystem finds chips that have arrived early.
 * Rows count downwards: a larger y is lower.
 */
#include "engine/rules/Falling.h"

#include "engine/rules/Cells.h"
#include "engine/rules/Geometry.h"

namespace Tallow::QuillEngine {

static bool IsLoose(const Services& services, const SlotEntity& chip) {
    if (!chip.isMovable() || chip.isDestroyed()) return false;
    auto* cell = services.Cell(chip.position());
    return cell && !IsLockedForActions(*cell, ActionType::Moving);
}

// Marks the chip but doesn't start the filling; a caller that uses only this form must also see to
// StartFilling.
void SetFalling(Services& services, SlotEntity& chip) {
    if (IsLoose(services, chip)) chip.SetFalling(true);
}

void SetFalling(Services& services, const std::vector<Index2D>& places) {
    SetFalling(services, std::ranges::max(places, {}, &Index2D::y).y);
}

void SetFalling(Services& services, int bottomRow) {
    // Portals carry chips across the board: everything may move.
    if (!services.portals.IsEmpty()) bottomRow = services.Rows();
    // After the portal case bottomRow equals Rows(), one more than the last row, so the test lets
    // every chip through.
    for (auto* chip : services.chips)
        if (chip->position().y <= bottomRow && !chip->isFalling()) SetFalling(services, *chip);
    StartFilling(services);
}

void StartFilling(Services& services) {
    auto& game = services.contexts.game;
    // An order that is already there is kept, so a fall that is started again goes on adding to
    // it.
    if (!game.hasMoveOrder()) game.SetMoveOrder({});
    game.SetFilling(true);
    auto& board = *game.gameBoardEntity();
    if (!board.hasMovingTime()) board.AddMovingTime({});
    board.movingTime().Restart(services.contexts.updates);
}

void Settle(Services& services) {
    auto& game = services.contexts.game;
    if (game.isFilling()) return;
    // Switching the flag on and off again raises the removal of Filling, which is what rules such
    // as CheckMixingSystem and EndGameSystem react to.
    game.SetFilling(true);
    game.SetFilling(false);
}

namespace {

/// Tells where a chip can go. `taken` tells whether a chip stands at a place.
template <class Taken>
class Ways {
public:
    Ways(const Services& services, const Taken& taken) : _services(services), _taken(taken) {}

    /// `choose` decides between two open sides.
    template <class Choose>
    std::optional<Index2D> MoveDown(Index2D index, Choose choose) const {
        const CellEntity* cell = _services.Cell(index);
        if (!cell) return {};
        if (cell->isPortalIn() && cell->hasPortalPos()) {
            auto& portal = cell->portalPos();
            auto* exit = _services.Cell(portal.index);
            // A locked portal with a free exit holds the chip: it goes neither down nor aside.
            // Only when the exit can't take it are the other ways tried.
            if (exit && exit->isPortalOut() && CanTake(portal.index))
                return portal.isLocked ? std::nullopt : std::optional(portal.index);
        }
        Index2D below = Move(index, Direction::Bottom);
        if (!HasFence(*cell, Direction::Bottom) && CanTake(below)) return below;

        // The place aimed at is beside the one below: from {3, 4} to the left it is {2, 5}. It
        // must be empty before IsOpen looks at cells and fences.
        bool left = !_taken(Move(below, Direction::Left)) && IsOpen(index, *cell, Direction::Left);
        bool right = !_taken(Move(below, Direction::Right)) && IsOpen(index, *cell, Direction::Right);
        // The chosen side stays true and the other one is cleared. With fewer than two open sides
        // choose isn't called, so no chance is drawn or logged.
        if (left && right) (choose() == DiagonalDirection::BottomLeft ? right : left) = false;
        if (left) return Move(index, Direction::BottomLeft);
        if (right) return Move(index, Direction::BottomRight);
        return {};
    }

private:
    bool CanTake(Index2D index) const {
        if (_taken(index)) return false;
        auto* cell = _services.Cell(index);
        return cell && IsAvailableForSlot(*cell) && !HasFence(*cell, Direction::Top);
    }

    /// Whether a chip can slide down to the empty place on this side.
    bool IsOpen(Index2D index, const CellEntity& cell, Direction side) const {
        Index2D target = Move(Move(index, side), Direction::Bottom);

        auto* to = _services.Cell(target);
        // The test for null has to come first, as CanBeFilledFromTop reads the target cell
        // unchecked. It also stands last because it may climb the whole column.
        return to && IsAvailableForSlot(*to) && !IsLockedForActions(*to, ActionType::Moving) &&
               !IsFenced(index, cell, *to, side) && !CanBeFilledFromTop(target);
    }

    /// Fences close the way to the side when the chip can pass neither over the cell beside it nor over the
    /// one below it.
    bool IsFenced(Index2D index, const CellEntity& from, const CellEntity& to, Direction side) const {
        // From {3, 4} to {2, 5} there are two ways round the corner: over {2, 4} or over {3, 5}.
        // Each has two borders, and a fence on either cell of a border closes it. One way without
        // a closed border is enough; a missing cell counts as having no fence of its own.
        auto* beside = _services.Cell(Move(index, side));
        auto* below = _services.Cell(Move(index, Direction::Bottom));
        auto closed = [](const CellEntity* a, const CellEntity* b, Direction direction) {
            return (a && HasFence(*a, direction)) || (b && HasFence(*b, Reflect(direction)));
        };
        bool overBeside = !closed(&from, beside, side) && !closed(beside, &to, Direction::Bottom);
        bool overBelow = !closed(&from, below, Direction::Bottom) && !closed(below, &to, side);
        return !overBeside && !overBelow;
    }

    /// Whether a chip or an entry above a place can still fill it straight down.
    bool CanBeFilledFromTop(Index2D index) const {
        auto* cell = _services.Cell(index);
        if (cell->isEntry()) return true;
        if (HasFence(*cell, Direction::Top)) return false;
        IndexSet seen;
        return ComesDownFrom(Move(index, Direction::Top), seen);
    }
    // Climbs from index until something decides. An entry or a chip that can come down gives true;
    // a hole, a fence, a cell that takes no chip or one locked for moving gives false. At a portal
    // exit the climb first goes on from the place it is linked to and, if nothing comes from
    // there, up past the exit. The shared seen set ends the search when portals lead back to a
    // place already visited.
    bool ComesDownFrom(Index2D index, IndexSet& seen) const {
        for (;; index = Move(index, Direction::Top)) {
            auto* cell = _services.Cell(index);
            if (!cell || !seen.Add(index)) return false;
            if (!IsAvailableForSlot(*cell) || HasFence(*cell, Direction::Bottom) ||
                IsLockedForActions(*cell, ActionType::Moving))
                return false;
            // Asked before the fence on top, since an entry brings in chips itself and needs no
            // way from above.
            if (cell->isEntry()) return true;
            if (HasFence(*cell, Direction::Top)) return false;
            if (_taken(index)) return true;
            if (cell->isPortalOut() && cell->hasPortalPos() && ComesDownFrom(cell->portalPos().index, seen))
                return true;
        }
    }

    const Services& _services;
    // Only a reference: what is handed in must outlive this object, and changes to it count at
    // once.
    const Taken& _taken;
};

/// The chips as they stand; those destroyed are as good as gone.
struct Standing {
    const Services& services;
    bool operator()(Index2D index) const {
        for (auto* chip : services.contexts.slot.GetEntitiesWithPosition(index))
            if (!chip->isDestroyed()) return true;
        return false;
    }
};
// A fixed side for questions that move no real chip, so that asking neither draws from the policy
// nor adds to the log.
DiagonalDirection EitherSide() { return DiagonalDirection::BottomLeft; }

/// All places of the board, the lowest first and each row from the left; with portals, by their depth on the
/// way through these.
std::vector<Index2D> GetFallOrder(const Services& services) {
    std::vector<Index2D> order;
    for (int y = services.Rows(); y-- > 0;)
        for (int x = 0; x < services.Cols(); ++x) order.push_back({x, y});
    if (services.portals.IsEmpty()) return order;
    // Negated depth puts the deepest first: depth 5 gives -5 and comes before depth 2 with -2,
    // while a cell without depth gets 0. Equal depths go by column, and the stable sort keeps the
    // lower row first within it.
    std::ranges::stable_sort(order, {}, [&](Index2D index) {
        auto* cell = services.Cell(index);
        return std::pair(cell->hasDeepIndex() ? -cell->deepIndex() : 0, index.x);
    });
    return order;
}

/// A board on which some chips have moved, while the real ones stand still.
struct Imagined {
    Standing standing;
    IndexSet left, entered;
    bool operator()(Index2D index) const {
        // A place in entered counts as taken even if it is also in left, because another chip may
        // have moved into a place just given up.
        return entered.Contains(index) || (!left.Contains(index) && standing(index));
    }
};

} // namespace

std::optional<Index2D> MoveDown(Services& services, Index2D index) {
    // The temporary Standing lives until the end of this statement, which is as long as Ways
    // refers to it. Keeping the Ways in a variable would leave it with a dead reference.
    return Ways(services, Standing{services}).MoveDown(index, [&] {
        auto direction = services.policies.DiagonalPolicy();
        services.log.AddDiagonalDirection(int(direction));
        return direction;
    });
}

bool CanMove(const Services& services, Index2D index) {
    return Ways(services, Standing{services}).MoveDown(index, EitherSide).has_value();
}

bool CanAnyMove(const Services& services) {
    if (services.chips.Count() == services.cells.Count()) return false; // no place is empty
    return std::ranges::any_of(services.chips, [&](auto* chip) {
        return IsLoose(services, *chip) && CanMove(services, chip->position());
    });
}

void AddToMoveOrder(Services& services, const SlotEntity& chip) {
    services.contexts.game.moveOrder().push_back({chip.position(), chip.creationIndex()});
}

void FallSystem::Execute() {
    if (_falling.IsEmpty()) return;
    // Portals get their depths after the board was built, so the order is made at the first fall.
    if (_order.empty()) _order = GetFallOrder(_services);
    _chips.clear();
    _moved.clear();
    // Gathered before anyone moves, so each chip takes one step at most. The lowest go first and
    // leave their places free for those above within the same step.
    for (Index2D index : _order)
        if (auto* chip = _services.Slot(index); chip && chip->isFalling()) _chips.push_back(chip);

    auto& board = *_services.contexts.game.gameBoardEntity();
    board.ReplaceMovingIndexes({_services.Cols(), _services.Rows()});
    for (auto* chip : _chips) {
        Index2D from = chip->position();
        if (auto to = MoveDown(_services, from)) {
            Step(*chip, *to, board.movingIndexes());
            _moved.push_back(chip);
        } else {
            IncrementGenerateOrder(*_services.Cell(from));
        }
    }
    // With no chip moved, the next step would find the same board, so the fall ends for all of
    // them together.
    if (_moved.empty()) return Stop();
    for (auto* chip : _chips) chip->SetMoveOnLast(false);
    for (auto* chip : _moved) chip->SetMoveOnLast(true);
    // Counted from the last StartFilling, so each new start of the filling puts off the portal
    // protection.
    if (board.movingTime().ElapsedMilliseconds(_services.contexts.updates) > 999)
        board.SetTunnelProtect(true);
}

void FallSystem::Step(SlotEntity& chip, Index2D to, Matrix2D<int>& order) {
    Index2D from = chip.position();
    // A chip that follows another into the place it has just left comes after it.
    order[from] = order[to] + 1;
    // Only the first step of a fall makes the move, with its start and order; later steps add
    // places to it.
    if (!chip.hasMoving()) {
        auto* cell = _services.Cell(from);
        auto move = MakeMove(chip.creationIndex(), from, {}, order[to]);
        move->IntermediateIndexes.reserve(size_t(_services.Rows() - from.y));
        if (cell->hasGenerateOrder()) move->EntryOrder = cell->generateOrder();
        chip.AddMoving(std::move(move));
    }
    auto& move = *chip.moving();
    move.IntermediateIndexes.push_back(to);
    if (_services.Cell(to)->isPortalOut()) move.PortalOutIndexes.push_back(to);
    chip.ReplacePosition(to);
    // Must follow ReplacePosition, because the entry is made from the chip's current position.
    AddToMoveOrder(_services, chip);
}

void FallSystem::Stop() {
    for (auto* chip : _chips) {
        chip->SetFalling(false);
        // A chip that was set falling but never took a step has no move to finish, so it isn't
        // marked as stopped.
        if (chip->hasMoving()) chip->SetStopped(true);
    }
}

void StopSlotsSystem::Execute(const std::vector<SlotEntity*>&) {
    if (_order.empty()) _order = GetFallOrder(_services);
    // Whoever has a place to go to makes room for those above.
    Imagined board{{_services}, {}, {}};
    Ways ways(_services, board);
    for (Index2D index : _order) {
        auto* chip = _services.Slot(index);
        if (!chip || !chip->hasMoving()) continue;
        // With chips in rows 4 and 5 and row 6 free, the lower one is noted as gone to 6, so the
        // upper one finds row 5 open and isn't stopped. Going from the bottom up is what makes
        // this work.
        if (auto to = ways.MoveDown(index, EitherSide)) {
            board.left.Add(index);
            board.entered.Add(*to);
        } else {
            chip->SetStopped(true);
        }
    }
}

void TunnelProtectSystem::Execute() {
    if (!_services.contexts.game.gameBoardEntity()->isTunnelProtect()) return;
    for (auto* entrance : _services.portals) {
        if (!entrance->hasPortalPos()) continue;
        Index2D exit = entrance->portalPos().index;
        auto* chip = _services.Slot(exit);
        if (!chip || !chip->isMoveOnLast() || !chip->isFalling()) continue;
        // Counts only chips that came to stand at the exit in the last step. At the second count
        // for the same chip and entrance the portal is locked, and MoveDown then holds chips at
        // the entrance while the exit is free.
        if (++_passes[{entrance->creationIndex(), chip->creationIndex()}] >= 2)
            entrance->ReplacePortalPos({exit, true});
    }
}

} // namespace Tallow::QuillEngine
