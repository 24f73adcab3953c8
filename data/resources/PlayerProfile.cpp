/*
 * Reads and writes gold and lives in the saved player data. Each change is worked out and checked
 * first, then stored and saved, and only then announced, so listeners find the new value already
 * in place.
 */
#include "data/resources/PlayerProfile.h"

#include "data/PlayerEvents.h"
#include "framework/events/EventsBus.h"
#include "platform/core/Numbers.h"
#include "platform/core/QLog/LogManager.h"

#include <limits>

namespace Tallow {

void PlayerProfile::SetProperty(const char* key, int value) {
    UserDataContainer->playerData.SetProperty(key, value);
    UserDataContainer->SaveData(UserDataContainer::OnlyChanged);
}

void PlayerProfile::SetGold(int gold) {
    Log().Info(Format("SetGold {0}", gold));
    SetProperty(GamePropertyNames::Gold, gold);
}

void PlayerProfile::SetLives(int lives) {
    Log().Info(Format("SetLives {0}", lives));
    SetProperty(GamePropertyNames::LivesCount, lives);
}

bool PlayerProfile::AddGold(int value) {
    int gold = LimitedSum(Gold(), value);
    if (gold < 0) return false;
    SetGold(gold);
    OnGoldChangedEvent.Raise();
    return true;
}

// A refused payment leaves no trace in the analytics or events. Listeners to the event already see
// the new purchase count, but not yet the new total spent.
bool PlayerProfile::SpendGold(int value, std::string_view item) {
    if (!AddGold(-value)) return false;
    AnalyticsData& analytics = UserDataContainer->analyticsData;
    analytics.SetSoftPurchaseCount(analytics.SoftPurchaseCount() + 1);
    EventsBus::Publish(GoldSpentEvent{value, std::string(item)});
    analytics.SetCurrencyAllSpend(LimitedSum(analytics.CurrencyAllSpend(), value));
    return true;
}

// The sum is made in 64 bits so that it can't overflow before it is capped. With 4 lives of 5,
// adding 3 stores 5 but announces 3; taking one from 0 gives -1 and changes nothing.
void PlayerProfile::AddLives(int value, LifeTargetTypes target) {
    auto lives = std::min<std::int64_t>(std::int64_t(Lives()) + value, MaxLifeCount());
    if (lives < 0) return;
    SetLives(int(lives));
    OnLiveChangedEvent.Raise(GetResourceOperationType(value), std::abs(value), target);
}

ResourceOperationTypes PlayerProfile::GetResourceOperationType(int value) {
    if (value == 0) return ResourceOperationTypes::None;
    return value < 0 ? ResourceOperationTypes::Withdraw : ResourceOperationTypes::Add;
}

void PlayerProfile::Init() {
    OnGoldChangedEvent.Raise();
    // None with a count of 0 lets listeners tell this from a real gain or loss.
    OnLiveChangedEvent.Raise(ResourceOperationTypes::None, 0, LifeTargetTypes::Timer);
}

} // namespace Tallow
