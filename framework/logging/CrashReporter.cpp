#include "framework/logging/CrashReporter.h"
#include "platform/core/Clock.h"
#include "platform/core/Files.h"
#include "platform/core/QLog/ExceptionUtil.h"
#include <algorithm>
#include <bit>
#include <fstream>

namespace Tallow {
namespace fs = std::filesystem;
namespace {

std::string Now(const char* form) { return FormatDate(Clock::UtcNow(), form); }

} // namespace

fs::path CrashReporter::Folder() { return Files::DataFolder() / "crashes"; }

void CrashReporter::Record(const std::exception_ptr& error, const std::function<std::string()>& state) {
    std::string text = QLog::ExceptionUtil::CleanStackTrace(ErrorText(error));
    if (auto known = _known.find(text); known != _known.end()) {
        auto& [file, count] = known->second;
        if (std::has_single_bit(unsigned(++count))) // an error of every frame doesn't write in every frame
            std::ofstream(file, std::ios::app) << Format("{0} times by {1}\n", count, Now("%H:%M:%S"));
        return;
    }
    fs::path file = Folder() / Format("{0}-{1:D6}.txt", Now("%Y%m%d-%H%M%S"), ++_written);
    Files::Write(file, Head(text) + "State: " + state() + "\n");
    _known[text] = {file, 1};
    RemoveOldReports();
}

std::string CrashReporter::Head(const std::string& error) const {
    std::string head = "Time: " + Now("%Y-%m-%d %H:%M:%S") + "\nUser: " + UserId + "\n";
    for (const auto& [key, value] : Keys) head += key + ": " + value + "\n";
    return head + "\n" + error + "\n";
}

void CrashReporter::RemoveOldReports() {
    std::vector<fs::path> files;
    for (const auto& entry : fs::directory_iterator(Folder())) files.push_back(entry.path());
    std::sort(files.begin(), files.end()); // their names begin with the time
    for (size_t i = 0; i + KeptReports < files.size(); ++i) {
        fs::remove(files[i]);
        std::erase_if(_known, [&](const auto& known) { return known.second.file == files[i]; });
    }
}

} // namespace Tallow
