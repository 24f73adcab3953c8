#pragma once
#include "platform/core/Delegate.h"
#include "platform/motion/Curve.h"
#include "platform/scene/Component.h"
#include "platform/scene/Field.h"
#include "platform/scene/SceneObject.h"

namespace Tallow {

/// Where something flies to: a point, or an object wherever that is. If the object goes, its last place.
class FlightTarget {
public:
    FlightTarget(const glm::vec3& point) : _place(point) {}
    FlightTarget(SceneObject& object) : _object(&object), _place(object.Position()) {}

    glm::vec3 Position() { return _object ? _place = _object->Position() : _place; }

private:
    Handle<SceneObject> _object;
    glm::vec3 _place;
};

/// One coin or heart on its way to a counter. It calls back when it has arrived, and is gone.
class BaseCollectingCoin : public Component {
public:
    virtual void CollectAsync(const glm::vec3& from, FlightTarget to, Delegate<void()> onArrived) = 0;
};

/// Jumps up, falls a little, and is drawn to its target ever faster. Its forces are units a frame.
class CoinEffect : public BaseCollectingCoin {
public:
    void CollectAsync(const glm::vec3& from, FlightTarget to, Delegate<void()> onArrived) override {
        Tasks().Run(Fly(from, std::move(to), std::move(onArrived)));
    }

private:
    Task<> Fly(glm::vec3 place, FlightTarget to, Delegate<void()> onArrived);

    Field<Curve> _forceCurve{this, "ForceCurve"}, _gravityCurve{this, "GravityCurve"};
    Field<float> _gravityForce{this, "GravityForce"}, _duration{this, "Duration", 1};
    Field<float> _minStartForce{this, "MinStartForce"}, _maxStartForce{this, "MaxStartForce"};
    Field<float> _acceleration{this, "Acceleration"};
    Field<std::string> _landingSound{this, "LandingSound"};
};

// How many items fly for an amount.
/// Few, and slowly more: 2 below 2800, 10 from 107 300.
struct CubicCoinsToIterations {
    static int Translate(int amount);
};
/// One for each.
struct ManualCoinsToInterations {
    static int Translate(int amount) { return amount; }
};

// What flies.
struct BoughtResourceCollector {
    static constexpr const char* TemplatePath = "UI/Coins/BoughtCollectingCoin";
};
struct BoughtLivesCollector {
    static constexpr const char* TemplatePath = "UI/Coins/BoughtCollectingLife";
};

/// Lets gold or lives fly from a window to their counter. Each item that arrives tells the share of the whole
/// that is there then. The task ends when the last has set off.
class ICollectCoinsCommand {
public:
    using Arrival = Delegate<void(float share)>;
    static constexpr double Delay = 70; // milliseconds between two items

    template <class Collector, class Iterations>
    Task<> Execute(int count, glm::vec2 from, glm::vec2 to, Arrival onArrived) {
        return Collect(Collector::TemplatePath, Iterations::Translate(count), {from, 0}, glm::vec3(to, 0),
                       onArrived);
    }
    template <class Collector, class Iterations>
    Task<> Execute(int count, glm::vec3 from, SceneObject& to, Arrival onArrived) {
        return Collect(Collector::TemplatePath, Iterations::Translate(count), from, to, onArrived);
    }

private:
    static Task<> Collect(const char* templatePath, int items, glm::vec3 from, FlightTarget to,
                          Arrival onArrived);
};

} // namespace Tallow
