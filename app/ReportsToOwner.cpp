/*
 * Takes group and other permissions away from the logs and reports in the data folder and in two
 * folders below it. Each folder is walked one level deep with a name pattern of its own.
 */
#include "app/ReportsToOwner.h"

#include "framework/logging/CrashReporter.h"
#include "platform/core/Files.h"

#include <regex>

namespace Tallow {

namespace fs = std::filesystem;

static void KeepToOwner(const fs::path& folder, const char* names) {
    const std::regex own(names);
    std::error_code ignored;
    // A folder that can't be opened gives an end iterator, so the loop does nothing.
    // symlink_status looks at the entry itself, so a link doesn't pass as a regular file.
    for (const auto& file : fs::directory_iterator(folder, ignored))
        if (fs::is_regular_file(file.symlink_status(ignored)) &&
            std::regex_match(file.path().filename().string(), own))
            fs::permissions(file, fs::perms::group_all | fs::perms::others_all, fs::perm_options::remove,
                            ignored);
}

void KeepReportsToOwner() {
    const fs::path& data = Files::DataFolder();
    // The whole name has to match: client.log.1 and Log12.txt do, client.log.2 and MyLog12.txt
    // don't.
    KeepToOwner(data, R"(client\.log(\.1)?|Log\d+\.txt|(Dump|Match3Log)\d+\.json|Screen\d+\.png)");
    const std::pair<const char*, const char*> folders[] = {{"crashes", CrashReporter::ReportNames},
                                                           {"analytics", R"(\w+(\.old)?\.jsonl)"}};
    // A linked folder would lead the walk out of the data folder.
    for (const auto& [folder, names] : folders)
        if (!fs::is_symlink(data / folder)) KeepToOwner(data / folder, names);
}

} // namespace Tallow
