#pragma once
#include "tests/driver/Driver.h"
#include "ui/windows/WindowCatalogue.h"

/// What a player does about his account, from the free town.
namespace Tallow {

inline void OpenSettings(Driver& player) {
    player.Tap("SettingsButton");
    player.AwaitWindow<SettingsWindowModel>();
}

/// Until the account is chosen in the network's dialog.
inline void BeginSignIn(Driver& player, const std::string& account = "Robin") {
    OpenSettings(player);
    player.Tap("Login");
    player.Answer(account);
}

inline void TakeSignInReward(Driver& player) {
    player.AwaitWindow<ForceFbConfirmWindowModel>();
    player.Tap("Take");
}

/// To an account that has no other town, and back into his own.
inline void SignInFromTown(Driver& player) {
    BeginSignIn(player);
    TakeSignInReward(player);
    player.AwaitWindow<SettingsWindowModel>();
    player.CloseWindow();
    player.AwaitTown();
}

/// "Cloud" or "Device".
inline void ChooseTown(Driver& player, const std::string& panel) {
    player.AwaitWindow<SyncWindowModel>();
    player.Tap(panel + "/Choose");
    player.Tap(panel + "/Choose");
}

} // namespace Tallow
