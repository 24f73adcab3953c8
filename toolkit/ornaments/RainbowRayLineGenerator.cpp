/*
 * Rebuilds a line each frame from a fixed start to the object's present position, pushed sideways
 * by a sine wave and Perlin noise. The end given to `SetEnds` sets only the sideways direction,
 * and `OffsetAt` the amount.
 */
#include "toolkit/ornaments/RainbowRayLineGenerator.h"

#include "platform/core/Clock.h"
#include "platform/core/Random.h"

#include <glm/gtc/noise.hpp>

namespace Tallow {

REGISTER_COMPONENT(RainbowRayLineGenerator);

// A zero vector is passed through, since normalizing it would divide by zero.
static glm::vec3 FlatDirection(glm::vec2 way) { return {way == glm::vec2(0) ? way : glm::normalize(way), 0}; }

void RainbowRayLineGenerator::SetEnds(const glm::vec3& start, const glm::vec3& end) {
    _startPoint = start;
    _endPoint = end;
}

void RainbowRayLineGenerator::OnStarted() { _phase = float(Random::Looks().Next(-1000, 1000)); }

void RainbowRayLineGenerator::OnLateUpdate() {
    const glm::vec3 head = Object().Position();
    const glm::vec2 way = head - *_startPoint;
    const glm::vec3 across = glm::cross(glm::vec3(0, 0, 1), FlatDirection(*_endPoint - *_startPoint));
    // At least two points, as the share below divides by `count - 1`. With a step of 12 and a
    // length of 30 there are three, at 0, 12 and the head itself.
    const int count = std::max(2, int(std::ceil(glm::length(way) / _pointStep)));
    std::vector<glm::vec3> points;
    for (int index = 0; index < count; ++index) {
        const float distance = _pointStep * float(index);
        const glm::vec3 straight = index == count - 1 ? head : *_startPoint + FlatDirection(way) * distance;
        points.push_back(straight + across * OffsetAt(distance, float(index) / float(count - 1)));
    }
    _line->SetPoints(std::move(points));
}

float RainbowRayLineGenerator::OffsetAt(float distance, float share) const {
    const float time = float(Clock::Time());
    // Subtracting time makes the wave run towards the head when scale and speed are positive.
    const float wave = std::sin(distance * _waveScaleX + _phase - time * _waveSpeed);
    const float noise = glm::perlin(glm::vec2(time * _noiseSpeed, distance * _noiseScale)) / 2;
    return (wave * _waveScaleY - noise * _noiseStrength) * (*_distortionInfluence)(share);
}

} // namespace Tallow
