/*
 * Builds the texts of a notification from its keys and from the player's state. Localize looks up
 * message and title, collects the values of the configured parameters, adds the caller's, and
 * fills them into the message. A parameter that can't be found out throws, and then there are no
 * texts at all.
 */
#include "analytics/notifications/NotificationLocalizer.h"

#include "data/config/DataHolder.h"
#include "framework/localization/LocalizationContainer.h"
#include "platform/core/QLog/LogManager.h"

namespace Tallow {

/// `Format` with a list of values, of which a text has places for ten at most.
template <class... Taken>
static std::string FillIn(const std::string& text, std::span<const std::string> rest, const Taken&... taken) {
    // Each step moves one value from the list into the argument pack, until the list is empty. The
    // limit has to be checked at compile time, or the template would instantiate itself without
    // end; values after the tenth are dropped.
    if constexpr (sizeof...(Taken) < 10)
        if (!rest.empty()) return FillIn(text, rest.subspan(1), taken..., rest.front());
    return Format(text, taken...);
}

NotificationLocalization NotificationLocalizer::Localize(const BaseNotification& notification,
                                                         const std::vector<std::string>& extra) const {
    NotificationLocalization texts{GetLocalizedString(notification.Message),
                                   GetLocalizedString(notification.Title)};
    if (notification.LocalizationParams.empty()) {
        if (!notification.TickerText.empty())
            texts.TickerText = LocalizationExtensions::Localize(notification.TickerText);
        return texts;
    }
    std::vector<std::string> values;
    for (LocalizationParam param : notification.LocalizationParams)
        values.push_back(GetLocalizationParam(param));
    // The order decides the places: with one parameter of its own and two extras, {0} is its own,
    // {1} and {2} are the extras.
    values.insert(values.end(), extra.begin(), extra.end());
    texts.Message = FillIn(texts.Message, values);
    texts.TickerText = GetLocalizedString(notification.TickerText);
    return texts;
}

std::string NotificationLocalizer::GetLocalizedString(const std::string& key) {
    // Without this check an empty key would be looked up as the bare prefix.
    return key.empty() ? "" : LocalizationExtensions::Localize(GetLocalizationPrefix() + key);
}

std::string NotificationLocalizer::GetLocalizationParam(LocalizationParam param) const {
    switch (param) {
    case LocalizationParam::FirstName: return PlayerNameHelper->GetName();
    case LocalizationParam::Level: return std::to_string(DataContainer->playerData.GetLevel());
    case LocalizationParam::DecorationId: return LocalizationExtensions::Localize(GetNextDecorNameKey());
    case LocalizationParam::BuildingId: return EnumName(LevelInfoContainer->Info().BuildingType);
    default: return "";
    }
}

std::string NotificationLocalizer::GetNextDecorNameKey() const {
    if (auto levels = DataHolder::Instance().TryGetData<LevelEventsConfig>()) {
        for (const auto& [level, events] : *levels) {
            auto decoration = std::ranges::find(events, LevelEventType::Decoration, &LevelEventData::Type);
            // A decoration of the current level no longer counts: at level 12 it takes one of
            // level 13 or higher.
            if (decoration != events.end() && ParseInt(level) > DataContainer->playerData.GetLevel())
                return decoration->Description;
        }
    } else {
        Log().Error("level events config not found");
    }
    // A missing config ends here too, after it has been logged.
    throw NotFoundError("No decoration is yet to come");
}

} // namespace Tallow
