/*
 * Ranks the layers for sorted queues in a table apart from the enum, so the order can change while
 * the stored numbers stay.
 */
#include "framework/queues/SortableQueueLayers.h"
#include <map>

namespace Tallow {

int QueueSortingLayersOrder::GetIndexOrder(SortableQueueLayers layer) {
    using enum SortableQueueLayers;
    static const std::map<SortableQueueLayers, int> order{
        {ShowUpdateLetterWindow, -4},
        {ShowCashVaultIntro, -3},
        {ShowAnnouncementEvent, -2},
        {ShowDailyBonus, -1},
        {LevelIntro, 0},
        {BuildingEvent, 1},
        {DecorationBought, 2},
        {NewDay, 3},
        {ActivateDailyBonus, 4},
        {Default, 5},
        {Empty, 50},
        {BoosterEvent, 70},
        {WinnersEvent, 71},
        {CookingEvent, 72},
        {ActivateStartBundle, 98},
        {CumulativeOfferIntro, 99},
        {StartBuilding, 100},
        {OnEnd, 101},
        {SafeIcon, 104},
        {CumulativeOfferIcon, 105},
        {OffersIcons, 106},
    };
    // Throws std::out_of_range for a layer without an entry, so a new enumerator needs one above.
    return order.at(layer);
}

} // namespace Tallow
