#pragma once
#include <array>
#include <cstdint>
#include <span>

namespace Tallow {

/// Adds up the sounds at play, block by block. Lanes that yield step back a little while the others are loud,
/// and whatever comes together stays below the top without being cut.
class Mixdown {
public:
    static constexpr int Rate = 44100, Channels = 2, BlockFrames = 128, Voices = 64, Lanes = 16;
    /// The samples of both channels in turn, as files and devices have them.
    using Samples = std::span<const std::int16_t>;
    using Block = std::array<float, BlockFrames * Channels>;

    struct Voice {
        Samples Sound; // none: the voice is free
        std::size_t At = 0;
        float Gain = 1, Heard = 1; // the second follows the first without a step
        bool IsLooping = false, IsPaused = false;
        bool IsEnding = false; // within a block, so that nothing clicks
        int Lane = 0;
    };

    /// One that is free, or none.
    Voice* FindFree();
    Voice& operator[](int voice) { return _voices[std::size_t(voice)]; }
    void Stop(Samples sound);
    void SetYielding(int lane, bool isYielding) { _yields[std::size_t(lane)] = isYielding; }

    /// The next block. It comes one block late, so that a blast is softened before it is heard.
    void Next(Block& out);
    /// What a lane gave to the latest block, before all were made to fit.
    const Block& Lane(int lane) const { return _lanes[std::size_t(lane)]; }

private:
    void MixVoices();
    void MixLanes();

    std::array<Voice, Voices> _voices;
    std::array<Block, Lanes> _lanes{};
    std::array<bool, Lanes> _yields{};
    Block _ready{}; // mixed, but not handed out yet
    float _loud = 0, _yielding = 1, _readyFits = 1, _fits = 1;
};

} // namespace Tallow
