/*
 * Wraps the ink of a picture in a strip of triangles. InkOf finds how high and low the ink reaches
 * at each column edge; the constructor sets posts across the width, grows them until the lines
 * between them clear the ink, and then pulls them into the picture. Reach and Mesh just read the
 * finished posts.
 */
#include "tools/art/Outline.h"

#include <algorithm>
#include <cmath>

namespace Tallow::Art {

namespace {

constexpr int PostsApart = 24;
constexpr int Blur = 3; // as far as filtering spreads the ink

struct Ink {
    int top, bottom;
};

/// For each edge between two columns; none where there is nothing near it.
std::vector<std::optional<Ink>> InkOf(const Picture& picture) {
    const int width = picture.Width(), height = picture.Height();
    std::vector<std::optional<Ink>> ink(width + 1);
    // Drawing that is still pending must reach the memory before its pixels are read directly.
    picture.Surface()->flush();
    // Rows go downwards, so the first with ink sets the top and later ones move the bottom: ink in
    // rows 10 to 20 gives 7 and 23.
    for (int y = 0; y < height; ++y) {
        const unsigned char* row = picture.Surface()->get_data() + y * picture.Surface()->get_stride();
        for (int x = 0; x < width; ++x)
            if (reinterpret_cast<const std::uint32_t*>(row)[x] != 0)
                for (int near = std::max(x - Blur, 0); near <= std::min(x + Blur, width); ++near)
                    ink[near] = {ink[near] ? ink[near]->top : y - Blur, y + Blur};
    }
    return ink;
}

} // namespace

Outline::Outline(const Picture& picture) {
    const auto ink = InkOf(picture);
    const int width = picture.Width(), height = picture.Height();
    Ink last{height / 2, height / 2};
    // A width of 50 gives posts at 0, 24, 48 and 50. A post with no ink near it takes the heights
    // of the one before.
    for (int x = 0; x < width + PostsApart; x += PostsApart) {
        last = ink[std::min(x, width)].value_or(last);
        _posts.push_back({std::min(x, width), last.top, last.bottom});
    }
    // Where the ink bulges between two posts, both grow.
    for (std::size_t i = 1; i < _posts.size(); ++i) {
        Post &left = _posts[i - 1], &right = _posts[i];
        int above = 0, below = 0;
        for (int x = left.x; x <= right.x; ++x) {
            if (!ink[x]) continue;
            const double share = double(x - left.x) / (right.x - left.x);
            // Between tops of 10 and 20 the line is at 15 half-way; ink at 12 there lifts both by
            // 3, to 7 and 17.
            above = std::max(above, int(std::ceil(std::lerp(left.top, right.top, share) - ink[x]->top)));
            below =
                std::max(below, int(std::ceil(ink[x]->bottom - std::lerp(left.bottom, right.bottom, share))));
        }
        left.top -= above, right.top -= above, left.bottom += below, right.bottom += below;
    }
    // A post that would leave the rectangle takes its neighbours along to the edge, or ink would be cut.
    const std::vector<Post> free = _posts;
    for (std::size_t i = 0; i < free.size(); ++i)
        for (std::size_t near = i ? i - 1 : 0; near < std::min(i + 2, free.size()); ++near) {
            // A post at -4 goes to 0 and takes a neighbour at 6 to 2. The overshoot is read from
            // the copy, as `_posts` changes meanwhile.
            _posts[near].top = std::max(0, _posts[near].top + std::min(0, free[i].top));
            _posts[near].bottom =
                std::min(height, _posts[near].bottom + std::max(0, free[i].bottom - height));
        }
}

std::pair<int, int> Outline::Reach(int left, int right) const {
    left = std::clamp(left, 0, _posts.back().x), right = std::clamp(right, 0, _posts.back().x);
    double top = 1e9, bottom = 0;
    for (int x = left; x <= right; ++x) {
        // The last post has none after it, so its column belongs to the gap before.
        const std::size_t i = std::min(std::size_t(x / PostsApart), _posts.size() - 2);
        const Post &from = _posts[i], &to = _posts[i + 1];
        const double share = double(x - from.x) / (to.x - from.x);
        top = std::min(top, std::lerp(from.top, to.top, share));
        bottom = std::max(bottom, std::lerp(from.bottom, to.bottom, share));
    }
    return {int(top), int(std::ceil(bottom))};
}

boost::json::object Outline::Mesh() const {
    boost::json::array vertices, triangles;
    for (const Post& post : _posts) {
        // Two triangles fill the gap to the post before: at the second post `next` is 2, which
        // gives 1,0,2 and 1,2,3.
        if (const std::size_t next = vertices.size())
            for (int corner : {-1, -2, 0, -1, 0, 1}) triangles.push_back(int(next) + corner);
        vertices.push_back({post.x, post.top});
        vertices.push_back({post.x, post.bottom});
    }
    return {{"vertices", vertices}, {"triangles", triangles}};
}

} // namespace Tallow::Art
