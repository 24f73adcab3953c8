#pragma once
#include "platform/graphics/DrawList.h"
#include <memory>
#include <string_view>

namespace Tallow {

class Font;

enum class HorizontalAlignment { Left, Center, Right };
enum class VerticalAlignment { Top, Middle, Bottom };
enum class TextOverflow { Overflow, Truncate, Ellipsis };

struct TextStyle {
    std::shared_ptr<Font> font;
    float size = 36;
    Color color;
    HorizontalAlignment horizontal = HorizontalAlignment::Left;
    VerticalAlignment vertical = VerticalAlignment::Top;
    TextOverflow overflow = TextOverflow::Overflow;
    bool wrap = true;
    bool richText = true;  // <b> <i> <u> <s> <color=#f80> <size=50%> <sprite=name> <br>
    bool autoSize = false; // the largest size from minSize to maxSize with which all fits
    float minSize = 18, maxSize = 72;
    float lineSpacing = 0;      // added between lines, in hundredths of the size
    float characterSpacing = 0; // added between characters, in hundredths of the size
};

/// One character as it was laid out, in the order of the text.
struct TextCharacter {
    char32_t code = 0;
    bool isVisible = false; // has four vertices
    int part = 0;           // TextMesh::parts
    int vertex = 0;         // the first of its four: lower left, upper left, upper right, lower right
    int line = 0;
    float left = 0, right = 0, baseline = 0;
    int textIndex = 0; // where it begins in the text, in bytes
};

/// A text laid out within a rectangle, ready to draw: `AddQuads` for each part, with a text material for
/// glyphs. Vertices may be changed between laying out and drawing.
class TextMesh {
public:
    struct Part {
        const Texture* texture = nullptr;
        bool isSprites = false; // drawn with the plain sprite material
        std::vector<Vertex> vertices;
    };
    struct Line {
        float left = 0, width = 0, baseline = 0;
        int firstCharacter = 0, characterCount = 0;
    };

    std::vector<Part> parts;
    std::vector<TextCharacter> characters;
    std::vector<Line> lines;
    float size = 0; // of the type, as auto-sizing chose it

    void Layout(std::string_view text, const TextStyle& style, const Rect& area);

    /// The room that the text takes when wrapped at `width` (0: not wrapped).
    static glm::vec2 Measure(std::string_view text, const TextStyle& style, float width = 0);
};

} // namespace Tallow
