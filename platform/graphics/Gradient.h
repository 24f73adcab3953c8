#pragma once
#include "platform/graphics/Color.h"

namespace Tallow {

/// A colour over a way from 0 to 1; colour and opacity have keys of their own, in ascending order.
struct Gradient {
    struct ColorKey {
        float time = 0;
        Tallow::Color color;
    };
    struct AlphaKey {
        float time = 0, alpha = 1;
    };
    std::vector<ColorKey> colors;
    std::vector<AlphaKey> alphas;

    /// White and opaque where there are no keys. The alpha of colour keys doesn't count.
    Color At(float time) const;
};
BOOST_DESCRIBE_STRUCT(Gradient::ColorKey, (), (time, color))
BOOST_DESCRIBE_STRUCT(Gradient::AlphaKey, (), (time, alpha))
BOOST_DESCRIBE_STRUCT(Gradient, (), (colors, alphas))

} // namespace Tallow
