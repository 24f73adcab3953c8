/*
 * Converts between the game's volumes and the mixer's decibels, and works out single steps of a
 * fade.
 */
#include "toolkit/audio/AudioPlayerUtils.h"

#include "platform/core/Clock.h"

#include <algorithm>
#include <cmath>

namespace Tallow::AudioPlayerUtils {

float Normalize(float decibels) {
    // For -40 decibels the loudness is 0.5 and the result 0.0625; InverseNormalize takes 0.0625
    // back to -40.
    const float loudness = std::clamp(decibels / 80 + 1, 0.f, 1.f);
    return loudness * loudness * loudness * loudness;
}

float InverseNormalize(float volume) { return -80 + 80 * std::pow(std::clamp(volume, 0.f, 1.f), 0.25f); }

float FadeStep(float volume, float goal, float speed) {
    const float step = speed * Clock::DeltaTime();
    // With a step of 0.2, 0.5 on its way to 1 becomes 0.7, and 0.9 becomes exactly 1.
    return std::clamp(goal, volume - step, volume + step);
}

} // namespace Tallow::AudioPlayerUtils
