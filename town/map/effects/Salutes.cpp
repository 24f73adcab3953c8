/*
 * Launches fireworks at random places in an ellipse, with random pauses between them. A SaluteShow
 * holds the settings and a running index, and lives inside the coroutine of its pattern, so the
 * numbering goes on from group to group. The patterns differ in effect, settings, the part of the
 * ellipse they use, and when they end.
 */
#include "town/map/effects/Salutes.h"

#include "platform/core/Random.h"
#include "town/map/effects/SimpleEffects.h"

#include <numbers>

namespace Tallow {
namespace {

/// The fireworks of one show, each of them at most `lowest` (0 or -1) of its radius below the middle.
template <class Effect>
class SaluteShow {
public:
    SaluteShow(const std::string& settings, glm::vec3 middle, float lowest)
        : Settings(FromAsset<SalutePatternSettings>(settings)), _middle(middle), _lowest(lowest) {}

    /// Gives the pause after it.
    float Launch() {
        Random& random = Random::Looks();
        // A lowest of 0 gives angles from 0 to pi, the upper half; -1 gives the whole turn.
        // Straight up with the default radius and YScale, a firework is at most 250 above the
        // middle.
        const float angle = random.Range(_lowest, 1) * std::numbers::pi_v<float>;
        const glm::vec3 offset(std::cos(angle), std::sin(angle) * Settings.YScale, 0);
        auto& effect =
            SimpleEffectsFactory::Build<Effect>(_middle + offset * random.Range(0, Settings.Radius));
        // Six colours make pairs 0 to 2, and pair 2 reads entries 4 and 5. The list needs at least
        // two.
        const auto pair = size_t(random.Next(int(Settings.RandomColors.size() / 2)));
        effect.SetIndex(_index++);
        effect.SetColors(Settings.RandomColors.at(2 * pair), Settings.RandomColors.at(2 * pair + 1));
        return random.Range(Settings.MinPairDelay, Settings.MaxPairDelay);
    }
    Task<> LaunchGroups(float slowness) {
        for (int count : Settings.SaluteCounts) {
            co_await Seconds(Random::Looks().Range(Settings.MinDelay, Settings.MaxDelay));
            // Slowness stretches only the pauses within a group: 2 turns 0.2 to 0.3 s into 0.4 to
            // 0.6 s.
            for (int i = 0; i < count; ++i) co_await Seconds(slowness * Launch());
        }
    }

    const SalutePatternSettings Settings;

private:
    glm::vec3 _middle;
    float _lowest;
    int _index = 0;
};

SaluteShow<BuildingSaluteEffect> ShowOverTown(glm::vec3 position) {
    return {"Settings/AmuletSalutePatternSettings.json", position, 0};
}

} // namespace

Task<> AmuletActivationPattern::Spawning(glm::vec3 position) {
    auto show = ShowOverTown(position);
    co_await show.LaunchGroups(2);
}

Task<> AmuletActivationPattern::Spawning(glm::vec3 position, int count) {
    auto show = ShowOverTown(position);
    for (int i = 0; i < count; ++i) co_await Seconds(show.Launch());
}

Task<> AwardScreenSalutesPattern::Spawning(glm::vec3 position) {
    // One show serves all rounds, so its index keeps rising. Without groups a round would never
    // wait and the loop would block the game, hence the check for an empty list.
    SaluteShow<SaluteEffect> show("Settings/AwardSalutePatternSettings.json", position, -1);
    while (!show.Settings.SaluteCounts.empty()) co_await show.LaunchGroups(1);
}

} // namespace Tallow
