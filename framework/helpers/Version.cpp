/*
 * Reads the build number from an asset and trims it; a missing or unreadable file is no error.
 */
#include "framework/helpers/Version.h"

#include "platform/core/Files.h"

namespace Tallow {

std::string BuildNumber() {
    auto file = Files::FindAsset("Data/BuildSettings/build-number.txt");
    return file ? std::string(Trim(Files::Read(*file).value_or(""))) : "";
}

} // namespace Tallow
