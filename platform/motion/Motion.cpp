/*
 * Drives tweens from frame to frame out of a pool of reused motions. The step gives each motion
 * that stands on its own its seconds; these become a lap and a place in it, which set a property,
 * call back with a value or, for a sequence, walk its sorted edges and pass the time on to its
 * parts. A motion that ends is only marked as over, and the sweep after the step resets it for its
 * next use.
 */
#include "platform/motion/Motion.h"

#include "platform/core/Clock.h"

#include <glm/geometric.hpp>

namespace Tallow {
namespace {

constexpr double Moment = 1e-4; // frames add up to a duration only nearly

/// Calls back behind the barrier. What the callback starts began `late` seconds ago.
template <class Callback, class... Args>
void Tell(const Callback& callback, double late, Args... args) {
    if (!callback) return;
    // Take copies HeadStart into whatever the callback makes. Callbacks can nest, so the earlier
    // value is put back. A tween of 1 second that has got to 1.02 ends 0.02 late, and one begun in
    // its end callback has 0.02 seconds behind it already.
    double before = std::exchange(Motions::All().HeadStart, late);
    Guarded("Tween", [&] { callback(args...); });
    Motions::All().HeadStart = before;
}

} // namespace

// The motion is marked as over before its end callback runs. An endless one has an infinite
// Length, so only a kill ends it.
void Motion::Advance(double seconds) {
    time += seconds;
    Seek(time);
    if (isOver || time < Length() - Moment) return;
    Kill();
    Finish(time - Length());
}

// With a delay of 0.5, laps of 2 seconds and yoyo, time 3 is 2.5 after the delay: lap 1, 0.5 into
// it. That lap runs back, so the place shown is 1.5, a share of 0.75.
void Motion::Seek(double at) {
    if (!hasStarted && at >= delay - Moment) Start();
    if (!hasStarted || isOver || IsOrphaned()) return;
    at = std::max(0., at - delay);

    std::int64_t toLap = duration > 0 ? std::int64_t(at / duration) : std::max(0, loops);
    if (loops != Tween::Forever && toLap >= loops) {
        // At the very end the division gives a lap too many: 6 seconds of three 2-second laps make
        // lap 3. The end of lap 2 is meant, not the start of another.
        toLap = loops - 1;
        at = duration;
    } else {
        at -= double(toLap) * duration;
    }
    bool isBack = isYoyo && toLap % 2;
    if (isBack) at = duration - at;

    isMoving = true;
    if (kind == Kind::Sequence) {
        Play(toLap, at);
    } else {
        if (std::exchange(lap, toLap) != toLap) nextWaypoint = 0;
        // Without a duration there is no share to work out, so it jumps to the end, or to the
        // start if the last lap runs back.
        Show(duration > 0 ? at / duration : !isBack);
    }
    Tell(onUpdate, 0);
}

// hasStarted stays set, so a second run keeps the same `from` and doesn't call onStart again.
void Motion::Rewind() {
    if (!hasStarted || isOver || IsOrphaned()) return;
    lap = 0;
    nextWaypoint = 0;
    if (kind == Kind::Sequence)
        Travel(-1);
    else
        Show(0);
    isMoving = false;
}

void Motion::Start() {
    hasStarted = true;
    Tell(onStart, 0);
    // The start callback may have killed the tween or destroyed its object, so this is checked
    // before the property is read.
    if (isOver || IsOrphaned()) return;
    // `from` leaves out what By tweens have added, because Show also sets the property without
    // them and they are put back on top.
    if (kind == Kind::To || kind == Kind::Along)
        Motions::All().WithoutAdded(owner, [&] { from = property.Get(); });
    if (kind != Kind::Along) return;
    float length = 0;
    glm::vec3 last(from);
    // First the distance up to each waypoint, then its share of the whole: legs of 3 and 1 give 3
    // and 4, then 0.75 and 1.
    for (const glm::vec3& point : waypoints) {
        reached.push_back(length += glm::distance(last, point));
        last = point;
    }
    for (float& share : reached) share = length > 0 ? share / length : 1;
}

void Motion::Show(double share) {
    float eased = ease(float(share));
    switch (kind) {
    case Kind::Free: onValue(from.x + (to.x - from.x) * eased); break;
    case Kind::By: {
        // Only the change since the last call goes into the property, so others may move it too.
        // With `to` at 10, going from 0.3 to 0.5 adds 2.
        glm::vec4 before = std::exchange(added, to * eased);
        property.Set(property.Get() + added - before);
        break;
    }
    case Kind::To:
        Motions::All().WithoutAdded(owner, [&] { property.Set(from + (to - from) * eased); });
        break;
    case Kind::Along: ShowWay(eased); break;
    case Kind::Sequence: break;
    }
}

// With shares of 0.75 and 1, a share of 0.875 lies on the second leg, 0.125 of 0.25 along, so
// halfway. A curve that overshoots 1 stays on the last leg and runs on past its end.
void Motion::ShowWay(float share) {
    size_t leg = 0;
    while (leg + 1 < reached.size() && reached[leg] < share) ++leg;
    glm::vec3 start = leg ? waypoints[leg - 1] : glm::vec3(from);
    float startsAt = leg ? reached[leg - 1] : 0, length = reached[leg] - startsAt;
    glm::vec3 place =
        length > 0 ? start + (waypoints[leg] - start) * ((share - startsAt) / length) : waypoints[leg];
    Motions::All().WithoutAdded(owner, [&] { property.Set(glm::vec4(place, 0)); });
    while (nextWaypoint < reached.size() && reached[nextWaypoint] <= share + 1e-5f)
        Tell(onWaypoint, 0, int(nextWaypoint++));
}

void Motion::Finish(double late) {
    isMoving = false;
    // Advance may end a motion up to Moment early, hence the lower bound of 0. A motion without
    // length passes on no lateness: chained to itself by its end callback, it would otherwise run
    // again and again within one step.
    Tell(onEnd, Length() > 0 ? std::max(0., late) : 0);
}

void Motion::Kill() {
    isOver = true;
    // Each part has two edges, so looking at the end edges alone visits it once.
    for (const Edge& edge : edges)
        if (edge.isEnd) edge.part->Kill();
}

void Motion::KillFor(const Trackable& object) {
    if (owner == &object || target == &object) Kill();
    for (const Edge& edge : edges)
        if (edge.isEnd) edge.part->KillFor(object);
}

void Motion::Insert(double at, Motion& part) {
    double length = part.Length();
    if (std::isinf(length)) throw ArgumentError("An endless tween can't be part of a sequence");
    // From here on Step leaves the part to its sequence, and Sweep takes it off the running list.
    part.sequence = this;
    part.startsAt = lastStart = at;
    duration = std::max(duration, at + length);
    // At one moment, what ends comes before what begins; else the order of adding.
    auto add = [&](Edge edge) {
        auto place = std::upper_bound(edges.begin(), edges.end(), edge, [](const Edge& a, const Edge& b) {
            return a.time < b.time - Moment || (a.time < b.time + Moment && a.isEnd && !b.isEnd);
        });
        return edges.insert(place, edge);
    };
    // By the order above, the end of a part without length would come before its own start, so it
    // is put right behind the start instead.
    auto start = add({at, false, &part});
    if (length > 0)
        add({at + length, true, &part});
    else
        edges.insert(start + 1, {at, true, &part});
}

/// Plays on to a time of a lap, through the ends of all laps between.
void Motion::Play(std::int64_t toLap, double at) {
    for (; lap < toLap && !isOver; ++lap) {
        Travel(isYoyo && lap % 2 ? 0 : duration);
        // A time of -1 lies before the edges at 0 too, so those parts are also rewound for the
        // next lap. A yoyo stays where it is and runs back from there.
        if (!isYoyo) Travel(-1);
    }
    lap = toLap;
    Travel(at);
}

/// Forwards or backwards to a time of the lap. Parts call back only on the way forwards.
void Motion::Travel(double at) {
    while (nextEdge < edges.size() && edges[nextEdge].time <= at + Moment && !isOver) {
        auto [edgeTime, isEnd, part] = edges[nextEdge++];
        part->isMoving = !isEnd;
        if (!isEnd || part->isOver || part->IsOrphaned()) continue;
        // This also starts a part whose start and end both fall within one step, so it still calls
        // back and lands on its final state.
        part->Seek(part->Length());
        part->Finish(at - edgeTime);
    }
    // Edges are undone in reverse order: passing an end sets the part moving again, passing a
    // start rewinds it.
    while (nextEdge > 0 && edges[nextEdge - 1].time > at + Moment) {
        auto [edgeTime, isEnd, part] = edges[--nextEdge];
        if (!isEnd) part->Rewind();
        part->isMoving = isEnd;
    }
    for (size_t i = 0; i < edges.size() && !isOver; ++i) {
        Motion* part = edges[i].part;
        if (!edges[i].isEnd && part->isMoving) part->Seek(at - part->startsAt);
    }
}

Motion& Motions::Take(Motion::Kind kind) {
    if (_free.empty()) Reserve(_all.size() + 64);
    Motion& motion = *_free.back();
    _free.pop_back();
    motion.number = ++_lastNumber;
    motion.kind = kind;
    motion.madeIn = Clock::FrameCount();
    motion.headStart = HeadStart;
    _running.push_back(&motion);
    if (kind == Motion::Kind::By) _adding.push_back(&motion);
    return motion;
}

void Motions::Reserve(size_t count) {
    while (_all.size() < count) _free.push_back(_all.emplace_back(std::make_unique<Motion>()).get());
    // Each list gets room for all motions, so handing them from one to another in mid-frame needs
    // no new memory.
    for (auto* list : {&_running, &_adding, &_over, &_free}) list->reserve(count);
}

void Motions::Step() {
    double passed = Clock::DeltaTime();
    size_t count = _running.size();
    for (size_t i = 0; i < _running.size(); ++i) { // callbacks add to it
        Motion& motion = *_running[i];
        if (motion.IsOrphaned()) motion.Kill();
        if (motion.isOver || motion.isPaused || motion.sequence) continue;
        // What callbacks make during this pass waits for the next frame, unless it has a head
        // start to catch up on now.
        if (i >= count && motion.headStart == 0) continue;
        // A tween made earlier in this frame has not lived through the time passed, so it gets its
        // head start only, often 0.
        double seconds = motion.madeIn == Clock::FrameCount() ? motion.headStart : passed;
        if (!Guarded("Tween", [&] { motion.Advance(seconds); })) motion.Kill();
    }
    Sweep();
}

void Motions::Sweep() {
    std::erase_if(_running, [&](Motion* motion) {
        // A part goes back to the pool through its sequence, in Recycle, and not from here.
        if (motion->isOver && !motion->sequence) _over.push_back(motion);
        return motion->isOver || motion->sequence;
    });
    while (!_over.empty()) { // what callbacks hold may start tweens as it ends
        Motion* motion = _over.back();
        _over.pop_back();
        Recycle(*motion);
    }
}

void Motions::Recycle(Motion& motion) {
    for (const Motion::Edge& edge : motion.edges)
        if (edge.isEnd) _over.push_back(edge.part);
    if (motion.kind == Motion::Kind::By) std::erase(_adding, &motion);
    // The lists are carried over the reset so that they keep their memory for the next use.
    auto edges = std::move(motion.edges);
    auto waypoints = std::move(motion.waypoints);
    auto reached = std::move(motion.reached);
    motion = Motion();
    motion.edges = std::move(edges);
    motion.waypoints = std::move(waypoints);
    motion.reached = std::move(reached);
    motion.edges.clear();
    motion.waypoints.clear();
    motion.reached.clear();
    // This comes last: destroying the callbacks may start a tween, which must not be given a
    // motion that is still being reset.
    _free.push_back(&motion);
}

} // namespace Tallow
