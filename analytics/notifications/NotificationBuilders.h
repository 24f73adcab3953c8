#pragma once
#include "analytics/notifications/NotificationLocalizer.h"
#include "framework/core/ServerTime.h"
#include "platform/core/Random.h"

namespace Tallow {

/// Looks at one feature, and tells what the player should hear of it while he is away.
class BaseNotificationsBuilder : public IDependent {
public:
    ~BaseNotificationsBuilder() override = default;
    virtual std::vector<Notification> BuildNotifications(const NotificationsConfig& config) = 0;

protected:
    /// `localeKey` is what the log calls it by.
    static NotificationData BuildData(NotificationType type, const std::string& localeKey,
                                      ActionableType action = ActionableType::None) {
        return {.Type = type, .ActionableType = action, .LocaleKey = localeKey};
    }
    /// The planner may still move it.
    static Notification BuildNotification(int addSeconds, NotificationData data,
                                          NotificationLocalization texts) {
        return {std::move(data), std::move(texts.Title), std::move(texts.Message),
                std::move(texts.TickerText), addSeconds};
    }
    /// One that only opens the game.
    Notification BuildNotification(int addSeconds, const BaseNotification& source,
                                   const std::string& localeKey) const {
        return BuildNotification(addSeconds, BuildData(source.Type, localeKey), Localizer->Localize(source));
    }
    /// From now to an int date of the server's clock; 0 for one that is past.
    static int SecondsUntil(std::int64_t serverDate) {
        return int(std::clamp<std::int64_t>(serverDate - ServerTime::ToUnixTimeSeconds(), 0,
                                            std::numeric_limits<int>::max()));
    }
    template <class Item>
    const Item& AnyOf(const std::vector<Item>& items) {
        if (items.empty()) throw ArgumentError("A list of notifications to choose from is empty");
        return items[size_t(_random.Next(int(items.size())))];
    }

    Dependency<Tallow::UserDataContainer> UserDataContainer{this};
    Dependency<NotificationLocalizer> Localizer{this};

private:
    Random _random;
};

/// All builders, in their order. They keep nothing between two plans.
namespace NotificationBuildersContainer {

using List = std::vector<std::unique_ptr<BaseNotificationsBuilder>>;

/// Of reminders that the planner spreads out and keeps out of the night.
List CorrectableBuilders();
/// Of news that is due at its very moment.
List Builders();

template <class... Builder>
List ListOf() {
    List list;
    (list.push_back(std::make_unique<Builder>()), ...);
    return list;
}

} // namespace NotificationBuildersContainer
} // namespace Tallow
