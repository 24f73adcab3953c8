/*
 * Gathers sprites, finds each a place on pages at most 2048 pixels a side plus padding, and writes
 * the pages as PNG files with a JSON table. Add and AddName only collect; Save does the rest and
 * starts with Pack, which groups the sprites and hands each group to Lay (rectangles) or Nest
 * (outlines). Both write page, x and y straight into the sprites through pointers into _sprites,
 * so that list must not change while packing runs. Save then paints from those fields, and page
 * numbers index the list of sizes that Pack returned.
 */
#include "tools/art/Atlas.h"

#include "tools/art/Outline.h"
#include "tools/recipes/Recipe.h"

#include <algorithm>
#include <bitset>
#include <cmath>
#include <limits>
#include <map>
#include <set>
#include <stdexcept>

namespace Tallow::Art {

namespace json = boost::json;

namespace {

constexpr int MaxSide = 2048;
constexpr int Padding = 2; // the sprite's own border pixels again, so that filtering never sees a neighbour

/// Lays the picture with its border pixels repeated outwards.
void LayWithPadding(Picture& page, const Picture& picture, int x, int y) {
    auto context = Cairo::Context::create(page.Surface());
    auto pattern = Cairo::SurfacePattern::create(picture.Surface());
    // Beyond its edges the pattern repeats its outermost pixels, so a fill two pixels larger on
    // each side makes the padding by itself.
    pattern->set_extend(Cairo::EXTEND_PAD);
    pattern->set_filter(Cairo::FILTER_NEAREST);
    context->translate(x, y);
    context->rectangle(-Padding, -Padding, picture.Width() + 2 * Padding, picture.Height() + 2 * Padding);
    context->set_source(pattern);
    context->fill();
}

// Gives the leftmost of the highest places, as x and y, for something `width` columns wide. With
// filled 5, 5, 0, 0, 0, 3 and width 2 that is (2, 0). A column as full as the one before it is
// skipped: starting there can't be higher than starting one to the left. The width must not exceed
// the number of columns, or y stays at the largest int.
std::pair<int, int> HighestRoom(const std::vector<int>& filled, int width) {
    std::pair<int, int> best{0, std::numeric_limits<int>::max()};
    for (int x = 0; x + width <= int(filled.size()); ++x)
        if (x == 0 || filled[x] != filled[x - 1])
            if (int y = *std::max_element(&filled[x], &filled[x] + width); y < best.second) best = {x, y};
    return best;
}

constexpr int Cell = 4; // pixels: as many as one of a page's smallest copy covers
// 513 cells are 2052 pixels, just enough for the largest sprite with its padding on both sides.
constexpr int MaxCells = MaxSide / Cell + 1;

/// The cells that a sprite takes, with its padding: those of each column, from the top down.
struct Footprint {
    // Rounds up to whole cells: a picture 10 pixels high takes (10 + 4 + 3) / 4 = 4 of them.
    explicit Footprint(const Picture& picture) : height((picture.Height() + 2 * Padding + Cell - 1) / Cell) {
        const Outline outline(picture);
        for (int x = -Padding; x < picture.Width() + Padding; x += Cell) {
            // Looks a padding's width further to both sides, so that the outline keeps its
            // distance sideways too.
            const auto [top, bottom] = outline.Reach(x - Padding, x + Cell + Padding);
            // Rows count from the top of the padding. The shift down by it and the room kept above
            // the outline cancel out, so top stays as it is, while bottom gets both. A reach of 10
            // to 21 takes cells 2 up to, but not including, 7.
            columns.emplace_back(top / Cell, (bottom + 2 * Padding + Cell - 1) / Cell);
            area += columns.back().second - columns.back().first;
        }
    }
    std::vector<std::pair<int, int>> columns;
    int height, area = 0;
};

/// A page that knows which of its cells are taken.
class Floor {
public:
    explicit Floor(int width) : _columns(width) {}

    /// Takes the highest place where it fits, if there is one.
    std::optional<std::pair<int, int>> Take(const Footprint& sprite) {
        std::vector<Column> shape;
        // Sets the bits from top to bottom - 1: for 2 and 7, shifting right by 508 leaves five
        // ones, and shifting left by 2 puts them on rows 2 to 6.
        for (auto [top, bottom] : sprite.columns)
            shape.push_back(~Column() >> (MaxCells - bottom + top) << top);
        // Rows go outside and columns inside, so the first fit is the highest and, in that row,
        // the leftmost. The shape moves down one bit a round, in step with y.
        for (int y = 0; y + sprite.height <= MaxCells; ++y) {
            for (std::size_t x = 0; x + shape.size() <= _columns.size(); ++x)
                if (Fits(shape, x)) {
                    for (std::size_t i = 0; i < shape.size(); ++i) _columns[x + i] |= shape[i];
                    return std::pair(int(x), y);
                }
            for (Column& column : shape) column <<= 1;
        }
        return std::nullopt;
    }

private:
    using Column = std::bitset<MaxCells>;
    // Take keeps x + shape.size() within the floor; there is no check here.
    bool Fits(const std::vector<Column>& shape, std::size_t x) const {
        for (std::size_t i = 0; i < shape.size(); ++i)
            if ((_columns[x + i] & shape[i]).any()) return false;
        return true;
    }
    std::vector<Column> _columns;
};

} // namespace

// Growing the list may move the sprites, so a reference from Find lasts only until the next Add.
void Atlas::Add(const std::string& name, Picture picture, const json::object& about) {
    if (picture.Width() > MaxSide || picture.Height() > MaxSide)
        throw std::runtime_error("a sprite is at most " + std::to_string(MaxSide) + " pixels wide and high");
    _sprites.push_back({name, std::move(picture), about});
}

// Whether the sprite exists is checked in Save, so a name may come before its sprite.
void Atlas::AddName(const std::string& name, const std::string& sprite) {
    _otherNames.emplace_back(name, sprite);
}

const Picture& Atlas::Find(const std::string& name) const {
    for (const Sprite& sprite : _sprites)
        if (sprite.name == name) return sprite.picture;
    throw std::runtime_error("there is no sprite " + name);
}

/// Lays sprites in their order, each as high up as there is room, on as many more pages as they need.
Atlas::PageSizes Atlas::Lay(const std::vector<Sprite*>& sprites, int side, PageSizes pages) {
    std::vector<int> filled(side); // how far down, in each column
    // A fresh page even if the last one has room, so that groups don't mix.
    pages.emplace_back();
    for (Sprite* sprite : sprites) {
        const int width = sprite->picture.Width() + 2 * Padding,
                  height = sprite->picture.Height() + 2 * Padding;
        auto [x, y] = HighestRoom(filled, width);
        // The limit includes the padding, so even the tallest sprite that Add accepts fits at the
        // top of an empty page.
        if (y + height > MaxSide + 2 * Padding) pages.emplace_back(), filled.assign(side, 0), x = y = 0;
        // The place kept is that of the picture itself, inside its padding.
        sprite->page = int(pages.size()) - 1, sprite->x = x + Padding, sprite->y = y + Padding;
        // Raises all columns below the sprite to its lower edge; a gap above it is not used again.
        std::fill_n(filled.begin() + x, width, y + height);
        pages.back() = {std::max(pages.back().first, x + width), std::max(pages.back().second, y + height)};
    }
    return pages;
}

/// Lays sprites by their outlines, the largest first, on pages that are about square.
Atlas::PageSizes Atlas::Nest(std::vector<Sprite*> sprites, PageSizes pages) {
    std::vector<std::pair<Sprite*, Footprint>> left;
    int area = 0, widest = 0;
    for (Sprite* sprite : sprites) {
        // The reference holds only until the next emplace_back, so it is used within this round.
        const Footprint& print = left.emplace_back(sprite, sprite->picture).second;
        area += print.area, widest = std::max(widest, int(print.columns.size()));
    }
    std::ranges::stable_sort(left, std::greater(), [](const auto& one) { return one.second.area; });
    // Each round fills one page and leaves the rest waiting. It ends because the first sprite left
    // finds room on an empty floor, which is at least as wide as the widest.
    while (!left.empty()) {
        // In cells: an area of 10000 gives 100 columns. Only the width is set; the height may grow
        // to MaxCells.
        Floor floor(std::clamp(int(std::sqrt(area)), widest, MaxCells));
        auto& [width, height] = pages.emplace_back();
        std::vector<std::pair<Sprite*, Footprint>> waiting;
        for (auto& [sprite, print] : left) {
            const auto place = floor.Take(print);
            if (!place) {
                waiting.emplace_back(sprite, print);
                continue;
            }
            const auto [x, y] = *place;
            sprite->page = int(pages.size()) - 1, sprite->x = x * Cell + Padding,
            sprite->y = y * Cell + Padding;
            width = std::max(width, (x + int(print.columns.size())) * Cell);
            height = std::max(height, (y + print.height) * Cell);
        }
        left = std::move(waiting);
    }
    return pages;
}

/// The width of page that needs the fewest pages, and then the fewest pixels.
int Atlas::BestSide(const std::vector<Sprite*>& sprites) {
    int widest = 0;
    for (const Sprite* sprite : sprites) widest = std::max(widest, sprite->picture.Width());
    std::vector<int> sides;
    // Starts at the widest sprite, so that HighestRoom finds a place for each.
    for (int side = widest; side <= MaxSide; side += 48) sides.push_back(side + 2 * Padding);
    // Every trial calls Lay, which overwrites the sprites' places; they count only after Pack has
    // called Lay once more with the chosen side. Pairs compare by pages first, then by pixels, and
    // a tie goes to the narrowest.
    return std::ranges::min(sides, {}, [&](int side) {
        std::pair cost(0, 0);
        for (auto [width, height] : Lay(sprites, side, {})) ++cost.first, cost.second += width * height;
        return cost;
    });
}

Atlas::PageSizes Atlas::Pack() {
    std::map<std::string, std::vector<Sprite*>> groups;
    for (Sprite& sprite : _sprites) {
        const json::value* page = sprite.about.if_contains("page");
        // `alone` wins over `page`, and sprites with neither share the group with the empty name.
        groups[sprite.about.contains("alone") ? "alone " + sprite.name
               : page                         ? page->as_string().c_str()
                                              : ""]
            .push_back(&sprite);
    }
    PageSizes pages;
    for (auto& [name, sprites] : groups) {
        // Tallest first wastes less room in Lay; equal heights keep the order in which they were
        // added.
        std::ranges::stable_sort(sprites, std::greater(),
                                 [](auto* sprite) { return sprite->picture.Height(); });
        const bool areTight =
            std::ranges::all_of(sprites, [](auto* one) { return one->about.contains("tight"); });
        // The pages so far go in and come back with the group's own behind them, which keeps page
        // numbers valid across groups.
        pages = areTight ? Nest(sprites, pages) : Lay(sprites, BestSide(sprites), pages);
    }
    return pages;
}

void Atlas::Save(const std::filesystem::path& folder, const std::string& name) {
    std::vector<Picture> pages;
    for (auto [width, height] : Pack()) pages.emplace_back(width, height);

    json::object entries; // by name
    std::set<std::size_t> coarsePages;
    for (Sprite& sprite : _sprites) {
        LayWithPadding(pages[sprite.page], sprite.picture, sprite.x, sprite.y);
        json::object entry = {{"name", sprite.name},
                              {"page", sprite.page},
                              {"rect", {sprite.x, sprite.y, sprite.picture.Width(), sprite.picture.Height()}},
                              {"pixelsPerUnit", 1}};
        for (const char* key : {"pivot", "border", "pixelsPerUnit"})
            if (const json::value* value = sprite.about.if_contains(key)) entry[key] = *value;
        if (sprite.about.contains("tight"))
            for (const auto& [key, value] : Outline(sprite.picture).Mesh()) entry[key] = value;
        // One coarse sprite makes its whole page coarse.
        if (sprite.about.contains("coarse")) coarsePages.insert(sprite.page);
        entries.emplace(sprite.name, std::move(entry));
    }
    for (const auto& [name, sprite] : _otherNames) {
        const json::value* found = entries.if_contains(sprite);
        if (!found) throw std::runtime_error(name + ": there is no sprite " + sprite);
        // A copy, since adding to entries may move what `found` points to.
        json::value entry = *found;
        entry.as_object()["name"] = name;
        entries.emplace(name, std::move(entry));
    }
    json::array sprites, files;
    for (auto& entry : entries) sprites.push_back(std::move(entry.value()));
    for (std::size_t i = 0; i < pages.size(); ++i) {
        std::string file = name + "_" + std::to_string(i) + ".png";
        pages[i].Save(folder / file);
        files.push_back({{"file", file},
                         {"size", {pages[i].Width(), pages[i].Height()}},
                         {"coarse", coarsePages.contains(i)}});
    }
    WriteFile(folder / (name + ".json"),
              json::serialize(json::object{{"pages", files}, {"sprites", sprites}}) + "\n");
}

} // namespace Tallow::Art
