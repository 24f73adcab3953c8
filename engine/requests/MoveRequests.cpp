/*
 * Handles the requests about moves: changing their number, winning, hinting, mixing and replaying
 * a recorded game. The handlers work on the game context, whose moves also serve as the key under
 * which a replay finds its cheats and bonuses. PlayNextMove doesn't make a swap itself; it leaves
 * the same marks and input entities that PlayMove and PlayBonus set up, and other systems take it
 * from there.
 */
#include "engine/requests/ChipRequests.h"
#include "engine/requests/CommandSystems.h"
#include "engine/rules/Cells.h"
#include "engine/rules/Falling.h"
#include "engine/rules/Matches.h"
#include "engine/rules/Mixing.h"
#include "engine/rules/MoveCount.h"
#include "engine/rules/Slots.h"
#include "engine/rules/ValidMoves.h"
#include "platform/core/QLog/LogManager.h"

namespace Tallow::QuillEngine {

void AddMoves(Services& services, const RequestSystem::Batch& requests) {
    int count = 0;
    for (auto* request : requests) count += request->addMoves();
    // The batch is summed first, so 5 and -5 cancel out. A sum below 1 changes nothing, and a game
    // result stays.
    if (count < 1) return;
    auto& game = services.contexts.game;
    // The result has to go for the level to continue; ChipRequestSystem, for one, holds its
    // requests back while there is one.
    if (game.hasGameResult()) game.RemoveGameResult();
    game.ReplaceMoves(game.moves() + count);
    services.events.OnMove.Raise(game.moves());
    ProcessBonusMoves(services, count);
    game.SetMoveEnd(true);
}

void SetMoves(Services& services, const RequestSystem::Batch& requests) {
    // Absolute numbers can't be added up, so the last request of the batch wins.
    int count = requests.back()->setMoves();
    services.contexts.game.ReplaceMoves(count);
    services.events.OnMove.Raise(count);
}

void Win(Services& services, const RequestSystem::Batch&) {
    auto& game = services.contexts.game;
    if (!game.hasGameResult()) game.SetGameResult(GameResult::Win);
}

void ShowHelp(Services& services, const RequestSystem::Batch&) {
    std::vector<SlotEntity*> chips;
    for (auto* chip : services.chips)
        if (chip->isColored() && HasNeighbors(services, chip->position())) chips.push_back(chip);
    if (chips.empty()) return QLog::LoggerOf<"HelpSystem">().Error("Can't found slot with neighbors");
    // The order of the chips goes into the search for a first valid move, so the hint varies. The
    // recorded random source is used.
    Shuffle(chips, services.random.Recorded);

    if (auto move = GetFirstValidMove(services, chips)) {
        SlotEntity &from = *services.Slot(move->From), &to = *services.Slot(move->To);
        // The match exists only once the chips have changed places, so they are swapped for the
        // search and put back before anything can return.
        SwapPosition(from, to);
        auto match = FindMatch(services, move->To);
        SwapPosition(from, to);
        if (!match) return;
        std::vector<Index2D> indexes;
        for (auto& removed : match->MatchIndexes) indexes.push_back(removed.Index);
        return services.commands.AddForced(Make<HelpCommand>(move->From, move->To, std::move(indexes)));
    }
    // Reached when no valid move was found: the hint then points at the first special chip that is
    // free of ice and not locked for a swap.
    for (auto* chip : services.chips) {
        if (!chip->isSpecial() || chip->hasIce() ||
            IsLockedForActions(*services.Cell(chip->position()), ActionType::Swap))
            continue;
        return services.commands.AddForced(Make<HelpSpecialCommand>(chip->position()));
    }
}

void Mix(Services& services, const RequestSystem::Batch&) {
    if (!CanMix(services)) return;
    if (auto command = CreateMixCommand(services)) services.commands.Enqueue(command);
}

namespace {

/// Takes the first entry recorded for these moves left.
template <class T>
std::optional<T> TakeFirst(std::map<int, std::vector<T>>* records, int movesLeft) {
    // A recording may lack this kind of entry altogether, hence the null test.
    if (!records) return {};
    auto found = records->find(movesLeft);
    if (found == records->end() || found->second.empty()) return {};
    T first = std::move(found->second.front());
    found->second.erase(found->second.begin());
    // A key with an empty list is dropped, so the map holds only moves for which something is
    // left.
    if (found->second.empty()) records->erase(found);
    return first;
}

/// As a tap, so that the rules see what the bonus did in the same order as in play.
void PlayBonus(Services& services, const BonusData& bonus) {
    // The recorded places are highlighted, not ones worked out anew, and the tap at the bonus's
    // index follows.
    auto indexes = std::make_shared<std::vector<Index2D>>(bonus.Indexes());
    services.contexts.game.ReplaceHighlightIndexes({bonus.Type, std::move(indexes), {}});
    services.contexts.input.CreateEntity().AddInput(bonus.Index());
}

void PlayMove(Services& services, const MovesData& move) {
    auto *from = services.Slot(move.FromIndex()), *to = services.Slot(move.ToIndex());
    auto& input = services.contexts.input;
    // Without a chip to move or a cell to move to, nothing happens, though PlayNextMove still
    // strikes the move off.
    if (!from || !HasCell(services, move.ToIndex())) return;
    if (!to) return input.CreateEntity().AddSwapWithEmpty({move.FromIndex(), move.ToIndex()});
    if (from == to) return input.ReplaceDoubleClick(move.FromIndex());
    // In the order of a swipe: it decides which of two special chips goes off first.
    to->SetSwap(true);
    from->SetSwap(true);
}

} // namespace

void PlayNextMove(Services& services, const RequestSystem::Batch&) {
    auto& game = services.contexts.game;
    if (!game.hasAutomaticData()) return;
    // A copy, but the cheats and bonuses are reached through pointers: what TakeFirst removes is
    // gone from the recording even on the early return below.
    auto data = game.automaticData();
    int movesLeft = game.moves();
    // One step can hold a cheat and, after it, a bonus or a move. An entry is used up even if its
    // place has no cell.
    if (auto change = TakeFirst(data.cheats, movesLeft); change && HasCell(services, change->Index())) {
        services.commands.Enqueue(Make<ChangeSlotCommand>(
            CreatableSlot(CollectAndReplaceSlot(services, change->Type, change->Index()))));
        Settle(services);
    }
    // A bonus ends the step, so the next recorded move waits for a later request.
    if (auto bonus = TakeFirst(data.bonuses, movesLeft); bonus && services.Contains(bonus->Index()))
        return PlayBonus(services, *bonus);
    if (data.moves && !data.moves->empty()) {
        PlayMove(services, data.moves->front());
        data.moves->erase(data.moves->begin());
    }
    game.ReplaceAutomaticData(data);
}

} // namespace Tallow::QuillEngine
