#pragma once
#include "engine/QuillConfig.h"

#include <string>
#include <string_view>

/// Levels as their authors write them. First come the goals and numbers, then maps of the cells and, where it
/// matters, of the first chips: up to 12 columns and 9 rows. "#" begins a comment.
///
///     MoveLimit 22
///     BuildingType Rooster                the bonus that the level offers, or None; never left out
///     Colours Red Blue Green Yellow       with weights: Red:100 Blue:50
///     CollectColor Red 20                 goals: what and how many; cells may be "growing"
///     CollectCell Grass 2
///     Blocker Bonus Rooster               what is offered after some losses, if anything; or
///                                         Advantage Peacock, TwoBombs, Rainbow, RainbowDynamite
///
///     cells                               "." is a plain cell, "_" is none
///       v v v
///       . g _
///     where                               all other signs: what lies there, with layers or value
///       v  Entry Slots, Trash
///       g  Ground 2 / Grass 1
///
///     chips                               left out when all colours are drawn
///       R * Nut2                          a colour (R B G P Y L W), any colour, a chip with its layers
///       - . R+2                           "-" holds none though it could, "." can't; "+2" is layers of ice
///
/// Numbers go by the names of their fields in `LevelMetadata`; what isn't given is 0.
namespace Tallow::QuillEngine {

/// Reads and checks a level; `Settings` get the size of its map. An error names the line or the cell.
QuillConfig ReadLevelText(std::string_view text);
/// Its `Blocker` line as the game keeps it, "Bonus_1"; "None" without one. It is no part of the board.
std::string ReadBlockEntity(std::string_view text);
/// The level in `Metadata` as a text that reads as the same level. The signs are chosen anew.
std::string WriteLevelText(const QuillConfig& config);
/// What a goal is about, as the texts name it: "Red", "Grass".
std::string GoalTargetName(GameMode kind, int id);

} // namespace Tallow::QuillEngine
