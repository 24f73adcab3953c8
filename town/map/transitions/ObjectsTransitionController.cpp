/*
 * Sorts the pieces of both pictures into a bouncing and a blending job and runs the two side by
 * side until both are over.
 */
#include "town/map/transitions/ObjectsTransitionController.h"

#include "town/map/transitions/TransitionJobs.h"

namespace Tallow {

Task<> ObjectsTransitionController::Run(LevelUpObjects oldObjects, LevelUpObjects newObjects) {
    BlendShaderTransitionJob blend;
    BouncingShaderTransitionJob bouncing;
    auto add = [&](IShaderLevelUpObject& object, bool isNew) {
        object.Bounces() ? bouncing.AddObject(object, isNew) : blend.AddObject(object, isNew);
    };
    // Pieces marked AppearAtTheEnd go behind the rest, and both groups keep their order.
    std::ranges::stable_partition(newObjects, [](const auto& object) { return !*object->AppearAtTheEnd; });
    for (const auto& object : oldObjects) add(*object, false);
    for (const auto& object : newObjects) add(*object, true);
    // Has to follow all the adding, as both times grow with the number of bouncing pieces. Without
    // new bouncing pieces the length is 0 and the flat ones change at once.
    blend.SetTimings(bouncing.NewObjectsDelay(), bouncing.NewObjectsTotalLength());
    co_await AllOf(blend.StartAsync(), bouncing.StartAsync());
}

} // namespace Tallow
