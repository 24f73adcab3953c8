/*
 * Carries events from the catalogues to the client of each network, and to a text file for
 * developers. NetworkFactory::Create picks the adapter by type, fills in its dependencies and only
 * then lets it set itself up. After that the adapters differ in timing: product analytics starts
 * offline, attribution is initialised at its first start, and the social network queues events
 * until its client is ready. Keys come from ConfigurationProvider, which throws when a network has
 * no matching entry.
 */
#include "analytics/networks/Adapters.h"

#include "framework/container/DIContainerShell.h"
#include "framework/core/DateTimeExtensions.h"
#include "framework/core/DebugBuild.h"
#include "platform/core/QLog/LogManager.h"

#include <fstream>

namespace Tallow {

/// An event that fails is logged, and with that reported; the next one is sent all the same.
static void TrySend(std::string_view adapter, const std::function<void()>& send) {
    // Catches everything, so a throwing client does not break the caller or the loop that sends a
    // queue.
    try {
        send();
    } catch (...) {
        ErrorInfo error(std::current_exception());
        Log().Error(
            Format("{0} analytics adapter {1} | stacktrace {2}", adapter, error.Message, error.StackTrace),
            std::current_exception());
    }
}

// ---- Product analytics ----

void AmplitudeAdapter::Create(const NetworkConfig& config) {
    const NetworkConfiguration& configuration = ConfigurationProvider::GetActualConfiguration(config);
    // Offline comes before Init so that nothing is uploaded until SetEnableAutoLogAppEvents(true)
    // lifts it.
    Client->SetOffline(true);
    Client->Init(configuration.ApiKey);
}

void AmplitudeAdapter::SendEvent(const std::string& name, const EventParameters& parameters) {
    Client->LogEvent(name, parameters);
}

void AmplitudeAdapter::SetUserProperties() {
    Client->SetUserProperties(UserProperties->GetUserProperties(true, true, false));
    Client->SetUserId(UserId());
}

void AmplitudeAdapter::Anonymize() {
    for (const char* key : {"facebook_ID", "apple_ID", "IDFA", "GAID", "user_id", "user_name"})
        Client->UnsetUserProperty(key);
    // Comes after the properties are unset, so that their removal goes out with this upload.
    Client->UploadEvents();
}

// ---- Attribution ----

void AppsFlyerAdapter::Create(const NetworkConfig& config) {
    // Copied into the adapter because the key is needed later, in Configure, while the function
    // returns a reference into the caller's config.
    _configuration = ConfigurationProvider::GetActualConfiguration(config);
}

void AppsFlyerAdapter::SendEvent(const std::string& name, const EventParameters& parameters) {
    TrySend("appsflyer", [&] { Client->SendEvent(name, UserPropertiesHelper::ValuesToString(parameters)); });
}

void AppsFlyerAdapter::LogPurchaseEvent(const StoreProduct& product, const Package&, bool firstPurchase) {
    SendEvent("af_purchase", {{"af_revenue", WriteJson(float(product.Price))},
                              {"af_currency", product.IsoCurrencyCode},
                              {"af_content_id", product.Id},
                              {"first_purchase", firstPurchase}});
}

void AppsFlyerAdapter::Configure() {
    Client->SetIsDebug(DebugBuild::IsOn());
    Client->Init(_configuration.ApiKey);
}

void AppsFlyerAdapter::Start() {
    Log().Info("Start AppsFlyer SDK");
    // UserId() is never empty, so the first start always sets the id and configures the client. If
    // the player then changes from 5 to 8, only the id is replaced; with the same id both steps
    // are skipped.
    if (std::string id = UserId(); id != _customerUserId) {
        Client->SetCustomerUserId(id);
        if (_customerUserId.empty()) Configure();
        // Stored after Configure, so if that throws, the next start tries again.
        _customerUserId = id;
    }
    Client->Start();
}

void AppsFlyerAdapter::Stop() {
    if (Client->IsStopped()) return;
    Log().Info("Stop AppsFlyer SDK");
    Client->Stop();
}

void AppsFlyerAdapter::Anonymize() {
    Client->SetCustomerUserId("");
    Client->Stop();
}

// ---- The social network ----

void FacebookAnalyticsAdapter::SendEvent(const std::string& name, const EventParameters& parameters) {
    // Queued even when the client is ready, which keeps the order: two events held before
    // initialisation go out ahead of the third that finds it ready.
    _queue.push_back({name, parameters});
    if (!Client->IsInitialized()) return;
    // The queue is emptied before sending, and each event has its own TrySend, so one that fails
    // is dropped without holding back the rest.
    for (const EventParamsData& event : std::exchange(_queue, {}))
        TrySend("fb", [&] {
            TrySetUserProperties();
            Client->LogAppEvent(event.appEventName, event.eventValue, event.parameters);
        });
}

void FacebookAnalyticsAdapter::TrySetUserProperties() {
    std::string id = UserId();
    // Skips the update only when both the client and this adapter already hold the current id; a
    // difference in either sends the properties again.
    if (!Client->IsInitialized() || (Client->UserId() == id && _userId == id)) return;
    Client->SetUserId(id);
    Client->UpdateUserProperties(
        UserPropertiesHelper::ValuesToString(UserProperties->GetUserProperties(true, false, false)));
    _userId = id;
}

void FacebookAnalyticsAdapter::LogPurchaseEvent(const StoreProduct& product, const Package&, bool) {
    TrySetUserProperties();
    Client->LogPurchase(float(product.Price), product.IsoCurrencyCode, {{"item_package", product.Id}});
}

void FacebookAnalyticsAdapter::Anonymize() {
    Client->SetUserId("");
    Client->SetDataProcessingOptions({"LDU"});
    Client->SetAdvertiserIdCollectionEnabled(false);
    Client->UpdateUserProperties(
        UserPropertiesHelper::ValuesToString(UserProperties->GetUserProperties(false, false, false)));
}

// ---- The developer's file ----

void EditorAdapter::Create(const NetworkConfig&) {
    std::filesystem::create_directories(_path);
    // The folder must be created before the file name is appended, since _path then names the
    // file. Create is meant to run once, as another call would append a second name.
    _path /= Format("log_{0}.txt", DateTimeExtensions::ToIntDate(Clock::UtcNow()));
    Write("");
}

void EditorAdapter::SendEvent(const std::string& name, const EventParameters& parameters) {
    std::string text = name + "| ";
    for (const auto& [key, value] : UserPropertiesHelper::ValuesToString(parameters))
        text += key + ":" + value + "\n";
    Write(text + "\n");
}

void EditorAdapter::Write(const std::string& text) {
    // Opens the file anew for each write and flushes it, so earlier events are already on disk if
    // the game crashes.
    if (!(std::ofstream(_path, std::ios::app) << text << std::flush))
        throw Exception("Can't write " + _path.string());
}

// ---- Making them ----

static std::unique_ptr<INetwork> NewAdapter(NetworkTypes type) {
    switch (type) {
    case NetworkTypes::Amplitude: return std::make_unique<AmplitudeAdapter>();
    case NetworkTypes::Facebook: return std::make_unique<FacebookAnalyticsAdapter>();
    case NetworkTypes::AppsFlyer: return std::make_unique<AppsFlyerAdapter>();
    case NetworkTypes::Editor: return std::make_unique<EditorAdapter>();
    }
    throw NotFoundError(Format("Not found realization adapter from network {0}", EnumName(type)));
}

std::unique_ptr<INetwork> NetworkFactory::Create(const NetworkConfig& config) {
    auto adapter = NewAdapter(config.Type);
    // Must precede Create, where an adapter may already use its client. EditorAdapter is no
    // IDependent, so the cast gives null and this step is skipped.
    if (auto* dependent = dynamic_cast<IDependent*>(adapter.get())) DIContainerShell::BuildUp(*dependent);
    adapter->Create(config);
    return adapter;
}

const NetworkConfiguration& ConfigurationProvider::GetActualConfiguration(const NetworkConfig& network) {
    constexpr int Android = 11;
    constexpr auto Mode = ConfigurationType::Production;
    // The first match wins. The result refers into network.Configurations and is valid only as
    // long as that config lives.
    for (const NetworkConfiguration& configuration : network.Configurations)
        if (configuration.Platform == Android && configuration.Type == Mode) return configuration;
    throw NotFoundError(Format("Not found configuration platform : {0}, mode : {1}, network : {2}", "Android",
                               EnumName(Mode), EnumName(network.Type)));
}

} // namespace Tallow
