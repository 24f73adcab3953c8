/*
 * Turns a building's entry in the data, a type and a text, into the rule that changes the coins of
 * a won level.
 */
#include "match3/session/awards/AwardsModificators.h"

#include "data/town/SupportBuildingModificationDataGetter.h"
#include "platform/core/QLog/LogManager.h"
#include "platform/core/Text.h"

#include <cmath>

namespace Tallow {

int MultiplyAwardModificator::Modify(int levelAward) const {
    // A factor of 1.5 makes 37 of 25 coins, not 38.
    return int(std::floor(_factor * float(levelAward)));
}

static std::shared_ptr<IAwardsModificator> ModificatorOf(const AwardsModificatorData& data) {
    switch (data.Type) {
    case AwardsModificatorType::Empty: return std::make_shared<EmptyAwardsModificator>();
    case AwardsModificatorType::Summ: return std::make_shared<SummAwardModificator>(ParseInt(data.Data));
    case AwardsModificatorType::Multiply:
        return std::make_shared<MultiplyAwardModificator>(float(ParseNumber(data.Data)));
    }
    // Reached by a number that is none of the types above; `Build` catches it.
    throw FormatError(Format("There is no modificator of type {0}", int(data.Type)));
}

AwardsModificatorFactory::AwardsModificatorFactory() : Getter(this) {}

std::shared_ptr<IAwardsModificator> AwardsModificatorFactory::Build(BuildingType building) const {
    try {
        // The look-up is inside the `try` as well, so a missing entry and an unreadable one end
        // alike.
        return ModificatorOf(Getter->Get(building));
    } catch (const Exception&) {
        Log().Error("No awards modificator for " + EnumName(building), std::current_exception());
        // Nothing catches an exception from here, so default data must keep naming a type that
        // `ModificatorOf` can build without a text.
        return ModificatorOf({});
    }
}

} // namespace Tallow
