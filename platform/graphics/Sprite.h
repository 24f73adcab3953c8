#pragma once
#include "platform/graphics/DrawList.h"
#include <map>
#include <memory>
#include <string>

namespace Tallow {

/// A picture in an atlas. Lengths are in units unless they say pixels.
struct Sprite {
    std::string name;
    std::shared_ptr<Texture> texture;
    Rect rect;             // pixels in the texture, y up
    glm::vec2 pivot{0.5f}; // fraction of the rectangle
    glm::vec4 border{};    // pixels that keep their size when stretched: left, bottom, right, top
    float pixelsPerUnit = 100;

    // The outline, around the pivot. Two triangles unless the atlas gives a tighter one.
    std::vector<glm::vec2> vertices;
    std::vector<uint16_t> triangles;
    std::vector<glm::vec2> uv;

    glm::vec2 Size() const { return rect.Size() / pixelsPerUnit; }
    bool HasBorder() const { return border != glm::vec4(0); }

    /// Quads that fill `area` with the picture: corners keep their size, edges and middle stretch.
    /// `unitsPerPixel` scales the borders; they shrink together when the area is too small for them.
    void AppendSliced(std::vector<Vertex>& quads, const Rect& area, float unitsPerPixel,
                      bool fillCenter = true) const;
    /// One quad that fills `area`.
    void AppendSimple(std::vector<Vertex>& quads, const Rect& area) const;
};

/// The sprites of some texture pages, by name. Names are lower-cased.
///
/// An atlas NAME is `atlases/NAME.json` with its pages beside it:
///   { "pages": [ { "file": "ui_0.png", "size": [2048, 2048] } ],
///     "sprites": [ { "name": "panel", "page": 0, "rect": [x, y, width, height], "pivot": [0.5, 0.5],
///                    "border": [left, top, right, bottom], "pixelsPerUnit": 100,
///                    "vertices": [[x, y], ...], "triangles": [0, 1, 2, ...] } ] }
/// All in pixels from the top left, as picture editors count; the pivot is a fraction from the lower left.
/// All but name and rect may be left out. `vertices` (in pixels of the rectangle) trace a tighter outline.
class SpriteAtlas {
public:
    /// The atlas of that name; loaded once and shared while anyone holds it.
    static std::shared_ptr<SpriteAtlas> Load(std::string_view name);

    const std::string& Name() const { return _name; }
    const std::map<std::string, std::shared_ptr<const Sprite>, std::less<>>& Sprites() const {
        return _sprites;
    }
    /// The sprite of the lower-cased name, or none.
    std::shared_ptr<const Sprite> Find(std::string_view name) const;

private:
    std::string _name;
    std::map<std::string, std::shared_ptr<const Sprite>, std::less<>> _sprites;
};

/// The sprite of the lower-cased name in any atlas of the game; a missing one gives a warning and none.
std::shared_ptr<const Sprite> FindSprite(std::string_view name);

} // namespace Tallow
