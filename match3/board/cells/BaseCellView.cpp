/*
 * Gives layers their shared defaults and lets a board cell keep a stack of them. The front of
 * _children is the top layer, and ShowTop() has to run after it is removed, since layers added
 * without force start out inactive. Destroying a layer takes it off the stack at once and then
 * plays out as a task, so callers already see the next layer while the old one is still going.
 */
#include "match3/board/cells/BaseCellView.h"

#include "match3/board/BoardGeometry.h"
#include "platform/core/Waits.h"

namespace Tallow {

REGISTER_COMPONENT(BaseCellView);
REGISTER_COMPONENT(NormalCellView);

void BaseCellView::OnCreated() {
    BaseAnimationView::OnCreated();
    if (BlockingDelay() > 0) SetIsLocked(true);
}

float BaseCellView::BlockingDelay() const {
    // A delay set on the view wins, even 0; the 0.1 seconds are for blocking layers without one.
    constexpr float Usual = 0.1f;
    return _blockingDelay.Value.value_or(IsInTheWay() ? Usual : 0);
}

CellType BaseCellView::Type() const {
    if (!_type) {
        _type = EnumFrom<CellType>(Object().Name()); // the factory names each view after its type
        if (!_type) throw FormatError("There is no cell type " + Object().Name());
    }
    return *_type;
}

void BaseCellView::SetParent(SceneObject& parent) {
    Transform().SetParent(&parent);
    Transform().SetLocalPosition(glm::vec3(0));
}

Task<> BaseCellView::Destroy(RemoveSource) {
    Object().Destroy();
    co_return;
}

bool NormalCellView::IsLocked() const {
    // Of the layers just the top one counts; a locked one further down doesn't lock the cell.
    return BaseCellView::IsLocked() || (HasChild() && _children.front()->IsLocked());
}

void NormalCellView::AddChild(ICellView& cellView, CompositeCellPositionState state, bool isForce) {
    cellView.SetParent(Transform());
    if (!isForce) {
        // Without force the state is ignored and the layer goes to the bottom, so layers must be
        // added from the top down.
        _children.push_back(&cellView);
        cellView.Transform().SetActive(false);
        return;
    }
    // With three layers, Front inserts at 0, UnderTop at 1 and the remaining states at 3. In an
    // empty cell UnderTop becomes 0, as min(1, 0).
    size_t place = state == CompositeCellPositionState::Front      ? 0
                   : state == CompositeCellPositionState::UnderTop ? std::min<size_t>(1, _children.size())
                                                                   : _children.size();
    _children.insert(_children.begin() + long(place), &cellView);
    cellView.Transform().SetSiblingIndex(0);
    cellView.Activate(false);
}

bool NormalCellView::HasChildBy(const std::function<bool(const ICellView&)>& predicate) const {
    return std::any_of(_children.begin(), _children.end(),
                       [&](const auto& child) { return predicate(*child); });
}

// A place past the end means not found: a failed search passes end() - begin(), which equals the
// size, and gets null.
ICellView* NormalCellView::Take(size_t place, bool withRemove) {
    if (place >= _children.size()) return nullptr;
    ICellView* child = _children[place].Get();
    if (withRemove) _children.erase(_children.begin() + long(place));
    return child;
}

ICellView* NormalCellView::TryGetChild(const std::function<bool(const ICellView&)>& predicate) {
    auto found = std::find_if(_children.begin(), _children.end(),
                              [&](const auto& child) { return predicate(*child); });
    return Take(size_t(found - _children.begin()), false);
}

ICellView* NormalCellView::TryGetChild(bool withRemove) { return Take(0, withRemove); }

ICellView* NormalCellView::TryGetChild(int creationIndex, bool withRemove) {
    auto found = std::find_if(_children.begin(), _children.end(),
                              [&](const auto& child) { return child->CreationIndex() == creationIndex; });
    return Take(size_t(found - _children.begin()), withRemove);
}

void NormalCellView::ShowTop() {
    if (!HasChild()) return;
    ICellView& top = *_children.front();
    top.Transform().SetActive(true);
    top.Activate(true);
    FieldExtentions::ToCorrectPosition(
        Transform(), GameFieldHelper::WorldToIndex(Transform().LocalPosition()), top.DeltaDepth());
}

void NormalCellView::Activate(bool) {
    ShowTop();
    // Runs over a copy, so a child that changes _children from its Activate() can't invalidate the
    // loop.
    for (const Handle<ICellView>& child : std::vector(_children)) {
        if (!child->IsVisibleUnderLayers()) continue;
        child->Transform().SetActive(true);
        child->Activate(true);
    }
}

void NormalCellView::Explosion() {
    for (const Handle<ICellView>& child : std::vector(_children)) child->Explosion();
}

void NormalCellView::DestroyChild(RemoveSource source, bool force) {
    if (ICellView* layer = TryGetChild(true)) Tasks().Run(DestroyTaken(layer, source, force));
}

void NormalCellView::DestroyChild(RemoveSource source, int creationIndex, bool force) {
    if (ICellView* layer = TryGetChild(creationIndex, true)) Tasks().Run(DestroyTaken(layer, source, force));
}

Task<> NormalCellView::DestroyTaken(Handle<ICellView> layer, RemoveSource source, bool force) {
    if (force) {
        layer->Transform().Destroy();
    } else {
        // The lock is on the cell, since the layer has left the stack and its own lock no longer
        // counts. It runs beside the layer's destruction and may end before it.
        if (layer->BlockingDelay() > 0) Tasks().Run(LockFor(layer->BlockingDelay()));
        co_await layer->Destroy(source);
    }
    if (Lifetime().IsAlive()) ShowTop(); // the level may have been left meanwhile
}

Task<> NormalCellView::LockFor(float seconds) {
    SetIsLocked(true);
    co_await Seconds(seconds);
    SetIsLocked(false);
}

} // namespace Tallow
