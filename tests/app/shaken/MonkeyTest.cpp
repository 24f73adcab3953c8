#include "tests/driver/Monkey.h"
#include "data/progress/AppModel.h"
#include "data/state/UserDataContainer.h"
#include "tests/driver/KitchenDeeds.h"
#include "tests/driver/QuickWin.h"
#include "tests/driver/TestSandbox.h"
#include "tests/driver/WayToBoard.h"

#include <gtest/gtest.h>

namespace Tallow {
namespace {

void EnterKitchen(Driver& player) {
    player.BootIntoTown();
    player.PlayThroughTown();
    if (player.Sees("CookingEventIconView")) // unless the monkey has played with the clock
        KitchenDeeds::EnterKitchen(player);
}

/// Where the monkey gets hold of the phone.
constexpr struct {
    const char* Name;
    void (*Enter)(Driver&);
} Places[] = {
    {"title", [](Driver& player) { player.Boot(); }},
    {"town", [](Driver& player) { player.BootIntoTown(); }},
    {"kitchen", EnterKitchen},
    {"level",
     [](Driver& player) {
         player.Boot();
         ReachBoard(player);
     }},
};

std::vector<std::string> CountsBelowZero() {
    const UserDataContainer& player = Driver::Player();
    std::vector<std::string> below;
    for (const auto& [name, count] : player.playerData.Properties())
        if (count < 0) below.push_back(Format("{0}: {1}", name, count));
    for (const auto& [bonus, count] : player.bonusesData.Bonuses())
        if (count < 0) below.push_back(Format("bonus {0}: {1}", bonus, count));
    for (int booster = 0; booster < 3; ++booster)
        if (int count = player.boostersData.GetCountPackages(booster); count < 0)
            below.push_back(Format("booster {0}: {1}", booster, count));
    return below;
}

/// Plays with a device of its own, and tells whatever goes wrong there.
void Try(int seed, const std::function<void(Driver&, Monkey&)>& play) {
    SCOPED_TRACE(Format("Seed {0}", seed));
    Driver player;
    try {
        AppModel::Seed = seed;
        player.Sandbox();
        for (const char* routine :
             {"The device is offline", "Not validated input string", "cant login", "failed to bind",
              "failed to migrate", "Server config is empty", "already bind", "service is not initialized",
              "find config with event id",                   // he was away for longer than an event
              "DataSynchronizationService: already running", // the next run takes the change along
              "No mail address is set",
              "Can't find log file for session -1", // the last session's log is asked for in the first
              "Can't find moveOnLast entity"}) // a hammer freed the third of a match: it goes off at once
            player.Complaints.Allow(routine);
        Monkey monkey(player, seed);
        play(player, monkey);
    } catch (const std::exception& error) {
        ADD_FAILURE() << error.what();
    }
    player.Quit();
    for (const std::string& complaint : player.Complaints.Take()) ADD_FAILURE() << complaint;
}

/// Through all places, with the same player; each odd seed is a new one.
void Shake(int seed, int gestures) {
    Try(seed, [&](Driver& player, Monkey& monkey) {
        constexpr int Rounds = std::size(Places);
        player.TakesLessons = true;
        if (seed % 2 == 0) player.PreparePlayer(20 + seed % 70);
        for (int round = 0; round < Rounds; ++round) {
            Places[(round + seed) % Rounds].Enter(player);
            monkey.Play(gestures / Rounds);
            monkey.Rest();
            ReachBoard(player);
            player.PlayMove();
            EXPECT_EQ(CountsBelowZero(), std::vector<std::string>());
            player.Quit();
        }
    });
}

/// The battery dies again and again, at a win as well as anywhere else.
void KillOften(int seed, int kills) {
    constexpr int First = 20, Last = 60;
    Try(seed, [&](Driver& player, Monkey& monkey) {
        for (int level = First; level <= Last; ++level) player.UseLevel(QuickWin::Map, level);
        player.PreparePlayer(First);
        Random random(seed);
        for (int killed = 0, level = First; killed <= kills; ++killed) {
            player.Boot();
            ReachBoard(player);
            EXPECT_GE(Driver::Player().playerData.GetLevel(), level) << "after " << killed << " kills";
            EXPECT_EQ(CountsBelowZero(), std::vector<std::string>());
            if (random.Next(2)) player.WinLevel();
            monkey.Play(random.Next(30));
            player.PlayFor(random.NextDouble());
            level = Driver::Player().playerData.GetLevel();
            player.Kill();
            player.Sandbox().Unplug(false);
        }
    });
}

/// Most once found something: a work that was taken for hung though the game slept, or a window was open.
constexpr struct {
    int Seed, Gestures;
} Shakes[] = {{1, 200}, {2, 200}, {108, 1000}};

/// "FIRST_SEED COUNT SIZE" of a long run.
bool TryAsWanted(const char* variable, void (*shake)(int seed, int size)) {
    const char* wanted = std::getenv(variable);
    if (!wanted) return false;
    int first = 1, count = 1, size = 1;
    std::istringstream(wanted) >> first >> count >> size;
    for (int seed = first; seed < first + count; ++seed) shake(seed, size);
    return true;
}

} // namespace

TEST(MonkeyTest, NothingThatAFingerDoesLocksThePlayerOut) {
    if (TryAsWanted("TALLOWMERE_SHAKES", Shake)) return;
    for (const auto& [seed, gestures] : Shakes) Shake(seed, gestures);
}

TEST(MonkeyTest, ADeadBatteryNeverTakesALevelBack) {
    if (!TryAsWanted("TALLOWMERE_KILLS", KillOften)) KillOften(1, 5);
}

} // namespace Tallow
