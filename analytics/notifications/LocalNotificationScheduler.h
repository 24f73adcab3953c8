#pragma once
#include "platform/core/Delegate.h"
#include "platform/core/Json.h"

namespace Tallow {

/// A notification as the device keeps it.
struct ScheduledNotification {
    int Id = 0;
    std::int64_t Due = 0; // seconds since 1970 on the device's clock
    std::string Title, Text;

    bool operator==(const ScheduledNotification&) const = default;
};
BOOST_DESCRIBE_STRUCT(ScheduledNotification, (), (Id, Due, Title, Text))

/// Stands in for a phone's notifications: keeps them in "notifications.json" of the data folder. Nothing
/// shows them.
class LocalNotificationScheduler {
public:
    /// The id of the one that the game is started from. The first `Initialize` takes it.
    static inline std::optional<int> OpenedFrom;

    /// Whether the system lets the game notify.
    bool IsAllowed = true;
    Event<const ScheduledNotification&> Clicked;
    Event<const std::vector<ScheduledNotification>&> Received;

    /// A file that can't be read counts as empty.
    LocalNotificationScheduler();
    /// Tells of the notification that opened the game.
    void Initialize();

    const std::vector<ScheduledNotification>& Scheduled() const { return _scheduled; }
    void Schedule(int id, int seconds, const std::string& title, const std::string& text);
    void Cancel(int id);
    void CancelAll();
    /// Writes what has changed. A failure is reported.
    void Save();

private:
    std::vector<ScheduledNotification> _scheduled, _saved;
};

} // namespace Tallow
