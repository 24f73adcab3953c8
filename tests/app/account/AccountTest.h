#pragma once
#include "tests/app/server/ServerTest.h"
#include "tests/driver/AccountDeeds.h"
#include "town/account/SocialService.h"
#include "ui/loading/LockScreenView.h"

namespace Tallow {

/// A player in his town, with the sandbox behind him.
struct AccountTest : ServerTest {
    static constexpr int Reward = 50;

    /// Through the welcome screen, until the town is free.
    void Visit() {
        Quit();
        BootIntoTown();
        PlayThroughTown();
    }
    void Settle(const std::string& device, int level, int gold) {
        UseDataFolder(device);
        PreparePlayer(level, [=](UserDataContainer& player) {
            player.playerData.SetProperty(GamePropertyNames::Gold, gold);
            player.playerData.SetPlayerName("Wren");
        });
        Visit();
    }
    /// Until this town has given way to a new one, and that is free.
    void AwaitReload() {
        const Handle<LockScreenView> ofThisTown = LockScreenView::Instance();
        Await("the town to be left", [&] { return !ofThisTown; });
        PlayThroughTown();
    }
    static int Level() { return Player().playerData.GetLevel(); }
};

} // namespace Tallow
