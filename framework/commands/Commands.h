#pragma once
#include "platform/core/Task.h"
#include <stop_token>

/// A command is a small object that does one job once. It gets its services itself, when it is executed.
namespace Tallow {

struct ICommand {
    virtual ~ICommand() = default;
    virtual void Execute() = 0;
};
template <class T>
struct ICommandWithData : ICommand {
    virtual void SetData(T data) = 0;
};
template <class T>
struct ICommandWithResult {
    virtual ~ICommandWithResult() = default;
    virtual T Execute() = 0;
};

struct IAwaitableCommand {
    virtual ~IAwaitableCommand() = default;
    virtual Task<> ExecuteAwaitable(std::stop_token token) = 0;
};
template <class TData>
struct IAwaitableCommandWithData : IAwaitableCommand {
    virtual void SetData(TData data) = 0;
};
template <class T>
struct IAwaitableCommandWithResult {
    virtual ~IAwaitableCommandWithResult() = default;
    virtual Task<T> ExecuteAwaitable(std::stop_token token) = 0;
};

template <class TData>
class BaseCommandWithData : public ICommandWithData<TData> {
public:
    void SetData(TData data) override { Data = std::move(data); }
    TData Data{};
};
template <class TData>
class BaseAwaitableCommandWithData : public IAwaitableCommandWithData<TData> {
public:
    void SetData(TData value) override { data = std::move(value); }

protected:
    TData data{};
};

/// Runs a command given only its class: `CommandsExecuter::Execute<MoveConveyorCommand>(0.5f)`. Each call
/// makes a command of its own, gives it the data and executes it.
namespace CommandsExecuter {

/// The command's answer, if it has one.
template <class T>
auto Execute() {
    return T().Execute();
}
template <class T, class TData>
auto Execute(TData data) {
    T command;
    command.SetData(std::move(data));
    return command.Execute();
}

/// A task that ends with the command. Errors are the task's, also those from before its first wait.
template <class T>
auto ExecuteAwaitable(std::stop_token token) -> decltype(T().ExecuteAwaitable(token)) {
    T command;
    co_return co_await command.ExecuteAwaitable(std::move(token));
}
template <class T, class TData>
auto ExecuteAwaitable(TData data, std::stop_token token) -> decltype(T().ExecuteAwaitable(token)) {
    T command;
    command.SetData(std::move(data));
    co_return co_await command.ExecuteAwaitable(std::move(token));
}

/// Returns when the command first waits; the rest runs in the scope, and nobody hears of its end. An error is
/// reported.
template <class T>
void ExecuteAsync(std::stop_token token = {}, TaskScope& scope = AppScope()) {
    scope.Run(ExecuteAwaitable<T>(std::move(token)));
}
template <class T, class TData>
void ExecuteAsync(TData data, std::stop_token token = {}, TaskScope& scope = AppScope()) {
    scope.Run(ExecuteAwaitable<T>(std::move(data), std::move(token)));
}

} // namespace CommandsExecuter
} // namespace Tallow
