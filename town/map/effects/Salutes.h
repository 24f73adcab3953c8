#pragma once
#include "framework/container/DIContainerShell.h"
#include "framework/helpers/CoroutineRunner.h"
#include "platform/graphics/Color.h"

namespace Tallow {

struct SalutePatternSettings {
    float MinPairDelay = 0.2f, MaxPairDelay = 0.3f; // seconds after a firework
    float MinDelay = 0.5f, MaxDelay = 0.7f;         // and before a group
    float Radius = 500, YScale = 0.5f;              // of the ellipse in which they go off
    std::vector<int> SaluteCounts;                  // of each group
    std::vector<Color> RandomColors;                // in pairs
};
BOOST_DESCRIBE_STRUCT(SalutePatternSettings, (),
                      (MinPairDelay, MaxPairDelay, MinDelay, MaxDelay, Radius, YScale, SaluteCounts,
                       RandomColors))

/// A short show in the sky above a place in the town.
struct AmuletActivationPattern {
    static Task<> Spawning(glm::vec3 position);
    /// Just so many, in quick succession.
    static Task<> Spawning(glm::vec3 position, int count);
};

/// An endless show all round a place on a screen.
struct AwardScreenSalutesPattern {
    static Task<> Spawning(glm::vec3 position);
};

/// Lets off fireworks in a pattern. A show outlives its spawner, but not the scene.
class SaluteSpawner {
public:
    template <class Pattern, class... Count>
    Routine StartSpawning(glm::vec3 position, Count... count) {
        auto runner = DIContainerShell::Container().Resolve<CoroutineRunner>();
        return _spawning = runner->Run(Pattern::Spawning(position, count...));
    }
    template <class Pattern, class... Count>
    Task<> SpawningAwaitable(glm::vec3 position, Count... count) {
        co_await Quietly(StartSpawning<Pattern>(position, count...));
    }
    /// Ends the last show; what is in the air burns out.
    void Stop() { _spawning.Stop(); }

private:
    Routine _spawning;
};

} // namespace Tallow
