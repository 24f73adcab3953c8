#pragma once
#include "platform/core/Exception.h"
#include "platform/core/Files.h"

#include <cstdint>
#include <string_view>

namespace Tallow {

/// Each harness defines it: reads what came from outside, and uses it as the game does. It may refuse it with
/// an exception; whatever else goes wrong is a fault.
void Read(std::string_view input);

} // namespace Tallow

extern "C" inline __attribute__((used)) int LLVMFuzzerTestOneInput(const std::uint8_t* data, size_t size) {
    Tallow::SetErrorSink([](auto&&...) {});
    try {
        Tallow::Read({reinterpret_cast<const char*>(data), size});
    } catch (const std::exception&) {
    }
    return 0;
}
