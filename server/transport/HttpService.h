#pragma once
#include "server/transport/HttpClientFactory.h"
#include "server/transport/HttpRequest.h"
#include "server/transport/HttpThrottler.h"

namespace Tallow {

/// Turns a request into one exchange. Whatever happens on the wire is in the response, never raised.
class HttpService : public IDependent {
public:
    Task<HttpResponse> GetStringResponse(HttpRequest request,
                                         std::function<void(HttpClient&)> configureClient = nullptr);
    /// Ends the exchanges under way; later requests are cancelled at once.
    void Dispose() { _disposal.request_stop(); }

private:
    Task<> Execute(HttpResponse& response, HttpClient client);

    Dependency<HttpClientFactory> Clients{this};
    Dependency<HttpThrottler> Throttler{this};
    std::stop_source _disposal;
};

} // namespace Tallow
