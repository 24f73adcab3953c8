#pragma once

namespace Tallow::Cheats {

/// Set in a testers' build, which then always has the developers' tools.
inline constexpr bool IsCheatsForceOn = false;

} // namespace Tallow::Cheats

/// Whether the developers' tools take part in this run. Off for players; `TALLOWMERE_DEBUG=1` switches it on.
namespace Tallow::DebugBuild {

bool IsOn();
void Set(bool isOn);

} // namespace Tallow::DebugBuild
