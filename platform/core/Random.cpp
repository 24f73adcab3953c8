/*
 * Makes a 64-bit seed from two 32-bit draws of the random device.
 */
#include "platform/core/Random.h"

#include <random>

namespace Tallow {

Random::Random() : Random(std::uint64_t(std::random_device()()) << 32 | std::random_device()()) {}

Random& Random::Looks() {
    static Random looks;
    return looks;
}

} // namespace Tallow
