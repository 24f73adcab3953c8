#pragma once
#include "analytics/INetwork.h"
#include "framework/logging/ReportSources.h"

/// What the adapters need of the networks' own libraries. `FileClients.h` has the ones that the game runs
/// with.
namespace Tallow {

class IProductAnalyticsClient {
public:
    virtual ~IProductAnalyticsClient() = default;
    /// While it is offline, it keeps everything to itself.
    virtual void SetOffline(bool isOffline) = 0;
    virtual void Init(const std::string& apiKey) = 0;
    virtual void LogEvent(const std::string& name) = 0;
    virtual void LogEvent(const std::string& name, const EventParameters& parameters) = 0;
    virtual void SetUserProperties(const EventParameters& properties) = 0;
    virtual void SetUserId(const std::string& id) = 0;
    virtual void UnsetUserProperty(const std::string& key) = 0;
    virtual void UploadEvents() = 0;
};

class IAttributionClient {
public:
    virtual ~IAttributionClient() = default;
    virtual void SetIsDebug(bool isDebug) = 0;
    virtual void Init(const std::string& developerKey) = 0;
    virtual void SendEvent(const std::string& name, const Properties& values) = 0;
    virtual void SetCustomerUserId(const std::string& id) = 0;
    /// By which the network knows this device.
    virtual std::string DeviceId() const = 0;
    /// Before it, and after `Stop`, it keeps everything to itself.
    virtual void Start() = 0;
    virtual void Stop() = 0;
    virtual bool IsStopped() const = 0;
};

class ISocialEventsClient {
public:
    virtual ~ISocialEventsClient() = default;
    virtual bool IsInitialized() const = 0;
    virtual void LogAppEvent(const std::string& name, float valueToSum,
                             const EventParameters& parameters) = 0;
    virtual std::string UserId() const = 0;
    virtual void SetUserId(const std::string& id) = 0;
    virtual void UpdateUserProperties(const Properties& properties) = 0;
    virtual void LogPurchase(float amount, const std::string& currency,
                             const EventParameters& parameters) = 0;
    /// While it is off, it keeps everything to itself.
    virtual void SetAutoLogAppEventsEnabled(bool isEnabled) = 0;
    virtual void SetDataProcessingOptions(const std::vector<std::string>& options) = 0;
    virtual void SetAdvertiserIdCollectionEnabled(bool isEnabled) = 0;
};

} // namespace Tallow
