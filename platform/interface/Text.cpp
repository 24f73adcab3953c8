/*
 * Shows a string through a TextMesh that is laid out only when needed. Each layout keeps a copy of
 * the string, style and area it was made from, and Mesh compares that copy with the present ones
 * before it hands out the characters. Setters therefore need not touch the mesh; they only report
 * that the wanted size may differ.
 */
#include "platform/interface/Text.h"

namespace Tallow {

REGISTER_COMPONENT(Text);

void Text::SetValue(std::string value) {
    if (*_value == value) return;
    _value = std::move(value);
    LayoutChanged();
}

void Text::SetSize(float size) {
    if (Size() == size) return;
    _size = TypeSize{size};
    LayoutChanged();
}

std::shared_ptr<Material> Text::DefaultMaterial() const { return Tallow::Material::Load("text"); }

TextStyle Text::Style() const {
    // Loaded at the first call and never freed, so the font outlives the destruction of statics at
    // exit.
    static const std::shared_ptr<Tallow::Font>& standard = *new auto(Tallow::Font::Load(Theme::FontName()));
    return {.font = *_font ? *_font : standard,
            .size = Size(),
            .color = Color().WithAlpha(1), // fading leaves the layout alone
            .horizontal = _horizontal,
            .vertical = _vertical,
            .overflow = _overflow,
            .wrap = _wraps,
            .richText = _isRich,
            .autoSize = _minSize > 0,
            .minSize = _minSize,
            .maxSize = Size(),
            .lineSpacing = _lineSpacing,
            .characterSpacing = _characterSpacing};
}

bool Text::HasChanged() const {
    return _source.value != *_value || _source.area != Rectangle().Area() || _source.style != Style();
}

TextMesh& Text::Mesh() { return HasChanged() ? Rebuild() : _mesh; }

TextMesh& Text::Rebuild() {
    // The copy is what HasChanged compares with. Vertices moved from outside don't show in it, so
    // they stay moved until the next layout.
    _source = {*_value, Style(), Rectangle().Area()};
    _mesh.Layout(_source.value, _source.style, _source.area);
    return _mesh;
}

WantedLength Text::Wanted(int axis) const {
    // Only the height of a wrapping text depends on its width, so the rectangle must have its
    // final width before axis 1 is asked for.
    const float width = axis == 1 && _wraps ? Rectangle().Size().x : 0;
    // Rounded up: at exactly its own width a text must not wrap.
    return {0, std::ceil(TextMesh::Measure(*_value, Style(), width)[axis])};
}

void Text::Draw(DrawList& list, const SortKey& key, const Paint& paint, const Tallow::Color& tint) {
    // The style is always opaque, so the text's own alpha comes in here, times that of the tint.
    Mesh().Draw(list, key, paint, Object().WorldMatrix(), tint.WithAlpha(tint.a * Alpha()));
}

} // namespace Tallow
