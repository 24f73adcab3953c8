#pragma once
#include "analytics/UserPropertiesProvider.h"
#include "analytics/networks/Clients.h"

#include <deque>
#include <filesystem>

namespace Tallow {

/// An adapter whose network knows the player by his id on the game server.
class BaseNetworkAdapter : public INetwork, public IDependent {
protected:
    std::string UserId() const { return std::to_string(Account->GetCurrentUserId()); }

    Dependency<UserPropertiesProvider> UserProperties{this};

private:
    Dependency<IPlayerAccount> Account{this};
};

/// To the product analytics, which get the whole catalogue.
class AmplitudeAdapter : public BaseNetworkAdapter {
public:
    void Create(const NetworkConfig& config) override;
    void SendEvent(const std::string& name, const EventParameters& parameters) override;
    void SendEvent(const std::string& name) override { Client->LogEvent(name); }
    NetworkTypes GetNetworkType() const override { return NetworkTypes::Amplitude; }
    void SetEnableAutoLogAppEvents(bool enable) override { Client->SetOffline(!enable); }
    void SetUserProperties() override;
    void Anonymize() override;

private:
    Dependency<IProductAnalyticsClient> Client{this};
};

/// To the attribution network, which takes every value as a text. Its client is set up at the first start.
class AppsFlyerAdapter : public BaseNetworkAdapter {
public:
    using INetwork::SendEvent;

    void Create(const NetworkConfig& config) override;
    void SendEvent(const std::string& name, const EventParameters& parameters) override;
    NetworkTypes GetNetworkType() const override { return NetworkTypes::AppsFlyer; }
    void LogPurchaseEvent(const StoreProduct& product, const Package& package, bool firstPurchase) override;
    void SetEnableAutoLogAppEvents(bool enable) override { enable ? Start() : Stop(); }
    void Anonymize() override;

private:
    void Configure();
    void Start();
    void Stop();

    Dependency<IAttributionClient> Client{this};
    NetworkConfiguration _configuration;
    std::string _customerUserId;
};

/// To the social network. Events wait for the first one that finds its client initialised.
class FacebookAnalyticsAdapter : public BaseNetworkAdapter {
public:
    using INetwork::SendEvent;

    void SendEvent(const std::string& name, const EventParameters& parameters) override;
    NetworkTypes GetNetworkType() const override { return NetworkTypes::Facebook; }
    void LogPurchaseEvent(const StoreProduct& product, const Package& package, bool firstPurchase) override;
    void SetEnableAutoLogAppEvents(bool enable) override { Client->SetAutoLogAppEventsEnabled(enable); }
    void Anonymize() override;

private:
    struct EventParamsData {
        std::string appEventName;
        EventParameters parameters;
        float eventValue = 0;
    };
    /// When the player is another than last time.
    void TrySetUserProperties();

    Dependency<ISocialEventsClient> Client{this};
    std::deque<EventParamsData> _queue;
    std::string _userId;
};

/// To a text file in "analytics_debug" of the working folder, for a developer who makes one himself.
class EditorAdapter : public INetwork {
public:
    void Create(const NetworkConfig& config) override;
    void SendEvent(const std::string& name, const EventParameters& parameters) override;
    void SendEvent(const std::string& name) override { Write(name + "\n"); }
    NetworkTypes GetNetworkType() const override { return NetworkTypes::Editor; }

private:
    void Write(const std::string& text);
    std::filesystem::path _path = "analytics_debug";
};

/// Knows the adapter of each network.
class NetworkFactory : public INetworkFactory {
public:
    std::unique_ptr<INetwork> Create(const NetworkConfig& config) override;
};

namespace ConfigurationProvider {

/// The keys that this build goes by; throws when the network has none for it.
const NetworkConfiguration& GetActualConfiguration(const NetworkConfig& network);

} // namespace ConfigurationProvider
} // namespace Tallow
