#pragma once
#include "platform/sound/Mixdown.h"

#include <cstdint>

namespace Tallow {

struct AudioMixerGroup;

/// The machine's sound device, opened at first use; a machine without one plays into nothing. Only this
/// folder uses it: sounds take their time on the game's clock, whatever the device does.
class Speaker {
public:
    /// Names one playing of a sound. Once the device is through with it, or had no place for it, it means
    /// nothing.
    using Voice = std::int64_t;

    static Voice Play(Mixdown::Samples sound, bool isLooping, float gain, const AudioMixerGroup* group);
    static void SetGain(Voice voice, float gain);
    static void Pause(Voice voice);
    static void Resume(Voice voice);
    static void Stop(Voice voice);
    /// Nothing plays it any more.
    static void Forget(Mixdown::Samples sound);

    /// Sounds go on, but nobody hears them.
    static void SetMuted(bool isMuted);
    /// For tests: the device is closed, and who asks for the next block hears it.
    static Mixdown& TakeOver();
};

} // namespace Tallow
