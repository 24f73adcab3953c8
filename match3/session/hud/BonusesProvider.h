#pragma once

namespace Tallow {

/// Whether the player may use bonuses, and whether one is being aimed just now.
class BonusesProvider {
public:
    bool IsActive() const { return false; }
    bool IsLocked() const { return _isLocked; }
    void Lock() { _isLocked = true; }
    void Unlock() { _isLocked = false; }

private:
    bool _isLocked = false;
};

} // namespace Tallow
