// Linked into every test program: a data folder of its own, so that no test touches the player's.
#include <cstdlib>
#include <filesystem>
#include <unistd.h>

namespace {

struct DataFolder {
    DataFolder() { setenv("TALLOWMERE_DATA", path.c_str(), 1); }
    ~DataFolder() {
        std::error_code ignored;
        std::filesystem::remove_all(path, ignored);
    }
    std::filesystem::path path =
        std::filesystem::temp_directory_path() / ("tallowmere-tests-" + std::to_string(getpid()));
} folder;

} // namespace
