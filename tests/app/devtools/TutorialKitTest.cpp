/*
 * Plays the game's lessons with the test runner's kit, which touches the board while the driver's
 * finger does the rest. TutorialKitTest switches the runner on, and Follow picks the kind of touch
 * that a step asks for. EveryTutorialByKitTest goes through the lesson data in shares, loads the
 * level of each lesson that starts with one, and checks a step's text before following it. The
 * other tests cover the kitchen's lesson, the way into the town, and the kit's helpers for
 * directions and colours.
 */
#include "data/config/DataHolder.h"
#include "devtools/tutorials/SceneLoaderHelper.h"
#include "devtools/tutorials/TutorialTouchHelper.h"
#include "framework/core/TestRunnerManager.h"
#include "framework/events/EventsBus.h"
#include "match3/session/LevelEvents.h"
#include "tests/app/PlayTest.h"
#include "tests/driver/KitchenDeeds.h"

namespace Tallow {
namespace {

/// A test runner's game: the kit touches the board, a finger everything else.
struct TutorialKitTest : PlayTest {
    TutorialKitTest() {
        TestRunnerManager::Instance().IsActive = true;
        TakesLessons = true;
    }
    // Both flags are shared by the whole process and would otherwise reach into the next test.
    ~TutorialKitTest() override {
        TestRunnerManager::Instance().IsActive = false;
        InputContainer::WithDoubleClick = false;
    }

    // Declaring this overload hides the driver's own Await, which the using declaration below
    // brings back.
    void Await(Task<> routine) {
        Driver::Await("the kit", [&] { return routine.IsDone(); });
    }
    using Driver::Await;

    // A Tap step goes to the finger and a Move step with fewer than two cells becomes a double
    // click; both return early. Other steps are touched through the kit, and Follow then waits
    // until no step is shown and no bonus is active.
    void Follow(const TutorialStep& step) {
        GameContainer kit;
        const auto isOver = [&] { return !kit.TutorialController->ShownStep(); };
        if (step.EndType == EndType::Tap) return FollowLessonStep();
        if (step.EndType == EndType::Move && step.ActiveCells.size() < 2)
            return Await(TutorialTouchHelper::DoubleClick(kit, step.ActiveCells));
        std::vector<CellIndex> cells = step.ActiveCells;
        // The step's own cells give way here to the one cell that taking the bonus yields.
        if (step.EndType == EndType::BonusUse) cells = {TakeLessonBonus(step)};
        TutorialHelper::Touch(kit, cells, TouchPhase::Moved);
        Await("the end of the step", isOver, 3);
        Await("the bonus to be used", [] { return !The<BonusesProvider>().IsActive(); }, 5);
        // Keeps the control from staying automatic for what comes after, such as a Tap step done
        // by the finger.
        kit.GameController->BaseTouchControl().IsAutomatic = false;
    }
};

/// A share of them, so that the shares can run side by side.
struct EveryTutorialByKitTest : TutorialKitTest, testing::WithParamInterface<int> {
    static constexpr int Shares = 4;
};

TEST_P(EveryTutorialByKitTest, IsFinished) {
    const TutorialsData all = *DataHolder::Instance().TryGetData<TutorialsData>();
    GameRun::End();
    Start(1);
    // With four shares, parameter 1 takes the lessons 1, 5, 9 and so on. The shares 0 to 3
    // together meet each lesson exactly once.
    for (size_t i = size_t(GetParam()); i < all.Tutorials.size(); i += Shares) {
        const TutorialData& lesson = all.Tutorials[i];
        if (lesson.TriggerType != TriggerType::StartLevel || lesson.LevelScope != 0) continue;
        SCOPED_TRACE(Format("level {0}", lesson.TriggerId));
        DiContainer services;
        Await(SceneLoaderHelper::LoadScene(services, lesson.TriggerId, lesson.LevelScope));
        for (const TutorialStep& step : lesson.Steps) {
            ASSERT_EQ(AwaitLessonStep().DialogTextKey, step.DialogTextKey);
            Follow(step);
            if (!step.IsWaitingFillRainbow) continue;
            // The blast is published only when no lesson is active any more; until then the step
            // has not let go of the board.
            Await("the board to be free", [] { return !The<TutorialController>().IsTutorialActive(); });
            EventsBus::Publish(CrossRemovedCompleted{QuillEngine::RemoveSources::Petard});
        }
        Await("the lesson's end",
              [&] { return std::ranges::count(Player().finishedTutorialIds, lesson.Id) > 0; });
    }
}
// The end of the range is left out, which gives 0 to 3, one for each share.
INSTANTIATE_TEST_SUITE_P(Lessons, EveryTutorialByKitTest, testing::Range(0, EveryTutorialByKitTest::Shares));

TEST_F(TutorialKitTest, TheKitchensLessonIsFinishedToo) {
    KitchenDeeds::PrepareEvent(*this);
    EnterTown();
    PlayThroughTown();
    KitchenDeeds::EnterKitchenAt(*this, 1, false);
    KitchenDeeds::StartStep(*this, 1);
    FollowLesson();
    constexpr int KitchenLesson = 401;
    EXPECT_EQ(std::ranges::count(Player().finishedTutorialIds, KitchenLesson), 1);
}

TEST_F(TutorialKitTest, ComesIntoTheTownWithoutTheFilmAndOnlyOnce) {
    Boot();
    AwaitWelcome();
    Await(SceneLoaderHelper::LoadMap());
    AwaitScene(SceneType::Map);
    // With the map already open, a second call has to come back finished, without being awaited.
    EXPECT_TRUE(SceneLoaderHelper::LoadMap().IsDone());
}

TEST_F(TutorialKitTest, KnowsDirectionsAndColours) {
    using TutorialTouchHelper::GetPos;
    // Going from x 3 to 2 gives 1 on x, going from y 4 to 5 gives 1 on y, and equal cells give
    // nothing.
    EXPECT_EQ(GetPos({3, 4}, {2, 4}), glm::vec2(1, 0));
    EXPECT_EQ(GetPos({3, 4}, {3, 5}), glm::vec2(0, 1));
    EXPECT_EQ(GetPos({3, 4}, {3, 4}), glm::vec2(0, 0));

    StartOn(R"(MoveLimit 9
        BuildingType Basket
        Colours Red Blue Green Yellow Purple
        CollectColor Red 90
        cells
          . . . . . . . . . . . .
          . . . . . . . . . . . .
          . . . . . . . . . . . .
          . . . . . . . . . . . .
          . . . . . . . . . . . .
          . . . . . . . . . . . .
          . . . . . . . . . . . .
          . . . . . . . . . . . .
          . . . . . . . . . . . .
        chips
          R B R B G * * * * * * *
          B R Petard Y Y * * * * * * *
          * * * * * * * * * * * *
          * * * * * * * * * * * *
          * * * * * * * * * * * *
          * * * * * * * * * * * *
          * * * * * * * * * * * *
          * * * * * * * * * * * *
          * * * * * * * * * * * *)");
    GameContainer kit;
    const auto check = [&](std::vector<CellIndex> cells, SlotColor rare) {
        return Match3TutorialTestHelper::CheckSameColors(kit, cells, rare);
    };
    // Here {0, 0} is red while {1, 0} and {0, 1} are blue, and the three pass for either colour.
    EXPECT_TRUE(check({{0, 0}, {1, 0}, {0, 1}}, SlotColor::Red));
    EXPECT_TRUE(check({{0, 0}, {1, 0}, {0, 1}}, SlotColor::Blue)) << "the rarer one counts";
    EXPECT_FALSE(check({{0, 0}, {1, 0}}, SlotColor::Red));
    // Both cells are yellow, yet two are too few. Adding the Petard at {2, 1} makes them pass.
    EXPECT_FALSE(check({{3, 1}, {4, 1}}, SlotColor::Yellow));
    EXPECT_TRUE(check({{3, 1}, {4, 1}, {2, 1}}, SlotColor::Yellow)) << "beside a special chip";
}

} // namespace
} // namespace Tallow
