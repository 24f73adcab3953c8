#pragma once
#include "server/transport/HttpService.h"
#include "server/transport/RpcAddress.h"

namespace Tallow {

/// Makes one attempt of a call: sends it, and has the answer read. A failure is carried in the outcome.
class ApiRequestManager : public IDependent {
public:
    Task<ApiResponse> MakeRawRequest(const RpcCall& call);

private:
    Dependency<Tallow::HttpService> HttpService{this};
};

} // namespace Tallow
