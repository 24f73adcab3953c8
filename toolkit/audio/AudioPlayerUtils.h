#pragma once

/// The arithmetic of loudness. The game's volumes run from 0 to 1, the mixer's decibels from -80 to 0.
namespace Tallow::AudioPlayerUtils {

float Normalize(float decibels);
float InverseNormalize(float volume);
/// The volume after this frame of a fade at `speed` a second; never past its goal.
float FadeStep(float volume, float goal, float speed);

} // namespace Tallow::AudioPlayerUtils
