/*
 * Moves an object along its parent's line at an even speed and turns it to face the way it goes.
 * Without a line of at least two points it stays put.
 */
#include "town/map/land/Wanderer.h"

#include "platform/core/Clock.h"
#include "toolkit/sprites/ObjectSorters.h"

namespace Tallow {

REGISTER_COMPONENT(Wanderer);

void Wanderer::OnCreated() {
    if (auto* way = Object().GetInParents<CurveEditor>()) _line = way->Line();
}

void Wanderer::OnUpdate() {
    constexpr float TurnsASecond = 5;
    if (_line.size() < 2) return;
    // At least 1, so that two equal points neither divide by zero nor hold the loop below for
    // ever.
    const auto length = [&] { return std::max(1.f, glm::distance(_line[_stretch], _line[_stretch + 1])); };
    for (*_ahead += _speed * Clock::DeltaTime(); _ahead >= length();) {
        *_ahead -= length();
        // Four points make three stretches: 0, 1, 2 and 0 again. The last point has to lie on the
        // first, or the creature jumps.
        _stretch = (_stretch + 1) % (_line.size() - 1);
    }
    const glm::vec2 from = _line[_stretch], to = _line[_stretch + 1];
    const glm::vec2 place = Object().Parent()->LocalToWorld({glm::mix(from, to, _ahead / length()), 0});
    Object().SetPosition(ObjectSorterUnitily::SortOrthographic(place));

    // Ten units of scale a second, so a full turn from -1 to 1 takes a fifth of a second.
    const float turn = (to.x < from.x ? -2 : 2) * TurnsASecond * Clock::DeltaTime();
    Object().SetLocalScale({std::clamp(Object().LocalScale().x + turn, -1.f, 1.f), 1, 1});
}

} // namespace Tallow
