/*
 * Plays a game in a forked process and kills it at a chosen frame or after its life. The child
 * writes its holdings as lines of JSON into a pipe; the parent gathers them and takes an empty
 * line as the sign to kill. The child's death closes the pipe, which ends the reading, and waitpid
 * then tells how it died.
 */
#include "tests/kills/Life.h"

#include "platform/core/Clock.h"
#include "platform/core/FrameLoop.h"
#include "tests/driver/Stock.h"

#include <csignal>
#include <cstdio>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

namespace Tallow {
namespace {

Holdings CountHoldings() {
    auto held = CountStock();
    // With the level always in it, a true line is never empty and cannot be taken for the sign to
    // kill.
    held["Level"] = Driver::Player().playerData.GetLevel();
    return held;
}

[[noreturn]] void Live(const std::function<void(Mortal&)>& life, int ledger, int lastFrame) {
    prctl(PR_SET_PDEATHSIG, SIGKILL); // an interrupted run leaves no game behind
    Mortal player(ledger, lastFrame);
    try {
        life(player);
    } catch (const std::exception& error) {
        player.Write({.Failure = error.what()});
    }
    player.AwaitDeath();
}

} // namespace

Mortal::Mortal(int ledger, int lastFrame)
    : _ledger(ledger), _lastFrame(lastFrame),
      _frames(FrameLoop::On(FramePhase::Input, [this] { BeginFrame(); })) {}

void Mortal::BeginFrame() {
    // Before OpenLedger nothing is held and nothing compared. A change made during one frame is
    // written down at the start of the next.
    if (_held && CountHoldings() != *_held) OpenLedger();
    constexpr int MostFramesLeft = 10; // on a busy machine the killer may come late
    if (Clock::FrameCount() == _lastFrame) Write({});
    // With 100 as the last frame, the sign goes out at 100 and the game stops by itself at 110.
    if (Clock::FrameCount() - _lastFrame >= MostFramesLeft) AwaitDeath();
}

void Mortal::AwaitDeath() {
    Write({});
    for (;;) pause();
}

void Mortal::OpenLedger() {
    _held = CountHoldings();
    Write({int(Clock::FrameCount()), *_held, ""});
}

void Mortal::Write(const LedgerLine& entry) {
    const std::string line = ToJson(entry) + "\n";
    // A line cut short would spoil the ledger; abort ends the child by another signal than
    // SIGKILL, so the parent reports a crash.
    if (write(_ledger, line.data(), line.size()) != ssize_t(line.size())) abort();
}

LedgerLines LiveAndDie(const std::function<void(Mortal&)>& life, int lastFrame) {
    constexpr int LongestDelay = 5000; // microseconds: somewhere in that frame, or in one of the next
    int ends[2];
    if (pipe(ends) != 0) throw Exception("There is no pipe");
    const pid_t player = fork();
    if (player == 0) Live(life, ends[1], lastFrame);
    // The parent must give up its own writing end, or getline would wait on after the child's
    // death.
    close(ends[1]);

    LedgerLines ledger;
    FILE* lines = fdopen(ends[0], "r");
    char* line = nullptr;
    size_t room = 0;
    while (getline(&line, &room, lines) > 0) {
        auto entry = FromJson<LedgerLine>(line);
        if (!entry.Held.empty() || !entry.Failure.empty()) {
            ledger.push_back(std::move(entry));
        } else {
            usleep(useconds_t(Random().Next(LongestDelay)));
            // A second empty line may bring a second kill. Until waitpid the number still belongs
            // to this child, so it cannot hit another process.
            kill(player, SIGKILL);
        }
    }
    free(line);
    fclose(lines);
    int end = 0;
    waitpid(player, &end, 0);
    if (!WIFSIGNALED(end) || WTERMSIG(end) != SIGKILL) ledger.push_back({.Failure = "The game has crashed"});
    return ledger;
}

} // namespace Tallow
