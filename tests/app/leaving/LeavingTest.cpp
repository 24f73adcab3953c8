/*
 * Checks what a player pays, keeps or loses when he fails, buys moves, gives up or closes the game
 * in a level, and what he sees when one starts. Begin prepares the player, his gold and a level
 * with known goals, and each test calls it first. A try becomes due with its first move: that is
 * when the life is taken and the attempt counted, and a win gives the life back. Tests then follow
 * the windows in order, from the exit or the purchase of moves to the offer of another try, and
 * compare lives, gold, attempts and analytics.
 */
#include "data/resources/LivesUpdater.h"
#include "data/resources/PlayerProfile.h"
#include "framework/core/ServerTime.h"
#include "framework/events/EventsBus.h"
#include "match3/session/GameAchievementsLogger.h"
#include "match3/session/Match3Initer.h"
#include "match3/session/hud/SettingsPanel.h"
#include "tests/app/PlayTest.h"
#include "tests/app/analytics/AnalyticsLines.h"
#include "tests/driver/LevelDeeds.h"
#include "toolkit/GameplaySettings.h"
#include "town/achievements/progress/AchievementsProgressContainer.h"

namespace Tallow {
namespace {

using namespace LevelDeeds;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::StartsWith;

struct LeavingTest : PlayTest {
    void Begin(int gold = 1000) {
        PreparePlayer(PlainLevel);
        UseLevel(LongLevel, PlainLevel);
        Start(PlainLevel);
        Profile().SetGold(gold);
        The<LivesUpdater>().Init(); // as the town has done before any level
    }
    static PlayerProfile& Profile() { return The<PlayerProfile>(); }
    static int Attempts() { return The<Match3ProgressionWrapper>().GetLastLevelAttempts(); }
    int MovesLeft() { return Board().contexts.game.moves(); }
    int CountOf(SlotType type) {
        int count = 0;
        // Some places on the field have no view, so the pointer is tested before its type is read.
        for (const auto& view : Session().GameField().SlotViews()) count += view && view->Type() == type;
        return count;
    }
    // Lets the goals in a window be compared with those of the level's own panel, number by number
    // and in the same order.
    static std::vector<int> GoalsIn(SceneObject& object) {
        std::vector<int> counts;
        for (GoalInfoView* goal : object.GetAllInChildren<GoalInfoView>()) counts.push_back(goal->Count());
        return counts;
    }
    SceneObject& Lose() {
        LoseLevel();
        return AwaitWindow<PurchaseMovesWindowModel>();
    }
};

TEST_F(LeavingTest, BoughtMovesClimbTheLadderAndCostOneLifeInAll) {
    Begin();
    int gold = Profile().Gold();
    // Each row holds the price, the chip and how many of it the board gains. The price climbs from
    // 90 to 140 and 190, and the fourth purchase begins again at 90.
    for (auto [price, chip, chips] : {std::tuple(90, SlotType::Bomb, 0),
                                      {140, SlotType::Bomb, 1},
                                      {190, SlotType::Dynamite, 2},
                                      {90, SlotType::Bomb, 0}}) {
        SceneObject& window = Lose();
        EXPECT_EQ(TextOf("GoOn/Price"), std::to_string(price));
        EXPECT_EQ(GoalsIn(window), GoalsIn(The<GoalsView>().Object()));
        // Counted before the purchase, as such chips may already lie on the board and only the
        // increase belongs to it.
        int before = CountOf(chip);
        Tap("GoOn");
        AwaitNoWindow();
        AwaitBoard();
        // The expected gold is lowered inside the check itself: from 1000 to 910, 770, 580 and
        // 490.
        EXPECT_EQ(Profile().Gold(), gold -= price);
        EXPECT_EQ(MovesLeft(), 5);
        EXPECT_EQ(The<GoalsView>().Moves().CurrentValue(), 5);
        EXPECT_EQ(CountOf(chip), before + chips);
    }
    SetBonusStock(BonusType::Hammer, 1);
    EXPECT_THAT(ChooseBonus(BonusType::Hammer), testing::Not(IsEmpty()));
    EXPECT_THAT(AnalyticsLines("product"), Contains("Get Steps level=19 step_info=3 amount_spent=190"));

    Kill();
    Start(PlainLevel);
    // After the restart the gold is still 490, and the four purchases together count as one try
    // and one life.
    EXPECT_EQ(Profile().Gold(), gold);
    EXPECT_EQ(Profile().Lives(), 4);
    EXPECT_EQ(Attempts(), 1);
}

TEST_F(LeavingTest, WithoutGoldNothingIsBought) {
    // One coin less than the first price, so GoOn leads to the bank, and from there back to the
    // same offer.
    Begin(89);
    Lose();
    Tap("GoOn");
    AwaitWindow<BankWindowModel>();
    CloseWindow();
    AwaitWindow<PurchaseMovesWindowModel>();
    EXPECT_EQ(Profile().Gold(), 89);
    EXPECT_EQ(MovesLeft(), 0);
}

TEST_F(LeavingTest, LoseLeavePlayAgainExitAndComeHome) {
    Begin();
    Lose();
    Tap("GoOn");
    AwaitNoWindow();
    Lose();
    Tap("Leave");
    AwaitWindow<StartGameWindowModel>();
    EXPECT_THAT(OpenWindows(), ElementsAre("StartGameWindowModel"));
    EXPECT_TRUE(Session().GameField().IsLocked()) << "it would take a move once the window has closed";
    PlayAgain(*this);

    Lose();
    EXPECT_EQ(TextOf("GoOn/Price"), "90") << "the ladder begins anew with each try";
    Tap("GoOn");
    AwaitNoWindow();
    TapExit(*this);
    AwaitWindow<ExitWindowModel>();
    Tap("ExitWindow/GoOn");
    AwaitNoWindow();
    PlayMove();
    TapExit(*this);
    AwaitWindow<ExitWindowModel>();
    Tap("ExitWindow/Leave");
    AwaitWindow<StartGameWindowModel>();
    CloseWindow();
    AwaitScene(SceneType::Map);
    PlayThroughTown();
    // One for each of the two tries he left: the first from the purchase window, the second from
    // the exit window.
    EXPECT_THAT(AnalyticsLines("product"),
                Contains(testing::AllOf(StartsWith("End Level"), HasSubstr(R"(result="cancel")"))).Times(2));

    Restart();
    AwaitBoard();
    EXPECT_EQ(AppModel::Level, PlainLevel);
    // Each try bought moves once at 90, so 1000 - 180 = 820 is left. Two tries also took two of
    // the five lives.
    EXPECT_EQ(Profile().Gold(), 820);
    EXPECT_EQ(Profile().Lives(), 3);
    EXPECT_EQ(Attempts(), 2);
}

TEST_F(LeavingTest, AnUntouchedLevelIsLeftAtOnceAndForFree) {
    Begin();
    TapExit(*this);
    AwaitScene(SceneType::Map);
    PlayThroughTown();
    // No move was made, so no life is taken, no attempt is counted and no window asks him to
    // confirm.
    EXPECT_EQ(Profile().Lives(), 5);
    EXPECT_EQ(Attempts(), 0);
}

TEST_F(LeavingTest, AMoveThatStillFallsDoesNotDecideALevelThatWasGivenUp) {
    Begin();
    PlayMove();
    TapExit(*this);
    AwaitWindow<ExitWindowModel>();
    Tap("Leave");
    // The win comes after he has confirmed that he leaves, so it must not change the outcome.
    Session().SendCommand(QuillEngine::Requests::WinCommand{});
    PlayFor(7); // the end waits for the goals' panel, but not for ever
    EXPECT_THAT(OpenWindows(), ElementsAre("StartGameWindowModel"));
}

TEST_F(LeavingTest, ALevelThatIsWonMeanwhileIsNotGivenUp) {
    Begin();
    PlayMove();
    TapExit(*this);
    AwaitWindow<ExitWindowModel>();
    // Here the order is reversed: the win comes before the tap on Leave, so the tap must do
    // nothing and the level counts as won.
    Session().SendCommand(QuillEngine::Requests::WinCommand{});
    PlayFor(0.2);
    Tap("Leave");
    PlayFor(1);
    EXPECT_THAT(OpenWindows(), IsEmpty());
    TapThroughWin();
    EXPECT_EQ(Player().playerData.GetLevel(), PlainLevel + 1);
    EXPECT_EQ(Profile().Lives(), 5);
}

TEST_F(LeavingTest, EachWarningNeedsAPressOfItsOwn) {
    Begin();
    StartContests();
    Session().SendCommand(QuillEngine::Requests::SetBoostersCommand{{{SlotType::Bomb, Index2D{5, 3}}}});
    PlayFor(1.5);
    // Both ends of the move are the same cell, which sets off the bomb placed there. Its point is
    // needed for the second warning below.
    Play({{5, 3}, {5, 3}});
    Await("the bomb's point", [] { return The<BoosterEventProvider>().TempCount() > 0; });

    Lose();
    // The first press brings up the medal, the second the collected points, and only the third
    // really leaves. The points are then gone.
    Tap("Leave");
    EXPECT_TRUE(Reads("the gold medal is gone"));
    EXPECT_FALSE(Sees("BoosterWarning"));
    Tap("Leave");
    EXPECT_EQ(TextOf("BoosterWarning/Count"), std::to_string(The<BoosterEventProvider>().TempCount()));
    Tap("Leave");
    AwaitWindow<StartGameWindowModel>();
    EXPECT_EQ(The<BoosterEventProvider>().TempCount(), 0);
}

TEST_F(LeavingTest, MedalsAreAtStakeInTheFirstThreeTriesOnly) {
    Begin();
    StartContests();
    for (auto [attempts, isWarned] : {std::pair(0, false), {3, true}, {4, false}}) {
        Enter(*this, LevelStart::Of(PlainLevel));
        PlayMove();
        // Set after the move, because the first move of a try changes this number itself.
        Player().playerData.SetProperty(GamePropertyNames::LastLevelAttempt, attempts);
        The<BoosterEventProvider>().IncrementTempCount();
        TapExit(*this);
        AwaitWindow<ExitWindowModel>();
        Tap("Leave");
        EXPECT_EQ(Reads("the bronze medal is gone"), isWarned) << attempts;
        EXPECT_THAT(OpenWindows(), ElementsAre(isWarned ? "ExitWindowModel" : "StartGameWindowModel"));
        // The bool is compared as 1 or 0. A warned player is still in the exit window and keeps
        // his point, while the others have left and lost it.
        EXPECT_EQ(The<BoosterEventProvider>().TempCount(), isWarned) << "the blasts are lost with the level";
    }
}

TEST_F(LeavingTest, TheLifeIsDueOnceUnlimitedLivesHaveEnded) {
    Begin();
    // Unlimited lives for one more minute, so the first move costs nothing.
    Player().playerData.SetProperty(GamePropertyNames::InfinityLivesEnd,
                                    ServerTime::ToUnixTimeSeconds() + 60);
    PlayMove();
    EXPECT_EQ(Profile().Lives(), 5);
    const auto isAskedFor = [&](const char* loss) {
        TapExit(*this);
        AwaitWindow<ExitWindowModel>();
        const bool isRead = Reads(loss);
        Tap("ExitWindow/GoOn");
        AwaitNoWindow();
        return isRead;
    };
    EXPECT_TRUE(isAskedFor("this try is over."));
    Pass(std::chrono::minutes(1));
    PlayMove();
    // The first move after the minute takes the life. This second one shows that the same try
    // isn't charged twice.
    PlayMove();
    EXPECT_EQ(Profile().Lives(), 4);
    EXPECT_TRUE(isAskedFor("costs a life"));
    EXPECT_EQ(Attempts(), 1);

    // Unlimited lives run again at the moment of the win, and still the life that was paid earlier
    // comes back.
    Player().playerData.SetProperty(GamePropertyNames::InfinityLivesEnd,
                                    ServerTime::ToUnixTimeSeconds() + 60);
    EventsBus::Publish(LevelFinishedEvent{LevelFinishedEvent::Win});
    EXPECT_EQ(Profile().Lives(), 5) << "a win gives back what it cost";
}

TEST_F(LeavingTest, ATryCountsFromItsFirstMoveAndBeforeItOnlyHelpersCanBeLost) {
    Begin();
    StartContests();
    constexpr int FirstTries = 4, Losses = 13;
    auto& achievements = The<AchievementsProgressContainer>();
    // Starts at 2, so that both a further step and a reset would be noticed at the end.
    achievements.Add(FirstTries, 2, -1);
    The<Match3ProgressionWrapper>().UpdateLevelAttempts(1);
    const LevelStart withAmulet{
        .Level = PlainLevel, .Building = BuildingType::Gardenbed, .WithAdvantage = true};
    LevelStart withBombs = LevelStart::Of(PlainLevel);
    withBombs.Boosters[PackageType::TwoBombs] = {{SlotType::Bomb}, {SlotType::Bomb}};

    // Helpers are spent in two ways before any move: a hammer used on the board, or two bombs
    // brought along. Either is enough for the exit to ask first.
    for (const bool usesHammer : {true, false}) {
        Enter(*this, usesHammer ? withAmulet : withBombs);
        AwaitBoard();
        if (usesHammer) {
            Player().bonusesData.AddAmulet(int(BuildingType::Gardenbed));
            SetBonusStock(BonusType::Hammer, 1);
            TapAt(PointOfCell(ChooseBonus(BonusType::Hammer).front()));
            PlayFor(2);
        }
        TapExit(*this);
        AwaitWindow<ExitWindowModel>();
        EXPECT_TRUE(Reads("won’t come back"));
        Tap("Leave");
        AwaitWindow<StartGameWindowModel>(); // without a word about a medal
    }
    // Nothing has been used up in these rounds, so the exit leads straight to the town, whether or
    // not the player's bonuses have been cleared.
    for (const bool isLent : {false, true}) {
        Enter(*this, withAmulet);
        AwaitBoard();
        if (isLent) Player().bonusesData.Clear(false);
        TapExit(*this);
        AwaitScene(SceneType::Map);
        PlayThroughTown();
        // The first round ends in the town, so a level is begun from there before the next round
        // enters its own.
        if (!isLent) StartLevelFromTown();
    }
    // Neither number has moved: a level left before its first move is neither a try nor a loss.
    EXPECT_EQ(achievements.GetProgress(FirstTries), 2);
    EXPECT_EQ(achievements.GetProgress(Losses), 0);
}

TEST_F(LeavingTest, TheSettingsSwitchAndKeepTheFingerFromTheBoardBelowThem) {
    Begin();
    Tap("SettingsPanel/Gear");
    // The first tap switches the sound off and the second on again, while the music stays on
    // throughout.
    for (bool isOn : {false, true}) {
        Tap("SettingsPanel/Sound");
        EXPECT_EQ(GameplaySettings::IsSoundOn(), isOn);
        EXPECT_TRUE(GameplaySettings::IsMusicOn());
    }
    // A cell beneath the open panel. With a bomb on it, two taps that get through cost a move, so
    // the moves left tell whether the panel held them back.
    constexpr Index2D Covered{10, 8};
    Session().SendCommand(QuillEngine::Requests::SetBoostersCommand{{{SlotType::Bomb, Covered}}});
    PlayFor(1.5);
    auto tapTwice = [&] {
        for (int tap = 0; tap < 2; ++tap) TapAt(PointOfCell(Covered) - glm::vec2(0, 20));
        PlayFor(1);
    };
    // Without the exit button in the way, the taps meet only the panel itself. The moves stay at
    // 20, and fall to 19 once it is folded.
    Find("OpenedState/Exit").SetActive(false);
    tapTwice();
    EXPECT_EQ(MovesLeft(), 20);
    Tap("SettingsPanel/Fold");
    PlayFor(0.3);
    tapTwice();
    EXPECT_EQ(MovesLeft(), 19);

    Tap("SettingsPanel/Gear");
    PlayFor(0.3);
    The<SettingsPanel>().Lock(); // a lesson needs the cells below
    AwaitGone("SettingsPanel/OpenedState", 1);

    Quit();
    Start(2);
    EXPECT_FALSE(Sees("SettingsPanel/Gear"));
}

// Adds nothing of its own; it gives the tests about the start of a level their own suite with the
// same helpers.
struct LevelStartTest : LeavingTest {};

TEST_F(LevelStartTest, WhoHasReadTheGoalsTapsOn) {
    Begin();
    Enter(*this, LevelStart::Of(PlainLevel));
    PlayFor(1);
    EXPECT_TRUE(Scenes::FindNamed("Match3StartScreen"));
    TapAt({600, 300});
    PlayFor(1);
    EXPECT_FALSE(Scenes::FindNamed("Match3StartScreen"));
}

TEST_F(LevelStartTest, TheGoalsAndTheMedalAreShownWhileTheBoardWaits) {
    Begin();
    StartContests();
    // With one attempt already counted, the medal at stake is the silver one.
    The<Match3ProgressionWrapper>().UpdateLevelAttempts(1);
    Enter(*this, LevelStart::Of(PlainLevel));
    PlayFor(1);
    EXPECT_TRUE(Reads("Trim the hedges"));
    EXPECT_TRUE(Reads("for a silver medal"));
    EXPECT_FALSE(IsPlayable());
    AwaitBoard();
    // One more frame, so that the start screen is really gone when it is looked for.
    PlayFrame();
    EXPECT_FALSE(Scenes::FindNamed("Match3StartScreen"));
    EXPECT_FALSE(Reads("for a silver medal"));
}

TEST_F(LevelStartTest, AnAdvantageClearsItsCellsAndNoOthers) {
    Begin();
    using enum BuildingType;
    for (auto [building, isCleared] : {std::pair(Gardenbed, true), {Mill, false}, {Apiary, false}}) {
        Enter(*this, {.Level = PlainLevel, .Building = building, .WithAdvantage = true});
        AwaitBoard();
        PlayFor(1);
        // A value below 4 means that the advantage has cleared cells of this goal before the first
        // move. Only the Gardenbed does so here, and the moves stay at 20 in all three cases.
        EXPECT_EQ(The<GoalsView>().GetGoalsValues().at("res5") < 4, isCleared) << EnumName(building);
        EXPECT_EQ(MovesLeft(), 20);
        CompareBoards();
    }
}

TEST_F(LevelStartTest, FreeHelpersLastUntilAWin) {
    Begin();
    const WorkerInfo worker{BuildingType::Mill};
    The<FreeAmuletsContentContainer>().Data.push_back(BuildingType::Mill);
    The<FreeSupportWorkersContainer>().Add(worker.GetId(), worker);
    // The loss has to come first: once a win has taken the helpers away, there would be nothing
    // left to show that a loss keeps them.
    for (auto end : {LevelFinishedEvent::Loose, LevelFinishedEvent::Win}) {
        EventsBus::Publish(LevelFinishedEvent{end});
        EXPECT_EQ(The<FreeAmuletsContentContainer>().Contains(BuildingType::Mill),
                  end != LevelFinishedEvent::Win);
        EXPECT_EQ(Player().workersData.IsActiveWorker(worker.GetId()), end != LevelFinishedEvent::Win);
    }
}

TEST_F(LevelStartTest, ObstaclesAreReportedByMoveAndKind) {
    Begin();
    auto& stats = The<LevelStatsProvider>();
    // Grass is collected twice in move 3 and becomes one line with a count of 2. Four cells and
    // one slot thus give three lines, in the order in which the kinds first appeared.
    for (CellType type : {CellType::Rope, CellType::Grass, CellType::Straw, CellType::Grass})
        stats.OnCellCollected(type, 3);
    stats.OnSlotRemoved(SlotType::Nut, 4);
    The<GameAchievementsLogger>().Log(false);
    PlayFrame();
    auto lines = AnalyticsLines("product");
    // Other events go to the same log, so they are dropped before the order is compared.
    std::erase_if(lines, [](auto& line) { return !line.starts_with("Game Obstacles"); });
    EXPECT_THAT(lines, ElementsAre(HasSubstr(R"("Rope" obstacle_count=1 move_number=3)"),
                                   HasSubstr(R"("Grass" obstacle_count=2 move_number=3)"),
                                   HasSubstr(R"("Nut" obstacle_count=1 move_number=4)")));
}

} // namespace
} // namespace Tallow
