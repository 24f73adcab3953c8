#pragma once

namespace Tallow {

/// What one feature notes for the event of another. Of this run only.
struct SharedAnalyticsData {
    /// When the first loading of a new install began, on the device's clock.
    static inline int FirstLoadingTime = 0;
    /// When the running level was set up, on the server's clock.
    static inline int StartLevelTime = 0;
    /// The game was opened from a notification.
    static inline bool RunOnNotification = false;

    static void Clear() {
        FirstLoadingTime = StartLevelTime = 0;
        RunOnNotification = false;
    }
};

} // namespace Tallow
