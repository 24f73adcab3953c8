#include "match3/session/awards/Match3AwardsApplyer.h"

#include "data/config/DataHolder.h"
#include "platform/core/Random.h"

namespace Tallow {

Match3AwardsApplyer::Match3AwardsApplyer()
    : _data(*DataHolder::Instance().TryGetData<LevelAwardData>()),
      _extraAward(std::max(Random::Looks().Next(_data.MinExtra, _data.MaxExtra), 0)) {}

void Match3AwardsApplyer::AddSkipBonus(int least, int most) {
    _skipBonusCount += int(Random::Looks().Range(float(least), float(most)));
}

void Match3AwardsApplyer::ApplyExtraAward() {
    if (!std::exchange(_isExtraGranted, true)) GrantGold(_extraAward);
}

void Match3AwardsApplyer::ApplyPresent(const SpecialRewardItem& present) {
    while (_presentItemsGranted < present.Content.size())
        ContentService->AddContent(present.Content[_presentItemsGranted++]);
}

} // namespace Tallow
