#pragma once
#include "tests/driver/Driver.h"

namespace Tallow {

/// What a player holds, by its name.
using Holdings = OrderedMap<std::string, int>;

/// A line of the ledger: what the player held when a frame began, or why he could not go on.
struct LedgerLine {
    int Frame = 0;
    Holdings Held;
    std::string Failure;
};
BOOST_DESCRIBE_STRUCT(LedgerLine, (), (Frame, Held, Failure))
using LedgerLines = std::vector<LedgerLine>;

/// The driver of a game that will be killed. What he holds from `OpenLedger` on stands in the ledger, with a
/// new line for each change.
class Mortal : public Driver {
public:
    /// Who reads the ledger kills him at the empty line: in that frame, or when his life is over.
    Mortal(int ledger, int lastFrame);

    void OpenLedger();
    void Write(const LedgerLine& entry);
    [[noreturn]] void AwaitDeath();

private:
    void BeginFrame();

    int _ledger, _lastFrame;
    std::optional<Holdings> _held;
    Subscription _frames;
};

/// Lets the game run in a process of its own until it is killed, in that frame or after the life's end.
LedgerLines LiveAndDie(const std::function<void(Mortal&)>& life,
                       int lastFrame = std::numeric_limits<int>::max());

} // namespace Tallow
