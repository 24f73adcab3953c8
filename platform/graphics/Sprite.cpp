/*
 * Atlas files become sprites that share their page textures, with lookup by name and quads for
 * drawing. SpriteAtlas::Load reads the JSON, makes the pages first and then a sprite for each
 * entry, turning the file's top-left pixels into y-up rectangles and a mesh around the pivot.
 * FindSprite searches all atlases, and the JSON readers at the end use it and Load to resolve
 * names.
 */
#include "platform/graphics/Sprite.h"
#include "platform/core/AssetCache.h"
#include "platform/core/Files.h"
#include "platform/core/QLog/LogManager.h"
#include "platform/core/Vectors.h"
#include "platform/graphics/textures/AtlasPage.h"

namespace Tallow {
namespace {

constexpr float BackdropWidth = 1920; // as wide as the screen

// An atlas as it stands in its file.
struct PageEntry {
    std::string file;
    std::array<int, 2> size{};
    bool coarse = false;
};
BOOST_DESCRIBE_STRUCT(PageEntry, (), (file, size, coarse))

struct SpriteEntry {
    std::string name;
    int page = 0;
    glm::vec4 rect{};
    glm::vec2 pivot{0.5f};
    glm::vec4 border{};
    float pixelsPerUnit = 1;
    std::vector<glm::vec2> vertices;
    std::vector<uint16_t> triangles;
};
BOOST_DESCRIBE_STRUCT(SpriteEntry, (), (name, page, rect, pivot, border, pixelsPerUnit, vertices, triangles))

struct AtlasFile {
    std::vector<PageEntry> pages;
    std::vector<SpriteEntry> sprites;
};
BOOST_DESCRIBE_STRUCT(AtlasFile, (), (pages, sprites))

void BuildMesh(Sprite& sprite, SpriteEntry entry) {
    const glm::vec2 size = sprite.rect.Size();
    if (entry.vertices.empty()) {
        // Still in the file's pixels, y down: lower left, upper left, upper right, lower right,
        // which the two triangles rely on.
        entry.vertices = {{0, size.y}, {0, 0}, {size.x, 0}, size};
        entry.triangles = {0, 1, 2, 0, 2, 3};
    }
    const Rect uv = sprite.Uv();
    for (const glm::vec2& pixel : entry.vertices) {
        // Turns y up, as a fraction of the rectangle. For a sprite of 100 by 50 with its pivot in
        // the middle and one pixel per unit, pixel (0, 50) gives (0, 0), which lies at (-50, -25)
        // and takes the lower left of the uv.
        const glm::vec2 fraction(pixel.x / size.x, 1 - pixel.y / size.y);
        sprite.mesh.vertices.push_back(
            {{(fraction - sprite.pivot) * sprite.Size(), 0}, uv.Min() + fraction * uv.Size()});
    }
    sprite.mesh.name = sprite.name;
    sprite.mesh.triangles = std::move(entry.triangles);
}

std::shared_ptr<const Sprite> MakeSprite(const SpriteEntry& entry, std::shared_ptr<Texture> page) {
    auto sprite = std::make_shared<Sprite>();
    sprite->name = ToLower(entry.name);
    // Measured from the bottom of the page instead: y 100 and height 50 on a page 2048 high give
    // 2048 - 100 - 50 = 1898.
    sprite->rect = {entry.rect.x, page->Height() - entry.rect.y - entry.rect.w, entry.rect.z, entry.rect.w};
    sprite->pivot = entry.pivot;
    // From left, top, right, bottom to left, bottom, right, top.
    sprite->border = {entry.border.x, entry.border.w, entry.border.z, entry.border.y};
    sprite->pixelsPerUnit = entry.pixelsPerUnit;
    sprite->texture = std::move(page);
    // Has to come last, since the mesh is computed from the rectangle, pivot, scale and texture
    // set above.
    BuildMesh(*sprite, entry);
    return sprite;
}

} // namespace

Rect Sprite::Uv() const {
    const glm::vec2 page = texture->Size();
    return {rect.x / page.x, rect.y / page.y, rect.width / page.x, rect.height / page.y};
}

void Sprite::AppendSimple(std::vector<Vertex>& quads, const Rect& area) const {
    AppendQuad(quads, area, Uv());
}

void Sprite::AppendSliced(std::vector<Vertex>& quads, const Rect& area, float unitsPerPixel,
                          bool fillsCenter) const {
    const glm::vec2 low(border.x, border.y), high(border.z, border.w);
    const glm::vec2 wanted = (low + high) * unitsPerPixel;
    // The length of a border pixel, for each axis by itself. Borders of 20 and 20 at 1 unit per
    // pixel want 40; in an area 30 wide they get 30 / 40 = 0.75, so 15 each. The tiny minimum
    // avoids dividing by zero when there is no border.
    const glm::vec2 shrink =
        glm::min(glm::vec2(1), area.Size() / glm::max(wanted, glm::vec2(1e-6f))) * unitsPerPixel;
    const Rect uv = Uv();
    const glm::vec2 perPixel = uv.Size() / rect.Size();
    const glm::vec2 places[] = {area.Min(), area.Min() + low * shrink, area.Max() - high * shrink,
                                area.Max()};
    // The borders' texture coordinates don't shrink, so a squeezed border still shows all of its
    // picture.
    const glm::vec2 uvs[] = {uv.Min(), uv.Min() + low * perPixel, uv.Max() - high * perPixel, uv.Max()};
    for (int x = 0; x < 3; ++x)
        for (int y = 0; y < 3; ++y) {
            const glm::vec2 min(places[x].x, places[y].y), max(places[x + 1].x, places[y + 1].y);
            // Cells without extent are left out: those of a missing border, or the middle when the
            // borders take up all the room.
            if (min.x >= max.x || min.y >= max.y || (x == 1 && y == 1 && !fillsCenter)) continue;
            AppendQuad(quads, Rect::Between(min, max),
                       Rect::Between({uvs[x].x, uvs[y].y}, {uvs[x + 1].x, uvs[y + 1].y}));
        }
}

std::shared_ptr<SpriteAtlas> SpriteAtlas::Load(std::string_view name) {
    static AssetCache<SpriteAtlas>& cache = *new AssetCache<SpriteAtlas>;
    return cache.Get(name, [&] {
        auto atlas = std::make_shared<SpriteAtlas>();
        atlas->_name = name;
        const auto file = FromJson<AtlasFile>(Files::ReadAsset("atlases/" + atlas->_name + ".json"));
        for (const PageEntry& page : file.pages) {
            const bool isBackdrop = std::ranges::any_of(file.sprites, [&](const SpriteEntry& sprite) {
                // The page isn't added yet, so the count so far is its index. One sprite of that
                // width makes the whole page a backdrop.
                return sprite.page == int(atlas->_pages.size()) && sprite.rect.z >= BackdropWidth;
            });
            atlas->_pages.push_back(std::make_shared<AtlasPage>("atlases/" + page.file,
                                                                glm::ivec2(page.size[0], page.size[1]),
                                                                AtlasPage::Kind{page.coarse, isBackdrop}));
        }
        for (const SpriteEntry& entry : file.sprites) {
            // An index without a page throws, and the atlas isn't loaded.
            auto sprite = MakeSprite(entry, atlas->_pages.at(entry.page));
            // Names are lower-cased by now; of two equal ones the first stays.
            atlas->_sprites.emplace(sprite->name, std::move(sprite));
        }
        return atlas;
    });
}

void SpriteAtlas::KeepLoaded() const {
    for (const auto& page : _pages) page->KeepLoaded();
}

const std::vector<std::shared_ptr<SpriteAtlas>>& SpriteAtlas::All() {
    static const auto& atlases = *new auto([] {
        // A set, so a name found in several folders is loaded once, and the atlases are in
        // alphabetical order.
        std::set<std::string> names;
        for (const auto& folder : Files::AssetFolders()) {
            if (!std::filesystem::is_directory(folder / "atlases")) continue;
            for (const auto& file : std::filesystem::directory_iterator(folder / "atlases"))
                if (file.path().extension() == ".json") names.insert(file.path().stem());
        }
        std::vector<std::shared_ptr<SpriteAtlas>> list;
        for (const std::string& name : names) list.push_back(Load(name));
        return list;
    }());
    return atlases;
}

std::shared_ptr<const Sprite> SpriteAtlas::Find(std::string_view name) const {
    const auto found = _sprites.find(ToLower(name));
    return found == _sprites.end() ? nullptr : found->second;
}

std::shared_ptr<const Sprite> FindSprite(std::string_view name) {
    // If several atlases have the name, the first in the order of All wins.
    for (const auto& atlas : SpriteAtlas::All())
        if (auto sprite = atlas->Find(name)) return sprite;
    QLog::LoggerOf<"Graphics">().Warn("Sprite not found " + std::string(name));
    return nullptr;
}

void JsonForm<std::shared_ptr<const Sprite>>::Read(const JsonValue& json,
                                                   std::shared_ptr<const Sprite>& value) {
    std::string name;
    ReadJson(json, name);
    // An empty name means no sprite on purpose, without a search or warning. An unknown one also
    // gives none, but throws when JSON is read strictly.
    value = name.empty() ? nullptr : FindSprite(name);
    if (!value && !name.empty() && StrictJson::IsOn()) throw JsonError("There is no sprite " + name);
}

void JsonForm<std::shared_ptr<SpriteAtlas>>::Read(const JsonValue& json,
                                                  std::shared_ptr<SpriteAtlas>& value) {
    std::string name;
    ReadJson(json, name);
    value = SpriteAtlas::Load(name);
}

} // namespace Tallow
