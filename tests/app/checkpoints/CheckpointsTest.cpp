/*
 * Tests the checkpoints with which testers of a debug build jump between levels, in the town and
 * in the kitchen of the cooking event. A test brings a player to some state, loads, moves or
 * resets through the window or the synchronizer, and compares what the player has before and
 * after. In the town such a jump leads back to the Welcome scene, so the tests wait for it and
 * enter again before they look. Several tests also kill the game, to show that the state was saved
 * and not only held in memory.
 */
#include "data/resources/PlayerProfile.h"
#include "data/town/BuildingsContainer.h"
#include "data/town/WorkersContainer.h"
#include "devtools/checkpoints/CookingEventCheckpointSynchronizer.h"
#include "devtools/checkpoints/MapCheckpointSynchronizer.h"
#include "framework/core/DebugBuild.h"
#include "framework/timers/TimerManager.h"
#include "tests/app/analytics/AnalyticsLines.h"
#include "tests/app/server/ServerTest.h"
#include "tests/driver/KitchenDeeds.h"

namespace Tallow {
namespace {

using testing::ElementsAre;
using testing::SizeIs;
using testing::StartsWith;

// The debug flag is static and would outlive the test, so the constructor raises it and the
// destructor takes it back. A test for ordinary players lowers it itself before the game starts.
struct CheckpointsTest : ServerTest {
    CheckpointsTest() {
        DebugBuild::Set(true);
        Complaints.Allow("Start Waiting"); // testers may have a bad network
    }
    ~CheckpointsTest() override { DebugBuild::Set(false); }

    void EnterTownThroughWelcome() {
        BootIntoTown();
        PlayThroughTown();
    }
    void OpenCheckpoints() {
        Tap("CheckpointsButton");
        AwaitWindow<CheckpointsWindowModel>();
    }
    std::vector<std::string> Titles() {
        std::vector<std::string> titles;
        // Titles come from the synchronizer and not from the window, so they can be read with no
        // window open. The town and the kitchen each have their own synchronizer behind this
        // interface, and the list is that of the place the game is in.
        for (const Checkpoint& one : The<ICheckpointSynchronizer>().Checkpoints())
            titles.push_back(one.Info.Title);
        return titles;
    }
    void AwaitNewStart() {
        AwaitScene(SceneType::Welcome);
        EnterTownThroughWelcome();
    }

    /// What the town and the player have.
    static std::string Standing() {
        // Everything goes into one text, so a single comparison covers level, gold, stock and
        // buildings, and a failure prints both sides. None and Kitchen are left out of the
        // buildings.
        std::string text = Format("Level {0}, gold {1}, stock {2};", Player().playerData.GetLevel(), Gold(),
                                  Player().bonusesData.ToJson());
        for (BuildingType building : EnumValues<BuildingType>())
            if (building != BuildingType::None && building != BuildingType::Kitchen)
                text += Format(" {0} {1}", EnumName(building),
                               The<BuildingsContainer>().GetBuildingLevel(building));
        return text;
    }
};

} // namespace

TEST_F(CheckpointsTest, AnEarlierLevelComesBackWithItsGoldStockAndTown) {
    PreparePlayer(12);
    EnterTownThroughWelcome();
    OpenCheckpoints();
    EXPECT_THAT(Titles(), ElementsAre(StartsWith("12 - ")));
    CloseWindow();
    const std::string atTwelve = Standing();

    // Two wins lead from level 12 to 14 and change gold and town, so there is something to come
    // back from.
    for (int win = 0; win < 2; ++win) {
        StartLevelFromTown();
        WinLevel();
        TapThroughWin();
        PlayThroughTown();
    }
    EXPECT_EQ(Player().playerData.GetLevel(), 14);
    EXPECT_NE(Standing(), atTwelve);

    OpenCheckpoints();
    EXPECT_THAT(Titles(), SizeIs(2));
    // The first title is the oldest checkpoint, the one of level 12, as the comparison with
    // atTwelve confirms.
    TapText(Titles()[0]);
    AwaitNewStart();
    EXPECT_EQ(Standing(), atTwelve);
    EXPECT_EQ(GoldInCloud(), Gold());
    // Until here the restored state could live in memory alone; after a kill it has to come from
    // the save.
    Kill();
    EnterTownThroughWelcome();
    EXPECT_EQ(Standing(), atTwelve);
}

TEST_F(CheckpointsTest, AMoveBringsThatLevelsTownAndAResetTheFirst) {
    PreparePlayer(3);
    EnterTownThroughWelcome();
    Complaints.Expect("There is no level 0");
    The<ICheckpointSynchronizer>().MoveToLevel(0);
    OpenCheckpoints();
    Complaints.Expect("Can't move to that level");
    // No level has been typed yet, so this tap is refused and the window stays open for the next
    // try.
    Tap("CheckpointsWindow/Move");
    Type("CheckpointsWindow/Level", "19");
    Tap("CheckpointsWindow/Move");
    AwaitNewStart();
    EXPECT_EQ(Player().playerData.GetLevel(), 19);
    for (const char* decoration : {"gardenbed_decoration_1", "poultryyard_decoration_1"})
        EXPECT_TRUE(Scenes::FindNamed(decoration)) << decoration;
    const auto stateOf = [](BuildingType building, WorkerType type) {
        return The<WorkersContainer>().GetWorkerState({building, type});
    };
    // The two supports differ on purpose: at level 19 the garden bed's is already at work while
    // the poultry yard's is merely opened.
    EXPECT_EQ(stateOf(BuildingType::Gardenbed, WorkerType::Support), SupportState::Activated);
    EXPECT_EQ(stateOf(BuildingType::PoultryYard, WorkerType::Support), SupportState::Opened);
    EXPECT_EQ(stateOf(BuildingType::PoultryYard, WorkerType::BonusGenerator), SupportState::Opened);

    OpenCheckpoints();
    Tap("CheckpointsWindow/Reset");
    AwaitScene(SceneType::Welcome);
    // AwaitNewStart would also play through the town. Here the first level is checked as soon as
    // the town is booted.
    BootIntoTown();
    EXPECT_EQ(Player().playerData.GetLevel(), 1);
    EXPECT_THAT(Titles(), ElementsAre(StartsWith("1 - ")));
    Kill();
    BootIntoTown();
    EXPECT_EQ(Player().playerData.GetLevel(), 1);
}

TEST_F(CheckpointsTest, RoundsInOneProcessDoubleNothing) {
    PreparePlayer(12);
    EnterTownThroughWelcome();
    // A copy, so the same start can be loaded in each round whatever becomes of the list.
    const Checkpoint start = The<ICheckpointSynchronizer>().Checkpoints()[0];
    // Measures five seconds of the running game. Events and requests are differences, since their
    // totals keep growing over the rounds, while ticks are counted from 0. If a restart left an
    // old listener or timer behind, the numbers would rise and the text would no longer equal the
    // first.
    const auto pulse = [&] {
        int ticks = 0;
        const Subscription counting = The<TimerManager>().OnSecondTick.Subscribe([&] { ++ticks; });
        const size_t events = AnalyticsLines("product").size();
        const int requests = Sandbox().CountOf("");
        The<PlayerProfile>().SpendLive();
        LoseFocus();
        GainFocus();
        PlayFor(5);
        return Format("ticks {0}, events {1}, requests {2}, lives {3}", ticks,
                      AnalyticsLines("product").size() - events, Sandbox().CountOf("") - requests,
                      The<PlayerProfile>().Lives());
    };
    const std::string first = pulse();
    for (int round = 0; round < 3; ++round) {
        The<ICheckpointSynchronizer>().LoadCheckpoint(start);
        AwaitNewStart();
        EXPECT_EQ(pulse(), first);
    }
}

TEST_F(CheckpointsTest, DamageCostsTheListAndNeverThePlayer) {
    PreparePlayer(5);
    // The file is spoiled before the game boots, so the damage is met at loading. The old list is
    // lost, but the present level still gets its checkpoint.
    Files::Write(SavesPathIniter::GetPath("MapCheckpointsKey"), "damaged");
    EnterTownThroughWelcome();
    Complaints.Expect("OnInjected");
    EXPECT_THAT(Titles(), SizeIs(1));

    const std::string before = Standing();
    Complaints.Expect("The checkpoint damaged");
    // Four kinds of damage: no text, an object without content, a brace that isn't closed, and
    // valid JSON with a number under playerData.
    for (const char* snapshot : {"", "{}", "{", R"({"playerData": 5})"})
        The<ICheckpointSynchronizer>().LoadCheckpoint({{5, "damaged"}, snapshot});
    // A wrongly begun restart would need some frames to show, hence the wait before the town is
    // found free and unchanged.
    PlayFor(3);
    EXPECT_TRUE(IsTownFree());
    EXPECT_EQ(Standing(), before);
}

TEST_F(CheckpointsTest, TheKitchensPanelLeadsToAnyOfItsSteps) {
    KitchenDeeds::PrepareEvent(*this);
    EnterTown();
    PlayThroughTown();
    KitchenDeeds::EnterKitchen(*this);
    EXPECT_EQ(TextOf("DebugView/Restart"), "Restart event 7\n1-10");
    EXPECT_EQ(TextOf("DebugView/Levels"), "Levels\ncur:1");

    Complaints.Expect("Level 11 does not exist in the current cooking event!");
    // The event has ten steps, so 11 is the first number past its end.
    The<ICheckpointSynchronizer>().MoveToLevel(11);
    const auto awaitStep = [&](int step) {
        Await("the table", [&] { return Sees(Format("Cup{0}/Border", step)); });
        PlayFor(5); // the teapot fills the cup before
        EXPECT_EQ(TextOf("DebugView/Levels"), Format("Levels\ncur:{0}", step));
    };
    Tap("DebugView/Levels");
    AwaitWindow<CheckpointsWindowModel>();
    Type("CheckpointsWindow/Level", "10");
    Tap("CheckpointsWindow/Move");
    awaitStep(10);
    Tap("DebugView/Levels");
    AwaitWindow<CheckpointsWindowModel>();
    TapText(Titles()[0]);
    awaitStep(1);
    Tap("DebugView/Restart");
    // The cup of step 1 was already there before Restart, so the size of the list below is what
    // tells that the event began anew: one checkpoint is left.
    awaitStep(1);
    EXPECT_THAT(Titles(), SizeIs(1));
}

TEST_F(CheckpointsTest, ATesterChoosesTheKitchensEvent) {
    KitchenDeeds::PrepareEvent(*this);
    EnterTown();
    PlayThroughTown();
    ServerConfig config = The<ServerConfigProvider>().ServerConfig();
    config.data->cookingEvent->events[8].levels = {2, 2, 2, 2, 2, 2, 2, 2, 2, 5}; // long ago
    The<ServerConfigProvider>().SetConfig(config);
    KitchenDeeds::EnterKitchenAt(*this, 4, false);

    // The synchronizer is asked for at each call instead of being kept, so no old pointer is used
    // after a change of event. The cast throws if the game isn't in the kitchen.
    const auto kitchen = [] {
        return &dynamic_cast<CookingEventCheckpointSynchronizer&>(The<ICheckpointSynchronizer>());
    };
    kitchen()->NextEvent();
    AwaitShown("Cup1/Border");
    PlayFor(3);
    EXPECT_EQ(TextOf("DebugView/Restart"), "Restart event 8\n2-5");
    kitchen()->SetCurrentEvent();
    Await("the event of today", [&] { return Reads("Restart event 7"); });
    PlayFor(3);
    Complaints.Expect("Already set!");
    // The event of today is already chosen, so a second call only complains.
    kitchen()->SetCurrentEvent();

    Tap("ExitButton");
    PlayThroughTown();
    // Step 6 makes the reset visible: it has to bring the event back to 1 without touching the
    // player's own level.
    Player().playerData.SetProperty(GamePropertyNames::CookingEventLevel, 6);
    dynamic_cast<MapCheckpointSynchronizer&>(The<ICheckpointSynchronizer>()).ResetCookingEvent();
    AwaitNewStart();
    EXPECT_EQ(The<Match3EventProgression>().GetLastLevel(), 1);
    EXPECT_EQ(Player().playerData.GetLevel(), KitchenDeeds::MinLevel);
}

TEST_F(CheckpointsTest, APlayerHasNoneOfIt) {
    // Undoes what the constructor did, and does so before the game starts, because the buttons and
    // the saves are decided on from then on.
    DebugBuild::Set(false);
    KitchenDeeds::PrepareEvent(*this);
    EnterTown();
    PlayThroughTown();
    EXPECT_FALSE(Sees("CheckpointsButton"));
    KitchenDeeds::EnterKitchen(*this);
    PlayFor(1);
    EXPECT_FALSE(Sees("DebugView"));
    // Not only the buttons are missing: no folder for checkpoints may appear on the player's disk
    // either.
    EXPECT_FALSE(std::filesystem::exists(SavesPathIniter::RootPath()));
}

} // namespace Tallow
