/*
 * Sends a row of coins to a counter. Collect makes one under the windows' root, waits, and makes
 * the next, while each flies in a task of its own. A flight ends near the target or when its time
 * is up, and calls back either way, so a late coin is counted too.
 */
#include "ui/hud/CollectCoinsCommand.h"

#include "framework/helpers/EngineExtensions.h"
#include "platform/core/Clock.h"
#include "platform/core/Random.h"
#include "platform/core/Waits.h"
#include "platform/scene/Scenes.h"
#include "toolkit/audio/EnvironmentSoundController.h"

namespace Tallow {

REGISTER_COMPONENT(CoinEffect);

Task<> CoinEffect::Fly(glm::vec3 place, FlightTarget to, Delegate<void()> onArrived) {
    constexpr float NearEnough = 10;
    Random& random = Random::Looks();
    const glm::vec3 direction{random.Range(0, 1), random.Range(5, 6), 0};
    glm::vec3 force = glm::normalize(direction) * random.Range(_minStartForce, _maxStartForce);
    for (float time = 0; time < _duration; time += Clock::DeltaTime()) {
        const glm::vec3 target = to.Position(), way = target - place;
        if (glm::length(way) < NearEnough) break;
        const float share = time / _duration, pull = (*_forceCurve)(share);
        force += glm::normalize(way) * (_acceleration * pull);
        force.y -= _gravityForce * (*_gravityCurve)(share);
        // As pull nears 1 the target outweighs the force, and at 1 the coin is on it.
        place = glm::mix(place + force, target, pull);
        Object().SetPosition(place);
        co_await NextFrame();
    }
    if (!_landingSound->empty()) EnvironmentSoundController::AudioRequest<PlayEffectCommand>(*_landingSound);
    // The callback may destroy the coin, so a handle tells whether it is still there.
    const Handle<SceneObject> coin = &Object();
    Guarded("A coin's arrival", onArrived);
    if (coin) coin->Destroy();
}

int CubicCoinsToIterations::Translate(int amount) {
    // 2700 gives 27^0.33, about 2.97, cut to 2; 2800 gives 3. The inner max keeps negative amounts
    // out of pow.
    return std::max(2, int(std::pow(float(std::max(amount / 100, 0)), 0.33f)));
}

Task<> ICollectCoinsCommand::Collect(const char* templatePath, int items, glm::vec3 from, FlightTarget to,
                                     Arrival onArrived) {
    const Handle<SceneObject> root = Scenes::FindNamed("WindowsRoot");
    const auto arrived = std::make_shared<int>(0); // one may overtake another, and the share must only rise
    // The root can go during a wait, so it is checked before each coin.
    for (int item = 0; item < items && root; ++item) {
        EngineExtensions::InstantiateFromResources<BaseCollectingCoin>(root, templatePath)
            .CollectAsync(from, to, [=] { onArrived(float(++*arrived) / float(items)); });
        co_await RealMilliseconds(Delay);
    }
}

} // namespace Tallow
