/*
 * Wins a level, cuts the game off at a chosen moment of the closing show and compares what the
 * next start finds with a win that was watched to its end. Win prepares a fresh player and plays
 * the level, Reach advances the show to a Moment, and ComeBack restarts the game and collects the
 * holdings into one map. The same moments are tried for a town level and for the kitchen's event.
 * Both run with a fixed seed, so that the results can be compared.
 */
#include "data/events/BoosterEventProvider.h"
#include "data/events/WinnersEventProvider.h"
#include "data/resources/PlayerProfile.h"
#include "tests/app/PlayTest.h"
#include "tests/driver/KitchenDeeds.h"
#include "tests/driver/LevelDeeds.h"
#include "tests/driver/QuickWin.h"
#include "tests/driver/Savings.h"
#include "tests/driver/Stock.h"

namespace Tallow {
namespace {

using Holdings = OrderedMap<std::string, int>;

/// A moment between the winning move and the town: a step of the show, and what the player taps then.
struct Moment {
    // Empty means straight after the winning move, before the show is waited for.
    std::string Step = {};
    std::vector<const char*> Tapped = {};
    // False leaves the moment out of the kitchen's pass.
    bool IsInKitchen = true;
};

/// Wins a level and loses the game before its show is over. Both competitions run, and the player has set off
/// three bombs.
struct ClosedWinTest : PlayTest {
    static constexpr int Hard = 20; // it brings a coupon, extra coins and a present
    static constexpr int Bombs = 3;
    bool IsKitchen = false;

    void Win() {
        // Each win gets a data folder of its own, so nothing stored by an earlier player can reach
        // this one.
        UseDataFolder(Format("player {0}", ++_players));
        IsKitchen ? EnterCup() : EnterLevel();
        StartContests();
        for (int bomb = 0; bomb < Bombs; ++bomb) The<BoosterEventProvider>().IncrementTempCount();
        WinLevel();
    }
    /// Up to the vault the show is watched.
    void Reach(const Moment& moment) {
        if (moment.Step.empty()) return;
        // For the vault and the coin steps the show is skipped by a tap once ClearSpecials is
        // reached; for the steps before them no such tap is made.
        if (moment.Step == "CashVault" || moment.Step.ends_with("Coins")) {
            AwaitStep("ClearSpecials");
            TapTheSky();
        }
        AwaitStep(moment.Step, 60);
        for (const char* prompt : moment.Tapped) {
            AwaitShown(prompt);
            TapTheSky();
        }
        PlayFor(0.1);
    }
    static int Blasts() {
        const auto& blasts = The<BoosterEventProvider>();
        // Bombs move from one counter to another as the win is settled. The sum stays comparable
        // whichever counter holds them at the time.
        return blasts.TempCount() + blasts.WonCount() + blasts.CurrentCount();
    }
    /// What the next start finds; the coins apart, in which chance has a part.
    Holdings ComeBack() {
        // A proper restart, so the figures come from what was stored and not from memory.
        Quit();
        OpenTown();
        const UserDataContainer& player = Player();
        Holdings held = CountStock();
        held["Lives"] = The<PlayerProfile>().Lives();
        for (const char* property : {GamePropertyNames::Level, GamePropertyNames::LastPrevLevelAttempt,
                                     GamePropertyNames::CookingEventLevel})
            held[property] = player.playerData.GetProperty(property);
        held["Coupons"] = player.cumulativeOfferData.CurrentCouponsCount();
        for (const int won : {1, 4, 6}) // levels, without a loss, at that building
            held[Format("Achievement {0}", won)] = player.achievements.Achievements().ValueOr(won, {}).Value;
        held["Medals"] = The<WinnersEventProvider>().CurrentCount();
        held["Blasts"] = Blasts();
        held["Box"] = player.cashVaultData.CurrentCoinsCount();
        return held;
    }

private:
    void EnterLevel() {
        PreparePlayer(Hard, [](UserDataContainer& player) {
            Savings::FillBox(player, 100);
            Savings::FillBook(player, 2);
        });
        UseLevel(QuickWin::Map, Hard);
        // Set right before the start, so that chance falls alike in each run of this level.
        AppModel::Seed = 7;
        Start(Hard);
    }
    void EnterCup() {
        KitchenDeeds::PrepareEvent(*this);
        KitchenDeeds::UseQuickBoard(*this, 1);
        EnterTown();
        PlayThroughTown();
        KitchenDeeds::EnterKitchen(*this);
        AppModel::Seed = 7;
        KitchenDeeds::StartStep(*this, 1);
    }
    /// Beside the kitchen's event.
    void StartContests() {
        const ServerConfig before = The<ServerConfigProvider>().ServerConfig();
        LevelDeeds::StartContests();
        // Without an earlier config there is no kitchen event to keep. Otherwise the event is
        // copied into the contests' config, which would run without it.
        if (!before.data) return;
        ServerConfig both = The<ServerConfigProvider>().ServerConfig();
        both.data->cookingEvent = before.data->cookingEvent;
        The<ServerConfigProvider>().SetConfig(both);
    }
    int _players = 0;
};

TEST_F(ClosedWinTest, AKilledGameLeavesTheNextStartAllOfTheWinOnce) {
    constexpr bool Town = false;
    const Moment moments[] = {
        {},
        {"EndScreen"},
        {"Medal", {}, Town},
        {"ClearSpecials"},
        {"MovesToSpecials"},
        {"CashVault", {}, Town},
        {"CountCoins"},
        {"CollectCoins", {"TapToCollect"}},
        {"CollectCoins", {"TapToCollect", "TapToOpen"}, Town},
        {"CollectCoins", {"TapToCollect", "TapToOpen", "TapToTake"}, Town},
    };
    // Two passes, town then kitchen. A flag cannot count to an end, so the loop is left by the
    // break at its foot.
    for (IsKitchen = false;; IsKitchen = true) {
        Win();
        TapThroughWin();
        // The win watched to its end is the measure for all the moments of this pass.
        Holdings whole = ComeBack();
        for (const Moment& moment : moments) {
            if (IsKitchen && !moment.IsInKitchen) continue;
            SCOPED_TRACE(Format("{0}, {1}, {2} taps", IsKitchen ? "kitchen" : "town", moment.Step,
                                int(moment.Tapped.size())));
            Win();
            Reach(moment);
            // The bombs are measured at the kill itself, not taken from the watched win.
            whole["Blasts"] = Blasts();
            Kill();
            if (moment.Step.empty() && !IsKitchen) BootIntoTown(); // whose first payment precedes the clock
            Holdings held = ComeBack();
            // Starting once more must change nothing, or the win would be paid a second time.
            EXPECT_EQ(ComeBack(), held);
            // The skip bonuses bring 4 to 6, the extra coins 5 to 10.
            for (const auto& [coins, luck] : {std::pair("Gold", 2 + 5), {"Box", 2 * 2}}) {
                // Gold may differ by 7: a spread of 2 from 4 to 6, and of 5 from 5 to 10. The
                // amounts are then set equal, so that the last comparison is exact for everything
                // else.
                EXPECT_NEAR(held[coins], whole[coins], luck) << coins;
                held[coins] = whole[coins];
            }
            EXPECT_EQ(held, whole);
        }
        if (IsKitchen) break;
    }
}

TEST_F(ClosedWinTest, AWinIsPaidIntoNoOtherTown) {
    std::string neighbour;
    PreparePlayer(5, [&](UserDataContainer& player) { neighbour = player.GetDataJson(); });
    Win();
    // Read after the winning move but before the show has run, and the game is killed at that
    // point.
    const int gold = Gold();
    Kill();
    // The folder is still the winner's, but the player in it takes over the neighbour's data.
    // Level 5 and unchanged gold show that the open win was not credited to him.
    PreparePlayer(Hard, [&](UserDataContainer& player) {
        UserDataContainer adopted;
        adopted.ReadDataJson(neighbour);
        player.SetContainer(&adopted);
    });
    OpenTown();
    EXPECT_EQ(Player().playerData.GetLevel(), 5);
    EXPECT_EQ(Gold(), gold) << "a new player's";
}

} // namespace
} // namespace Tallow
