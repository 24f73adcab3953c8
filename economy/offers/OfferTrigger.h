#pragma once
#include "data/economy/PaymentConfig.h"

namespace Tallow {

/// A condition on which an offer starts or shows itself. What `Check` is given depends on the type:
///
/// | FinishedLevel, FailLevel, FailLevelForce, DateTime | the level |
/// | CloseBankWithotTransaction | whether something was bought |
/// | OfferExpired | the offer, its end |
/// | RemainderStartBundle | the offer, its end, how often the start bundle and the last chance were shown |
class OfferTrigger {
public:
    /// A type that has no condition is an error.
    explicit OfferTrigger(OfferTriggerConfig config);

    const OfferTriggerConfig& Cfg() const { return _config; }
    OfferTriggerType Type() const { return _config.Type; }
    int TriggeredOfferId() const { return _config.TriggeredOfferId; }
    bool Check(const std::vector<int>& given, int now) const {
        return _condition(_config.Parametr, given, now);
    }

private:
    using Values = const std::vector<int>&;
    using Condition = bool (*)(Values configured, Values given, int now);
    static Condition ConditionOf(OfferTriggerType type);

    OfferTriggerConfig _config;
    Condition _condition;
};

} // namespace Tallow
