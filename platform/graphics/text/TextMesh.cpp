/*
 * Lays out a text with tags as lines of quads and adds them to a draw list. RichText turns bytes
 * and tags into letters, Paragraphs shapes these in runs and breaks, evens out or cuts the lines,
 * and Layout places the letters line by line. Lengths stay in ems until they are placed, so one
 * set of letters serves for trying several sizes. Draw only reads what the last Layout left.
 */
#include "platform/graphics/text/TextMesh.h"
#include "platform/graphics/Material.h"
#include "platform/graphics/text/Font.h"

namespace Tallow {
namespace {

constexpr float SpriteHeight = 1.15f, SpriteDrop = 0.22f; // in ems, so that it sits among letters
constexpr char32_t SoftHyphen = 0xad;
constexpr float Slant = 0.2f; // of synthetic italics

/// A character with its looks, measured in ems until it is placed.
struct Letter {
    // 0 for a sprite.
    char32_t code = 0;
    // The byte in the source text where the character, or the tag that made it, begins.
    int textIndex = 0;
    float scale = 1; // of the text's size
    bool isBold = false, isItalic = false;
    Color32 color;
    std::shared_ptr<const Sprite> sprite;
    // In ems of the letter's own size, so each use multiplies by scale. Once shaped, the advance
    // includes the character spacing.
    Font::Placed placed;
    bool hasSoftHyphen = false; // behind it: a word may be parted there

    bool IsBreak() const { return code == '\n'; }
    // Blanks don't count towards a line's width and may stick out at its end.
    bool IsBlank() const { return code == ' ' || code == '\n'; }
};

/// Letters from first up to but without last.
struct Span {
    int first = 0, last = 0;
    float width = 0, ascent = 0, descent = 0; // in ems
};

char32_t NextCharacter(std::string_view text, size_t& index) {
    const auto lead = uint8_t(text[index++]);
    int more = lead >= 0xf0 ? 3 : lead >= 0xe0 ? 2 : lead >= 0xc0 ? 1 : 0;
    // The mask leaves the lead byte's own bits: 0x1f, 0x0f or 0x07. For the bytes c3 a9, 0xc3
    // gives 3, and 3 << 6 | 0x29 is 0xe9, "é".
    char32_t code = more == 0 ? lead : lead & (0x3f >> more);
    // Stops at the text's end or at a byte that continues nothing, so a broken sequence doesn't
    // swallow the character behind it.
    for (; more > 0 && index < text.size() && (text[index] & 0xc0) == 0x80; --more)
        code = code << 6 | (text[index++] & 0x3f);
    return code;
}

/// Reads a text with its tags. What is no known tag stands for itself.
class RichText {
public:
    RichText(std::string_view text, const TextStyle& style) : _style(style) {
        // The looks outside all tags stay at the bottom, so _looks.back() exists even when no tag
        // is open.
        _looks.push_back({.color = style.color});
        for (size_t index = 0; index < text.size();) {
            const int start = int(index);
            if (style.richText && text[index] == '<') {
                const size_t end = text.find('>', index);
                if (end != text.npos && ReadTag(text.substr(index + 1, end - index - 1), start)) {
                    index = end + 1;
                    continue;
                }
            }
            // Dropping "\r" makes "\r\n" a single break.
            if (const char32_t code = NextCharacter(text, index); code != '\r') Add(code, start);
        }
    }

    std::vector<Letter> letters;

private:
    void Add(char32_t code, int textIndex) {
        if (code == U'\u2060') return; // the word joiner of `WithoutMarkup`
        if (code == SoftHyphen) {
            if (!letters.empty()) letters.back().hasSoftHyphen = true;
            return;
        }
        // An accent melts into the letter before it, which keeps its own looks and textIndex.
        if (!letters.empty() && Font::Compose(letters.back().code, code)) return;
        Letter& letter = letters.emplace_back(_looks.back());
        letter.code = code == '\t' ? U' ' : code;
        letter.textIndex = textIndex;
    }

    bool ReadTag(std::string_view tag, int textIndex) {
        if (tag.starts_with('/')) {
            const auto open = std::find(_tags.rbegin(), _tags.rend(), tag.substr(1));
            if (open == _tags.rend()) return false;
            // The newest open tag of that name is closed. With b and i open, "/i" finds place 1
            // and removes looks 2, as looks 0 belong to no tag.
            const size_t place = size_t(_tags.rend() - open) - 1;
            _tags.erase(_tags.begin() + place);
            _looks.erase(_looks.begin() + place + 1);
            return true;
        }
        const size_t equals = tag.find('=');
        const std::string_view name = tag.substr(0, equals);
        std::string_view value = equals == tag.npos ? "" : tag.substr(equals + 1);
        if (value.size() > 1 && value.front() == '"' && value.back() == '"')
            value = value.substr(1, value.size() - 2);
        // Starts from the looks around it, so tags nest: a size of 50% within another 50% gives a
        // scale of 0.25.
        Letter looks = _looks.back();
        try {
            if (name == "br") {
                Add('\n', textIndex);
                return true;
            } else if (name == "sprite") {
                // An unknown sprite's tag vanishes without leaving a letter.
                if (auto sprite = FindSprite(value)) {
                    // Code 0 is below the first accent, so Add can't merge it and letters.back()
                    // is the new letter.
                    Add(0, textIndex);
                    letters.back().sprite = std::move(sprite);
                    // White keeps the sprite's own colours; only the alpha comes from the text.
                    letters.back().color = {255, 255, 255, looks.color.a};
                }
                return true;
            } else if (name == "b") {
                looks.isBold = true;
            } else if (name == "i") {
                looks.isItalic = true;
            } else if (name == "color") {
                looks.color = Color::Parse(value);
            } else if (name == "size" && value.ends_with('%')) {
                looks.scale *= float(ParseNumber(value.substr(0, value.size() - 1)) / 100);
            } else if (name == "size") {
                // Made relative to the style's size: 20 in a text of size 40 is a scale of 0.5, so
                // automatic sizing changes it along with the rest.
                looks.scale = float(ParseNumber(value)) / _style.size;
            } else {
                return false;
            }
        } catch (const FormatError&) {
            // Nothing was pushed yet, so _tags and _looks are still in step, and the caller reads
            // the tag as plain text.
            return false;
        }
        _looks.push_back(looks);
        _tags.emplace_back(name);
        return true;
    }

    const TextStyle& _style;
    std::vector<Letter> _looks;
    std::vector<std::string> _tags; // those open; each has its looks, one place further
};

/// The letters of a text with their glyphs, and the ways to break them into lines.
class Paragraphs {
public:
    Paragraphs(std::string_view text, const TextStyle& style)
        : letters(RichText(text, style).letters), _style(style) {
        // A run is as many letters as share one font, since kerning works only within a run; a
        // sprite is a run of its own.
        for (size_t first = 0, last; first < letters.size(); first = last) {
            for (last = first + 1; last < letters.size() && letters[last].isBold == letters[first].isBold &&
                                   !letters[last].sprite && !letters[first].sprite;
                 ++last) {
            }
            ShapeRun(first, last);
        }
    }

    const Font& FontOf(const Letter& letter) const {
        return letter.isBold ? _style.font->Bold() : *_style.font;
    }
    float LineGap() const { return _style.lineSpacing / 100; }

    /// Breaks at the width, in ems; 0 is endless. A word wider than that sticks out or is broken anywhere.
    std::vector<Span> Break(float width, bool breaksWords = true) const {
        std::vector<Span> lines;
        int first = 0, lastBreak = -1; // a break comes before this letter
        float x = 0;
        for (int i = 0; i < int(letters.size()); ++i) {
            const Letter& letter = letters[i];
            x += letter.placed.advance * letter.scale;
            // The small addend takes up rounding. Demanding i > first leaves at least one letter
            // on each line, so the loop always gets on.
            if (width > 0 && !letter.IsBlank() && x > width + 1e-4f && i > first &&
                (lastBreak > first || breaksWords)) {
                const int next = lastBreak > first ? lastBreak : i;
                lines.push_back(Measured(first, next));
                first = next;
                // Goes back to the new line's first letter to measure it from there. With letters
                // of 1 em and a width of 5, "aaa bbb" overflows at index 5, ends the line at 4 and
                // goes on from 4.
                i = next - 1;
                x = 0;
                lastBreak = -1;
            } else if (letter.IsBreak()) {
                // The break belongs to the line it ends. A lastBreak from before it does no harm,
                // as it is compared with first when used.
                lines.push_back(Measured(first, i + 1));
                first = i + 1;
                x = 0;
            } else if (letter.code == ' ' || letter.code == '-' || letter.code == U'–') {
                lastBreak = i + 1;
            } else if (letter.hasSoftHyphen &&
                       x + HyphenAfter(letter).placed.advance * letter.scale <= width) {
                // A soft hyphen is a place to break only if the visible hyphen fits behind it,
                // too.
                lastBreak = i + 1;
            }
        }
        // Text that ends in a break gets an empty last line, so there is at least one line in
        // every result.
        lines.push_back(Measured(first, int(letters.size())));
        return lines;
    }

    /// The same number of lines within the width, but as even as can be: no word is left alone at the end.
    std::vector<Span> Balanced(std::vector<Span> lines, float width) const {
        auto hyphens = [this](const std::vector<Span>& some) {
            return std::ranges::count_if(some, [this](const Span& line) { return EndsInHyphen(line); });
        };
        // Halves the range between half and full width seven times. For a width of 20 it tries 15
        // first, then 12.5 if the lines are still as many, or 17.5 if not.
        float low = width / 2, high = width;
        for (int step = 0; step < 7; ++step) {
            const float middle = (low + high) / 2;
            std::vector<Span> narrower = Break(middle, false);
            // Words aren't broken here and may stick out of the narrower width, so the result is
            // checked against the full one. More hyphens than before are no gain either.
            if (narrower.size() == lines.size() && hyphens(narrower) <= hyphens(lines) &&
                SizeOf(narrower).x <= width)
                high = middle, lines = std::move(narrower);
            else
                low = middle;
        }
        return lines;
    }

    /// Whether the line ends where a word was parted.
    bool EndsInHyphen(const Span& line) const {
        // The end of the whole text parts no word, so no hyphen is shown there.
        return line.last > line.first && line.last < int(letters.size()) &&
               letters[line.last - 1].hasSoftHyphen;
    }
    Letter HyphenAfter(Letter letter) const {
        // The hyphen is a copy of the letter before it, and so keeps its looks and textIndex.
        letter.code = '-';
        letter.sprite = nullptr;
        letter.placed = FontOf(letter).Shape(U"-").front();
        return letter;
    }

    Span Measured(int first, int last) const {
        Span span{first, last};
        float x = 0;
        for (int i = first; i < last; ++i) {
            const Letter& letter = letters[i];
            x += letter.placed.advance * letter.scale;
            // Ends at the last letter that isn't blank, without the spacing behind it. With a
            // spacing of 10 and glyphs of 0.5 em, "ab " measures 2 * 0.6 - 0.1 = 1.1.
            if (!letter.IsBlank()) span.width = x - _style.characterSpacing / 100 * letter.scale;
            span.ascent = std::max(span.ascent, FontOf(letter).Ascent() * letter.scale);
            span.descent = std::max(span.descent, FontOf(letter).Descent() * letter.scale);
        }
        if (EndsInHyphen(span))
            span.width += HyphenAfter(letters[last - 1]).placed.advance * letters[last - 1].scale;
        // An empty line has no letters to take its height from, so it gets that of the plain font.
        if (first == last) {
            span.ascent = _style.font->Ascent();
            span.descent = _style.font->Descent();
        }
        return span;
    }

    /// In ems.
    glm::vec2 SizeOf(const std::vector<Span>& lines) const {
        glm::vec2 size(0, LineGap() * (float(lines.size()) - 1));
        for (const Span& line : lines)
            size = {std::max(size.x, line.width), size.y + line.ascent + line.descent};
        return size;
    }

    /// The largest whole size within the style's limits at which all fits into the room.
    float LargestSize(glm::vec2 room) const {
        int low = int(_style.minSize), high = std::max(int(_style.maxSize), low);
        while (low < high) {
            // Rounded up, or the search would stand still: with 14 and 15 left it must try 15, as
            // 14 would leave low where it was. If nothing fits, the smallest size is the answer.
            const float size = float((low + high + 1) / 2);
            const glm::vec2 needed = SizeOf(Break(_style.wrap ? room.x / size : 0, false)) * size;
            if (needed.x <= room.x + 0.01f && needed.y <= room.y + 0.01f)
                low = int(size);
            else
                high = int(size) - 1;
        }
        return float(low);
    }

    /// Leaves out what doesn't fit into the room, in ems; at least one line stays. Tells whether it did.
    bool Cut(std::vector<Span>& lines, glm::vec2 room) {
        const size_t all = lines.size();
        while (lines.size() > 1 && SizeOf(lines).y > room.y + 1e-3f) lines.pop_back();
        Span& last = lines.back();
        // Once lines were dropped, the one now last is treated as cut even if it fits, so that the
        // dots show that something is missing.
        if (lines.size() == all && last.width <= room.x + 1e-3f) return false;
        if (_style.overflow == TextOverflow::Ellipsis)
            Shorten(last, room.x);
        else
            while (last.last > last.first && last.width > room.x) last = Measured(last.first, last.last - 1);
        return true;
    }

    std::vector<Letter> letters;

private:
    /// Ends the line early enough for "…" to fit behind it.
    void Shorten(Span& line, float width) {
        Letter dots = line.last > line.first ? letters[line.last - 1] : letters.front();
        dots.code = U'…';
        dots.sprite = nullptr;
        dots.placed = FontOf(dots).Shape(U"…").front();
        int last = line.last;
        // Blanks before the dots go as well, so that these stand right behind a word.
        while (last > line.first &&
               (letters[last - 1].IsBlank() ||
                Measured(line.first, last).width + dots.placed.advance * dots.scale > width))
            --last;
        // Letters behind the cut are thrown away. This is the last line, so the indices of the
        // lines above stay right, and as the dots end the text no hyphen follows them.
        letters.resize(last);
        letters.push_back(dots);
        line = Measured(line.first, last + 1);
    }

    void ShapeRun(size_t first, size_t last) {
        std::u32string text;
        // A break is shaped as a space, so the font needs no glyph for it; below it loses the
        // space's advance.
        for (size_t i = first; i < last; ++i) text += letters[i].IsBreak() ? U' ' : letters[i].code;
        const std::vector<Font::Placed> placed = FontOf(letters[first]).Shape(text);
        for (size_t i = first; i < last; ++i) {
            Letter& letter = letters[i];
            letter.placed = placed[i - first];
            if (letter.IsBreak()) letter.placed.advance = 0;
            // A sprite is as wide as its proportions ask at the fixed height: twice as wide as
            // high makes 2.3 ems.
            if (letter.sprite)
                letter.placed.advance = letter.sprite->Size().x / letter.sprite->Size().y * SpriteHeight;
            letter.placed.advance += _style.characterSpacing / 100;
        }
    }

    // Held by reference, so the style must outlive this object.
    const TextStyle& _style;
};

/// Adds a letter that begins at x to the last line.
void Place(TextMesh& mesh, const Letter& letter, const Font& font, float x) {
    // Needs the line to be in mesh.lines already; Layout adds it before its letters.
    const float scale = letter.scale * mesh.size, baseline = mesh.lines.back().baseline;
    TextCharacter& character = mesh.characters.emplace_back();
    character.code = letter.code;
    character.textIndex = letter.textIndex;
    character.isSprite = letter.sprite != nullptr;
    character.line = int(mesh.lines.size()) - 1;
    character.left = x;
    character.right = x + letter.placed.advance * scale;
    character.baseline = baseline;
    if (letter.sprite) {
        character.isVisible = true;
        // Counts in spriteVertices, while that of a glyph counts in vertices; isSprite tells
        // which.
        character.vertex = int(mesh.spriteVertices.size());
        const Rect place{x, baseline - SpriteDrop * scale, letter.placed.advance * scale,
                         SpriteHeight * scale};
        AppendQuad(mesh.spriteVertices, place, letter.sprite->Uv(), letter.color);
        // One page for each four sprite vertices; Draw finds the quad by this index.
        mesh.spritePages.push_back(letter.sprite->texture);
        return;
    }
    const Font::Glyph& glyph = font.Get(letter.placed.glyph);
    character.isVisible = glyph.bounds.width > 0 && !letter.IsBlank();
    if (!character.isVisible) return;
    character.vertex = int(mesh.vertices.size());
    const glm::vec2 offset = letter.placed.offset;
    AppendQuad(mesh.vertices,
               Rect::Between((glyph.bounds.Min() + offset) * scale, (glyph.bounds.Max() + offset) * scale),
               glyph.uv, letter.color);
    // The corners are still relative to the pen on the baseline. Slanting before the move keeps
    // the baseline in place: a corner 10 above it goes 2 to the right.
    for (size_t i = mesh.vertices.size() - 4; i < mesh.vertices.size(); ++i) {
        glm::vec3& corner = mesh.vertices[i].position;
        if (letter.isItalic) corner.x += corner.y * Slant;
        corner += glm::vec3(x, baseline, 0);
    }
}

} // namespace

void TextMesh::Layout(std::string_view text, const TextStyle& style, const Rect& area) {
    *this = {};
    size = style.size;
    if (text.empty() || !style.font) return;
    Paragraphs paragraphs(text, style);
    // At least 1, because a width of 0 would mean a line without end.
    const auto widthAt = [&](float size) { return style.wrap ? std::max(area.width, 1.f) / size : 0; };
    if (style.autoSize) size = paragraphs.LargestSize(area.Size());

    std::vector<Span> spans = paragraphs.Break(widthAt(size));
    if (style.wrap && style.horizontal == HorizontalAlignment::Center && spans.size() > 1)
        spans = paragraphs.Balanced(std::move(spans), widthAt(size));
    // Cut may shorten both lines and letters, so it comes before the size is taken and anything is
    // placed.
    isCut = style.overflow != TextOverflow::Overflow && paragraphs.Cut(spans, area.Size() / size);
    textSize = paragraphs.SizeOf(spans) * size;
    float y = area.Top();
    // Text 60 high in an area of 100 begins 20 below the top.
    if (style.vertical == VerticalAlignment::Middle) y -= (area.height - textSize.y) / 2;
    if (style.vertical == VerticalAlignment::Bottom) y = area.y + textSize.y;
    for (const Span& span : spans) {
        float x = area.x;
        if (style.horizontal == HorizontalAlignment::Center) x += (area.width - span.width * size) / 2;
        if (style.horizontal == HorizontalAlignment::Right) x += area.width - span.width * size;
        const float baseline = y - span.ascent * size;
        lines.push_back({x, span.width * size, baseline, int(characters.size()), span.last - span.first});
        for (int i = span.first; i < span.last; ++i) {
            const Letter& letter = paragraphs.letters[i];
            Place(*this, letter, paragraphs.FontOf(letter), x);
            x += letter.placed.advance * letter.scale * size;
        }
        if (paragraphs.EndsInHyphen(span)) {
            const Letter hyphen = paragraphs.HyphenAfter(paragraphs.letters[span.last - 1]);
            Place(*this, hyphen, paragraphs.FontOf(hyphen), x);
            // The hyphen is a character of the mesh but not of the text, so it isn't in the span's
            // count.
            ++lines.back().characterCount;
        }
        // Descent and gap here, and the next line's ascent above, add up to the height that SizeOf
        // reckoned.
        y = baseline - (span.descent + paragraphs.LineGap()) * size;
    }
}

glm::vec2 TextMesh::Measure(std::string_view text, const TextStyle& style, float width) {
    if (text.empty() || !style.font) return {0, 0};
    const Paragraphs paragraphs(text, style);
    // Takes the style's size as it is, without automatic sizing or cutting; a width of 0 never
    // wraps.
    return paragraphs.SizeOf(paragraphs.Break(width / style.size)) * style.size;
}

void TextMesh::Draw(DrawList& list, const SortKey& key, Paint paint, const glm::mat4& place,
                    Color32 tint) const {
    static const auto& plain = *new auto(Material::Load("text"));
    static const PropertyName outline = "_OutlineWidth", shadow = "_ShadowColor";
    if (!vertices.empty()) {
        if (!paint.material) paint.material = plain.get();
        paint.texture = &Font::Glyphs();
        // All shadows lie below all outlines, and these below the letters themselves.
        static std::vector<Vertex> layers;
        layers.clear();
        // Each layer is a whole copy of the quads, marked in uv1.x: 2 for shadow, 1 for outline, 0
        // for the letters. Ten glyphs with both make 120 vertices.
        auto add = [&](float layer) {
            layers.insert(layers.end(), vertices.begin(), vertices.end());
            for (size_t i = layers.size() - vertices.size(); i < layers.size(); ++i) layers[i].uv1.x = layer;
        };
        if (paint.material->GetColor(shadow).a > 0) add(2);
        if (paint.material->GetFloat(outline) > 0) add(1);
        add(0);
        list.AddQuads(key, paint, layers, place, tint);
    }
    // Sprites are drawn without the text's material and its overrides.
    paint.material = nullptr;
    paint.overrides = nullptr;
    // Each sprite may lie on another texture, so each is added on its own.
    for (size_t i = 0; i < spritePages.size(); ++i) {
        paint.texture = spritePages[i].get();
        list.AddQuads(key, paint, std::span(spriteVertices).subspan(i * 4, 4), place, tint);
    }
}

} // namespace Tallow
