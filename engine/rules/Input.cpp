/*
 * Turns gestures into input entities and these into swaps, activations and bonus uses. A swipe is
 * checked first and then either marks two chips for SwapSystem, creates a SwapWithEmpty entity or
 * is shown as blocked. The swap rules change the board at once, queue the commands that show it,
 * and undo both when nothing comes of it. Bonus taps take a separate path: they outlive the update
 * and wait for a quiet board, while a swipe is removed in Cleanup.
 */
#include "engine/rules/Input.h"

#include "engine/requests/Requests.h"
#include "engine/rules/Bonuses.h"
#include "engine/rules/Cells.h"
#include "engine/rules/Falling.h"
#include "engine/rules/Geometry.h"
#include "engine/rules/Matches.h"
#include "engine/rules/MoveCount.h"
#include "engine/rules/Slots.h"
#include "platform/core/QLog/LogManager.h"

namespace Tallow::QuillEngine {

void TouchProcessSystem::Execute() {
    auto& game = _services.contexts.game;
    if (!_services.touch || game.isAutomatic() || game.hasGameResult()) return;
    auto& touch = *_services.touch;
    auto& input = _services.contexts.input;
    touch.Update();
    // While a bonus is aimed, only clicks on its targets count, and the return below keeps swipes
    // and double clicks out. Once appliedAt is set, further clicks are ignored until the marks are
    // gone.
    if (game.hasHighlightIndexes()) {
        Index2D index = touch.Processing(TouchFieldType::Click);
        auto& aimed = game.highlightIndexes();
        if (!aimed.appliedAt && std::ranges::count(*aimed.indexes, index) > 0)
            input.CreateEntity().AddInput(index);
        return;
    }
    // A move among falling chips would be queued ahead of their paths, and could never be shown.
    if (game.moves() <= 0 || !IsQuiet(_services)) return;
    Index2D index = touch.Processing(TouchFieldType::Swipe);
    if (_services.Slot(index)) {
        auto& swipe = input.CreateEntity();
        // The direction goes in before the place: an entity with Input alone matches GetBonusTaps
        // and would pass for a tap on a target.
        swipe.AddInputDirection(touch.Direction());
        swipe.AddInput(index);
        return;
    }
    index = touch.Processing(TouchFieldType::DoubleClick);
    if (_services.Slot(index)) input.SetDoubleClick(index);
}

void TouchProcessSystem::Cleanup() {
    if (_swipes.IsEmpty()) return;
    // Bonus taps have no direction, so they are not in this group and stay until they are used.
    for (auto* swipe : _swipes.GetEntities()) swipe->Destroy();
}

namespace {

// The side is the one facing the other cell. A null cell, as beyond the edge, is closed.
bool IsOpenForSwap(const CellEntity* cell, Direction side) {
    return cell && IsAvailableForSlot(*cell) && !IsLockedForActions(*cell, ActionType::Swap) &&
           !HasFence(*cell, side);
}
bool CanBeSwapped(const SlotEntity& chip) { return chip.isInteractive() && !chip.hasIce(); }

} // namespace

void ProcessInputSystem::Execute(const std::vector<InputEntity*>& inputs) {
    for (auto* input : inputs) {
        auto* chip = _services.Slot(input->input());
        // Swipe comes last because it starts the swap when it succeeds. A missing or immovable
        // chip is passed over silently; only a refusal by Swipe is shown as blocked.
        if (!chip || !CanBeSwapped(*chip) || Swipe(*chip, ToDirection(input->inputDirection()))) continue;
        _services.commands.Enqueue(Make<FenceSlotsCommand>(input->input(), input->inputDirection()));
    }
}

bool ProcessInputSystem::Swipe(SlotEntity& chip, Direction direction) {
    Index2D from = chip.position(), to = Move(from, direction);
    // Each cell is asked about its own side of the shared border: a swipe right from (3, 4) checks
    // the right of (3, 4) and the left of (4, 4).
    if (!IsOpenForSwap(_services.Cell(from), direction) ||
        !IsOpenForSwap(_services.Cell(to), Reflect(direction)))
        return false;
    auto* other = _services.Slot(to);
    if (!other) {
        _services.contexts.input.CreateEntity().AddSwapWithEmpty({from, to});
        return true;
    }
    if (!CanBeSwapped(*other)) return false;
    // Both chips need the mark, since SwapSystem refuses any number but two.
    other->SetSwap(true);
    chip.SetSwap(true);
    return true;
}

void ProcessBonusInputSystem::Execute() {
    auto& game = _services.contexts.game;
    constexpr double HalfASecond = 0.5 - 1e-6; // thirty sixtieths may fall short of it
    auto appliedAt = game.hasHighlightIndexes() ? game.highlightIndexes().appliedAt : std::nullopt;
    if (appliedAt && _services.contexts.seconds - *appliedAt >= HalfASecond) game.RemoveHighlightIndexes();
    if (_taps.IsEmpty() || !IsQuiet(_services)) return;

    // One tap is carried out and the others are dropped with it, so several taps made during a
    // cascade can't use the bonus more than once.
    Index2D target = _taps.Entities().front()->input();
    for (auto* tap : _taps.GetEntities()) tap->Destroy();
    if (game.hasHighlightIndexes() && !game.hasGameResult()) Apply(target);
    Settle(_services); // the loss of the level waits for the tap
}

void ProcessBonusInputSystem::Apply(Index2D target) {
    auto& game = _services.contexts.game;
    // A copy of the component is edited here and put back at the end, with the time of use set.
    auto aimed = game.highlightIndexes();
    // The board may have changed since the bonus was chosen.
    auto* bonus = GetBonus(aimed.bonusType);
    auto possible = bonus ? bonus->Highlight(_services) : std::vector<Index2D>();
    auto& indexes = *aimed.indexes;
    // With no bonus found, possible is empty, so all targets go and the tap ends in the cancel
    // branch.
    std::erase_if(indexes, [&](Index2D index) { return std::ranges::count(possible, index) == 0; });
    // If places A, B and C were marked and B is no longer possible, a tap on B cancels the aim
    // without applying the bonus or logging it.
    if (std::ranges::count(indexes, target) == 0) {
        _services.commands.AddForced(Make<RemoveHighlightBonusCommand>(BonusResult::Cancel));
        return game.RemoveHighlightIndexes();
    }
    _services.log.AddBonus(game.moves(), aimed.bonusType, indexes, target);
    ApplyBonus(_services, aimed.bonusType, indexes, target);
    _services.commands.AddForced(Make<RemoveHighlightBonusCommand>(BonusResult::Applied));
    // This starts the half second after which Execute removes the marks, and makes
    // TouchProcessSystem ignore further clicks.
    aimed.appliedAt = _services.contexts.seconds;
    game.ReplaceHighlightIndexes(aimed);
}

void ProcessAutomaticInputSystem::Execute() {
    if (!_services.contexts.game.isAutomatic() || _rest.Count() < 3) return;
    _rest.Restart(); // the step begins an update after its request
    AddCommand(_services.contexts, Requests::NextMoveCommand());
}

namespace {

SpecialMatchData DescribePartner(const SlotEntity& chip) {
    // Callers do this after the positions have changed, so the partner is described at its new
    // place. Its colour stays empty unless the chip is coloured and has one.
    SpecialMatchData partner{chip.creationIndex(), chip.position(), chip.slotType(), {}};
    if (chip.isColored() && chip.hasSlotColor()) partner.Color = chip.slotColor();
    return partner;
}
void Activate(SlotEntity& chip, const SlotEntity& partner) {
    // The partner is stored before the activation, so that a rule reacting to Activated can
    // already read it.
    chip.ReplaceSpecialMatch(DescribePartner(partner));
    chip.SetActivated(true);
}

} // namespace

void SwapSystem::Execute(const std::vector<SlotEntity*>& chips) {
    if (chips.size() != 2) return QLog::LoggerOf<"SwapSystem">().Warn("SwapSystem: entities count != 2");
    SlotEntity &first = *chips[0], &second = *chips[1];
    // The rule reacts to the mark being added, so it must be cleared for these chips to be swapped
    // again.
    second.SetSwap(false);
    first.SetSwap(false);
    SwapPosition(first, second);
    _services.commands.Enqueue(Make<SwitchSlotsCommand>(true, first.position(), second.position()));

    // Logged before the outcome is known, so a swap that goes back is in the log as well.
    _services.log.AddMove(first.position(), second.position());

    if (IsRainbow(&first) || IsRainbow(&second)) {
        // The move is spent even on a chip that the rainbow can't take.
        if (!(IsRainbow(&first) ? SwapWithRainbow(first, second) : SwapWithRainbow(second, first)))
            SwapBack(first, second);
    } else {
        if (first.isSpecial()) Activate(first, second);
        if (second.isSpecial()) Activate(second, first);
        // FindMatches stands first because it also creates the matches: they must be made even
        // when a special chip goes off. The early return skips SpendMove, so a fruitless swap
        // costs nothing.
        if (!FindMatches(first, second) && !first.isActivated() && !second.isActivated())
            return SwapBack(first, second);
    }
    SpendMove(_services);
}

bool SwapSystem::FindMatches(const SlotEntity& first, const SlotEntity& second) {
    std::array places{first.position(), second.position()};
    // For a swap of (3, 4) and (4, 4) on a 9 by 9 board the corners are (1, 2) and (6, 6).
    auto found = FindAllMatches(_services, CreateMatchRectangle(places, _services.Cols(), _services.Rows()));
    for (auto& combination : found) {
        auto& match = CreateMatch(_services, std::move(combination), false);
        for (Index2D place : places) SetSwapPosition(match, place);
    }
    // The combinations have been moved from, but the vector keeps its size, so this still tells
    // whether there were any.
    return !found.empty();
}

bool SwapSystem::SwapWithRainbow(SlotEntity& rainbow, SlotEntity& other) {
    // Beside another special chip the rainbow isn't activated here; that chip is, with the rainbow
    // as partner. Two rainbows fall to the next branch, where the first argument goes off.
    if (other.isSpecial() && !IsRainbow(&other))
        Activate(other, rainbow);
    else if (other.isSpecial() || other.isDestroyByRainbow())
        Activate(rainbow, other);
    else
        return false;

    // A line of three is left to the rainbow; a longer one makes its special chip first.
    auto found = other.isColored() ? FindMatch(_services, other.position()) : std::nullopt;
    if (found && found->CombinationType() != SlotCombinations::Match3) {
        auto& match = CreateMatch(_services, std::move(*found), false);
        SetSwapPosition(match, other.position());
        match.SetSlave(true);
    }
    return true;
}

void SwapSystem::SwapBack(SlotEntity& first, SlotEntity& second) {
    SwapPosition(first, second);
    // The positions are already restored: after a first command naming (4, 4) and (3, 4), this one
    // names (3, 4) and (4, 4).
    _services.commands.Enqueue(Make<SwitchSlotsCommand>(false, first.position(), second.position()));
}

void SwapWithEmptySystem::Execute(const std::vector<InputEntity*>& inputs) {
    for (auto* input : inputs) {
        // Both places are copied out before the entity that holds them is destroyed.
        auto [from, to] = input->swapWithEmpty();
        input->Destroy();
        auto* chip = _services.Slot(from);
        if (!chip) continue;
        _services.commands.Enqueue(Make<SwitchSlotsCommand>(true, from, to));
        chip->ReplacePosition(to);
        _services.log.AddMove(from, to);
        // There is no partner here, so no SpecialMatch is set. The activation alone is enough to
        // keep the chip in its new cell and spend the move.
        if (chip->isSpecial()) chip->SetActivated(true);
        auto found = chip->isColored() ? FindMatch(_services, to) : std::nullopt;
        if (!found && !chip->isActivated()) {
            _services.commands.Enqueue(Make<SwitchSlotsCommand>(false, to, from));
            chip->ReplacePosition(from);
            continue;
        }
        if (found) SetSwapPosition(CreateMatch(_services, std::move(*found), false), to);
        SpendMove(_services);
    }
}

void DoubleClickSystem::Execute(const std::vector<InputEntity*>&) {
    auto& input = _services.contexts.input;
    Index2D index = input.doubleClick();
    // Removed before any check, so that a refused double click doesn't linger and the next one
    // triggers the rule again.
    input.RemoveDoubleClick();
    auto* chip = _services.Slot(index);
    if (!chip || !chip->hasDestructable() || !chip->isSpecial() || chip->hasIce()) return;
    if (IsLockedForActions(*_services.Cell(index), ActionType::Swap)) return;
    // The chip goes off where it stands, without a partner or a search for matches, and the move
    // is spent in any case.
    chip->SetActivated(true);
    _services.log.AddMove(index);
    SpendMove(_services);
}

} // namespace Tallow::QuillEngine
