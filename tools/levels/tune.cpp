// tune GAMES LEVEL...: an attentive and a casual player play each level map that often. Prints the share of
// games that they win, the moves left then, and what is missing in the others.
#include "engine/rules/Cells.h"
#include "engine/rules/Geometry.h"
#include "engine/rules/Matches.h"
#include "engine/rules/Slots.h"
#include "platform/core/Files.h"
#include "tests/engine/rules/Game.h"

#include <filesystem>
#include <iostream>

using namespace Tallow;
using namespace Tallow::QuillEngine;

namespace {

/// Sees one move ahead: goals count most, then obstacles, then the special chips that a line makes. A casual
/// player does so too, but misjudges or overlooks many a move.
class TestPlayer {
public:
    TestPlayer(Game& game, bool isCasual, int seed)
        : _game(game), _board(game.engine.State()), _isCasual(isCasual), _random(std::uint64_t(seed)) {}

    /// Makes the best move, or tells that there is none.
    bool Play() {
        _best = {};
        _surroundings = FindSurroundings();
        for (auto* chip : _board.chips.GetEntities()) {
            Index2D place = chip->position();
            if (!PlaceIsAvailableToMoves(_board, place)) continue;
            if (chip->isSpecial()) Consider({place, place}, WorthOfBlast(*chip));
            for (auto side : {Direction::Right, Direction::Bottom}) ConsiderSwap(*chip, side);
        }
        if (_best.worth == 0) return false;
        auto [from, to] = _best.move;
        if (from == to)
            _game.DoubleTap(from);
        else
            _game.Swipe(from, to);
        return true;
    }

private:
    struct Choice {
        ValidMove move;
        int worth = 0;
    };

    void Consider(ValidMove move, int worth) {
        if (_isCasual && worth > 1) worth = 1 + _random.Next(worth);
        if (worth > _best.worth) _best = {move, worth};
    }

    void ConsiderSwap(SlotEntity& chip, Direction side) {
        Index2D from = chip.position(), to = Move(from, side);
        if (!PlaceIsAvailableToMoves(_board, to) ||
            HasFenceBetween(*_board.Cell(from), *_board.Cell(to), side))
            return;
        auto& other = *_board.Slot(to);
        SwapPosition(chip, other);
        int worth = 0;
        for (auto& match :
             FindAllMatches(_board, CreateMatchRectangle(std::array{from, to}, _board.Cols(), _board.Rows())))
            worth += WorthOfMatch(match);
        for (auto* special : {&chip, &other})
            if (special->isSpecial()) worth += WorthOfBlast(*special);
        SwapPosition(chip, other);
        Consider({from, to}, worth);
    }

    int WorthOfMatch(const CombinationInfo& match) const {
        int worth = 0;
        IndexSet seen;
        for (auto& chip : match.MatchIndexes) {
            seen.Add(chip.Index);
            worth += WorthOfHit(chip.Index);
        }
        for (auto& chip : match.MatchIndexes)
            for (Index2D next : Around(chip.Index))
                if (_board.Contains(next) && seen.Add(next) && IsHitFromBeside(next))
                    worth += WorthOfHit(next);
        constexpr int LongerByOne = 15;
        return worth + LongerByOne * (int(match.CombinationType()) - int(SlotCombinations::Match3));
    }

    bool IsHitFromBeside(Index2D index) const {
        auto* chip = _board.Slot(index);
        return Surface(*_board.Cell(index)).hasDestroyFromAroundMatches() ||
               (chip && !chip->hasIce() && IsDestroyFromAroundMatches(*chip));
    }

    int WorthOfBlast(const SlotEntity& special) const {
        // How far each reaches in a row, and in steps.
        static constexpr std::pair<int, int> Reach[] = {{1, 1}, {2, 3}, {3, 4}, {4, 5}};
        constexpr int WorthOfRainbow = 80;
        if (IsRainbow(&special)) return WorthOfRainbow;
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
        constexpr int Wanted = 10, InTheWay = 4, Helpful = 3, Plain = 1;
        auto rate = [&](GameMode kind, int target, int otherwise) {
            return IsWanted(kind, target) ? Wanted : otherwise;
        };
        int worth = _surroundings.Contains(index) ? Helpful : 0;
        auto& cell = *_board.Cell(index);
        if (cell.hasChildCell())
            worth += rate(GameMode::CollectCell, int(cell.childCell()->cellType()), InTheWay);
        auto* chip = _board.Slot(index);
        if (!chip || IsSlotDisabled(cell)) return worth;
        if (chip->hasIce()) return worth + rate(GameMode::CollectSlot, int(SlotType::Ice), InTheWay);
        if (chip->isColored() && chip->hasSlotColor())
            worth += rate(GameMode::CollectColor, int(chip->slotColor()), Plain);
        if (chip->slotType() != SlotType::Ordinary)
            worth +=
                rate(GameMode::CollectSlot, int(chip->slotType()), chip->isObstacle() ? InTheWay : Plain);
        return worth;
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
            if (cell->hasChildCell() && IsWanted(GameMode::CollectCell, int(cell->childCell()->cellType())))
                AddSurroundings(cell->position(), places);
        for (auto* chip : _board.chips) {
            auto [x, y] = chip->position();
            if (chip->hasDropDown())
                while (++y < _board.Rows()) places.Add({x, y});
            else if (IsWanted(GameMode::CollectSlot, int(chip->hasIce() ? SlotType::Ice : chip->slotType())))
                AddSurroundings({x, y}, places);
        }
        return places;
    }
    static void AddSurroundings(Index2D center, IndexSet& places) {
        for (int dx = -1; dx <= 1; ++dx)
            for (int dy = -1; dy <= 1; ++dy) places.Add({center.x + dx, center.y + dy});
    }

    Game& _game;
    const Services& _board;
    bool _isCasual;
    Random _random;
    Choice _best;
    IndexSet _surroundings;
};

std::string DescribeGoal(const GoalEntity& goal) {
    int id = goal.goalTarget();
    switch (goal.goalType()) {
    case GameMode::CollectColor: return EnumName(SlotColor(id));
    case GameMode::CollectItem: return EnumName(DropItem(id));
    case GameMode::CollectSlot: return EnumName(SlotType(id));
    default: return EnumName(CellType(id));
    }
}

/// Plays the games of one player and prints their outcome.
void Measure(QuillConfig level, int games, bool isCasual) {
    int won = 0, movesLeft = 0, stuck = 0;
    std::map<std::string, int> missing;
    for (int seed = 1; seed <= games; ++seed) {
        level.Seed = seed;
        Game game(level);
        TestPlayer player(game, isCasual, seed);
        auto& board = game.engine.State();
        while (!board.contexts.game.hasGameResult() && player.Play()) game.engine.Commands().Reset();
        if (!board.contexts.game.hasGameResult()) ++stuck;
        if (board.goals.IsEmpty()) ++won, movesLeft += game.Moves();
        for (auto* goal : board.goals)
            missing[DescribeGoal(*goal)] += goal->goalCount() - goal->goalCollected();
    }
    std::cout << Format("  {0}: {1} % won", isCasual ? "casual" : "attentive", won * 100 / games);
    if (won)
        std::cout << Format(", {0:F1} of {1} moves left", double(movesLeft) / won, level.Metadata.MoveLimit);
    if (stuck) std::cout << Format("; {0} without a move", stuck);
    for (auto& [goal, count] : missing)
        std::cout << Format("; {0:F1} {1} missing", double(count) / (games - won), goal);
    std::cout << std::endl;
}

} // namespace

int main(int count, char** arguments) {
    if (count < 3) return std::cerr << "tune GAMES LEVEL...\n", 2;
    for (int i = 2; i < count; ++i) {
        std::cout << std::filesystem::path(arguments[i]).stem().string() << '\n';
        auto level = ReadLevelText(Files::Read(arguments[i]).value());
        for (bool isCasual : {false, true}) Measure(level, ParseInt(arguments[1]), isCasual);
    }
}
