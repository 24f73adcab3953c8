/*
 * Feeds hand-made commands to the board's player, without an engine, and looks at what is played
 * when. Commands go into a provider as queued, forced or parked under an id, and the player makes
 * a work for each from the factory. NoteWork writes down its beginning and end with the frame
 * number, so that a test can compare the whole order as a list. The later tests use real chip and
 * cell commands and check which chips remain, what was counted and how long it took.
 */
#include "match3/board/GameM3Settings.h"
#include "match3/works/WorksFactory.h"
#include "tests/match3/works/TestBoard.h"

namespace Tallow {
namespace {

using namespace QuillEngine;
using testing::ElementsAre;

/// A command whose work takes so many steps, and writes down the frames in which it begins and ends.
struct NoteCommand final : FieldCommand<NoteCommand, ITriggeredCommand> {
    NoteCommand(std::string name, int steps) : Name(std::move(name)), Steps(steps) {}
    std::string Name;
    // The work counts this down in the command itself, so a command can be played only once.
    int Steps;
};
struct CommandWithoutWork final : FieldCommand<CommandWithoutWork> {};
// The factory makes the works, so they have no way to the test but this. The fixture empties it
// before each test.
std::vector<std::string> Notes;

class NoteWork : public BaseFieldWork {
public:
    NoteWork(IGameWorkedGameFieldView& field, Shared<NoteCommand> command)
        : BaseFieldWork(field), _command(std::move(command)) {}
    void Start() override { Note("+"); }
    // Asked before the first Process too: a command with 0 steps ends in the frame in which it
    // begins.
    bool IsDone() const override { return _command->Steps == 0; }
    void Process() override { --_command->Steps; }
    void Close() override {
        // Written before the throw, so the notes hold the end of a broken work as well.
        Note("-");
        if (_command->Name == "broken") throw Exception("Can't close");
    }

private:
    void Note(const char* event) {
        Notes.push_back(std::to_string(Clock::FrameCount()) + event + _command->Name);
    }
    Shared<NoteCommand> _command;
};

struct PlaybackTest : WorksTest {
    PlaybackTest() {
        // The registration is for the whole process, while the fixture is built anew for each
        // test; the static lets it happen once.
        [[maybe_unused]] static bool once = (WorksFactory::Register<NoteCommand, NoteWork>(), true);
        Notes.clear();
        Board.SetCommandProvider(Commands);
        Board.Player->OnComplete += [this] { ++Completed; };
    }
    static FieldCommandPtr Noted(std::string name, int steps) {
        return Make<NoteCommand>(std::move(name), steps);
    }
    /// Until all has been played; the seconds that it took.
    float Play() {
        double start = Clock::Time();
        // At most 600 frames, so that a work which hangs fails the check below and doesn't hang
        // the test.
        for (int i = 0; Board.Player->HasActiveWork() && i < 600; ++i) Step();
        EXPECT_FALSE(Board.Player->HasActiveWork());
        return float(Clock::Time() - start);
    }

    void AddCells(int columns, int rows) {
        auto command = Make<AddCellsCommand>();
        for (int x = 0; x < columns; ++x)
            for (int y = 0; y < rows; ++y) {
                command->Cells[{x, y}].cellType = CellType::Normal;
                // Cell 2:1 gets 1201. The numbers stay distinct below 100 rows, and apart from the
                // small ones that the tests give to chips.
                command->Cells[{x, y}].creationIndex = 1000 + x * 100 + y;
            }
        Commands.Enqueue(command);
    }
    static CreatableSlot Chip(int creationIndex, Index2D position, SlotType type = SlotType::Ordinary) {
        CreatableSlot chip;
        chip.CreationIndex = creationIndex;
        chip.Position = position;
        chip.SlotType = type;
        return chip;
    }
    int ChipAt(Index2D index) {
        ISlotView* chip = Board.SlotViews().GetItem(index);
        // 0 stands for an empty place, so chips in these tests must be numbered from 1.
        return chip ? chip->CreationIndex() : 0;
    }

    CommandsProvider Commands;
    int Completed = 0;
};

TEST_F(PlaybackTest, PlaysTheQueueInTurnAndForcedCommandsBetween) {
    Commands.Enqueue(Noted("slow", 2));
    Commands.Enqueue(Noted("instant", 0));
    Commands.Enqueue(Noted("last", 1));
    Commands.AddForced(Noted("forced", 9));
    Commands.AddForced(Noted("forced too", 9));
    Step();
    Board.Pause();
    // The pause covers frames 2 to 6. The running command still ends in frame 3 and the second
    // forced one begins, but the next of the queue waits for frame 7.
    Step(5);
    EXPECT_TRUE(Board.Player->HasActiveWork());
    Board.Resume();
    Play();
    // Forced commands begin one in a frame, beside the queue. They have 9 steps and no end is
    // noted, so the player doesn't count them as active work. An instant command begins and ends
    // in frame 7, yet the next one begins only in frame 8.
    EXPECT_THAT(Notes, ElementsAre("1+forced", "1+slow", "2+forced too", "3-slow", "7+instant", "7-instant",
                                   "8+last", "9-last"));
    EXPECT_EQ(Completed, 1);
}

TEST_F(PlaybackTest, TellsOfTheEmptyQueueHoweverTheLastCommandEnds) {
    Commands.Enqueue(Noted("broken", 1));
    Play();
    // What Close throws ends up in the log and doesn't stop the player, which still reports that
    // it has finished.
    EXPECT_THAT(TakeErrors(), ElementsAre(testing::HasSubstr("Can't close")));
    // No work is registered for this command, and the queue must get past it all the same.
    Commands.Enqueue(Make<CommandWithoutWork>());
    Play();
    EXPECT_EQ(Completed, 2);
}

TEST_F(PlaybackTest, AChipThatIsHitTwiceAtOnceIsGone) {
    AddCells(1, 1);
    Commands.Enqueue(Make<AddSlotsCommand>(std::vector{Chip(1, {0, 0})}));
    auto removal = Make<DestroyItemsCommand>();
    // The same chip, by place and number, is listed twice, but may be removed and counted only
    // once.
    removal->SlotIndexes = {{{0, 0}, 1}, {{0, 0}, 1}};
    Commands.Enqueue(removal);
    Play();
    EXPECT_EQ(ChipAt({0, 0}), 0);
    EXPECT_EQ(Board.Counted.size(), 1u);
}

TEST_F(PlaybackTest, ASpecialChipAppearsAlsoOnAnEmptyCell) {
    AddCells(2, 1);
    Commands.Enqueue(Make<AddSlotsCommand>(std::vector{Chip(1, {0, 0})}));
    // The new chip 9 belongs on 1:0, where no chip has been, and the only matched one is next to
    // it.
    Commands.Enqueue(
        Make<SpawnSlotCommand>(SpawnSpecialSlotData{Chip(9, {1, 0}, SlotType::Petard), {{{0, 0}, 1}}}, ""));
    Play();
    EXPECT_EQ(ChipAt({0, 0}), 0);
    EXPECT_EQ(ChipAt({1, 0}), 9);
}

TEST_F(PlaybackTest, ATriggerPlaysItsCommandBesideTheRest) {
    auto parked = Make<NoteCommand>("parked", 3);
    parked->TriggeredId = "t";
    // Parked under its id, it begins only when the trigger for "t" is played.
    Commands.AddById(parked, 1, false);
    Commands.Enqueue(Make<SerialCommand>(std::initializer_list<FieldCommandPtr>{
        Noted("first", 1), Make<TriggerDestroyCommand>("t"),
        Make<ParallelCommand>(std::initializer_list<FieldCommandPtr>{Noted("short", 1), Noted("long", 2)})}));
    Play();
    // The trigger doesn't wait for what it starts: the serial goes on in the same frame with its
    // parallel part, and the parked command ends last, on its own.
    EXPECT_THAT(Notes, ElementsAre("1+first", "1-first", "1+parked", "1+short", "1+long", "3-short", "4-long",
                                   "5-parked"));
}

TEST_F(PlaybackTest, ChipsEnterACellInTheEnginesOrder) {
    AddCells(2, 3);
    Commands.Enqueue(Make<AddSlotsCommand>(std::vector{Chip(1, {0, 0}), Chip(2, {1, 0})}));
    Play();
    // The second one goes through the cell before the first, though it comes from the side.
    Commands.AddForced(Make<MoveOrderCommand>(MoveOrder{{{0, 1}, 2}, {{0, 2}, 2}, {{0, 1}, 1}}));
    // Both paths lead through 0:1, where chip 1 stays and chip 2 goes on to 0:2. If chip 1 came
    // first, it would be in the way.
    Commands.Enqueue(Make<ParallelCommand>(std::initializer_list<FieldCommandPtr>{
        MakeMove(1, {0, 0}, {{0, 1}}, 0), MakeMove(2, {1, 0}, {{0, 1}, {0, 2}}, 1)}));
    Play();
    EXPECT_EQ(ChipAt({0, 1}), 1);
    EXPECT_EQ(ChipAt({0, 2}), 2);
    EXPECT_EQ(ChipAt({0, 0}) + ChipAt({1, 0}), 0);
}

TEST_F(PlaybackTest, AMatchWaitsUntilTheStoneOnAChipHasBroken) {
    AddCells(1, 1);
    CreatableCell stone;
    stone.cellType = CellType::Stone;
    stone.creationIndex = 5;
    Commands.Enqueue(Make<AddSlotsCommand>(std::vector{Chip(1, {0, 0})}));
    Commands.Enqueue(Make<AddCellCommand>(stone, Index2D{0, 0}, CompositeCellPositionState::Front));
    Play();
    auto match = Make<DestroyItemsCommand>(), removal = Make<DestroyItemsCommand>();
    match->SlotIndexes = {{{0, 0}, 1}};
    removal->CellsToRemove = {{{0, 0}, 5}};
    // The match and the breaking of the stone begin together, but the 9 steps of "later" hold the
    // breaking back.
    Commands.Enqueue(Make<ParallelCommand>(std::initializer_list<FieldCommandPtr>{
        match, Make<SerialCommand>(std::initializer_list<FieldCommandPtr>{Noted("later", 9), removal})}));
    Step(8);
    // After 8 frames the stone still lies on the chip, so the match must not have counted
    // anything.
    EXPECT_EQ(Board.Counted.size(), 0u);
    Play();
    EXPECT_EQ(ChipAt({0, 0}), 0);
}

TEST_F(PlaybackTest, AMatchFliesTogetherIntoASpecialChip) {
    AddCells(4, 1);
    std::vector<CreatableSlot> chips;
    std::vector<RemovedIndex> matched;
    for (int x = 0; x < 4; ++x) {
        chips.push_back(Chip(x + 1, {x, 0}));
        matched.push_back({{x, 0}, x + 1});
    }
    Commands.Enqueue(Make<AddSlotsCommand>(chips));
    // Played out first, so that the time measured below is that of the special chip alone.
    Play();
    Commands.Enqueue(
        Make<SpawnSlotCommand>(SpawnSpecialSlotData{Chip(9, {1, 0}, SlotType::Petard), matched}, ""));
    EXPECT_NEAR(Play(), GameM3Settings::AggregateSlotsTime, 0.05f);
    EXPECT_EQ(Board.SlotViews().GetItem({1, 0})->Type(), SlotType::Petard);
    // Empty places give 0, so the sum is 9 when only the new chip is left; any of the matched ones
    // would add its number.
    EXPECT_EQ(ChipAt({0, 0}) + ChipAt({1, 0}) + ChipAt({2, 0}) + ChipAt({3, 0}), 9);
    // The four matched chips are counted, and the new one isn't.
    EXPECT_EQ(Board.Counted.size(), 4u);
}

} // namespace
} // namespace Tallow
