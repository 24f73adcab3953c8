#pragma once
#include "data/IDataSynchronizationService.h"
#include "data/economy/GameContentService.h"
#include "data/resources/DaysDataContainer.h"

namespace Tallow {

/// Grants several things at once, and then tells the server. One that can't be granted is reported and costs
/// none of the others.
class GameContentHelper : public IDependent {
public:
    void PickUpAward(const NewDayAwardData& award, std::string_view source);
    void ApplyContent(const std::vector<PackageContent>& contents, std::string_view source,
                      std::string_view achievementId = "");
    /// Adds gold that was neither won nor bought to the player's statistics.
    void CountGiftedGold(int gold);

private:
    Dependency<UserDataContainer> UserData{this};
    Dependency<IGameContentService> ContentService{this};
    Dependency<IDataSynchronizationService> Synchronization{this};
};

} // namespace Tallow
