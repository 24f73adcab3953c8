#include "framework/logging/CrashReporter.h"
#include "platform/core/Clock.h"
#include "platform/core/Files.h"
#include <algorithm>
#include <bit>
#include <ctime>
#include <fstream>

namespace Tallow {
namespace fs = std::filesystem;
namespace {

std::string Now(const char* form) {
    std::time_t now = std::chrono::floor<std::chrono::seconds>(Clock::UtcNow()).time_since_epoch().count();
    std::tm utc{};
    gmtime_r(&now, &utc);
    char text[40];
    return {text, std::strftime(text, sizeof text, form, &utc)};
}

} // namespace

fs::path CrashReporter::Folder() { return Files::DataFolder() / "crashes"; }

void CrashReporter::Record(const std::exception_ptr& error, const std::function<std::string()>& state) {
    std::string text = ErrorText(error);
    auto [known, isNew] = _known.try_emplace(text);
    auto& [file, count] = known->second;
    ++count;
    if (isNew) {
        fs::create_directories(Folder());
        file = Folder() / Format("{0}-{1:D4}.txt", Now("%Y%m%d-%H%M%S"), _known.size());
        Files::Write(file, Head(text) + "State: " + state() + "\n");
        RemoveOldReports();
    } else if (std::has_single_bit(unsigned(count))) { // an error of every frame doesn't write in every frame
        std::ofstream(file, std::ios::app) << Format("{0} times by {1}\n", count, Now("%H:%M:%S"));
    }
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
    for (size_t i = 0; i + KeptReports < files.size(); ++i) fs::remove(files[i]);
}

} // namespace Tallow
