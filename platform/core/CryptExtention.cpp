#include "platform/core/CryptExtention.h"
#include <string>

namespace Tallow::SimpleCrypt::CryptExtention {
namespace {

/// Joined from pieces, so that the key doesn't stand in the program as one text.
std::string GetKey() {
    return std::string("wax") + std::to_string(7) + "Lan" + "tern" + std::to_string(3) + "+Mo" + "th" +
           std::to_string(9) + "#dusk" + "~4";
}

} // namespace

void Xor(std::span<uint8_t> data) {
    const std::string key = GetKey();
    for (size_t i = 0; i < data.size(); ++i) data[i] ^= static_cast<uint8_t>(key[i % key.size()]);
}

} // namespace Tallow::SimpleCrypt::CryptExtention
