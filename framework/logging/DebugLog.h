#pragma once
#include "framework/logging/CornerTaps.h"
#include "platform/core/QLog/Target.h"
#include "platform/interface/Button.h"
#include "platform/interface/InputField.h"
#include "platform/scene/Singletons.h"
#include <deque>
#include <filesystem>
#include <fstream>

namespace Tallow {

/// The hidden log for testers and support: the taps of `CornerTaps` show the newest lines over the whole
/// screen, with buttons to mail them to the developers. Every session has its file in the data folder, with
/// the newest lines of a long one; those of the last session stay.
class DebugLog : public SingleScript<DebugLog> {
public:
    static constexpr size_t SHOW_LOG_COUNT = 28;
    static constexpr const char* session_number_key = "session_number";

    /// What kind of game server this run talks to, for the version's text; the app says so at its start.
    static inline std::string ServerType;

    /// All lines of the log, as a target of it.
    static std::shared_ptr<QLog::Target> LogTarget();

    void OnCreated() override;
    void OnUpdate() override;
    void OnDestroyed() override;

    /// Mails log, state, level log and screen of a session. One at a time.
    Task<> SendLogs(int session, bool isCurrent);
    void ClearLogs();

private:
    void OpenLogFile(bool continues);
    void TakeCaptured();
    void AddLog(const QLog::Entry& entry);
    /// Keeps the newer half of a file that has grown too long.
    void ShortenLogFile();
    void Show();
    Task<> CreateScreenShot(std::filesystem::path file);

    Field<Handle<SceneObject>> View{this, "View"};
    Field<Handle<Text>> Lines{this, "Lines"};
    Field<Handle<Text>> Version{this, "Version"};
    Field<Handle<InputField>> Message{this, "Message"};
    Field<Handle<Button>> Hide{this, "Hide"};
    Field<Handle<Button>> Send{this, "Send"};
    Field<Handle<Button>> SendPrevious{this, "SendPrevious"};
    Field<Handle<Button>> Clear{this, "Clear"};

    CornerTaps _input;
    std::deque<std::string> _lines; // the newest, as they are shown
    std::ofstream _logFile;
    int _sessionNumber = 0;
    bool _sendInProgress = false;
};

} // namespace Tallow
