#pragma once
#include "platform/core/Files.h"
#include "platform/core/Json.h"

#include <unistd.h>

/// For benchmarks of what happens only once in a process, or of the process itself.
namespace Tallow::FreshProcess {

/// Calls the function in a new process and gives its report. That process runs the same benchmark up to here,
/// so only the function's work counts there.
template <class Report>
Report Run(const std::string& benchmark, Report (*play)()) {
    constexpr const char* Place = "TALLOWMERE_REPORT"; // where the new process leaves it
    if (const char* file = getenv(Place)) {
        Files::Write(file, ToJson(play()));
        std::exit(0);
    }
    const std::string file =
        std::filesystem::temp_directory_path() / Format("tallowmere-{0}-{1}", benchmark, getpid());
    const std::string self = std::filesystem::read_symlink("/proc/self/exe");
    const std::string command =
        Format("{0}='{1}' '{2}' --benchmark_filter=^{3} >'{1}.log' 2>&1", Place, file, self, benchmark);
    if (std::system(command.c_str()) != 0)
        throw Exception(Format("{0} ends early: {1}.log tells why", benchmark, file));
    const auto report = FromJson<Report>(Files::Read(file).value());
    for (const char* part : {"", ".log"}) std::filesystem::remove_all(file + part);
    return report;
}

} // namespace Tallow::FreshProcess
