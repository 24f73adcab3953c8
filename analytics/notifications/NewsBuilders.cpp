/*
 * Builds the notifications that belong to a fixed moment, such as the end of an offer or the start
 * of an event. `BuildNotifications` runs the `Build` of a builder, which passes dates to `AddAt`
 * or delays to `Add`; the results gather in `_built` and are moved out at the end. Dates are on
 * the server's clock, except for the days of the week, which follow the device's. A builder reads
 * its dependencies in `Build`, so they must be filled in before it runs.
 */
#include "analytics/notifications/NotificationBuilders.h"
#include "analytics/notifications/NotificationDates.h"
#include "data/events/CookingEventProvider.h"
#include "data/events/ServerEventsHelper.h"
#include "data/progress/StoryEnd.h"
#include "data/resources/PlayerProfile.h"
#include "framework/core/DateTimeExtensions.h"

namespace Tallow {
namespace {

/// The base of the builders whose notifications nobody moves.
class BaseNewsBuilder : public BaseNotificationsBuilder {
    std::vector<Notification> BuildNotifications(const NotificationsConfig& config) final {
        // Needed if an earlier `Build` threw halfway and left its notifications behind.
        _built.clear();
        Build(config);
        return std::move(_built);
    }

protected:
    virtual void Build(const NotificationsConfig& config) = 0;

    /// What is not in the future is left out.
    void Add(int delay, const BaseNotification& source, NotificationData data) {
        // Also catches past dates from `AddAt`, because `SecondsUntil` gives 0 for them. Callers
        // can therefore subtract a warning time without checking whether that moment has gone by.
        if (delay < 1) return;
        Notification& news =
            _built.emplace_back(BuildNotification(delay, std::move(data), Localizer->Localize(source)));
        news.IgnoreCorrection = news.IgnoreTimeRange = news.WithoutCorrection = true;
    }
    void AddAt(std::int64_t serverDate, const BaseNotification& source,
               ActionableType action = ActionableType::None) {
        Add(SecondsUntil(serverDate), source, BuildData(source.Type, source.Message, action));
    }

private:
    std::vector<Notification> _built;
};

/// An offer is about to end.
class OfferNotificationsBuilder : public BaseNewsBuilder {
    void Build(const NotificationsConfig& config) override {
        constexpr int StartBundle = 1, HalloweenBundle = 3;
        for (int offerId : {StartBundle, HalloweenBundle}) {
            std::int64_t end = UserDataContainer->offers.Offers().ValueOr(offerId, 0);
            // An offer that the player doesn't have counts as ending at 0, which is past. The
            // check comes before the search, so a missing text is an error only for an offer that
            // is still running.
            if (SecondsUntil(end) == 0) continue;
            auto source =
                std::ranges::find(config.OfferNotifications, offerId, &ActionableNotification::OfferId);
            if (source == config.OfferNotifications.end())
                throw NotFoundError(Format("Offer {0} has no notification", offerId));
            // With an end at 10000 and a `TimeRange` of 600, the notification is due at 9400. At
            // 9000 that is a delay of 400; at 9500 it is past and left out, though the offer still
            // runs.
            AddAt(end - source->TimeRange, *source, source->ActionableType);
        }
    }
};

/// Four days of the week have a word each, never today.
class WeekNotificationsBuilder : public BaseNewsBuilder {
    // A text is drawn for each of the four days. An empty list for any of them throws, and then
    // the whole builder gives nothing.
    void Build(const NotificationsConfig& config) override {
        AddOn(std::chrono::Tuesday, AnyOf(config.RegularTuesdayNotifications));
        AddOn(std::chrono::Sunday, AnyOf(config.RegularSundayNotifications));
        AddOn(std::chrono::Friday, AnyOf(config.RegularFridayNotifications));
        AddOn(std::chrono::Saturday, AnyOf(config.RegularSaturdayNotifications));
    }

    void AddOn(std::chrono::weekday day, const RegularNotification& source) {
        using namespace std::chrono;
        if (source.Hours < 0 || source.Hours > 23)
            throw ArgumentError(Format("{0} is no hour of the day", source.Hours));
        // `floor` drops the time of day, so that the hours count from midnight: a date of Tuesday
        // 14:37 with `Hours` of 18 becomes Tuesday 18:00.
        auto date = floor<days>(NotifiationExtensions::NextDayOfWeek(NotificationHelper::DeviceNow(), day));
        // Uses the helper's function and not the inherited `SecondsUntil`, which expects a date of
        // the server's clock. This one was made from the device's.
        Add(NotificationHelper::SecondsUntil(date + hours(source.Hours)), source,
            BuildData(NotificationType::Default, source.Title));
    }
};

/// The next event of a kind starts, and the running one is about to end.
template <class Provider, BaseServerEventNotifications NotificationsConfig::* Texts>
class BaseServerNotificationsBuilder : public BaseNewsBuilder {
protected:
    // Asked only for the start notification. An event that is already running gets its finish
    // notification whatever the answer.
    virtual bool CanTakePart() const { return true; }

private:
    // Three hours in seconds. For an event that ends at 50000 the notification is due at 39200,
    // and with less than three hours left there is none.
    static constexpr std::int64_t FinishTimeRange = 10800;

    void Build(const NotificationsConfig& config) override {
        using DateTimeExtensions::ToIntDate;
        const IEventsProvider& provider = *EventsProvider;
        // A copy that must outlive `current`, which points into it.
        const EventsSchedule events = provider.Events();
        if (UserDataContainer->playerData.GetLevel() >= provider.MinLevel() && CanTakePart())
            AddAt(ToIntDate(ServerEventsHelper::GetNextEventTime(events, provider.IsEventStarted(),
                                                                 provider.CurrentEventId())),
                  (config.*Texts).StartNotification);
        // `TryGet` gives null when the current id isn't in the schedule. The player's level isn't
        // checked here, unlike for the start.
        if (const auto* current = events.TryGet(provider.CurrentEventId());
            current && provider.IsEventStarted())
            AddAt(ToIntDate(current->end) - FinishTimeRange, (config.*Texts).FinishNotification);
    }

    Dependency<Provider> EventsProvider{this};
};
using BoosterEventNotificationsBuilder =
    BaseServerNotificationsBuilder<BoosterEventProvider, &NotificationsConfig::BoosterEventNotifications>;
using CookingEventNotificationsBuilder =
    BaseServerNotificationsBuilder<CookingEventProvider, &NotificationsConfig::CookingEventNotifications>;

/// Only the town's levels bring medals.
class WinnerEventNotificationsBuilder
    : public BaseServerNotificationsBuilder<WinnersEventProvider,
                                            &NotificationsConfig::WinnerEventNotifications> {
    bool CanTakePart() const override { return !StoryEnd->IsReached(); }

    // The member hides the type of the same name, which is why the type is written with its
    // namespace.
    Dependency<Tallow::StoryEnd> StoryEnd{this};
};

class LivesNotificationsBuilder : public BaseNewsBuilder {
    void Build(const NotificationsConfig& config) override {
        // With full lives there is nothing to wait for, and the recovery date isn't read.
        if (!Profile->IsMaxLives())
            AddAt(Profile->GetProperty(GamePropertyNames::FullRecoveryTime), config.FullLivesNotification);
    }

    Dependency<PlayerProfile> Profile{this};
};

/// The bank's discount is about to end.
class DiscountNotificationsBuilder : public BaseNewsBuilder {
    void Build(const NotificationsConfig& config) override {
        // Half an hour in seconds: a discount that ends at 20000 is announced at 18200.
        constexpr std::int64_t Warning = 1800;
        const OffersData& offers = UserDataContainer->offers;
        if (offers.ActiveDiscount())
            AddAt(offers.EndTimeDiscount() - Warning, config.EndDiscountNotification);
    }
};

} // namespace

// A builder takes part only if it is listed here. Each call makes new ones whose dependencies are
// still empty, and the caller has to fill them in before use.
NotificationBuildersContainer::List NotificationBuildersContainer::Builders() {
    return ListOf<OfferNotificationsBuilder, WeekNotificationsBuilder, BoosterEventNotificationsBuilder,
                  CookingEventNotificationsBuilder, LivesNotificationsBuilder, DiscountNotificationsBuilder,
                  WinnerEventNotificationsBuilder>();
}

} // namespace Tallow
