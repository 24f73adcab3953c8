#pragma once
#include "platform/core/FrameLoop.h"
#include "platform/motion/Tween.h"

#include <limits>

namespace Tallow {

/// What a tween does: the state behind its handle. It serves another tween once it is over.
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

    const Trackable* owner = nullptr;  // of the property
    const Trackable* target = nullptr; // another object that it is bound to
    Life ownerLife, targetLife;
    Property property;
    glm::vec4 from{}, to{};
    glm::vec4 added{}; // By: what of `to` is in the property now
    std::vector<glm::vec3> waypoints;
    std::vector<float> reached; // the share of the path at which each waypoint lies
    size_t nextWaypoint = 0;

    Curve ease{Ease::OutQuad};
    double delay = 0, duration = 0;
    int loops = 1;
    std::int64_t lap = 0;
    bool isYoyo = false;
    double time = 0, headStart = 0;
    std::int64_t madeIn = 0; // frame

    Delegate<void()> onStart, onUpdate, onEnd;
    Delegate<void(int)> onWaypoint;
    Delegate<void(float)> onValue;
    bool hasListener = false; // for the value

    Motion* sequence = nullptr; // that it is part of
    double startsAt = 0;        // in that sequence
    double lastStart = 0;       // of this sequence's parts
    std::vector<Edge> edges;
    size_t nextEdge = 0;

    double Length() const {
        return loops == Tween::Forever ? std::numeric_limits<double>::infinity() : delay + duration * loops;
    }
    /// One of the objects that it needs is gone.
    bool IsOrphaned() const {
        return (owner && !ownerLife.IsAlive()) || (target && !targetLife.IsAlive()) ||
               (hasListener && !onValue);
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
    void Play(std::int64_t toLap, double at);
    void Travel(double at);
};

/// All tweens there are, and their part in each frame. Only this folder uses it.
class Motions {
public:
    static Motions& All() {
        static Motions motions;
        return motions;
    }

    Motion& Take(Motion::Kind kind);
    void Reserve(size_t count);
    void KillFor(const Trackable& object) {
        for (Motion* motion : _running) motion->KillFor(object);
    }

    /// Runs an action while the object has none of what `By` tweens have added to it.
    template <class Action>
    void WithoutAdded(const Trackable* object, Action action) {
        auto add = [&](float sign) {
            bool isAny = false;
            for (Motion* motion : _adding) {
                if (motion->owner != object || !motion->isMoving || motion->isOver || motion->IsOrphaned())
                    continue;
                motion->property.Set(motion->property.Get() + sign * motion->added);
                isAny = true;
            }
            return isAny;
        };
        bool isAny = add(-1);
        action();
        if (isAny) add(1);
    }

    /// Seconds ago at which a tween made right now began: set while an end callback runs.
    double HeadStart = 0;

private:
    void Step();
    void Sweep();
    void Recycle(Motion& motion);

    std::vector<std::unique_ptr<Motion>> _all;
    std::vector<Motion*> _free, _running, _adding, _over;
    std::uint64_t _lastNumber = 0;
    Subscription _steps = FrameLoop::On(FramePhase::Tweens, [this] { Step(); });
};

} // namespace Tallow
