#pragma once
#include "platform/core/Clock.h"

/// The time that all countdowns, offers and stored dates go by. The game server sets it; between two answers
/// of the server it runs on real time, so that setting the device's date changes nothing. Any thread may read
/// it.
namespace Tallow::ServerTime {

inline constexpr const char* DisableServerTimeKey = "IsDisableServerTime";

DateTime UtcNow();
/// `UtcNow` as an int date.
int ToUnixTimeSeconds();
/// The int date of so many seconds from now, or the last one that there is.
int In(int seconds);

/// Sets the clock to seconds since 1970-01-01 UTC.
void Init(int serverSeconds);

/// While the start-up waits for the server's time, the device's date is no measure of what is stored. `Init`
/// ends that, and so does a server that doesn't answer.
void SetAwaited(bool isAwaited);
bool IsAwaited();

/// Testers may run the game on the device's date. The switch is stored, and always reads as off in a player's
/// build.
bool IsDisableServerTime();
void SetIsDisableServerTime(bool isDisabled);

} // namespace Tallow::ServerTime
