/*
 * Turns the tree of objects below a root canvas into a flat list of graphics, which Draw walks
 * forwards and FindHits backwards. Collect builds the list, and the parts it meets on the way
 * change what surrounds the graphics below them: place, group, mask, raycaster. The list is kept
 * until the version number that all canvases share moves on, so whatever changes the order must
 * call OrderChanged. FindPlace keeps the list of roots, and Fit sizes a root to its camera's view.
 */
#include "platform/interface/Canvas.h"

#include "platform/graphics/Camera.h"
#include "platform/graphics/Window.h"
#include "platform/interface/Control.h"
#include "platform/interface/Graphic.h"
#include "platform/interface/Mask.h"
#include "platform/interface/PointerEvents.h"
#include "platform/interface/Raycaster.h"

namespace Tallow {

REGISTER_COMPONENT(Canvas);
REGISTER_COMPONENT(CanvasGroup);

namespace {

std::vector<Canvas*>& TheRoots() {
    static auto& roots = *new std::vector<Canvas*>;
    return roots;
}

/// Draws the overlays and nothing else, after all other cameras.
Camera& OverlayCamera() {
    static Handle<Camera>& camera = *new Handle<Camera>;
    if (!camera) {
        SceneObject& object = SceneObject::Create("OverlayCamera");
        object.KeepAcrossScenes();
        camera = &object.Add<Camera>();
        camera->SetCullingMask(0);
        camera->SetClearing(ClearMode::Nothing);
        camera->SetDepth(1000);
    }
    return *camera;
}

} // namespace

// The lists hold plain pointers, so a part that comes or goes must have them gathered anew before
// they are used again.
void CanvasPart::OnCreated() { Canvas::OrderChanged(); }
void CanvasPart::OnDestroyed() { Canvas::OrderChanged(); }

const std::vector<Canvas*>& Canvas::Roots() { return TheRoots(); }

void Canvas::OnCreated() {
    CanvasPart::OnCreated();
    FindPlace();
    Fit();
}

void Canvas::SetOverridesSorting(bool overrides) {
    _overridesSorting = overrides;
    // Surround reads this while the list is gathered. Layer and order need no such call, as Draw
    // looks them up each time.
    OrderChanged();
}

Canvas& Canvas::Root() {
    Canvas* root = this;
    for (SceneObject* above = Object().Parent(); above; above = above->Parent())
        if (auto* canvas = above->Get<Canvas>()) root = canvas;
    return *root;
}

void Canvas::FindPlace() {
    OrderChanged();
    _isRoot = &Root() == this;
    // Taken out first, so a second call can't list it twice. One that comes back goes to the end,
    // where Raycast looks first.
    std::erase(TheRoots(), this);
    Hide();
    if (!_isRoot || !IsRunning()) return;
    TheRoots().push_back(this);
    Show();
}

Camera* Canvas::Camera() {
    Canvas& root = Root();
    if (root._mode == CanvasMode::Overlay) return &OverlayCamera();
    if (Tallow::Camera* camera = *root._camera) return camera;
    Tallow::Camera* last = nullptr;
    for (Tallow::Camera* camera : Tallow::Camera::AllEnabled())
        if (camera->Sees(root.Object().Layer())) last = camera;
    return last;
}

/// Fills the view of its camera.
void Canvas::Fit() {
    if (!_isRoot || _mode == CanvasMode::World) return;
    Tallow::Camera* camera = Camera();
    if (!camera) return;
    const Rect view = camera->View();
    // The smaller scale lets the whole design fit, and the other side gains room: a view of 960 by
    // 640 gives 0.5 and 0.59, so the scale is 0.5 and the size 1920 by 1280.
    const glm::vec2 scales = view.Size() / DesignSize;
    const float scale = std::min(scales.x, scales.y);
    RectTransform& rectangle = RectTransform::Of(Object());
    if (const glm::vec2 size = view.Size() / scale; size != rectangle.Size()) rectangle.SetSize(size);
    const glm::vec3 place(view.Center(), Object().Position().z);
    if (place != Object().Position()) Object().SetPosition(place);
    if (Object().LocalScale() != glm::vec3(scale)) Object().SetLocalScale(glm::vec3(scale));
}

void Canvas::Surround(CanvasItem& around) {
    // A running canvas that overrides nothing leaves the place to the one above. A switched-off
    // one sets none, and Collect then skips all below it.
    if (around.Place && !_overridesSorting && IsRunning()) return;
    around.Place = IsRunning() ? this : nullptr;
    around.MaskLevel = 0; // pictures that mask are drawn elsewhere in the order
}

const std::vector<CanvasItem>& Canvas::Items() {
    // The version is noted before the gathering. It starts at -1, so the first call gathers too.
    if (std::exchange(_itemsVersion, _version) != _version) {
        _items.clear();
        _masks.clear();
        Collect(Object(), {});
    }
    return _items;
}

// The surroundings come by value, so what a part changes holds for its object and below, not for
// the objects beside it.
void Canvas::Collect(SceneObject& object, CanvasItem around) {
    if (!object.IsActive()) return;
    Mask* outer = around.Within;
    std::vector<Graphic*> graphics;
    // Graphics wait until all parts of the object have had their say, so one that stands before a
    // mask or group among the components is still surrounded by it.
    for (Component* component : object.Components())
        if (auto* part = dynamic_cast<CanvasPart*>(component)) {
            part->Surround(around);
            if (auto* graphic = dynamic_cast<Graphic*>(part)) graphics.push_back(graphic);
        }
    if (!around.Place) return; // its canvas is switched off
    auto add = [&](Graphic* graphic, MaskUse use) {
        _items.push_back(around);
        _items.back().Shown = graphic;
        _items.back().Use = use;
    };
    Mask* mask = around.Within != outer ? around.Within : nullptr;
    if (mask) _masks.push_back(mask);
    const bool isCutOut = mask && mask->FollowsPicture() && !graphics.empty();
    if (!isCutOut || mask->ShowsPicture())
        for (Graphic* graphic : graphics) add(graphic, MaskUse::Inside);
    // The picture opens the mask before the children and closes it after them. With the picture
    // shown and one child, the list reads: picture Inside at level 0, Open at 0, child Inside at
    // 1, Close at 0.
    if (isCutOut) add(graphics[0], MaskUse::Open);
    around.MaskLevel += isCutOut;
    for (SceneObject* child : object.Children()) Collect(*child, around);
    around.MaskLevel -= isCutOut;
    if (isCutOut) add(graphics[0], MaskUse::Close);
}

void Canvas::Draw(DrawList& list, const Tallow::Camera& camera) {
    const bool isOverlay = _mode == CanvasMode::Overlay;
    if (isOverlay && &camera != Camera()) return;
    const auto& items = Items();
    for (Mask* mask : _masks) mask->Update();
    for (const CanvasItem& item : items) {
        Graphic& graphic = *item.Shown;
        if (!graphic.IsRunning() || (!isOverlay && !camera.Sees(graphic.Object().Layer()))) continue;
        Tallow::Color tint = graphic.Tint();
        if (item.Group) tint.a *= item.Group->TotalAlpha();
        if (tint.a * graphic.Alpha() <= 0) continue;
        const SortKey key{item.Place->SortingLayer(), int16_t(item.Place->SortingOrder())};
        const Paint paint{.material = graphic.Material().get(),
                          .clip = item.Within ? item.Within->Clip() : nullptr,
                          .maskLevel = item.MaskLevel,
                          .maskUse = item.Use};
        Guarded("Drawing", [&] { graphic.Draw(list, key, paint, tint); });
    }
}

void Canvas::FindHits(glm::vec2 screenPoint, std::vector<PointerHit>& hits) {
    Tallow::Camera* camera = Camera();
    if (!camera) return;
    const glm::vec3 point = camera->ScreenToWorld({screenPoint, 0});
    const auto& items = Items();
    for (auto item = items.rbegin(); item != items.rend(); ++item) {
        const Graphic& graphic = *item->Shown;
        // Open and Close entries serve the mask and are no targets.
        if (item->Use != MaskUse::Inside || !graphic.IsRunning() || !graphic.IsTarget()) continue;
        if (!item->Raycaster || !item->Raycaster->IsRunning() || (item->Group && !item->Group->IsReachable()))
            continue;
        if (_mode != CanvasMode::Overlay && !camera->Sees(graphic.Object().Layer())) continue;
        if (!graphic.Rectangle().Contains(point) || (item->Within && !item->Within->Contains(point)))
            continue;
        hits.push_back(
            {&graphic.Object(), camera, item->Place->SortingLayer(), item->Place->SortingOrder(), true});
    }
}

// --- CanvasGroup

void CanvasGroup::Surround(CanvasItem& around) {
    // Kept for TotalAlpha and IsReachable, and renewed when the list is gathered.
    _above = around.Group;
    around.Group = this;
}

void CanvasGroup::SetInteractable(bool isInteractable) {
    _isInteractable = isInteractable;
    RefreshControls();
}

void CanvasGroup::RefreshControls() {
    const bool barsControls = IsRunning() && !_isInteractable;
    if (barsControls == std::exchange(_barsControls, barsControls)) return;
    for (Control* control : Object().GetAllInChildren<Control>()) control->Refresh();
}

float CanvasGroup::TotalAlpha() const {
    // A group that is switched off counts as 1; two running ones at 0.5 give 0.25.
    return (IsRunning() ? float(_alpha) : 1) * (_above ? _above->TotalAlpha() : 1);
}

bool CanvasGroup::IsReachable() const {
    return (!IsRunning() || _blocksRaycasts) && (!_above || _above->IsReachable());
}

} // namespace Tallow
