#pragma once
#include "data/config/packs/DaysData.h"
#include "data/resources/PlayerProfile.h"

namespace Tallow {

/// Grants an award of the designers' packs. It knows gold; any other kind is an error.
class AwardsApplyer : public IDependent {
public:
    void ApplyAward(const AwardData& award) {
        if (award.Type != ContentType::Gold)
            throw NotFoundError("There is no applyer for " + EnumName(award.Type));
        Profile->AddGold(award.Count);
    }

private:
    Dependency<PlayerProfile> Profile{this};
};

} // namespace Tallow
