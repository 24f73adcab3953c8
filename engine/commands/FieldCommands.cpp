/*
 * Fills the chip and cell lists of the removal commands and answers whether a command touches a
 * given place or creation index. Each query is a linear search through `Holds`, whose overload
 * follows the argument: an `Index2D` is compared with places, an `int` with creation indexes.
 * Answers reflect what has been appended so far, so a list must be filled before it is asked
 * about.
 */
#include "engine/commands/FieldCommands.h"

namespace Tallow::QuillEngine {

namespace {
bool Holds(const std::vector<RemovedIndex>& removed, Index2D index) {
    return std::ranges::find(removed, index, &RemovedIndex::Index) != removed.end();
}
bool Holds(const std::vector<RemovedIndex>& removed, int creationIndex) {
    return std::ranges::find(removed, creationIndex, &RemovedIndex::CreationIndex) != removed.end();
}
// Duplicates are kept. The two lists must be different vectors, since inserting a vector's own
// range into itself is undefined.
void Append(std::vector<RemovedIndex>& to, const std::vector<RemovedIndex>& from) {
    to.insert(to.end(), from.begin(), from.end());
}
} // namespace

SpawnSlotCommand::SpawnSlotCommand(SpawnSpecialSlotData spawnInfo, std::string triggerId)
    : SpawnInfo(std::move(spawnInfo)) {
    // Set in the body because an inherited member can't stand in this class's initialiser list.
    TriggeredId = std::move(triggerId);
}
void SpawnSlotCommand::AddAroundCells(const std::vector<RemovedIndex>& cells) { Append(AroundCells, cells); }
bool SpawnSlotCommand::HasIndex(Index2D index) const {
    return Holds(SpawnInfo.RemoveIndexes, index) || Holds(AroundCells, index);
}
bool SpawnSlotCommand::HasCreationIndex(int creationIndex) const {
    return Holds(SpawnInfo.RemoveIndexes, creationIndex) || Holds(AroundCells, creationIndex);
}
// Matches creation indexes of the chips that fly in; unlike `HasCreationIndex`, it leaves
// `AroundCells` out.
bool SpawnSlotCommand::HasSlotId(int id) const { return Holds(SpawnInfo.RemoveIndexes, id); }

void DestroyItemsCommand::AddSlots(const std::vector<RemovedIndex>& slots) { Append(SlotIndexes, slots); }
void DestroyItemsCommand::AddCells(const std::vector<RemovedIndex>& cells) { Append(CellsToRemove, cells); }
void DestroyItemsCommand::AddAroundCells(const std::vector<RemovedIndex>& cells) {
    Append(AroundCellsToRemove, cells);
}
// Chips play no part here, and neither cell list is searched until both have an entry.
bool DestroyItemsCommand::HasIndex(Index2D index) const {
    if (CellsToRemove.empty() || AroundCellsToRemove.empty()) return false;
    return Holds(CellsToRemove, index) || Holds(AroundCellsToRemove, index);
}
bool DestroyItemsCommand::HasCreationIndex(int creationIndex) const {
    if (CellsToRemove.empty() || AroundCellsToRemove.empty()) return false;
    return Holds(CellsToRemove, creationIndex) || Holds(AroundCellsToRemove, creationIndex);
}
bool DestroyItemsCommand::HasSlotId(int id) const { return Holds(SlotIndexes, id); }

bool RemovedHoneyCommand::HasIndex(Index2D index) const { return Holds(Indexes, index); }

} // namespace Tallow::QuillEngine
