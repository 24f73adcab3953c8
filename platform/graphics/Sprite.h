#pragma once
#include "platform/core/Json.h"
#include "platform/graphics/Mesh.h"

namespace Tallow {

class AtlasPage;

/// A picture in an atlas. Lengths are in units unless they say pixels.
struct Sprite {
    std::string name;
    std::shared_ptr<Texture> texture;
    Rect rect;             // pixels in the texture, y up
    glm::vec2 pivot{0.5f}; // fraction of the rectangle
    glm::vec4 border{};    // pixels that keep their size when stretched: left, bottom, right, top
    float pixelsPerUnit = 1;
    Mesh mesh; // its outline around the pivot: two triangles unless the atlas gives a tighter one

    glm::vec2 Size() const { return rect.Size() / pixelsPerUnit; }
    /// Where it lies when its pivot is at the origin.
    Rect Bounds() const { return {-pivot.x * Size().x, -pivot.y * Size().y, Size().x, Size().y}; }
    /// The texture coordinates of its rectangle.
    Rect Uv() const;

    /// One quad that fills the area.
    void AppendSimple(std::vector<Vertex>& quads, const Rect& area) const;
    /// Quads that fill the area: corners keep their size, edges and middle stretch. A pixel of the border is
    /// `unitsPerPixel` long; borders shrink together when the area is too small for them.
    void AppendSliced(std::vector<Vertex>& quads, const Rect& area, float unitsPerPixel,
                      bool fillsCenter = true) const;
};

/// The sprites of some texture pages, by name. Names are lower-cased.
///
/// An atlas NAME is `atlases/NAME.json` with its pages beside it:
///   { "pages": [ { "file": "ui_0.png", "size": [2048, 2048] } ],
///     "sprites": [ { "name": "panel", "page": 0, "rect": [x, y, width, height], "pivot": [0.5, 0.5],
///                    "border": [left, top, right, bottom], "pixelsPerUnit": 1,
///                    "vertices": [[x, y], ...], "triangles": [0, 1, 2, ...] } ] }
/// All in pixels from the top left, as picture editors count; the pivot is a fraction from the lower left.
/// All but name and rect may be left out. `vertices` (in pixels of the rectangle) trace a tighter outline.
class SpriteAtlas {
public:
    using Table = std::map<std::string, std::shared_ptr<const Sprite>, std::less<>>;

    /// The atlas of that name, shared while anyone holds it.
    static std::shared_ptr<SpriteAtlas> Load(std::string_view name);
    /// All atlases of the game; loaded at the first call and kept.
    static const std::vector<std::shared_ptr<SpriteAtlas>>& All();

    const std::string& Name() const { return _name; }
    const Table& Sprites() const { return _sprites; }
    /// The sprite of the lower-cased name, or none.
    std::shared_ptr<const Sprite> Find(std::string_view name) const;
    /// From the next change of scenes on its pictures are always loaded, for what comes without notice.
    void KeepLoaded() const;

private:
    std::string _name;
    std::vector<std::shared_ptr<AtlasPage>> _pages;
    Table _sprites;
};

/// The sprite of the lower-cased name in any atlas of the game; a missing one gives a warning and none.
std::shared_ptr<const Sprite> FindSprite(std::string_view name);

/// Templates write sprites and atlases by name.
template <>
struct JsonForm<std::shared_ptr<const Sprite>> {
    static void Read(const JsonValue& json, std::shared_ptr<const Sprite>& value);
};
template <>
struct JsonForm<std::shared_ptr<SpriteAtlas>> {
    static void Read(const JsonValue& json, std::shared_ptr<SpriteAtlas>& value);
};

} // namespace Tallow
