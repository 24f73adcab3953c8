#pragma once
#include "engine/Services.h"

/// A game as fixtures write it down. Each text is made of whole, indented lines.
namespace Tallow::QuillEngine {

/// Each place as its chip and then its layers from the top down, such as "R/Wax2/Honey". Chips are written as
/// in levels; a stove's number is the hits it still takes, a flowerbed's its stage.
std::string WriteBoard(const Services& board);
std::string WriteDepths(const Services& board);
/// The moves left and the open goals, or how the level ended.
std::string WriteGoals(const Services& board);
/// Takes all commands and writes those that tell of more than the chips' motion. What waits for a trigger
/// stands, further indented, where that fires.
std::string WriteCommands(ReadableCommands& commands);

} // namespace Tallow::QuillEngine
