/*
 * Routes analytics calls to the networks that `Init` made from the configuration. A call goes
 * either to all of them through `ToAll` or to a single one through `ToOne`, and both run it inside
 * `Guarded`, so that a failing network doesn't disturb the caller. Named events pass `IsAllowed`
 * first. Until `Init` has filled `_networks`, the calls find nobody and do nothing.
 */
#include "analytics/AnalyticsService.h"

#include "data/config/DataHolder.h"
#include "data/config/packs/ForbiddenAnalyticsEventsConfig.h"

namespace Tallow {

// To be called once, as it appends to `_networks` without clearing it. An error from the factory
// leaves `Init` too; the networks made before it stay.
void AnalyticsService::Init() {
    auto config = DataHolder::Instance().TryGetData<AnalyticsConfig>();
    if (!config) throw NotFoundError("not found analytics configuration file");
    for (const NetworkConfig& network : config->Network)
        if (network.Enable && network.Type != NetworkTypes::Editor)
            _networks.push_back(NetworkFactory->Create(network));
}

// Compares whole names, case included. Without a loaded list of forbidden events the answer is
// false, so named events are then held back.
bool AnalyticsService::IsAllowed(const std::string& name) const {
    const auto forbidden = DataHolder::Instance().TryGetData<ForbiddenAnalyticsEventsConfig>();
    return forbidden &&
           std::ranges::count(forbidden->ForbiddenEvents, name, &ForbiddenEventConfig::Name) == 0;
}

template <class Call>
void AnalyticsService::ToAll(Call call) {
    // The guard stands inside the loop: around it, one network's error would cost the later ones
    // their call.
    for (const auto& network : _networks) Guarded("An analytics network", [&] { call(*network); });
}

template <class Call>
void AnalyticsService::ToOne(NetworkTypes networkId, Call call) {
    auto first = std::ranges::find(_networks, networkId, &INetwork::GetNetworkType);
    if (first != _networks.end()) Guarded("An analytics network", [&] { call(**first); });
}

void AnalyticsService::SetEnableAutoLogAppEvents(bool enable) {
    ToAll([&](INetwork& network) { network.SetEnableAutoLogAppEvents(enable); });
}

void AnalyticsService::SetUserProperties() { ToAll(std::mem_fn(&INetwork::SetUserProperties)); }
void AnalyticsService::Anonymize() { ToAll(std::mem_fn(&INetwork::Anonymize)); }
void AnalyticsService::Update() { ToAll(std::mem_fn(&INetwork::Update)); }

void AnalyticsService::SendEventFromNetwork(NetworkTypes networkId, const std::string& name,
                                            const EventParameters& parameters) {
    if (IsAllowed(name)) ToOne(networkId, [&](INetwork& network) { network.SendEvent(name, parameters); });
}

void AnalyticsService::SendEventFromNetwork(NetworkTypes networkId, const std::string& name) {
    if (IsAllowed(name)) ToOne(networkId, [&](INetwork& network) { network.SendEvent(name); });
}

// Carries no event name, so the forbidden list doesn't apply to it.
void AnalyticsService::LogPaymentEventFromNetwork(NetworkTypes networkId, const StoreProduct& product,
                                                  const Package& package, bool firstPurchase) {
    ToOne(networkId, [&](INetwork& network) { network.LogPurchaseEvent(product, package, firstPurchase); });
}

void AnalyticsService::SetUserPropertiesFromNetwork(NetworkTypes networkId) {
    ToOne(networkId, std::mem_fn(&INetwork::SetUserProperties));
}

} // namespace Tallow
