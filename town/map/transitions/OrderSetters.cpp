/*
 * Writes running numbers into the Order of the pieces below an object, either as they are found or
 * sorted by their angle around it.
 */
#include "town/map/transitions/OrderSetters.h"

namespace Tallow {

REGISTER_COMPONENT(LinearOrderSetter);
REGISTER_COMPONENT(CircleOrderSetter);

void LinearOrderSetter::Apply() const {
    auto objects = Object().GetAllInChildren<IShaderLevelUpObject>();
    // Arrange reads the first piece, so it must not get an empty list.
    if (!objects.empty()) Arrange(objects);
    float order = _firstOrder;
    for (IShaderLevelUpObject* object : objects) {
        object->Order = order++;
        object->AppearAtTheEnd = *_appearAtTheEnd;
    }
}

void CircleOrderSetter::Arrange(std::vector<IShaderLevelUpObject*>& objects) const {
    auto angle = [&](IShaderLevelUpObject* object) {
        const glm::vec3 way = object->Object().Position() - Object().Position();
        return glm::degrees(std::atan2(way.y, *_clockwise ? -way.x : way.x));
    };
    const float start = angle(objects.front());
    // Adding 360 keeps the remainder from being negative: with a start of 170 degrees, a piece at
    // -170 gets 20 and comes soon after the first, which gets 0.
    std::ranges::stable_sort(objects, {},
                             [&](auto* object) { return std::fmod(angle(object) - start + 360, 360); });
}

} // namespace Tallow
