#include "data/economy/GameContentService.h"

#include "data/PlayerEvents.h"
#include "framework/core/ServerTime.h"
#include "framework/events/EventsBus.h"
#include "platform/core/QLog/LogManager.h"

namespace Tallow {

static constexpr auto& Log = QLog::LoggerOf<"GameContentService">;

namespace {

class ContentProcessor : public IContentProcessor {
public:
    using Grant = void (*)(ContentProcessorFactory&, const PackageContent&);
    ContentProcessor(ContentProcessorFactory& services, Grant grant) : _services(services), _grant(grant) {}
    void Process(const PackageContent& content) override { _grant(_services, content); }

private:
    ContentProcessorFactory& _services;
    Grant _grant;
};

void GrantInfinityLives(ContentProcessorFactory& services, const PackageContent& content) {
    PlayerData& player = services.UserDataContainer->playerData;
    std::int64_t start =
        std::max(ServerTime::ToUnixTimeSeconds(), player.GetProperty(GamePropertyNames::InfinityLivesEnd));
    std::int64_t end = std::min<std::int64_t>(start + content.Count, std::numeric_limits<int>::max());
    player.SetProperty(GamePropertyNames::InfinityLivesEnd, int(end));
}

constexpr std::pair<ContentType, ContentProcessor::Grant> Grants[] = {
    {ContentType::Gold,
     [](auto& services, auto& content) { services.PlayerProfile->AddGold(content.Count); }},
    {ContentType::Booster,
     [](auto& services, auto& content) {
         services.UserDataContainer->boostersData.AddPackage(content.Id, content.Count, content.Duration);
     }},
    {ContentType::Lives,
     [](auto& services, auto& content) {
         services.PlayerProfile->AddLives(content.Count, LifeTargetTypes::Purchase);
     }},
    {ContentType::Bonus,
     [](auto& services, auto& content) {
         services.UserDataContainer->bonusesData.AddBonusWithRealId(content.Id, content.Count);
     }},
    {ContentType::InfinityLives, GrantInfinityLives},
};

} // namespace

ContentProcessorFactory::ContentProcessorFactory() {
    for (auto [type, grant] : Grants) _processors[type] = std::make_unique<ContentProcessor>(*this, grant);
}

IContentProcessor& ContentProcessorFactory::Get(ContentType type) {
    if (auto* processor = _processors.TryGet(type)) return **processor;
    throw NotFoundError(Format("missing content processor from {0}", EnumName(type)));
}

void GameContentService::AddContent(const PackageContent& content) {
    Log().Info("AddContent content: " + ToJson(content));
    ContentProcessorsFactory->Get(content.Type).Process(content);
    UserDataContainer->SaveData(UserDataContainer::OnlyChanged);
}

void GameContentService::AddContentWithSource(const PackageContent& content, std::string_view source,
                                              std::string_view achievementId, std::string_view packId,
                                              std::string_view price) {
    EventsBus::Publish(ContentGrantedEvent{content, std::string(source), std::string(achievementId),
                                           std::string(packId), std::string(price)});
    AddContent(content);
}

} // namespace Tallow
