/*
 * Describes the notifications as plain data: their texts, what opening one leads to, and when it
 * is due. The text fields sit in `BaseNotification`, and the derived structs add an action, a
 * calendar date, an hour or a delay. `NotificationsConfig` gathers them by occasion, and the field
 * that holds a notification tells what it is for, since the notification itself doesn't.
 */
#pragma once
#include "platform/core/Json.h"

namespace Tallow {

enum class NotificationType { Default = 0, Actionable = 1 };
BOOST_DESCRIBE_ENUM(NotificationType, Default, Actionable)

/// What the game does when it is opened from a notification.
enum class ActionableType {
    None = 0,
    Offers = 1,
    BonusGenerator = 2,
    SevenDay = 3,
    SevenDayBonus = 4,
    SupportWorker = 5
};
BOOST_DESCRIBE_ENUM(ActionableType, None, Offers, BonusGenerator, SevenDay, SevenDayBonus, SupportWorker)

/// A value that takes a place in a notification's text.
enum class LocalizationParam {
    FirstName = 0,
    Level = 1,
    DecorationId = 2,
    BuildingId = 3,
    BonusId = 4,
    GeneratorId = 5,
    NextEpisodeBuildingId = 6
};
BOOST_DESCRIBE_ENUM(LocalizationParam, FirstName, Level, DecorationId, BuildingId, BonusId, GeneratorId,
                    NextEpisodeBuildingId)

/// The texts are keys without the prefix of the platform.
struct BaseNotification {
    // There are no virtual members, so copying a derived notification into a `BaseNotification`
    // drops the fields that the derived one adds.
    NotificationType Type = NotificationType::Default;
    std::string Title, Message, TickerText;
    std::vector<LocalizationParam> LocalizationParams;
};
BOOST_DESCRIBE_STRUCT(BaseNotification, (), (Type, Title, Message, TickerText, LocalizationParams))

struct ActionableNotification : BaseNotification {
    // Using this struct doesn't change the inherited `Type`, which stays `Default` until it is set
    // to `Actionable`. The action is a separate field and starts as `None`.
    Tallow::ActionableType ActionableType = Tallow::ActionableType::None;
    int OfferId = 0;
    // With 3600 it is meant for one hour before the end.
    int TimeRange = 0; // seconds before the offer ends
};
// The second argument names the base. The inherited fields are described there and are not
// repeated in the third.
BOOST_DESCRIBE_STRUCT(ActionableNotification, (BaseNotification), (ActionableType, OfferId, TimeRange))

struct CalendarNotification : BaseNotification {
    // Kept as text, with the day before the month: 05/04 is the fifth of April. Empty by default,
    // which is no date at all.
    std::string fireDate; // "dd/MM/yyyy HH:mm:ss" on the device's clock
    bool EveryYear = false;
};
BOOST_DESCRIBE_STRUCT(CalendarNotification, (BaseNotification), (fireDate, EveryYear))

struct RegularNotification : BaseNotification {
    // The default 0 is itself an hour, midnight, so it can't mark a missing value.
    int Hours = 0; // of the day
};
BOOST_DESCRIBE_STRUCT(RegularNotification, (BaseNotification), (Hours))

struct TimeNotificationConfig : BaseNotification {
    int AddedSeconds = 0;
};
BOOST_DESCRIBE_STRUCT(TimeNotificationConfig, (BaseNotification), (AddedSeconds))

struct BaseServerEventNotifications {
    // Both are plain notifications without a time, so the moments of start and finish have to come
    // from the event.
    BaseNotification StartNotification, FinishNotification;
};
BOOST_DESCRIBE_STRUCT(BaseServerEventNotifications, (), (StartNotification, FinishNotification))

/// What the game reminds the player of while it is closed.
struct NotificationsConfig {
    // Each entry has its own `AddedSeconds`, so one list can hold several reminders with different
    // delays.
    std::vector<TimeNotificationConfig> FirstSessionNotifications, TwentyHoursNotification,
        FourtyHoursNotification;
    ActionableNotification SupportNotification, BonusNotification;
    std::vector<CalendarNotification> CalendarNotifications;
    // These two can name an action, while `SevenDayNormal` below has only texts.
    ActionableNotification SevenDay, SevenDayBonus;
    BaseNotification SevenDayNormal, RetentionLate;
    // An entry knows its hour but not its weekday. The day is given only by the list that it is
    // in, so moving an entry to another list changes its day.
    std::vector<RegularNotification> RegularTuesdayNotifications, RegularSundayNotifications,
        RegularFridayNotifications, RegularSaturdayNotifications;
    BaseServerEventNotifications BoosterEventNotifications, CookingEventNotifications,
        WinnerEventNotifications;
    BaseNotification WomenDayNotification;
    std::vector<ActionableNotification> OfferNotifications;
    TimeNotificationConfig TreasureNotification;
    BaseNotification FullLivesNotification, GardenbedBonusGeneratorNotification, EndDiscountNotification;
    // When the player is asked anew to allow notifications.
    int TimeBetweenNotificationWindow = 0; // seconds
    int SessionsBetweenNotificationWindow = 0;
};
// A new field has to be added to this list as well, or code that goes through the described
// members will pass over it.
BOOST_DESCRIBE_STRUCT(NotificationsConfig, (),
                      (FirstSessionNotifications, TwentyHoursNotification, FourtyHoursNotification,
                       SupportNotification, BonusNotification, CalendarNotifications, SevenDay, SevenDayBonus,
                       SevenDayNormal, RetentionLate, RegularTuesdayNotifications, RegularSundayNotifications,
                       RegularFridayNotifications, RegularSaturdayNotifications, BoosterEventNotifications,
                       CookingEventNotifications, WinnerEventNotifications, WomenDayNotification,
                       OfferNotifications, TreasureNotification, FullLivesNotification,
                       GardenbedBonusGeneratorNotification, EndDiscountNotification,
                       TimeBetweenNotificationWindow, SessionsBetweenNotificationWindow))

} // namespace Tallow
