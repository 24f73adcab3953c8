#pragma once
#include "platform/graphics/DrawList.h"
#include "platform/graphics/Drawable.h"
#include "platform/graphics/Material.h"
#include "platform/graphics/SortingLayer.h"
#include "platform/scene/Component.h"

namespace Tallow {

class SortingGroup;

/// The base of the components that draw something of the world.
class Renderer : public Component, public IDrawable {
public:
    /// Shared with all who have it; none is the plain sprite material.
    const std::shared_ptr<Tallow::Material>& Material() const { return _material; }
    void SetMaterial(std::shared_ptr<Tallow::Material> material);
    /// Its private copy of the material, made at the first call.
    Tallow::Material& OwnMaterial();
    /// Values in which this renderer differs from its material.
    PropertyBlock& Properties() { return _properties; }
    const PropertyBlock& Properties() const { return _properties; }
    void SetProperties(PropertyBlock properties) { _properties = std::move(properties); }

    const Tallow::SortingLayer& SortingLayer() const { return _sortingLayer; }
    void SetSortingLayer(Tallow::SortingLayer layer) { _sortingLayer = layer; }
    int SortingOrder() const { return _sortingOrder; }
    void SetSortingOrder(int order) { _sortingOrder = order; }

    /// What it covers in the world, seen from the front.
    virtual Rect Bounds() const = 0;
    /// Whether an enabled camera has it in view; known without drawing, too.
    bool IsVisible() const;

    void Draw(DrawList& list, const Camera& camera) final;
    /// Tells the components beside the renderers when these come into view or leave it; once a frame.
    static void TellVisible();

    void OnEnabled() override;
    void OnDisabled() override;
    void OnParentChanged() override { FindGroup(); }

protected:
    /// Adds its pieces; key and paint are ready but for the texture.
    virtual void Draw(DrawList& list, const SortKey& key, Paint paint) = 0;
    /// What a rectangle in the object's own coordinates covers in the world.
    Rect Placed(const Rect& local) const;

private:
    friend class SortingGroup;
    void FindGroup();
    void TellVisible(bool isVisible);

    Field<std::shared_ptr<Tallow::Material>> _material{this, "Material"};
    Field<Tallow::SortingLayer> _sortingLayer{this, "SortingLayer"};
    Field<int> _sortingOrder{this, "SortingOrder"};
    PropertyBlock _properties;
    bool _ownsMaterial = false;
    Handle<SortingGroup> _group;
    bool _wasVisible = false; // as it was told
};

/// Keeps all renderers on its object and below together, at one place in the order of the picture.
class SortingGroup : public Component {
public:
    const Tallow::SortingLayer& SortingLayer() const { return _sortingLayer; }
    void SetSortingLayer(Tallow::SortingLayer layer) { _sortingLayer = layer; }
    int SortingOrder() const { return _sortingOrder; }
    void SetSortingOrder(int order) { _sortingOrder = order; }

    /// Its group in a list that is being filled.
    int In(DrawList& list);

    void OnEnabled() override { Refresh(); }
    void OnDisabled() override { Refresh(); }

private:
    void Refresh();

    Field<Tallow::SortingLayer> _sortingLayer{this, "SortingLayer"};
    Field<int> _sortingOrder{this, "SortingOrder"};
    int64_t _pass = 0; // of the list that it was last added to
    int _group = 0;
};

} // namespace Tallow
