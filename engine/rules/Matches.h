#pragma once
#include "engine/Services.h"

/// What counts as a match: lines of three or more chips of one colour, and the crosses of two such lines.
namespace Tallow::QuillEngine {

/// All matches in the rows and columns that cross the area. Where lines share a chip, the largest cross takes
/// it. Chips in motion don't count.
std::vector<CombinationInfo> FindAllMatches(const Services& services, Rectangle area);
/// The match through the chip at a place, if there is one: its line, or the cross of both.
std::optional<CombinationInfo> FindMatch(const Services& services, Index2D index);
/// Whether the chip is part of a line.
bool HasMatch(const Services& services, const SlotEntity& chip);

/// Hands a match over to the rules. An automatic one isn't the player's own; a unique one gets a trigger id.
MatchEntity& CreateMatch(Services& services, CombinationInfo combination, bool isAuto, bool isUnique = false);
/// Searches the surroundings of the places and makes an automatic match of each line found; tells whether any
/// was.
bool CreateMatchesAround(Services& services, const std::vector<Index2D>& places);

/// As the log shows it.
std::string ToString(const CombinationInfo& match);
/// The middle of a line, or where a cross's lines meet.
Index2D GetCenterPosition(const CombinationInfo& match);
/// Where the special chip of a long match appears: where the swap put a chip, else in the middle, or beside
/// it when that is locked.
Index2D GetSpawnPosition(const Services& services, const MatchEntity& match);
/// Makes the special chip of a long match, or nothing for a short one. What stood in its place is destroyed.
SlotEntity* CreateSlotFromMatch(Services& services, const MatchEntity& match);
/// Has the special chip appear where the player's swap put a chip, if that place belongs to the match.
void SetSwapPosition(MatchEntity& match, Index2D index);

} // namespace Tallow::QuillEngine
