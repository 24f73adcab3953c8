#pragma once
#include "data/config/packs/AnnouncementEventConfig.h"
#include "events/announcements/AnnouncementListeners.h"
#include "framework/controllers/BaseController.h"

namespace Tallow {

/// Tells a player who is nearly far enough for a timed event of it, once for each event, and then keeps its
/// locked icon in the town until it ends.
class AnnouncementEventController : public BaseController {
    void OnInitialize() override;
    void OnStart() override;
    void OnStop() override { _news.End(); }
    void OnDispose() override {}
    void OnLevelEventsDone() override;

    void Update(AnnouncedEventType type, const BaseAnnouncementListener& listener);
    /// Whether it was announced before. Its end may have moved since.
    bool Renew(AnnouncedEventType type, const AnnouncementEvent::AnnouncementEventData& event);
    AnnouncementEventData& Saved() const { return UserData->announcementEventData; }

    Dependency<UserDataContainer> UserData{this};
    Dependency<ServerConfigProvider> ServerConfigs{this};
    Subscription _news;
    std::shared_ptr<const AnnouncementEventConfig> _config;
    const std::vector<std::pair<AnnouncedEventType, std::shared_ptr<BaseAnnouncementListener>>> _listeners{
        {AnnouncedEventType::Winner, std::make_shared<WinnerEventAnnouncementListener>()},
        {AnnouncedEventType::Booster, std::make_shared<BoosterEventAnnouncementListener>()},
        {AnnouncedEventType::Cooking, std::make_shared<CookingEventAnnouncementListener>()}};
};

} // namespace Tallow
