#pragma once
#include "sandbox/Content.h"

namespace Sandbox {

/// One kind of timed event. An event's id counts the periods since 1970, so it needs no memory; between two
/// events there may be periods without one.
class Season {
public:
    /// Those that tests want to follow each other at once.
    static inline std::set<std::string> WithoutRests;

    /// By its name in `seasons.json`.
    explicit Season(const std::string& name)
        : _data(Content::Get().seasons.at(name)), _period(Number(_data, "days") * Day),
          _offset(Number(_data, "offsetHours") * Hour),
          _every(WithoutRests.contains(name) ? 1 : Number(_data, "every")), _first(Number(_data, "first")) {}

    /// The event that runs then, else the last one before.
    int IdAt(Time time) const {
        const int period = int((time - _offset) / _period);
        return period - (period - _first) % _every;
    }
    int After(int id) const { return id + _every; }
    int Before(int id) const { return id - _every; }
    Time StartOf(int id) const { return id * _period + _offset; }
    Time EndOf(int id) const { return StartOf(id + 1); }
    /// From 0 at its start to 1 at its end.
    double ProgressOf(int id, Time now) const {
        return std::clamp(double(now - StartOf(id)) / double(_period), 0.0, 1.0);
    }

    /// The event as the configuration lists it.
    json::object EventOf(int id) const {
        json::object event = TurnOf(id).at("event").as_object();
        event["start"] = IsoDate(StartOf(id));
        event["end"] = IsoDate(EndOf(id));
        return event;
    }
    /// About what a won level brings in that event.
    double PointsPerWin(int id) const { return Member<double>(TurnOf(id), "pointsPerWin"); }

private:
    const json::value& TurnOf(int id) const {
        const json::array& turns = _data.at("turns").as_array();
        return turns.at(size_t(id / _every) % turns.size());
    }

    const json::value& _data;
    Time _period, _offset;
    int _every, _first;
};

} // namespace Sandbox
