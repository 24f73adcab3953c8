#pragma once
#include "platform/graphics/Rect.h"
#include "platform/graphics/textures/Texture.h"
#include <map>
#include <span>

struct FT_FaceRec_;
struct hb_font_t;

namespace Tallow {

/// A typeface, `fonts/NAME.json`: { "file": "Nunito_800ExtraBold.ttf", "bold": "NunitoBlack" }. Lengths are
/// in ems, parts of the letters' size.
class Font {
public:
    /// The font of that name; loaded once and kept, with its painted glyphs.
    static std::shared_ptr<Font> Load(std::string_view name);
    /// From a TrueType or OpenType file.
    explicit Font(const std::filesystem::path& file);
    ~Font();

    const std::string& Name() const { return _name; }
    /// Its heavier sister, or the font itself.
    const Font& Bold() const { return _bold ? *_bold : *this; }
    float Ascent() const { return _ascent; }
    float Descent() const { return _descent; } // positive, too

    /// Where a character's glyph goes: kerned, but each character keeps a glyph of its own.
    struct Placed {
        unsigned glyph = 0;
        float advance = 0;
        glm::vec2 offset{};
    };
    std::vector<Placed> Shape(std::u32string_view text) const;
    /// Makes one character of a letter and the accent behind it, where there is such a one.
    static bool Compose(char32_t& letter, char32_t accent);

    /// The picture of a glyph, with room around it for outline and shadow; a blank has no width. It is
    /// painted when it is first asked for while drawing is on.
    struct Glyph {
        Rect bounds; // from the pen on the baseline
        Rect uv;     // in pixels of `Glyphs`
        bool isMeasured = false, isPainted = false;
    };
    const Glyph& Get(unsigned glyph) const;

    /// The texture that all fonts share: one byte a pixel, the distance to the outline, 0.5 on it.
    static const Texture& Glyphs();
    /// The distance that a byte's full range stands for.
    static constexpr float DistanceRange = 24 / 64.f;

private:
    std::string _name;
    std::string _data;
    std::shared_ptr<Font> _bold;
    FT_FaceRec_* _face = nullptr;
    hb_font_t* _shaper = nullptr;
    float _ascent = 0, _descent = 0;
    mutable std::map<unsigned, Glyph> _glyphs;
};

template <>
struct JsonForm<std::shared_ptr<Font>> {
    static void Read(const JsonValue& json, std::shared_ptr<Font>& value) {
        std::string name;
        ReadJson(json, name);
        value = name.empty() ? nullptr : Font::Load(name);
    }
};

} // namespace Tallow
