#pragma once
#include "data/config/packs/HomeUpgradeData.h"
#include "platform/scene/Singletons.h"

namespace Tallow {

/// How the camera looks on when the home or a decoration is upgraded.
class HomeUpgradeDataContainer : public NSSingleton<HomeUpgradeDataContainer> {
public:
    void Init();
    UpgradeSettings GetHomeUpgradeData(int homeLevel) const;
    UpgradeSettings GetDecorationsData(int decorationIndex) const;

private:
    HomeUpgradeData _upgrades;
};

} // namespace Tallow
