/*
 * Builds in its constructor a map from content type to a processor that wraps one lambda; Get
 * looks the type up, and the caller runs Process on the result. The processors belong to the
 * factory, so a reference from Get must not outlive it.
 */
#include "data/economy/ContentProcessorFactory.h"

#include "framework/core/ServerTime.h"
#include "platform/core/Numbers.h"

namespace Tallow {

namespace {

class ContentProcessor : public IContentProcessor {
public:
    using Grant = std::function<void(const PackageContent&)>;
    explicit ContentProcessor(Grant grant) : _grant(std::move(grant)) {}
    void Process(const PackageContent& content) override { _grant(content); }

private:
    Grant _grant;
};

/// The time is added to a period that still runs.
void AddInfinityLives(PlayerData& player, int seconds) {
    // Starts at the later of now and the saved end: at 1000 with an end of 1600, 300 more seconds
    // give 1900, but with an end of 400, already past, they give 1300.
    int start =
        std::max(ServerTime::ToUnixTimeSeconds(), player.GetProperty(GamePropertyNames::InfinityLivesEnd));
    player.SetProperty(GamePropertyNames::InfinityLivesEnd, LimitedSum(start, seconds));
}

} // namespace

ContentProcessorFactory::ContentProcessorFactory() {
    // The lambdas reach the dependencies through `this` only when an item is processed, so none is
    // needed during construction.
    auto add = [this](ContentType type, ContentProcessor::Grant grant) {
        _processors[type] = std::make_unique<ContentProcessor>(std::move(grant));
    };
    add(ContentType::Gold, [this](auto& item) { PlayerProfile->AddGold(item.Count); });
    add(ContentType::Lives,
        [this](auto& item) { PlayerProfile->AddLives(item.Count, LifeTargetTypes::Purchase); });
    add(ContentType::InfinityLives,
        [this](auto& item) { AddInfinityLives(UserDataContainer->playerData, item.Count); });
    add(ContentType::Booster, [this](auto& item) {
        UserDataContainer->boostersData.AddPackage(item.Id, item.Count, item.Duration);
    });
    add(ContentType::Bonus,
        [this](auto& item) { UserDataContainer->bonusesData.AddBonusWithRealId(item.Id, item.Count); });
}

IContentProcessor& ContentProcessorFactory::Get(ContentType type) {
    if (auto* processor = _processors.TryGet(type)) return **processor;
    throw NotFoundError(Format("missing content processor from {0}", EnumName(type)));
}

} // namespace Tallow
