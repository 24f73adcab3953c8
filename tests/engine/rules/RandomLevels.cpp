/*
 * Draws playable levels from a seed and checks boards that have come to rest. `LevelMaker` puts
 * one mechanic after the other into a level's metadata, and what it has put on a cell decides
 * whether later steps may still use that cell, so their order matters. `FindFault` goes over the
 * entries, the chips and the matches of a game and returns a text that is empty when the board is
 * in order. `GetSeeds` says which levels a run plays.
 */
#include "tests/engine/rules/RandomLevels.h"

#include "engine/level/LevelProvider.h"
#include "engine/rules/Cells.h"
#include "engine/rules/Falling.h"
#include "engine/rules/Geometry.h"
#include "engine/rules/Matches.h"
#include "platform/core/Text.h"

#include <numeric>

namespace Tallow::QuillEngine {

namespace {

/// Draws a level, one mechanic after the other. Each comes in some of the levels only, so that plain boards
/// and crowded ones are both played.
class LevelMaker {
public:
    // The level is drawn from another seed than the game that is played in it, and both follow
    // from `seed`, so a failing level can be made again.
    explicit LevelMaker(int seed) : _random(std::uint64_t(seed) + 1000) {
        _config.Seed = seed;
        _cols = _config.Settings.Cols = OneIn(3) ? 12 : 4 + _random.Next(8);
        _rows = _config.Settings.Rows = OneIn(3) ? 9 : 4 + _random.Next(5);
        _level = MakeEmptyLevel(_config.Settings);
        // `AddChips` writes to this list by place, so it needs an entry for each tile.
        _level.SlotLayers.resize(_level.TileMap.size());
        // Three colours on a large board make cascades that hardly end.
        _level.Colours.resize(size_t(_random.Next(_cols * _rows > 40 ? 4 : 3, 7)));
        _level.MoveLimit = _random.Next(5, 30);
        _level.ColorsToCollect = {{0, _random.Next(5, 45), false}, {1, _random.Next(5, 45), false}};
    }

    QuillConfig Make(bool withObstacles) {
        // Holes come first, as the later steps look for cells that exist. An entry, fence or
        // portal makes its cell no longer plain, which keeps the steps after it away.
        if (OneIn(2)) AddHoles();
        AddEntries();
        if (OneIn(4)) AddFences();
        if (OneIn(4)) AddPortal(withObstacles);
        if (OneIn(5)) AddMice();
        for (auto type :
             {CellType::Ground, CellType::Stone, CellType::Rope, CellType::Grass, CellType::Straw})
            if (OneIn(5)) AddLayers(type);
        if (OneIn(5)) AddEggs();
        if (OneIn(2)) AddChips();
        if (OneIn(4)) AddIce();
        if (OneIn(4)) AddTrash();
        // The obstacles come last because they ask for bare cells, which may be entries or baskets
        // but have no layers yet.
        if (withObstacles) AddObstacles();
        // Has to follow the last change to the tiles, as it works on the finished level.
        BuildCellsMap(_level, _config.Settings);
        return _config;
    }

private:
    bool OneIn(int count) { return _random.Next(count) == 0; }
    // Row by row: with 12 columns, {3,2} is entry 2 * 12 + 3 = 27.
    size_t At(Index2D index) const { return size_t(index.y * _cols + index.x); }
    // Compares the whole value, so a second type on the cell, even an entry, makes this false, and
    // so does a hole.
    bool IsPlain(Index2D index) const { return _level.TileMap[At(index)] == Bit(CellType::Normal); }

    /// Different places, up to one in `share`.
    std::vector<Index2D> Scatter(int share) {
        std::vector<Index2D> places;
        for (int i = 0; i < _cols * _rows; ++i) places.push_back({i % _cols, i / _cols});
        Shuffle(places, _random);
        // At least one place and at most one in `share`: a board of 12 by 9 with a share of 6
        // gives 1 to 18. The smallest board has 16 places, so a share above 16 would leave `Next`
        // an empty range.
        places.resize(size_t(1 + _random.Next(_cols * _rows / share)));
        return places;
    }

    void Put(Index2D index, CellType type) { _level.TileMap[At(index)] |= Bit(type); }
    /// With its number of layers or its additional value, whichever list is given.
    void Put(Index2D index, CellType type, std::vector<std::string>& list, int value) {
        // The type goes into the tile map as well as into the list, so the two agree.
        Put(index, type);
        auto& text = list[At(index)];
        // Several types on one cell are parted by commas, each as its number, a dash and its
        // value.
        text += Format("{0}{1}-{2}", text.empty() ? "" : ",", int(type), value);
    }

    void AddHoles() {
        // A tile of 0 has no cell at all, so neither `IsPlain` nor `IsBare` accepts it later.
        for (Index2D index : Scatter(6)) _level.TileMap[At(index)] = 0;
    }

    /// On top of the columns; some levels leave columns to be filled from the side.
    void AddEntries() {
        bool isSparse = OneIn(5);
        for (int x = 0; x < _cols; ++x) {
            Index2D top{x, 0};
            while (top.y < _rows && !IsPlain(top)) ++top.y;
            // A column without a plain cell gets no entry, and sparse levels leave out about half
            // of the others.
            if (top.y == _rows || (isSparse && OneIn(2))) continue;
            Put(top, CellType::Entry);
            // What may come in here. `FindGapBeneath` relies on the flag for slots.
            _level.Entry[At(top)] =
                int(EntryType::Slots | EntryType::Trash | EntryType::Ice | EntryType::Egg);
        }
    }

    void AddFences() {
        for (Index2D index : Scatter(8))
            if (IsPlain(index)) Put(index, CellType::Fence, _level.AdditionalData, _random.Next(1, 16));
    }

    /// From the bottom of one column into another. Obstacles turn chips aside: among them the exit lies so
    /// far off that no chip can come round to the entrance again.
    void AddPortal(bool isFarOff) {
        // The entrance lies in the bottom row and the exit somewhere above it.
        Index2D entrance{_random.Next(_cols), _rows - 1}, exit{_random.Next(_cols), _random.Next(_rows - 1)};
        // With both in one column, a chip would fall from the exit straight back into the
        // entrance.
        if (entrance.x == exit.x || !IsPlain(entrance) || !IsPlain(exit)) return;
        // A chip turned aside gets at most one column further with each row. From an exit at {2,3}
        // to an entrance at {6,8} it has 5 rows for 4 columns, so that portal is dropped; at {8,8}
        // it would need 6 columns, and the portal stays.
        if (isFarOff && std::abs(entrance.x - exit.x) <= entrance.y - exit.y) return;
        Put(exit, CellType::PortalOut);
        // Column and row of the exit in one number: {5,2} gives 5 * 32 + 2 = 162.
        Put(entrance, CellType::PortalIn, _level.AdditionalData, exit.x * 32 + exit.y);
    }

    void AddMice() {
        for (Index2D top : Scatter(10)) {
            Index2D bottom = Move(top, Direction::Bottom);
            // The test for the last row has to come before `IsPlain(bottom)`, which would read
            // past the tiles. A mouse takes two plain cells, so it can't overlap one put earlier.
            if (top.y < 3 || bottom.y == _rows || !IsPlain(top) || !IsPlain(bottom)) continue;
            Put(top, CellType::Mouse, _level.AdditionalData, int(MouseTypes::Top));
            Put(bottom, CellType::Mouse, _level.AdditionalData, int(MouseTypes::Bottom));
        }
    }

    void AddLayers(CellType type) {
        for (Index2D index : Scatter(6))
            if (IsPlain(index)) Put(index, type, _level.Layers, _random.Next(1, 3));
    }

    void AddEggs() {
        // Each cell in the bottom row gets a basket, whatever else is on it, so an egg can be
        // collected wherever it comes down.
        for (int x = 0; x < _cols; ++x)
            if (_level.TileMap[At({x, _rows - 1})]) Put({x, _rows - 1}, CellType::Basket);
        _level.GameMode = _level.GameMode | GameMode::CollectItem;
        _level.ItemsToCollect = {{int(DropItem::Egg), _random.Next(1, 4), false}};
        _level.MovesBeforeItem = _random.Next(3);
        _level.MaxItemsOnScreen = _random.Next(1, 4);
    }

    void AddChips() {
        using enum SlotType;
        // Each kind with its number of layers. The rainbow stands here twice and so comes twice as
        // often as the others.
        constexpr std::pair<SlotType, int> Kinds[] = {{Petard, 0},  {Bomb, 0},    {Dynamite, 0}, {Barrel, 0},
                                                      {Rainbow, 0}, {Rainbow, 0}, {Nut, 0},      {Box, 2},
                                                      {Chick, 3},   {Worm, 2}};
        IndexSet worms;
        for (Index2D index : Scatter(8)) {
            auto [type, layers] = Kinds[_random.Next(int(std::size(Kinds)))];
            // All worms are red: side by side they would make a line.
            if (!IsPlain(index) ||
                std::ranges::any_of(Around(index), [&](auto next) { return worms.Contains(next); }))
                continue;
            if (type == Worm) worms.Add(index);
            // The place and the type go into one text, the layers into a list of their own.
            _level.Boosters.push_back(Format("{0}-{1},{2}", index.x, index.y, int(type)));
            _level.SlotLayers[At(index)] = layers;
        }
    }

    void AddIce() {
        // One or two layers at the start; the probability set below is 0 to 19.
        for (Index2D index : Scatter(4))
            if (IsPlain(index)) _level.IceLayer[At(index)] = _random.Next(1, 3);
        _level.IceProbability = _random.Next(20);
    }

    void AddTrash() {
        _level.TrashSlotId = SlotType::Nut;
        _level.TrashProbability = _random.Next(20);
        _level.TrashVariationSlotId = SlotType::Box;
        _level.TrashVariationProbability = _random.Next(50);
        _level.TrashVariationLayersCount = _random.Next(3);
    }

    void AddObstacles() {
        // Cells stop being bare as soon as something is put on them, so one obstacle doesn't land
        // on another unless its step allows that.
        if (OneIn(4)) AddRoad();
        if (OneIn(4)) AddStoves();
        if (OneIn(4)) AddBelt();
        if (OneIn(4)) AddHoney();
        if (OneIn(4)) AddPigs();
        if (OneIn(4)) AddFlowerbeds();
        if (OneIn(4)) AddFew(CellType::BoxGenerator, &_level.AdditionalData, 0, 3);
        if (OneIn(4)) AddFew(CellType::WaterGenerator);
        if (OneIn(4)) AddFew(CellType::Mole, &_level.Layers, 1, 3);
        if (OneIn(4)) AddFew(CellType::Snail, &_level.Layers, 2, 3);
        if (OneIn(4)) AddFew(CellType::Wheat);
        if (OneIn(8)) AddFew(CellType::Water, &_level.Layers, 1, 2);
        if (OneIn(8)) AddFew(CellType::Box);
        if (OneIn(8)) AddFew(CellType::Milk);
        if (OneIn(4)) AddLianas();
    }

    /// Whether there is a cell with no layers but such ones; it may be an entry, a portal and the like.
    bool IsBare(Index2D index, std::int64_t but = 0) const {
        using enum CellType;
        // `FindRoom` also asks about places off the board, so this has to come before the tiles
        // are read.
        if (index.x < 0 || index.y < 0 || index.x >= _cols || index.y >= _rows) return false;
        auto traits = Bit(Entry) | Bit(Basket) | Bit(Fence) | Bit(PortalIn) | Bit(PortalOut);
        // With the traits and the layers in `but` masked out, exactly the normal cell must be
        // left. A hole fails too, as it lacks that bit.
        return (_level.TileMap[At(index)] & ~traits & ~but) == Bit(Normal);
    }

    /// The places that these steps lead through, on bare cells somewhere; empty when a few attempts find no
    /// room.
    std::vector<Index2D> FindRoom(const std::vector<Direction>& steps) {
        for (int attempts = 0; attempts < 20; ++attempts) {
            std::vector<Index2D> places{{_random.Next(_cols), _random.Next(_rows)}};
            // One place more than there are steps. They may lead off the board; `IsBare` then
            // turns the whole attempt down.
            for (auto step : steps) places.push_back(Move(places.back(), step));
            if (std::ranges::all_of(places, [this](Index2D index) { return IsBare(index); })) return places;
        }
        return {};
    }
    /// Steps along a row and then along a column.
    std::vector<Direction> DrawCorner() {
        // Two to four steps across and none to two up or down, so at least three places and at
        // most seven. The path never crosses itself.
        size_t across = size_t(_random.Next(2, 5));
        std::vector steps(across, OneIn(2) ? Direction::Left : Direction::Right);
        steps.resize(across + size_t(_random.Next(3)), OneIn(2) ? Direction::Top : Direction::Bottom);
        return steps;
    }

    // Adds to the modes already set, so a level can have goals of several kinds at once.
    void AddGoal(GameMode kind, std::vector<ItemMetadata>& list, int target, int count) {
        _level.GameMode = _level.GameMode | kind;
        list.push_back({target, count, false});
    }

    void AddFew(CellType type, std::vector<std::string>* list = nullptr, int least = 0, int most = 0) {
        // Up to one place in 14, less those that aren't bare. `least` and `most` are both possible
        // values; without a list the type alone is put.
        for (Index2D index : Scatter(14))
            if (IsBare(index))
                list ? Put(index, type, *list, _random.Next(least, most + 1)) : Put(index, type);
    }

    void AddRoad() {
        auto road = FindRoom(DrawCorner());
        // The ends are read below, which an empty road doesn't have.
        if (road.empty()) return;
        for (Index2D index : road) Put(index, CellType::AppleRoad);
        Put(road.front(), CellType::AppleGirl);
        Put(road.back(), CellType::AppleTree);
        // The second place is neither end, as a road has three places or more. Sometimes a layer
        // there bars the way at first.
        if (OneIn(2))
            Put(road[1], OneIn(2) ? CellType::Grass : CellType::Rope, _level.Layers, _random.Next(1, 3));
        AddGoal(GameMode::PickApples, _level.PickApples, int(SlotType::Apple), 1);
        for (int& entry : _level.Entry) entry |= int(EntryType::Apple);
        _level.ApplesProbability = _random.Next(10, 40);
        _level.ApplesLayersCount = _random.Next(3);
        // Replaces the limit from `AddEggs` when the level has both.
        _level.MaxItemsOnScreen = _random.Next(1, 4);
    }

    void AddStoves() {
        // One or two stoves, each a square of two by two cells. The first one's cells aren't bare
        // any more when the second looks for room.
        for (int count = _random.Next(1, 3); count > 0; --count)
            for (Index2D index : FindRoom({Direction::Right, Direction::Bottom, Direction::Left}))
                Put(index, CellType::Stove);
    }

    /// A ring, or a line around a corner.
    void AddBelt() {
        using enum Direction;
        // The seven steps of the ring lead through eight places around one in the middle; the last
        // lies just beneath the first.
        auto steps = OneIn(3) ? std::vector{Right, Right, Bottom, Bottom, Left, Left, Top} : DrawCorner();
        auto belt = FindRoom(steps);
        // The last place needs a direction too. Going on as before, Top, closes the ring, and a
        // line simply runs on straight.
        steps.push_back(steps.back());
        // Runs over the places, not the steps, so nothing is put when no room was found. The
        // directions are translated by name, so both enums need the same names.
        for (size_t i = 0; i < belt.size(); ++i)
            Put(belt[i], CellType::Conveyor, _level.AdditionalData,
                int(*EnumFrom<ConveyorDirection>(EnumName(steps[i]))));
    }

    void AddHoney() {
        int combs = 0;
        for (int count = _random.Next(1, 4); count > 0; --count) {
            // The places are top left, top right, bottom left and bottom right, in the order of
            // `Parts`.
            auto comb = FindRoom({Direction::Right, Direction::BottomLeft, Direction::Right});
            constexpr HoneyTypes Parts[] = {HoneyTypes::TopLeft, HoneyTypes::Normal, HoneyTypes::Normal,
                                            HoneyTypes::BottomRight};
            for (size_t i = 0; i < comb.size(); ++i) {
                Put(comb[i], CellType::Honey, _level.AdditionalData, int(Parts[i]));
                // The first cell of a comb gets wax in any case, the others about half the time.
                if (i == 0 || OneIn(2)) Put(comb[i], CellType::Wax, _level.Layers, _random.Next(1, 4));
            }
            combs += !comb.empty();
        }
        // The goal asks for no more combs than were put; with none there is nothing to ask for.
        if (combs > 0)
            AddGoal(GameMode::CollectHoney, _level.CollectHoney, int(CellType::Honey),
                    _random.Next(1, combs + 1));
        AddFew(CellType::Wax, &_level.Layers, 1, 3);
    }

    void AddPigs() {
        for (Index2D index : Scatter(5)) {
            if (!IsBare(index)) continue;
            // A pig is put on dirt, never on a cell without it.
            Put(index, CellType::Dirt);
            if (OneIn(3)) Put(index, CellType::Pig);
        }
    }

    void AddFlowerbeds() {
        AddFew(CellType::Flowerbed, &_level.AdditionalData, 0, 2);
        AddGoal(GameMode::CollectRoses, _level.CollectRoses, int(CellType::Flowerbed), _random.Next(1, 3));
    }

    /// Over floors and pigs too.
    void AddLianas() {
        using enum CellType;
        // The types named here may lie beneath a liana, so this step has to follow those that put
        // them.
        for (Index2D index : Scatter(5))
            if (IsBare(index, Bit(Ground) | Bit(Dirt) | Bit(Pig) | Bit(Wheat) | Bit(Honey) | Bit(Wax)))
                Put(index, Liana, _level.AdditionalData, _random.Next(2));
    }

    Random _random;
    QuillConfig _config;
    // Refers into `_config`, which therefore has to be declared before it. A copied maker would
    // still write to the first one's level.
    LevelMetadata& _level = _config.Metadata;
    int _cols = 0, _rows = 0;
};

// Takes null for a place without a cell, so callers can pass on what `Cell` gives them.
bool IsOpen(const CellEntity* cell) {
    return cell && IsAvailableForSlot(*cell) && !IsLockedForActions(*cell, ActionType::Moving);
}

/// All that lies open straight beneath an entry of ordinary chips is filled.
std::string FindGapBeneath(const Services& board, const CellEntity& entry) {
    if (!entry.isEntry() || !HasAll(entry.entryType(), EntryType::Slots)) return "";
    // Goes down until a cell isn't open, a fence is in the way or the column ends, and reports the
    // first gap only.
    for (auto* cell = &entry; IsOpen(cell);) {
        if (!board.Slot(cell->position()))
            return cell->position().ToString() + " is empty beneath an entry\n";
        auto* next = board.Cell(Move(cell->position(), Direction::Bottom));
        cell = next && !HasFenceBetween(*cell, *next, Direction::Bottom) ? next : nullptr;
    }
    return "";
}

std::string FindFault(const Services& board, const SlotEntity& chip) {
    using Slot = SlotMatcher;
    // States that a chip passes through during play. One left over on a quiet board means that
    // some step didn't finish.
    constexpr auto Unfinished =
        Slot::AnyOf(Slot::Activated, Slot::Destroyed, Slot::Falling, Slot::Moving, Slot::New, Slot::Spauning,
                    Slot::Stopped, Slot::Swap, Slot::TriggerId, Slot::View);
    Index2D index = chip.position();
    // When two chips share a place, the board gives one of them, and the other is reported here.
    if (board.Slot(index) != &chip) return index.ToString() + " holds several chips\n";
    if (Unfinished.Matches(chip.Components())) return index.ToString() + " holds a chip that isn't at rest\n";
    // One that ran in a circle rests on a portal.
    if (IsOpen(board.Cell(index)) && !board.Cell(index)->isPortalIn() && chip.isMovable() &&
        CanMove(board, index))
        return index.ToString() + " holds a chip that can fall\n";
    return "";
}

} // namespace

QuillConfig MakeRandomLevel(int seed, bool withObstacles) { return LevelMaker(seed).Make(withObstacles); }

// Expects a board at rest; while chips fall, their states alone would be reported. The faults are
// added up, one to a line, so a failing test shows them together.
std::string FindFault(const Game& game) {
    auto& board = game.Board();
    std::string fault;
    for (auto* cell : board.cells) fault += FindGapBeneath(board, *cell);
    for (auto* chip : board.chips) fault += FindFault(board, *chip);
    for (auto& match : FindAllMatches(board, {0, 0, board.Cols(), board.Rows()}))
        fault += "A line is ready: " + ToString(match) + "\n";
    return fault;
}

// The environment can override both numbers: LEVELS=3 and FIRST=50 give 50, 51 and 52. With
// neither set, the seeds run from 0 to `count` - 1.
std::vector<int> GetSeeds(int count) {
    auto given = [](const char* name, int otherwise) {
        return getenv(name) ? ParseInt(getenv(name)) : otherwise;
    };
    std::vector<int> seeds(size_t(given("LEVELS", count)));
    std::iota(seeds.begin(), seeds.end(), given("FIRST", 0));
    return seeds;
}

} // namespace Tallow::QuillEngine
