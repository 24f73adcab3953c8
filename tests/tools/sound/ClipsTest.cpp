/*
 * Plays clips from the recipes and from small ones written here, and measures the samples: length,
 * peaks, ends, pitch and evenness. Most tests look at the left channel alone, so that a count of
 * samples divided by Rate is a time in seconds.
 */
#include "tools/recipes/Recipe.h"
#include "tools/sound/Loudness.h"
#include "tools/sound/Player.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>
#include <numbers>

namespace Tallow::Sounds {

namespace {

// Samples come in pairs, left then right, so every second one is taken.
std::vector<float> OneEar(const Sound& sound) {
    const std::vector<float> both = sound.Samples();
    std::vector<float> samples(both.size() / 2);
    for (std::size_t i = 0; i < samples.size(); ++i) samples[i] = both[2 * i];
    return samples;
}

/// What part of it a small speaker plays.
double PartAbove300Hz(const std::vector<float>& samples) {
    // A simple high-pass filter: the nearer this factor is to 1, the deeper the tones that still
    // get through.
    const double keeps = std::exp(-2 * std::numbers::pi * 300 / Rate);
    // The tiny start of the sum keeps silence from dividing zero by zero.
    double high = 0, before = 0, all = 1e-9, kept = 0;
    for (float value : samples) {
        // exchange hands over the previous sample and stores the present one for the next round,
        // so a steady level adds nothing and fades away.
        high = keeps * (high + value - std::exchange(before, value));
        kept += high * high, all += value * value;
    }
    return kept / all;
}

} // namespace

TEST(Clips, EffectsAreShortAndNeitherClickNorClipNorGetLostInSmallSpeakers) {
    const auto recipe = ReadRecipe("assets/sounds/effects.json");
    for (const auto& [key, value] : recipe.at("clips").as_object()) {
        SCOPED_TRACE(std::string(key));
        const auto samples =
            OneEar(Play(key, Styled(recipe, value.as_object()), recipe.at("instruments").as_object()));
        const auto [low, high] = std::minmax_element(samples.begin(), samples.end());
        EXPECT_GT(samples.size(), Rate / 20);
        EXPECT_LT(samples.size(), Rate * 4);
        EXPECT_LT(std::max(-*low, *high), 0.91);
        EXPECT_GT(*high, 0.03);
        // A clip that starts or ends away from zero makes a jump, which is heard as a click.
        EXPECT_LT(std::abs(samples.front()), 0.003);
        EXPECT_LT(std::abs(samples.back()), 0.003);
        EXPECT_GT(PartAbove300Hz(samples), 0.4);
    }
}

TEST(Clips, TakesDifferAndAreOfOneLength) {
    const boost::json::object clip = {{"takes", 3}, {"layers", {{{"kind", "noise"}, {"pitch", 900}}}}};
    const auto samples = OneEar(Play("crack", clip, {}));
    ASSERT_EQ(samples.size() % 3, 0);
    // The takes lie one after another at equal length, so the second begins after a third of the
    // samples.
    const auto second = samples.begin() + std::ptrdiff_t(samples.size() / 3);
    EXPECT_FALSE(std::equal(samples.begin(), second, second));
}

TEST(Clips, SurroundingsRepeatWithoutASeam) {
    const auto recipe = ReadRecipe("assets/sounds/music.json");
    for (const char* name : {"river", "waterfall"}) {
        const Sound water =
            Play(name, recipe.at("clips").at(name).as_object(), recipe.at("instruments").as_object());
        const std::vector<double> course = Loudness(water.Samples()).Course(1);
        // A gap or a swell at the seam would make its second stand out from the whole by more than
        // 3 dB.
        for (double second : course) EXPECT_NEAR(second, Loudness(water.Samples()).Whole(), 3) << name;
    }
}

TEST(Clips, StringsAreInTune) {
    for (double pitch : {196.0, 1046.5}) {
        boost::json::object clip = {{"room", 0},
                                    {"layers", {{{"kind", "string"}, {"pitch", pitch}, {"length", 1}}}}};
        const auto samples = OneEar(Play("string", clip, {}));
        // Against a copy of itself forty periods later, a tuned string fits best without a shift.
        auto fits = [&](double cents) {
            double sum = 0;
            // Forty periods enlarge a small error: 8 cents is about 0.46 percent of a period, and
            // 40 times that is some 18 percent, enough to spoil the fit.
            const int later = int(std::lround(40 * Rate / (pitch * std::pow(2, cents / 1200))));
            // This reads as far as 7999 + later, so the string has to last that long.
            for (int i = 2000; i < 8000; ++i) sum += double(samples[i]) * samples[i + later];
            return sum;
        };
        EXPECT_GT(fits(0), fits(8)) << pitch;
        EXPECT_GT(fits(0), fits(-8)) << pitch;
    }
}

} // namespace Tallow::Sounds
