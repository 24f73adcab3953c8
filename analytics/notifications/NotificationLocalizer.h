#pragma once
#include "data/progress/CurrentLevelInfoContainer.h"
#include "data/state/PlayerNameHelper.h"

namespace Tallow {

/// The texts of a notification as the player reads them.
struct NotificationLocalization {
    std::string Message, Title, TickerText;
};

/// Turns the keys of a configured notification into texts of the player's language.
class NotificationLocalizer : public IDependent {
public:
    /// The message's places take the notification's own parameters, then the extra ones. One without
    /// parameters of its own stays as it stands in the table.
    NotificationLocalization Localize(const BaseNotification& notification,
                                      const std::vector<std::string>& extra = {}) const;

private:
    static std::string GetLocalizationPrefix() { return "android_"; }
    /// Nothing for an empty key.
    static std::string GetLocalizedString(const std::string& key);
    std::string GetLocalizationParam(LocalizationParam param) const;
    /// Throws after the last decoration.
    std::string GetNextDecorNameKey() const;

    Dependency<UserDataContainer> DataContainer{this};
    Dependency<CurrentLevelInfoContainerWrapper> LevelInfoContainer{this};
    Dependency<Tallow::PlayerNameHelper> PlayerNameHelper{this};
};

} // namespace Tallow
