#pragma once

/// Whether the game server can be reached: there is one, and it runs on this machine or the device has a
/// network.
namespace Tallow::DeviceConnection {

bool IsAvailable();
/// For tests: while it is on, nothing is available.
void SetUnplugged(bool isUnplugged);

} // namespace Tallow::DeviceConnection
