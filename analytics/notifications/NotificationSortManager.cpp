/*
 * Spaces out reminders by changing their AddSeconds and their order. SortNotifications sorts them
 * by time, then Correct walks from front to back and fits each one to the one before it. When a
 * reminder changes places, the walk is repeated from an earlier point, because those behind it
 * have a new neighbour.
 */
#include "analytics/notifications/NotificationSortManager.h"

#include "framework/helpers/DeviceHelpers.h"

namespace Tallow::NotificationSortManager {
namespace {

/// The notifications stay where they are while their order changes.
using Order = std::vector<Notification*>;

void CorrectHours(Notification& notification) {
    if (!notification.IgnoreTimeRange && !NotificationsHelper::CheckTimeRange(notification.AddSeconds))
        notification.AddSeconds = NotificationsHelper::CorrectTimeRange(notification.AddSeconds);
}

/// Before the first that isn't earlier; gives that place.
size_t MoveBack(Order& order, Notification* moved) {
    auto place =
        std::ranges::find_if(order, [&](auto* other) { return other->AddSeconds >= moved->AddSeconds; });
    auto old = std::ranges::find(order, moved);
    // The search stops at the moved one itself at the latest, so place never lies behind old, as
    // the rotation requires.
    std::rotate(place, old, old + 1);
    return size_t(place - order.begin());
}

void Correct(Order& order, size_t from) {
    for (size_t i = from; i < order.size(); ++i) {
        Notification* current = order[i];
        Notification* before = i > 0 ? order[i - 1] : nullptr;
        if (before && !current->IgnoreCorrection)
            current->AddSeconds =
                std::max(current->AddSeconds, before->AddSeconds + NotificationRangeSeconds);
        // Comes after the gap, since keeping the distance can push a reminder into the night.
        CorrectHours(*current);
        if (!before) continue;

        // Of two at one moment, the one that can't be put off goes first.
        if (current->IgnoreCorrection && !before->IgnoreCorrection &&
            current->AddSeconds == before->AddSeconds) {
            std::swap(order[i - 1], order[i]);
            Correct(order, from);
        }
        // With 1000, 2000 and a fixed 3000, all at allowed hours, the second goes to 15400. The
        // fixed one then moves before it, and the repeated walk puts it off to 17400.
        if (current->AddSeconds < before->AddSeconds) {
            from = MoveBack(order, current);
            Correct(order, from);
        }
    }
}

} // namespace

void SortNotifications(std::vector<Notification>& notifications) {
    std::ranges::stable_sort(notifications, {}, &Notification::AddSeconds);
    Order order;
    for (Notification& notification : notifications) order.push_back(&notification);
    Correct(order, 0);

    // The pointers lead into the old vector, so it can be replaced only once all are moved out.
    std::vector<Notification> corrected;
    for (Notification* notification : order) corrected.push_back(std::move(*notification));
    notifications = std::move(corrected);
}

} // namespace Tallow::NotificationSortManager
