#pragma once

#include "tools/art/Model.h"
#include "tools/art/Picture.h"

#include <optional>

namespace Tallow::Art {

/// A picture with its place on the map.
struct Cutout {
    Picture picture;
    glm::vec2 corner; // the lower left one
    float pixelsPerUnit;

    glm::vec2 Size() const { return glm::vec2(picture.Width(), picture.Height()) / pixelsPerUnit; }
};

/// A model in the town's view and light. Its pieces, laid over each other by their feet, show the whole
/// rightly even where they reach through each other; each keeps what only later ones cover.
struct Portrait {
    explicit Portrait(const Model& model);

    /// All but the night's light, no larger than so many pixels.
    Cutout Whole(float largest) const;

    std::vector<std::optional<Cutout>> pieces; // as in the model; none for what can't be seen
    std::vector<std::size_t> backToFront;
    std::optional<Cutout> shadow; // on the ground
    std::optional<Cutout> night;  // the light of all that glows
};

} // namespace Tallow::Art
