#pragma once
#include "server/transport/HttpClientFactory.h"

namespace Tallow {

struct DownloadLimits {
    size_t MaxBytes = 1 << 20;
    double Seconds = HttpSettings::HttpDefaultTimeout;
};

/// Fetches what is no call of the game server: packs, pictures, the social network's answers.
class Downloader : public IDependent {
public:
    /// The body at an http or https address. Anything else, and more than the limits allow, is an
    /// `HttpRequestException`.
    Task<std::string> Get(std::string url, DownloadLimits limits, std::string bearerToken = "") const;

private:
    Dependency<HttpClientFactory> Clients{this};
};

} // namespace Tallow
