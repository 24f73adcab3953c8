#pragma once
#include "data/story/BaseSaveRestoreCommand.h"

namespace Tallow {

/// Restores the town.
class SaveToGameStateCommand : public BaseSaveRestoreCommand {
    Restorers MakeRestorers() const override;
};

/// The cooking event has only its level to restore.
class SaveToEventGameSateCommand : public BaseSaveRestoreCommand {
    Restorers MakeRestorers() const override;
};

} // namespace Tallow
