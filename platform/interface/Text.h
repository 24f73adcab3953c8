#pragma once
#include "platform/graphics/Theme.h"
#include "platform/graphics/text/Font.h"
#include "platform/graphics/text/TextMesh.h"
#include "platform/interface/Graphic.h"

namespace Tallow {

/// A text in the interface. It is laid out anew only when it, its style or its rectangle has changed.
class Text : public Graphic, public ILayoutElement {
public:
    const std::string& Value() const { return *_value; }
    void SetValue(std::string value);
    const std::shared_ptr<Tallow::Font>& Font() const { return *_font; }
    float Size() const { return *_size; }
    void SetSize(float size);

    /// The text or its looks have changed since it was last laid out.
    bool HasChanged() const;
    /// The characters with their vertices, laid out now if something has changed. Whoever moves vertices does
    /// it again after each change.
    TextMesh& Mesh();
    /// Lays the text out now, changed or not: moved vertices return to their places.
    TextMesh& Rebuild();

    WantedLength Wanted(int axis) const override;
    void Draw(DrawList& list, const SortKey& key, const Paint& paint, const Tallow::Color& tint) override;
    void OnFieldsSet() override { LayoutChanged(); }

protected:
    std::shared_ptr<Tallow::Material> DefaultMaterial() const override;

private:
    TextStyle Style() const;

    Field<std::string> _value{this, "Value"};
    Field<std::shared_ptr<Tallow::Font>> _font{this, "Font"}; // none: the theme's
    Field<TypeSize> _size{this, "Size"};
    Field<float> _minSize{this, "MinSize"}; // above 0: shrinks as far as that to fit in
    Field<HorizontalAlignment> _horizontal{this, "Horizontal", HorizontalAlignment::Center};
    Field<VerticalAlignment> _vertical{this, "Vertical", VerticalAlignment::Middle};
    Field<TextOverflow> _overflow{this, "Overflow"};
    Field<bool> _wraps{this, "Wraps", true};
    Field<bool> _isRich{this, "Rich", true};
    Field<float> _lineSpacing{this, "LineSpacing"};
    Field<float> _characterSpacing{this, "CharacterSpacing"};

    /// What the characters were laid out from.
    struct Source {
        std::string value;
        TextStyle style;
        Rect area;
    };
    Source _source;
    TextMesh _mesh;
};

} // namespace Tallow
