#include "framework/logging/CrashReportInit.h"
#include "framework/container/DIContainerShell.h"
#include <deque>
#include <mutex>

namespace Tallow {

REGISTER_COMPONENT(CrashReportInit);

namespace {

/// An error that stands in the log as a message alone. Where it was logged is where it happened.
class LoggedError : public Exception {
public:
    using Exception::Exception;
};

/// Errors on their way to the report. Those that come when it is full are most likely consequences of the
/// others.
class Waiting {
public:
    void Add(std::exception_ptr error) {
        std::lock_guard lock(_lock);
        if (_errors.size() < Most && (_errors.empty() || _errors.back() != error))
            _errors.push_back(std::move(error));
    }
    std::deque<std::exception_ptr> Take() {
        std::lock_guard lock(_lock);
        return std::exchange(_errors, {});
    }

private:
    static constexpr size_t Most = 200;
    std::mutex _lock;
    std::deque<std::exception_ptr> _errors;
};

Waiting& Errors() {
    static auto& errors = *new Waiting;
    return errors;
}

struct Target : QLog::Target {
    void Write(const QLog::Entry& entry, QLog::IFormatter&) override {
        CrashReportInit::TrackException(
            entry.Exception ? entry.Exception
                            : std::make_exception_ptr(LoggedError(entry.Tag + ": " + entry.Message)));
    }
    void Write(const std::string&) override {}
};

} // namespace

void CrashReportInit::TrackException(std::exception_ptr exception) {
    if (Exists() && exception) Errors().Add(std::move(exception));
}

std::shared_ptr<QLog::Target> CrashReportInit::LogTarget() { return std::make_shared<Target>(); }

void CrashReportInit::OnCreated() { InitInstance(true); }

void CrashReportInit::OnUpdate() {
    if (!_reporter.IsCollecting) return;
    for (const auto& error : Errors().Take())
        Guarded("Writing an error report", [&] { _reporter.Record(error, StateText); });
}

std::string CrashReportInit::StateText() {
    JsonObject state;
    for (const char* name : {"dump", "m3log"}) {
        try {
            if (auto source = DIContainerShell::Container().TryResolve<IReportedState>(name))
                state[name] = (*source)->ReportedState();
        } catch (...) {
            state[name] = ErrorText(std::current_exception());
        }
    }
    return PrintJson(state);
}

void CrashReportInit::SetProperties() {
    auto* self = Instance();
    if (!self) return;
    DIContainerShell::BuildUp(*self);
    self->_reporter.IsCollecting = true;
    self->_reporter.Keys = self->UserProperties->GetUserInfo();
    self->_reporter.UserId = self->_reporter.Keys["UserID"];
    for (const auto& [key, value] : self->UserProperties->GetDeviceInfo()) self->_reporter.Keys[key] = value;
}

void CrashReportInit::Anonymize() {
    auto* self = Instance();
    if (!self) return;
    self->_reporter.UserId = self->_reporter.Keys["UserID"] = self->_reporter.Keys["PlayerName"] = "";
    self->_reporter.IsCollecting = false;
}

} // namespace Tallow
