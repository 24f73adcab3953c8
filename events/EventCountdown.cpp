/*
 * Turns the end of a timed event into a label that counts down at each second's tick. The end is
 * passed as a function and not as a moment, so that CountDown meets a moved end at its next tick.
 * EndOfCurrent and EndOfAnnounced make such functions, and a form from TimeLeft writes what they
 * answer.
 */
#include "events/EventCountdown.h"

#include "framework/core/ServerTime.h"
#include "framework/helpers/TimeExtensions.h"
#include "framework/localization/LocalizationContainer.h"

namespace Tallow {

// Cut to whole seconds, so 59.9 s count as 59; an end that has passed gives 0.
static std::int64_t SecondsUpTo(DateTime end) {
    return std::max<std::int64_t>(
        std::chrono::floor<std::chrono::seconds>(end - ServerTime::UtcNow()).count(), 0);
}

std::string TimeLeft::Padded(DateTime end) { return TimeExtensions::ToEventTimerString(SecondsUpTo(end)); }

std::string TimeLeft::Short(DateTime end) {
    using LocalizationExtensions::Localize;
    // 90000 s are 25 whole hours, shown as 1 day and 1 hour.
    const std::int64_t hours = SecondsUpTo(end) / 3600;
    if (hours < 24) return Padded(end);
    return Format("{0}{1} {2}{3}", hours / 24, Localize("days_key"), hours % 24, Localize("hours_key"));
}

std::function<DateTime()> EndOfCurrent(const IEventsProvider& event) {
    // The last end found is kept in the closure, at first the time of this call, and is the answer
    // while the current id has no entry. The event is held by reference and must outlive the
    // function.
    return [&event, end = ServerTime::UtcNow()]() mutable {
        return end = event.Events().ValueOr(event.CurrentEventId(), {.end = end}).end;
    };
}

std::function<DateTime()> EndOfAnnounced(const AnnouncementEventData& saved, AnnouncedEventType type) {
    return [&saved, type] { return DateTime(std::chrono::seconds(saved.GetAnnouncedEventTime(type))); };
}

Subscription CountDown(TimerManager& timers, Text& label, std::function<DateTime()> end,
                       std::string (*form)(DateTime), Delegate<void()> onEnd) {
    label.SetValue(form(end()));
    // A handle, since the label may go before the subscription does; a tick then does nothing, not
    // even `onEnd`.
    return timers.OnSecondTick.Subscribe([=, label = Handle<Text>(&label)] {
        if (!label) return;
        if (const DateTime moment = end(); moment > ServerTime::UtcNow())
            label->SetValue(form(moment));
        else if (onEnd)
            onEnd();
    });
}

} // namespace Tallow
