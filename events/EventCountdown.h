#pragma once
#include "data/events/IEventsProvider.h"
#include "data/state/sections/AnnouncementEventData.h"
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

/// Asked again and again, it tells the end of the current event as the configuration has it by then. Between
/// two events it stays with the former's.
std::function<DateTime()> EndOfCurrent(const IEventsProvider& event);

/// The same of an event that was announced to the player.
std::function<DateTime()> EndOfAnnounced(const AnnouncementEventData& saved, AnnouncedEventType type);

/// Keeps a text up to date with the time left, for as long as the subscription is held. From the end on, each
/// tick calls `onEnd` instead. The end is asked for at each tick: the server may prolong a running event, or
/// cut it short.
[[nodiscard]] Subscription CountDown(TimerManager& timers, Text& label, std::function<DateTime()> end,
                                     std::string (*form)(DateTime), Delegate<void()> onEnd = {});

} // namespace Tallow
