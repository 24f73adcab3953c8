/*
 * Plays whole levels with the real engine and compares the board with it after each move. The
 * moves come from a Hand, which the engine asks for touches; the engine's commands go through its
 * provider to the board, whose player shows them. Settle runs both until they are quiet, and only
 * then can they be compared, since the engine is ahead of the board while works still run. The
 * random numbers are seeded, so that a failure can be played again.
 */
#include "engine/level/LevelText.h"
#include "engine/rules/Cells.h"
#include "engine/rules/Rule.h"
#include "engine/rules/ValidMoves.h"
#include "tests/framework/LogLines.h"
#include "tests/match3/works/TestBoard.h"

namespace Tallow {
namespace {

using namespace QuillEngine;

/// Makes one move when it is told to.
class Hand : public ITouchProcessor {
public:
    void Make(const ValidMove& move) {
        _move = move;
        _isMoving = true;
    }
    // Rows are counted downwards, so a positive y is Bottom: from 4:2 to 4:3 the difference is
    // 0:1. A difference in x is looked at first.
    TouchDirection Direction() const override {
        auto [x, y] = _move.To - _move.From;
        return x > 0 ? TouchDirection::Right : x < 0 ? TouchDirection::Left : y > 0 ? TouchDirection::Bottom : TouchDirection::Top;
    }
    void Update() override {}
    Index2D Processing(TouchFieldType type) override {
        bool isDoubleClick = _move.From == _move.To;
        // A move from a place to itself stands for a double click. The move is handed out only to
        // a question of its own kind, and just once, or the engine would make it again in the next
        // frame.
        if (!_isMoving || type != (isDoubleClick ? TouchFieldType::DoubleClick : TouchFieldType::Swipe)) return Index2D::None;
        _isMoving = false;
        return _move.From;
    }

private:
    ValidMove _move;
    bool _isMoving = false;
};

struct EnginePlayTest : WorksTest, testing::WithParamInterface<const char*> {
    void Frame() {
        // The engine goes first, so that commands which it gives in this frame are there when the
        // board steps.
        Level->Update();
        Step();
    }
    /// Until nothing moves any more, in the engine and on the board.
    void Settle() {
        // One quiet frame may be just a gap between two works, so five in a row are needed, and
        // any stir begins the count again.
        int calm = 0;
        for (int frame = 0; calm < 5; ++frame) {
            // This leaves only Settle, not the test. Play ends its loop by looking at HasFailure.
            ASSERT_LT(frame, 60 * 60) << "still playing after a minute";
            Frame();
            calm = Board.Player->HasActiveWork() || !IsQuiet(Level->State()) ? 0 : calm + 1;
        }
    }
    void Play(int moves);
    void ExpectSameBoard() const;

    std::shared_ptr<Hand> Player = std::make_shared<Hand>();
    std::unique_ptr<Engine> Level;
    Tallow::Random Choice{7};
};

// One text for a whole chip, so that a failure shows all that differs. A Petard numbered 12 with
// one layer and two of ice reads "Petard 12 of 1+2".
std::string Describe(int creationIndex, SlotType type, int layers, int ice) {
    return EnumName(type) + " " + std::to_string(creationIndex) + " of " + std::to_string(layers) + "+" + std::to_string(ice);
}

void EnginePlayTest::ExpectSameBoard() const {
    for (int x = 0; x < 12; ++x)
        for (int y = 0; y < 9; ++y) {
            auto* cell = Level->State().Cell({x, y});
            auto layer = cell ? CreatableCell(*cell).childCell : nullptr;
            ICellView* cellView = Board.CellViews().GetItem({x, y});
            ICellView* layerView = cellView ? cellView->TryGetChild(false) : nullptr;
            // No layer counts as 0 on both sides, so one that is missing on either side is found.
            EXPECT_EQ(layerView ? layerView->CreationIndex() : 0, layer ? layer->creationIndex : 0) << "layer at " << x << ":" << y;

            std::string expected, shown;
            if (auto* chip = Level->State().Slot({x, y})) {
                // The engine counts ice among the layers and the view keeps it apart, so it is
                // taken off here: 3 layers, 2 of them ice, become 1+2.
                CreatableSlot slot(*chip);
                expected = Describe(slot.CreationIndex, slot.SlotType, slot.LayersCount - slot.IceLayers, slot.IceLayers);
            }
            if (ISlotView* view = Board.SlotViews().GetItem({x, y})) {
                auto* iced = dynamic_cast<IIced*>(view);
                shown = Describe(view->CreationIndex(), view->Type(), view->Layer(), iced ? iced->IceLayer() : 0);
            }
            // Where there is no chip the text stays empty, so a chip that only one side knows of
            // fails as well.
            EXPECT_EQ(shown, expected) << "at " << x << ":" << y;
        }
}

/// What the works complain about. The board has no effects; shuffles and triggers are the engine's business.
std::vector<std::string> TakeComplaints() {
    std::vector<std::string> lines = LogLines::Take();
    std::erase_if(lines, [](const std::string& line) {
        auto has = [&](const char* part) { return line.find(part) != std::string::npos; };
        return has("INFO ") || has("DEBUG") || has("effectName") || has("|Graphics|") || has("Can't mixing") || has("triggersByPathData");
    });
    return lines;
}

/// Each third one is a gift: special chips, and a shuffle now and then.
void EnginePlayTest::Play(int moves) {
    constexpr SlotType Gifts[] = {SlotType::Rainbow, SlotType::Petard, SlotType::Bomb, SlotType::Dynamite, SlotType::Barrel, SlotType::Rainbow};
    // Stops after the first failure, as later rounds would mostly repeat it.
    for (int i = 1; i <= moves && !HasFailure(); ++i) {
        // Must come before the test for 3, which 15 passes too. In 150 rounds this makes 10
        // shuffles, 40 gifts and 100 moves by hand. The gifts go by i / 3 % 6: round 3 gives a
        // Petard, 6 a Bomb, 18 a Rainbow.
        if (i % 15 == 0)
            Level->SendCommand(Requests::MixCommand{});
        else if (i % 3 == 0)
            Level->SendCommand(Requests::ChangeSlotCommand{Gifts[i / 3 % 6], {}, i % 2 == 0});
        auto choice = GetAllValidMoves(Level->State(), Level->State().chips.Entities());
        ASSERT_FALSE(choice.empty());
        if (i % 3 != 0) Player->Make(choice[size_t(Choice.Next(int(choice.size())))]);
        Settle();
        ExpectSameBoard();
        EXPECT_THAT(TakeComplaints(), testing::IsEmpty()) << "after move " << i;
    }
}

// It counts within one process, so a level that is run alone gets another number than in the full
// run.
static std::uint64_t game = 0; // numbered, so that each run plays the same ones

TEST_P(EnginePlayTest, ShowsWhatTheEngineHasDecided) {
    QuillConfig config = ReadLevelText(GetParam());
    config.Settings = {};
    Level = std::make_unique<Engine>(config, Player);
    // Has to be set before Start, so that what is drawn from there on follows the seed.
    const_cast<Services&>(Level->State()).random.Recorded = Random(++game);
    Board.SetCommandProvider(Level->Commands());
    Level->Start();
    Settle();
    ExpectSameBoard();
    // Drops what was logged while the level was set up, so that Play answers for its own moves
    // only.
    TakeComplaints();
    Play(150);
    Level->Dispose();
}

// The limits are far out of reach of 150 rounds: 900 moves, and 9000 red chips would take 60 in
// each. The grid has the 12 columns and 9 rows that ExpectSameBoard goes through.
constexpr const char* Plain = R"(MoveLimit 900
BuildingType None
Colours Red Blue Green Yellow Purple
CollectColor Red 9000
cells
  _ _ v v v v v v v v _ _
  _ _ . . . . . . . . _ _
  _ _ . . . . . . . . _ _
  _ _ . . . . . . . . _ _
  _ _ . . . . . . . . _ _
  _ _ . . . . . . . . _ _
  _ _ . . . . . . . . _ _
  _ _ . . . . . . . . _ _
  _ _ _ . . . . . . _ _ _
where
  v  Entry Slots
)";

// The signs of the cells are explained under "where". PortalIn names its exit as column and row:
// 5:6 is the "o", two rows below the "i" at 5:4, with a hole between them. The chips are laid out
// on the same grid, and places under milk have none.
constexpr const char* Obstacles = R"(MoveLimit 900
BuildingType None
Colours Red Blue Green Yellow Purple
CollectColor Red 9000
cells
  _ _ v v v v v v v v _ _
  _ _ . . . . . . . . _ _
  _ _ r . g g . s s . _ _
  _ _ . . g g . s s . _ _
  _ _ d . . i . . . . _ _
  _ _ d T T _ . m m . _ _
  _ _ . . . o . m m . _ _
  _ _ . . . . . . . . _ _
  _ _ _ B B B B B B _ _ _
where
  v  Entry Slots
  r  Rope 1
  g  Grass 2
  s  Straw 2
  d  Ground 2
  T  Stone 2
  m  Milk
  i  PortalIn 5:6
  o  PortalOut
  B  Basket
chips
  . . * * * * * * * * . .
  . . * Egg * * * Egg * * . .
  . . * * * * * * * * . .
  . . * * * * * * * * . .
  . . *+1 * * * * * *+2 * . .
  . . * * * . Nut . . Box2 . .
  . . * * * * Nut2 . . Box . .
  . . * * Worm * * * * * . .
  . . . * * * * * * . . .
)";

INSTANTIATE_TEST_SUITE_P(, EnginePlayTest, testing::Values(Plain, Obstacles));

} // namespace
} // namespace Tallow
