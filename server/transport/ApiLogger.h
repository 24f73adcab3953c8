#pragma once
#include "server/transport/AppException.h"
#include "server/transport/RpcAddress.h"

#include <deque>

namespace Tallow {

/// The last two exchanges, for whoever looks for a fault.
class HttpResponseHolder {
public:
    static constexpr size_t Capacity = 2;
    static void HoldResponse(const HttpResponse& response);
    /// The older one first, with the credentials masked.
    static std::string GetLastResponses();

private:
    static inline std::deque<HttpResponse> _responses;
};

/// Tells the log of each attempt: a line an event, whole dumps only at Trace or for an error. No credential
/// is in them.
namespace GameApiLogger {

void OnStart(const RpcAddress& rpcAddress, const JsonValue& request);
void OnExecuted(const HttpResponse& response);
void OnProcessed(const RpcAddress& rpcAddress, const HttpResponse& response, const UniformResponse& result);
void OnInvalidResponse(const RpcAddress& rpcAddress, const HttpResponse& response,
                       const InvalidResponseException& error);

} // namespace GameApiLogger
} // namespace Tallow
