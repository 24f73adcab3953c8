/*
 * Splits a count of seconds into units by whole division, then picks which units to show by the
 * size of the time. The numbers are cut, not rounded, and the unit words are looked up at each
 * call, so a string made after a change of language has the new words. That lookup needs the texts
 * to be loaded; only the form with colons does without.
 */
#include "framework/helpers/TimeExtensions.h"
#include "framework/localization/LocalizationContainer.h"
#include "platform/core/Text.h"

namespace Tallow::TimeExtensions {
namespace {

using LocalizationExtensions::Localize;

struct Parts {
    // Days and total hours run on without limit, the others wrap: 90061 seconds give 25 total
    // hours, but 1 day, 1 hour, 1 minute and 1 second.
    explicit Parts(std::int64_t time)
        : totalHours(time / 3600), days(time / 86400), hours(time / 3600 % 24), minutes(time / 60 % 60),
          seconds(time % 60) {}
    std::int64_t totalHours, days, hours, minutes, seconds;
};

std::string Days() { return Localize("days_key"); }
std::string Hours() { return Localize("hours_key"); }
std::string Minutes() { return Localize("minutes_key"); }
std::string Seconds() { return Localize("seconds_key"); }

std::string DaysForm(const Parts& time) {
    return Format("{0}{1} {2:00}{3}", time.days, Days(), time.hours, Hours());
}

} // namespace

std::string ToHhMmSs(std::int64_t time) {
    Parts parts(time);
    return Format("{0:00}:{1:00}:{2:00}", parts.hours, parts.minutes, parts.seconds);
}

std::string ToEventTimerString(std::int64_t time) {
    return Parts(time).totalHours < 24 ? ToHhMmSs(time) : DaysForm(Parts(time));
}

std::string ToInfiniteLivesString(std::int64_t time) {
    Parts parts(time);
    // Between one and two days the hours count on past 24, so this needs the total: 108000 seconds
    // are 30 hours, 176400 are 2 days and 1 hour.
    if (parts.totalHours >= 48) return DaysForm(parts);
    if (parts.totalHours >= 1)
        return Format("{0}{1} {2:00}{3}", parts.totalHours, Hours(), parts.minutes, Minutes());
    return Format("{0:00}{1} {2:00}{3}", parts.minutes, Minutes(), parts.seconds, Seconds());
}

std::string ToTimerString(std::int64_t time) {
    Parts parts(time);
    return parts.hours == 0
               ? Format("{0:00}{1} {2:00}{3}", parts.minutes, Minutes(), parts.seconds, Seconds())
               : Format("{0:00}{1} {2:00}{3}", parts.hours, Hours(), parts.minutes, Minutes());
}

std::string ToLivesDuration(std::string_view seconds) {
    Parts parts(ParseInt(seconds));
    if (parts.days >= 1) return Format("{0}{1}", parts.days, Days());
    // Below a day the wrapped hours equal the total.
    if (parts.totalHours >= 1) return Format("{0}{1}", parts.hours, Hours());
    return Format("{0}{1}", parts.minutes, Minutes());
}

std::string ToHhString(std::int64_t time) { return Format("{0}{1}", double(time) / 3600, Hours()); }

} // namespace Tallow::TimeExtensions
