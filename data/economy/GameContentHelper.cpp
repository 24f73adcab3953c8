/*
 * Turns the award of a new day into package contents and grants them one by one through the
 * content service, each behind a guard of its own. Gold in such an award is also added to the
 * statistics. The synchronization starts once, after the last item.
 */
#include "data/economy/GameContentHelper.h"

#include "platform/core/Numbers.h"

namespace Tallow {

void GameContentHelper::PickUpAward(const NewDayAwardData& award, std::string_view source) {
    std::vector<PackageContent> contents;
    for (const AwardItemData& item : award.Awards) {
        // ApplyContent doesn't count gold, so it has to be done here.
        if (item.AwardType == ContentType::Gold) CountGiftedGold(item.Count);
        contents.push_back(
            {.Type = item.AwardType, .Count = item.Count, .Id = item.Id, .Duration = item.Duration});
    }
    ApplyContent(contents, source);
}

void GameContentHelper::ApplyContent(const std::vector<PackageContent>& contents, std::string_view source,
                                     std::string_view achievementId) {
    for (const PackageContent& content : contents)
        Guarded("Granting an item of an award",
                [&] { ContentService->AddContentWithSource(content, source, achievementId); });
    // Stands after the loop so that one start covers all the grants, including the case where some
    // of them failed.
    Synchronization->StartSynchronization();
}

void GameContentHelper::CountGiftedGold(int gold) {
    AnalyticsData& counters = UserData->analyticsData;
    counters.SetCurrencyOtherGet(LimitedSum(counters.CurrencyOtherGet(), gold));
    counters.SetCurrencyAllGet(LimitedSum(counters.CurrencyAllGet(), gold));
}

} // namespace Tallow
