#pragma once
#include <glm/vec2.hpp>
#include <vector>

namespace Tallow {

/// Watches for the secret: taps into the corners of the screen, lower right, upper left, lower left, upper
/// right. A tap outside of the corners begins anew.
class CornerTaps {
public:
    /// A point in pixels from the lower left of a screen of that size; true when the code is complete.
    bool AddTap(glm::vec2 point, glm::vec2 screen);

private:
    std::vector<int> _tapOrder;
};

} // namespace Tallow
