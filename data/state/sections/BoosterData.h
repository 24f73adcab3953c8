#pragma once
#include "data/economy/PackageContent.h"
#include "data/state/AbstractUserData.h"

namespace Tallow {

/// The player's booster packages, and until when each may be used without limit.
class BoosterData : public UserData<BoosterData> {
public:
    /// Unlimited time is added to a period that still runs.
    void AddPackage(int packageType, int count, int duration);
    int GetCountPackages(int packageType) const;
    int GetCountPackages(PackageType type) const { return GetCountPackages(int(type)); }
    bool TryUsePackage(int packageType, int count);
    int GetBoosterTimer(int packageType) const;
    void ResetBoosterTimer(int packageType);
    bool IsBoosterInfinite(int packageType);
    void SpendBoosters();
    void FromJson(std::string_view data) override;

    const std::vector<int>& SessionBoosters() const { return _sessionBoosters; }
    void ClearSessionBoostersList() { _sessionBoosters.clear(); }

private:
    OrderedMap<int, int> boosters{{0, 2}, {1, 2}, {2, 2}};
    OrderedMap<int, int> boosterTimers;
    std::vector<int> _sessionBoosters;
    BOOST_DESCRIBE_CLASS(BoosterData, (), (), (), (boosters, boosterTimers))
};

} // namespace Tallow
