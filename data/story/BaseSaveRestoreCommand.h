#pragma once
#include "data/story/ISaveRestorer.h"

namespace Tallow {

/// Run each time a map opens, before the events of its level.
class ISaveRestoreCommand {
public:
    virtual ~ISaveRestoreCommand() = default;
    /// Makes the town what it is at that level, without a show.
    virtual void Execute(int level) = 0;
};

/// Replays the town's records through the restorers of a map. One that throws is reported and skipped.
class BaseSaveRestoreCommand : public ISaveRestoreCommand, public IDependent {
public:
    /// Throws when there are no records.
    void OnInjected() override;
    void Execute(int level) override;

protected:
    using Restorers = std::vector<std::unique_ptr<BaseSaveRestorer>>;
    /// New ones, in the order in which they work.
    virtual Restorers MakeRestorers() const = 0;

private:
    std::shared_ptr<const SavedLevelsConfig> _savedLevelDatas;
};

} // namespace Tallow
