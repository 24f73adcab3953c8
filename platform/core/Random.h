#pragma once
#include <cstdint>
#include <limits>

namespace Tallow {

/// A seeded source of random numbers: the same seed gives the same numbers on every machine.
class Random {
public:
    using result_type = std::uint32_t;

    explicit Random(std::uint64_t seed) : _state(seed + Increment) { (*this)(); }
    /// A source whose seed nobody knows.
    Random();

    /// For what is only seen: nothing that the rules, the player's state or a replay rest on may draw from
    /// it.
    static Random& Looks();

    /// From 0 to below `end`; 0 when there is nothing to choose.
    int Next(int end) { return end <= 1 ? 0 : int(std::uint64_t((*this)()) * std::uint64_t(end) >> 32); }
    /// From `from` to below `end`.
    int Next(int from, int end) { return from + Next(end - from); }
    /// From 0 to below 1.
    double NextDouble() { return (*this)() / 4294967296.0; }
    float Range(float from, float to) { return from + (to - from) * float(NextDouble()); }

    result_type operator()() {
        std::uint64_t old = _state;
        _state = old * 6364136223846793005ULL + Increment;
        auto shifted = std::uint32_t(((old >> 18) ^ old) >> 27);
        auto turn = unsigned(old >> 59);
        return shifted >> turn | shifted << ((32 - turn) & 31);
    }
    static constexpr result_type min() { return 0; }
    static constexpr result_type max() { return std::numeric_limits<result_type>::max(); }

private:
    static constexpr std::uint64_t Increment = 1442695040888963407ULL;
    std::uint64_t _state;
};

} // namespace Tallow
