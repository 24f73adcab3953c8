/*
 * Feeds tones of known level to a Mixdown and measures the peaks of the blocks it returns, with no
 * sound device involved. Time passes only through Next, so PeakDuring is also the way to let a
 * sound play on, and some calls ignore its result.
 */
#include "platform/sound/Mixdown.h"

#include <gtest/gtest.h>

#include <cmath>
#include <numbers>
#include <vector>

namespace Tallow {
namespace {

// One second in stereo, left and right in turn. The right channel is shifted by one radian, so the
// two sides differ.
std::vector<std::int16_t> Tone(double level) {
    std::vector<std::int16_t> samples;
    for (int i = 0; i < Mixdown::Rate; ++i)
        for (int channel : {0, 1})
            samples.push_back(std::int16_t(
                level * 32767 * std::sin(2 * std::numbers::pi * 441 * i / Mixdown::Rate + channel)));
    return samples;
}

float PeakOf(const Mixdown::Block& block) {
    float peak = 0;
    for (float value : block) peak = std::max(peak, std::abs(value));
    return peak;
}

/// The highest point within so many seconds.
float PeakDuring(Mixdown& mix, double seconds) {
    Mixdown::Block block;
    float peak = 0;
    // Counts whole blocks only; a remaining part of a block is dropped.
    for (int i = 0; i < int(seconds * Mixdown::Rate / Mixdown::BlockFrames); ++i)
        mix.Next(block), peak = std::max(peak, PeakOf(block));
    return peak;
}

TEST(MixdownTest, ManyBlastsAtOnceStayBelowTheTopAndOneIsLeftAsItIs) {
    const auto loud = Tone(0.7);
    Mixdown mix;
    *mix.FindFree() = {.Sound = loud};
    EXPECT_NEAR(PeakDuring(mix, 0.5), 0.7, 0.01);
    for (int i = 0; i < 20; ++i) *mix.FindFree() = {.Sound = loud};
    // Twenty such tones in step would add up to 14, so the mix has to be turned down to stay below
    // the top.
    EXPECT_LE(PeakDuring(mix, 0.4), 0.81f);
    PeakDuring(mix, 2);
    EXPECT_EQ(PeakDuring(mix, 0.1), 0) << "they have played out";
}

TEST(MixdownTest, MusicYieldsToWhatIsLoudAndComesBack) {
    const auto tune = Tone(0.1), blast = Tone(0.6), tap = Tone(0.08);
    Mixdown mix;
    mix.SetYielding(1, true);
    *mix.FindFree() = {.Sound = tune, .IsLooping = true, .Lane = 1};
    // Lets 0.3 seconds pass for the level to settle, then measures only the last block of the
    // music's lane.
    auto music = [&] {
        PeakDuring(mix, 0.3);
        return PeakOf(mix.Lane(1));
    };
    EXPECT_NEAR(music(), 0.1, 0.01);
    *mix.FindFree() = {.Sound = tap, .Lane = 2};
    EXPECT_NEAR(music(), 0.1, 0.01);
    *mix.FindFree() = {.Sound = blast, .Lane = 2};
    // The tap was too quiet to matter, but the blast brings the music from 0.1 down to about 0.07.
    EXPECT_NEAR(music(), 0.07, 0.005);
    PeakDuring(mix, 2);
    EXPECT_NEAR(music(), 0.1, 0.01);
}

TEST(MixdownTest, APauseHoldsASoundAndALoopGoesOn) {
    const auto tone = Tone(0.5);
    Mixdown mix;
    Mixdown::Voice& voice = *mix.FindFree();
    voice = {.Sound = tone, .IsPaused = true};
    PeakDuring(mix, 3);
    EXPECT_EQ(voice.At, 0u);
    voice.IsPaused = false, voice.IsLooping = true;
    // Three seconds are longer than the tone, so it can only still be heard because it loops.
    PeakDuring(mix, 3);
    EXPECT_GT(PeakDuring(mix, 0.1), 0.4f);
    // Takes the samples, not the voice, to tell what has to stop.
    mix.Stop(tone);
    PeakDuring(mix, 0.01);
    EXPECT_EQ(PeakDuring(mix, 0.1), 0);
}

} // namespace
} // namespace Tallow
