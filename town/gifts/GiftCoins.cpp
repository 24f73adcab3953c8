/*
 * Shows the wallet for a fixed 1.7 seconds; a new Fly drops the pending hiding first.
 */
#include "town/gifts/GiftCoins.h"

#include "ui/hud/HudEvents.h"

namespace Tallow {

Task<> GiftCoins::ShowWallet() {
    constexpr double UntilAllHaveLanded = 1.7;
    EventsBus::Publish(ShowWalletEvent{true});
    co_await Seconds(UntilAllHaveLanded);
    EventsBus::Publish(ShowWalletEvent{false});
}

} // namespace Tallow
