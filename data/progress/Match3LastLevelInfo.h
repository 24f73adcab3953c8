#pragma once

namespace Tallow {

/// The level from which the player has come back to this town, and how it went.
class Match3LastLevelInfo {
public:
    void SetSucceed(int level, bool won) {
        _level = level;
        _succeed = won;
    }
    int Level() const { return _level; }
    bool Succeed() const { return _succeed; }

private:
    int _level = 0;
    bool _succeed = false;
};

} // namespace Tallow
