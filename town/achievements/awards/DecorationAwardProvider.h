#pragma once
#include "data/config/packs/DecorationsAwardInfo.h"
#include "data/resources/HomeLevelsProfile.h"
#include "data/story/SavedLevelData.h"
#include "data/town/BuildingsContainer.h"
#include "town/achievements/progress/AchievementsProgressContainer.h"

namespace Tallow {

struct DecorationAwardData {
    DecorationData Data;
    DecorationAwardInfo Info;
};

/// The home's decorations are awarded in their order, as far as its level has room for them.
class DecorationAwardProvider : public IDependent {
public:
    /// The next one, if it may be awarded now.
    std::optional<DecorationAwardData> GetData() const;
    /// A level whose upgrade is still to be seen counts as the one before; one beyond the table adds none.
    static bool AwardIsAvailable(int homeLevel, bool isUpgradePending, int index);

private:
    Dependency<AchievementsProgressContainer> Progress{this};
    Dependency<BuildingsContainer> Buildings{this};
    Dependency<HomeLevelsProfile> Home{this};
};

struct DecorationAwardInfoProvider {
    /// The key of some word of thanks.
    static std::string GetEndCommentText();
};

} // namespace Tallow
