#pragma once
#include "platform/graphics/Camera.h"
#include "platform/graphics/DrawList.h"
#include "platform/graphics/Drawable.h"
#include "platform/graphics/SortingLayer.h"
#include "platform/interface/RectTransform.h"

namespace Tallow {

class Canvas;
class CanvasGroup;
class Graphic;
class GraphicRaycaster;
class Mask;
struct PointerHit;

/// A graphic in a canvas, and what around it has a say in how it is drawn and touched.
struct CanvasItem {
    Graphic* Shown = nullptr;
    Canvas* Place = nullptr; // in the order of the picture; none where the canvas is switched off
    CanvasGroup* Group = nullptr;
    Mask* Within = nullptr;
    GraphicRaycaster* Raycaster = nullptr;
    uint8_t MaskLevel = 0;
    MaskUse Use = MaskUse::Inside;
};

/// The base of all components that have a say in what a canvas shows.
class CanvasPart : public Component {
public:
    /// Changes what surrounds the graphics on its object and below.
    virtual void Surround(CanvasItem& around) {}

    void OnCreated() override;
    void OnDestroyed() override;
};

/// Where a canvas lies: over everything else, before a camera, or somewhere in the world in a size of its
/// own.
enum class CanvasMode { Overlay, Camera, World };
BOOST_DESCRIBE_ENUM(CanvasMode, Overlay, Camera, World)

/// Shows the graphics on its object and below. One that fills the screen is 1920 wide up to a screen of 16:9,
/// and 1080 high on wider ones; everything in it is measured so. A canvas below another one belongs to that,
/// with a place of its own in the order of the picture.
class Canvas : public CanvasPart, private IDrawable {
public:
    static constexpr glm::vec2 DesignSize{1920, 1080};

    CanvasMode Mode() const { return _mode; }
    const Tallow::SortingLayer& SortingLayer() const { return *_sortingLayer; }
    void SetSortingLayer(Tallow::SortingLayer layer) { _sortingLayer = layer; }
    int SortingOrder() const { return _sortingOrder; }
    void SetSortingOrder(int order) { _sortingOrder = order; }
    /// Below another canvas: whether layer and order count, or those of the canvas above do.
    bool OverridesSorting() const { return _overridesSorting; }
    void SetOverridesSorting(bool overrides);

    /// The outermost canvas that it belongs to, or itself.
    Canvas& Root();
    /// The camera through which the player sees it; none for one in the world that is out of sight.
    Tallow::Camera* Camera();
    void SetCamera(Tallow::Camera* camera) { _camera = camera; }

    /// Adds the targets under a point of the screen, the last drawn first. For a root.
    void FindHits(glm::vec2 screenPoint, std::vector<PointerHit>& hits);
    /// All that are enabled and below no other.
    static const std::vector<Canvas*>& Roots();

    /// Something in some canvas came, went or changed its place among the others.
    static void OrderChanged() { ++_version; }

    void Surround(CanvasItem& around) override;
    void OnCreated() override;
    void OnEnabled() override { FindPlace(); }
    void OnDisabled() override { FindPlace(); }
    void OnParentChanged() override { FindPlace(); }
    void OnLateUpdate() override { Fit(); }

private:
    void FindPlace();
    void Fit();
    void Draw(DrawList& list, const Tallow::Camera& camera) override;
    const std::vector<CanvasItem>& Items();
    void Collect(SceneObject& object, CanvasItem around);

    Field<CanvasMode> _mode{this, "Mode"};
    Field<Handle<Tallow::Camera>> _camera{this, "Camera", Optional};
    Field<Tallow::SortingLayer> _sortingLayer{this, "SortingLayer", "UI"};
    Field<int> _sortingOrder{this, "SortingOrder"};
    Field<bool> _overridesSorting{this, "OverridesSorting", true};

    bool _isRoot = false;
    std::vector<CanvasItem> _items; // in the order in which they are drawn
    std::vector<Mask*> _masks;      // outer ones first
    int _itemsVersion = -1;
    static inline int _version = 0;
};

/// Fades all below it together, and can take it out of the player's reach.
class CanvasGroup : public CanvasPart {
public:
    float Alpha() const { return _alpha; }
    void SetAlpha(float alpha) { _alpha = alpha; }
    /// Whether the controls below can be used.
    bool IsInteractable() const { return _isInteractable; }
    void SetInteractable(bool isInteractable);
    /// Whether pointers meet what is below; else they pass through.
    bool BlocksRaycasts() const { return _blocksRaycasts; }
    void SetBlocksRaycasts(bool blocks) { _blocksRaycasts = blocks; }

    // Together with the groups above
    float TotalAlpha() const;
    bool IsReachable() const;

    void Surround(CanvasItem& around) override;
    void OnFieldsSet() override { RefreshControls(); }
    void OnEnabled() override { RefreshControls(); }
    void OnDisabled() override { RefreshControls(); }

private:
    /// Only when it has begun or ceased to bar them: a fade sets its fields in every frame.
    void RefreshControls();

    bool _barsControls = false;
    Field<float> _alpha{this, "Alpha", 1};
    Field<bool> _isInteractable{this, "Interactable", true};
    Field<bool> _blocksRaycasts{this, "BlocksRaycasts", true};
    CanvasGroup* _above = nullptr;
};

} // namespace Tallow
