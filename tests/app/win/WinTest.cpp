/*
 * Plays won levels from the start to the town and checks what is paid, what the screens read and
 * which level comes next. Begin gives each run a player of its own, starts the level and takes the
 * baselines; the tests then wait for named steps of the win, tap, and measure gold against those
 * baselines with Paid. Listeners on the event bus fill Trails and MovesLeft while the level runs,
 * so both mean something only after Begin, and MovesLeft only once the level has finished. The
 * later tests put a worker in place, whose modificator changes the coins, and check the offers he
 * makes.
 */
#include "data/config/DataHolder.h"
#include "data/resources/IMapProgression.h"
#include "data/town/SupportBuildingModificationDataGetter.h"
#include "framework/events/EventsBus.h"
#include "match3/session/LevelEvents.h"
#include "match3/session/M3GameDetails.h"
#include "match3/session/awards/Match3AwardsApplyer.h"
#include "platform/core/Clock.h"
#include "tests/app/PlayTest.h"
#include "tests/driver/QuickWin.h"

namespace Tallow {
namespace {

using testing::AllOf;
using testing::Ge;
using testing::Le;

struct WinTest : PlayTest {
    /// Both bring the town nothing, and so pay extra coins.
    static constexpr int Plain = 30, WithPresent = 20;
    // Base is what the coin counter reads before a blast has added to it; PresentGold is the gold
    // inside the present, paid on top of the coins.
    static constexpr int Base = 20, PresentGold = 100;

    int GoldBefore = 0, Extra = 0, MovesLeft = 0, Trails = 0;
    std::vector<Subscription> Listening;

    // Can be called again within one test, as the loops below do. The old subscriptions go first,
    // or a coin would be counted once for each earlier call, and the growing number in the
    // folder's name keeps one run from reading what another has saved.
    void Begin(int level) {
        Listening.clear();
        UseDataFolder(Format("player {0}", ++_players));
        PreparePlayer(level);
        UseLevel(QuickWin::Map, level);
        // Set before Start, so that each run plays from the same seed.
        AppModel::Seed = 7;
        Start(level);
        // Both are read after Start, so nothing that happens to the gold before the level counts
        // as pay. Extra is kept because it reaches the purse together with the coins, and Paid has
        // to take it out again.
        GoldBefore = Gold();
        Extra = Award().ExtraCoinsAward();
        Trails = 0;
        Listening.push_back(EventsBus::Listen<SlotToCoin>([this] { ++Trails; }));
        Listening.push_back(EventsBus::Listen<LevelFinishedEvent>(
            [this](const LevelFinishedEvent& e) { MovesLeft = e.MovesLeft; }));
    }
    static int Level() { return Player().playerData.GetLevel(); }
    static Match3AwardsApplyer& Award() { return The<Match3AwardsApplyer>(); }
    /// Without the extra coins.
    int Paid() const { return Gold() - GoldBefore - Extra; }

    /// Taps the final blast away, and gives the level's coins.
    int WinAndSkip() {
        // The tap has to wait for ClearSpecials, and the coins are read only at CountCoins, when
        // the skip has been settled. The result leaves out Extra, so it compares directly with
        // Paid.
        WinLevel();
        AwaitStep("ClearSpecials");
        TapTheSky();
        AwaitStep("CountCoins");
        return Award().Get();
    }

private:
    int _players = 0;
};

// Nothing is tapped until the coins are ready to collect, so each blast sends its coin in view and
// the sum can be checked as Base plus the trails counted.
TEST_F(WinTest, AWatchedWinPaysEveryBlastAndCountsItUp) {
    Begin(Plain);
    WinLevel();
    AwaitStep("ClearSpecials");
    EXPECT_EQ(TextOf("CoinGoal/Count"), std::to_string(Base));
    EXPECT_TRUE(Reads("Tap to skip"));

    AwaitStep("Praise", 60);
    // Trails is read only now that the blasts are over. With 12 trails the counter has to read 20
    // + 12 = 32.
    const int coins = Base + Trails;
    // At least one coin for each move left; blasts can bring more, so this is no equality.
    EXPECT_GE(Trails, MovesLeft);
    EXPECT_EQ(TextOf("CoinGoal/Count"), std::to_string(coins));
    AwaitStep("CountCoins");
    // Stops in the middle of the count, where the number has left 0 but is not yet past Base.
    PlayFor(0.8);
    EXPECT_THAT(ParseInt(TextOf("Face/Count")), AllOf(Ge(1), Le(Base)));
    AwaitShown("TapToCollect");
    EXPECT_EQ(TextOf("Face/Count"), std::to_string(coins));
    // The coins are on show, but the purse changes only after the tap.
    EXPECT_EQ(Gold(), GoldBefore);

    TapTheSky();
    AwaitStep("HideRewardUi");
    EXPECT_THAT(Extra, AllOf(Ge(5), Le(10)));
    EXPECT_EQ(TextOf("Purse/Label"), std::to_string(GoldBefore + coins + Extra));
    AwaitScene(SceneType::Map);
    EXPECT_EQ(Paid(), coins);
    EXPECT_EQ(Level(), Plain + 1);
}

// The pay after a skip is made of Base, the coins already seen, one for each move left and the
// bonus of the blasts still to come. Skipped at ClearSpecials with 10 moves left, that is 20 + 0 +
// 10 + 5 = 35.
TEST_F(WinTest, WhatIsSkippedIsPaidUnseen) {
    // Nothing is left to chance, or it would hide a coin too few.
    UseAsset("Data/DataPacks/config/common/awards.json",
             R"({"MinCount": 20, "MaxCount": 20, "ExplosionToGoldRatio": 1, "ExploMinCount": 2,
                 "ExploMaxCount": 2, "BlastMinCount": 3, "BlastMaxCount": 3})");
    // The bonus still owed when the phase begins: 2 for the specials already on the board and 3
    // for the new ones. Past ClearSpecials the 2 are no longer owed, since those coins are among
    // the trails.
    const std::tuple<const char*, int> phases[] = {
        {"ClearSpecials", 2 + 3}, {"MovesToSpecials", 3}, {"BlastNewSpecials", 3}};
    for (const auto& [phase, bonus] : phases) {
        SCOPED_TRACE(phase);
        Begin(Plain);
        AwaitBoard();
        // Six petards with no cell named. They give ClearSpecials something to blast, so that the
        // later phases begin with trails behind them.
        const std::vector<std::pair<SlotType, std::optional<Index2D>>> specials(6, {SlotType::Petard, {}});
        Session().SendCommand(QuillEngine::Requests::SetBoostersCommand{specials, {}});
        PlayFor(1);
        WinLevel();
        AwaitStep(phase);
        // Taken before the wait for a blast's coin: that coin belongs to the moves left or the
        // bonus, which the sum below adds in full, so counting it here too would expect it twice.
        const int trailsBefore = Trails;
        if (phase == std::string("BlastNewSpecials"))
            Await("a blast's coin", [&] { return Trails > trailsBefore; });
        TapThroughWin();
        EXPECT_EQ(Paid(), Base + trailsBefore + MovesLeft + bonus);
        EXPECT_EQ(trailsBefore > 0, phase != std::string("ClearSpecials"));
    }
}

// The skip works out a sum of its own, and it must not fall below what the counter has already
// shown.
TEST_F(WinTest, ASkipTakesBackNoCoinThatWasSeen) {
    Begin(Plain);
    WinLevel();
    AwaitStep("BlastNewSpecials");
    // Runs MovesLeft + 3 times, so 10 moves left give 13 more coins on the counter.
    for (int extra = -3; extra < MovesLeft; ++extra) EventsBus::Publish(SlotToCoin{}); // cascades make more
    const int seen = ParseInt(TextOf("CoinGoal/Count"));
    TapThroughWin();
    EXPECT_GE(Paid(), seen);
}

TEST_F(WinTest, ATappingPlayerIsHomeInAboutTenSeconds) {
    Begin(Plain);
    WinLevel();
    AwaitStep("EndScreen");
    // The clock starts at the end screen, so the time to play and win the level is not part of the
    // limit.
    const double won = Clock::Time();
    TapThroughWin();
    EXPECT_LT(Clock::Time() - won, 11);
}

TEST_F(WinTest, APresentComesOnTopAndWaitsForItsTaps) {
    Begin(WithPresent);
    const int coins = WinAndSkip();
    AwaitShown("TapToCollect");
    TapTheSky();
    AwaitShown("TapToOpen");
    // The present must not open by itself. The coins have been tapped away by now, yet nothing is
    // in the purse until the present is done with too.
    PlayFor(5);
    EXPECT_EQ(Paid(), 0);
    TapTheSky();
    AwaitShown("TapToTake");
    EXPECT_EQ(Find("Present/Items").Children().size(), 2);
    EXPECT_TRUE(Reads(std::to_string(PresentGold)));
    TapThroughWin();
    EXPECT_EQ(Paid(), coins + PresentGold);
}

TEST_F(WinTest, AStepOfABuildingPaysNoExtraCoins) {
    Begin(15);
    const int coins = WinAndSkip();
    AwaitShown("TapToCollect");
    PlayFor(0.5);
    EXPECT_TRUE(Reads("Step 2 of 3"));
    TapThroughWin();
    // Compares the whole gain and not Paid, which would take Extra off and so hide extra coins
    // paid by mistake.
    EXPECT_EQ(Gold() - GoldBefore, coins);
}

// Runs the same win once for each step name, with that step broken, and expects the same pay and
// the same next level whichever it was.
struct BrokenWinTest : WinTest, testing::WithParamInterface<const char*> {};

TEST_P(BrokenWinTest, IsPaidOnceAndEndsInTheTown) {
    Begin(WithPresent);
    // Has to come before the win, which runs into the broken step.
    BreakStep(GetParam());
    WinLevel();
    TapThroughWin();
    // What remains is the bonus of the blasts, 4 to 6 coins. With 10 moves left the whole pay is
    // 100 + 20 + 10 and the bonus, so 134 to 136; a second payment would fall far outside.
    EXPECT_THAT(Paid() - PresentGold - Base - MovesLeft, AllOf(Ge(4), Le(6)));
    EXPECT_EQ(Level(), WithPresent + 1);
    EXPECT_EQ(The<IMapProgression>().GetCurrentLevel(), WithPresent + 1);
}

// The last argument names each case after its step. GoogleTest wants such names unique and free of
// spaces and punctuation.
INSTANTIATE_TEST_SUITE_P(EachStep, BrokenWinTest,
                         testing::Values("ClearTheStage", "EndScreen", "Medal", "FinalBlast", "Statistics",
                                         "AwardScreen", "Praise", "CountCoins", "OfferWorker", "CollectCoins",
                                         "GivePresent"),
                         [](const auto& step) { return std::string(step.param); });

// Quits once while the coins are counted and once with the coins collected but the present
// unopened. Both times the reopened town must hold the full pay, present included, and the next
// level.
TEST_F(WinTest, AGameClosedOnTheAwardScreenKeepsTheWin) {
    for (const bool hasCollected : {false, true}) {
        SCOPED_TRACE(hasCollected);
        Begin(WithPresent);
        const int coins = WinAndSkip();
        if (hasCollected) {
            AwaitShown("TapToCollect");
            TapTheSky();
            AwaitShown("TapToOpen");
        }
        Quit();
        OpenTown();
        EXPECT_EQ(Paid(), coins + PresentGold);
        EXPECT_EQ(Level(), WithPresent + 1);
    }
}

TEST_F(WinTest, AWorkerDoublesTheCoins) {
    Begin(Plain);
    const BuildingType building = AppModel::ObjectsType;
    const auto modificator = [&] { return The<AwardsModificatorFactory>().Build(building); };
    EXPECT_EQ(modificator()->Modify(31), 31);
    QuickWin::AddWorker(building);
    // A worker who is there but not hired changes nothing: 31 stays 31.
    EXPECT_EQ(modificator()->Modify(31), 31);
    QuickWin::HireWorker(building);
    // Begin started the level before the hire, so the running game is handed the new modificator
    // here.
    The<M3GameDetails>().Init(building, LevelType::Default, modificator());

    const int coins = WinAndSkip();
    AwaitShown("TapToCollect");
    EXPECT_EQ(TextOf("Face/Doubled"), std::to_string(2 * coins));
    EXPECT_TRUE(Sees("Face/Badge"));
    TapThroughWin();
    EXPECT_EQ(Paid(), 2 * coins);
}

TEST_F(WinTest, AModificatorThatCantBeReadChangesNothing) {
    Begin(Plain);
    QuickWin::AddWorker(AppModel::ObjectsType);
    QuickWin::HireWorker(AppModel::ObjectsType);
    const auto support = The<BuildingsContainer>().GetSupportBuildingDataForBuilding(AppModel::ObjectsType);
    using enum AwardsModificatorType;
    // 31 + 10 is 41, and 31 times 1.5 is 46.5, which becomes 46. A word for a number and an empty
    // list both leave the 31 as it was.
    const std::pair<std::vector<AwardsModificatorData>, int> cases[] = {
        {{{Summ, "10"}}, 41}, {{{Multiply, "1.5"}}, 46}, {{{Multiply, "twice"}}, 31}, {{}, 31}};
    for (const auto& [entries, expected] : cases) {
        SupportBuildingsModificatorsConfig config;
        config[EnumName(support->Type)] = entries;
        support->Level = 0;
        DataHolder::Instance().SetData(config);
        // The unchanged 31 also marks the cases that must complain, so a new case that rightly
        // ends at 31 without a complaint would need another mark.
        if (expected == 31) Complaints.Expect("No awards modificator");
        EXPECT_EQ(The<AwardsModificatorFactory>().Build(AppModel::ObjectsType)->Modify(31), expected);
    }
}

TEST_F(WinTest, AnIdleWorkerOffersHimselfNowAndThen) {
    // Seconds since the last offer, wins skipped since, and whether he offers himself. Both must
    // be enough: 1000 seconds with one skip are not, nor 600 with two, but 900 with two are. The
    // -1 stores a time of 0, as if he had never asked.
    const std::tuple<int, int, bool> cases[] = {
        {-1, 0, true}, {1000, 1, false}, {600, 2, false}, {900, 2, true}};
    for (const auto& [secondsAgo, skipped, isOffered] : cases) {
        SCOPED_TRACE(secondsAgo);
        Begin(Plain);
        QuickWin::AddWorker(AppModel::ObjectsType);
        GeneralData& general = Player().generalData;
        general.SetForceSupportTime(secondsAgo < 0 ? 0 : ServerTime::ToUnixTimeSeconds() - secondsAgo);
        general.SetCountSkipForceSupport(skipped);
        WinAndSkip();
        AwaitStep("OfferWorker");
        PlayFor(0.5);
        EXPECT_EQ(Sees("Support/Hire"), isOffered);
        // An offer sets the count back to 0, and a win without one adds 1.
        EXPECT_EQ(general.CountSkipForceSupport(), isOffered ? 0 : skipped + 1);
    }
}

TEST_F(WinTest, AWorkerOffersNoShiftWhenTheLevelsMoveOn) {
    Begin(35);
    QuickWin::AddWorker(AppModel::ObjectsType);
    WinAndSkip();
    AwaitStep("OfferWorker");
    // Gives an offer the time to appear, so that its absence means something.
    PlayFor(0.5);
    EXPECT_FALSE(Sees("Support/Hire"));
}

TEST_F(WinTest, AWorkerHiredOnTheAwardScreenDoublesAtOnce) {
    Begin(Plain);
    QuickWin::AddWorker(AppModel::ObjectsType);
    const int coins = WinAndSkip();
    AwaitShown("Support/Hire");
    // Hired behind the window's back, before the tap opens it. The award screen has to notice when
    // the window closes.
    QuickWin::HireWorker(AppModel::ObjectsType);
    Tap("Support/Hire");
    AwaitWindow<SupportWorkerWindowModel>();
    CloseWindow();
    AwaitShown("TapToCollect");
    // Paid() + Extra is the bare gain in gold: the single coins are in the purse by now, but
    // neither the doubling nor the extra coins.
    EXPECT_EQ(Paid() + Extra, coins);
    TapTheSky();
    AwaitStep("HideRewardUi");
    EXPECT_EQ(TextOf("Purse/Label"), std::to_string(GoldBefore + 2 * coins + Extra));
    // The doubled sum has to be in the saved data, not just on the label.
    Kill();
    OpenTown();
    EXPECT_EQ(Paid(), 2 * coins);
}

} // namespace
} // namespace Tallow
