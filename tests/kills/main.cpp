#include "data/state/UserDataContainer.h"
#include "platform/core/Files.h"
#include "tests/driver/QuickWin.h"
#include "tests/driver/TestSandbox.h"
#include "tests/kills/Deeds.h"

#include <iostream>

namespace Tallow {
namespace {

constexpr int Never = std::numeric_limits<int>::max();

/// A new player on a new device does one deed, and is killed.
class Trial {
public:
    explicit Trial(const Deed& deed) : _deed(deed) {
        TestSandbox::Stays = false;
        TestSandbox();
        TestSandbox::Stays = true; // for all processes of this player
        std::filesystem::remove_all(Files::DataFolder() / "driver");
    }

    LedgerLines Do(int lastFrame = Never) {
        return LiveAndDie(
            [&](Mortal& player) {
                player.Sandbox();
                player.UseLevel(QuickWin::Map, 20);
                player.PreparePlayer(_deed.Level, [&](UserDataContainer& data) {
                    data.playerData.SetPlayerName("Robin");
                    data.playerData.SetProperty(GamePropertyNames::Gold, 1000);
                    _deed.Prepare(data);
                });
                player.BootIntoTown();
                player.OpenLedger();
                _deed.Do(player);
            },
            lastFrame);
    }
    /// The store has taken his money, and nobody has told it that he has the goods.
    bool HasPaid() const {
        const auto saved = Files::Read(Files::DataFolder() / "driver/data/first/preferences.json");
        const JsonValue values = ParseJson(saved.value_or("{}"));
        const JsonValue* payments = values.as_object().if_contains("StorePayments");
        return payments && *payments != "{}";
    }
    /// Some hours later he is back in the town.
    LedgerLines StartAgain(int lastFrame = Never) {
        ++_starts;
        return LiveAndDie(
            [&](Mortal& player) {
                player.Pass(std::chrono::hours(3 * _starts));
                player.Sandbox();
                player.BootIntoTown();
                player.ComeToRest();
                player.Pass(std::chrono::hours(2)); // for the chest that he may just have found
                player.ComeToRest();
                player.OpenLedger();
            },
            lastFrame);
    }

private:
    const Deed& _deed;
    int _starts = 0;
};

std::string Difference(const Holdings& before, const Holdings& after) {
    std::string text;
    for (const auto& [item, count] : after)
        if (int change = count - before.ValueOr(item, 0))
            text += Format(" {0}{1} {2}", change > 0 ? "+" : "", change, item);
    return text.empty() ? " nothing" : text;
}

void Print(const LedgerLines& lines) {
    if (lines.empty()) return;
    const Holdings* before = &lines.front().Held;
    for (const LedgerLine& line : lines) {
        std::cout << Format("    frame {0}:{1}\n", line.Frame,
                            line.Failure.empty() ? Difference(*before, line.Held) : line.Failure);
        before = &line.Held;
    }
}

/// Knows what a deed changes when nobody is killed, and compares.
class Experiment {
public:
    explicit Experiment(const Deed& deed) : _deed(deed) {
        Trial whole(deed);
        _deedsLines = Unbroken(whole.Do());
        _after = Unbroken(whole.StartAgain()).back().Held;
        Trial none(deed);
        none.Do(_deedsLines.front().Frame);
        const LedgerLines start = Unbroken(none.StartAgain());
        _before = start.back().Held;
        _startsLength = start.back().Frame;
        std::cout << Format("{0}:{1}", deed.Name, Difference(_before, _after)) << std::endl;
    }

    /// Tells whether the player has lost or won anything by it.
    bool Kill(Random& random) {
        Trial trial(_deed);
        const int frame = ChooseFrame(random);
        const LedgerLines lines = trial.Do(frame);
        const Holdings seen = lines.empty() ? Holdings() : lines.back().Held; // a slow start ends before it
        const bool isDone =
            trial.HasPaid() || (seen == _deedsLines.back().Held && seen != _deedsLines.front().Held);
        const LedgerLines cut = random.Next(2) ? trial.StartAgain(random.Next(_startsLength)) : LedgerLines();
        const LedgerLines next = trial.StartAgain();

        const Holdings& held = next.back().Held;
        const bool hasFailed = HasFailed(lines) || HasFailed(cut) || HasFailed(next);
        if (!hasFailed && (held == _after || (!isDone && held == _before))) return true;
        std::cout << Format("{0}, killed in frame {1}{2}: the next start finds{3}\n", _deed.Name, frame,
                            isDone ? " when it was done" : "", Difference(_before, held));
        for (const LedgerLines& life : {lines, cut, next}) Print(life);
        return false;
    }

private:
    static bool HasFailed(const LedgerLines& lines) {
        return std::ranges::any_of(lines, [](const LedgerLine& line) { return !line.Failure.empty(); });
    }
    /// Of a life that nobody cut short.
    static LedgerLines Unbroken(LedgerLines lines) {
        if (HasFailed(lines)) throw Exception(lines.back().Failure);
        return lines;
    }
    /// Half of the kills fall where something has just changed, or is about to.
    int ChooseFrame(Random& random) const {
        const int first = _deedsLines.front().Frame;
        if (random.Next(2)) return random.Next(first, _deedsLines.back().Frame + 60);
        return std::max(first, _deedsLines[random.Next(int(_deedsLines.size()))].Frame - random.Next(5));
    }

    const Deed& _deed;
    LedgerLines _deedsLines;
    Holdings _before, _after;
    int _startsLength = 0;
};

} // namespace
} // namespace Tallow

/// Kills the game so many times, and ends with 1 if a player has lost or won anything by it.
int main(int count, char** arguments) try {
    using namespace Tallow;
    if (count < 3) return std::cerr << "kills COUNT SEED [DEED]\n", 2;
    Random random(std::stoi(arguments[2]));
    std::vector<Experiment> experiments;
    for (const Deed& deed : AllDeeds())
        if (count == 3 || std::string_view(deed.Name).find(arguments[3]) != std::string_view::npos)
            experiments.emplace_back(deed);
    if (experiments.empty()) throw NotFoundError(Format("There is no deed '{0}'", arguments[3]));
    int faults = 0;
    const int kills = std::stoi(arguments[1]);
    for (int kill = 0; kill < kills; ++kill) faults += !experiments[kill % experiments.size()].Kill(random);
    std::cout << Format("{0} kills, {1} faults\n", kills, faults);
    return faults > 0;
} catch (const std::exception& error) {
    std::cerr << error.what() << "\n";
    return 2;
}
