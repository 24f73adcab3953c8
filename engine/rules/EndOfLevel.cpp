/*
 * Closes a level once the board is at rest. During a final blast each settling activates the
 * special chips that nothing holds back; a finished move without a further combination leads to a
 * recorded or a new shuffle; and a game result goes out as an event and a command. The shuffle and
 * the result both wait until IsQuiet holds.
 */
#include "engine/rules/EndOfLevel.h"

#include "engine/rules/Cells.h"
#include "engine/rules/Mixing.h"
#include "engine/rules/ValidMoves.h"

namespace Tallow::QuillEngine {

void FinalBlastSystem::OnSettled() {
    auto& board = *_services.contexts.game.gameBoardEntity();
    if (!board.hasFinalBlast()) return;
    bool isCrossOnly = board.finalBlast();
    for (auto* chip : _specials.GetEntities()) {
        if (isCrossOnly && chip->slotType() == SlotType::Rainbow) continue;
        if (!IsLockedForActions(*_services.Cell(chip->position()), ActionType::Remove))
            chip->SetActivated(true);
    }
}

void CheckMixingSystem::Execute(const std::vector<GameEntity*>&) {
    auto& game = _services.contexts.game;
    bool isWon = game.hasGameResult() && game.gameResult() == GameResult::Win;
    // Replay stands last because it moves chips and uses up a recorded shuffle, which may happen
    // only when the other tests call for one.
    if (!game.isMoveEnd() || isWon || !IsQuiet(_services) || IsCombinationsExists(_services) || Replay())
        return;
    auto command = CreateMixCommand(_services);
    if (!command) command = Make<MixingSlotsCommand>(); // nothing to shuffle: the level can't go on
    _services.log.AddMixingData(game.moves(), command->Positioning);
    _services.commands.Enqueue(std::move(command));
}

bool CheckMixingSystem::Replay() {
    if (!_services.player) return false;
    auto& mixing = _services.player->MixingData;
    auto recorded = mixing.find(_services.contexts.game.moves());
    if (recorded == mixing.end() || recorded->second.empty()) return false;

    auto command = Make<MixingSlotsCommand>();

    std::vector<SlotEntity*> chips;
    for (auto& move : recorded->second.front()) {
        command->Positioning.push_back({move.FromIndex(), move.ToIndex()});
        chips.push_back(_services.Slot(move.FromIndex()));
    }
    // Moves start only after all chips were looked up; a lookup in between could find a chip that
    // has just been put on another's place.
    for (size_t i = 0; i < chips.size(); ++i)
        if (chips[i]) chips[i]->ReplacePosition(command->Positioning[i].second);
    command->Success = IsCombinationsExists(_services);
    recorded->second.erase(recorded->second.begin());
    _services.commands.Enqueue(std::move(command));
    return true;
}

void EndGameSystem::Execute(const std::vector<GameEntity*>&) {
    auto& game = _services.contexts.game;
    if (!game.hasGameResult() || !IsQuiet(_services)) return;
    // The creationIndex of the result's entity marks what was told, so the end of a later fall
    // doesn't report the same result again.
    int end = game.gameResultEntity()->creationIndex();
    if (std::exchange(_toldEnd, end) == end) return;
    game.SetGeneratorCheat(false);
    _services.events.OnGameResult.Raise(game.gameResult(), game.moves());
    _services.commands.Enqueue(Make<EndGameCommand>(game.gameResult(), game.moves()));
}

} // namespace Tallow::QuillEngine
