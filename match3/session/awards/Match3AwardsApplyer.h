#pragma once
#include "data/config/packs/LevelAwardData.h"
#include "data/economy/LevelWinnings.h"
#include "match3/session/awards/AwardsModificators.h"

namespace Tallow {

/// What the running level pays if it is won: it keeps the tallies of the final blast, and has the winnings
/// paid.
class Match3AwardsApplyer : public IDependent {
public:
    Match3AwardsApplyer();

    int BaseGoldAward() const { return (_data.MinCount + _data.MaxCount) / 2; }
    /// What one special chip of the final blast is worth.
    int GetCoinFromFinal() const { return _data.ExplosionToGoldRatio; }
    /// Drawn once.
    int ExtraCoinsAward() const { return _extraAward; }

    void AddBoosters(int count) { _boostersCount += count; }
    void AddSkipExploBonus() { _skipBonusCount += _exploBonus; }
    void AddSkipBlastBonus() { _skipBonusCount += _blastBonus; }

    int Get() const { return BaseGoldAward() + _boostersCount * GetCoinFromFinal() + _skipBonusCount; }
    int Get(const IAwardsModificator& modificator) const { return modificator.Modify(Get()); }
    /// The total of a win whose show is skipped from its start.
    int GetSkipped(int movesLeft) const {
        return Get() + movesLeft * GetCoinFromFinal() + _exploBonus + _blastBonus;
    }

    /// The coins are counted: from now on so many are owed.
    void Promise(const IAwardsModificator& modificator) { Winnings->PromiseCoins(Get(), Get(modificator)); }
    /// With them, all that the award screen hasn't come to.
    void Apply(const IAwardsModificator& modificator);
    void ApplyExtraAward() { Winnings->PayExtraCoins(); }
    void ApplyPresent() { Winnings->PayPresent(); }

    /// The coins that the award screen ended with.
    int AwardCoins = 0;

private:
    Dependency<LevelWinnings> Winnings{this};

    LevelAwardData _data;
    // Drawn at the start, so that a game that is killed pays no other sum than one that plays on.
    int _extraAward, _exploBonus, _blastBonus;
    int _boostersCount = 0, _skipBonusCount = 0;
};

} // namespace Tallow
