#pragma once
#include "analytics/SessionCounters.h"
#include "analytics/events/AmplitudeEventsProvider.h"
#include "data/economy/GameContentHelper.h"
#include "framework/container/DIContainerShell.h"
#include "town/achievements/awards/DecorationAwardProvider.h"
#include "town/awards/IMapAward.h"
#include "town/map/characters/CharacterMover.h"
#include "town/map/decorations/DecorationController.h"
#include "ui/awards/AwardScreenViewFactory.h"

namespace Tallow {

/// The award for one stage of an achievement. Once taken it is recorded, saved, and ends with
/// `AwardGivenEvent`, whatever goes wrong in between.
class BaseAchievementAward : public IMapAward, public IDependent {
public:
    BaseAchievementAward(int achievementId, int stage) : _achievementId(achievementId), _stage(stage) {}

    /// Shows it, and ends when the next may come: false if its screen went away untaken.
    Task<bool> PresentAwaitable();
    void Give() final { _tasks.Run(GiveAwaitable()); }
    /// The statistics know all of them as one source.
    void SetSource(std::string) final {}

protected:
    virtual AchievementAwardType AwardType() const = 0;
    virtual Task<> GivingAwaitable() = 0;

    const int _achievementId;
    Dependency<AwardScreenViewFactory> Screens{this};
    Dependency<AmplitudeEventsProvider> Analytics{this};
    Dependency<UserDataContainer> UserData{this};

private:
    Task<> GiveAwaitable();
    void RewardNotReceived();

    Dependency<AchievementsProgressContainer> Progress{this};
    const int _stage;
    bool _isTaken = false, _isGiven = false, _hasScreenLeft = false;
    Subscription _loss;
    TaskScope _tasks;
};

/// Gold, boosters and the like.
class BoostersAchievementAward : public BaseAchievementAward {
public:
    using BaseAchievementAward::BaseAchievementAward;
    void SetData(std::vector<PackageContent> content) { _content = std::move(content); }
    Task<> ShowAsync() override;

private:
    AchievementAwardType AwardType() const override { return AchievementAwardType::BoostersPackages; }
    Task<> GivingAwaitable() override;

    Dependency<GameContentHelper> ContentHelper{this};
    std::vector<PackageContent> _content;
};

/// A decoration: Hazel goes to the home, sees it appear, has her say, and returns.
class DecorationAchievementAward : public BaseAchievementAward {
public:
    using BaseAchievementAward::BaseAchievementAward;
    void SetData(DecorationAwardData data) { _award = std::move(data); }
    Task<> ShowAsync() override;

private:
    AchievementAwardType AwardType() const override { return AchievementAwardType::HomeDecoration; }
    Task<> GivingAwaitable() override;
    Task<> Say(const char* keyPattern);
    glm::vec3 HazelsPlace() const;

    Dependency<DecorationController> Decorations{this};
    Dependency<CharacterPositionDataProvider> Positions{this};
    Dependency<CharacterMover> Mover{this};
    Dependency<DecorationLogger> SessionDecorations{this};
    DecorationAwardData _award;
};

struct AchievementAwardFactory {
    template <class TAward, class TData>
    static std::shared_ptr<BaseAchievementAward> Build(int achievementId, int stage, TData data) {
        auto award = std::make_shared<TAward>(achievementId, stage);
        DIContainerShell::BuildUp(*award);
        award->SetData(std::move(data));
        return award;
    }
};

} // namespace Tallow
