/*
 * Blends colour and opacity separately between the keys around a time, holding the end values
 * outside them.
 */
#include "platform/graphics/Gradient.h"

namespace Tallow {
namespace {

template <class Key, class Value>
Value Between(const std::vector<Key>& keys, float time, Value Key::* value, Value otherwise) {
    if (keys.empty()) return otherwise;
    for (size_t i = 0; i < keys.size(); ++i) {
        if (time >= keys[i].time) continue;
        if (i == 0) return keys[0].*value;
        // The key before is at or before `time` and this one after it, so the divisor is never
        // zero; 0.3 between 0.2 and 0.6 gives 0.25.
        const float way = (time - keys[i - 1].time) / (keys[i].time - keys[i - 1].time);
        return keys[i - 1].*value * (1 - way) + keys[i].*value * way;
    }
    return keys.back().*value;
}

} // namespace

Color Gradient::At(float time) const {
    return Between(colors, time, &ColorKey::color, Color::White)
        .WithAlpha(Between(alphas, time, &AlphaKey::alpha, 1.f));
}

} // namespace Tallow
