#pragma once
#include <cstdint>

struct Mix_Chunk;

namespace Tallow {

/// The machine's sound device, opened at first use; a machine without one plays into nothing. Only this
/// folder uses it: sounds take their time on the game's clock, whatever the device does.
class Speaker {
public:
    /// Names one playing of a sound. Once the device is through with it, or had no place for it, it means
    /// nothing.
    using Voice = std::int64_t;

    static bool Open();
    /// Whether it plays samples of that form as they are.
    static bool Takes(int rate, int channels, int bits);
    /// Seconds that the device takes for so many bytes.
    static float Length(std::uint32_t bytes);

    static Voice Play(const Mix_Chunk& sound, bool isLooping, float gain);
    static void SetGain(Voice voice, float gain);
    static void Pause(Voice voice);
    static void Resume(Voice voice);
    static void Stop(Voice voice);
};

} // namespace Tallow
