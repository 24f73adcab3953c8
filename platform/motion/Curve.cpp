/*
 * Draws a value over time through keys, and reads such curves from text. A curve sorts its keys
 * and fills in missing slopes once, when it is made; from then on they are constant and shared by
 * its copies. Evaluating finds the two keys around a time and blends between them, by a cubic that
 * keeps to their slopes or by the ease that the later key names.
 */
#include "platform/motion/Curve.h"

#include <boost/json.hpp>
#include <cmath>

namespace Tallow {
namespace {

constexpr float BackSwing = 1.70158f; // swings past the end by a tenth

float EasedIn(Ease in, float t) {
    switch (in) {
    case Ease::InQuad: return t * t;
    case Ease::InQuart: return t * t * t * t;
    // The power alone would start at about 0.001 instead of 0.
    case Ease::InExpo: return t <= 0 ? 0 : std::exp2(10 * (t - 1));
    case Ease::InBack: return t * t * ((BackSwing + 1) * t - BackSwing);
    default: return t;
    }
}

/// Slopes that pass a key evenly and never swing past it.
float SmoothSlope(float before, float after) {
    // The harmonic mean leans to the flatter side: 1 and 3 give 1.5. Opposite signs or a zero give
    // a flat key, which also keeps the divisor from being 0.
    return before * after <= 0 ? 0 : 2 * before * after / (before + after);
}

void FillSlopes(std::vector<CurveKey>& keys) {
    auto steepness = [&](size_t i) {
        float time = keys[i + 1].time - keys[i].time;
        return time > 0 ? (keys[i + 1].value - keys[i].value) / time : 0;
    };
    size_t last = keys.size() - 1;
    // Both ends then get one slope from the last and first stretch: 0, 1, -1, 0 at even steps of 1
    // rises by 1 in each of them, so both slopes are 1.
    bool isRound =
        last > 1 && keys.front().value == keys.back().value; // may be repeated without a halt at the seam
    for (size_t i = 0; i <= last; ++i) {
        float slope = 0;
        if (i > 0 && i < last)
            slope = SmoothSlope(steepness(i - 1), steepness(i));
        else if (isRound)
            slope = SmoothSlope(steepness(last - 1), steepness(0));
        if (!keys[i].in) keys[i].in = slope;
        if (!keys[i].out) keys[i].out = slope;
    }
}

float Between(const CurveKey& a, const CurveKey& b, float time) {
    // The length is above 0, since the caller picks a at or before the time and b after it. Slopes
    // are per unit of time, so the cubic multiplies them by it.
    float length = b.time - a.time, t = (time - a.time) / length;
    if (b.ease) return a.value + (b.value - a.value) * Eased(*b.ease, t);
    float t2 = t * t, t3 = t2 * t;
    return (2 * t3 - 3 * t2 + 1) * a.value + (t3 - 2 * t2 + t) * length * *a.out +
           (3 * t2 - 2 * t3) * b.value + (t3 - t2) * length * *b.in;
}

} // namespace

float Eased(Ease ease, float t) {
    // Relies on the enum's order of In, Out, InOut for each shape: OutBack has offset 10, where 10
    // / 3 * 3 = 9 leads to InBack and 10 % 3 = 1 turns it around.
    int offset = int(ease) - int(Ease::InQuad);
    if (ease == Ease::Linear) return t;
    if (ease == Ease::Hold) return t < 1 ? 0 : 1;
    Ease in = Ease(int(Ease::InQuad) + offset / 3 * 3);
    switch (offset % 3) {
    case 0: return EasedIn(in, t);
    case 1: return 1 - EasedIn(in, 1 - t);
    default: return t < 0.5f ? EasedIn(in, 2 * t) / 2 : 1 - EasedIn(in, 2 - 2 * t) / 2;
    }
}

Curve::Curve(Ease ease) {
    static const auto all = [] {
        std::vector<Curve> curves;
        // These use the constructor from a list of keys, not this one, which would ask for the
        // table while it is still being made.
        for (int i = 0; i <= int(Ease::Hold); ++i)
            curves.push_back({{0, 0}, {.time = 1, .value = 1, .ease = Ease(i)}});
        return curves;
    }();
    _keys = all[size_t(ease)]._keys;
}

Curve::Curve(std::vector<CurveKey> keys) {
    if (keys.empty()) throw ArgumentError("A curve needs a key");
    // Stable, so two keys at one time make a jump, and the one given later holds from that time
    // on.
    std::stable_sort(keys.begin(), keys.end(),
                     [](const CurveKey& a, const CurveKey& b) { return a.time < b.time; });
    FillSlopes(keys);
    _keys = std::make_shared<const std::vector<CurveKey>>(std::move(keys));
}

float Curve::operator()(float time) const {
    const auto& keys = *_keys;
    if (time < keys.front().time) return keys.front().value;
    auto next = std::upper_bound(keys.begin(), keys.end(), time,
                                 [](float at, const CurveKey& key) { return at < key.time; });
    return next == keys.end() ? keys.back().value : Between(next[-1], *next, time);
}

CurveKey ReadKeyTime(std::string_view text) {
    CurveKey key;
    text = Trim(text);
    // Without a blank this is the whole size, and the key gets no ease.
    size_t blank = std::min(text.find(' '), text.size());
    try {
        key.time = float(ParseNumber(text.substr(0, blank)));
    } catch (const FormatError&) {
        throw JsonError("'" + std::string(text) + "' is no time");
    }
    if (blank == text.size()) return key;
    key.ease = EnumFrom<Ease>(text.substr(blank + 1));
    if (!key.ease) throw JsonError("There is no ease '" + std::string(text.substr(blank + 1)) + "'");
    return key;
}

void JsonForm<Curve>::Read(const JsonValue& json, Curve& value) {
    if (json.is_string()) {
        Ease ease{};
        ReadJson(json, ease);
        value = ease;
        return;
    }
    std::vector<CurveKey> keys;
    for (const auto& [time, item] : Detail::ReadObject(json))
        Detail::WithKey(time, [&] {
            CurveKey key = ReadKeyTime(time);
            if (item.is_array()) {
                std::array<float, 3> numbers;
                ReadJson(item, numbers);
                key.value = numbers[0], key.in = numbers[1], key.out = numbers[2];
            } else {
                ReadJson(item, key.value);
            }
            keys.push_back(key);
        });
    // Checked here so that empty text gives a JsonError rather than the constructor's
    // ArgumentError.
    if (keys.empty()) throw JsonError("A curve needs a key");
    value = Curve(std::move(keys));
}

} // namespace Tallow
