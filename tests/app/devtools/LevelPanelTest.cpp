/*
 * Taps the tester's panel beside a match-3 board through its named buttons, and replays recorded
 * games to see that they end on the same board. LevelPanelTest keeps the debug build on for as
 * long as it lives and opens a level with the panel unfolded. ReplayTest builds on it: Record
 * plays a rich level and returns its report, which is then replayed by itself and step by step.
 * StateOf turns a board into text, so that recorded and replayed ends compare as strings. The last
 * test needs no running game and hands files straight to ReadReplay.
 */
#include "devtools/match3/ReplayFile.h"
#include "engine/rules/Rule.h"
#include "framework/core/DebugBuild.h"
#include "framework/events/EventsBus.h"
#include "framework/logging/CrashReporter.h"
#include "match3/session/GameStateListener.h"
#include "match3/session/LevelEvents.h"
#include "tests/app/PlayTest.h"
#include "tests/driver/KitchenDeeds.h"
#include "tests/driver/LevelDeeds.h"

namespace Tallow {
namespace {

using namespace LevelDeeds;
using QuillEngine::SlotType;
using testing::HasSubstr;

/// A tester with the panel beside the board open.
struct LevelPanelTest : PlayTest {
    LevelPanelTest() { DebugBuild::Set(true); }
    // The flag is shared by the whole process, so without this the tests that follow would run as
    // a debug build too.
    ~LevelPanelTest() override { DebugBuild::Set(false); }

    // The player and the map have to be in place before the start, and the fold can be tapped only
    // once the level has brought its panel.
    void Open(int level, const std::string& map = LongLevel) {
        PreparePlayer(level);
        UseLevel(map, level);
        Start(level);
        Tap("LevelPanel/Fold");
    }
    int MovesLeft() { return Board().contexts.game.moves(); }
    SlotType TypeAt(Index2D place) { return Board().Slot(place)->slotType(); }
    /// Those that the log button has written.
    static std::vector<std::string> Reports() {
        std::vector<std::string> reports;
        // A directory_iterator throws on a missing folder, so a run that has written nothing gives
        // an empty list instead. Files of another kind in the folder are passed over by their
        // text.
        if (std::filesystem::exists(CrashReporter::Folder()))
            for (const auto& file : std::filesystem::directory_iterator(CrashReporter::Folder()))
                if (std::string text = *Files::Read(file); text.find("Event: M3 Error") != text.npos)
                    reports.push_back(std::move(text));
        return reports;
    }
};

TEST_F(LevelPanelTest, ChangesSpeedMovesAndBoard) {
    Open(PlainLevel);
    // Five taps go once round the four speeds and end at 0.5 again, the value that the next level
    // is checked for below.
    for (double speed : {0.5, 1., 2., 3., 0.5}) {
        Tap("Buttons/Speed");
        EXPECT_EQ(Clock::TimeScale(), speed);
    }
    // Set writes the chosen number to the board and Select goes on to the next choice, so the
    // count is checked between the two.
    for (int moves : {5, 9, 1}) {
        Tap("Buttons/Set");
        PlayFor(0.1);
        EXPECT_EQ(MovesLeft(), moves);
        Tap("Buttons/Select");
    }
    Tap("Buttons/PairAbove");
    PlayFor(0.1);
    EXPECT_EQ(Board().Slot({1, 1}), nullptr) << "a hole stays one";

    Tap("Buttons/Following");
    AwaitScene(SceneType::Match3);
    Await("the next level", [] { return AppModel::Level == PlainLevel + 1; });
    AwaitBoard();
    EXPECT_EQ(Clock::TimeScale(), 0.5);
    Tap("LevelPanel/Fold");
    // The speed itself came along from the last level, but the panel's place in its list did not:
    // had it been kept, this tap would give 1.
    Tap("Buttons/Speed");
    EXPECT_EQ(Clock::TimeScale(), 0.5) << "a new panel begins anew";
    for (auto [button, first] :
         {std::pair("Buttons/PairBeside", Index2D{1, 2}), {"Buttons/PairAbove", {1, 1}}}) {
        Tap(button);
        PlayFor(0.1);
        EXPECT_EQ(TypeAt(first), SlotType::Rainbow) << button;
    }
    EXPECT_EQ(TypeAt({2, 2}), SlotType::Rainbow);
    Tap("Buttons/Barrel");
    PlayFor(0.1);
    EXPECT_TRUE(
        std::ranges::any_of(Board().chips, [](auto* chip) { return chip->slotType() == SlotType::Barrel; }));
}

TEST_F(LevelPanelTest, FailsAndWinsOnceThroughTheRealScreens) {
    Open(PlainLevel);
    Tap("Buttons/Fail");
    AwaitWindow<ExitWindowModel>();
    // Published on the bus while the exit window is up, this event has to leave no report. The
    // LogButton tapped on the next screen then writes exactly one.
    EventsBus::Publish(LogEvent{});
    EXPECT_THAT(Reports(), testing::IsEmpty());
    Tap("Leave");
    AwaitWindow<StartGameWindowModel>();
    PlayFor(0.6);
    Tap("LogButton");
    ASSERT_EQ(Reports().size(), 1u);
    EXPECT_THAT(Reports()[0], HasSubstr("Event: M3 Error 19\nlocation: m3\ncontext: {\"Level\":19,"));
    PlayAgain(*this);

    Tap("LevelPanel/Fold");
    // Chosen while the board is still at rest and before the win, so that the move is a valid one.
    // If it has no effect later, that is due to the win and not to a bad move.
    const QuillEngine::ValidMove move = *QuillEngine::AutoPlayer(Board()).Choose();
    Tap("Buttons/Win");
    // A second tap must not win twice: the player's level goes up by exactly one at the end.
    Tap("Buttons/Win");
    Play(move);
    PlayFor(0.5);
    EXPECT_EQ(The<GameStateListener>().CurrentStep(), 0) << "the board takes no touch";
    TapThroughWin();
    EXPECT_EQ(Player().playerData.GetLevel(), PlainLevel + 1);
}

TEST_F(LevelPanelTest, IsNotThereForPlayers) {
    // Undoes what the fixture's constructor has set, and has to come before the level starts.
    DebugBuild::Set(false);
    PreparePlayer(PlainLevel);
    Start(PlainLevel);
    EXPECT_FALSE(Scenes::FindNamed("TesterPanel"));
}

/// What a replay has to end with.
std::string StateOf(const QuillEngine::Services& board) {
    // First the moves, then a line for each goal, then a line for each row of the board, so a
    // failed comparison can be read side by side.
    std::string state = Format("{0} moves left\n", board.contexts.game.moves());
    for (auto* goal : board.goals) state += Format("{0} of {1}\n", goal->goalCollected(), goal->goalCount());
    for (int y = 0; y < board.Rows(); ++y, state += '\n')
        for (int x = 0; x < board.Cols(); ++x) {
            const auto* chip = board.Slot({x, y});
            const auto* cell = board.Cell({x, y});
            // A chip of type 3 and colour 1 becomes " 31", one of that type without a colour "
            // 39", and an empty slot " ..". A plus after it marks a cell with a child cell.
            state += chip ? Format(" {0}{1}", int(chip->slotType()),
                                   chip->hasSlotColor() ? int(chip->slotColor()) : 9)
                          : " ..";
            state += cell->hasChildCell() ? "+" : " ";
        }
    return state;
}

struct ReplayTest : LevelPanelTest {
    static constexpr int GardenLevel = 36; // its building's amulet clears grass

    /// Plays a level with everything that a log can hold, and gives the file of its report.
    std::filesystem::path Record() {
        std::string map = LongLevel;
        // Turns the first "20" of the map into "6". If LongLevel had no such text, find would give
        // npos and replace would throw std::out_of_range.
        map.replace(map.find("20"), 2, "6");
        Open(GardenLevel, map);
        The<PlayerProfile>().SetGold(1000);
        SetBonusStock(BonusType::Hammer, 1);
        // Open has already started this level once. It is entered again with a start of its own,
        // which adds two bombs and the advantage to what gets logged.
        LevelStart start = LevelStart::Of(GardenLevel);
        start.Boosters[PackageType::TwoBombs] = {{SlotType::Bomb}, {SlotType::Bomb}};
        start.WithAdvantage = true;
        Enter(*this, start);
        AwaitBoard();

        PlayMove();
        const auto lit = ChooseBonus(BonusType::Hammer);
        PlayFor(0.6);
        // Takes the middle one of the offered cells, for instance index 4 of 9. The list must not
        // be empty.
        TapAt(PointOfCell(lit[lit.size() / 2]));
        AwaitBoard();
        PlayMove();
        for (int blast = 0; blast < 15; ++blast) // fill the meter
            EventsBus::Publish(CrossRemovedCompleted{QuillEngine::RemoveSources::Petard});
        Await("a thrown rainbow", [this] { return !Session().GameSessionLogger().Cheats.empty(); });
        PlayFor(1);
        // Each round plays until the game has a result and then buys moves to go on. The goals
        // must not be reached on the way, since BuyMoves waits for the purchase window.
        for (int purchase = 0; purchase < 2; ++purchase) { // the second one brings a bomb
            while (!Board().contexts.game.hasGameResult()) PlayMove();
            BuyMoves();
        }
        PlayMove();
        PlayMove();
        const auto& log = Session().GameSessionLogger();
        // Guards the recording itself: if one of these kinds were absent, the replay would still
        // match but prove less.
        EXPECT_TRUE(log.WithAdvantage && !log.BonusesOnStart.empty() && !log.Bonuses.empty() &&
                    !log.BonusesPurchase.empty());
        Tap("LevelPanel/Fold");
        Tap("Buttons/Log");
        Await("the report", [] { return !Reports().empty(); });
        // Takes the first entry without looking into it, so the report has to be the only file in
        // the folder.
        for (const auto& file : std::filesystem::directory_iterator(CrashReporter::Folder())) return file;
        return {};
    }
    /// With the panel's button, which the board takes when it is at rest.
    void StepOn() {
        AwaitBoard();
        Tap("Buttons/Next");
        PlayFor(0.3);
    }
    void BuyMoves() {
        AwaitWindow<PurchaseMovesWindowModel>();
        Tap("GoOn");
        AwaitNoWindow();
    }
};

TEST_F(ReplayTest, OfAReportEndsAsTheGameByItselfAndStepByStep) {
    const std::filesystem::path report = Record();
    const std::string recorded = StateOf(Board());
    // The board must be quiet as well, since a state passed through in the middle of a fall could
    // look the same by chance.
    const auto isThere = [&] { return IsQuiet(Board()) && StateOf(Board()) == recorded; };

    for (bool isAutomatic : {true, false}) {
        Quit();
        OfferReplay(report);
        // Pulls the speed to the end of its track, which gives the time scale of 3 expected below.
        Drag("Speed/Track", {400, 0});
        if (!isAutomatic) Tap("Automatic");
        Tap("ReplayPanel/Play");
        AwaitScene(SceneType::Match3);
        EXPECT_EQ(Clock::TimeScale(), 3);
        if (!isAutomatic) AwaitBoard();
        if (!isAutomatic) Tap("LevelPanel/Fold");
        for (int purchase = 0; purchase < 2; ++purchase) {
            // Steps until the moves run out, but 20 times at most, so a replay that has gone
            // astray fails instead of looping for ever. The automatic run skips this and just
            // waits for the window in BuyMoves.
            for (int most = 20; !isAutomatic && most > 0 && !Board().contexts.game.hasGameResult(); --most)
                StepOn();
            BuyMoves();
        }
        // These match the two moves that Record plays after the last purchase.
        for (int step = 0; !isAutomatic && step < 2; ++step) StepOn();
        EXPECT_TRUE(PlayUntil(isThere, 60)) << "recorded:\n" << recorded << "replayed:\n" << StateOf(Board());
        // Time enough for a surplus move to show itself, after which the state must still be the
        // recorded one.
        PlayFor(3);
        EXPECT_TRUE(isThere());
        CompareBoards();
    }
}

TEST_F(ReplayTest, OfTheKitchenRunsOnTheBoardThatTheLogNames) {
    constexpr int Step = 4;
    KitchenDeeds::PrepareEvent(*this);
    EnterTown();
    PlayThroughTown();
    KitchenDeeds::EnterKitchenAt(*this, Step, false);
    KitchenDeeds::StartStep(*this, Step);
    for (int made = 0; made < 3; ++made) PlayMove();
    const std::string recorded = StateOf(Board());
    const std::filesystem::path file = Files::DataFolder() / "kitchen.json";
    // This is the bare log as JSON, without the report around it that the other replay test reads.
    Files::Write(file, ToJson(Session().GameSessionLogger()));

    // Moves the player's own progress away from step 4, so the right board can come only from the
    // log.
    Player().playerData.SetProperty(GamePropertyNames::CookingEventLevel, 1);
    Quit();
    OfferReplay(file);
    Drag("Speed/Track", {400, 0});
    Tap("ReplayPanel/Play");
    AwaitScene(SceneType::Match3);
    Await("the same board", [&] { return IsQuiet(Board()) && StateOf(Board()) == recorded; }, 60);
    Await("the screen", [this] { return Session().GameField().GetCommandProvider()->IsFree(); });
    PlayFor(2);
    EXPECT_EQ(StateOf(Board()), recorded);
    CompareBoards();
}

TEST(ReplayFileTest, TakesLogsAndReportsAndRefusesOthersInOneLine) {
    const std::filesystem::path file = Files::DataFolder() / "replay";
    const char* log = R"({"Level": 7, "StartedColors": [0, 5]})";
    // Three wrappings of one log: bare, as the context of an event, and as m3log within the state
    // of an exception. Level 7 has to come out of each.
    for (const std::string& text :
         {std::string(log), Format("Time: now\n\nEvent: M3 Error 7\nlocation: m3\ncontext: {0}\n", log),
          Format("Exception: No bread\n\nState: {{\"dump\":{{}},\"m3log\":{0}}}\n", log)}) {
        Files::Write(file, text);
        EXPECT_EQ(ReadReplay(file).Level, 7) << text;
    }
    // Refused are an empty file, JSON without a level, plain text, a colour out of range and JSON
    // that breaks off.
    for (const char* text :
         {"", "{}", "No log", R"({"Level": 7, "StartedColors": [77]})", R"({"Level": [])"}) {
        Files::Write(file, text);
        try {
            ReadReplay(file);
            ADD_FAILURE() << text;
        } catch (const Exception& error) {
            EXPECT_THAT(error.Message(), testing::Not(HasSubstr("\n")));
        }
    }
    // A missing file has to raise the same kind of exception as a bad one.
    std::filesystem::remove(file);
    EXPECT_THROW(ReadReplay(file), Exception);
}

} // namespace
} // namespace Tallow
