#pragma once
#include "framework/logging/CrashReporter.h"
#include "platform/core/QLog/Target.h"
#include "platform/scene/Singletons.h"

namespace Tallow {

/// Reports the game's errors: those that its handlers pass to `TrackException` and those in the log. They
/// wait until the player has agreed that data may be collected, and go out on the main thread with the
/// player's state.
class CrashReportInit : public SingleScript<CrashReportInit> {
public:
    /// Queues an error for the report. Any thread; nothing happens while there is no reporter.
    static void TrackException(std::exception_ptr exception);
    /// Reports an error at once, if the player has agreed. Main thread only.
    static void HandleLog(const std::exception_ptr& exception);
    /// Reports an event at once; false if it can't be, or if the player hasn't agreed. Main thread only.
    static bool SendEvent(const CrashEvent& event);
    /// Errors of the log, as a target of it.
    static std::shared_ptr<QLog::Target> LogTarget();

    /// The player has agreed: begins to collect, with what is known of them and their device.
    static void SetProperties();
    /// The account was deleted: forgets who the player was, and collects no more.
    static void Anonymize();

    void OnCreated() override;
    void OnUpdate() override;

private:
    /// Writes what the player has agreed to; false if nothing was written.
    static bool Report(const std::function<void(CrashReporter&)>& record);
    CrashReporter _reporter;
};

/// The developers' own reporter: while it is there, the errors of the log are also written to the terminal.
/// In a player's game its object removes itself.
class CrashSdkStarter : public SingleScript<CrashSdkStarter> {
public:
    static std::shared_ptr<QLog::Target> LogTarget();

    void OnCreated() override;
};

} // namespace Tallow
