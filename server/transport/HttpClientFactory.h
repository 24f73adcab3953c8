#pragma once
#include "framework/container/Dependency.h"
#include "platform/core/Delegate.h"
#include "server/transport/HttpMessageHandler.h"
#include "server/transport/HttpSettings.h"

namespace Tallow {

/// Made for one exchange: a handler, and what its message gets by default.
struct HttpClient {
    std::shared_ptr<IHttpMessageHandler> Handler;
    double Timeout = HttpSettings::HttpDefaultTimeout;
    std::vector<std::string> DefaultRequestHeaders;

    Task<HttpAnswer> Send(HttpMessage message) const;
};

/// Makes the client of each exchange, with the settings and the proxy as they are at that moment.
class HttpClientFactory : public IDependent {
public:
    using DelegatingHandlerFactory =
        std::function<std::shared_ptr<IHttpMessageHandler>(std::shared_ptr<IHttpMessageHandler> inner)>;
    /// Stands around every handler that is made until the subscription ends; the last one outermost.
    [[nodiscard]] static Subscription AddDelegatingHandler(DelegatingHandlerFactory factory);

    HttpClient Create() const;

private:
    Dependency<GameHttpSettings> Settings{this};
};

} // namespace Tallow
