/*
 * Feeds sines of known level to the loudness meter and the peak finder and compares the readings
 * in decibels. Sound is given as pairs of samples, 44100 a second.
 */
#include "tools/sound/Loudness.h"

#include <gtest/gtest.h>

#include <cmath>
#include <numbers>

namespace Tallow::Sounds {

namespace {

/// A sine in both channels, or in the left one only.
std::vector<float> Sine(double pitch, double decibels, double seconds, bool isStereo = true,
                        double phase = 0) {
    std::vector<float> samples;
    for (int i = 0; i < int(seconds * 44100); ++i) {
        // The phase counts in whole turns, so 0.125 is 45 degrees.
        const double value = std::sin(2 * std::numbers::pi * (pitch * i / 44100 + phase));
        samples.push_back(float(value * std::pow(10, decibels / 20)));
        samples.push_back(isStereo ? samples.back() : 0);
    }
    return samples;
}

} // namespace

TEST(LoudnessTest, TheCalibrationToneReadsRight) {
    // With one of two channels silent the power is halved, which is 3.01 dB less.
    EXPECT_NEAR(Loudness(Sine(997, 0, 5, false)).Whole(), -3.01, 0.05);
    EXPECT_NEAR(Loudness(Sine(1000, -23, 5)).Whole(), -23, 0.05);
    EXPECT_NEAR(Loudness(Sine(1000, -23, 1)).Loudest(0.2), -23, 0.1);
    EXPECT_LT(Loudness(Sine(60, -23, 5)).Whole(), -25) << "deep tones are softer to the ear";
}

TEST(LoudnessTest, RestsDoNotCount) {
    std::vector<float> sound = Sine(1000, -36, 10);
    for (const auto& [level, seconds] : {std::pair(-23, 60), {-36, 10}, {-100, 60}}) {
        const std::vector<float> next = Sine(1000, level, seconds);
        sound.insert(sound.end(), next.begin(), next.end());
    }
    // A plain mean over all 140 seconds would read about -26.6, so the quiet stretches have to be
    // left out.
    EXPECT_NEAR(Loudness(sound).Whole(), -23, 0.1);
}

TEST(LoudnessTest, AWaveMayRiseBetweenTwoSamples) {
    // At a quarter of the sample rate and 45 degrees in, each sample has the size 0.707, while the
    // wave reaches 1 between them.
    EXPECT_NEAR(TruePeak(Sine(11025, 0, 0.1, true, 0.125)), 0, 0.2) << "its samples are at -3 dB";
}

} // namespace Tallow::Sounds
