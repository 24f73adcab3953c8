/*
 * Sends trails from the moves to a place on the board, and from a blast to the coins, in a time
 * that grows with the distance in cells. Both hide their trail at the end with a tick sound. The
 * caller of Throw is answered by the trail's own tween, that of MoveToCoin by a separate wait.
 */
#include "match3/board/motion/FinalGameTweenManager.h"

#include "match3/board/motion/GameTweenManager.h"
#include "platform/core/Random.h"
#include "toolkit/audio/EnvironmentSoundController.h"

namespace Tallow {

REGISTER_COMPONENT(FinalGameTweenManager);

float FinalGameTweenManager::GetTrailTime(const glm::vec3& target, const glm::vec3& from, float timePerCell) {
    return Flights::CellsBetween(from, target) * timePerCell;
}

void FinalGameTweenManager::Throw(const glm::vec3& position, Callback callback) {
    // Picks one pair of curves at random for each throw; the list needs at least one entry, as its
    // default has.
    const FlightCurves& curves =
        (*finalBlastCurves)[size_t(Random::Looks().Next(int(finalBlastCurves->size())))];
    SceneObject& trail = Flights::MakeAt(trailObject, transformData->Position());
    Flights::Fly(trail, position, curves, GetTrailTime(position, trail.Position(), throwTimePerCell))
        .OnEnd([&trail, delay = *trailHideTime, callback] {
            HideTrailObject(trail, delay);
            callback();
        });
}

void FinalGameTweenManager::MoveToCoin(const glm::vec3& position, QuillEngine::RemoveSources type,
                                       Callback callback) {
    float seconds = GetTrailTime(coinTransform->Position(), position, coinThrowTimePerCell);
    if (const FlightCurves* curves = coinCurves->TryGet(type)) {
        SceneObject& trail = Flights::MakeAt(trailCoinObject, position);
        Flights::Fly(trail, coinTransform->Position(), *curves, seconds)
            .OnEnd([&trail, delay = *coinTrailHideTime] { HideTrailObject(trail, delay); });
    }
    // Apart from the trail, so that a source without curves is answered too: ten cells at the
    // default 0.07 s take 0.7 s either way.
    GameTweenManager::Instance()->Wait(seconds, std::move(callback));
}

void FinalGameTweenManager::HideTrailObject(SceneObject& trail, float delay) {
    EnvironmentSoundController::AudioRequest<PlayEffectCommand>(AudioClipNames::CoinsTickSound);
    Flights::Hide(trail, delay);
}

} // namespace Tallow
