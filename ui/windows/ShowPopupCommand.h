#pragma once
#include "framework/controllers/CreateControllerCommand.h"
#include "framework/core/OperationResult.h"
#include "platform/core/Task.h"

#include <stop_token>

namespace Tallow {

/// Makes the controllers of windows that have logic of their own.
class WindowControllerFactory {
public:
    template <class T, class... Data>
    std::shared_ptr<T> Build(Data... data) const {
        return CreateControllerCommand().Create<T>(std::move(data)...);
    }
};

/// Makes a controller on demand, with data or without, unless the token was triggered.
class IShowPopupCommand {
public:
    template <class T>
    using Result = OperationResult<std::shared_ptr<T>>;

    template <class T, class... Data>
    Task<Result<T>> CreatePopupAsync(std::stop_token token, Data... data) const {
        if (token.stop_requested()) co_return Result<T>();
        co_return Result<T>(WindowControllerFactory().Build<T>(std::move(data)...));
    }
    /// The same, and starts it.
    template <class T, class... Data>
    Task<Result<T>> ShowWindowAsync(std::stop_token token, Data... data) const {
        if (token.stop_requested()) co_return Result<T>();
        auto controller = WindowControllerFactory().Build<T>(std::move(data)...);
        controller->Start();
        co_return Result<T>(std::move(controller));
    }
};

} // namespace Tallow
