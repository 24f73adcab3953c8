/*
 * Makes tweens and sequences as motions taken from the shared `Motions::All()`, and hands out
 * small handles to them. `Make` fills in what the tweens of one value or path have in common, the
 * setters change a motion through `With`, and a sequence places other motions in its own by their
 * start times. All access goes through `Get`, so a handle whose motion is over, or that never had
 * one, turns setters into calls without effect.
 */
#include "platform/core/Waits.h"
#include "platform/motion/Motion.h"

namespace Tallow {

Tween::Tween(Motion& motion) : _motion(&motion), _number(motion.number) {}

Motion* Tween::Get() const {
    // The number tells whether the motion is still the one that this handle was made for. It is
    // read even when that one is long over, so a motion's memory must outlast its handles.
    return _motion && _motion->number == _number && !_motion->isOver ? _motion : nullptr;
}

static Motion& Make(Motion::Kind kind, const Trackable* owner, Property property, const glm::vec4& to,
                    float seconds) {
    Motion& motion = Motions::All().Take(kind);
    motion.owner = owner;
    if (owner) motion.ownerLife = owner->Lifetime();
    motion.property = std::move(property);
    motion.to = to;
    motion.duration = std::max(0.f, seconds);
    return motion;
}

Tween Tween::To(const Trackable& target, Property property, const glm::vec4& to, float seconds) {
    return Tween(Make(Motion::Kind::To, &target, std::move(property), to, seconds));
}

Tween Tween::By(const Trackable& target, Property property, const glm::vec4& by, float seconds) {
    return Tween(Make(Motion::Kind::By, &target, std::move(property), by, seconds));
}

Tween Tween::Along(const Trackable& target, Property position, std::span<const glm::vec3> waypoints,
                   float seconds) {
    // Checked before `Make`, so that the error leaves no motion behind.
    if (waypoints.empty()) throw ArgumentError("A path needs a waypoint");
    Motion& motion = Make(Motion::Kind::Along, &target, std::move(position), {}, seconds);
    motion.waypoints.assign(waypoints.begin(), waypoints.end());
    return Tween(motion);
}

Tween Tween::Value(float from, float to, float seconds, Delegate<void(float)> callback) {
    Motion& motion = Make(Motion::Kind::Free, nullptr, {}, ToNumbers(to), seconds);
    motion.from = ToNumbers(from);
    // Asked before the move, after which `callback` no longer tells whether it held anything.
    motion.hasListener = bool(callback);
    motion.onValue = std::move(callback);
    return Tween(motion);
}

/// Changes the motion if it is still under way.
template <class Change>
Tween& Tween::With(Change change) {
    // The result is a `Tween&` for a sequence too, so in one chain `Append` and its like must come
    // before these setters.
    if (Motion* motion = Get()) change(*motion);
    return *this;
}

Tween& Tween::SetEase(Curve ease) {
    return With([&](Motion& motion) { motion.ease = std::move(ease); });
}
Tween& Tween::SetDelay(float seconds) {
    return With([&](Motion& motion) { motion.delay = std::max(0.f, seconds); });
}
Tween& Tween::SetLoops(int times, bool yoyo) {
    return With([&](Motion& motion) {
        // `Forever` is -1 and must pass unclamped; 0 and other negative counts become a single
        // run.
        motion.loops = times == Forever ? Forever : std::max(1, times);
        motion.isYoyo = yoyo;
    });
}
Tween& Tween::SetTarget(const Trackable& target) {
    return With([&](Motion& motion) {
        motion.target = &target;
        motion.targetLife = target.Lifetime();
    });
}
Tween& Tween::OnStart(Delegate<void()> callback) {
    return With([&](Motion& motion) { motion.onStart = std::move(callback); });
}
Tween& Tween::OnUpdate(Delegate<void()> callback) {
    return With([&](Motion& motion) { motion.onUpdate = std::move(callback); });
}
Tween& Tween::OnEnd(Delegate<void()> callback) {
    return With([&](Motion& motion) { motion.onEnd = std::move(callback); });
}
Tween& Tween::OnWaypoint(Delegate<void(int)> callback) {
    return With([&](Motion& motion) { motion.onWaypoint = std::move(callback); });
}

void Tween::Pause() {
    With([](Motion& motion) { motion.isPaused = true; });
}
void Tween::Resume() {
    With([](Motion& motion) { motion.isPaused = false; });
}
void Tween::Kill() {
    With([](Motion& motion) { motion.Kill(); });
}
void Tween::KillAll(const Trackable& target) { Motions::All().KillFor(target); }

bool Tween::IsAlive() const {
    Motion* motion = Get();
    // `Get` doesn't ask whether the target still lives, so it may return a motion that already
    // counts as dead here.
    return motion && !motion->IsOrphaned();
}

Task<> Tween::Over() const {
    if (!IsAlive()) co_return;
    // Holds a copy of the handle, since the tween on which this was called may be a temporary that
    // is gone before the wait ends.
    auto isOver = [tween = *this] { return !tween.IsAlive(); };
    co_await Until(std::move(isOver));
}

void Tween::Reserve(size_t count) { Motions::All().Reserve(count); }

Sequence::Sequence() : Tween(Motions::All().Take(Motion::Kind::Sequence)) {}

Sequence& Sequence::Insert(float at, const Tween& tween) {
    Motion *sequence = Get(), *part = tween.Get();
    // If either of the two is over, nothing is inserted and nobody is told.
    if (sequence && part) sequence->Insert(at, *part);
    return *this;
}
Sequence& Sequence::Append(const Tween& tween) { return Insert(Length(), tween); }
Sequence& Sequence::Join(const Tween& tween) {
    Motion* sequence = Get();
    return Insert(sequence ? float(sequence->lastStart) : 0, tween);
}
float Sequence::Length() const {
    Motion* sequence = Get();
    return sequence ? float(sequence->duration) : 0;
}
Sequence& Sequence::AppendInterval(float seconds) {
    // Only the end moves: at a length of 2, an interval of 0.5 makes the next `Append` start at
    // 2.5, while `Join` still starts at the unchanged `lastStart`.
    if (Motion* sequence = Get()) sequence->duration += seconds;
    return *this;
}
Sequence& Sequence::InsertCallback(float at, Delegate<void()> callback) {
    // The callback rides on a free value that takes no time and has no listener, so that it is
    // placed like any other tween.
    return Insert(at, Value(0, 0, 0, nullptr).OnEnd(std::move(callback)));
}
Sequence& Sequence::AppendCallback(Delegate<void()> callback) {
    return InsertCallback(Length(), std::move(callback));
}

} // namespace Tallow
