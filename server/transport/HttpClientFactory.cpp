/*
 * Builds a client around the wire handler, wrapped by the delegating handlers registered at that
 * moment. The list of wrappers is shared by all factories. Send stamps the client's timeout and
 * headers on the message and passes it to the outermost handler.
 */
#include "server/transport/HttpClientFactory.h"

#include "platform/core/QLog/LogManager.h"
#include "server/transport/ProxyController.h"

#include <list>

namespace Tallow {

// A list, because each subscription keeps an iterator that must stay valid while other entries
// come and go.
static std::list<HttpClientFactory::DelegatingHandlerFactory> _delegatingHandlerFactories;

Task<HttpAnswer> HttpClient::Send(HttpMessage message) const {
    message.Timeout = Timeout;
    message.Headers.insert(message.Headers.end(), DefaultRequestHeaders.begin(), DefaultRequestHeaders.end());
    return Handler->Send(std::move(message));
}

Subscription HttpClientFactory::AddDelegatingHandler(DelegatingHandlerFactory factory) {
    auto added = _delegatingHandlerFactories.insert(_delegatingHandlerFactories.end(), std::move(factory));
    return Subscription([added] { _delegatingHandlerFactories.erase(added); });
}

HttpClient HttpClientFactory::Create() const {
    Log().Info("Creating handler.");
    HttpClient client{std::make_shared<HttpClientHandler>(ProxyController::CurrentWebProxy()),
                      Settings->CoreHttpSettings.HttpTimeout()};
    // With A registered before B the result is B(A(wire)), so B sees the message first.
    for (const auto& wrap : _delegatingHandlerFactories) client.Handler = wrap(client.Handler);
    if (Settings->CoreHttpSettings.ConnectionClose)
        client.DefaultRequestHeaders.push_back("Connection: close");
    return client;
}

} // namespace Tallow
