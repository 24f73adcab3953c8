#pragma once
#include "platform/core/Json.h"

#include <initializer_list>

namespace Tallow {

/// The ready-made shapes of a motion from 0 to 1. In starts slowly, Out ends slowly, Back swings past its
/// end, Hold stays at the start and jumps.
enum class Ease {
    Linear,
    InQuad,
    OutQuad,
    InOutQuad,
    InQuart,
    OutQuart,
    InOutQuart,
    InExpo,
    OutExpo,
    InOutExpo,
    InBack,
    OutBack,
    InOutBack,
    Hold
};
BOOST_DESCRIBE_ENUM(Ease, Linear, InQuad, OutQuad, InOutQuad, InQuart, OutQuart, InOutQuart, InExpo, OutExpo,
                    InOutExpo, InBack, OutBack, InOutBack, Hold)

float Eased(Ease ease, float time);

/// A point of a curve. The curve comes in and goes out at the given slopes; left out, it passes evenly and is
/// flat at turning points and ends. With an `ease` the way from the key before has that shape instead.
struct CurveKey {
    float time = 0, value = 0;
    std::optional<float> in = {}, out = {};
    std::optional<Ease> ease = {};

    bool operator==(const CurveKey&) const = default;
};

/// A value over time, drawn through keys. Before its first and after its last key it keeps their values.
/// Copies share the keys. As text: {"0": 0, "0.4 OutQuad": 1.2, "1": 1}, where [1.2, 0, 3] gives a key its
/// slopes, or just the name of an ease from 0 to 1.
class Curve {
public:
    Curve() : Curve(Ease::Linear) {}
    Curve(Ease ease);
    /// Keys in any order, at least one.
    Curve(std::vector<CurveKey> keys);
    Curve(std::initializer_list<CurveKey> keys) : Curve(std::vector<CurveKey>(keys)) {}

    float operator()(float time) const;

    /// In the order of time, all slopes known.
    const std::vector<CurveKey>& Keys() const { return *_keys; }
    /// The time of the last key.
    float Length() const { return _keys->back().time; }

    friend bool operator==(const Curve& a, const Curve& b) { return a.Keys() == b.Keys(); }

private:
    std::shared_ptr<const std::vector<CurveKey>> _keys;
};

/// Reads "0.4 OutQuad": the time of a key, and the way to it if it names one.
CurveKey ReadKeyTime(std::string_view text);

template <>
struct JsonForm<Curve> {
    static void Read(const JsonValue& json, Curve& value);
};

} // namespace Tallow
