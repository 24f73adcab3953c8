/*
 * Gives each network interface a journal of its own, so that the three write to separate files. A
 * journal starts switched off, and each client has a different way to switch it on:
 * `SetOffline(false)`, `Start` or `SetAutoLogAppEventsEnabled(true)`. `Init` isn't one of them:
 * its line waits in memory like those of other early calls.
 */
#pragma once
#include "analytics/networks/CallJournal.h"
#include "analytics/networks/Clients.h"

/// The clients that the game runs with: each writes its calls to a file, and nothing leaves the machine.
/// They don't write their keys.
namespace Tallow {

class FileProductAnalyticsClient : public IProductAnalyticsClient {
public:
    // The flag is turned round, as the journal counts being on. Going offline first writes what
    // was added while online.
    void SetOffline(bool isOffline) override { _journal.SetOn(!isOffline); }
    void Init(const std::string&) override { _journal.Add("Init"); }
    void LogEvent(const std::string& name) override;
    void LogEvent(const std::string& name, const EventParameters& parameters) override;
    void SetUserProperties(const EventParameters& properties) override;
    void SetUserId(const std::string& id) override;
    void UnsetUserProperty(const std::string& key) override;
    // Writes at once instead of at the end of the frame. While offline it does nothing, and the
    // lines go on waiting.
    void UploadEvents() override { _journal.Flush(); }

private:
    CallJournal _journal{"product"};
};

class FileAttributionClient : public IAttributionClient {
public:
    // The preference that holds the id. Under another key, a device that has an id would get a new
    // one.
    static constexpr const char* DeviceIdKey = "AttributionDeviceId";

    void SetIsDebug(bool isDebug) override;
    // Asking for the id here also creates it on a device that has none yet.
    void Init(const std::string&) override { _journal.Add("Init", {{"device", DeviceId()}}); }
    void SendEvent(const std::string& name, const Properties& values) override;
    void SetCustomerUserId(const std::string& id) override;
    std::string DeviceId() const override;
    void Start() override;
    void Stop() override;
    bool IsStopped() const override { return _isStopped; }

private:
    CallJournal _journal{"attribution"};
    // Starts as true to agree with the journal, which is off until `Start`. `Start` and `Stop`
    // change both together.
    bool _isStopped = true;
};

class FileSocialEventsClient : public ISocialEventsClient {
public:
    bool IsInitialized() const override { return true; }
    void LogAppEvent(const std::string& name, float valueToSum, const EventParameters& parameters) override;
    std::string UserId() const override { return _userId; }
    void SetUserId(const std::string& id) override;
    void UpdateUserProperties(const Properties& properties) override;
    void LogPurchase(float amount, const std::string& currency, const EventParameters& parameters) override;
    void SetAutoLogAppEventsEnabled(bool isEnabled) override { _journal.SetOn(isEnabled); }
    void SetDataProcessingOptions(const std::vector<std::string>& options) override;
    void SetAdvertiserIdCollectionEnabled(bool isEnabled) override;

private:
    CallJournal _journal{"social"};
    std::string _userId;
};

} // namespace Tallow
