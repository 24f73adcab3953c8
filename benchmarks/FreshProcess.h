#pragma once
#include "platform/core/Files.h"
#include "platform/core/Json.h"

#include <unistd.h>

/// For benchmarks of what happens only once in a process, or of the process itself.
namespace Tallow::FreshProcess {

/// Calls the function in a new process and gives its report. That process runs the same benchmark up to here,
/// so only the function's work counts there. Its graphics driver takes all and paints nothing. It may not be
/// able to close a window, so the process ends with all that stands: a `Driver` that draws has to be static.
template <class Report>
Report Run(const std::string& benchmark, Report (*play)()) {
    constexpr const char* Place = "TALLOWMERE_REPORT"; // where the new process leaves it
    if (const char* file = getenv(Place)) {
        Files::Write(file, ToJson(play()));
        std::_Exit(0);
    }
    const auto folder = std::filesystem::temp_directory_path() /
                        Format("tallowmere-{0}-{1}", benchmark, getpid()); // for all that it leaves
    std::filesystem::create_directories(folder);
    const std::string self = std::filesystem::read_symlink("/proc/self/exe");
    const std::string command =
        Format("GALLIUM_NOOP=1 TMPDIR='{1}' {0}='{1}/report' '{2}' --benchmark_filter=^{3} >'{1}/log' 2>&1",
               Place, folder.string(), self, benchmark);
    if (std::system(command.c_str()) != 0)
        throw Exception(Format("{0} ends early: {1}/log tells why", benchmark, folder.string()));
    const auto report = FromJson<Report>(Files::Read(folder / "report").value());
    std::error_code ignored;
    std::filesystem::remove_all(folder, ignored);
    return report;
}

} // namespace Tallow::FreshProcess
