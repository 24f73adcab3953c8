#pragma once

namespace Tallow {

/// Asks for the HUD to be hidden (false), or takes such a request back.
struct ShowHudEvent {
    bool Value = false;
    bool NeedWallet = false; // the gold stays in sight
};

struct ShowWalletEvent {
    bool Visible = false;
};

} // namespace Tallow
