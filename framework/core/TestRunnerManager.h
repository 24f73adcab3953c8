#pragma once

namespace Tallow {

/// Whether a test runner plays the game: then the board takes its touches in place of the finger's, and a new
/// player's film is left out. It is set before the game starts, and outlasts its runs.
class TestRunnerManager {
public:
    static TestRunnerManager& Instance() {
        static TestRunnerManager manager;
        return manager;
    }
    bool IsActive = false;
};

} // namespace Tallow
