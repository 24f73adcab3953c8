#pragma once
#include "platform/core/Delegate.h"
#include "platform/core/Task.h"
#include "platform/motion/Curve.h"
#include "platform/motion/Property.h"

#include <span>

namespace Tallow {

class Material;
class PropertyName;
class SceneObject;
struct Motion;

enum class Axis { X, Y, Z };

/// A change of a value over game time. This is a handle to it: copied freely, harmless once the motion is
/// over. A tween begins in the frame in which it is made (after its delay), reads its start value then, and
/// dies with its target. What its end callback starts goes on from the very moment of the end, so that
/// chained steps make one even motion.
class Tween {
public:
    static constexpr int Forever = -1;

    /// Changes a property of an object to a value.
    static Tween To(const Trackable& target, Property property, const glm::vec4& to, float seconds);
    /// Adds to a property, on top of whatever else moves it meanwhile.
    static Tween By(const Trackable& target, Property property, const glm::vec4& by, float seconds);
    /// Leads a position along straight lines through the waypoints, at even speed when its ease is linear.
    static Tween Along(const Trackable& target, Property position, std::span<const glm::vec3> waypoints,
                       float seconds);
    /// A free value, told to the callback in every frame.
    static Tween Value(float from, float to, float seconds, Delegate<void(float)> callback);

    // Scene objects; "Local" is in the parent's space, the others in the world's
    static Tween Move(SceneObject& object, const glm::vec3& to, float seconds);
    static Tween Move(SceneObject& object, Axis axis, float to, float seconds);
    static Tween MoveBy(SceneObject& object, const glm::vec3& by, float seconds);
    static Tween LocalMove(SceneObject& object, const glm::vec3& to, float seconds);
    static Tween LocalMove(SceneObject& object, Axis axis, float to, float seconds);
    static Tween LocalMoveBy(SceneObject& object, const glm::vec3& by, float seconds);
    static Tween LocalMoveAlong(SceneObject& object, std::span<const glm::vec3> waypoints, float seconds);
    static Tween Scale(SceneObject& object, const glm::vec3& to, float seconds);
    static Tween ScaleBy(SceneObject& object, const glm::vec3& by, float seconds);
    /// By degrees about x, y and z.
    static Tween RotateBy(SceneObject& object, const glm::vec3& by, float seconds);

    // What is seen: renderers, images, texts, groups
    template <class T>
    static Tween Fade(T& shown, float alpha, float seconds) {
        return To(shown, PropertyOf<&T::Alpha, &T::SetAlpha>(shown), ToNumbers(alpha), seconds);
    }
    template <class T>
    static Tween Tint(T& shown, const Color& to, float seconds) {
        return To(shown, PropertyOf<&T::Color, &T::SetColor>(shown), ToNumbers(to), seconds);
    }
    template <class T>
    static Tween Fill(T& shown, float amount, float seconds) {
        return To(shown, PropertyOf<&T::FillAmount, &T::SetFillAmount>(shown), ToNumbers(amount), seconds);
    }
    static Tween MaterialFloat(Material& material, const PropertyName& name, float to, float seconds);

    Tween() = default;

    /// The shape of the motion; may be changed while it runs. Without one: OutQuad.
    Tween& SetEase(Curve ease);
    Tween& SetDelay(float seconds);
    /// How many times it runs: each time from the start, or with `yoyo` there and back by turns.
    Tween& SetLoops(int times, bool yoyo = false);
    /// Another object with which it dies, besides the one that it changes, and under which `KillAll` finds it
    /// too.
    Tween& SetTarget(const Trackable& target);

    Tween& OnStart(Delegate<void()> callback);
    Tween& OnUpdate(Delegate<void()> callback);
    /// Called when it has run to its end; not when it is killed.
    Tween& OnEnd(Delegate<void()> callback);
    /// On a path: told the index of each waypoint as it is reached.
    Tween& OnWaypoint(Delegate<void(int)> callback);

    void Pause();
    void Resume();
    /// Stops it where it is; no callback comes any more.
    void Kill();
    /// Kills all tweens of an object, those inside of sequences too.
    static void KillAll(const Trackable& target);

    /// Neither ended nor killed; a paused one is alive.
    bool IsAlive() const;
    /// Completes when the tween has ended or was killed.
    Task<> Over() const;

    /// Makes room, so that up to so many tweens at once run without allocating.
    static void Reserve(size_t count);

private:
    friend class Sequence;
    explicit Tween(Motion& motion);
    Motion* Get() const; // none once it is over
    template <class Change>
    Tween& With(Change change);

    Motion* _motion = nullptr;
    std::uint64_t _number = 0;
};

/// Tweens and callbacks laid out in time, which run, repeat, pause and die as one. A tween that is put into a
/// sequence belongs to it. Its own ease is linear.
class Sequence : public Tween {
public:
    Sequence();

    /// After all that is there.
    Sequence& Append(const Tween& tween);
    /// Together with what was appended last.
    Sequence& Join(const Tween& tween);
    /// At so many seconds from the start.
    Sequence& Insert(float at, const Tween& tween);

    Sequence& AppendInterval(float seconds);
    Sequence& AppendCallback(Delegate<void()> callback);
    Sequence& InsertCallback(float at, Delegate<void()> callback);
    /// Of one run, in seconds.
    float Length() const;
};

} // namespace Tallow
