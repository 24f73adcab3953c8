#include "tools/art/Atlas.h"

#include <algorithm>
#include <cmath>
#include <fstream>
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
    pattern->set_extend(Cairo::EXTEND_PAD);
    pattern->set_filter(Cairo::FILTER_NEAREST);
    context->translate(x, y);
    context->rectangle(-Padding, -Padding, picture.Width() + 2 * Padding, picture.Height() + 2 * Padding);
    context->set_source(pattern);
    context->fill();
}

} // namespace

void Atlas::Add(const std::string& name, Picture picture, const json::object& about) {
    if (picture.Width() > MaxSide || picture.Height() > MaxSide)
        throw std::runtime_error("a sprite is at most " + std::to_string(MaxSide) + " pixels wide and high");
    _sprites.push_back({name, std::move(picture), about});
}

void Atlas::AddName(const std::string& name, const std::string& sprite) {
    _otherNames.emplace_back(name, sprite);
}

const Picture& Atlas::Find(const std::string& name) const {
    for (const Sprite& sprite : _sprites)
        if (sprite.name == name) return sprite.picture;
    throw std::runtime_error("there is no sprite " + name);
}

/// Fills pages row by row, tall sprites first; returns the pages' sizes.
std::vector<std::pair<int, int>> Atlas::Pack() {
    std::vector<Sprite*> byHeight;
    double area = 0;
    int widest = 0;
    std::vector<std::pair<int, int>> pages;
    for (Sprite& sprite : _sprites) {
        if (sprite.about.contains("alone")) {
            sprite.page = int(pages.size()), sprite.x = sprite.y = Padding;
            pages.emplace_back(sprite.picture.Width() + 2 * Padding, sprite.picture.Height() + 2 * Padding);
            continue;
        }
        byHeight.push_back(&sprite);
        area += double(sprite.picture.Width() + 2 * Padding) * (sprite.picture.Height() + 2 * Padding);
        widest = std::max(widest, sprite.picture.Width() + 2 * Padding);
    }
    std::stable_sort(byHeight.begin(), byHeight.end(),
                     [](auto* a, auto* b) { return a->picture.Height() > b->picture.Height(); });

    int side = std::min(MaxSide + 2 * Padding, std::max(widest, int(std::sqrt(area * 1.08))));
    if (!byHeight.empty()) pages.emplace_back();
    int x = 0, y = 0, rowHeight = 0;
    for (Sprite* sprite : byHeight) {
        int width = sprite->picture.Width() + 2 * Padding, height = sprite->picture.Height() + 2 * Padding;
        if (x + width > side) x = 0, y += rowHeight, rowHeight = 0;
        if (y + height > MaxSide + 2 * Padding) pages.emplace_back(), x = y = rowHeight = 0;
        sprite->page = int(pages.size()) - 1, sprite->x = x + Padding, sprite->y = y + Padding;
        x += width;
        rowHeight = std::max(rowHeight, height);
        pages.back() = {std::max(pages.back().first, x), std::max(pages.back().second, y + height)};
    }
    return pages;
}

void Atlas::Save(const std::filesystem::path& folder, const std::string& name) {
    std::vector<Picture> pages;
    for (auto [width, height] : Pack()) pages.emplace_back(width, height);

    json::object entries; // by name
    for (Sprite& sprite : _sprites) {
        LayWithPadding(pages[sprite.page], sprite.picture, sprite.x, sprite.y);
        json::object entry = {{"name", sprite.name},
                              {"page", sprite.page},
                              {"rect", {sprite.x, sprite.y, sprite.picture.Width(), sprite.picture.Height()}},
                              {"pixelsPerUnit", 1}};
        for (const char* key : {"pivot", "border", "pixelsPerUnit"})
            if (const json::value* value = sprite.about.if_contains(key)) entry[key] = *value;
        entries.emplace(sprite.name, std::move(entry));
    }
    for (const auto& [name, sprite] : _otherNames) {
        json::value entry = entries.at(sprite);
        entry.as_object()["name"] = name;
        entries.emplace(name, std::move(entry));
    }
    json::array sprites, files;
    for (auto& entry : entries) sprites.push_back(std::move(entry.value()));
    for (std::size_t i = 0; i < pages.size(); ++i) {
        std::string file = name + "_" + std::to_string(i) + ".png";
        pages[i].Save(folder / file);
        files.push_back({{"file", file}, {"size", {pages[i].Width(), pages[i].Height()}}});
    }
    std::ofstream(folder / (name + ".json")) << json::object{{"pages", files}, {"sprites", sprites}} << '\n';
}

} // namespace Tallow::Art
