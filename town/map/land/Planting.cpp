/*
 * Scatters plants over an area, along a line or at given places, and keeps them off the clearings.
 * OnCreated seeds the random numbers, collects the clearings, lists the spots and then tries a
 * bunch of places around each. All draws come from one stream, so their order decides the result,
 * and one more draw changes the plants after it. Spacing and spread are measured on the ground,
 * while places are kept as they appear on the map.
 */
#include "town/map/land/Planting.h"

#include "toolkit/sprites/ObjectSorters.h"
#include "town/map/land/GroundShapes.h"
#include <numeric>

namespace Tallow {
namespace {

Rect BoundsOfLine(std::span<const glm::vec2> line) {
    Rect bounds = Rect::Between(line[0], line[0]);
    for (glm::vec2 point : line) bounds = bounds.Joined(Rect::Between(point, point));
    return bounds;
}

bool Encloses(std::span<const glm::vec2> outline, glm::vec2 p) {
    bool isInside = false;
    // Counts the edges crossed to the right of the point; an odd number means inside. The uneven
    // comparison skips level edges, which would divide by zero, and counts a shared corner once.
    // The outline has to end on its first point, as no closing edge is added.
    for (size_t i = 1; i < outline.size(); ++i)
        if (const glm::vec2 &a = outline[i - 1], &b = outline[i]; (a.y > p.y) != (b.y > p.y))
            isInside ^= p.x < a.x + (b.x - a.x) * (p.y - a.y) / (b.y - a.y);
    return isInside;
}

float DistanceToStretch(glm::vec2 p, glm::vec2 a, glm::vec2 b) {
    // The floor of 1 keeps a stretch of no length, such as the centre of an oval, from dividing by
    // zero.
    const float share = glm::dot(p - a, b - a) / std::max(glm::dot(b - a, b - a), 1.f);
    return glm::distance(p, glm::mix(a, b, std::clamp(share, 0.f, 1.f)));
}

} // namespace

REGISTER_COMPONENT(Clearing);
REGISTER_COMPONENT(Planting);

void Clearing::Survey() {
    if (const auto* ribbon = Object().Get<RibbonShape>()) {
        _line = Object().Get<CurveEditor>()->Line();
        _stretch = MapToGround, _reach = ribbon->Width / 2;
    } else {
        // The same point twice, because Covers measures stretches between neighbours and a single
        // point would have none.
        _line = {{0, 0}, {0, 0}};
        // Radii of 200 and 100 give a stretch of (1, 2), which turns the oval into a circle with a
        // reach of 200.
        _stretch = {1, _radius->x / _radius->y}, _reach = _radius->x;
    }
    for (glm::vec2& point : _line) point = glm::vec2(Object().LocalToWorld({point, 0})) * _stretch;
    _bounds = BoundsOfLine(_line);
}

bool Clearing::Covers(glm::vec2 place, float margin) {
    // Surveyed at the first question and then kept, so a clearing moved afterwards still covers
    // its old ground.
    if (_line.empty()) Survey();
    const glm::vec2 point = place * _stretch;
    // A cheap test that spares far places the walk along the line.
    if (!_bounds.Grown(_reach + margin).Contains(point)) return false;
    for (size_t i = 1; i < _line.size(); ++i)
        if (DistanceToStretch(point, _line[i - 1], _line[i]) < _reach + margin) return true;
    return false;
}

void Planting::OnCreated() {
    if (_sprites->empty()) return;
    const std::string& name = Object().Name();
    // The name is the seed: renaming the object plants it differently, and two of the same name
    // draw the same numbers.
    _random = Random(std::accumulate(name.begin(), name.end(), uint64_t(0),
                                     [](uint64_t seed, char letter) { return seed * 31 + letter; }));
    // Climbs through all the ancestors, so groups of the same name at several heights are all
    // gathered.
    for (const SceneObject* above = Object().Parent(); above; above = above->Parent())
        for (const std::string& avoided : *_avoids)
            if (const SceneObject* group = above->Find(avoided))
                std::ranges::copy(group->GetAllInChildren<Clearing>(), back_inserter(_clearings));

    const int kinds = int(_sprites->size());
    int kind = _random.Next(kinds);
    for (glm::vec2 spot : Spots()) {
        kind = (kind + _random.Next(1, kinds)) % kinds; // never that of its neighbour
        const auto& sprite = (*_sprites)[kind];
        // A place that isn't free draws no tint or scale, so moving a clearing can also change
        // plants far away from it.
        for (int i = 0; i < _bunch; ++i)
            if (const glm::vec2 place = Around(spot, _spread); IsFree(place, *sprite)) Plant(place, sprite);
    }
    _clearings.clear();
}

const SpriteRenderer* Planting::PlantAt(glm::vec2 worldPoint) const {
    const SpriteRenderer* nearest = nullptr;
    for (const SceneObject* object : Object().Children()) {
        // Each child must have a SpriteRenderer, as those made by Plant do. Shadows hang one level
        // lower and are not tried.
        const auto* plant = object->Get<SpriteRenderer>();
        const Rect bounds = plant->Bounds();
        // Scaled so that the oval within the bounds becomes a circle of radius 1. A corner gives
        // (1, 1), whose square of 2 is a miss.
        const glm::vec2 away = (worldPoint - bounds.Center()) / (bounds.Size() / 2.f);
        // Where plants overlap, the smaller z wins, being nearer to the viewer.
        if (glm::dot(away, away) < 1 && (!nearest || object->Position().z < nearest->Object().Position().z))
            nearest = plant;
    }
    return nearest;
}

std::vector<glm::vec2> Planting::Spots() {
    auto* curve = Object().Get<CurveEditor>();
    if (!curve || !curve->Inited()) return _at;
    return curve->Path().Closed() ? SpotsWithin(curve->Line()) : SpotsAlong(curve->Line());
}

// From the back, so that they may be baked in this order.
std::vector<glm::vec2> Planting::SpotsWithin(std::span<const glm::vec2> outline) {
    const Rect bounds = BoundsOfLine(outline);
    std::vector<glm::vec2> spots;
    bool isShifted = false;
    // At a spacing of 200 the rows are 100 apart on the map, and every other one is shifted by 100
    // sideways. A spot strays by at most 84 on the ground, 42 up or down, so two rows cannot swap
    // their order.
    for (float y = bounds.Top(); y > bounds.y; y -= _spacing / MapToGround.y, isShifted = !isShifted)
        for (float x = bounds.x + (isShifted ? _spacing / 2 : 0); x < bounds.Right(); x += _spacing)
            if (const glm::vec2 spot = Around({x, y}, _spacing * 0.42f); Encloses(outline, spot))
                spots.push_back(spot);
    return spots;
}

std::vector<glm::vec2> Planting::SpotsAlong(std::span<const glm::vec2> line) {
    std::vector<glm::vec2> spots;
    float ahead = 0;
    for (size_t i = 1; i < line.size(); ++i) {
        const float length = glm::length((line[i] - line[i - 1]) * MapToGround);
        for (; ahead < length; ahead += _spacing * _random.Range(0.8f, 1.2f))
            spots.push_back(glm::mix(line[i - 1], line[i], ahead / length));
        // Carries the rest over the bend: with a step of 200 on a stretch of 150, the next plant
        // stands 50 into the following one. A stretch of no length plants nothing and is not
        // divided by.
        ahead -= length;
    }
    return spots;
}

glm::vec2 Planting::Around(glm::vec2 place, float radius) {
    const float angle = _random.Range(0, 2 * std::numbers::pi_v<float>);
    // The root spreads the places evenly over the disc; without it they would crowd in the middle.
    // Dividing by MapToGround flattens it, so a radius of 100 reaches 50 up the map.
    return place + glm::vec2(std::cos(angle), std::sin(angle)) * std::sqrt(_random.Range(0, 1)) * radius /
                       MapToGround;
}

bool Planting::IsFree(glm::vec2 place, const Sprite& sprite) const {
    constexpr float Step = 110; // up a tall plant
    const glm::vec2 foot = Object().LocalToWorld({place, 0});
    // Tests points from the foot upwards, so that a tall plant doesn't hide a clearing behind it.
    // A top at 300 gives 0, 110 and 220; the minimum of 1 has the foot tested even for a low
    // sprite.
    for (float up = 0; up < std::max(1.f, sprite.Bounds().Top() - Step / 2); up += Step)
        for (Clearing* clearing : _clearings)
            if (clearing->Covers(foot + glm::vec2(0, up), _margin)) return false;
    return true;
}

void Planting::Plant(glm::vec2 place, const std::shared_ptr<const Sprite>& sprite) {
    SpriteRenderer& plant = _template ? _template->Instantiate(&Object())
                                      : SceneObject::Create(sprite->name, &Object()).Add<SpriteRenderer>();
    plant.SetSprite(sprite);
    // A single tint is both front and back, so the draw makes no difference then, but it is still
    // taken from the stream.
    plant.SetColor(Lerp(_tint->front(), _tint->back(), _random.Range(0, 1)));
    SceneObject& object = plant.Object();
    object.SetLocalPosition({place, 0});
    // Comes after the position, by which it sorts.
    ObjectSorterUnitily::SortOrthographic(object);
    const float scale = _random.Range(_scale->x, _scale->y);
    object.SetLocalScale({scale, scale * _random.Range(0.94f, 1.06f), 1});

    const size_t slash = sprite->name.find('/');
    if (!_shadows || slash == std::string::npos) return;
    // A child of the plant, so it takes on the plant's place and scale.
    Instantiate("Map/Land/Shadow", &object)
        .Get<SpriteRenderer>()
        ->SetSprite(FindSprite(sprite->name.substr(0, slash) + "/shadow"));
}

} // namespace Tallow
