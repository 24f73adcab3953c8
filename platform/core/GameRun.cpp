/*
 * Keeps a stack of functions for the whole process: AtEnd puts one on it, End takes them off and
 * runs them, the latest first. An error in one is reported and the others still run.
 */
#include "platform/core/GameRun.h"

#include "platform/core/Exception.h"

#include <vector>

namespace Tallow::GameRun {
namespace {

class Endings {
public:
    void Add(std::function<void()> ending) {
        std::lock_guard lock(_lock);
        _all.push_back(std::move(ending));
    }
    /// Empty when none is left.
    std::function<void()> TakeLast() {
        // Released before the function runs, so an ending may add another, which then runs next.
        std::lock_guard lock(_lock);
        if (_all.empty()) return {};
        auto last = std::move(_all.back());
        _all.pop_back();
        return last;
    }

private:
    std::mutex _lock;
    std::vector<std::function<void()>> _all;
};

Endings& TheEndings() {
    static auto& endings = *new Endings;
    return endings;
}

} // namespace

void AtEnd(std::function<void()> forget) { TheEndings().Add(std::move(forget)); }

void End() {
    while (auto forget = TheEndings().TakeLast()) Guarded("The end of the game", forget);
}

} // namespace Tallow::GameRun
