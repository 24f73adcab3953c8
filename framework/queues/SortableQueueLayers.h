#pragma once
#include <boost/describe.hpp>

namespace Tallow {

/// What a step is about; that decides its place in a sorted queue. The numbers are stored, the order is in
/// `QueueSortingLayersOrder`.
enum class SortableQueueLayers {
    ShowDailyBonus = 0,
    LevelIntro = 1,
    BuildingEvent = 2,
    DecorationBought = 3,
    NewDay = 4,
    ActivateDailyBonus = 5,
    Default = 6,
    ActivateStartBundle = 7,
    StartBuilding = 8,
    OnEnd = 9,
    ShowUpdateLetterWindow = 10,
    ShowCashVaultIntro = 11,
    BoosterEvent = 12,
    WinnersEvent = 13,
    CookingEvent = 14,
    SafeIcon = 15,
    CumulativeOfferIntro = 16,
    CumulativeOfferIcon = 17,
    Empty = 18,
    OffersIcons = 19,
    ShowAnnouncementEvent = 20,
};
BOOST_DESCRIBE_ENUM(SortableQueueLayers, ShowDailyBonus, LevelIntro, BuildingEvent, DecorationBought, NewDay,
                    ActivateDailyBonus, Default, ActivateStartBundle, StartBuilding, OnEnd,
                    ShowUpdateLetterWindow, ShowCashVaultIntro, BoosterEvent, WinnersEvent, CookingEvent,
                    SafeIcon, CumulativeOfferIntro, CumulativeOfferIcon, Empty, OffersIcons,
                    ShowAnnouncementEvent)

namespace QueueSortingLayersOrder {

/// The smaller, the earlier in the queue.
int GetIndexOrder(SortableQueueLayers layer);

} // namespace QueueSortingLayersOrder
} // namespace Tallow
