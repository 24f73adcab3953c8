#pragma once

/// Whether the developers' tools take part in this run. Off for players; `TALLOWMERE_DEBUG=1` switches it on.
namespace Tallow::DebugBuild {

bool IsOn();
void Set(bool isOn);

} // namespace Tallow::DebugBuild
