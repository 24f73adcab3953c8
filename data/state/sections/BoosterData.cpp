/*
 * Keeps the counts of booster packages and the end dates of their unlimited use, both by package
 * type. AddPackage raises the two together, TryUsePackage spends only from the count, and
 * IsBoosterInfinite compares the end date with server time and clears one that has passed.
 */
#include "data/state/sections/BoosterData.h"

#include "data/state/sections/Counts.h"
#include "framework/core/ServerTime.h"
#include "platform/core/Numbers.h"

namespace Tallow {

void BoosterData::AddPackage(int packageType, int count, int duration) {
    Remember(_sessionBoosters, packageType);
    boosters[packageType] = LimitedSum(GetCountPackages(packageType), count);
    // A missing or past end is first moved up to now. With now at 1000 and 60 seconds to add, an
    // end of 400 gives 1060 and an end of 1200 gives 1260.
    int& timer = boosterTimers[packageType];
    Store(timer, LimitedSum(std::max(timer, ServerTime::ToUnixTimeSeconds()), duration));
}

int BoosterData::GetCountPackages(int packageType) const { return CountOf(boosters, packageType); }
int BoosterData::GetBoosterTimer(int packageType) const { return CountOf(boosterTimers, packageType); }

bool BoosterData::TryUsePackage(int packageType, int count) {
    if (!TryTake(boosters, packageType, count)) return false;
    Invalidate();
    return true;
}

void BoosterData::ResetBoosterTimer(int packageType) {
    if (int* timer = boosterTimers.TryGet(packageType)) Store(*timer, 0);
}

bool BoosterData::IsBoosterInfinite(int packageType) {
    int timer = GetBoosterTimer(packageType);
    if (timer > ServerTime::ToUnixTimeSeconds()) return true;
    if (timer != 0) ResetBoosterTimer(packageType);
    return false;
}

void BoosterData::SpendBoosters() {
    // The whole map is replaced, so any kind besides 0, 1 and 2 is dropped. The end dates stay.
    boosters = {{0, 0}, {1, 0}, {2, 0}};
    ClearSessionBoostersList();
}

void BoosterData::FromJson(std::string_view data) {
    UserData::FromJson(data);
    for (auto& [package, count] : boosters) count = std::max(count, 0);
}

} // namespace Tallow
