// tune GAMES LEVEL...: an attentive player plays each level map that often. Prints the share of games won,
// the moves left then, and what was missing most in the others.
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

/// Sees one move ahead: goals count most, then obstacles, then the special chips that a line makes.
class AttentivePlayer {
public:
    explicit AttentivePlayer(Game& game) : _game(game), _board(game.engine.State()) {}

    /// Makes the best move, or tells that there is none.
    bool Play() {
        _best = {};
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
        if (worth > 0 || (chip.isSpecial() && other.isSpecial()))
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
        constexpr int Wanted = 10, InTheWay = 4, Plain = 1;
        auto rate = [&](GameMode kind, int target, int otherwise) {
            return std::ranges::any_of(
                       _board.goals,
                       [&](auto* goal) { return goal->goalType() == kind && goal->goalTarget() == target; })
                       ? Wanted
                       : otherwise;
        };
        int worth = 0;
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

    Game& _game;
    const Services& _board;
    Choice _best;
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

void Measure(const std::filesystem::path& path, int games) {
    QuillConfig level = ReadLevelText(Files::Read(path).value());
    int won = 0, movesLeft = 0, stuck = 0;
    std::map<std::string, int> missing;
    for (int seed = 1; seed <= games; ++seed) {
        level.Seed = seed;
        try {
            Game game(level);
            AttentivePlayer player(game);
            auto& board = game.engine.State();
            while (!board.contexts.game.hasGameResult() && player.Play()) game.engine.Commands().Reset();
            if (!board.contexts.game.hasGameResult()) ++stuck;
            for (auto* goal : board.goals)
                missing[DescribeGoal(*goal)] += goal->goalCount() - goal->goalCollected();
            if (!board.goals.IsEmpty()) continue;
            ++won;
            movesLeft += game.Moves();
        } catch (const std::exception& error) {
            std::cout << path.stem().string() << ", seed " << seed << ": " << error.what() << std::endl;
        }
    }
    std::cout << Format("{0}: {1} % won", path.stem().string(), won * 100 / games);
    if (won)
        std::cout << Format(", {0:F1} of {1} moves left", double(movesLeft) / won, level.Metadata.MoveLimit);
    if (stuck) std::cout << ", " << stuck << " without a move";
    for (auto& [goal, count] : missing)
        std::cout << Format(", {0} {1:F1}", goal, double(count) / std::max(1, games - won));
    std::cout << std::endl;
}

} // namespace

int main(int count, char** arguments) {
    if (count < 3) return std::cerr << "tune GAMES LEVEL...\n", 2;
    for (int i = 2; i < count; ++i) Measure(arguments[i], std::stoi(arguments[1]));
}
