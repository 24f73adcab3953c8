#pragma once
#include "framework/timers/TimerManager.h"
#include "platform/core/Clock.h"
#include "platform/interface/Text.h"

namespace Tallow {

/// The time up to a moment of the server's clock, never below none.
namespace TimeLeft {
/// "1d 01h"; on the last day "01:02:05".
std::string Padded(DateTime end);
/// The same with "1d 1h".
std::string Short(DateTime end);
} // namespace TimeLeft

/// Keeps a text up to date with the time left, for as long as the subscription is held. From the end on, each
/// tick calls `onEnd` instead.
[[nodiscard]] Subscription CountDown(TimerManager& timers, Text& label, DateTime end,
                                     std::string (*form)(DateTime), Delegate<void()> onEnd = {});

} // namespace Tallow
