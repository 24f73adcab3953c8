#pragma once

#include "tools/art/Picture.h"

#include <boost/json.hpp>

#include <vector>

namespace Tallow::Art {

/// A band from the left of a picture to its right that holds all its ink. Drawn as this band, the picture
/// leaves the rest of its rectangle to others.
class Outline {
public:
    explicit Outline(const Picture& picture);

    /// The highest and the lowest point of the band between two columns.
    std::pair<int, int> Reach(int left, int right) const;
    /// As an atlas tells it: `vertices` and `triangles`.
    boost::json::object Mesh() const;

private:
    struct Post {
        int x, top, bottom;
    };
    std::vector<Post> _posts;
};

} // namespace Tallow::Art
