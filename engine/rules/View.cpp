/*
 * Walks the grid once, gathers its composite cells and its chips into two commands, and queues the
 * cells ahead of the chips. After that it raises the move count and the goals as events.
 */
#include "engine/rules/View.h"

namespace Tallow::QuillEngine {

void InitializeViewSystem::Initialize() {
    auto cells = Make<AddCellsCommand>();
    auto chips = Make<AddSlotsCommand>();
    for (int y = 0; y < _services.Rows(); ++y)
        for (int x = 0; x < _services.Cols(); ++x) {
            // The cell is used without a null test, so each place within Rows() and Cols() needs
            // one.
            auto* cell = _services.Cell({x, y});
            if (cell->isComposite()) cells->Cells[{x, y}] = CreatableCell(*cell);
            if (auto* chip = _services.Slot({x, y})) chips->Slots.push_back(CreatableSlot(*chip));
        }
    _services.commands.Enqueue(std::move(cells));
    _services.commands.Enqueue(std::move(chips));

    std::vector<GoalData> goals;
    for (auto* goal : _services.goals)
        goals.push_back({goal->goalType(), goal->goalTarget(), goal->goalCount(), goal->isIsGrowing()});
    _services.events.OnMove.Raise(_services.contexts.game.moves());
    _services.events.OnGoals.Raise(goals);
}

} // namespace Tallow::QuillEngine
