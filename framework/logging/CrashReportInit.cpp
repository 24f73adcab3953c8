/*
 * Gathers errors from the log and from direct calls in one queue behind a lock, which any thread
 * may fill. The main thread empties it once a frame, but only while collecting is allowed; until
 * then the errors wait. Each report passes through one method that checks the permission and
 * catches failures. The second component merely switches the terminal output of the log on by its
 * presence.
 */
#include "framework/logging/CrashReportInit.h"
#include "framework/core/DebugBuild.h"
#include "framework/logging/LogTargets.h"
#include "platform/core/QLog/LogManager.h"
#include <deque>
#include <mutex>

namespace Tallow {

REGISTER_COMPONENT(CrashReportInit);
REGISTER_COMPONENT(CrashSdkStarter);

namespace {

/// A line of the log. Where it was logged is where it happened.
class EngineLogException : public Exception {
public:
    using Exception::Exception;
};

/// Errors on their way to the report. Those that come when it is full are most likely consequences of the
/// others.
class Waiting {
public:
    struct Entry {
        std::exception_ptr Error, Cause; // the same, unless the log has a line about it
    };

    /// One that is both logged and tracked is reported once, with its line of the log.
    void Add(Entry entry) {
        std::lock_guard lock(_lock);
        // Two pointers are equal only if they share one exception object, and only the newest
        // entry is compared. If an error is tracked and then logged, the entry with the log's line
        // replaces the bare one; in the other order the bare one is dropped. This works in a full
        // queue too, as nothing is added.
        if (!_errors.empty() && _errors.back().Cause == entry.Cause) {
            if (entry.Error != entry.Cause) _errors.back() = std::move(entry);
        } else if (_errors.size() < Most) {
            _errors.push_back(std::move(entry));
        }
    }
    std::deque<Entry> Take() {
        std::lock_guard lock(_lock);
        // Empties the queue in one step, so the caller reports without holding the lock, and an
        // error logged meanwhile can still be added.
        return std::exchange(_errors, {});
    }

private:
    static constexpr size_t Most = 200;
    std::mutex _lock;
    std::deque<Entry> _errors;
};

Waiting& Errors() {
    // Never deleted, so threads that still log while static objects are destroyed find it intact.
    static auto& errors = *new Waiting;
    return errors;
}

struct Target : QLog::Target {
    void Write(const QLog::Entry& entry, QLog::IFormatter&) override {
        if (!CrashReportInit::Exists() || (entry.Exception && IsCancellation(entry.Exception))) return;
        // Only the first line goes into the report: a message "Lost\r\nRetrying" under the tag
        // "Net" becomes "Net: Lost". Without a line break the whole message is kept.
        std::string firstLine = entry.Message.substr(0, entry.Message.find_first_of("\r\n"));
        auto error =
            std::make_exception_ptr(EngineLogException(entry.Tag + ": " + firstLine, entry.Exception));
        // A line without an exception is its own cause, so two such lines are never taken for the
        // same error.
        Errors().Add({error, entry.Exception ? entry.Exception : error});
    }
    void Write(const std::string&) override {}
};

std::string StateText() {
    JsonObject states;
    for (const char* name : {"dump", "m3log"}) {
        try {
            // Each state is caught by itself: if one fails, its error text takes its place and the
            // other is still reported. A state that isn't found is left out.
            if (auto state = FindReportedState(name)) states[name] = std::move(*state);
        } catch (...) {
            states[name] = ErrorText(std::current_exception());
        }
    }
    return PrintJson(states);
}

} // namespace

void CrashReportInit::TrackException(std::exception_ptr exception) {
    if (Exists() && exception && !IsCancellation(exception)) Errors().Add({exception, exception});
}

void CrashReportInit::HandleLog(const std::exception_ptr& exception) {
    Report([&](CrashReporter& reporter) { reporter.Record(exception, StateText); });
}

bool CrashReportInit::SendEvent(const CrashEvent& event) {
    return Report([&](CrashReporter& reporter) { reporter.Record(event); });
}

bool CrashReportInit::Report(const std::function<void(CrashReporter&)>& record) {
    auto* self = Instance();
    // Sending events and reporting errors both rely on this check, so neither can write before the
    // player has agreed.
    if (!self || !self->_reporter.IsCollecting) return false;
    try {
        record(self->_reporter);
        return true;
    } catch (...) { // as an error, it would ask for a report in turn
        Log().Warn("Can't write an error report", std::current_exception());
        return false;
    }
}

std::shared_ptr<QLog::Target> CrashReportInit::LogTarget() { return std::make_shared<Target>(); }

void CrashReportInit::OnCreated() {
    if (!InitInstance(true)) return;
    Log().Info("Registering exception handlers");
    // The queue outlives a run of the game, so what is left in it must not reach the next one.
    GameRun::AtEnd([] { Errors().Take(); });
}

void CrashReportInit::OnUpdate() {
    // The queue is left alone until collecting begins, so errors from the start of the game are
    // still reported then, up to its limit.
    if (!_reporter.IsCollecting) return;
    for (const auto& entry : Errors().Take()) HandleLog(entry.Error);
}

void CrashReportInit::SetProperties() {
    auto* self = Instance();
    if (!self) return;
    CrashReporter& reporter = self->_reporter;
    reporter.Keys = KnownProperties();
    // The check comes first because indexing would add an empty entry to the keys. "-1" stands for
    // a player whose id isn't known.
    reporter.UserId = reporter.Keys.contains("UserID") ? reporter.Keys["UserID"] : "-1";
    // Set last, when the keys and the id that go with the reports are in place.
    reporter.IsCollecting = true;
}

void CrashReportInit::Anonymize() {
    auto* self = Instance();
    if (!self) return;
    self->_reporter.UserId = self->_reporter.Keys["UserID"] = self->_reporter.Keys["PlayerName"] = "";
    // From here on errors may still enter the queue, but they are no longer taken out or written.
    self->_reporter.IsCollecting = false;
}

std::shared_ptr<QLog::Target> CrashSdkStarter::LogTarget() {
    struct Terminal : EngineConsoleTarget {
        void Write(const QLog::Entry& entry, QLog::IFormatter& formatter) override {
            // Asked at each line, so the target can be made before the component exists and falls
            // silent when it is gone.
            if (CrashSdkStarter::Exists()) EngineConsoleTarget::Write(entry, formatter);
        }
    };
    return std::make_shared<Terminal>();
}

// Outside of debug builds the instance is never set, which keeps the terminal target silent.
void CrashSdkStarter::OnCreated() { DebugBuild::IsOn() ? void(InitInstance(true)) : Object().Destroy(); }

} // namespace Tallow
