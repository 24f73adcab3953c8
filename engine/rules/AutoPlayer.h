/*
 * Chooses a move by trying every swap on the board and rating what it would hit. Survey first
 * collects the places near the goals, then passes each possible move with its worth to Consider,
 * which keeps the best and the worst. A swap is really made on the chips and undone again, so
 * nobody else may use the board meanwhile. The ratings of matches and blasts both come down to
 * WorthOfHit for a single place, and skill and the random source bend the result.
 */
#pragma once
#include "engine/rules/Cells.h"
#include "engine/rules/Geometry.h"
#include "engine/rules/Matches.h"
#include "engine/rules/Slots.h"
#include "engine/rules/ValidMoves.h"

namespace Tallow::QuillEngine {

/// Plays a board for the tuner and for scripts. It sees one move ahead: goals count most, then obstacles,
/// then the special chips that a line makes. A casual player does so too, but misjudges or overlooks many a
/// move. A beginner takes any three in a line, and anything else only when there are none.
class AutoPlayer {
public:
    enum class Skill { Beginner, Casual, Attentive };

    // The board is held by reference and must outlive the player. The random source moves on with
    // each survey, so for a casual or a beginner a second call can choose differently on the same
    // board.
    explicit AutoPlayer(const Services& board, Skill skill = Skill::Attentive, int seed = 0)
        : _board(board), _skill(skill), _random(std::uint64_t(seed)) {}

    /// The best move, or none.
    std::optional<ValidMove> Choose() {
        Survey();
        return _best.Move();
    }
    /// The one that achieves least, or none.
    std::optional<ValidMove> ChooseWorst() {
        Survey();
        return _worst.Move();
    }

private:
    static constexpr int Wanted = 10, InTheWay = 4, Helpful = 3, Plain = 1; // what a hit is worth

    struct Choice {
        ValidMove move;
        int worth = 0;
        // A worth of 0 stands for no move, so a move that achieves nothing is never returned.
        std::optional<ValidMove> Move() const { return worth == 0 ? std::nullopt : std::optional(move); }
    };

    void Survey() {
        // Both are cleared, as results of an earlier survey would otherwise compete with the new
        // ones.
        _best = _worst = {};
        _surroundings = FindSurroundings();
        for (auto* chip : _board.chips.GetEntities()) {
            Index2D place = chip->position();
            if (!PlaceIsAvailableToMoves(_board, place)) continue;
            // The same place twice stands for setting off the chip where it is, without a swap.
            if (chip->isSpecial()) Consider({place, place}, WorthOfBlast(*chip));
            // Right and down suffice: a swap with the left or upper neighbour is the same pair,
            // met from the other chip.
            for (auto side : {Direction::Right, Direction::Bottom}) ConsiderSwap(*chip, side);
        }
    }

    void Consider(ValidMove move, int worth) {
        // The true worth becomes the upper range of a roll, so a good move may look poor. 0 and 1
        // are left alone, which keeps useless moves out.
        if (_skill == Skill::Casual && worth > 1) worth = 1 + _random.Next(worth);
        // Only a greater worth replaces the best, so among equals the first one found stays.
        if (worth > _best.worth) _best = {move, worth};
        if (worth > 0 && (_worst.worth == 0 || worth < _worst.worth)) _worst = {move, worth};
    }

    void ConsiderSwap(SlotEntity& chip, Direction side) {
        Index2D from = chip.position(), to = Move(from, side);
        // This must come before the swap: the cells and the other chip are dereferenced without a
        // further test, and a return after it would leave the chips exchanged.
        if (!PlaceIsAvailableToMoves(_board, to) ||
            HasFenceBetween(*_board.Cell(from), *_board.Cell(to), side))
            return;
        auto& other = *_board.Slot(to);
        SwapPosition(chip, other);
        int worth = 0;
        for (auto& match :
             FindAllMatches(_board, CreateMatchRectangle(std::array{from, to}, _board.Cols(), _board.Rows())))
            worth += WorthOfMatch(match);
        // Either chip may be special, and both blasts are rated from their new places because the
        // swap still holds.
        for (auto* special : {&chip, &other})
            if (special->isSpecial()) worth += WorthOfBlast(*special);
        SwapPosition(chip, other);
        Consider({from, to}, worth);
    }

    int WorthOfMatch(const CombinationInfo& match) {
        // A line of three is worth 2 plus a random amount, which also decides among several; a
        // longer one is worth 1.
        if (_skill == Skill::Beginner)
            return match.CombinationType() == SlotCombinations::Match3 ? 2 + _random.Next(100) : 1;
        int worth = 0;
        IndexSet seen;
        for (auto& chip : match.MatchIndexes) {
            seen.Add(chip.Index);
            worth += WorthOfHit(chip.Index);
        }
        // A second loop, since the line's own chips must all be in seen before neighbours are
        // tested. Add fails for a known place, so a neighbour that touches two chips counts once.
        for (auto& chip : match.MatchIndexes)
            for (Index2D next : Around(chip.Index))
                if (_board.Contains(next) && seen.Add(next) && IsHitFromBeside(next))
                    worth += WorthOfHit(next);
        worth += WorthOfSowing(match) + WorthOfDrop(match);
        constexpr int LongerByOne = 15;
        // Relies on the order of SlotCombinations: each step past Match3 adds 15, more than the 10
        // for one wanted hit.
        return worth + LongerByOne * (int(match.CombinationType()) - int(SlotCombinations::Match3));
    }

    /// A line that touches wheat sows it under its other chips.
    int WorthOfSowing(const CombinationInfo& match) const {
        if (!IsWanted(GameMode::FillField, int(CellType::Wheat))) return 0;
        const auto sown = std::ranges::count_if(match.MatchIndexes, [&](auto& chip) {
            return HasChildWithType(*_board.Cell(chip.Index), CellType::Wheat);
        });
        // With 4 chips, 1 of them on wheat, 3 cells are newly sown: 10 * 3 = 30. A line wholly on
        // wheat gives 0.
        return sown == 0 ? 0 : Wanted * (int(match.MatchIndexes.size()) - int(sown));
    }

    /// An upright line on a mouse's cheese lets a chip drop far enough to crush it.
    int WorthOfDrop(const CombinationInfo& match) const {
        auto holds = [&](int x, int y) {
            return std::ranges::any_of(match.MatchIndexes,
                                       [&](auto& chip) { return chip.Index == Index2D{x, y}; });
        };
        for (auto& chip : match.MatchIndexes) {
            auto [x, y] = chip.Index;
            auto* below = _board.Cell({x, y + 1});
            // y grows downwards. For a mouse at (3, 6) the line must hold (3, 5), (3, 4) and (3,
            // 3). The result is 50 if mice are wanted, else 4, and counts once per match.
            if (below && HasTopChildWithType(*below, CellType::Mouse) && holds(x, y - 1) && holds(x, y - 2))
                return IsWanted(CellType::Mouse) ? 5 * Wanted : InTheWay;
        }
        return 0;
    }

    bool IsHitFromBeside(Index2D index) const {
        auto* chip = _board.Slot(index);
        // The cell's surface is asked first; the chip itself counts only while no ice covers it.
        return Surface(*_board.Cell(index)).hasDestroyFromAroundMatches() ||
               (chip && !chip->hasIce() && IsDestroyFromAroundMatches(*chip));
    }

    int WorthOfBlast(const SlotEntity& special) const {
        // How far each reaches in a row, and in steps.
        static constexpr std::pair<int, int> Reach[] = {{1, 1}, {2, 3}, {3, 4}, {4, 5}};
        constexpr int WorthOfRainbow = 80;
        if (_skill == Skill::Beginner) return 1;
        if (IsRainbow(&special)) return WorthOfRainbow;
        // The rainbow has left already, as the table covers just the four types from Petard on, in
        // their enum order.
        auto [row, steps] = Reach[int(special.slotType()) - int(SlotType::Petard)];
        auto [x, y] = special.position();
        int worth = 0;
        for (int dx = -row; dx <= row; ++dx)
            for (int dy = -row; dy <= row; ++dy)
                if (std::abs(dx) + std::abs(dy) <= steps && _board.Contains({x + dx, y + dy}))
                    worth += WorthOfHit({x + dx, y + dy});
        return worth;
    }

    int WorthOfHit(Index2D index) const {
        auto rate = [&](GameMode kind, int target, int otherwise) {
            return IsWanted(kind, target) ? Wanted : otherwise;
        };
        // The parts add up: an ordinary chip of a wanted colour beside a goal gives 3 + 10 = 13.
        int worth = _surroundings.Contains(index) ? Helpful : 0;
        auto& cell = *_board.Cell(index);
        if (cell.hasChildCell() && !IsLasting(*cell.childCell()))
            worth += IsWanted(cell.childCell()->cellType()) ? Wanted : InTheWay;
        auto* chip = _board.Slot(index);
        if (!chip || IsSlotDisabled(cell)) return worth;
        // Ice takes the hit, so the colour and type beneath it add nothing.
        if (chip->hasIce()) return worth + rate(GameMode::CollectSlot, int(SlotType::Ice), InTheWay);
        if (chip->isColored() && chip->hasSlotColor())
            worth += rate(GameMode::CollectColor, int(chip->slotColor()), Plain);
        // Comes on top of the colour: a special chip with an unwanted colour gives 1 + 1 = 2.
        if (chip->slotType() != SlotType::Ordinary)
            worth += IsWanted(chip->slotType()) ? Wanted : chip->isObstacle() ? InTheWay : Plain;
        return worth;
    }

    /// No hit changes it.
    static bool IsLasting(const CellEntity& layer) {
        return !layer.hasDestructable() && !layer.hasDestroyFromAroundMatches();
    }

    bool IsWanted(CellType type) const {
        // Some layers also serve goals of another kind, which the plain comparison of kind and
        // target would miss.
        return IsWanted(GameMode::CollectCell, int(type)) ||
               (type == CellType::Wax && HasGoal(GameMode::CollectHoney)) ||
               (type == CellType::Flowerbed && HasGoal(GameMode::CollectRoses));
    }
    bool IsWanted(SlotType type) const {
        return IsWanted(GameMode::CollectSlot, int(type)) ||
               (type == SlotType::Apple && HasGoal(GameMode::PickApples));
    }
    bool HasGoal(GameMode kind) const {
        return std::ranges::any_of(_board.goals, [&](auto* goal) { return goal->goalType() == kind; });
    }
    bool IsWanted(GameMode kind, int target) const {
        return std::ranges::any_of(_board.goals, [&](auto* goal) {
            return goal->goalType() == kind && goal->goalTarget() == target;
        });
    }

    /// Where a match brings fresh chips to what is wanted, or an egg further down.
    IndexSet FindSurroundings() const {
        IndexSet places;
        for (auto* cell : _board.cells)
            if (cell->hasChildCell() && IsWanted(cell->childCell()->cellType()))
                AddSurroundings(cell->position(), places);
        for (auto* chip : _board.chips) {
            auto [x, y] = chip->position();
            // Starts one below the chip: from (2, 5) on 8 rows it adds (2, 6) and (2, 7), where a
            // hit lets the chip sink.
            if (chip->hasDropDown())
                while (++y < _board.Rows()) places.Add({x, y});
            else if (IsWanted(chip->hasIce() ? SlotType::Ice : chip->slotType()))
                AddSurroundings({x, y}, places);
        }
        return places;
    }
    static void AddSurroundings(Index2D center, IndexSet& places) {
        // The block of nine can reach past the edge. WorthOfHit is asked only about places on the
        // board, so those entries are never looked up.
        for (int dx = -1; dx <= 1; ++dx)
            for (int dy = -1; dy <= 1; ++dy) places.Add({center.x + dx, center.y + dy});
    }

    const Services& _board;
    Skill _skill;
    Random _random;
    Choice _best, _worst;
    IndexSet _surroundings;
};

} // namespace Tallow::QuillEngine
