/*
 * Writes an error or event to a text file of its own and deletes the oldest files beyond the
 * limit. The cleaned text of an error is its key in _known: if it is there, the count goes up and
 * the same file is used, otherwise Write makes a file and _known remembers it. RemoveOldReports
 * drops the entries of deleted files along with them.
 */
#include "framework/logging/CrashReporter.h"
#include "platform/core/Clock.h"
#include "platform/core/Files.h"
#include "platform/core/QLog/ExceptionUtil.h"
#include <algorithm>
#include <bit>
#include <fstream>
#include <regex>

namespace Tallow {
namespace fs = std::filesystem;
namespace {

std::string Now(const char* form) { return FormatDate(Clock::UtcNow(), form); }

std::string Lines(const Properties& properties) {
    std::string lines;
    for (const auto& [key, value] : properties) lines += key + ": " + value + "\n";
    return lines;
}

} // namespace

fs::path CrashReporter::Folder() { return Files::DataFolder() / "crashes"; }

void CrashReporter::Record(const std::exception_ptr& error, const std::function<std::string()>& state) {
    std::string text = QLog::ExceptionUtil::CleanStackTrace(ErrorText(error));
    if (auto known = _known.find(text); known != _known.end()) {
        auto& [file, count] = known->second;
        // True for 2, 4, 8 and so on: at a count of 1000 the file has nine such lines, the last
        // for 512.
        if (std::has_single_bit(unsigned(++count))) // an error of every frame doesn't write in every frame
            std::ofstream(file, std::ios::app) << Format("{0} times by {1}\n", count, Now("%H:%M:%S"));
        return;
    }
    fs::path file = Write(text + "\nState: " + state() + "\n");
    // If Write throws, the error stays unknown and its next occurrence tries again.
    _known[text] = {file, 1};
    RemoveOldReports();
}

void CrashReporter::Record(const CrashEvent& event) {
    Write("Event: " + event.Message + "\n" + Lines(event.Tags) + Lines(event.Extra));
    RemoveOldReports();
}

fs::path CrashReporter::Write(const std::string& text) {
    // The number tells files of the same second apart, and its leading zeros keep them in order
    // when sorted by name.
    fs::path file = Folder() / Format("{0}-{1:D6}.txt", Now("%Y%m%d-%H%M%S"), ++_written);
    std::string head = "Time: " + Now("%Y-%m-%d %H:%M:%S") + "\nUser: " + UserId + "\n";
    Files::Write(file, head + Lines(Keys) + "\n" + text);
    return file;
}

void CrashReporter::RemoveOldReports() {
    std::vector<fs::path> files;
    static const std::regex names(ReportNames); // the folder may hold, or lead to, other people's files
    for (const auto& entry : fs::directory_iterator(Folder()))
        if (std::regex_match(entry.path().filename().string(), names)) files.push_back(entry.path());
    std::sort(files.begin(), files.end()); // their names begin with the time
    // With 103 files the first three go. Adding to i, not subtracting from the size, keeps the
    // unsigned numbers from wrapping when there are fewer than 100.
    for (size_t i = 0; i + KeptReports < files.size(); ++i) {
        fs::remove(files[i]);
        // A forgotten error gets a fresh file when it returns.
        std::erase_if(_known, [&](const auto& known) { return known.second.file == files[i]; });
    }
}

} // namespace Tallow
