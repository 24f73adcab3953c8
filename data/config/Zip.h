#pragma once
#include <string>
#include <string_view>
#include <vector>

namespace Tallow {

struct ZipEntry {
    std::string Name, Bytes; // the name as the archive has it: unchecked
};

/// All entries of a zip archive in memory. One that is damaged or too large is a `FormatError`.
std::vector<ZipEntry> ReadZip(std::string_view archive);

} // namespace Tallow
