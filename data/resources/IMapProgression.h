#pragma once

namespace Tallow {

/// The level at which the shown map stands. The town tells it.
class IMapProgression {
public:
    virtual ~IMapProgression() = default;
    virtual int GetCurrentLevel() const = 0;
    /// Whether the level was reached since the map was last shown.
    virtual bool IsNewLevelOpened() const = 0;
};

} // namespace Tallow
