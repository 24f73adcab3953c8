/*
 * Keeps two lists: the schedule as it stands, and the one last read or written. `Schedule` and the
 * cancelling methods change the first in memory alone, and `Save` compares the two to see whether
 * the file needs writing. An entry stays after its time has passed, until it is cancelled.
 */
#include "analytics/notifications/LocalNotificationScheduler.h"

#include "platform/core/Clock.h"
#include "platform/core/Files.h"

namespace Tallow {

static std::filesystem::path ScheduleFile() { return Files::DataFolder() / "notifications.json"; }

LocalNotificationScheduler::LocalNotificationScheduler() {
    // Both lists get the same content, so a `Save` without changes writes nothing. If parsing
    // throws, neither is assigned and both stay empty.
    if (auto text = Files::Read(ScheduleFile()))
        Guarded("Reading the notifications",
                [&] { _scheduled = _saved = FromJson<decltype(_saved)>(*text); });
}

void LocalNotificationScheduler::Initialize() {
    auto id = std::exchange(OpenedFrom, std::nullopt);
    if (!id) return;
    auto known = std::ranges::find(_scheduled, *id, &ScheduledNotification::Id);
    // An id that isn't in the schedule is still announced, with an empty title and text and a due
    // time of 0.
    ScheduledNotification opened = known == _scheduled.end() ? ScheduledNotification{*id} : *known;
    Clicked.Raise(opened);
    Received.Raise(std::vector{opened});
}

void LocalNotificationScheduler::Schedule(int id, int seconds, const std::string& title,
                                          const std::string& text) {
    // Rounded up to a whole second, so that none is due early: at 100.2 with a delay of 60 it is
    // due at 161, not 160.
    std::int64_t now = std::chrono::ceil<std::chrono::seconds>(Clock::UtcNow()).time_since_epoch().count();
    _scheduled.push_back({id, now + seconds, title, text});
}

void LocalNotificationScheduler::Cancel(int id) {
    std::erase_if(_scheduled, [&](const ScheduledNotification& one) { return one.Id == id; });
}

void LocalNotificationScheduler::CancelAll() { _scheduled.clear(); }

void LocalNotificationScheduler::Save() {
    if (_scheduled == _saved) return;
    Guarded("Saving the notifications", [&] {
        Files::Write(ScheduleFile(), ToJson(_scheduled, JsonLayout::Indented) + "\n");
        // Comes after the write. If that throws, the lists still differ and the next `Save` tries
        // again.
        _saved = _scheduled;
    });
}

} // namespace Tallow
