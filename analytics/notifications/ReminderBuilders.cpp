/*
 * Plans the reminders that call the player back, with one builder for each occasion. A builder
 * reads the config and the player's state and gives notifications whose delay counts in seconds
 * from now; an empty list means that the occasion doesn't apply. Calendar days and evenings are
 * worked out as DeviceDate and turned into a delay at the end, while workers, treasure and the
 * first absence start from stored times. CorrectableBuilders hands out the whole set.
 */
#include "analytics/IPlayerAccount.h"
#include "analytics/notifications/NotificationBuilders.h"
#include "analytics/notifications/NotificationDates.h"
#include "data/progress/StoryEnd.h"
#include "framework/helpers/CommonExtensions.h"
#include "framework/helpers/DeviceHelpers.h"
#include "platform/core/QLog/LogManager.h"

namespace Tallow {
namespace {

// The evening is never earlier than the given number of days: with 3 days, Monday 10:00 leads to
// Thursday 19:00, but Monday 20:00 leads to Friday 19:00.
int SecondsToEveningAfter(int days) {
    using namespace NotificationHelper;
    return SecondsUntil(CorrectNotificationTime(DeviceNow() + std::chrono::days(days)));
}

std::chrono::year_month_day DayOf(DeviceDate date) {
    return std::chrono::year_month_day(std::chrono::floor<std::chrono::days>(date));
}

// CheckNotificationDate accepts past dates as well, so the second test is what keeps out delays of
// zero and less.
bool IsWithinAMonth(DeviceDate date) {
    return NotificationHelper::CheckNotificationDate(date) && date > NotificationHelper::DeviceNow();
}

/// Days of the calendar. A yearly one that is past waits for the new year.
class CalendarNotificationsBuilder : public BaseNotificationsBuilder {
    std::vector<Notification> BuildNotifications(const NotificationsConfig& config) override {
        std::vector<Notification> built;
        // A date that can't be read ends the loop. The days before it are still returned, those
        // after it are left out.
        try {
            for (const CalendarNotification& day : config.CalendarNotifications)
                if (DeviceDate date = CurrentValue(day); IsWithinAMonth(date))
                    built.push_back(
                        BuildNotification(NotificationHelper::SecondsUntil(date), day, day.Message));
        } catch (...) {
            Log().Error(CommonExtensions::Aggregate(std::current_exception()), std::current_exception());
        }
        return built;
    }

    // The date in the config, or for a yearly one the same day of the current year. Once that day
    // is past, the result lies in the past too, and the caller skips it until the year changes.
    static DeviceDate CurrentValue(const CalendarNotification& notification) {
        using namespace std::chrono;
        auto date = NotifiationExtensions::ToDate(notification.fireDate);
        if (!date) throw FormatError("'" + notification.fireDate + "' is no date");
        year_month_day first = DayOf(*date);
        year now = DayOf(NotificationHelper::DeviceNow()).year();
        // A yearly day whose first year is this one or still to come stays as configured, so it is
        // never moved to before its first time.
        if (!notification.EveryYear || now <= first.year()) return *date;
        year_month_day again = now / first.month() / first.day();
        // Only 29 February can fail to exist in another year: 29/02/2024 becomes 28 February in
        // 2026.
        if (!again.ok()) again = now / February / last;
        // Shifts by whole days, which keeps the time of day of the configured date.
        return *date + (local_days(again) - local_days(first));
    }
};

/// After three and seven days: of a bonus that waits, else of a level that resists, else of the town.
class SevenDaysNotificationsBuilder : public BaseNotificationsBuilder {
    std::vector<Notification> BuildNotifications(const NotificationsConfig& config) override {
        return {Reminder(config, SecondsToEveningAfter(3)), Reminder(config, SecondsToEveningAfter(7))};
    }

    // Chooses the text by the player's state at the time of planning, so both reminders of one
    // plan tell the same story.
    Notification Reminder(const NotificationsConfig& config, int delay) const {
        BuildingType building = LevelInfoContainer->Info().BuildingType;
        // Empty for a building that has no bonus type; the check comes before the count so that
        // such a building falls through to the other texts.
        auto bonus = BonusDataHelper::ConvertBuildingTypeToBonusType(building);
        if (bonus && UserDataContainer->bonusesData.GetGeneratorsCount(building) > 0) {
            NotificationData data = BuildData(NotificationType::Actionable, config.SevenDayBonus.Title,
                                              ActionableType::SevenDayBonus);
            // The building's number goes along in the data, so that whoever handles the tap can
            // tell which generator is meant.
            data.GeneratorId = int(building);
            return BuildNotification(
                delay, data,
                Localizer->Localize(config.SevenDayBonus, {EnumName(*bonus), EnumName(building)}));
        }
        // With LastLevelAttempt at 0 or 1, or with the story at its end, the plain text is used;
        // from 2 on it is the one about the level.
        if (UserDataContainer->playerData.GetProperty(GamePropertyNames::LastLevelAttempt) < 2 ||
            StoryEnd->IsReached())
            return BuildNotification(delay, config.SevenDayNormal, config.SevenDayNormal.Title);
        return BuildNotification(
            delay, BuildData(config.SevenDay.Type, config.SevenDay.Title, ActionableType::SevenDay),
            Localizer->Localize(config.SevenDay));
    }

    Dependency<CurrentLevelInfoContainerWrapper> LevelInfoContainer{this};
    Dependency<Tallow::StoryEnd> StoryEnd{this};
};

// The same text for three evenings, each the first 19:00 at or after 14, 21 and 30 days from now.
class RetentionNotificationsBuilder : public BaseNotificationsBuilder {
    std::vector<Notification> BuildNotifications(const NotificationsConfig& config) override {
        std::vector<Notification> built;
        for (int days : {14, 21, 30})
            built.push_back(BuildNotification(SecondsToEveningAfter(days), config.RetentionLate,
                                              config.RetentionLate.Title));
        return built;
    }
};

/// A generator has made its bonus. That is told on time, unless it is night.
class WorkersNotificationsBuilder : public BaseNotificationsBuilder {
    std::vector<Notification> BuildNotifications(const NotificationsConfig& config) override {
        std::vector<Notification> built;
        for (BuildingType building : EnumValues<BuildingType>()) {
            auto bonus = BonusDataHelper::ConvertBuildingTypeToBonusType(building);
            // A building without a bonus type and a worker without an end both give 0, and one
            // that has finished gives no positive delay, so a single test skips them all.
            if (int delay = bonus ? SecondsLeft(building) : 0; delay > 0)
                built.push_back(Reminder(config.BonusNotification, building, *bonus, delay));
        }
        return built;
    }

    int SecondsLeft(BuildingType building) const {
        const WorkersData& workers = UserDataContainer->workersData;
        int id = WorkerInfo{building, WorkerType::BonusGenerator}.GetId();
        int length = workers.Workers().ValueOr(id, {}).Duration;
        // The largest int marks a worker that runs without end, so no end time may be worked out
        // from it.
        bool ends = length > 0 && length < std::numeric_limits<int>::max();
        return ends ? SecondsUntil(workers.GetEndTimeWorker(id)) : 0;
    }

    Notification Reminder(const ActionableNotification& source, BuildingType building, BonusType bonus,
                          int delay) const {
        // One key does two jobs: it goes into the data, and its translation fills the message's
        // place after the source's own parameters. A bonus with the number 2 gives "bonus_2".
        std::string key = Format("bonus_{0}", int(bonus));
        Notification reminder =
            BuildNotification(delay, BuildData(source.Type, key, source.ActionableType),
                              Localizer->Localize(source, {LocalizationExtensions::Localize(key)}));
        reminder.Data.GeneratorId = int(building);
        // The sorting then doesn't put it off to keep the 14400 seconds' distance; reminders
        // behind it give way instead. IgnoreTimeRange isn't set, so the night still moves it.
        reminder.IgnoreCorrection = true;
        return reminder;
    }
};

class WomanDayNotificationsBuilder : public BaseNotificationsBuilder {
    std::vector<Notification> BuildNotifications(const NotificationsConfig& config) override {
        using namespace std::chrono;
        // Always in the current year, so after 8 March 10:00 nothing is planned until the new
        // year. In a year without a leap day, planning begins on 6 February at 10:00.
        DeviceDate date = local_days(DayOf(NotificationHelper::DeviceNow()).year() / March / 8) + hours(10);
        // The profile is asked only after a login; a player who isn't logged in, or whose profile
        // names no gender, gets the reminder.
        bool isMale = Account->IsLoggedIn() && UserDataContainer->socialData.UserProfile().gender == "male";
        if (isMale || !IsWithinAMonth(date)) return {};
        const BaseNotification& source = config.WomenDayNotification;
        return {BuildNotification(NotificationHelper::SecondsUntil(date), source, source.Title)};
    }

    Dependency<IPlayerAccount> Account{this};
};

class TreasureNotificationsBuilder : public BaseNotificationsBuilder {
    std::vector<Notification> BuildNotifications(const NotificationsConfig& config) override {
        const GeneralData& general = UserDataContainer->generalData;
        int delay = SecondsUntil(general.ReadyTreasureTime());
        // With less than a second left there is nothing to wait for, and a treasure that is just
        // being fetched needs no reminder.
        if (delay < 1 || general.IsGettingTreasure()) return {};
        return {BuildNotification(delay, config.TreasureNotification, config.TreasureNotification.Message)};
    }
};

/// The reminders of the very first absence, and two for every idle one.
class TimeNotificationsBuilder : public BaseNotificationsBuilder {
    static constexpr int Soon = 180, Later = 1800;

    std::vector<Notification> BuildNotifications(const NotificationsConfig& config) override {
        GeneralData& general = UserDataContainer->generalData;
        if (!general.ActivateNotification()) return {};
        // Has to come before the loop, because FirstSessionDelay counts from this date.
        general.SetFirstTimeNotificationDate(ServerTime::ToUnixTimeSeconds());

        std::vector<Notification> built;
        for (const TimeNotificationConfig& entry : config.FirstSessionNotifications) {
            int delay = FirstSessionDelay(entry.AddedSeconds);
            if (delay == 0) continue;
            // Both flags are set only for the 180 second entry, and only if that moment lies
            // outside the allowed hours. It then keeps its time in the sorting; for other entries
            // they are false and the usual corrections apply.
            Notification& reminder = built.emplace_back(BuildNotification(delay, entry, entry.Message));
            // Who has just put the game down is still awake.
            reminder.IgnoreCorrection = reminder.IgnoreTimeRange =
                entry.AddedSeconds == Soon && !NotificationsHelper::CheckTimeRange(Soon);
        }
        // If either list is empty, neither of the two idle reminders is added, only those of the
        // first absence.
        if (config.TwentyHoursNotification.empty() || config.FourtyHoursNotification.empty()) return built;
        for (const auto* choice : {&config.TwentyHoursNotification, &config.FourtyHoursNotification}) {
            const TimeNotificationConfig& entry = AnyOf(*choice);
            built.push_back(BuildNotification(entry.AddedSeconds, entry, entry.Message));
        }
        return built;
    }

    /// One that fell due while the game was open is made up for; 0 for one that is over.
    int FirstSessionDelay(int addedSeconds) const {
        const GeneralData& general = UserDataContainer->generalData;
        // Added in 64 bits, since a Unix time plus a delay may exceed an int.
        std::int64_t due = std::int64_t(general.FirstTimeNotificationDate()) + addedSeconds;
        // With a first date of 10000 and 3600 added, it is due at 13600. If the game was opened at
        // 12000 and it is now 15000, it was missed and comes 1800 seconds from now; opened at
        // 14000, it wasn't.
        bool isMissed = general.InitializeDateTime < due && due < ServerTime::ToUnixTimeSeconds();
        if (!isMissed) return SecondsUntil(due);
        return addedSeconds == Soon ? Soon : Later;
    }
};

} // namespace

// The classes above are visible only in this file, so a new builder takes effect only once it is
// listed here.
NotificationBuildersContainer::List NotificationBuildersContainer::CorrectableBuilders() {
    return ListOf<CalendarNotificationsBuilder, SevenDaysNotificationsBuilder, RetentionNotificationsBuilder,
                  WorkersNotificationsBuilder, WomanDayNotificationsBuilder, TreasureNotificationsBuilder,
                  TimeNotificationsBuilder>();
}

} // namespace Tallow
