#pragma once
#include "data/config/packs/LevelAwardData.h"
#include "data/config/packs/SpecialRewardConfig.h"
#include "data/economy/AwardsApplyer.h"
#include "data/economy/GameContentService.h"
#include "match3/session/awards/AwardsModificators.h"

namespace Tallow {

/// What the running level pays if it is won: it keeps the tallies of the final blast, and grants. The extra
/// coins and the present are granted once, however often they are asked for.
class Match3AwardsApplyer : public IDependent {
public:
    Match3AwardsApplyer();

    int BaseGoldAward() const { return (_data.MinCount + _data.MaxCount) / 2; }
    /// What one special chip of the final blast is worth.
    int GetCoinFromFinal() const { return _data.ExplosionToGoldRatio; }
    /// Drawn once.
    int ExtraCoinsAward() const { return _extraAward; }

    void AddBoosters(int count) { _boostersCount += count; }
    void AddSkipExploBonus() { AddSkipBonus(_data.ExploMinCount, _data.ExploMaxCount); }
    void AddSkipBlastBonus() { AddSkipBonus(_data.BlastMinCount, _data.BlastMaxCount); }

    int Get() const { return BaseGoldAward() + _boostersCount * GetCoinFromFinal() + _skipBonusCount; }
    int Get(const IAwardsModificator& modificator) const { return modificator.Modify(Get()); }

    void Apply(const IAwardsModificator& modificator) { GrantGold(Get(modificator)); }
    void ApplyExtraAward();
    void ApplyPresent(const SpecialRewardItem& present);

    /// The coins that the award screen ended with.
    int AwardCoins = 0;

private:
    void AddSkipBonus(int least, int most);
    void GrantGold(int count) { Applyer->ApplyAward({.Type = ContentType::Gold, .Count = count}); }

    Dependency<AwardsApplyer> Applyer{this};
    Dependency<IGameContentService> ContentService{this};

    LevelAwardData _data;
    int _extraAward, _boostersCount = 0, _skipBonusCount = 0;
    bool _isExtraGranted = false;
    size_t _presentItemsGranted = 0;
};

} // namespace Tallow
