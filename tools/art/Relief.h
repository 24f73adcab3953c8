#pragma once

#include "tools/art/Picture.h"

#include <vector>

namespace Tallow::Art {

/// How a flat outline is blown up into a body.
struct Volume {
    double depth = 1; // 1 makes a ball of a disc, less a cushion
    double edge = 0;  // pixels from the outline after which it is flat; 0 rounds it all over
    double gloss = 0; // from matt to wet
};

/// A picture's outline as a rounded body in the one light of all our art, which comes from the upper left.
/// What is flat keeps its colour.
class Relief {
public:
    Relief(const Picture& outline, const Volume& volume);

    Colour Lit(const Colour& colour, int x, int y) const;

private:
    /// The square of the height; the grid is a pixel wider on every side, where it stays 0.
    float& Swell(int x, int y) { return _swell[std::size_t(y + 1) * _stride + x + 1]; }
    float Swell(int x, int y) const { return _swell[std::size_t(y + 1) * _stride + x + 1]; }

    Volume _volume;
    int _stride;
    std::vector<float> _swell;
};

} // namespace Tallow::Art
