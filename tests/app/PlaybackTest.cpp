/*
 * Plays random and scripted moves on the real scene and holds what is drawn against the engine's
 * board. Begin seeds the app and the test's own choices, starts a level and settles it. AnyMove,
 * Give and Play then change the board, and Settle or Rest must follow before a comparison means
 * anything. Settle plays frames until both sides are calm, turns each cell of either side into
 * text and compares the texts. A failed assertion leaves just the method it stands in, so the
 * loops ask HasFailure before they go on. The maps replace the first level to bring chosen
 * obstacles together.
 */
#include "data/progress/AppModel.h"
#include "engine/rules/Rule.h"
#include "framework/events/EventsBus.h"
#include "framework/scenes/LoadSceneCommands.h"
#include "match3/board/BaseCellView.h"
#include "match3/board/BaseSlotView.h"
#include "match3/board/BoardGeometry.h"
#include "match3/board/CellProcessors.h"
#include "match3/board/DistortionEffect.h"
#include "match3/board/EffectsManager.h"
#include "match3/board/GameAudioEffects.h"
#include "match3/board/GameM3Settings.h"
#include "match3/board/GameWorkedGameFieldView.h"
#include "match3/session/LevelEvents.h"
#include "match3/session/Match3Initer.h"
#include "platform/graphics/SpriteRenderer.h"
#include "tests/app/PlayTest.h"
#include "tests/framework/LogLines.h"
#include "toolkit/audio/AudioClipNames.h"

namespace Tallow {
namespace {

using namespace testing;
using QuillEngine::ValidMove;
namespace Requests = QuillEngine::Requests;

constexpr SlotType Specials[] = {SlotType::Petard, SlotType::Bomb, SlotType::Dynamite, SlotType::Barrel,
                                 SlotType::Rainbow};

/// The real scene with the real templates: whatever the player does, the screen comes to show the engine's
/// board, without complaint and without standing still on the way.
struct PlaybackTest : PlayTest {
    /// The same seed plays the same game.
    void Begin(int level, int seed) {
        // The old game ends before the seed changes, and the seed is in place before the next
        // start. The test's own choices restart from the same number, so a failing game can be
        // replayed from it.
        Quit();
        AppModel::Seed = seed;
        _choice = Random(std::uint64_t(seed));
        Start(level);
        // Enough moves that a level's own limit doesn't cut a random game short.
        Session().SendCommand(Requests::SetMovesCommand{900});
        LogLines::Take();
        Settle();
    }
    /// On a map that stands in for the first level.
    void Begin(const std::string& map, int seed) {
        // The header goes in front of the map, and the level has to be replaced before the other
        // Begin loads level 1.
        UseLevel("MoveLimit 900\nBuildingType None\n" + map);
        Begin(1, seed);
    }

    IGameWorkedGameFieldView& Field() { return Session().GameField(); }
    bool IsOver() { return Board().contexts.game.hasGameResult(); }

    // Picks one of the engine's valid moves, or nothing if there is none. Each call draws from
    // _choice, so an added or dropped draw changes the rest of a seeded game.
    std::optional<ValidMove> AnyMove() {
        auto moves = GetAllValidMoves(Board(), Board().chips.Entities());
        if (moves.empty()) return {};
        ValidMove move = moves[size_t(_choice.Next(int(moves.size())))];
        // A special chip is tapped twice, or swapped with a neighbour.
        Index2D beside =
            _choice.Next(2) ? Index2D{move.From.x + 1, move.From.y} : Index2D{move.From.x, move.From.y + 1};
        // Only a tap, whose two ends are equal, may become a swap: a tap on 4:7 can turn into 4:7
        // to 5:7 or 4:7 to 4:8. Contains comes first, so that a place off the board isn't asked
        // whether it can move.
        if (move.From == move.To && _choice.Next(2) && Board().Contains(beside) &&
            PlaceIsAvailableToMoves(Board(), beside))
            move.To = beside;
        return move;
    }
    void Give(SlotType type, std::optional<Index2D> index = {}) {
        Session().SendCommand(Requests::ChangeSlotCommand{type, index, _choice.Next(2) == 0});
        Settle();
    }

    /// Until the player may move again, or the level is over; then the two boards are compared.
    void Settle() {
        // Both are seconds on the game's clock: the first bounds a stretch in which the pose stays
        // the same, the second the whole wait.
        constexpr double LongestStandstill = 0.3, LongestMove = 40;
        LevelEnd end;
        std::vector<float> pose;
        double start = Clock::Time(), lastChange = start;
        // Three calm frames in a row are needed, as one quiet frame may lie between two steps of a
        // move. Calm, calm, busy sets the count back to 0, and three more calm frames must follow.
        for (int calm = 0; calm < 3 && !end.HasCome;) {
            PlayFrame();
            // The condition covers the whole chain before the question mark. Once the level is
            // over the count stays at 0, so the loop then ends by the finish event and not by
            // calm.
            calm = Field().IsLocked() || !IsQuiet(Board()) || IsOver() ? 0 : calm + 1;
            // The floats are compared exactly, so the slightest motion restarts the standstill
            // clock. A slow effect restarts it too, even while no chip moves.
            if (std::vector<float> now = Pose(); now != pose || IsWatching()) {
                pose = std::move(now);
                lastChange = Clock::Time();
            }
            if (IsOver()) lastChange = Clock::Time(); // the goal panel has its say
            // The streamed text is built only if the assertion fails. That matters because Stuck
            // plays on for many frames and takes the complaints.
            ASSERT_LT(Clock::Time() - lastChange, LongestStandstill) << "Nothing moves\n" << Stuck();
            ASSERT_LT(Clock::Time() - start, LongestMove) << Stuck();
            ExpectNoChipEntersAnObstacle();
        }
        // Reached only when the loop ended without a failed wait, since a comparison in the middle
        // of a move would report differences that mean nothing.
        ExpectSameBoard();
        ExpectSameGoals();
        // Asked after each move, so that a complaint is reported within the trace of the move that
        // raised it and not just in TearDown.
        EXPECT_THAT(Complaints.Take(), IsEmpty());
    }
    /// And until the last bump is over.
    void Rest() {
        Settle();
        if (IsOver()) return;
        // Settle lets go while chips may still bump; these 55 frames give the bumps time to end
        // before places and scales are checked.
        for (int frame = 0; frame < 55; ++frame) PlayFrame();
        ExpectAllAtRest();
    }

    // Begin must leave a settled board. It is called with 0 first and with the next number
    // whenever a level ends, while the count of moves runs on: a game won at move 7 is followed by
    // move 8 of the next game. Gifts come before moves 0, 3, 6 and so on.
    void PlayRandomMoves(int count, const std::function<void(int game)>& begin, bool withGifts = false) {
        int game = 0;
        begin(game);
        for (int made = 0; made < count && !HasFailure(); ++made) {
            SCOPED_TRACE(Format("game {0}, move {1}", game, made));
            if (withGifts && made % 3 == 0) Give(Specials[_choice.Next(5)]);
            auto move = AnyMove();
            // Without a valid move there is nothing to play, and the optional must not be read.
            ASSERT_TRUE(move);
            Play(*move);
            made % 4 == 0 ? Rest() : Settle(); // mostly the next move comes while chips still bump
            if (IsOver()) begin(++game);
        }
    }

    struct LevelEnd {
        bool HasCome = false;
        // The listener holds the address of this object, so a LevelEnd must stay where it was made
        // and must not be copied or moved.
        Subscription Listening = EventsBus::Listen<LevelFinishedEvent>([this] { HasCome = true; });
    };

    /// All that a player sees of the chips and of what flies, but for what never stands still.
    std::vector<float> Pose() {
        // Four numbers for each active chip: x, y, scale and the progress of its animation. Chips
        // that appear or go change the length, which also counts as a change.
        std::vector<float> pose;
        for (SceneObject* chip : Field().SlotsTransform().Children()) {
            if (!chip->IsActive()) continue;
            auto* animator = chip->Get<Animator>();
            // In the default state the progress counts as 0, so a chip at rest can't pass for a
            // moving one through its animation clock alone.
            float acting =
                animator && animator->State() != AnimatorStatesType::Default ? animator->NormalizedTime() : 0;
            pose.insert(pose.end(),
                        {chip->LocalPosition().x, chip->LocalPosition().y, chip->LocalScale().x, acting});
        }
        // A cell adds only the number of its children: a layer that comes or goes is a change, the
        // motion of a layer is not.
        for (SceneObject* cell : Field().CellsTransform().Children())
            pose.push_back(float(cell->Children().size()));
        return pose;
    }
    /// The banner of a shuffle, rising water and a rainbow at work take their time.
    bool IsWatching() {
        for (auto* effect : Scenes::FindComponents<AnimatedEffectController>())
            for (const char* slow : {"Reshuffle", "Rainbow", "WaterAppear"})
                if (effect->Object().Name().starts_with(slow)) return true;
        for (const auto& chip : Field().SlotViews())
            if (chip && chip->Type() == SlotType::Rainbow &&
                chip->Transform().Get<Animator>()->State().ends_with("Activation"))
                return true;
        return false;
    }
    /// What the player of commands says when it has waited long enough.
    std::string Stuck() {
        // Plays at most 660 frames and stops early if the field unlocks, so that a wait that gives
        // up in that time can still add its complaint to the message.
        for (int frame = 0; frame < 11 * 60 && Field().IsLocked(); ++frame) PlayFrame();
        return PrintToString(Complaints.Take());
    }

    // Both sides are written by this one method, so equal chips give equal texts. A red ordinary
    // chip with index 7 and no ice reads "Red Ordinary #7, 1 layers, 0 of ice".
    static std::string DescribeChip(SlotType type, int creationIndex, std::optional<SlotColor> color,
                                    int layers, int ice) {
        return Format("{0} {1} #{2}, {3} layers, {4} of ice", color ? EnumName(*color) : "", EnumName(type),
                      creationIndex, layers, ice);
    }
    std::string EngineAt(Index2D index) {
        std::string text;
        if (auto* entity = Board().Slot(index)) {
            QuillEngine::CreatableSlot chip(*entity);
            // The colour is written for these two types only, to match the screen's side, where
            // only a coloured view gives one.
            bool isColored = chip.SlotType == SlotType::Ordinary || chip.SlotType == SlotType::Worm;
            // The engine counts ice among the layers and the view counts it apart. With 3 layers
            // of which 2 are ice, both sides must read "1 layers, 2 of ice".
            text = DescribeChip(chip.SlotType, chip.CreationIndex,
                                isColored ? std::optional(chip.SlotColor) : std::nullopt,
                                chip.LayersCount - chip.IceLayers, chip.IceLayers);
        }
        // Starts at the child, so the bare cell itself isn't written, and follows the chain down.
        // The screen's side must list its layers in the same order for the texts to agree.
        if (auto* cell = Board().Cell(index))
            for (auto layer = QuillEngine::CreatableCell(*cell).childCell; layer; layer = layer->childCell)
                text += Format(" / {0} #{1}", EnumName(layer->cellType), layer->creationIndex);
        return text;
    }
    // The same text as EngineAt, read from the views. A missing view gives no text, which matches
    // only if the engine has nothing there either.
    std::string ScreenAt(Index2D index) {
        std::string text;
        // Nobody waits for the end of a chip that a pig or a basket takes.
        if (ISlotView* chip = Field().SlotViews().GetItem(index); chip && chip->Layer() > 0) {
            // A failed cast gives null, which here means a chip without colour or one that can't
            // be iced.
            auto* colored = dynamic_cast<BaseColoredSlotView*>(chip);
            auto* iced = dynamic_cast<IIced*>(chip);
            text = DescribeChip(chip->Type(), chip->CreationIndex(),
                                colored ? std::optional(colored->Color()) : std::nullopt, chip->Layer(),
                                iced ? iced->IceLayer() : 0);
        }
        // HasChildBy serves as a loop: the callback answers false each time, so the search doesn't
        // stop at the first layer.
        if (ICellView* cell = Field().CellViews().GetItem(index))
            cell->HasChildBy([&](const ICellView& layer) {
                text += Format(" / {0} #{1}", EnumName(layer.Type()), layer.CreationIndex());
                return false;
            });
        return text;
    }
    // Compares what is left of each goal, keyed by mode and target: 10 wanted and 4 collected must
    // show as 6. Completed icons are skipped, so the maps agree only if the engine no longer lists
    // those goals.
    void ExpectSameGoals() {
        std::map<std::pair<GameMode, int>, int> left, shown;
        for (const auto* goal : Board().goals)
            left[{goal->goalType(), goal->goalTarget()}] = goal->goalCount() - goal->goalCollected();
        for (const auto& [mode, icons] : DIContainerShell::Container().Resolve<GoalsView>()->Container())
            for (const auto& [id, icon] : icons)
                if (!icon->IsCompleted()) shown[{mode, id}] = icon->Count();
        EXPECT_EQ(shown, left);
    }
    // Besides equal texts, no cell may still have moves queued, or a chip could leave its place
    // after the comparison.
    void ExpectSameBoard() {
        Field().SlotViews().ForEach([&](int x, int y, const Handle<ISlotView>&) {
            EXPECT_EQ(ScreenAt({x, y}), EngineAt({x, y})) << "at " << x << ":" << y;
            EXPECT_THAT(Field().MoveOrder().GetItem({x, y}), IsEmpty()) << "at " << x << ":" << y;
        });
    }

    // Runs in each frame of Settle. A view may already belong to a cell whose top layer blocks
    // movement, but only if it is drawn less than 65 units from that cell's place. Farther off,
    // the player would see it slide into the obstacle.
    void ExpectNoChipEntersAnObstacle() {
        Field().SlotViews().ForEach([&](int x, int y, const Handle<ISlotView>& chip) {
            ICellView* cell = Field().CellViews().GetItem({x, y});
            ICellView* top = cell ? cell->TryGetChild(false) : nullptr;
            if (!chip || !top || !top->IsMoveBlocking()) return;
            float distance = glm::distance(glm::vec2(chip->Transform().LocalPosition()),
                                           glm::vec2(GameFieldHelper::IndexToWorld({x, y})));
            ASSERT_LT(distance, 65) << "a chip falls into " << EnumName(top->Type()) << " at " << x << ":"
                                    << y;
        });
    }

    /// Each chip stands whole in its place, and nothing dead is left on the screen.
    void ExpectAllAtRest() {
        // Counts the active chips that the grid knows, for the comparison with the scene at the
        // end.
        size_t shown = 0;
        Field().SlotViews().ForEach([&](int x, int y, const Handle<ISlotView>& chip) {
            SCOPED_TRACE(Format("at {0}:{1}, {2}", x, y, ScreenAt({x, y})));
            if (ICellView* cell = Field().CellViews().GetItem({x, y})) ExpectLayersShown(*cell);
            if (!chip) return;
            SceneObject& object = chip->Transform();
            ICellView* top = Field().CellViews().GetItem({x, y})->TryGetChild(false);
            // A chip may be hidden only beneath a layer that covers it or under water. It isn't
            // counted, and the checks of its place don't apply.
            if (!object.IsActive()) {
                EXPECT_TRUE(top && (TopLevelProvider::IsValid(*top) || top->Type() == CellType::Water));
                return;
            }
            ++shown;
            EXPECT_FALSE(chip->IsLocked());
            EXPECT_LT(glm::distance(object.LocalPosition(), FieldExtentions::RestOf({x, y})), 0.01f);
            EXPECT_EQ(object.GetInChildren<SpriteRenderer>()->Alpha(), 1);
            EXPECT_EQ(object.Get<Animator>()->State(), AnimatorStatesType::Default);
            // A chip that still has ice is excused from the scale check; the others must be back
            // at full size.
            if (auto* iced = dynamic_cast<IIced*>(chip.Get()); !iced || iced->IceLayer() == 0) {
                EXPECT_NEAR(object.LocalScale().x, 1, 0.001f);
            }
        });
        auto isShownChip = [](SceneObject* child) { return child->IsActive() && child->Get<BaseSlotView>(); };
        // The grid can't reveal a view it has let go of. Counting active chips among the scene's
        // children does: one left behind makes this number larger than shown.
        EXPECT_EQ(size_t(std::ranges::count_if(Field().SlotsTransform().Children(), isShownChip)), shown);
    }
    // Looks from the scene back to the cell: each layer drawn must be the one the cell finds under
    // its creation index. Otherwise it was removed from the cell but not from the screen.
    static void ExpectLayersShown(ICellView& cell) {
        using enum CellType;
        for (SceneObject* child : cell.Transform().Children()) {
            auto* layer = child->Get<BaseCellView>();
            // Children that aren't layers are passed over, and so are these four types, which
            // aren't looked up among the cell's children.
            if (!layer || std::set{Basket, Fence, PortalIn, PortalOut}.contains(layer->Type())) continue;
            EXPECT_EQ(cell.TryGetChild(layer->CreationIndex(), false), layer) << "a dead " << child->Name();
        }
        if (ICellView* top = cell.TryGetChild(false)) {
            EXPECT_TRUE(top->Transform().IsActive());
        }
    }

    /// More games than usual, for whoever hunts a rare fault: TALLOWMERE_GAMES=50.
    static int Games() { return getenv("TALLOWMERE_GAMES") ? atoi(getenv("TALLOWMERE_GAMES")) : 1; }

    // Begin replaces this seed, so draws count as repeatable only after it.
    Random _choice{0};
};

// The maps are 12 columns by 9 rows, and places are column first, counted from 0 at the upper
// left. The goal of 9000 reds is far beyond what these short games collect, so they aren't won by
// chance.
constexpr const char* Plain = R"(Colours Red Blue Green Yellow Purple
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

// Puts many kinds of obstacles on one board, so that falling chips meet them in combination.
// PortalIn 5:6 names the place of its exit: the letter o stands in column 5, row 6, and must move
// together with that number.
constexpr const char* Obstacles = R"(Colours Red Blue Green Yellow Purple
CollectColor Red 9000
cells
  v v v v v v v v v v v v
  . . . . . . . . . . . .
  x . r . g g . s s . R R
  x . . . g g . s s . R R
  . . d . . i . . . . f .
  w . d T T _ . m m . f .
  w . . . . o . m m . . D
  G G . . . . . . . . D D
  . . . B B B B B B . . .
where
  v  Entry Slots
  r  Rope 1
  R  Rope 2
  g  Grass 2
  G  Ground 2 / Grass 1
  s  Straw 2
  d  Ground 2
  D  Dirt
  T  Stone 2
  m  Milk
  w  Wax 2
  x  Box
  f  Fence Left
  i  PortalIn 5:6
  o  PortalOut
  B  Basket
chips
  * * *   *    *    *    *       *      *   *    *     *
  * * *   Egg  *    *    *       Egg    *   *    *     *
  * * *   *    *    *    *       *      *   *    *     *
  * * *   *    Bomb Nut  *       Petard *   *    *     *
  * * *+1 *    *    *    *       *      *+2 *    *     *
  * * *   *    *    .    Nut     .      .   Box2 *     *
  * * *   *    *    *    Nut2    .      .   Box  Chick3 *
  * * *   *    Worm2 *   Bomb+1  *      *   *    *     *
  * * *   *    *    *    *       *      *   *    *     *
)";

// Goals of 900 keep the pigs, moles and wheat in play through short games.
constexpr const char* Animals = R"(Colours Red Blue Green Yellow
CollectColor Red 9000
CollectCell Pig 900
CollectCell Mole 900
FillField Wheat 900
cells
  v v v v v v v v v v v v
  . . . . . . . . . . . .
  . . . . . . . . . . . .
  . . . . . . . . . . . .
  . D D D . . . . m . . .
  . D p D . . . . . . . .
  . D D D . . . . . . w w
  . . . . t s s . . . w W
  h . . . b . . . . . w w
where
  h  Wheat
  t  Mouse Top
  b  Mouse Bottom
  v  Entry Slots
  D  Dirt
  p  Dirt / Pig
  m  Mole 2
  s  Snail 2
  w  Water 1
  W  WaterGenerator
)";

// The bomb at 5:7 has an apple on either side and the bubble right beneath it, so one blast
// reaches them together. The test taps that place, so the map and its numbers belong together.
constexpr const char* Fruit = R"(Colours Red Blue Green Yellow Purple Bilberry
CollectColor Red 9000
cells
  _ _ _ _ _ _ _ _ _ _ _ _
  _ _ _ _ _ _ _ _ _ _ _ _
  _ _ _ _ _ _ _ _ _ _ _ _
  _ _ _ _ _ _ _ _ _ _ _ _
  _ _ _ v v v v v _ _ _ _
  _ _ _ . . . . . _ _ _ _
  _ _ _ . . . . . _ _ _ _
  _ _ _ . . . . . _ _ _ _
  _ _ _ . . . . . _ _ _ _
where
  v  Entry Slots
chips
  . . . . .     .      .      .      . . . .
  . . . . .     .      .      .      . . . .
  . . . . .     .      .      .      . . . .
  . . . . .     .      .      .      . . . .
  . . . * *     *      *      *      . . . .
  . . . * *     *      *      *      . . . .
  . . . * *     *      *      *      . . . .
  . . . * Apple Bomb   Apple3 *      . . . .
  . . . * *     Bubble *      Petard . . . .
)";

/// Once its petard is spent, no three chips can stand in a line.
constexpr const char* Hopeless = R"(Colours Red Blue Green
CollectColor Red 9000
cells
  _ _ _ _ _ v v _ _ _ _ _
  _ _ _ _ _ . . _ _ _ _ _
  _ _ _ _ _ _ _ _ _ _ _ _
  _ _ _ _ _ _ _ _ _ _ _ _
  _ _ _ _ _ _ _ _ _ _ _ _
  _ _ _ _ _ _ _ _ _ _ _ _
  _ _ _ _ _ _ _ _ _ _ _ _
  _ _ _ _ _ _ _ _ _ _ _ _
  _ _ _ _ _ _ _ _ _ _ _ _
where
  v  Entry Slots
chips
  . . . . . *      * . . . . .
  . . . . . Petard * . . . . .
  . . . . . .      . . . . . .
  . . . . . .      . . . . . .
  . . . . . .      . . . . . .
  . . . . . .      . . . . . .
  . . . . . .      . . . . . .
  . . . . . .      . . . . . .
  . . . . . .      . . . . . .
)";

/// Once the petard has gone off, red chips run in two circles until the portals are locked, and end in lines.
constexpr const char* Circles = R"(Colours Red Blue Green
CollectColor Red 9000
cells
  _ a _ _ _ . _ _ _ . _ .
  _ . _ _ _ . _ _ _ _ _ _
  _ . _ _ _ f _ _ _ _ _ _
  _ A _ _ b f _ _ _ _ _ _
  _ . _ _ _ B _ _ _ _ _ _
  _ _ _ _ _ _ _ _ _ _ _ _
  _ _ _ _ _ _ _ _ _ _ _ _
  _ _ _ _ _ _ _ _ _ _ _ _
  _ _ _ _ _ _ _ _ _ _ _ _
where
  a  PortalOut
  A  PortalIn 1:0
  b  PortalOut
  B  Fence Top / PortalIn 4:3
  f  Fence Left
chips
  . R   . . . R . . . Petard . Petard
  . -   . . . R . . . .      . .
  . -   . . . - . . . .      . .
  . R+1 . . R - . . . .      . .
  . R   . . . - . . . .      . .
  . .   . . . . . . . .      . .
  . .   . . . . . . . .      . .
  . .   . . . . . . . .      . .
  . .   . . . . . . . .      . .
)";

struct AuthoredLevelTest : PlaybackTest, WithParamInterface<int> {};

TEST_P(AuthoredLevelTest, ShowsTwentyFiveRandomMoves) {
    // The level is part of the seed: game 1 of level 3 gets 3001, and a failure names the one game
    // to replay.
    PlayRandomMoves(25 * Games(), [this](int game) { Begin(GetParam(), GetParam() * 1000 + game); });
}

TEST_P(AuthoredLevelTest, ShowsBlastsAndRainbows) {
    PlayRandomMoves(
        9 * Games(), [this](int game) { Begin(GetParam(), GetParam() * 2000 + game); }, true);
}

// The upper end is left out, so levels 1 to 20 are played. Each number becomes part of its test's
// name.
INSTANTIATE_TEST_SUITE_P(, AuthoredLevelTest, Range(1, 21), PrintToStringParamName());

TEST_F(PlaybackTest, ShowsAllObstaclesTogether) {
    for (int seed = 0; seed < 2 * Games() && !HasFailure(); ++seed) {
        SCOPED_TRACE(seed);
        // Odd seeds play with gifts, even ones without. Twenty moves can start at most twenty
        // further games, so the hundreds keep the seeds of two rounds apart.
        PlayRandomMoves(
            20, [&](int game) { Begin(Obstacles, seed * 100 + game); }, seed % 2);
    }
}

TEST_F(PlaybackTest, ShowsAnimalsAndWater) {
    for (int seed = 0; seed < 2 * Games() && !HasFailure(); ++seed) {
        SCOPED_TRACE(seed);
        PlayRandomMoves(
            20, [&](int game) { Begin(Animals, seed * 100 + game); }, seed % 2);
    }
}

TEST_F(PlaybackTest, ShowsLinesThatChipsCompleteAfterRunningInACircle) {
    Begin(Circles, 1);
    // Taps the petard at 9:0; the one at 11:0 has to survive.
    Play({{9, 0}, {9, 0}});
    // Nothing is shown until the engine has locked the portals.
    ASSERT_TRUE(PlayUntil([&] { return IsQuiet(Board()); }, 5));
    // Only now, since Settle would have taken the wait for the engine as a standstill of more than
    // 0.3 seconds.
    Rest();
    // Of six red chips and two petards, five reds and the tapped petard are gone.
    EXPECT_EQ(Board().chips.Count(), 2u); // the one that was iced, and the other petard
}

TEST_F(PlaybackTest, ShowsEveryPairOfSpecialChips) {
    constexpr Index2D First{4, 7}, Second{5, 7}, Bystander{5, 8};
    int seed = 0;
    for (SlotType first : Specials)
        for (SlotType second : Specials) {
            SCOPED_TRACE(EnumName(first) + " into " + EnumName(second));
            // A fresh board for every fifth pair: seed is 0, 5, 10, 15 and 20 when asked, and
            // Begin gets it already raised by one.
            if (seed++ % 5 == 0) Begin(Plain, seed);
            Give(first, First);
            Give(second, Second);
            // The index runs from 1 to 4, so the third chip, beneath the second, is anything but a
            // petard.
            Give(Specials[seed % 4 + 1], Bystander);
            // Noted before the move, because the swap changes places while the creation index
            // stays with the chip. After the blasts it is looked for over the whole board.
            int goesOff = Board().Slot(first == SlotType::Rainbow ? Second : First)->creationIndex();
            Play({First, Second});
            Rest();
            // A failure inside Rest or Give returns only from there; this ends the test before the
            // next pair plays on a broken board.
            ASSERT_FALSE(HasFailure());
            for (const auto& chip : Field().SlotViews())
                ASSERT_FALSE(chip && chip->CreationIndex() == goesOff);
        }
}

TEST_F(PlaybackTest, AnImpatientFingerBreaksNothing) {
    for (int seed = 0; seed < Games() && !HasFailure(); ++seed) {
        Begin(Obstacles, seed);
        int before = Board().spentMoves;
        for (int i = 0; i < 600; ++i) {
            // Columns stop at 10, so that the neighbour on the right, at most 11, is still on the
            // board.
            Index2D any{_choice.Next(11), _choice.Next(9)};
            // A valid move is tried only on a quiet engine and not in each fourth round. The rest
            // are blind taps or swipes to the right, mostly into a board still at work.
            auto move = IsQuiet(Board()) && i % 4 ? AnyMove() : std::nullopt;
            Play(move.value_or(ValidMove{any, {any.x + _choice.Next(2), any.y}}));
        }
        Rest();
        // Proves that real moves got through, as a board that ignored the finger would pass the
        // other checks.
        EXPECT_GT(Board().spentMoves, before + 5);
    }
}

TEST_F(PlaybackTest, AShuffleBringsEveryChipToItsNewPlace) {
    Begin(Obstacles, 1);
    std::vector<float> before = Pose();
    Session().SendCommand(Requests::MixCommand{});
    Rest();
    // Rest has compared the boards already; this rules out a shuffle that changed nothing.
    EXPECT_NE(Pose(), before);
}

TEST_F(PlaybackTest, ABoardThatNoShuffleHelpsIsLostOnce) {
    Begin(Hopeless, 1);
    // Announced beforehand, or the complaint would fail the test.
    Complaints.Expect("Can't mixing");
    int losses = 0;
    Subscription listening = EventsBus::Listen<LevelFinishedEvent>(
        [&](const LevelFinishedEvent& e) { losses += e.FinishType == LevelFinishedEvent::Loose; });
    Play({{5, 1}, {5, 1}});
    ASSERT_TRUE(PlayUntil([&] { return losses > 0; }, 10));
    // One more second, in which a second loss would show itself.
    PlayFor(1);
    EXPECT_EQ(losses, 1);
}

TEST_F(PlaybackTest, BubblesAndApplesBreakAndFlyOff) {
    Begin(Fruit, 1);
    auto& goals = *DIContainerShell::Container().Resolve<GoalsView>();
    auto isLeft = [this](SlotType type) {
        return std::ranges::any_of(Board().chips, [type](auto* chip) { return chip->slotType() == type; });
    };
    Play({{5, 7}, {5, 7}});
    // Checked right after the tap and before Rest, since the flight is over by the time the board
    // is at rest.
    EXPECT_TRUE(PlayUntil([&] { return goals.AppleTweenCount() == 1; }, 1));
    Rest();
    EXPECT_FALSE(isLeft(SlotType::Bubble));
    EXPECT_TRUE(isLeft(SlotType::Apple)); // the wrapped one
}

TEST_F(PlaybackTest, AnIdlePlayerGetsAHintThatTheNextMoveEnds) {
    Begin(Plain, 1);
    auto isHinting = [this] { return !Field().HelpSlots().empty(); };
    // Stops half a second short of the delay, because part of it may have passed while Begin
    // settled.
    EXPECT_FALSE(PlayUntil(isHinting, GameM3Settings::HelpDelay - 0.5));
    ASSERT_TRUE(PlayUntil(isHinting, 1));
    // Read only after the assertion above, as an empty list has no last chip.
    SceneObject& leaning = Field().HelpSlots().back()->Transform();
    glm::vec3 rest = leaning.LocalPosition();
    EXPECT_TRUE(PlayUntil([&] { return glm::distance(leaning.LocalPosition(), rest) > 12; }, 0.3));

    Play(*AnyMove());
    Rest();
    EXPECT_FALSE(isHinting());
    EXPECT_TRUE(PlayUntil(isHinting, GameM3Settings::HelpDelay));
}

TEST_F(PlaybackTest, ALevelCanBeLeftAtAnyMomentOfAMove) {
    Begin(Plain, 1);
    // Leaves after 5, 20, 35 and so on up to 125 frames, nine moments in all. Odd numbers swap two
    // rainbows, even ones a rainbow with a bomb.
    for (int frames = 5; frames < 140 && !HasFailure(); frames += 15) {
        SCOPED_TRACE(frames);
        Give(SlotType::Rainbow, Index2D{5, 6});
        Give(frames % 2 ? SlotType::Rainbow : SlotType::Bomb, Index2D{6, 6});
        Play({{5, 6}, {6, 6}});
        for (int frame = 0; frame < frames; ++frame) PlayFrame();

        // The handle doesn't keep the field alive: it turns empty when the old scene is gone, and
        // that is what the wait below asks for.
        Handle<IGameWorkedGameFieldView> left = &Field();
        AppScope().Run(
            LoadMatch3SceneCommand().ExecuteAsync(std::make_shared<Match3Initer>(LevelStart::Of(1))));
        ASSERT_TRUE(PlayUntil([&] { return !left; }, 5));
        EXPECT_THAT(Scenes::FindComponents<AnimatedEffectController>(), IsEmpty());
        ASSERT_TRUE(PlayUntil([&] { return IsPlayable(); }, 10));
        Rest();
    }
}

TEST_F(PlaybackTest, MatchesSoundHigherUntilTheNextSwap) {
    Begin(Plain, 1);
    for (int i = 0; i < 6; ++i) {
        EventsBus::Publish(GameAudioEffectEvent{AudioClipNames::IncrementableChipExplison, 3});
        if (i == 3) EventsBus::Publish(SwapSlotsEvent{});
    }
    std::string steps;
    for (const std::string& line : LogLines::Take())
        if (line.find("chip_expl_") != line.npos) steps += line.back();
    // The step rises 0, 1, 2 and stays at 2 for the fourth sound. The swap after it resets the
    // step, so the last two sound as 0 and 1.
    EXPECT_EQ(steps, "012201");
}

TEST_F(PlaybackTest, TheBoardIsGrabbedForAnEffectThatBendsIt) {
    Begin(Plain, 1);
    // Emptied first, so that a texture found afterwards can only come from the effect's start.
    GlobalProperties().SetTexture("_GrabTexture", nullptr);
    SceneObject::Create("Wave").Add<DistortionEffectStarter>();
    EXPECT_TRUE(GlobalProperties().GetTexture("_GrabTexture"));
    // Global properties aren't part of the scene, so the test takes its texture out again.
    GlobalProperties().SetTexture("_GrabTexture", nullptr);
}

TEST_F(PlaybackTest, TheBoardFadesAsOnePicture) {
    Begin(Plain, 1);
    auto& field = dynamic_cast<GameWorkedGameFieldView&>(Field());
    field.Hide();
    Handle<SpriteRenderer> snapshot = Scenes::FindNamed("Snapshot")->Get<SpriteRenderer>();
    PlayFor(GameM3Settings::HideFieldTime / 2);
    EXPECT_THAT(snapshot->Alpha(), testing::AllOf(Gt(0), Lt(1)));
    EXPECT_TRUE(snapshot->IsVisible());
    // The chips mustn't be drawn themselves while the snapshot fades, or they would show through
    // it.
    EXPECT_FALSE(field.SlotViews().GetItem({5, 5})->Transform().GetInChildren<SpriteRenderer>()->IsVisible());
    EXPECT_TRUE(
        PlayUntil([&] { return !snapshot && !field.Object().IsActive(); }, GameM3Settings::HideFieldTime));
}

} // namespace
} // namespace Tallow
