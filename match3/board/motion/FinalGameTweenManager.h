#pragma once
#include "engine/model/Enumerations.h"
#include "match3/board/motion/Flights.h"
#include "platform/core/OrderedMap.h"
#include "platform/scene/Singletons.h"

namespace Tallow {

/// The flights at the close of a won level, between places of the interface: moves become special chips, and
/// their blasts coins.
class FinalGameTweenManager : public SingleScript<FinalGameTweenManager> {
public:
    using Callback = std::function<void()>;

    void OnCreated() override { InitInstance(false); }

    /// From the moves to where a special chip is to appear.
    void Throw(const glm::vec3& position, Callback callback);
    /// From a blast to the coins. A source without curves sends nothing, but takes as long.
    void MoveToCoin(const glm::vec3& position, QuillEngine::RemoveSources type, Callback callback);
    static float GetTrailTime(const glm::vec3& target, const glm::vec3& from, float timePerCell);

private:
    static void HideTrailObject(SceneObject& trail, float delay);

    Field<TemplateOf<SceneObject>> trailObject{this, "TrailObject"}, trailCoinObject{this, "TrailCoinObject"};
    Field<Handle<SceneObject>> transformData{this, "TransformData"}, coinTransform{this, "CoinTransform"};
    Field<std::vector<FlightCurves>> finalBlastCurves{this, "FinalBlastCurves", std::vector<FlightCurves>(1)};
    Field<OrderedMap<QuillEngine::RemoveSources, FlightCurves>> coinCurves{this, "CoinCurves"};
    Field<float> throwTimePerCell{this, "ThrowTimePerCell", 0.06f},
        trailHideTime{this, "TrailHideTime", 0.5f}, coinThrowTimePerCell{this, "CoinThrowTimePerCell", 0.07f},
        coinTrailHideTime{this, "CoinTrailHideTime", 0.5f};
};

} // namespace Tallow
