/*
 * Plays the town's helpers and amulets through the real windows: introductions, hires for a time
 * or for ever, the roosters a generator makes, and what all this does to a level. Pass moves the
 * clock, and a Kill followed by a new entry shows what was saved. Many tests compare gold or
 * roosters with a count taken earlier, so the place of that count decides what the test covers.
 */
#include "tests/app/workers/WorkersTest.h"
#include "data/town/AmuletsContainer.h"
#include "data/town/SupportBuildingModificationDataGetter.h"
#include "framework/core/DateTimeExtensions.h"
#include "framework/core/RunningStep.h"
#include "match3/session/M3GameDetails.h"
#include "match3/session/awards/Match3AwardsApplyer.h"
#include "tests/driver/LevelDeeds.h"
#include "town/dialogues/ShowDialogueCommand.h"
#include "town/workers/views/WorkerViews.h"

namespace Tallow {

using namespace std::chrono_literals;

TEST_F(WorkersTest, BarnabyIsAGiftForGoodThoughHisIntroductionIsCutShort) {
    Reach(5);
    Enter();
    PlayUpTo<SupportWorkerWindowModel>();
    EXPECT_FALSE(Reads("until your next win"));
    // Taken while his window is open and before the kill, so a price charged on either side of it
    // would show.
    const int gold = Gold();
    Kill();

    Enter();
    PlayThroughTown();
    ExpectPlayable();
    // Only his own lines are compared; whatever others say on this visit may change freely.
    std::erase_if(Said, [](const std::string& line) { return !line.starts_with("barnaby"); });
    EXPECT_EQ(Said, (std::vector<std::string>{"barnaby_appears_1", "barnaby_starts", "barnaby_appears_2"}));
    EXPECT_EQ(Gold(), gold);
    Kill();

    // Thirty days are far beyond the hires of 4 and 8 hours in the other tests, so one for a time
    // would have ended.
    Pass(24h * 30);
    Enter();
    PlayThroughTown();
    EXPECT_TRUE(Said.empty());
    EXPECT_TRUE(WorkerAt(Barnaby).Active());
    const glm::vec3 well = WorkerAt(Barnaby).WorkerView()->Object().Position();
    // He has to get more than 50 units away, towards smaller x, so swaying on the spot isn't
    // enough.
    Await("him to walk", [&] { return WorkerAt(Barnaby).WorkerView()->Object().Position().x < well.x - 50; });
}

TEST_F(WorkersTest, MrsPlumIsFreeForOneLevelAndThenAsksForWork) {
    Reach(12);
    Enter();
    PlayUpTo<SupportWorkerWindowModel>();
    EXPECT_TRUE(Reads("until your next win"));
    PlayThroughTown();
    ExpectPlayable();
    EXPECT_EQ(The<SupportBuildingModificationDataGetter>().Get(BuildingType::PoultryYard).Data, "2");

    // One win uses up the free shift: she is no longer active, and her window comes by itself, now
    // without the words about the next win.
    StartLevelFromTown();
    WinLevel();
    TapThroughWin();
    PlayUpTo<SupportWorkerWindowModel>();
    EXPECT_FALSE(WorkerAt(Plum).Active());
    EXPECT_FALSE(Reads("until your next win"));
    const int gold = Gold();
    Tap("ForTime");
    EXPECT_EQ(Gold(), gold - PriceOf(Plum).TemporalPrice);
    PlayThroughTown();
    EXPECT_TRUE(WorkerAt(Plum).Active());
    EXPECT_FALSE(The<OpenM3Button>().IsClickLocked());
}

TEST_F(WorkersTest, TheTrainersIntroductionEndsWithAFreeRooster) {
    Reach(14);
    Enter();
    PlayUpTo<BonusGeneratorWindowModel>();
    // Both are counted before the window is dealt with, so the one rooster more must come from the
    // rest of the introduction, at no cost.
    const int gold = Gold(), roosters = Roosters();
    PlayThroughTown();
    ExpectPlayable();
    EXPECT_EQ(Roosters(), roosters + 1);
    EXPECT_EQ(Gold(), gold);
    EXPECT_FALSE(Player().workersData.IsWorkerEternal(Trainer.GetId()));
}

TEST_F(WorkersTest, AGeneratorWorksWhileTheGameIsDead) {
    OpenYard();
    const int roosters = Roosters();
    Hire<BonusGeneratorWindowModel>(Trainer, "ForTime");
    Kill();

    // His work takes four hours; the extra second puts the clock past its end and not just on it.
    Pass(4h + 1s);
    ComeBack();
    // The 2000 is what OpenYard gives when no gold is named.
    EXPECT_EQ(Gold(), 2000 - PriceOf(Trainer).TemporalPrice);
    TapInTown("GeneratedBonusByWorkerView");
    EXPECT_FALSE(
        Sees("GeneratedBonusByWorkerView")); // or it would stay in the still picture behind the award
    // Killed straight after the tap: the rooster must be saved by then, and must not lie ready
    // again on the next visit.
    Kill();

    ComeBack();
    EXPECT_EQ(Roosters(), roosters + 1);
    EXPECT_FALSE(Sees("GeneratedBonusByWorkerView"));
    EXPECT_EQ(Player().bonusesData.GetGeneratorsCount(Trainer.ForBuilding), 0) << "it is handed out once";
    EXPECT_FALSE(Player().workersData.Workers().contains(Trainer.GetId()));
}

TEST_F(WorkersTest, AnOrderIsKeptWhenTheLevelsHaveMovedToAnotherBuilding) {
    constexpr int AtTheBarn = 17;
    // The order is written straight into the player's data, with its length in seconds (4 * 3600 =
    // 14400), as if he had been hired before the player reached this level.
    PreparePlayer(AtTheBarn, [](UserDataContainer& player) {
        constexpr int FourHours = 4 * 3600;
        player.workersData.AddWorkerUsed(Trainer.GetId());
        player.workersData.AddTimer(
            {Trainer.GetId(), DateTimeExtensions::ToIntDate(Clock::UtcNow()), FourHours});
    });
    ComeBack();
    const int roosters = Roosters();
    Pass(4h + 1s);
    // Gives the running game a moment to notice that the clock has jumped, before anything is
    // tapped.
    PlayFor(1);
    TapInTown("GeneratedBonusByWorkerView");
    EXPECT_EQ(Roosters(), roosters + 1);
}

TEST_F(WorkersTest, APhoneThatSleepsThroughAGeneratorsFirstWordsAddsNoHours) {
    OpenYard();
    Hire<BonusGeneratorWindowModel>(Trainer, "ForTime");
    PlayFor(1);
    // The hire is a second old, so these four hours should finish it. Had the sleep put off its
    // start, the hours would still lie ahead and the wait of 10 below would run out.
    Pass(4h);
    AwaitShown("GeneratedBonusByWorkerView", 10);
}

TEST_F(WorkersTest, AShiftThatEndsUnderTheBankTakesItsWindowAlong) {
    // Just the price of a hire for a time, so nothing is left when ForEver is tapped and the bank
    // has to open.
    OpenYard(PriceOf(Plum).TemporalPrice);
    Hire<SupportWorkerWindowModel>(Plum, "ForTime");
    AwaitShown("WorkerTimerView");
    TapInTown("WorkerTimerView");
    AwaitWindow<SupportWorkerWindowModel>();
    Tap("ForEver"); // too dear
    // Any other window on top of hers counts as the bank here.
    Await("the bank", [] { return OpenWindows().back() != "SupportWorkerWindowModel"; });
    Pass(8h + 1s);
    Await("her shift to end", [] { return !WorkerAt(Plum).Active(); });
    // Two windows were open, hers beneath the bank; one must be left.
    EXPECT_EQ(OpenWindows().size(), 1u);
}

TEST_F(WorkersTest, APermanentGeneratorBeginsAnewAtEachTap) {
    OpenYard();
    const int roosters = Roosters();
    Hire<BonusGeneratorWindowModel>(Trainer, "ForEver");
    // Nine hours would be enough for two orders of four, yet each round adds one rooster: the next
    // order begins with the tap, and time away doesn't pile up.
    for (int round = 1; round <= 2; ++round) {
        Kill();
        Pass(9h);
        ComeBack();
        TapInTown("GeneratedBonusByWorkerView");
        EXPECT_EQ(Roosters(), roosters + round);
    }
}

TEST_F(WorkersTest, AHireEndsOnTimeUnlessItWasMadePermanent) {
    OpenYard();
    Hire<SupportWorkerWindowModel>(Plum, "ForTime");
    AwaitShown("WorkerTimerView");
    Pass(8h + 1s);
    Await("her shift to end", [] { return !WorkerAt(Plum).Active(); });
    // Declared before the subscription, so it is still there for as long as the callback may write
    // to it.
    bool hasSpoken = false;
    const Subscription lines = EventsBus::Listen<DialogueEvent>([&](const DialogueEvent& event) {
        const auto remarks = WorkerTextsContainer::GetWaitingTexts(Plum.GetKey());
        // An earlier hit is kept when somebody else speaks afterwards.
        hasSpoken |= std::ranges::count(remarks, event.Data.Data, &DialogueData::Data) > 0;
    });
    Await("a remark on her leisure", [&] { return hasSpoken; });
    Kill();

    ComeBack();
    Hire<SupportWorkerWindowModel>(Plum, "ForTime");
    AwaitShown("WorkerTimerView");
    TapInTown("WorkerTimerView");
    AwaitWindow<SupportWorkerWindowModel>();
    EXPECT_FALSE(Sees("ForTime"));
    Tap("ForEver");
    // Longer than the eight hours bought before: if the old timer were still in force, it would
    // have ended her work by now.
    Pass(9h);
    PlayFor(2);
    EXPECT_TRUE(WorkerAt(Plum).Active());
    EXPECT_TRUE(Player().workersData.IsActiveWorker(Plum.GetId()));
    EXPECT_FALSE(Sees("WorkerTimerView"));
}

TEST_F(WorkersTest, TheStartWindowShowsDoubleCoinsWhileTheyArePaid) {
    OpenYard();
    Hire<SupportWorkerWindowModel>(Plum, "ForTime");
    AwaitShown("WorkerTimerView");
    OpenStartWindow();
    EXPECT_TRUE(Sees("Worker/Double"));
    // The shift ends while the game has no focus and the start window is open, so the window has
    // to change from the doubling to the offer by itself.
    LoseFocus();
    Pass(8h + 1s);
    GainFocus();
    Await("her shift to end", [] { return !WorkerAt(Plum).Active(); });
    EXPECT_FALSE(Sees("Worker/Double"));
    EXPECT_TRUE(Sees("Worker/Buy"));
    StartLevelFromTown();
    // Without her 10 stays 10; with her at work it would be 20.
    EXPECT_EQ(The<M3GameDetails>().Modify(10), 10);
}

TEST_F(WorkersTest, ABoughtAmuletActsOnTheBoardAndAWorkerHiredAfterTheWinDoublesIt) {
    OpenYard(2000, 56);
    TapInTown("amulet_poultryyard");
    AwaitWindow<ActivateAmuletWindowModel>();
    Tap("Buy");
    PlayThroughTown();
    // Counted as the step begins, before the advantage has touched the board. If the step never
    // ran, this would stay 0, and since no count is less than that, the test would fail.
    int ropesBefore = 0;
    const Subscription steps = RunningStep::Begins().Subscribe([&](const std::string& step) {
        if (step == "ApplyAdvantage") ropesBefore = Ropes();
    });
    StartLevelFromTown();
    PlayFor(1);
    EXPECT_LT(Ropes(), ropesBefore);

    WinLevel();
    AwaitShown("Support/Hire", 60);
    const int gold = Gold(), coins = The<Match3AwardsApplyer>().Get();
    Tap("Support/Hire");
    AwaitWindow<SupportWorkerWindowModel>();
    Tap("ForTime");
    AwaitShown("TapToCollect");
    EXPECT_EQ(TextOf("Face/Doubled"), std::to_string(2 * coins));
    TapThroughWin();
    // A lower bound, which leaves room for other gold from the win. With 1000 gold, a price of 100
    // and 30 coins won, at least 1000 - 100 + 60 = 960 must be there.
    EXPECT_GE(Gold(), gold - PriceOf(Plum).TemporalPrice + 2 * coins);
    EXPECT_TRUE(Player().workersData.IsActiveWorker(Plum.GetId()));
}

TEST_F(WorkersTest, HelpersFromTheTownComeAlongToEachTry) {
    // The amulet is owned in one round and lent in the other, each in its own data folder, so the
    // first can't help the second.
    for (bool isAmuletLent : {false, true}) {
        UseDataFolder(isAmuletLent ? "first borrower" : "first owner");
        OpenYard();
        Hire<SupportWorkerWindowModel>(Plum, "ForTime");
        if (isAmuletLent)
            The<FreeAmuletsContentContainer>().Data.push_back(BuildingType::PoultryYard);
        else
            The<AmuletsContainer>().OnAmuletActivated(BuildingType::PoultryYard);
        PlayThroughTown();
        StartLevelFromTown();
        for (const char* attempt : {"from the town", "again"}) {
            EXPECT_EQ(The<M3GameDetails>().Modify(10), 20) << attempt;
            EXPECT_TRUE(Board().log.WithAdvantage) << attempt;
            // The second try is only looked at, not lost again. One side has to be a string,
            // because two plain character pointers would be compared by address.
            if (attempt == std::string("again")) break;
            LoseLevel();
            Tap("PurchaseMovesWindow/Leave");
            LevelDeeds::PlayAgain(*this);
        }
    }
}

TEST_F(WorkersTest, ThePumpkinIsAGiftAndThePeacockALoan) {
    for (const auto& [level, building] :
         {std::pair(7, BuildingType::Gardenbed), std::pair(15, BuildingType::PoultryYard)}) {
        Reach(level);
        Enter();
        PlayUpTo<ActivateAmuletWindowModel>();
        const int gold = Gold();
        PlayThroughTown();
        ExpectPlayable();
        EXPECT_EQ(Gold(), gold);
        EXPECT_EQ(The<AmuletsContainer>().GetState(building), SupportState::Activated);
        // This is what tells the two apart: both are awake and cost nothing, but only the pumpkin
        // of level 7 belongs to the player.
        EXPECT_EQ(The<AmuletsContainer>().IsBought(building), level == 7);
        Kill();
    }
}

TEST_F(WorkersTest, ThePumpkinWakesForWhoTapsItUnlessHeIsDecorating) {
    OpenYard();
    auto& decorations = The<DecorationController>();
    // While these tooltips are shown, a tap on the pumpkin must open no window; the same tap does
    // so once they are hidden.
    decorations.ShowDecorationTooltips(true);
    TapInTown("amulet_gardenbed");
    EXPECT_THAT(OpenWindows(), testing::IsEmpty());
    decorations.HideDecorationTooltips(true);

    TapInTown("amulet_gardenbed");
    AwaitWindow<ActivateAmuletWindowModel>();
    Tap("Buy");
    AwaitShown("amulet_gardenbed/Awake", 20);
}

TEST_F(WorkersTest, ABoughtAmuletOutlivesAKillDuringItsShow) {
    OpenYard();
    TapInTown("amulet_poultryyard");
    AwaitWindow<ActivateAmuletWindowModel>();
    Tap("Buy");
    PlayFor(1);
    Kill();

    ComeBack();
    // Of the 2000 from OpenYard, 300 went for the amulet; a second payment after the kill would
    // show here.
    EXPECT_EQ(Gold(), 1700);
    EXPECT_TRUE(Sees("amulet_poultryyard/Awake"));
    EXPECT_EQ(The<AmuletsContainer>().GetState(BuildingType::PoultryYard), SupportState::Activated);
}

} // namespace Tallow
