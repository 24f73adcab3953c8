/*
 * Holds the settings of the analytics networks as plain data. `AnalyticsConfig` lists networks,
 * and each of these has its own switch and a list of configurations, which carry the keys along
 * with a platform number and a development or production type.
 */
#pragma once
#include "platform/core/Json.h"

namespace Tallow {

enum class NetworkTypes { Amplitude = 0, Editor = 1, Facebook = 2, AppsFlyer = 3 };
BOOST_DESCRIBE_ENUM(NetworkTypes, Amplitude, Editor, Facebook, AppsFlyer)

enum class ConfigurationType { Development = 0, Production = 1 };
BOOST_DESCRIBE_ENUM(ConfigurationType, Development, Production)

struct NetworkConfiguration {
    int Platform = 0;
    ConfigurationType Type = ConfigurationType::Development;
    std::string ApiKey, SecretKey;
};
BOOST_DESCRIBE_STRUCT(NetworkConfiguration, (), (Platform, Type, ApiKey, SecretKey))

struct NetworkConfig {
    NetworkTypes Type = NetworkTypes::Amplitude;
    std::vector<NetworkConfiguration> Configurations;
    // Off by default, so an entry that doesn't set it stays disabled even if it has
    // configurations.
    bool Enable = false;
};
BOOST_DESCRIBE_STRUCT(NetworkConfig, (), (Type, Configurations, Enable))

/// The networks that analytics events go to.
struct AnalyticsConfig {
    std::vector<NetworkConfig> Network;
};
BOOST_DESCRIBE_STRUCT(AnalyticsConfig, (), (Network))

} // namespace Tallow
