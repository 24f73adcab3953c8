// tune GAMES LEVEL...: an attentive and a casual player play each level map that often. Prints the share of
// games that they win, the moves left then, and what the casual one misses in the others. A level that he
// wins too often or too seldom is marked, with the moves that would suit it. So is what the town's levels
// make together: each whole ten of them, and the relief after a hard one. With any mark the tuner ends
// with 1.
#include "engine/rules/AutoPlayer.h"
#include "platform/core/Files.h"
#include "tests/engine/rules/Game.h"

#include <atomic>
#include <filesystem>
#include <future>
#include <iostream>

using namespace Tallow;
using namespace Tallow::QuillEngine;

namespace {

/// How many of 100 games the casual player is to win. A map says which by the word that it begins with.
struct Band {
    std::string_view Mark;
    int Least, Most;
};
constexpr Band Bands[] = {{"# New.", 80, 100}, {"# Hard.", 30, 55}, {"# Very hard.", 15, 35}, {"", 55, 90}};

/// The same for each ten of the town's levels, on average.
constexpr int Curve[] = {90, 78, 77, 73, 78, 71, 77, 71, 70, 64}, Margin = 4;
constexpr int LeastAfterHard = 80;
/// And for a beginner on the first levels.
constexpr int FirstLevels = 2, LeastOfBeginner = 85;

using Skill = AutoPlayer::Skill;

struct Outcome {
    bool IsWon = false, IsStuck = false;
    int MovesLeft = 0;
    std::map<std::string, int> Missing;
};

Outcome Play(QuillConfig level, Skill skill, int seed) {
    level.Seed = seed;
    Game game(level);
    auto& board = game.engine.State();
    AutoPlayer player(board, skill, seed);
    while (!board.contexts.game.hasGameResult()) {
        auto move = player.Choose();
        if (!move) break;
        game.Play(*move);
        game.engine.Commands().Reset();
    }
    Outcome outcome{board.goals.IsEmpty(), !board.contexts.game.hasGameResult(), game.Moves()};
    for (auto* goal : board.goals)
        outcome.Missing[GoalTargetName(goal->goalType(), goal->goalTarget())] +=
            goal->goalCount() - goal->goalCollected();
    return outcome;
}

/// The games of one player, seeded from 1 on, on all cores.
std::vector<Outcome> PlayAll(const QuillConfig& level, Skill skill, int games) {
    std::vector<Outcome> outcomes(size_t(games), Outcome{});
    std::atomic<int> next = 0;
    std::vector<std::future<void>> cores(std::max(std::thread::hardware_concurrency(), 1u));
    for (auto& core : cores)
        core = std::async(std::launch::async, [&] {
            for (int game; (game = next++) < games;) outcomes[size_t(game)] = Play(level, skill, game + 1);
        });
    for (auto& core : cores) core.get();
    return outcomes;
}

struct Tally {
    explicit Tally(const std::vector<Outcome>& outcomes) : Games(int(outcomes.size())) {
        for (const Outcome& outcome : outcomes) {
            Won += outcome.IsWon;
            Stuck += outcome.IsStuck;
            MovesLeft += outcome.IsWon ? outcome.MovesLeft : 0;
            for (auto& [goal, count] : outcome.Missing) Missing[goal] += count;
        }
    }
    int Percent() const { return Won * 100 / Games; }
    std::string Text() const {
        return Format("{0} % ({1:F1} left)", Percent(), double(MovesLeft) / std::max(Won, 1));
    }

    int Games, Won = 0, Stuck = 0, MovesLeft = 0;
    std::map<std::string, int> Missing;
};

/// The moves with which the casual player would win as often as the middle of the band.
std::string Advise(QuillConfig level, const Band& band, int games) {
    constexpr int Plenty = 70;
    level.Metadata.MoveLimit = Plenty;
    std::vector<int> needed;
    for (const Outcome& outcome : PlayAll(level, Skill::Casual, games))
        if (outcome.IsWon) needed.push_back(Plenty - outcome.MovesLeft);
    std::ranges::sort(needed);
    const auto wins = size_t(games * (band.Least + band.Most) / 200);
    return wins < needed.size() ? Format("{0} moves would suit it", needed[wins])
                                : Format("{0} moves are too few", Plenty);
}

/// How often the casual player wins the town's levels, by their numbers.
class Slope {
public:
    void Add(int level, int percent, bool isHard) { _levels[level] = {percent, isHard}; }

    /// Prints what is wrong and each ten that is complete; tells whether all is sound.
    bool Check() const {
        bool isSound = true;
        for (auto& [number, level] : _levels) isSound &= !level.IsHard || BringsRelief(number + 1);
        for (int ten = 0; ten < int(std::size(Curve)); ++ten) isSound &= IsOnCurve(10 * ten + 1, Curve[ten]);
        return isSound;
    }

private:
    bool BringsRelief(int number) const {
        const auto level = _levels.find(number);
        if (level == _levels.end() || level->second.IsHard || level->second.Percent >= LeastAfterHard)
            return true;
        std::cout << Format("{0}  !! follows a hard level: not {1} %", number, LeastAfterHard) << std::endl;
        return false;
    }

    bool IsOnCurve(int from, int aim) const {
        const auto first = _levels.lower_bound(from), end = _levels.lower_bound(from + 10);
        if (std::distance(first, end) < 10) return true;
        double mean = 0;
        for (auto& [number, level] : std::ranges::subrange(first, end)) mean += level.Percent / 10.0;
        const bool isNear = std::abs(mean - aim) <= Margin;
        std::cout << Format("{0} to {1}: casual {2:F1} %", from, from + 9, mean)
                  << (isNear ? "" : Format("  !! not about {0}", aim)) << std::endl;
        return isNear;
    }

    struct Level {
        int Percent;
        bool IsHard;
    };
    std::map<int, Level> _levels;
};

/// Its number, if it is one of the town's.
std::optional<int> NumberOf(const std::filesystem::path& file) {
    constexpr std::string_view Prefix = "level_";
    const std::string name = file.stem();
    return name.starts_with(Prefix) ? std::optional(ParseInt(name.substr(Prefix.size()))) : std::nullopt;
}

/// Prints the line of a level; tells whether it is sound.
bool Measure(const std::filesystem::path& file, int games, Slope& slope) {
    std::cout << file.stem().string() << std::flush;
    const auto text = Files::Read(file);
    if (!text) throw NotFoundError("There is no such file");
    const QuillConfig level = ReadLevelText(*text);
    const Band& band =
        *std::ranges::find_if(Bands, [&](const Band& one) { return text->starts_with(one.Mark); });
    const Tally attentive(PlayAll(level, Skill::Attentive, games)),
        casual(PlayAll(level, Skill::Casual, games));

    std::cout << Format(", {0} moves: attentive {1}, casual {2}", level.Metadata.MoveLimit, attentive.Text(),
                        casual.Text());
    for (auto& [goal, count] : casual.Missing)
        std::cout << Format("; {0:F1} {1} missing", double(count) / (games - casual.Won), goal);
    std::vector<std::string> faults;
    if (casual.Percent() < band.Least || casual.Percent() > band.Most)
        faults.push_back(Format("not {0} to {1} %: {2}", band.Least, band.Most, Advise(level, band, games)));
    if (const auto number = NumberOf(file)) {
        slope.Add(*number, casual.Percent(), band.Most < LeastAfterHard);
        if (*number <= FirstLevels) {
            const Tally beginner(PlayAll(level, Skill::Beginner, games));
            std::cout << ", beginner " << beginner.Text();
            if (beginner.Percent() < LeastOfBeginner)
                faults.push_back(Format("a beginner wins less than {0} %", LeastOfBeginner));
        }
    }
    if (const int stuck = attentive.Stuck + casual.Stuck; stuck * 100 >= 2 * games)
        faults.push_back(Format("{0} games end without a move", stuck));
    if (attentive.Won < casual.Won) std::cout << "  ?? skill doesn't help";
    for (const std::string& fault : faults) std::cout << "  !! " << fault;
    std::cout << std::endl;
    return faults.empty();
}

} // namespace

int main(int count, char** arguments) {
    int games = count < 3 ? 0 : std::atoi(arguments[1]);
    if (games < 1) return std::cerr << "tune GAMES LEVEL...\n", 2;
    bool isSound = true;
    Slope slope;
    for (int i = 2; i < count; ++i) {
        try {
            isSound &= Measure(arguments[i], games, slope);
        } catch (const Exception& error) {
            std::cout << "  !! " << error.Message() << std::endl;
            isSound = false;
        }
    }
    return slope.Check() && isSound ? 0 : 1;
}
