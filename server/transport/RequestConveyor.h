#pragma once
#include "platform/core/Clock.h"
#include "server/transport/ApiRequestManager.h"
#include "server/transport/AppException.h"
#include "server/transport/NetworkStatusMonitor.h"

namespace Tallow {

/// The base of response data that wants the server's time of the answer.
struct INeedTimestamp {
    DateTime Timestamp;
};

/// Takes calls to their server. Its three operations differ in what they raise.
class IRequestConveyor {
public:
    virtual ~IRequestConveyor() = default;

    /// The data of the answer; every failure is raised.
    template <class T>
    Task<T> MakeRequest(RpcCall call) {
        T data{};
        call.ReadData = [&data](const UniformResponse& response) {
            ReadJson(response.Data, data);
            if constexpr (std::derived_from<T, INeedTimestamp>)
                data.Timestamp +=
                    std::chrono::seconds(std::max<std::int64_t>(response.Timestamp.value_or(0), 0));
        };
        co_await MakeRequestSafe(std::move(call));
        co_return data;
    }
    /// An error code that the call allows comes back as an unsuccessful response.
    Task<UniformResponse> MakeRequestSafe(RpcCall call);
    /// Every failure is carried in the outcome.
    Task<ApiResponse> MakeRawRequest(RpcCall call);

    /// The whole way of a call, which the operations above unwrap.
    virtual Task<ApiResponse> Run(RpcCall call) = 0;
};

/// Stands around the attempts of a call, and may make any number of them.
class IRequestConveyorStep {
public:
    using Attempt = std::function<Task<ApiResponse>()>;
    virtual ~IRequestConveyorStep() = default;
    virtual Task<ApiResponse> Process(Attempt attempt, const RpcCall& call) = 0;
};

/// Repeats a call that allows it while no response comes, as often as the settings say.
class RepeatRequestConveyorStep : public IRequestConveyorStep, public IDependent {
public:
    Task<ApiResponse> Process(Attempt attempt, const RpcCall& call) override;

private:
    Task<> WaitForNextTrial(double time);

    Dependency<GameHttpSettings> Settings{this};
    Dependency<NetworkStatusMonitor> Network{this};
};

/// The plain conveyor: its steps around the request manager.
class RequestConveyor : public IRequestConveyor, public IDependent {
public:
    /// The last is the outermost.
    std::vector<Reference<IRequestConveyorStep>> Steps;

    Task<ApiResponse> Run(RpcCall call) override;

private:
    Dependency<ApiRequestManager> RequestManager{this};
};

} // namespace Tallow
