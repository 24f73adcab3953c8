#pragma once
#include "platform/graphics/DrawList.h"
#include "platform/graphics/Material.h"
#include "platform/interface/Canvas.h"
#include "platform/interface/Layout.h"

namespace Tallow {

/// The base of all that canvases show: something drawn in the rectangle of its object. It stands above its
/// parent and above the siblings before it.
class Graphic : public CanvasPart {
public:
    const Tallow::Color& Color() const { return *_color; }
    void SetColor(const Tallow::Color& color) { _color = color; }
    float Alpha() const { return _color->a; }
    void SetAlpha(float alpha) { _color.Value.a = alpha; }
    /// On top of its colour: how its control looks while it is pressed or locked.
    const Tallow::Color& Tint() const { return _tint; }
    void SetTint(const Tallow::Color& tint) { _tint = tint; }

    /// Shared with all who have it; none is the plain one.
    const std::shared_ptr<Tallow::Material>& Material() const { return _material; }
    void SetMaterial(std::shared_ptr<Tallow::Material> material);
    /// Its private copy of the material, made at the first call.
    Tallow::Material& OwnMaterial();

    /// Whether pointers meet it; they pass through all others.
    bool IsTarget() const { return _isTarget; }
    void SetTarget(bool isTarget) { _isTarget = isTarget; }

    RectTransform& Rectangle() const;

    /// Adds its pieces; key and paint are ready but for the texture. `tint` comes on top of its own colour.
    virtual void Draw(DrawList& list, const SortKey& key, const Paint& paint, const Tallow::Color& tint) = 0;

    void OnEnabled() override { LayoutChanged(); }
    void OnDisabled() override { LayoutChanged(); }

protected:
    virtual std::shared_ptr<Tallow::Material> DefaultMaterial() const;
    /// It asks for another size than before.
    virtual void LayoutChanged();

private:
    Field<Tallow::Color> _color{this, "Color"};
    Field<std::shared_ptr<Tallow::Material>> _material{this, "Material"};
    Field<bool> _isTarget{this, "Target", true};
    Tallow::Color _tint;
    bool _ownsMaterial = false;
    mutable RectTransform* _rectangle = nullptr;
};

} // namespace Tallow
