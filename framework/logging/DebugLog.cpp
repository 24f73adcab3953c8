/*
 * Collects log entries from any thread, writes them to a numbered file, shows the newest on the
 * screen and mails them on request. Captured just queues entries under its lock; OnUpdate moves
 * them through TakeCaptured and AddLog to the file and to _lines, which Show joins into the text.
 * SendLogs saves state and a screenshot, closes the file while the mail is sent and opens it again
 * to append. Meanwhile new entries wait in the queue.
 */
#include "framework/logging/DebugLog.h"
#include "framework/core/DebugBuild.h"
#include "framework/helpers/Version.h"
#include "framework/logging/MailSender.h"
#include "framework/logging/ReportSources.h"
#include "platform/core/AppVersion.h"
#include "platform/core/Clock.h"
#include "platform/core/Files.h"
#include "platform/core/Preferences.h"
#include "platform/core/QLog/ExceptionUtil.h"
#include "platform/core/QLog/LogManager.h"
#include "platform/graphics/Window.h"
#include "platform/interface/Touch.h"

namespace Tallow {

REGISTER_COMPONENT(DebugLog);

namespace fs = std::filesystem;

namespace {

/// Entries of all threads on their way to the screen and the session's file.
class Captured : public QLog::Target {
public:
    void Write(const QLog::Entry& entry, QLog::IFormatter&) override {
        // Without a DebugLog nobody would empty the queue.
        if (!DebugLog::Exists()) return;
        std::lock_guard lock(_lock);
        // When the queue is full, the newest entries are dropped, not the oldest.
        if (_entries.size() < Most) _entries.push_back(entry);
    }
    void Write(const std::string&) override {}
    std::vector<QLog::Entry> Take() {
        std::lock_guard lock(_lock);
        return std::exchange(_entries, {});
    }

private:
    static constexpr size_t Most = 10'000; // between two frames
    std::mutex _lock;
    std::vector<QLog::Entry> _entries;
};

const std::shared_ptr<Captured>& Capture() {
    // Never freed, so entries that come in while the program ends still find a living target.
    static const auto& capture = *new std::shared_ptr<Captured>(new Captured);
    return capture;
}

fs::path FileOf(const char* name, int session) { return Files::DataFolder() / Format(name, session); }

constexpr const char* LogName = "Log{0}.txt";
constexpr std::streamoff LongestLog = 4 << 20; // bytes
constexpr const char* DumpName = "Dump{0}.json";
constexpr const char* Match3LogName = "Match3Log{0}.json";
constexpr const char* ScreenName = "Screen{0}.png";

const char* ColorOf(QLog::LogLevel level) {
    return level >= QLog::LogLevel::Error ? "#f55" : level == QLog::LogLevel::Warn ? "#fe5" : "#5f5";
}

std::string VersionText() {
    std::string text = "v" + AppVersion();
    for (const std::string& part : {BuildNumber(), DebugLog::ServerType})
        if (!part.empty()) text += ":" + part;
    return text;
}

/// An entry as the session's file has it. Errors stand apart, with their stack.
std::string FileText(QLog::Entry entry) {
    // The entry is a copy, so its exception can be taken out: the formatter doesn't see it, and
    // the cleaned stack follows instead.
    std::exception_ptr error = std::exchange(entry.Exception, nullptr);
    std::string text = QLog::LineFormatter().Format(entry);
    if (error) text += "\t" + QLog::ExceptionUtil::CleanStackTrace(ErrorText(error));
    if (!text.ends_with('\n')) text += '\n';
    return entry.Level >= QLog::LogLevel::Error ? "\n" + text + "\n" : text;
}

/// What can't be saved is left out of the mail.
void TrySave(std::string_view failure, const std::function<void()>& save) {
    try {
        save();
    } catch (const std::exception& error) {
        Log().Error(Format("{0}{1}", failure, error.what()));
    }
}

void SaveState(const char* name, const fs::path& file) {
    if (auto state = FindReportedState(name)) Files::Write(file, PrintJson(*state, JsonLayout::Indented));
}

} // namespace

std::shared_ptr<QLog::Target> DebugLog::LogTarget() { return Capture(); }

void DebugLog::OnCreated() {
    if (!InitInstance(true)) return;
    OpenLogFile(false);
    View->SetActive(false);
    Version->Object().SetActive(DebugBuild::IsOn());
    Version->SetValue(VersionText());
    Hide->Clicked() += [this] { View->SetActive(false); };
    Send->Clicked() += [this] { Tasks().Run(SendLogs(_sessionNumber, true)); };
    SendPrevious->Clicked() += [this] { Tasks().Run(SendLogs(_sessionNumber - 1, false)); };
    Clear->Clicked() += [this] { ClearLogs(); };
}

void DebugLog::OpenLogFile(bool continues) {
    if (!continues) {
        constexpr int Sessions = 1'000'000; // then the numbers begin anew
        // After session 999,999 the stored number is 1,000,000, which becomes 0 here; a negative
        // one counts as 0 too.
        _sessionNumber = std::max(Preferences::GetInt(session_number_key), 0) % Sessions;
        Preferences::SetInt(session_number_key, _sessionNumber + 1);
        // Saved at once, so that a run that crashes doesn't leave its number, and with it its
        // file, to the next.
        Preferences::Save();
    }
    // Session 7 removes the files of 5, so those of 6 remain for SendPrevious.
    for (const char* name : {LogName, DumpName, Match3LogName, ScreenName})
        fs::remove(FileOf(name, _sessionNumber - 2));
    // A stream that is still open can't be opened again. Closing one that isn't open sets failbit,
    // which a successful open clears.
    _logFile.close();
    _logFile.open(FileOf(LogName, _sessionNumber), continues ? std::ios::app : std::ios::trunc);
    std::string now = FormatDate(Clock::UtcNow(), "%Y-%m-%d %H:%M:%S");
    _logFile << Format("Start log at: {0}, version: {1}", now, VersionText()) << std::endl;
}

void DebugLog::OnUpdate() {
    if (!_sendInProgress || _logFile.is_open()) TakeCaptured(); // else they wait for the file
    for (const Finger& finger : Touch::Fingers())
        if (finger.Id == 0 && finger.Phase == TouchPhase::Began &&
            _input.AddTap(finger.Position, Window::Size())) {
            View->SetActive(true);
            Show();
        }
}

void DebugLog::OnDestroyed() {
    if (!_logFile.is_open()) return;
    for (const auto& entry : Capture()->Take()) _logFile << FileText(entry);
    _logFile.flush();
}

void DebugLog::TakeCaptured() {
    auto entries = Capture()->Take();
    if (entries.empty()) return;
    for (const auto& entry : entries) AddLog(entry);
    // Flushed before the length is checked, as ShortenLogFile reads the file back from the disk.
    _logFile.flush();
    if (_logFile.tellp() > LongestLog) ShortenLogFile();
    if (View->IsActive()) Show();
}

void DebugLog::AddLog(const QLog::Entry& entry) {
    _logFile << FileText(entry);
    // The newest line goes in front, so it is shown on top. A "<" in the message is replaced, or
    // the text could take it for a tag.
    _lines.push_front(Format("<color={0}>{1}: {2}</color>", ColorOf(entry.Level), entry.Tag,
                             Replace(entry.Message, "<", "‹")));
    if (_lines.size() > SHOW_LOG_COUNT) _lines.pop_back();
}

void DebugLog::ShortenLogFile() {
    const fs::path file = FileOf(LogName, _sessionNumber);
    const std::string text = Files::Read(file).value_or("");
    _logFile.close();
    _logFile.open(file, std::ios::trunc);
    // Starts after the first line break from the middle on, so no line is cut: of 100 bytes with a
    // break at 57, those from 58 on stay. Without a break npos + 1 is 0, and the whole text stays.
    _logFile << std::string_view(text).substr(text.find('\n', text.size() / 2) + 1) << std::flush;
}

void DebugLog::Show() { Lines->SetValue(Join({_lines.begin(), _lines.end()}, "\n")); }

void DebugLog::ClearLogs() {
    _lines.clear();
    Show();
    // Takes a new session number, so the cleared log is now the one that SendPrevious mails.
    OpenLogFile(false);
}

Task<> DebugLog::SendLogs(int session, bool isCurrent) {
    if (std::exchange(_sendInProgress, true)) {
        Log().Warn("In Progress...");
        co_return;
    }
    // Lowers the flag on each way out from here, also after an exception; the handle is tested
    // because the component may be gone by then.
    Subscription end([self = Handle<DebugLog>(this)] {
        if (self) self->_sendInProgress = false;
    });

    // Only the running session can still supply its state and picture; for an earlier one the
    // files it left are mailed.
    if (isCurrent) {
        TrySave("Cant save dump file: ", [&] { SaveState("dump", FileOf(DumpName, session)); });
        TrySave("Cant save match3 log: ", [&] { SaveState("m3log", FileOf(Match3LogName, session)); });
        co_await CreateScreenShot(FileOf(ScreenName, session));
    }
    std::vector<fs::path> files;
    for (const char* name : {LogName, Match3LogName, ScreenName, DumpName})
        if (fs::exists(FileOf(name, session))) files.push_back(FileOf(name, session));
    if (files.empty()) {
        Log().Error(Format("Can't find log file for session {0}", session));
        co_return;
    }

    TakeCaptured();
    _logFile.close(); // complete before it is read
    try {
        co_await MailSender::SendMails("LOG ---   " + Message->Value() + "   --- ",
                                       MailSender::Recipient::Developers, Format("Session: {0}", session),
                                       std::move(files));
        Log().Warn("Logs sent!");
    } catch (...) {
        // Exceptions of the mail end here, so the file is opened again below. This entry waits in
        // the queue until then.
        Log().Error("Can't send the logs", std::current_exception());
    }
    OpenLogFile(true);
}

Task<> DebugLog::CreateScreenShot(fs::path file) {
    if (!Window::IsDrawing()) co_return;
    // Hidden, so that the picture shows the game without the log; a further frame has to be drawn
    // to its end before the window is read.
    View->SetActive(false);
    co_await NextFrame();
    co_await EndOfFrame();
    TrySave("Cant save screenshot: ", [&] { Window::Read().Save(file); });
    View->SetActive(true);
    Log().Info("Scereenshot done");
}

} // namespace Tallow
