#pragma once
#include "platform/graphics/DrawList.h"
#include "platform/graphics/Sprite.h"

namespace Tallow {

class Font;

enum class HorizontalAlignment { Left, Center, Right };
BOOST_DESCRIBE_ENUM(HorizontalAlignment, Left, Center, Right)
enum class VerticalAlignment { Top, Middle, Bottom };
BOOST_DESCRIBE_ENUM(VerticalAlignment, Top, Middle, Bottom)
/// What happens to text that doesn't fit: it is drawn all the same, cut off, or cut off with "…".
enum class TextOverflow { Overflow, Truncate, Ellipsis };
BOOST_DESCRIBE_ENUM(TextOverflow, Overflow, Truncate, Ellipsis)

struct TextStyle {
    std::shared_ptr<Font> font;
    float size = 32;
    Color color;
    HorizontalAlignment horizontal = HorizontalAlignment::Left;
    VerticalAlignment vertical = VerticalAlignment::Top;
    TextOverflow overflow = TextOverflow::Overflow;
    bool wrap = true;
    bool richText = true;  // <b> <i> <color=#f80> <size=50%> <size=40> <sprite=name> <br>
    bool autoSize = false; // the largest whole size from minSize to maxSize at which all fits
    float minSize = 18, maxSize = 72;
    float lineSpacing = 0;      // added between lines, in hundredths of the size
    float characterSpacing = 0; // added between characters, in hundredths of the size

    bool operator==(const TextStyle&) const = default;
};

/// One character as it was laid out, in the order of the text.
struct TextCharacter {
    char32_t code = 0;      // 0 for a sprite
    bool isVisible = false; // has four vertices
    bool isSprite = false;  // where they are: TextMesh::spriteVertices or TextMesh::vertices
    int vertex = 0;         // the first of them: lower left, upper left, upper right, lower right
    int line = 0;
    float left = 0, right = 0, baseline = 0;
    int textIndex = 0; // where it begins in the text, in bytes
};

/// A text laid out within a rectangle, ready to draw. Its vertices may be changed in between.
class TextMesh {
public:
    struct Line {
        float left = 0, width = 0, baseline = 0;
        int firstCharacter = 0, characterCount = 0;
    };

    void Layout(std::string_view text, const TextStyle& style, const Rect& area);
    /// The room that the text takes, wrapped at `width` unless it is 0.
    static glm::vec2 Measure(std::string_view text, const TextStyle& style, float width = 0);

    /// The paint's material is one for texts; without one the text is plain.
    void Draw(DrawList& list, const SortKey& key, Paint paint, const glm::mat4& place,
              Color32 tint = {}) const;

    std::vector<TextCharacter> characters;
    std::vector<Line> lines;
    std::vector<Vertex> vertices;
    std::vector<Vertex> spriteVertices;
    std::vector<std::shared_ptr<Texture>> spritePages; // one for each four of them
    float size = 0;                                    // of the type, as auto-sizing chose it
    glm::vec2 textSize{0};                             // of all lines together
    bool isCut = false;                                // some of the text is left out for lack of room
};

} // namespace Tallow
