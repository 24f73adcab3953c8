#include "tests/driver/Monkey.h"
#include "data/progress/AppModel.h"
#include "data/state/UserDataContainer.h"
#include "platform/core/Clock.h"
#include "tests/driver/TestSandbox.h"
#include "tests/driver/WayToBoard.h"

#include <gtest/gtest.h>

namespace Tallow {
namespace {

void EnterKitchen(Driver& player) {
    player.BootIntoTown();
    player.PlayThroughTown();
    if (!player.Sees("CookingEventIconView")) return; // the monkey has played with the clock
    player.Tap("CookingEventIconView");
    player.Tap("CookingEventIntroWindow/Ok");
    player.AwaitScene(SceneType::CookingEvent);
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

/// Through all places, with the same player; each odd seed is a new one.
void Shake(int seed, int gestures) {
    constexpr int Rounds = std::size(Places);
    SCOPED_TRACE(Format("Seed {0}, {1} gestures", seed, gestures));
    Driver player;
    try {
        AppModel::Seed = seed;
        player.Sandbox();
        for (const char* routine : {"The device is offline", "Not validated input string"})
            player.Complaints.Allow(routine);
        player.TakesLessons = true;
        if (seed % 2 == 0) player.PreparePlayer(20 + seed % 70);
        Monkey monkey(player, seed);
        for (int round = 0; round < Rounds; ++round) {
            Places[(round + seed) % Rounds].Enter(player);
            monkey.Play(gestures / Rounds);
            monkey.Rest();
            ReachBoard(player);
            player.PlayMove();
            EXPECT_EQ(CountsBelowZero(), std::vector<std::string>());
            player.Quit();
        }
    } catch (const std::exception& error) {
        ADD_FAILURE() << error.what();
    }
    player.Quit();
    for (const std::string& complaint : player.Complaints.Take()) ADD_FAILURE() << complaint;
}

/// The first two are any; the others once found something.
constexpr struct { int Seed, Gestures; } Shakes[] = {{1, 200}, {2, 200}};

} // namespace

TEST(MonkeyTest, NothingThatAFingerDoesLocksThePlayerOut) {
    const char* wanted = std::getenv("TALLOWMERE_SHAKES"); // "FIRST_SEED COUNT GESTURES"
    if (!wanted) {
        for (const auto& [seed, gestures] : Shakes) Shake(seed, gestures);
        return;
    }
    int first = 1, count = 1, gestures = 1000;
    std::istringstream(wanted) >> first >> count >> gestures;
    for (int seed = first; seed < first + count; ++seed) Shake(seed, gestures);
}

} // namespace Tallow
