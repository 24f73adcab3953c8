#pragma once
#include "data/config/packs/CookingEventLevelsData.h"
#include "data/story/LevelEventData.h"
#include "platform/scene/Singletons.h"

namespace Tallow {

/// The levels of the cooking event.
class CookingEventLevelsContainer : public NSSingleton<CookingEventLevelsContainer> {
public:
    void Init();
    /// The folder in which a level lies: "cooking_event_00001_00010", or "uncategorized".
    std::string GetRange(int level) const;
    /// Throws for an unknown key.
    LevelType GetDifficulty(const std::string& key) const;

private:
    CookingEventLevelsData _levels;
};

} // namespace Tallow
