/*
 * Gathers calls as text in one string and appends it to a file at the end of a frame. `Add`
 * flushes earlier when the string grows large, and `SetOn` flushes before it changes the switch.
 * Text leaves memory once it is written, or when the string is full and can't be written.
 */
#include "analytics/networks/CallJournal.h"

#include "framework/core/DateTimeExtensions.h"
#include "platform/core/Files.h"
#include "platform/core/FrameLoop.h"

#include <fstream>

namespace Tallow {

CallJournal::CallJournal(const std::string& name)
    : _file(Files::DataFolder() / "analytics" / (name + ".jsonl")),
      _frames(FrameLoop::On(FramePhase::EndOfFrame, Bind(this, &CallJournal::Flush))) {}

void CallJournal::Add(std::string_view call, const JsonObject& arguments) {
    JsonObject line{{"time", DateTimeExtensions::ToIntDate(Clock::UtcNow())}, {"call", call}};
    line.insert(arguments.begin(), arguments.end());
    _waiting += PrintJson(std::move(line)) + '\n';
    if (_waiting.size() < MostBytes) return;
    Flush();
    // Still full, because the journal is off or the write failed. The older half goes, up to the
    // end of the line at the middle, so that no line is cut in two.
    if (!_waiting.empty()) _waiting.erase(0, _waiting.find('\n', _waiting.size() / 2) + 1);
}

void CallJournal::SetOn(bool isOn) {
    // Comes before the change: switching off still writes what waits, while after switching on it
    // waits for the next flush.
    Flush();
    _isOn = isOn;
}

void CallJournal::Flush() {
    if (!_isOn || _waiting.empty()) return;
    try {
        Append();
        // Cleared only after `Append` has returned, so that a failed write keeps its lines for the
        // next flush.
        _waiting.clear();
        _hasFailed = false;
    } catch (...) {
        if (!std::exchange(_hasFailed, true)) ReportError(std::current_exception(), "Writing analytics");
    }
}

void CallJournal::Append() {
    namespace fs = std::filesystem;
    fs::create_directories(_file.parent_path());
    if (fs::exists(_file) && fs::file_size(_file) >= MostBytes)
        fs::rename(_file, fs::path(_file).replace_extension(".old.jsonl"));
    std::ofstream file(_file, std::ios::app | std::ios::binary);
    if (!(file << _waiting << std::flush)) throw Exception("Can't write " + _file.string());
}

} // namespace Tallow
