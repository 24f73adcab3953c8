/*
 * Picks, once per trigger and by its type, the stateless function that `Check` later calls with
 * the configured numbers, the event's numbers and the time.
 */
#include "economy/offers/OfferTrigger.h"

namespace Tallow {

// `_config` is declared before `_condition` and so is initialised first, which `Type()` relies on
// here.
OfferTrigger::OfferTrigger(OfferTriggerConfig config)
    : _config(std::move(config)), _condition(ConditionOf(Type())) {}

OfferTrigger::Condition OfferTrigger::ConditionOf(OfferTriggerType type) {
    using enum OfferTriggerType;
    switch (type) {
    case FinishedLevel:
    case FailLevel: return [](Values p, Values given, int) { return !given.empty() && given[0] == p.at(0); };
    case FailLevelForce:
        return [](Values p, Values given, int) { return !given.empty() && given[0] >= p.at(0); };
    case MapLoading: return [](Values, Values, int) { return true; };
    case CloseBankWithotTransaction: return [](Values, Values given, int) { return !given.at(0); };
    case OfferExpired:
        return [](Values p, Values given, int now) { return given.at(0) == p.at(0) && now > given.at(1); };
    case RemainderStartBundle:
        // With p = {1, 1800, 3} and an end of 10000, offer 1 passes from 8201 on, as 10000 - 8201
        // = 1799, once the first count has reached 3 and while the second is still 0.
        return [](Values p, Values given, int now) {
            return given.at(0) == p.at(0) && given.at(1) - now < p.at(1) && given.at(2) >= p.at(2) &&
                   given.at(3) == 0;
        };
    case DateTime:
        return [](Values p, Values given, int now) {
            return !given.empty() && given[0] >= p.at(0) && p.at(1) < now && now < p.at(2);
        };
    case OnePurcased: break;
    }
    throw NotFoundError(Format("Not found trigger realization from type : {0}", EnumName(type)));
}

} // namespace Tallow
