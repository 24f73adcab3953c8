#pragma once
#include <algorithm>
#include <vector>

namespace Tallow {

class HttpSettings {
public:
    static constexpr double HttpDefaultTimeout = 5; // seconds, and the least there can be

    double HttpTimeout() const { return _httpTimeout; }
    void SetHttpTimeout(double seconds) { _httpTimeout = std::max(seconds, HttpDefaultTimeout); }
    bool ConnectionClose = false;

private:
    double _httpTimeout = HttpDefaultTimeout;
};

/// How patient the game is with its server. As it stands: one attempt of five seconds.
struct GameHttpSettings {
    HttpSettings CoreHttpSettings;
    /// An entry for each repeat: the least time from the start of the failed attempt to the next.
    std::vector<int> MinimalResponseTimesInMs;
    int NetworkCheckIntervalMs = 0;
};

} // namespace Tallow
