#pragma once
#include "framework/events/EventsBus.h"
#include "ui/hud/CollectCoinsCommand.h"
#include "ui/hud/PlayerResourcesUI.h"

namespace Tallow {

/// Lets the gold of a gift fly into the wallet, which comes out for it wherever the HUD is.
class GiftCoins : public IDependent {
public:
    /// Ends when the last coin has set off.
    template <class Iterations>
    Task<> Fly(int count, glm::vec3 from) {
        _tasks.Clear();
        _tasks.Run(ShowWallet());
        return Coins->Execute<BoughtResourceCollector, Iterations>(
            count, from, Resources->GoldIconTransform(), [](float) {});
    }
    Task<> FlyHandful(glm::vec3 from) { return Fly<ManualCoinsToInterations>(6, from); }

private:
    static Task<> ShowWallet();

    Dependency<ICollectCoinsCommand> Coins{this};
    Dependency<PlayerResourcesUI> Resources{this};
    TaskScope _tasks;
};

} // namespace Tallow
