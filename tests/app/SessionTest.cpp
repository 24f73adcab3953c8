/*
 * Checks what surrounds a game: lives and attempts, finger gestures, boosters, replays and flying
 * rewards. Tests start the app once and then use Begin to enter a level with a LevelStart of their
 * own. Gestures go through Stroke as touches, while commands go straight to the session. Settle
 * must follow either before moves are counted, since both take effect over several frames.
 */
#include "data/resources/PlayerProfile.h"
#include "framework/events/EventsBus.h"
#include "match3/board/motion/RainbowGameTweenManager.h"
#include "match3/session/Match3Initer.h"
#include "platform/graphics/Window.h"
#include "tests/app/PlayTest.h"
#include "tests/driver/LevelDeeds.h"

namespace Tallow {
namespace {

using namespace QuillEngine;

struct SessionTest : PlayTest {
    int Property(const char* key) { return The<PlayerProfile>().GetProperty(key); }
    // Throws if the board offers no move, which ends the test at that point.
    ValidMove AMove() { return AutoPlayer(Board()).Choose().value(); }
    int MovesMade() { return The<GameStateListener>().CurrentStep(); }

    void Settle() {
        // A tenth of a second passes first: asked at once, the board might still look playable
        // because the gesture or command hasn't begun to act.
        PlayFor(0.1);
        ASSERT_TRUE(PlayUntil([&] { return IsPlayable(); }, 30));
    }
    /// Onto the board of that start, in place of the running one.
    void Begin(const LevelStart& start) {
        LevelDeeds::Enter(*this, start);
        AwaitBoard();
    }
    /// Down at the first point, along the others, and up.
    void Stroke(const std::vector<glm::vec2>& points) {
        // The first point is both pressed and moved to, so a single point makes a tap held for one
        // frame. The list must not be empty.
        Touch::Press(points.front());
        for (glm::vec2 point : points) {
            Touch::Move(point);
            PlayFrame();
        }
        Touch::Release();
        PlayFor(0.1); // each phase of a finger takes a frame
    }
};

TEST_F(SessionTest, ALossCostsALifeAndAnAttemptAWinNeither) {
    Start(1);
    The<Match3ProgressionWrapper>().UpdateLevelAttempts(0);
    The<PlayerProfile>().SpendLive();
    int reached = The<Match3ProgressionWrapper>().GetLastLevel();

    // With one move left, the next one ends in the offer to buy more. Leaving from that window is
    // what counts as the loss.
    Session().SendCommand(Requests::SetMovesCommand{1});
    Settle();
    Play(AMove());
    AwaitWindow<PurchaseMovesWindowModel>();
    Begin(LevelStart::Of(1));
    EXPECT_EQ(The<PlayerProfile>().Lives(), 3);
    EXPECT_EQ(Property(GamePropertyNames::LastLevelAttempt), 1);

    Play(AMove());
    Settle();
    // The first move of a game takes a life, from 3 to 2, and the win below gives it back.
    EXPECT_EQ(The<PlayerProfile>().Lives(), 2);
    // The win is told twice on purpose: it may return only one life and raise the level by one.
    for (int told = 0; told < 2; ++told) {
        EventsBus::Publish(LevelFinishedEvent{LevelFinishedEvent::Win});
        PlayFor(0.2);
    }
    EXPECT_EQ(The<PlayerProfile>().Lives(), 3);
    TapThroughWin();
    EXPECT_EQ(Property(GamePropertyNames::Level), reached + 1);
    EXPECT_EQ(Property(GamePropertyNames::LastLevelAttempt), 0);
    EXPECT_EQ(Property(GamePropertyNames::LastPrevLevelAttempt), 1);
}

TEST_F(SessionTest, AGestureMovesOnlyWhatThePlayerMeans) {
    using Gesture = std::function<void(glm::vec2 from, glm::vec2 to)>;
    // Each row holds a name for messages, the number of moves that must result, and the gesture
    // between two neighbouring cells.
    const std::tuple<const char*, int, Gesture> gestures[] = {
        {"a swipe that trembles at its end", 1,
         [&](glm::vec2 from, glm::vec2 to) {
             // Swapping x and y turns a step along one axis into a step of the same length along
             // the other: (80, 0) gives (0, 80).
             glm::vec2 way = to - from, aside(way.y, way.x);
             Stroke({from, from + way * 0.45f, from + way * 0.55f + aside * 0.2f});
         }},
        {"a tap on each", 1,
         [&](glm::vec2 from, glm::vec2 to) {
             Stroke({from});
             PlayFor(0.3);
             Stroke({to});
         }},
        {"a swipe beside a chip tapped before", 1,
         [&](glm::vec2 from, glm::vec2 to) {
             // Taps the neighbour at a right angle to the move, so the swipe has to replace that
             // choice rather than add to it.
             Stroke({from + glm::vec2(to.y - from.y, to.x - from.x)});
             PlayFor(0.3);
             Stroke({from, to});
         }},
        {"a short slip across the edge", 0,
         [&](glm::vec2 from, glm::vec2 to) { Stroke({glm::mix(from, to, 0.4f), glm::mix(from, to, 0.6f)}); }},
        {"a swipe elsewhere, begun on the locked board", 0,
         [&](glm::vec2 from, glm::vec2 to) {
             Stroke({from});
             Session().LockField();
             // The finger goes down three cells along while the field is locked and moves on after
             // the unlocking. Neither this nor the chip tapped before may lead to a move.
             Touch::Press(from + (to - from) * 3.f);
             PlayFrame();
             Session().UnLockField();
             Touch::Move(from + (to - from) * 4.f);
             PlayFrame();
             Touch::Release();
         }},
    };
    Start(1);
    for (const auto& [name, moves, gesture] : gestures) {
        Begin(LevelStart::Of(1));
        ValidMove move = AMove();
        gesture(PointOfCell(move.From), PointOfCell(move.To));
        Settle();
        EXPECT_EQ(MovesMade(), moves) << name;
        // The log may name the two cells in either order, depending on which one was taken first.
        for (const MovesData& made : Session().GameSessionLogger().Moves)
            EXPECT_TRUE(made == MovesData(move.From, move.To) || made == MovesData(move.To, move.From))
                << name;
    }
}

TEST_F(SessionTest, AShortSwipeCountsInAWindowOfAnySize) {
    Start(1);
    const glm::vec2 opened(Window::Size());
    // Half, double and then the opened size again, so that the window is left as it was found.
    for (const float size : {0.5f, 2.f, 1.f}) {
        Window::Open({.size = opened * size, .isDrawing = false});
        Begin(LevelStart::Of(1));
        const ValidMove move = AMove();
        // Asked after the resizing and the new start, because points belong to the current window.
        const glm::vec2 from = PointOfCell(move.From), to = PointOfCell(move.To);
        Stroke({from, glm::mix(from, to, 0.7f)});
        Settle();
        EXPECT_EQ(MovesMade(), 1) << size;
    }
}

TEST_F(SessionTest, OnlyTwoTapsOnOneBombSetItOff) {
    Start(1);
    Begin(LevelStart::Of(1));
    constexpr Index2D Bomb{4, 4}, Elsewhere{7, 4};
    Session().SendCommand(Requests::SetBoostersCommand{{{SlotType::Bomb, Bomb}}});
    Settle();
    Stroke({PointOfCell(Elsewhere)});
    // The second tap lands on another place than the first, so no move may count yet.
    Stroke({PointOfCell(Bomb)});
    Settle();
    EXPECT_EQ(MovesMade(), 0);
    Stroke({PointOfCell(Bomb)});
    Stroke({PointOfCell(Bomb)});
    Settle();
    EXPECT_EQ(MovesMade(), 1);
}

TEST_F(SessionTest, BoostersStandOnTheBoardWhenThePlayerIsLetIn) {
    Start(1);
    LevelStart start = LevelStart::Of(1);
    // One bomb has its place given and the other has none; with the rainbow that makes the three
    // special chips counted below.
    start.Boosters[PackageType::TwoBombs] = {{SlotType::Bomb, Index2D{4, 4}}, {SlotType::Bomb}};
    start.Boosters[PackageType::Rainbow] = {{SlotType::Rainbow}};
    Begin(start);
    Settle();
    CompareBoards();
    EXPECT_EQ(Board().Slot({4, 4})->slotType(), SlotType::Bomb);
    int specials = 0;
    for (const auto& view : Session().GameField().SlotViews())
        specials += view && view->Type() != SlotType::Ordinary;
    EXPECT_EQ(specials, 3);
}

TEST_F(SessionTest, ASpecialChipThatAppearsGrowsOnceAndFromSmall) {
    Start(1);
    LevelStart start = LevelStart::Of(1);
    start.Boosters[PackageType::TwoBombs] = {{SlotType::Bomb, Index2D{4, 4}}};
    // Two ways for a chip to appear: as a booster while the level is being entered, and by command
    // on a running board.
    const std::tuple<SlotType, Index2D, std::function<void()>> ways[] = {
        {SlotType::Bomb, {4, 4}, [&] { LevelDeeds::Enter(*this, start); }},
        {SlotType::Petard, {6, 4}, [&] {
             AwaitBoard();
             Session().SendCommand(Requests::ChangeSlotCommand{SlotType::Petard, Index2D{6, 4}});
         }}};
    for (const auto& [type, place, appear] : ways) {
        SCOPED_TRACE(EnumName(type));
        appear();
        // Gives nothing until a chip of the right type is shown at the place. The waits below read
        // the value only after the first one has found it.
        const auto size = [&]() -> std::optional<float> {
            ISlotView* chip = Session().GameField().SlotViews().GetItem(place);
            if (!chip || chip->Type() != type) return {};
            return chip->Transform().Find("Body")->LocalScale().x;
        };
        ASSERT_TRUE(PlayUntil([&] { return size().has_value(); }, 30));
        EXPECT_LT(*size(), 0.5f);
        ASSERT_TRUE(PlayUntil([&] { return *size() > 0.9f; }, 1));
        // Having passed 0.9, the size may not fall below 0.8 for a second; a second growth from
        // small would.
        EXPECT_FALSE(PlayUntil([&] { return *size() < 0.8f; }, 1));
    }
}

TEST_F(SessionTest, ARecordedGamePlaysItselfAtItsSpeed) {
    Start(1);
    Play(AMove());
    Settle();
    LevelStart start = LevelStart::Of(1);
    start.Player = std::make_shared<PlayerWithProgress>();
    start.Player->IsAutomatic = true;
    // The starting colours and the moves are taken over together, since the moves fit only the
    // board they were made on.
    start.Player->Slots = Session().GameSessionLogger().StartedColors;
    start.Player->Moves = Session().GameSessionLogger().Moves;
    start.Player->Progress = 2;

    // The record makes the moves here, so the test just lets time pass and touches nothing.
    LevelDeeds::Enter(*this, start);
    PlayFor(20);
    EXPECT_TRUE(Session().IsPlayerMode());
    EXPECT_EQ(MovesMade(), 1);
    EXPECT_EQ(Clock::TimeScale(), 2);
    CompareBoards();

    Begin(LevelStart::Of(1));
    // An ordinary start must bring back normal speed, or the doubled clock would carry over.
    EXPECT_EQ(Clock::TimeScale(), 1);
}

TEST_F(SessionTest, WithoutTheMeterOnlyABubblesTrailArrives) {
    Start(1);
    auto& flights = *RainbowGameTweenManager::Instance();
    GoalsView& panel = The<GoalsView>();
    int moves = panel.Moves().CurrentValue(), arrivals = 0;
    auto count = [&](auto...) { ++arrivals; };

    // The engine tells of 3 moves and the trail carries 5. The counter stays put until the trail
    // arrives and then rises by 3, the smaller number.
    panel.OnAddMove(3);
    panel.TrailMovesObject({500, -400, 0}, 5);
    flights.MoveToRainbow({}, RemoveSources::Barrel, count);
    EXPECT_EQ(panel.Moves().CurrentValue(), moves);
    PlayFor(3);
    EXPECT_EQ(panel.Moves().CurrentValue(), moves + 3) << "never more than the engine has told";
    // The rainbow isn't active yet, so the flight from the barrel must not report an arrival.
    EXPECT_EQ(arrivals, 0);

    flights.SetRainbowActive(true);
    flights.MoveToRainbow({}, RemoveSources::Barrel, count);
    flights.ThrowRainbow({}, 1, count);
    flights.CookieThrow({}, {300, 0, 0}, count);
    PlayFor(3);
    // One arrival for each of the three flights started after the rainbow was switched on.
    EXPECT_EQ(arrivals, 3);
    for (const char* name : {"Trail", "BubbleTrail", "RainbowFlight", "CookieFlight"})
        EXPECT_FALSE(Scenes::FindNamed(name)) << name;
}

} // namespace
} // namespace Tallow
