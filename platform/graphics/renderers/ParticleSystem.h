#pragma once
#include "platform/graphics/Gradient.h"
#include "platform/graphics/Sprite.h"
#include "platform/graphics/renderers/Renderer.h"
#include "platform/motion/Curve.h"

namespace Tallow {

/// Throws small pictures around. Every particle flies by a formula of its age, so that without drawing none
/// exists, yet the system plays exactly as long.
class ParticleSystem : public Renderer {
public:
    /// Multiplies the colours of particles thrown from now on.
    const Color& StartColor() const { return _startColor; }
    void SetStartColor(const Color& color) { _startColor = color; }

    /// Starts from the beginning; particles in flight stay.
    void Play();
    /// Throws no more; those in flight live on.
    void Stop();
    /// Stops, and removes those in flight.
    void Clear();
    /// Until the last particle may have gone.
    bool IsPlaying() const;

    Rect Bounds() const override;
    void OnEnabled() override;

protected:
    void Draw(DrawList& list, const SortKey& key, Paint paint) override;

private:
    struct Particle {
        glm::vec2 position, velocity;
        double birth;
        float life, size, angle, spin;
        Color color;
        const Sprite* sprite;
    };
    void Throw(double birth);

    // Pairs are the least and the most; each particle draws its own value.
    Field<std::vector<std::shared_ptr<const Sprite>>> _sprites{this, "Sprites"};
    Field<int> _burst{this, "Burst", 0}; // thrown at once when it begins
    Field<float> _rate{this, "Rate", 0}; // thrown each second
    Field<float> _duration{this, "Duration", 1};
    Field<bool> _loops{this, "Loops"};
    Field<bool> _playsAtOnce{this, "PlaysAtOnce", true};
    Field<bool> _isInWorld{this, "IsInWorld"}; // particles don't follow the object
    Field<glm::vec2> _area{this, "Area", glm::vec2(0)};
    Field<glm::vec2> _life{this, "Life", glm::vec2(0.6f, 1)};
    Field<glm::vec2> _speed{this, "Speed", glm::vec2(100, 300)};
    Field<glm::vec2> _direction{this, "Direction", glm::vec2(0, 360)}; // degrees from the right, turning left
    Field<float> _drag{this, "Drag", 0}; // the part of its speed that a particle loses in a second
    Field<glm::vec2> _gravity{this, "Gravity", glm::vec2(0)};
    Field<glm::vec2> _size{this, "Size", glm::vec2(0.5f, 1)}; // of the sprite's own
    Field<Curve> _sizeOverLife{this, "SizeOverLife", Curve({{0, 1}})};
    Field<glm::vec2> _angle{this, "Angle", glm::vec2(0, 360)};
    Field<glm::vec2> _spin{this, "Spin", glm::vec2(0)}; // degrees a second
    Field<Color> _startColor{this, "StartColor"};
    Field<Gradient> _colorOverLife{this, "ColorOverLife"};

    std::vector<Particle> _particles;
    double _thrownUntil = 0, _end = Never; // in game time
    static constexpr double Never = -std::numeric_limits<double>::infinity();
};

} // namespace Tallow
