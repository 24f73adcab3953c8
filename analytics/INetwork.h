#pragma once
#include "data/config/packs/AnalyticsConfig.h"
#include "data/economy/Store.h"

namespace Tallow {

/// The values of an event, in the order in which they are sent.
using EventParameters = JsonObject;

/// Carries events to one analytics network. What a network has no use for does nothing.
class INetwork {
public:
    virtual ~INetwork() = default;
    /// Right after it is made.
    virtual void Create(const NetworkConfig&) {}
    virtual void Update() {}
    virtual void SendEvent(const std::string& name, const EventParameters& parameters) = 0;
    virtual void SendEvent(const std::string& name) { SendEvent(name, {}); }
    virtual NetworkTypes GetNetworkType() const = 0;
    virtual void LogPurchaseEvent(const StoreProduct&, const Package&, bool /*firstPurchase*/) {}
    virtual void SetEnableAutoLogAppEvents(bool) {}
    virtual void SetUserProperties() {}
    virtual void Anonymize() {}
};

class INetworkFactory {
public:
    virtual ~INetworkFactory() = default;
    /// An adapter that is set up; throws for a configuration that it can't work with.
    virtual std::unique_ptr<INetwork> Create(const NetworkConfig& config) = 0;
};

} // namespace Tallow
