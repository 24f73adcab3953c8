/*
 * Draws the level's random sums once, when it is made, and has the winnings paid on request.
 */
#include "match3/session/awards/Match3AwardsApplyer.h"

#include "data/config/DataHolder.h"
#include "platform/core/Random.h"

namespace Tallow {

// The fraction is cut off: a draw of 7.9 gives 7.
static int DrawBonus(int least, int most) { return int(Random::Looks().Range(float(least), float(most))); }

Match3AwardsApplyer::Match3AwardsApplyer()
    : _data(*DataHolder::Instance().TryGetData<LevelAwardData>()),
      _extraAward(std::max(Random::Looks().Next(_data.MinExtra, _data.MaxExtra), 0)),
      _exploBonus(DrawBonus(_data.ExploMinCount, _data.ExploMaxCount)),
      _blastBonus(DrawBonus(_data.BlastMinCount, _data.BlastMaxCount)) {}

void Match3AwardsApplyer::Apply(const IAwardsModificator& modificator) {
    // The sum has to be owed before `Pay` can include it.
    Promise(modificator);
    Winnings->Pay();
}

} // namespace Tallow
