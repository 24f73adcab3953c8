#include "platform/motion/Tween.h"

#include "platform/core/Clock.h"
#include "platform/core/FrameLoop.h"
#include "platform/core/Waits.h"

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>
#include <limits>
#include <memory>

namespace Tallow {
namespace {

constexpr double Moment = 1e-4; // frames add up to a duration only nearly

/// Calls back behind the barrier. What the callback starts begins `late` seconds ago.
template <class Callback, class... Args>
void Tell(const Callback& callback, double late, Args... args);

} // namespace

/// A tween's state. It is used again for another tween once it is over.
struct Motion {
    enum class Kind { To, By, Along, Free, Sequence };
    /// A moment at which a part of a sequence begins or ends.
    struct Edge {
        double time;
        bool isEnd;
        Motion* part;
    };

    std::uint64_t number = 0; // differs with each use
    Kind kind = Kind::Free;
    bool isPaused = false, isOver = false, hasStarted = false;
    bool isMoving = false; // between its start and its end

    const Trackable* target = nullptr;
    Life life;
    Property property;
    glm::vec4 from{}, to{};
    glm::vec4 added{}; // By: what of `to` is in the property now
    std::vector<glm::vec3> waypoints;
    std::vector<float> reached; // the share of the path at which each waypoint lies
    size_t nextWaypoint = 0;

    Curve ease{Ease::OutQuad};
    double delay = 0, duration = 0;
    int loops = 1, lap = 0;
    bool isYoyo = false;
    double time = 0, headStart = 0;
    std::int64_t madeIn = 0; // frame

    Delegate<void()> onStart, onUpdate, onEnd;
    Delegate<void(int)> onWaypoint;
    Delegate<void(float)> onValue;

    Motion* sequence = nullptr; // that it is part of
    double startsAt = 0;        // in that sequence
    double lastStart = 0;       // of this sequence's parts
    std::vector<Edge> edges;
    size_t nextEdge = 0;

    double Length() const {
        return loops == Tween::Forever ? std::numeric_limits<double>::infinity() : delay + duration * loops;
    }
    bool HasLostTarget() const { return target && !life.IsAlive(); }
    void SetTarget(const Trackable& object) {
        target = &object;
        life = object.Lifetime();
    }

    void Advance(double seconds);
    /// Shows the state at a time since the making.
    void Seek(double at);
    /// Back to the state at the start, ready to run again. No callbacks.
    void Rewind();
    void Finish(double late);
    void Kill();
    void KillFor(const Trackable& object);
    void Insert(double at, Motion& part);

private:
    void Start();
    void Show(double share);
    void ShowWay(float share);
    void Play(int toLap, double at);
    void Travel(double at);
};

namespace {

class Motions {
public:
    static Motions& All() {
        static Motions motions;
        return motions;
    }

    Motion& Take(Motion::Kind kind) {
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

    void Reserve(size_t count) {
        while (_all.size() < count) _free.push_back(_all.emplace_back(std::make_unique<Motion>()).get());
        for (auto* list : {&_running, &_adding, &_over, &_free}) list->reserve(count);
    }

    void KillFor(const Trackable& target) {
        for (Motion* motion : _running) motion->KillFor(target);
    }

    /// Runs an action while the object has none of what `By` tweens have added to it.
    template <class Action>
    void WithoutAdded(const Trackable* target, Action action) {
        auto add = [&](float sign) {
            for (Motion* motion : _adding)
                if (motion->target == target && motion->isMoving)
                    motion->property.Set(motion->property.Get() + sign * motion->added);
        };
        add(-1);
        action();
        add(1);
    }

    double HeadStart = 0;

private:
    void Step() {
        double passed = Clock::DeltaTime();
        size_t count = _running.size();
        for (size_t i = 0; i < _running.size(); ++i) { // callbacks add to it
            Motion& motion = *_running[i];
            if (motion.HasLostTarget()) motion.Kill();
            if (motion.isOver || motion.isPaused || motion.sequence) continue;
            if (i >= count && motion.headStart == 0) continue;
            double seconds = motion.madeIn == Clock::FrameCount() ? motion.headStart : passed;
            if (!Guarded("Tween", [&] { motion.Advance(seconds); })) motion.Kill();
        }
        Sweep();
    }

    void Sweep() {
        std::erase_if(_running, [&](Motion* motion) {
            if (motion->isOver && !motion->sequence) _over.push_back(motion);
            return motion->isOver || motion->sequence;
        });
        while (!_over.empty()) { // what callbacks hold may start tweens as it ends
            Motion* motion = _over.back();
            _over.pop_back();
            Recycle(*motion);
        }
    }

    void Recycle(Motion& motion) {
        for (const Motion::Edge& edge : motion.edges)
            if (edge.isEnd) _over.push_back(edge.part);
        if (motion.kind == Motion::Kind::By) std::erase(_adding, &motion);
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
        _free.push_back(&motion);
    }

    std::vector<std::unique_ptr<Motion>> _all;
    std::vector<Motion*> _free, _running, _adding, _over;
    std::uint64_t _lastNumber = 0;
    Subscription _steps = FrameLoop::On(FramePhase::Tweens, [this] { Step(); });
};

template <class Callback, class... Args>
void Tell(const Callback& callback, double late, Args... args) {
    if (!callback) return;
    double before = std::exchange(Motions::All().HeadStart, late);
    Guarded("Tween", [&] { callback(args...); });
    Motions::All().HeadStart = before;
}

} // namespace

void Motion::Advance(double seconds) {
    time += seconds;
    Seek(time);
    if (isOver || time < Length() - Moment) return;
    Kill();
    Finish(time - Length());
}

void Motion::Seek(double at) {
    if (!hasStarted && at >= delay - Moment) Start();
    if (!hasStarted || isOver || HasLostTarget()) return;
    at = std::max(0., at - delay);

    int toLap = duration > 0 ? int(at / duration) : loops;
    if (loops != Tween::Forever && toLap >= loops) {
        toLap = loops - 1;
        at = duration;
    } else {
        at -= toLap * duration;
    }
    bool isBack = isYoyo && toLap % 2;
    if (isBack) at = duration - at;

    isMoving = true;
    if (kind == Kind::Sequence) {
        Play(toLap, at);
    } else {
        if (std::exchange(lap, toLap) != toLap) nextWaypoint = 0;
        Show(duration > 0 ? at / duration : !isBack);
    }
    Tell(onUpdate, 0);
}

void Motion::Rewind() {
    if (!hasStarted || isOver || HasLostTarget()) return;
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
    if (isOver || HasLostTarget()) return;
    if (kind == Kind::To || kind == Kind::Along)
        Motions::All().WithoutAdded(target, [&] { from = property.Get(); });
    if (kind != Kind::Along) return;
    float length = 0;
    glm::vec3 last(from);
    for (const glm::vec3& point : waypoints) {
        reached.push_back(length += glm::distance(last, point));
        last = point;
    }
    for (float& share : reached) share = length > 0 ? share / length : 1;
}

void Motion::Show(double share) {
    float eased = ease(float(share));
    switch (kind) {
    case Kind::Free:
        onValue(from.x + (to.x - from.x) * eased);
        break;
    case Kind::By: {
        glm::vec4 before = std::exchange(added, to * eased);
        property.Set(property.Get() + added - before);
        break;
    }
    case Kind::To:
        Motions::All().WithoutAdded(target, [&] { property.Set(from + (to - from) * eased); });
        break;
    case Kind::Along:
        ShowWay(eased);
        break;
    case Kind::Sequence:
        break;
    }
}

void Motion::ShowWay(float share) {
    size_t leg = 0;
    while (leg + 1 < reached.size() && reached[leg] < share) ++leg;
    glm::vec3 start = leg ? waypoints[leg - 1] : glm::vec3(from);
    float startsAt = leg ? reached[leg - 1] : 0, length = reached[leg] - startsAt;
    glm::vec3 place =
        length > 0 ? start + (waypoints[leg] - start) * ((share - startsAt) / length) : waypoints[leg];
    Motions::All().WithoutAdded(target, [&] { property.Set(glm::vec4(place, 0)); });
    while (nextWaypoint < reached.size() && reached[nextWaypoint] <= share + 1e-5f)
        Tell(onWaypoint, 0, int(nextWaypoint++));
}

void Motion::Finish(double late) {
    isMoving = false;
    Tell(onEnd, Length() > 0 ? std::max(0., late) : 0);
}

void Motion::Kill() {
    isOver = true;
    for (const Edge& edge : edges)
        if (edge.isEnd) edge.part->Kill();
}

void Motion::KillFor(const Trackable& object) {
    if (target == &object) Kill();
    for (const Edge& edge : edges)
        if (edge.isEnd) edge.part->KillFor(object);
}

void Motion::Insert(double at, Motion& part) {
    double length = part.Length();
    if (std::isinf(length)) throw ArgumentError("An endless tween can't be part of a sequence");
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
    auto start = add({at, false, &part});
    if (length > 0)
        add({at + length, true, &part});
    else
        edges.insert(start + 1, {at, true, &part});
}

/// Plays on to a time of a lap, through the ends of all laps between.
void Motion::Play(int toLap, double at) {
    for (; lap < toLap && !isOver; ++lap) {
        Travel(isYoyo && lap % 2 ? 0 : duration);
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
        if (!isEnd || part->isOver || part->HasLostTarget()) continue;
        part->Seek(part->Length());
        part->Finish(at - edgeTime);
    }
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

Tween::Tween(Motion& motion) : _motion(&motion), _number(motion.number) {}

Motion* Tween::Get() const {
    return _motion && _motion->number == _number && !_motion->isOver ? _motion : nullptr;
}

static Motion& Make(Motion::Kind kind, Property property, const glm::vec4& to, float seconds) {
    Motion& motion = Motions::All().Take(kind);
    motion.property = std::move(property);
    motion.to = to;
    motion.duration = std::max(0.f, seconds);
    return motion;
}

Tween Tween::To(const Trackable& target, Property property, const glm::vec4& to, float seconds) {
    return Tween(Make(Motion::Kind::To, std::move(property), to, seconds)).SetTarget(target);
}

Tween Tween::By(const Trackable& target, Property property, const glm::vec4& by, float seconds) {
    return Tween(Make(Motion::Kind::By, std::move(property), by, seconds)).SetTarget(target);
}

Tween Tween::Along(const Trackable& target, Property position, std::span<const glm::vec3> waypoints,
                   float seconds) {
    if (waypoints.empty()) throw ArgumentError("A path needs a waypoint");
    Motion& motion = Make(Motion::Kind::Along, std::move(position), {}, seconds);
    motion.waypoints.assign(waypoints.begin(), waypoints.end());
    return Tween(motion).SetTarget(target);
}

Tween Tween::Value(float from, float to, float seconds, Delegate<void(float)> callback) {
    Motion& motion = Make(Motion::Kind::Free, {}, ToNumbers(to), seconds);
    motion.from = ToNumbers(from);
    motion.onValue = std::move(callback);
    return Tween(motion);
}

/// Changes the motion if it is still under way.
template <class Change>
Tween& Tween::With(Change change) {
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
        motion.loops = times == Forever ? Forever : std::max(1, times);
        motion.isYoyo = yoyo;
    });
}
Tween& Tween::SetTarget(const Trackable& target) {
    return With([&](Motion& motion) { motion.SetTarget(target); });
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
    return motion && !motion->HasLostTarget();
}

Task<> Tween::Over() const {
    if (!IsAlive()) co_return;
    auto isOver = [tween = *this] { return !tween.IsAlive(); };
    co_await Until(std::move(isOver));
}

void Tween::Reserve(size_t count) { Motions::All().Reserve(count); }

Sequence::Sequence() : Tween(Motions::All().Take(Motion::Kind::Sequence)) {}

Sequence& Sequence::Insert(float at, const Tween& tween) {
    Motion *sequence = Get(), *part = tween.Get();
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
    if (Motion* sequence = Get()) sequence->duration += seconds;
    return *this;
}
Sequence& Sequence::InsertCallback(float at, Delegate<void()> callback) {
    return Insert(at, Value(0, 0, 0, nullptr).OnEnd(std::move(callback)));
}
Sequence& Sequence::AppendCallback(Delegate<void()> callback) {
    return InsertCallback(Length(), std::move(callback));
}

} // namespace Tallow
