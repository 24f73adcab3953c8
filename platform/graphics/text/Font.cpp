/*
 * Loads typefaces with FreeType, shapes text with HarfBuzz and paints glyphs as distance fields
 * into one texture that all fonts share. Shape turns characters into glyph indices and advances;
 * Get then measures a glyph, and paints it only while drawing is on, so text can be laid out
 * before that. New pixels gather in memory and go to the driver when the texture's Id is asked
 * for.
 */
#include "platform/graphics/text/Font.h"
#include "platform/core/FromAsset.h"
#include "platform/core/QLog/LogManager.h"
#include "platform/graphics/text/DistanceField.h"
#include <GLES3/gl3.h>
#include <ft2build.h>
#include <hb-ft.h>
#include FT_FREETYPE_H

namespace Tallow {
namespace {

// With a DistanceRange of 24/64 the margin below comes to 0.375 * 64 / 2 = 12 pixels.
constexpr int PixelsPerEm = 64;
// On each side, as far as distances are known.
constexpr int Margin = int(Font::DistanceRange * PixelsPerEm / 2);

struct FontFile {
    std::string file, bold;
};
BOOST_DESCRIBE_STRUCT(FontFile, (), (file, bold))

FT_Library Library() {
    static const FT_Library library = [] {
        FT_Library made = nullptr;
        FT_Init_FreeType(&made);
        return made;
    }();
    return library;
}

/// The glyphs of all fonts, put side by side in rows. It grows with them, so places in it are pixels.
class GlyphTexture : public Texture {
public:
    GlyphTexture() : Texture(glm::ivec2(Side, FirstHeight)) {}

    /// The place of the copied picture; no room left gives an empty one.
    Rect Add(const std::vector<uint8_t>& picture, glm::ivec2 size) {
        if (_x + size.x > Side) {
            _x = 0;
            _y += std::exchange(_rowHeight, 0) + 1;
        }
        // Side limits the height, too: it doubles from 128 up to 2048 and no further, since Grow
        // is only reached when the picture ends within Side.
        if (_y + size.y > Side) {
            QLog::LoggerOf<"Graphics">().Warn("There is no room for more glyphs");
            return {};
        }
        while (_y + size.y > _size.y) Grow();
        // FreeType's bitmap begins with its top row, while rows here go upward, so the picture is
        // turned over as it is copied.
        for (int row = 0; row < size.y; ++row)
            std::copy_n(&picture[size_t(size.y - 1 - row) * size.x], size.x,
                        &_pixels[size_t(_y + row) * Side + _x]);
        const Rect place{float(_x), float(_y), float(size.x), float(size.y)};
        _firstNewRow = std::min(_firstNewRow, _y);
        // One pixel stays empty between neighbours, as between rows, so that smooth sampling at an
        // edge doesn't pick up the next glyph.
        _x += size.x + 1;
        _rowHeight = std::max(_rowHeight, size.y);
        return place;
    }

    unsigned Id() const override {
        if (!_id && Window::IsDrawing()) {
            Create(GL_R8);
            Upload(0, _size.y);
        }
        // One upload covers all rows from the first changed one to the end of the current row.
        // After a fresh texture was filled above, _firstNewRow is Side and this is skipped.
        if (_id && _firstNewRow < Side) Upload(_firstNewRow, _y + _rowHeight);
        return _id;
    }

private:
    static constexpr int Side = 2048, FirstHeight = 128;

    // The width stays, so old pixels keep their index and the places already given out remain
    // right. Without its id the texture is made anew, and uploaded whole, at the next Id() while
    // drawing.
    void Grow() {
        _size.y *= 2;
        _pixels.resize(size_t(Side) * _size.y);
        _id = {};
    }

    void Upload(int firstRow, int endRow) const {
        glBindTexture(GL_TEXTURE_2D, _id);
        glTexSubImage2D(GL_TEXTURE_2D, 0, 0, firstRow, Side, endRow - firstRow, GL_RED, GL_UNSIGNED_BYTE,
                        &_pixels[size_t(firstRow) * Side]);
        _firstNewRow = Side;
    }

    std::vector<uint8_t> _pixels = std::vector<uint8_t>(Side * FirstHeight);
    int _x = 0, _y = 0, _rowHeight = 0;
    mutable int _firstNewRow = Side; // that the driver hasn't seen
};

GlyphTexture& AllGlyphs() {
    // Never deleted, so it can still be used while other statics are destroyed at exit.
    static GlyphTexture& glyphs = *new GlyphTexture;
    return glyphs;
}

/// No warning: a player's name may hold any character.
void TellOfMissingGlyph(char32_t code) {
    static auto& told = *new std::set<char32_t>{0}; // a picture among letters has none
    if (told.insert(code).second) Log().Info(Format("There is no glyph for character {0}", int(code)));
}

} // namespace

std::shared_ptr<Font> Font::Load(std::string_view name) {
    static auto& fonts = *new std::map<std::string, std::shared_ptr<Font>, std::less<>>;
    if (const auto known = fonts.find(name); known != fonts.end()) return known->second;
    const auto file = FromAsset<FontFile>("fonts/" + std::string(name) + ".json");
    auto font = std::make_shared<Font>(Files::Asset("fonts/" + file.file));
    font->_name = name;
    // A font enters the map only after its bold one is loaded, so a chain of bold names must come
    // to an end.
    if (!file.bold.empty()) font->_bold = Load(file.bold);
    return fonts[font->_name] = font;
}

// FreeType reads from _data without copying it, so the bytes must live as long as the face. An
// unreadable file gives empty data and ends in the same FormatError as a broken one.
Font::Font(const std::filesystem::path& file) : _data(Files::Read(file).value_or("")) {
    if (FT_New_Memory_Face(Library(), reinterpret_cast<const FT_Byte*>(_data.data()), _data.size(), 0,
                           &_face) != 0)
        throw FormatError("Can't read font " + file.string());
    FT_Set_Pixel_Sizes(_face, 0, PixelsPerEm);
    _shaper = hb_ft_font_create(_face, nullptr);
    // The same flag as in Get, so that advances fit the outlines that are painted.
    hb_ft_font_set_load_flags(_shaper, FT_LOAD_NO_HINTING);
    _ascent = float(_face->ascender) / _face->units_per_EM;
    _descent = -float(_face->descender) / _face->units_per_EM;
}

Font::~Font() {
    // The shaper uses the face but doesn't own it, so it goes first.
    if (_shaper) hb_font_destroy(_shaper);
    if (_face) FT_Done_Face(_face);
}

std::vector<Font::Placed> Font::Shape(std::u32string_view text) const {
    static hb_buffer_t* const buffer = hb_buffer_create();
    // Ligatures are off, and clusters are kept per character, because the result has one entry for
    // each character of the text.
    static const hb_feature_t features[] = {{HB_TAG('l', 'i', 'g', 'a'), 0, 0, HB_FEATURE_GLOBAL_END},
                                            {HB_TAG('c', 'l', 'i', 'g'), 0, 0, HB_FEATURE_GLOBAL_END}};
    hb_buffer_clear_contents(buffer);
    hb_buffer_set_cluster_level(buffer, HB_BUFFER_CLUSTER_LEVEL_CHARACTERS);
    hb_buffer_add_utf32(buffer, reinterpret_cast<const uint32_t*>(text.data()), int(text.size()), 0,
                        int(text.size()));
    hb_buffer_set_direction(buffer, HB_DIRECTION_LTR);
    hb_buffer_guess_segment_properties(buffer);
    hb_shape(_shaper, buffer, features, std::size(features));

    unsigned count = 0;
    const hb_glyph_info_t* glyphs = hb_buffer_get_glyph_infos(buffer, &count);
    const hb_glyph_position_t* places = hb_buffer_get_glyph_positions(buffer, &count);
    // HarfBuzz gives 64ths of a pixel here, so an em is 64 * 64 = 4096 units and an advance of
    // 2048 becomes 0.5.
    constexpr float unit = 64.f * PixelsPerEm;
    std::vector<Placed> placed(text.size());
    // The cluster is the character's index in the text. Where several glyphs share one, the last
    // stays; a character without any keeps glyph 0 and no advance.
    for (unsigned i = 0; i < count; ++i) {
        if (glyphs[i].codepoint == 0) TellOfMissingGlyph(text[glyphs[i].cluster]);
        placed[glyphs[i].cluster] = {glyphs[i].codepoint, places[i].x_advance / unit,
                                     glm::vec2(places[i].x_offset, places[i].y_offset) / unit};
    }
    return placed;
}

bool Font::Compose(char32_t& letter, char32_t accent) {
    constexpr char32_t FirstAccent = 0x300;
    hb_codepoint_t composed = 0;
    // "e" with U+0301 becomes U+00E9; anything below U+0300 is turned away before the lookup.
    if (accent < FirstAccent ||
        !hb_unicode_compose(hb_unicode_funcs_get_default(), letter, accent, &composed))
        return false;
    letter = composed;
    return true;
}

const Font::Glyph& Font::Get(unsigned index) const {
    Glyph& glyph = _glyphs[index];
    // A glyph measured while drawing was off is loaded again once it can be painted. The reference
    // stays valid as the map grows.
    if (glyph.isPainted || (glyph.isMeasured && !Window::IsDrawing())) return glyph;
    glyph.isMeasured = true;
    if (FT_Load_Glyph(_face, index, FT_LOAD_NO_HINTING) != 0 || _face->glyph->outline.n_points == 0) {
        glyph.isPainted = true; // a blank: there is nothing to paint
        return glyph;
    }
    // The bitmap joins the overlapping strokes of a letter.
    if (FT_Render_Glyph(_face->glyph, FT_RENDER_MODE_NORMAL) != 0) return glyph;
    const FT_Bitmap& bitmap = _face->glyph->bitmap;
    const glm::ivec2 size(bitmap.width, bitmap.rows);
    // bitmap_top counts up from the baseline to the top row. A bitmap of 30 by 40 with left 2 and
    // top 40 gives min (-10, -12) and max (44, 52).
    const glm::vec2 min(_face->glyph->bitmap_left - Margin, _face->glyph->bitmap_top - size.y - Margin);
    const glm::vec2 max = min + glm::vec2(size + 2 * Margin);
    if (Window::IsDrawing()) {
        const auto field = DistanceField({bitmap.buffer, size_t(size.x) * size.y}, size, Margin);
        glyph.uv = AllGlyphs().Add(field, size + 2 * Margin);
        glyph.isPainted = true;
    }
    glyph.bounds = Rect::Between(min / float(PixelsPerEm), max / float(PixelsPerEm));
    return glyph;
}

const Texture& Font::Glyphs() { return AllGlyphs(); }

} // namespace Tallow
