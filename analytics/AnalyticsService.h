#pragma once
#include "analytics/INetwork.h"
#include "framework/container/Dependency.h"

namespace Tallow {

/// The one door through which analytics events leave the game. Features don't call it, but the builders in
/// `analytics/events/`. Only `Init` throws: a network's error is reported, and stops neither the caller nor
/// the other networks.
class IAnalyticsService {
public:
    virtual ~IAnalyticsService() = default;

    /// Makes the configured networks. Events before it are dropped.
    virtual void Init() = 0;
    /// The networks hold everything back until this is on, which takes the player's consent.
    virtual void SetEnableAutoLogAppEvents(bool enable) = 0;
    virtual void SetUserProperties() = 0;
    /// The networks forget who the player was.
    virtual void Anonymize() = 0;
    virtual void Update() = 0;

    /// Dropped when the name is forbidden or the network isn't there.
    virtual void SendEventFromNetwork(NetworkTypes networkId, const std::string& name,
                                      const EventParameters& parameters) = 0;
    virtual void SendEventFromNetwork(NetworkTypes networkId, const std::string& name) = 0;
    virtual void LogPaymentEventFromNetwork(NetworkTypes networkId, const StoreProduct& product,
                                            const Package& package, bool firstPurchase) = 0;
    virtual void SetUserPropertiesFromNetwork(NetworkTypes networkId) = 0;
};

/// Routes to the networks of "Data/analytics".
class AnalyticsService : public IAnalyticsService, public IDependent {
public:
    void Init() override;
    void SetEnableAutoLogAppEvents(bool enable) override;
    void SetUserProperties() override;
    void Anonymize() override;
    void Update() override;
    void SendEventFromNetwork(NetworkTypes networkId, const std::string& name,
                              const EventParameters& parameters) override;
    void SendEventFromNetwork(NetworkTypes networkId, const std::string& name) override;
    void LogPaymentEventFromNetwork(NetworkTypes networkId, const StoreProduct& product,
                                    const Package& package, bool firstPurchase) override;
    void SetUserPropertiesFromNetwork(NetworkTypes networkId) override;

private:
    bool IsAllowed(const std::string& name) const;
    template <class Call>
    void ToAll(Call call);
    /// To the first of that type.
    template <class Call>
    void ToOne(NetworkTypes networkId, Call call);

    Dependency<INetworkFactory> NetworkFactory{this};
    std::vector<std::unique_ptr<INetwork>> _networks;
};

} // namespace Tallow
