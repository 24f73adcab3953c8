/*
 * Plays the lessons on real boards: a step is awaited, its bubble compared, its gesture made, and
 * the lesson's id then looked up among the player's finished ones. Between steps the tests try
 * what a lesson must refuse or survive, such as other swaps, other bonuses, a loss of focus or an
 * exit. While a lesson runs it holds the board and the bonuses, so several checks are about these
 * being free again afterwards.
 */
#include "data/config/DataHolder.h"
#include "data/config/packs/TutorialsData.h"
#include "framework/events/EventsBus.h"
#include "framework/localization/LocalizationContainer.h"
#include "match3/board/GameM3Settings.h"
#include "match3/session/LevelEvents.h"
#include "match3/session/hud/SettingsPanel.h"
#include "match3/session/tutorial/TutorialController.h"
#include "platform/core/Files.h"
#include "tests/app/PlayTest.h"
#include "tests/engine/rules/Game.h"

#include <SDL_keycode.h>

namespace Tallow {
namespace {

struct LessonsTest : PlayTest {
    LessonsTest() { TakesLessons = true; }

    static TutorialController& Tutorial() { return The<TutorialController>(); }
    static bool IsFinished(int id) { return std::ranges::count(Player().finishedTutorialIds, id) > 0; }
    /// Whether the board takes that swap.
    bool Moves(Index2D from, Index2D to) {
        const int spent = Board().spentMoves;
        Play({from, to});
        PlayFor(0.2);
        return Board().spentMoves != spent;
    }
    /// Unless the board was won on the way.
    void ExpectHint() {
        const auto isDue = [this] {
            return Session().IsDecided() || !Session().GameField().HelpSlots().empty();
        };
        // Waiting for rest first keeps the time in which chips still fall out of the limit below,
        // which is the hint's delay and one second to spare.
        Await("a board at rest", [this] { return Session().IsDecided() || Session().IsBoardAtRest(); });
        EXPECT_TRUE(PlayUntil(isDue, GameM3Settings::HelpDelay + 1));
    }
};

TEST_F(LessonsTest, TheBasketTakesAnyCobThoughOneWasUsedBeforeItsBubble) {
    Start(5);
    FollowLessonStep();
    // The cells offered now are remembered, so that the second aim can be made at one that was not
    // among them. That shows the lesson accepting a target beyond those of the first use.
    const std::vector<Index2D> before = ChooseBonus(QuillEngine::BonusType::Basket);
    TapAt(PointOfCell(before[0]));
    AwaitLessonStep();
    const std::vector<Index2D> lit = ChooseBonus(QuillEngine::BonusType::Basket);
    const auto fresh = std::ranges::find_if(lit, [&](Index2D c) { return !std::ranges::count(before, c); });
    ASSERT_NE(fresh, lit.end());
    PlayFor(1);
    TapAt(PointOfCell(*fresh));
    Await("the end of the lesson", [] { return IsFinished(12); });
}

/// A share of the levels' lessons, so that the shares can run side by side.
struct EveryLessonTest : LessonsTest, testing::WithParamInterface<int> {
    static constexpr int Shares = 4;
};

TEST_P(EveryLessonTest, CanBeFollowedToItsEnd) {
    // A copy, so that the loop does not depend on the holder while runs end and start again.
    const TutorialsData all = *DataHolder::Instance().TryGetData<TutorialsData>();
    GameRun::End();
    // Each share strides through the list: with four shares, share 1 takes the entries 1, 5, 9 and
    // so on, and together the shares cover each entry once.
    for (size_t i = size_t(GetParam()); i < all.Tutorials.size(); i += Shares) {
        const TutorialData& lesson = all.Tutorials[i];
        // Only lessons that begin with a certain level can be reached by starting that level; the
        // others are skipped.
        if (lesson.TriggerType != TriggerType::StartLevel || lesson.LevelScope != 0) continue;
        SCOPED_TRACE(Format("level {0}", lesson.TriggerId));
        Quit();
        Start(lesson.TriggerId);
        for (const TutorialStep& step : lesson.Steps) {
            // A wrong step ends the test at once, since the gestures that follow would belong to
            // another step.
            ASSERT_EQ(AwaitLessonStep().DialogTextKey, step.DialogTextKey);
            EXPECT_TRUE(Reads(LocalizationExtensions::Localize(step.DialogTextKey)));
            PlayFor(GameM3Settings::HelpDelay); // a slow reader
            FollowLessonStep();
            // Such a step lets go of the board before the lesson is over. The hint must come
            // meanwhile, and the event published by hand then stands in for the removal that
            // brings on the next step.
            if (!step.IsWaitingFillRainbow) continue;
            Await("the board to be free", [&] { return !Tutorial().IsTutorialActive(); });
            ExpectHint();
            EventsBus::Publish(CrossRemovedCompleted{QuillEngine::RemoveSources::Petard});
        }
        Await("the lesson's end", [&] { return IsFinished(lesson.Id); });
        EXPECT_FALSE(Tutorial().IsTutorialActive());
        AwaitGone("TutorialView", 1);
        Await("the bonuses to be free", [] { return !The<BonusesProvider>().IsLocked(); }, 2);
        ExpectHint();
    }
}
INSTANTIATE_TEST_SUITE_P(Lessons, EveryLessonTest, testing::Range(0, EveryLessonTest::Shares));

TEST_F(LessonsTest, OnlyTheShownSwapMovesAnythingAndAFinishedLessonIsSaved) {
    Start(1);
    const TutorialStep first = AwaitLessonStep();
    EXPECT_FALSE(Moves({7, 6}, {8, 6})); // that of the next step
    EXPECT_TRUE(Moves(first.ActiveCells[0], first.ActiveCells[1]));
    // The step is already shown here, yet the very swap it asks for is still refused for a moment.
    Await("the next step", [] { return Tutorial().ShownStep() != nullptr; });
    EXPECT_FALSE(Moves({7, 6}, {8, 6})); // too soon
    FollowLesson();
    ASSERT_TRUE(IsFinished(1));

    // The new run knows only what was stored, so the lesson staying away shows that its end was
    // saved without an orderly exit.
    Kill();
    Start(1);
    PlayFor(1);
    EXPECT_FALSE(Tutorial().IsTutorialActive());
}

TEST_F(LessonsTest, OnlyTheFirstLevelGivesItsLastMoveBack) {
    // Pairs of level and moves left. Both boards are set to 2 moves and play one: level 1 still
    // shows 2, level 2 shows 1.
    for (auto [level, left] : {std::pair(1, 2), {2, 1}}) {
        // With both lessons marked as finished, neither can hold the board when the move is
        // played.
        PreparePlayer(level, [](UserDataContainer& player) { player.finishedTutorialIds = {1, 2}; });
        Start(level);
        Session().SendCommand(QuillEngine::Requests::SetMovesCommand{2});
        PlayFor(0.1);
        Play(*QuillEngine::AutoPlayer(Board()).ChooseWorst());
        PlayFor(0.3);
        EXPECT_EQ(Board().contexts.game.moves(), left) << "level " << level;
    }
}

TEST_F(LessonsTest, TheBasketsLessonLeavesNoOtherChoiceAndOutlastsAPhoneCall) {
    Start(5);
    FollowLessonStep();
    AwaitLessonStep();
    // During the basket's step the button of another bonus must do nothing.
    TapAt(PointOf(ButtonOf(QuillEngine::BonusType::Hammer)));
    PlayFor(0.3);
    EXPECT_FALSE(The<BonusesProvider>().IsActive());

    ChooseBonus(QuillEngine::BonusType::Basket);
    PlayFor(1);
    // Neither a second tap on the chosen button nor the escape key may drop the aim, for the
    // lesson would then have nothing to go on with.
    TapAt(PointOf(ButtonOf(QuillEngine::BonusType::Basket)));
    PressKey(SDLK_ESCAPE);
    PlayFor(0.3);
    EXPECT_TRUE(The<BonusesProvider>().IsActive());
    EXPECT_FALSE(Sees("TutorialView"));

    // The bubble was away while the player aimed. Coming back from the pause shows it again, and
    // the lesson goes on instead of counting as finished.
    LoseFocus();
    GainFocus();
    AwaitShown("TutorialView", 1);
    EXPECT_FALSE(IsFinished(12));
    FollowLesson();
    EXPECT_TRUE(IsFinished(12));
}

TEST_F(LessonsTest, ABonusThatIsAimedBetweenTwoStepsIsUsedFirst) {
    Start(11);
    SetBonusStock(QuillEngine::BonusType::Sledgehammer, 1);
    FollowLessonStep();
    // The aim is taken right after the first step, before the second can appear. The second then
    // stays away for as long as the aim lasts, here two seconds, and comes once the bonus is used.
    const Index2D cell = ChooseBonus(QuillEngine::BonusType::Sledgehammer).front();
    PlayFor(2);
    EXPECT_FALSE(Tutorial().ShownStep());
    TapAt(PointOfCell(cell));
    EXPECT_EQ(AwaitLessonStep().DialogTextKey, "tutorial_rooster");
    FollowLesson();
    EXPECT_TRUE(IsFinished(211));
}

TEST_F(LessonsTest, AnExitBreaksALessonOff) {
    Start(3);
    AwaitLessonStep();
    EXPECT_TRUE(The<SettingsPanel>().IsLocked() && The<BonusesProvider>().IsLocked());
    // The checks that follow play no frame, so the locks must be gone by the time the publishing
    // returns. Only the view gets a second to disappear.
    EventsBus::Publish(LevelFinishedEvent{LevelFinishedEvent::Exit});
    EXPECT_FALSE(The<SettingsPanel>().IsLocked());
    EXPECT_FALSE(Tutorial().IsTutorialActive());
    EXPECT_FALSE(The<BonusesProvider>().IsLocked());
    AwaitGone("TutorialView", 1);
    EXPECT_FALSE(IsFinished(3));
}

TEST_F(LessonsTest, ASwapThatTheBoardNoLongerOffersHoldsNobodyUp) {
    // The replacement comes before the start. Its lesson asks for a swap of (3, 5) and (4, 5) that
    // the board does not offer, so it must give way within two seconds instead of waiting for a
    // move nobody can make.
    UseAsset("Data/DataPacks/config/common/tutorial.json",
             R"({"RainbowStartLevel": 8, "Tutorials": [{"Id": 49}, {"Id": 50},
        {"Id": 1, "TriggerId": 1, "Steps": [{"EndType": "Move", "ActiveCells": [{"x": 3, "y": 5}, {"x": 4, "y": 5}]}]}]})");
    Start(1);
    Await("the board to be free", [] { return !Tutorial().IsTutorialActive(); }, 2);
    EXPECT_FALSE(Sees("TutorialView"));
}

TEST_F(LessonsTest, TheFirstBombIsPointedOutButNotBesideTheRainbowsLesson) {
    const std::string map = R"(MoveLimit 9
        BuildingType Basket
        Colours Red Blue Green Yellow Purple
        CollectColor Red 90
        cells
          v v v v v v v v v v v v
          . . . . . . . . . . . .
          . . . . . . . . . . . .
          _ _ _ _ _ _ _ _ _ _ _ _
          _ _ _ _ _ _ _ _ _ _ _ _
          _ _ _ _ _ _ _ _ _ _ _ _
          _ _ _ _ _ _ _ _ _ _ _ _
          _ _ _ _ _ _ _ _ _ _ _ _
          _ _ _ _ _ _ _ _ _ _ _ _
        where
          v Entry Slots
        chips
          * * * * * * * * * * * *
          * * * * R * * * * * * *
          * * R R B R R * * * * *
          . . . . . . . . . . . .
          . . . . . . . . . . . .
          . . . . . . . . . . . .
          . . . . . . . . . . . .
          . . . . . . . . . . . .
          . . . . . . . . . . . .)";
    constexpr int BombLesson = 102;
    // Pairs of level and taps: no taps means that no lesson is expected, two is a double tap, one
    // a single tap.
    for (auto [level, taps] : {std::pair(8, 0), {1, 2}, {1, 1}}) {
        // Each case gets a folder of its own; otherwise the lesson finished with two taps would
        // not come again for the case with one.
        UseDataFolder(std::to_string(taps));
        UseLevel(map, level);
        Start(level);
        // The R of (4, 1) drops into the gap at (4, 2), which gives five in a row from x 2 to x 6.
        // The arrow must then point at (4, 2).
        ASSERT_TRUE(Moves({4, 1}, {4, 2}));
        ASSERT_EQ(PlayUntil([&] { return Sees("TutorialView"); }, 5), taps > 0);
        if (!taps) continue;
        EXPECT_LT(glm::distance(*Sight::OriginOf(Find("TutorialView/ArrowTop")), PointOfCell({4, 2})), 2);
        // Both answers end the lesson, but they leave the board differently: a single tap selects
        // the cell, while a swap of the cell with itself sets it off and leaves no selection.
        if (taps == 1)
            TapAt(PointOfCell({4, 2}));
        else
            EXPECT_TRUE(Moves({4, 2}, {4, 2})) << "the double tap of which the bubble speaks";
        Await("the end of the lesson", [] { return IsFinished(BombLesson); });
        EXPECT_EQ(Sees("Selection"), taps == 1) << "one tap beside the marked bomb swaps it";
    }
}

TEST_F(LessonsTest, ThePortalsTakeWhatIsLitAboveThem) {
    constexpr int PortalLesson = 219;
    const TutorialsData all = *DataHolder::Instance().TryGetData<TutorialsData>();
    // A reference into the copy above, which therefore has to outlive the loop.
    const auto& swap =
        std::ranges::find(all.Tutorials, PortalLesson, &TutorialData::Id)->Steps[0].ActiveCells;
    auto level = QuillEngine::ReadLevelText(
        Files::Read(Files::FindAsset("levels/00014_00020/level_00019.level").value()).value());
    // Thirty seeds, so that the result does not hang on one lucky filling of the board.
    for (level.Seed = 1; level.Seed <= 30; ++*level.Seed) {
        QuillEngine::Game game(level);
        const auto chipsFrom = [&](int x) {
            return std::array{game.Board().Slot({x, 4}), game.Board().Slot({x + 1, 4}),
                              game.Board().Slot({x + 2, 4})};
        };
        bool havePassed = false;
        // The three chips are captured when the lambda is made, before the move, from x 2 to 4 of
        // row 4. After each update they are compared with x 8 to 10, and a match is kept, because
        // the chips may have moved on by the end.
        game.afterUpdate = [&, lit = chipsFrom(2)] { havePassed |= chipsFrom(8) == lit; };
        game.Play({swap[0], swap[1]});
        EXPECT_TRUE(havePassed) << "seed " << *level.Seed;
    }
}

} // namespace
} // namespace Tallow
