#pragma once
#include "framework/logging/ReportSources.h"
#include <filesystem>

namespace Tallow {

/// What a tool reports that is no error: some words, what kind of thing it is, and what belongs to it.
struct CrashEvent {
    std::string Message;
    Properties Tags, Extra;
};

/// Keeps errors and events as text files in the folder "crashes" of the data folder, the newest hundred. An
/// error that repeats itself within a run is only counted in its file.
class CrashReporter {
public:
    static constexpr size_t KeptReports = 100;
    /// What the files are called.
    static constexpr const char* ReportNames = R"(\d{8}-\d{6}-\d+\.txt)";

    /// Off until the player has agreed.
    bool IsCollecting = false;
    std::string UserId;
    Properties Keys;

    /// The state is asked for only when a new file is written.
    void Record(const std::exception_ptr& error, const std::function<std::string()>& state);
    void Record(const CrashEvent& event);
    static std::filesystem::path Folder();

private:
    struct Known {
        std::filesystem::path file;
        int count;
    };
    std::filesystem::path Write(const std::string& text);
    void RemoveOldReports();

    std::map<std::string, Known> _known; // by the text of the error, while its file is kept
    int _written = 0;
};

} // namespace Tallow
