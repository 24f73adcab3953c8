/*
 * Applies setup, emptying and recycling to the level's contexts, and compiles their templates once
 * for the whole program.
 */
#include "engine/entities/Contexts.h"

namespace Tallow::QuillEngine {

template class Context<CellEntity>;
template class Context<CommandEntity>;
template class Context<GameEntity>;
template class Context<GoalEntity>;
template class Context<InputEntity>;
template class Context<MatchEntity>;
template class Context<SlotEntity>;
template class Collector<CellEntity>;
template class Collector<CommandEntity>;
template class Collector<GameEntity>;
template class Collector<GoalEntity>;
template class Collector<InputEntity>;
template class Collector<MatchEntity>;
template class Collector<SlotEntity>;

Contexts::Contexts() { InitializeEntityIndices(); }

void Contexts::InitializeEntityIndices() {
    // Must precede the first position given to a chip or cell, which is entered in this index.
    slot.AddPositionIndex();
    cell.AddPositionIndex();
}

void Contexts::Reset() {
    // The fold runs from left to right; if one context throws, those after it and both clocks stay
    // as they were.
    auto reset = [](auto&... contexts) { (contexts.Reset(), ...); };
    reset(cell, command, game, goal, input, match, slot);
    updates = 0;
    seconds = 0;
}

void Contexts::Recycle() {
    auto recycle = [](auto&... contexts) { (contexts.Recycle(), ...); };
    recycle(cell, command, game, goal, input, match, slot);
}

} // namespace Tallow::QuillEngine
