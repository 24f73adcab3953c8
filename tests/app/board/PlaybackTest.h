/*
 * Drives a level and checks that the screen follows the engine. Begin seeds and starts a game,
 * moves and commands go to the engine, and Settle plays frames until both sides are quiet, failing
 * if the picture stands still too long on the way. It then compares the boards place by place as
 * text, so EngineAt and ScreenAt must word the same state alike. Rest builds on Settle: it waits
 * for the last bumps and flights, then inspects the scene objects themselves. PlayRandomMoves ties
 * these together over many moves and, when a level ends, several games.
 */
#pragma once
#include "engine/rules/Cells.h"
#include "engine/rules/Rule.h"
#include "framework/events/EventsBus.h"
#include "match3/board/BoardGeometry.h"
#include "match3/board/GameFieldExtension.h"
#include "match3/board/cells/AppleCellViews.h"
#include "match3/board/cells/CellProcessors.h"
#include "match3/board/cells/HoneyCellView.h"
#include "match3/board/cells/StoveCellView.h"
#include "match3/board/motion/EffectsManager.h"
#include "match3/board/slots/BaseSlotView.h"
#include "match3/session/LevelEvents.h"
#include "match3/session/hud/GoalsView.h"
#include "tests/app/PlayTest.h"
#include "tests/framework/LogLines.h"

namespace Tallow {

namespace Requests = QuillEngine::Requests;

/// The real scene with the real templates: whatever the player does, the screen comes to show the engine's
/// board, without complaint and without standing still on the way.
struct PlaybackTest : PlayTest {
    using ValidMove = QuillEngine::ValidMove;
    // PlayRandomMoves draws an index with Next(5), and the test of pairs counts on five entries as
    // well, so a change of length has to be carried there.
    static constexpr SlotType Specials[] = {SlotType::Petard, SlotType::Bomb, SlotType::Dynamite,
                                            SlotType::Barrel, SlotType::Rainbow};

    /// The same seed plays the same game.
    void Begin(int level, int seed) {
        Quit();
        AppModel::Seed = seed;
        // Both generators start from the seed, but _choice is a copy, so drawing a move doesn't
        // shift what the game draws for its looks. This comes before Start, so that the start
        // already draws from the seed.
        _choice = Random::Looks() = Random(std::uint64_t(seed));
        Start(level);
        // Keeps a level from being lost for want of moves in the middle of a test.
        Session().SendCommand(Requests::SetMovesCommand{900});
        // Drops what the start has logged, so a test that reads the log finds only what came
        // later.
        LogLines::Take();
        // In the usual run of a single game these two still count as failures.
        if (Games() > 1) {                                     // rare, and no fault
            Complaints.Allow("Can't find moveOnLast entity");  // a chip that is freed completes a match
            Complaints.Allow("not stoping more than 10 secs"); // a whole board may come through one gap
        }
        Settle();
    }
    /// On a map that stands in for the first level.
    void Begin(const std::string& map, int seed) {
        // The map has to be in place before Begin starts level 1, which then loads it.
        UseLevel("MoveLimit 900\nBuildingType None\n" + map);
        Begin(1, seed);
    }

    IGameWorkedGameFieldView& Field() { return Session().GameField(); }
    /// The level is decided, or given up: a board that can't be shuffled ends in a window.
    bool IsOver() { return Board().contexts.game.hasGameResult() || !OpenWindows().empty(); }

    // Returns nothing when the board has no move. The draws come from _choice in a fixed order, so
    // one draw more or less changes the rest of a game with the same seed.
    std::optional<ValidMove> AnyMove() {
        auto moves = GetAllValidMoves(Board(), Board().chips.Entities());
        if (moves.empty()) return {};
        ValidMove move = moves[size_t(_choice.Next(int(moves.size())))];
        // A special chip is tapped twice, or swapped with a neighbour.
        Index2D beside =
            _choice.Next(2) ? Index2D{move.From.x + 1, move.From.y} : Index2D{move.From.x, move.From.y + 1};
        // A tap at 4:7 may so become a swap with 5:7 or 4:8. It stays a tap if the neighbour is
        // off the board or can't be moved.
        if (move.From == move.To && _choice.Next(2) && Board().Contains(beside) &&
            PlaceIsAvailableToMoves(Board(), beside))
            move.To = beside;
        return move;
    }
    // Settles at once, so the new chip is on the screen before the next move. It also draws from
    // _choice, so a gift shifts the moves that follow it.
    void Give(SlotType type, std::optional<Index2D> index = {}) {
        Session().SendCommand(Requests::ChangeSlotCommand{type, index, _choice.Next(2) == 0});
        Settle();
    }

    /// Until the player may move again, or the level is over; then the two boards are compared.
    void Settle() {
        // The first limit is for the whole wait, the second for a stretch in which nothing is seen
        // to change.
        constexpr double LongestMove = 40;
        constexpr double LongestStandstill = 0.25;
        LevelEnd end;
        std::vector<float> pose;
        double start = Clock::Time(), lastChange = start;
        // Three quiet frames in a row are needed, and a single busy one sets the count back to 0.
        // IsOver holds it at 0 too, so a decided level leaves the loop only when its finish is
        // announced or a window opens.
        for (int calm = 0; calm < 3 && !end.HasCome && OpenWindows().empty();) {
            PlayFrame();
            calm = Field().IsLocked() || !IsQuiet(Board()) || IsOver() ? 0 : calm + 1;
            // IsWatching searches the whole scene, so it is asked only after the pose has been
            // still for 0.125 seconds. If it finds something at work, that counts as a change, and
            // the limit of 0.25 isn't reached while the effect lasts.
            if (std::vector<float> now = Pose();
                now != pose || (Clock::Time() - lastChange > LongestStandstill / 2 && IsWatching())) {
                pose = std::move(now);
                lastChange = Clock::Time();
            }
            if (IsOver()) lastChange = Clock::Time(); // the goal panel has its say
            // The message is built only on failure, which matters because Stuck plays further
            // frames. A failed ASSERT leaves just this method, so callers that loop have to ask
            // HasFailure themselves.
            ASSERT_LT(Clock::Time() - lastChange, LongestStandstill) << "Nothing moves\n" << Stuck();
            ASSERT_LT(Clock::Time() - start, LongestMove) << Stuck();
            // Checked in every frame, since a chip that passes through an obstacle may look right
            // again at the end.
            ExpectNoChipEntersAnObstacle();
        }
        ExpectSameBoard();
        ExpectSameGoals();
        EXPECT_THAT(Complaints.Take(), testing::IsEmpty());
    }
    /// And until the last bump is over, and all has arrived: the meter may yet throw a rainbow.
    void Rest() {
        Settle();
        // Wants 55 frames in a row with the field unlocked, and more while the goal panel is
        // locked. A field that locks again, as for a thrown rainbow, is settled and the count
        // starts anew.
        for (int calm = 0; (calm < 55 || The<GoalsView>().IsLocked()) && !IsOver() && !HasFailure(); ++calm) {
            PlayFrame();
            if (!Field().IsLocked()) continue;
            Settle();
            calm = 0;
        }
        if (IsOver() || HasFailure()) return; // a board that was given up needn't be at rest
        // The panel is unlocked by now, so this also compares the honey and the roses, which
        // Settle leaves out while they are on their way.
        ExpectSameGoals();
        ExpectAllAtRest();
    }

    void PlayRandomMoves(int count, const std::function<void(int game)>& begin, bool withGifts = false) {
        int game = 0;
        begin(game);
        for (int made = 0; made < count && !HasFailure(); ++made) {
            SCOPED_TRACE(Format("game {0}, move {1}", game, made));
            if (withGifts && made % 3 == 0) Give(Specials[_choice.Next(5)]);
            auto move = AnyMove();
            ASSERT_TRUE(move);
            Play(*move);
            // Moves 0, 4, 8 and so on are followed by a full rest with its stricter checks.
            made % 4 == 0 ? Rest() : Settle(); // mostly the next move comes while chips still bump
            // The count of moves runs on over the games: if move 10 of 25 ends a level, the next
            // game gets the 14 that are left.
            if (IsOver()) begin(++game);
        }
    }

    struct LevelEnd {
        bool HasCome = false;
        // The handler holds the address of this object, so it has to stay where it was built.
        // Declared after the flag, the subscription is made later and ends sooner than what it
        // writes to.
        Subscription Listening = EventsBus::Listen<LevelFinishedEvent>([this] { HasCome = true; });
    };

    /// All that a player sees of the chips and of what flies, but for what never stands still.
    std::vector<float> Pose() {
        std::vector<float> pose;
        for (SceneObject* chip : Field().SlotsTransform().Children()) {
            if (!chip->IsActive()) continue;
            auto* animator = chip->Get<Animator>();
            // In the default state the time is taken as 0, or a clip that runs on there would make
            // a resting chip look busy.
            float acting =
                animator && animator->State() != AnimatorStatesType::Default ? animator->NormalizedTime() : 0;
            pose.insert(pose.end(),
                        {chip->LocalPosition().x, chip->LocalPosition().y, chip->LocalScale().x, acting});
        }
        for (SceneObject* cell : Field().CellsTransform().Children())
            for (SceneObject* layer : cell->Children())
                pose.insert(pose.end(), {layer->LocalPosition().x, layer->LocalPosition().y});
        return pose;
    }
    /// Effects, what is thrown, a rainbow at work, the stove, the animals and the bonuses take their time.
    bool IsWatching() {
        if (The<BonusesProvider>().IsActive() || Scenes::FindNamed("Bee")) return true;
        for (const char* figure : {"Hammer", "Sledgehammer", "Rooster", "Tractor", "Broom", "Racoon"})
            if (Field().Transform().Find(figure)) return true;
        for (const char* flight : {"RainbowRay", "RainbowFlight", "CookieFlight"})
            if (Scenes::FindNamed(flight)) return true;
        if (The<GoalsView>().AppleTweenCount() > 0) return true;
        auto isActing = [](const ICellView& layer) {
            auto& object = const_cast<ICellView&>(layer).Transform();
            // The girl counts as busy in any clip but her idle one.
            if (layer.Type() == CellType::AppleGirl)
                return object.GetInChildren<Skeleton>()->ClipName() != "01_sack_idle";
            auto* animator = object.Get<Animator>();
            std::string_view state = animator ? animator->State() : "";
            // A stove stays in its state after the clip has run out, so only a time between 0 and
            // 1 means that it is still moving.
            return state.starts_with("ApplesFly") || state == "back_to_1" ||
                   (state.starts_with("stove_lvl") && animator->NormalizedTime() > 0 &&
                    animator->NormalizedTime() < 1);
        };
        for (const auto& cell : Field().CellViews())
            if (cell && cell->HasChildBy(isActing)) return true;
        // Looping clips are left out, as they never end and would hide a real standstill.
        for (auto* figure : Field().CellsTransform().GetAllInChildren<Skeleton>())
            if (auto* clip = figure->Track(); clip && !clip->IsLooping && clip->Time < clip->Duration)
                return true;
        if (!Scenes::FindComponents<AnimatedEffectController>().empty()) return true;
        for (const auto& chip : Field().SlotViews())
            if (chip && chip->Type() == SlotType::Rainbow &&
                chip->Transform().Get<Animator>()->State().ends_with("Activation"))
                return true;
        return false;
    }
    /// What the player of commands says when it has waited long enough.
    std::string Stuck() {
        // At 60 frames a second this is 11 seconds, just past the 10 after which the player of
        // commands complains, so its complaint gets into the message.
        for (int frame = 0; frame < 11 * 60 && Field().IsLocked(); ++frame) PlayFrame();
        return testing::PrintToString(Complaints.Take());
    }

    // Used for both boards, so that their texts can differ only in the values, as in "Red Ordinary
    // #17, 1 layers, 0 of ice".
    static std::string DescribeChip(SlotType type, int creationIndex, std::optional<SlotColor> color,
                                    int layers, int ice) {
        return Format("{0} {1} #{2}, {3} layers, {4} of ice", color ? EnumName(*color) : "", EnumName(type),
                      creationIndex, layers, ice);
    }
    /// A stove's heat, a liana's state, a flowerbed's stage.
    static std::string StateOf(const QuillEngine::CellEntity& layer) {
        if (layer.hasStove()) return Format(" at {0}", layer.stove().steps);
        // Has to name the same layers whose views implement IAdditionalData. If a view gains that
        // interface and its type isn't added here, the boards differ although the game is right.
        bool hasState = layer.cellType() == CellType::Liana || layer.cellType() == CellType::Flowerbed;
        return hasState ? Format(" at {0}", layer.additionalData()) : "";
    }
    static std::string StateOf(const ICellView& layer) {
        if (auto* stove = dynamic_cast<const StoveCellView*>(&layer); stove && stove->IsReady())
            return Format(" at {0}", stove->State());
        auto* data = dynamic_cast<const IAdditionalData*>(&layer);
        return data ? Format(" at {0}", data->AdditionalData()) : "";
    }
    std::string EngineAt(Index2D index) {
        std::string text;
        if (auto* entity = Board().Slot(index)) {
            QuillEngine::CreatableSlot chip(*entity);
            // These must be the types whose views derive from BaseColoredSlotView, as ScreenAt
            // prints a colour for those.
            bool isColored = chip.SlotType == SlotType::Ordinary || chip.SlotType == SlotType::Worm;
            text = DescribeChip(chip.SlotType, chip.CreationIndex,
                                isColored ? std::optional(chip.SlotColor) : std::nullopt,
                                chip.LayersCount - chip.IceLayers, chip.IceLayers);
        }
        // Starts below the cell itself, which isn't printed, and goes from the top layer down. The
        // order matters, because ScreenAt's text must list the layers in the same one.
        if (auto* cell = Board().Cell(index))
            for (auto* layer = Below(*cell); layer; layer = Below(*layer))
                text += Format(" / {0} #{1}{2}", EnumName(layer->cellType()), layer->creationIndex(),
                               StateOf(*layer));
        return text;
    }
    std::string ScreenAt(Index2D index) {
        std::string text;
        // Nobody waits for the end of a chip that a pig or a basket takes.
        if (ISlotView* chip = Field().SlotViews().GetItem(index); chip && chip->Layer() > 0) {
            auto* colored = dynamic_cast<BaseColoredSlotView*>(chip);
            auto* iced = dynamic_cast<IIced*>(chip);
            text = DescribeChip(chip->Type(), chip->CreationIndex(),
                                colored ? std::optional(colored->Color()) : std::nullopt, chip->Layer(),
                                iced ? iced->IceLayer() : 0);
        }
        if (ICellView* cell = Field().CellViews().GetItem(index))
            cell->HasChildBy([&](const ICellView& layer) {
                text +=
                    Format(" / {0} #{1}{2}", EnumName(layer.Type()), layer.CreationIndex(), StateOf(layer));
                // A false answer lets HasChildBy go on to the next layer, so the whole stack gets
                // into the text.
                return false;
            });
        return text;
    }
    void ExpectSameGoals() {
        // Keyed by mode and target, so the order of the goals on either side doesn't matter.
        std::map<std::pair<GameMode, int>, int> left, shown;
        for (const auto* goal : Board().goals)
            left[{goal->goalType(), goal->goalTarget()}] = goal->goalCount() - goal->goalCollected();
        for (const auto& [mode, icons] : DIContainerShell::Container().Resolve<GoalsView>()->Container())
            for (const auto& [id, icon] : icons)
                if (!icon->IsCompleted()) shown[{mode, id}] = icon->Count();
        if (The<GoalsView>().IsLocked()) // these are counted on their way
            for (auto* goals : {&left, &shown}) {
                goals->erase({GameMode::CollectHoney, int(CellType::Honey)});
                goals->erase({GameMode::CollectRoses, int(CellType::Flowerbed)});
            }
        EXPECT_EQ(shown, left);
    }
    void ExpectSameBoard() {
        Field().SlotViews().ForEach([&](int x, int y, const Handle<ISlotView>&) {
            EXPECT_EQ(ScreenAt({x, y}), EngineAt({x, y})) << "at " << x << ":" << y;
            // A move still waiting in a place means that the screen hasn't played all it was told,
            // even if the texts agree.
            EXPECT_THAT(Field().MoveOrder().GetItem({x, y}), testing::IsEmpty()) << "at " << x << ":" << y;
        });
    }

    void ExpectNoChipEntersAnObstacle() {
        Field().SlotViews().ForEach([&](int x, int y, const Handle<ISlotView>& chip) {
            ICellView* cell = Field().CellViews().GetItem({x, y});
            ICellView* top = cell ? cell->TryGetChild(false) : nullptr;
            if (!chip || !top || !top->IsMoveBlocking()) return;
            // The chip already belongs to this place, so if its picture is far away it is still
            // travelling into a cell whose top layer blocks moves.
            float distance = glm::distance(glm::vec2(chip->Transform().LocalPosition()),
                                           glm::vec2(GameFieldHelper::IndexToWorld({x, y})));
            ASSERT_LT(distance, 65) << "a chip falls into " << EnumName(top->Type()) << " at " << x << ":"
                                    << y;
        });
    }

    /// Each chip stands whole in its place, and nothing dead is left on the screen.
    void ExpectAllAtRest() {
        // Counts the visible chips that the field knows; the last check compares this with the
        // visible chips in the scene, so one left behind by the field shows up as a surplus.
        size_t shown = 0;
        Field().SlotViews().ForEach([&](int x, int y, const Handle<ISlotView>& chip) {
            SCOPED_TRACE(Format("at {0}:{1}, {2}", x, y, ScreenAt({x, y})));
            if (ICellView* cell = Field().CellViews().GetItem({x, y})) ExpectLayersShown(*cell);
            if (!chip) return;
            SceneObject& object = chip->Transform();
            ICellView* top = Field().CellViews().GetItem({x, y})->TryGetChild(false);
            // A chip may be hidden only beneath a layer that covers it. It is then counted on
            // neither side, and its pose isn't looked at.
            if (!object.IsActive()) {
                EXPECT_TRUE(top && (TopLevelProvider::IsValid(*top) || top->Type() == CellType::Water));
                return;
            }
            ++shown;
            EXPECT_FALSE(chip->IsLocked());
            // A long wait for the last bump may end in the hint of a move.
            if (object.Get<Animator>()->State() == AnimatorTriggerTypes::Help) return;
            EXPECT_LT(glm::distance(object.LocalPosition(), FieldExtentions::RestOf({x, y})), 0.01f);
            EXPECT_EQ(object.GetInChildren<SpriteRenderer>()->Alpha(), 1);
            EXPECT_EQ(object.Get<Animator>()->State(), AnimatorStatesType::Default);
            // An iced chip is let off this check, so only chips without ice must have their full
            // size.
            if (auto* iced = dynamic_cast<IIced*>(chip.Get()); !iced || iced->IceLayer() == 0) {
                EXPECT_NEAR(object.LocalScale().x, 1, 0.001f);
            }
        });
        auto isShownChip = [](SceneObject* child) { return child->IsActive() && child->Get<BaseSlotView>(); };
        ExpectACombForEachThatIsWanted();
        EXPECT_EQ(size_t(std::ranges::count_if(Field().SlotsTransform().Children(), isShownChip)), shown);
    }
    void ExpectACombForEachThatIsWanted() {
        int wanted = 0;
        // With 10 wanted and 4 collected, 6 combs must be left on the field.
        for (const auto* goal : Board().goals)
            if (goal->goalType() == GameMode::CollectHoney)
                wanted += goal->goalCount() - goal->goalCollected();
        auto honey = Field().CellsTransform().GetAllInChildren<HoneyCellView>();
        EXPECT_EQ(std::ranges::count_if(honey, &HoneyCellView::HasComb), wanted);
    }
    static void ExpectLayersShown(ICellView& cell) {
        using enum CellType;
        for (SceneObject* child : cell.Transform().Children()) {
            auto* layer = child->Get<BaseCellView>();
            // These types are passed over, so neither their place nor their bond to the cell is
            // checked.
            if (!layer || std::set{Basket, Fence, PortalIn, PortalOut}.contains(layer->Type())) continue;
            // The cell must find this very view under its creation index; a view that outlived its
            // layer isn't found, or another one is.
            EXPECT_EQ(cell.TryGetChild(layer->CreationIndex(), false), layer) << "a dead " << child->Name();
            EXPECT_EQ(glm::vec2(child->LocalPosition()), glm::vec2(0)) << child->Name() << " is out of place";
        }
        if (ICellView* top = cell.TryGetChild(false)) {
            EXPECT_TRUE(top->Transform().IsActive());
        }
    }

    /// More games than usual, for whoever hunts a rare fault: TALLOWMERE_GAMES=50.
    static int Games() { return getenv("TALLOWMERE_GAMES") ? atoi(getenv("TALLOWMERE_GAMES")) : 1; }

    // Drives the choices of the test, not of the game; Begin seeds it anew.
    Random _choice{0};
};

} // namespace Tallow
