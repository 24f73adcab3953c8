/*
 * Throws particles and works out their place at each draw from what they got at birth and their
 * age, so nothing moves them between frames. `Play` sets when throwing starts and ends; `Draw`
 * throws what has fallen due since the last one, removes the dead and draws the rest. `IsPlaying`
 * needs only the clock and `_end`, not the particles.
 */
#include "platform/graphics/renderers/ParticleSystem.h"
#include "platform/core/Clock.h"
#include "platform/core/Random.h"
#include "platform/graphics/Window.h"
#include "platform/scene/SceneObject.h"
#include <glm/gtc/matrix_transform.hpp>

namespace Tallow {
namespace {

float Between(const glm::vec2& range) { return Random::Looks().Range(range.x, range.y); }

} // namespace

REGISTER_COMPONENT(ParticleSystem);

void ParticleSystem::OnEnabled() {
    Renderer::OnEnabled();
    _particles.clear(); // of its time before
    // After the clearing, which would otherwise take the burst away again.
    if (_playsAtOnce) Play();
}

void ParticleSystem::Play() {
    const double now = _thrownUntil = Clock::Time();
    // Infinity lets a looping system pass the same comparisons as one that ends.
    _end = _loops ? std::numeric_limits<double>::infinity() : now + _duration;
    // Only `Draw` removes the dead, so without drawing they would pile up.
    if (Window::IsDrawing())
        for (int i = 0; i < _burst; ++i) Throw(now);
}

// The earlier end wins, so stopping a system that is over doesn't prolong it.
void ParticleSystem::Stop() { _end = std::min(_end, Clock::Time()); }

void ParticleSystem::Clear() {
    _particles.clear();
    _end = Never;
}

bool ParticleSystem::IsPlaying() const { return IsRunning() && Clock::Time() < _end + _life->y; }

void ParticleSystem::Throw(double birth) {
    if (_sprites->empty()) return;
    const float direction = glm::radians(Between(_direction));
    Particle particle;
    particle.position = {Between({-_area->x / 2, _area->x / 2}), Between({-_area->y / 2, _area->y / 2})};
    particle.velocity = glm::vec2(std::cos(direction), std::sin(direction)) * Between(_speed);
    if (_isInWorld) {
        particle.position = Object().LocalToWorld({particle.position, 0});
        // With 0 as the last coordinate the matrix turns and scales the velocity but doesn't add
        // the object's position.
        particle.velocity = Object().WorldMatrix() * glm::vec4(particle.velocity, 0, 0);
    }
    particle.birth = birth;
    particle.life = Between(_life);
    particle.size = Between(_size);
    particle.angle = Between(_angle);
    particle.spin = Between(_spin);
    particle.color = _startColor;
    particle.sprite = (*_sprites)[size_t(Random::Looks().Next(int(_sprites->size())))].get();
    if (particle.sprite) _particles.push_back(particle);
}

void ParticleSystem::Draw(DrawList& list, const SortKey& key, Paint paint) {
    const double now = Clock::Time();
    // After ten seconds unseen, with lives of at most 1, only the last second is made up for.
    _thrownUntil = std::max(_thrownUntil, now - _life->y); // older ones would be gone
    // At a rate of 10, with the last throw at 2.0 and now 2.25, particles are born at 2.1 and 2.2;
    // the rest counts for the next draw. Their spacing doesn't depend on the frame rate.
    if (_rate > 0)
        for (double next = _thrownUntil + 1 / _rate; next <= std::min(now, _end); next += 1 / _rate)
            Throw(_thrownUntil = next);
    // After the throwing, since a late one may be over already; this also keeps `time` below 1.
    std::erase_if(_particles,
                  [&](const Particle& particle) { return now >= particle.birth + particle.life; });

    const glm::mat4 world = _isInWorld ? glm::mat4(1) : Object().WorldMatrix();
    for (const Particle& particle : _particles) {
        const float age = float(now - particle.birth), time = age / particle.life;
        // The way flown at a speed that fades exponentially: a drag of 2 gives 0.43 after one
        // second instead of 1. Gravity is added without drag.
        const float flight = _drag > 0 ? (1 - std::exp(-_drag * age)) / _drag : age;
        const glm::vec2 position =
            particle.position + particle.velocity * flight + *_gravity * (age * age / 2);
        const float size = particle.size * (*_sizeOverLife)(time);
        glm::mat4 place = glm::translate(world, {position, 0});
        // The last factor works first: the sprite is scaled, then turned, then moved, so its size
        // doesn't alter its flight.
        place = glm::rotate(place, glm::radians(particle.angle + particle.spin * age), {0, 0, 1});
        place = glm::scale(place, {size, size, 1});
        paint.texture = particle.sprite->texture.get();
        list.Add(key, paint, particle.sprite->mesh.vertices, particle.sprite->mesh.triangles, place,
                 particle.color * _colorOverLife->At(time));
    }
}

// As far as a particle can fly.
Rect ParticleSystem::Bounds() const {
    // From the greatest speed and life, without drag, which only shortens the way: 300 for one
    // second with gravity 200 reaches 300 + 100 = 400.
    const float reach = _speed->y * _life->y + glm::length(*_gravity) * _life->y * _life->y / 2;
    const glm::vec2 area = *_area / 2.f + reach;
    return Placed(Rect::Between(-area, area));
}

} // namespace Tallow
