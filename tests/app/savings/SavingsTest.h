#pragma once
#include "data/economy/CashVaultProvider.h"
#include "data/economy/CumulativeOfferProvider.h"
#include "data/economy/ScriptedStore.h"
#include "data/resources/PlayerProfile.h"
#include "match3/session/awards/Match3AwardsApplyer.h"
#include "tests/app/PlayTest.h"
#include "tests/driver/QuickWin.h"
#include "tests/driver/Savings.h"

namespace Tallow {

struct SavingsTest : PlayTest {

    /// By the way that has a server, for nothing is sold offline.
    void Arrive() {
        Quit();
        Sandbox();
        BootIntoTown();
    }
    /// Plays through the town's events; tells whether that window came, and then leaves it open.
    template <class Model>
    bool IsGreetedBy() {
        const auto isOpen = [] { return std::ranges::count(OpenWindows(), WindowOf<Model>::Name) > 0; };
        PlayThroughTown([&] { return isOpen() || IsTownFree(); });
        if (!isOpen()) return false;
        AwaitWindow<Model>();
        return true;
    }
    /// From the free town to the next; gives the level's coins.
    int WinNextLevel() {
        UseLevel(QuickWin::Map, Player().playerData.GetLevel());
        StartLevelFromTown();
        WinLevel();
        AwaitStep("AwardScreen", 60);
        const int coins = The<Match3AwardsApplyer>().Get();
        TapThroughWin();
        return coins;
    }
};

} // namespace Tallow
