/*
 * Plays the first town visit of chosen levels again and again and kills the game a little later in
 * each round, to show that an introduction still brings its helper or gift, and brings it once.
 * Each row of the table gives a level, the gold it brings, a check and an optional preparation.
 * The killed visit and the one after it use the same data folder, which carries the progress
 * across the kill.
 */
#include "data/town/AmuletsContainer.h"
#include "tests/app/workers/WorkersTest.h"

namespace Tallow {

/// A level whose first visit brings somebody or something, and what the player then has.
struct Introduction {
    const char* Name;
    int Level;
    // The exact gain over both visits together; at 0 the gold must not change at all.
    int Gold;
    std::function<bool(UserDataContainer&)> IsThere;
    // May stay empty, and calling an empty function throws, so the test looks before it calls.
    std::function<void(UserDataContainer&)> Prepare = {};
};

static bool IsAwake(BuildingType amulet) {
    return Driver::The<AmuletsContainer>().GetState(amulet) == SupportState::Activated;
}

// Where the check is always true, as for Stars, the row relies on the test's own look at the gold
// and at a playable town.
static const Introduction Introductions[] = {
    {"Chest", 4, 0, [](auto& player) { return player.generalData.ReadyTreasureTime() > 0; },
     [](auto& player) {
         player.generalData.SetIsGettingTreasure(false);
         player.generalData.InitialClientVersion = "1.0.0";
     }},
    {"Barnaby", 5, 0,
     [](auto& player) { return player.workersData.IsWorkerEternal(WorkersTest::Barnaby.GetId()); }},
    {"Pumpkin", 7, 0, [](auto&) { return IsAwake(BuildingType::Gardenbed); }},
    {"Owl", 9, 20, [](auto& player) { return player.dailyBonusData.IsGettingCurrent(); },
     [](auto& player) { player.dailyBonusData.Clear(false); }},
    {"MrsPlum", 12, 0,
     [](auto& player) { return player.workersData.IsActiveWorker(WorkersTest::Plum.GetId()); }},
    // Her rooster may still be in the making, or in its bubble.
    {"Trainer", 14, 0,
     [](auto& player) {
         return player.workersData.IsOpenWorkerWindowTutorialShown(WorkersTest::Trainer.GetId());
     }},
    {"Peacock", 15, 0, [](auto&) { return IsAwake(BuildingType::PoultryYard); }},
    {"Night", 20, 80,
     [](auto& player) { return player.boostersData.GetCountPackages(PackageType::Rainbow) == 4; }},
    {"Stars", 21, 0, [](auto&) { return true; },
     [](auto& player) { player.generalData.SetIsCompelteRateApp(false); }},
};

struct KilledVisitTest : WorkersTest, testing::WithParamInterface<Introduction> {};

TEST_P(KilledVisitTest, LosesAndDoublesNothingWheneverItEnds) {
    constexpr double Step = 6;
    const auto& [name, level, gift, isThere, prepare] = GetParam();
    bool isCutShort = true;
    // The kill comes after 1 s, 7 s, 13 s and so on, until the town is free before the time is up.
    // That last round kills after a finished introduction, where a second helping would show.
    for (double seconds = 1; isCutShort; seconds += Step) {
        SCOPED_TRACE(Format("killed after {0} s", seconds));
        // A folder for each round keeps the progress of one out of the next.
        UseDataFolder(Format("first {0}", seconds));
        Reach(level);
        if (prepare) PreparePlayer(level, prepare);
        Enter();
        const int gold = Gold();
        const double end = Clock::Time() + seconds;
        PlayThroughTown([&] { return Clock::Time() >= end || IsTownFree(); });
        // Asked before the kill, while the town that was played still stands.
        isCutShort = !IsTownFree();
        Kill();

        Enter();
        PlayThroughTown();
        ExpectPlayable();
        EXPECT_TRUE(isThere(Player()));
        EXPECT_EQ(Gold(), gold + gift);
    }
}
INSTANTIATE_TEST_SUITE_P(, KilledVisitTest, testing::ValuesIn(Introductions),
                         [](const auto& info) { return info.param.Name; });

} // namespace Tallow
