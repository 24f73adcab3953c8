#include "tools/art/Raster.h"

namespace Tallow::Art {

Raster Raster::Around(const std::vector<const Solid*>& solids, const glm::mat3& axes, int margin, int step) {
    if (solids.empty()) return {axes};
    glm::vec2 low(1e9f), high(-1e9f);
    for (const Solid* solid : solids)
        for (const Solid::Corner& corner : solid->corners) {
            const glm::vec2 point = axes * corner.at;
            low = glm::min(low, point), high = glm::max(high, point);
        }
    low = glm::floor((low - float(margin)) / float(step)) * float(step);
    high = glm::ceil((high + float(margin)) / float(step)) * float(step);
    return {axes, low, int(high.x - low.x), int(high.y - low.y)};
}

} // namespace Tallow::Art
