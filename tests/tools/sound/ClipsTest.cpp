#include "tools/recipes/Recipe.h"
#include "tools/sound/Player.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>
#include <cstring>

namespace Tallow::Sounds {

namespace {

std::vector<std::int16_t> Samples(const Sound& sound) {
    const std::string bytes = sound.Wav(false);
    std::vector<std::int16_t> samples((bytes.size() - 44) / 4); // of the left ear
    for (std::size_t i = 0; i < samples.size(); ++i) std::memcpy(&samples[i], &bytes[44 + i * 4], 2);
    return samples;
}

} // namespace

TEST(Clips, EffectsAreShortAndNeitherClickNorClip) {
    const auto recipe = ReadRecipe("assets/sounds/effects.json");
    for (const auto& [key, value] : recipe.at("clips").as_object()) {
        SCOPED_TRACE(std::string(key));
        const auto samples =
            Samples(Play(Styled(recipe, value.as_object()), recipe.at("instruments").as_object()));
        const auto [low, high] = std::minmax_element(samples.begin(), samples.end());
        EXPECT_GT(samples.size(), Rate / 20);
        EXPECT_LT(samples.size(), Rate * 2);
        EXPECT_LT(std::max<int>(-*low, *high), 30000);
        EXPECT_GT(*high, 1000);
        EXPECT_LT(std::abs(samples.front()), 100);
        EXPECT_LT(std::abs(samples.back()), 100);
    }
}

TEST(Clips, StringsAreInTune) {
    for (double pitch : {196.0, 1046.5}) {
        boost::json::object clip = {{"room", 0},
                                    {"layers", {{{"kind", "string"}, {"pitch", pitch}, {"length", 1}}}}};
        const auto samples = Samples(Play(clip, {}));
        // Against a copy of itself forty periods later, a tuned string fits best without a shift.
        auto fits = [&](double cents) {
            double sum = 0;
            const int later = int(std::lround(40 * Rate / (pitch * std::pow(2, cents / 1200))));
            for (int i = 2000; i < 8000; ++i) sum += double(samples[i]) * samples[i + later];
            return sum;
        };
        EXPECT_GT(fits(0), fits(8)) << pitch;
        EXPECT_GT(fits(0), fits(-8)) << pitch;
    }
}

} // namespace Tallow::Sounds
