/*
 * Rebuilds the home's awarded decorations from a mere count in the achievement progress, not from
 * the saved level data it is handed.
 */
#pragma once
#include "data/story/ISaveRestorer.h"
#include "town/achievements/progress/AchievementsProgressContainer.h"
#include "town/map/decorations/DecorationController.h"

namespace Tallow {

/// Puts back the decorations that the home was awarded.
class AchievementAwardsRestorer : public BaseSaveRestorer {
public:
    void Restore(const SavedLevelData&, int, bool, bool lastSaveData) override {
        // The count already covers them all, so one pass, at the last save, is enough.
        if (!lastSaveData) return;
        // A count of 3 restores indices 0, 1 and 2, which relies on decorations being awarded in
        // order without gaps. Each has its own guard.
        for (int index = 0; index < Progress->GetHomeDecorationsGot(); ++index)
            Guarded("Restoring a decoration of the home",
                    [&] { Decorations->OnDecorationAvailable({BuildingType::Home, index}); });
    }

private:
    Dependency<AchievementsProgressContainer> Progress{this};
    Dependency<DecorationController> Decorations{this};
};

} // namespace Tallow
