#pragma once
#include "engine/model/Records.h"
#include "platform/core/Delegate.h"

namespace Tallow::QuillEngine {

/// An event of the engine. A listener's error is reported and the turn goes on: it must not leave the board
/// half resolved.
template <class... Payload>
class EventSource : public Event<Payload...> {
public:
    void Raise(Payload... payload) const {
        if (!this->IsEmpty()) Guarded("board event", [&] { Event<Payload...>::Raise(payload...); });
    }
};

/// What happens on the board, told at the moment it does: before the presentation shows it.
struct EventsAggregator {
    /// The moves left, once at the start and after each change.
    EventSource<int> OnMove;
    /// The moves that a chip added.
    EventSource<int> OnAddMove;
    /// The level is decided, with so many moves left. A lost one may go on.
    EventSource<GameResult, int> OnGameResult;
    /// The bonus that the level offers; at the start, before the first `OnMove`.
    EventSource<BonusType> OnBonusSet;
    EventSource<BonusType> OnBonusUsed;
    /// All goals; at the start, after the first `OnMove`.
    EventSource<const std::vector<GoalData>&> OnGoals;
    EventSource<SlotColor> OnColorCollected;
    /// A match of the player's own move made a special chip.
    EventSource<SlotCombinations> OnCombinationCreated;
    EventSource<SlotType, Index2D> OnSlotCollected;
    EventSource<CellType> OnCellCollected;
    EventSource<CellType> OnCellCreated;
    EventSource<const RemovedCellData&> OnCellRemoved;
    EventSource<DropItem> OnDropItemCollected;
    EventSource<> OnPickApples;
    EventSource<> OnHoneyCollected;
    EventSource<> OnRosesCollected;
    /// A goal's creation index and the count it is to have again.
    EventSource<int, int> OnGoalRestore;
};

} // namespace Tallow::QuillEngine
