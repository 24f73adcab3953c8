#pragma once

/// What a level may name as the help that it needs. `Bonus` and `Advantage` are followed by "_" and the
/// number of their type.
namespace Tallow::QuillEngine::BlockEntities {

inline constexpr const char* None = "None";
inline constexpr const char* TwoBombs = "TwoBombs";
inline constexpr const char* Rainbow = "Rainbow";
inline constexpr const char* RainbowDynamite = "RainbowDynamite";
inline constexpr const char* Bonus = "Bonus";
inline constexpr const char* Advantage = "Advantage";

} // namespace Tallow::QuillEngine::BlockEntities
