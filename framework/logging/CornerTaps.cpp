/*
 * Turns each tap into a corner's number and compares the last four with the code.
 */
#include "framework/logging/CornerTaps.h"

namespace Tallow {

bool CornerTaps::AddTap(glm::vec2 point, glm::vec2 screen) {
    constexpr float cornerSize = 0.2f; // of the screen's width and height
    static const std::vector<int> code{4, 1, 3, 2};

    glm::vec2 place = point / screen;
    bool isLeft = place.x <= cornerSize, isRight = place.x >= 1 - cornerSize;
    bool isLower = place.y <= cornerSize, isUpper = place.y >= 1 - cornerSize;
    if (!(isLeft || isRight) || !(isLower || isUpper)) {
        _tapOrder.clear();
        return false;
    }
    // Only the oldest tap goes, so a wrong corner needs no restart: 1, 4, 1, 3, 2 still ends in
    // the code.
    if (_tapOrder.size() == code.size()) _tapOrder.erase(_tapOrder.begin());
    _tapOrder.push_back(isUpper ? (isLeft ? 1 : 2) : (isLeft ? 3 : 4));
    return _tapOrder == code;
}

} // namespace Tallow
