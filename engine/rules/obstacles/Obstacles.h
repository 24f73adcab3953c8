#pragma once
#include "engine/rules/Rule.h"

/// The obstacles of the board, each a small world of its own. These functions add their rules to a group, in
/// the order in which they act on a settled board; most add none for an obstacle that can't turn up in the
/// level.
namespace Tallow::QuillEngine {

/// Gives portals their way back and all cells their depth on the way of the falling chips.
void AddPortals(FeatureSystems& systems, Services& services);
/// Honey is collected, a whole comb at a time, when the last wax over it is gone.
void AddHoney(FeatureSystems& systems, Services& services);
/// Wheat spreads over the places that are emptied together with one where it grows.
void AddWheat(FeatureSystems& systems, Services& services);
/// Lines of worms and of chips that were under ice go off again and again until their layers are gone.
void AddWorms(FeatureSystems& systems, Services& services);
/// Snails stay until all of them are down to their last layer; then they go together.
void AddSnails(FeatureSystems& systems, Services& services);
/// Pigs that a match beside them has driven off come up again elsewhere in the dirt.
void AddPigs(FeatureSystems& systems, Services& services);
/// Generators push a new box onto the board after each move that destroyed none.
void AddBoxes(FeatureSystems& systems, Services& services);
/// A mole that is down to its last layer grows another, a move later.
void AddMoles(FeatureSystems& systems, Services& services);
/// Belts carry their chips one cell on after each move.
void AddConveyors(FeatureSystems& systems, Services& services);
/// A stove that was hit three times throws white chips onto the board.
void AddStoves(FeatureSystems& systems, Services& services);
/// A flowerbed that was hit three times gives a rose.
void AddFlowerbeds(FeatureSystems& systems, Services& services);
/// For each apple collected, the apple girl walks a step towards the tree, or clears her way.
void AddApples(FeatureSystems& systems, Services& services);
/// Water floods a chip next to it after each move that destroyed none.
void AddWater(FeatureSystems& systems, Services& services);
/// Lianas open and close with each move.
void AddLianas(FeatureSystems& systems, Services& services);

} // namespace Tallow::QuillEngine
