#include "framework/logging/DebugLog.h"
#include "framework/container/DIContainerShell.h"
#include "framework/core/DebugBuild.h"
#include "framework/core/TaskUtils.h"
#include "framework/helpers/DeviceInfo.h"
#include "framework/logging/ReportSources.h"
#include "platform/core/AppVersion.h"
#include "platform/core/Files.h"
#include "platform/core/Preferences.h"
#include "platform/core/QLog/LogManager.h"
#include "platform/graphics/Window.h"
#include "platform/interface/Touch.h"

namespace Tallow {

REGISTER_COMPONENT(DebugLog);

namespace fs = std::filesystem;

namespace {

constexpr auto& Log = QLog::LoggerOf<"DebugLog">;

/// Entries of all threads on their way to the screen and the session's file.
class Captured : public QLog::Target {
public:
    void Write(const QLog::Entry& entry, QLog::IFormatter&) override {
        if (!DebugLog::Exists()) return;
        std::lock_guard lock(_lock);
        if (_entries.size() < Most) _entries.push_back(entry);
    }
    void Write(const std::string&) override {}
    std::deque<QLog::Entry> Take() {
        std::lock_guard lock(_lock);
        return std::exchange(_entries, {});
    }

private:
    static constexpr size_t Most = 10'000; // between two frames
    std::mutex _lock;
    std::deque<QLog::Entry> _entries;
};

const std::shared_ptr<Captured>& Capture() {
    static const auto& capture = *new std::shared_ptr<Captured>(new Captured);
    return capture;
}

fs::path FileOf(const char* name, int session) { return Files::DataFolder() / Format(name, session); }

constexpr const char* LogName = "Log{0}.txt";
constexpr const char* DumpName = "Dump{0}.json";
constexpr const char* Match3LogName = "Match3Log{0}.json";
constexpr const char* ScreenName = "Screen{0}.png";

const char* ColorOf(QLog::LogLevel level) {
    return level >= QLog::LogLevel::Error ? "#f55" : level == QLog::LogLevel::Warn ? "#fe5" : "#5f5";
}

} // namespace

std::shared_ptr<QLog::Target> DebugLog::LogTarget() { return Capture(); }

void DebugLog::OnCreated() {
    if (!InitInstance(true)) return;
    OpenLogFile(false);
    View->SetActive(false);
    Version->Object().SetActive(DebugBuild::IsOn());
    Version->SetValue("v" + AppVersion());
    Hide->Clicked() += [this] { View->SetActive(false); };
    Send->Clicked() += [this] { Tasks().Run(SendLogs(_sessionNumber, true)); };
    SendPrevious->Clicked() += [this] { Tasks().Run(SendLogs(_sessionNumber - 1, false)); };
    Clear->Clicked() += [this] { ClearLogs(); };
}

void DebugLog::OpenLogFile(bool continues) {
    if (!continues) {
        _sessionNumber = Preferences::GetInt(session_number_key);
        Preferences::SetInt(session_number_key, _sessionNumber + 1);
        Preferences::Save();
    }
    for (const char* name : {LogName, DumpName, Match3LogName, ScreenName})
        fs::remove(FileOf(name, _sessionNumber - 2));
    _logFile.open(FileOf(LogName, _sessionNumber), continues ? std::ios::app : std::ios::trunc);
    if (!continues)
        Log().Info(Format("Start log of session {0}, version: {1}", _sessionNumber, AppVersion()));
}

void DebugLog::OnUpdate() {
    auto entries = Capture()->Take();
    for (const auto& entry : entries) AddLog(entry);
    if (!entries.empty()) {
        _logFile.flush();
        if (View->IsActive()) Show();
    }
    for (const Finger& finger : Touch::Fingers())
        if (finger.Id == 0 && finger.Phase == TouchPhase::Began &&
            _input.AddTap(finger.Position, Window::Size())) {
            View->SetActive(true);
            Show();
        }
}

void DebugLog::AddLog(const QLog::Entry& entry) {
    _logFile << QLog::LineFormatter(nullptr, true).Format(entry) << "\n";
    _lines.push_front(Format("<color={0}>{1}: {2}</color>", ColorOf(entry.Level), entry.Tag,
                             Replace(entry.Message, "<", "‹")));
    if (_lines.size() > SHOW_LOG_COUNT) _lines.pop_back();
}

void DebugLog::Show() { Lines->SetValue(Join({_lines.begin(), _lines.end()}, "\n")); }

void DebugLog::ClearLogs() {
    _logFile.close();
    _lines.clear();
    Show();
    OpenLogFile(false);
}

Task<> DebugLog::SendLogs(int session, bool isCurrent) {
    if (std::exchange(_sendInProgress, true)) {
        Log().Warn("In Progress...");
        co_return;
    }
    Subscription end([self = Handle<DebugLog>(this)] {
        if (self) self->_sendInProgress = false;
    });

    if (isCurrent) {
        SaveState("dump", FileOf(DumpName, session));
        SaveState("m3log", FileOf(Match3LogName, session));
        co_await CreateScreenShot(FileOf(ScreenName, session));
    }
    Mail mail;
    for (const char* name : {LogName, Match3LogName, ScreenName, DumpName})
        if (fs::exists(FileOf(name, session))) mail.Attachments.push_back(FileOf(name, session));
    if (mail.Attachments.empty()) {
        Log().Error(Format("Can't find log file for session {0}", session));
        co_return;
    }

    auto settings = ServiceSettings::Read().Mail;
    mail.To = settings.Developers;
    mail.Subject = Format("[LOG ---   {0}   --- ] ({1})", Message->Value(), DeviceInfo::Current().Name);
    mail.Body = MailBody(session);
    _logFile.close(); // complete before it is read
    try {
        co_await Mailer::Send(std::move(settings), std::move(mail));
        OpenLogFile(true);
        Log().Warn("Logs sent!");
    } catch (...) {
        OpenLogFile(true);
        Log().Error("Can't send the logs", std::current_exception());
    }
}

std::string DebugLog::MailBody(int session) const {
    std::string body = Format("Session: {0}\n ", session);
    auto properties = DIContainerShell::Container().TryResolve<IUserPropertiesProvider>();
    if (!properties) return body;
    auto add = [&](const char* title, const Properties& values) {
        body += Format("\n\n{0}:\n\n", title);
        for (const auto& [key, value] : values) body += key + ": " + value + "\n";
    };
    add("UserInfo", (*properties)->GetUserInfo());
    add("SystemInfo", (*properties)->GetDeviceInfo());
    return body;
}

void DebugLog::SaveState(const char* name, const fs::path& file) {
    Guarded("Saving " + file.filename().string(), [&] {
        if (auto source = DIContainerShell::Container().TryResolve<IReportedState>(name))
            Files::Write(file, PrintJson((*source)->ReportedState(), JsonLayout::Indented));
    });
}

Task<> DebugLog::CreateScreenShot(fs::path file) {
    if (!Window::IsDrawing()) co_return;
    View->SetActive(false);
    co_await NextFrame();
    co_await EndOfFrame();
    Guarded("Saving the screen", [&] { Window::Read().Save(file); });
    View->SetActive(true);
}

} // namespace Tallow
