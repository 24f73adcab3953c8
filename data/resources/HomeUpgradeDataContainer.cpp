/*
 * Looks up camera settings in a copy of the upgrade table, taken at Init; the home and the
 * decorations have separate tables and separate fallback zooms.
 */
#include "data/resources/HomeUpgradeDataContainer.h"

#include "data/config/DataHolder.h"

namespace Tallow {

static UpgradeSettings Find(const OrderedMap<int, UpgradeSettings>& settings, int key,
                            const char* usualZoom) {
    // A missing key is no error: it gets the caller's zoom and 0.
    return settings.ValueOr(key, UpgradeSettings{usualZoom, 0});
}

void HomeUpgradeDataContainer::Init() { _upgrades = *DataHolder::Instance().TryGetData<HomeUpgradeData>(); }

UpgradeSettings HomeUpgradeDataContainer::GetHomeUpgradeData(int homeLevel) const {
    return Find(_upgrades.home, homeLevel, "450");
}

UpgradeSettings HomeUpgradeDataContainer::GetDecorationsData(int decorationIndex) const {
    return Find(_upgrades.decorations, decorationIndex, "370");
}

} // namespace Tallow
