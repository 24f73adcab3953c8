#pragma once
#include "match3/board/BaseAnimationView.h"
#include "match3/board/cells/ICellView.h"
#include "match3/board/slots/ISlotView.h"
#include "platform/scene/Template.h"

namespace Tallow {

// What the factory tells a new view, if it wants to know.
class IConveyorCell {
public:
    virtual QuillEngine::ConveyorDirection Direction() const = 0;
    virtual void SetDirection(QuillEngine::ConveyorDirection direction) = 0;
    virtual void SetNeighbors(bool hasLeft, bool hasRight) = 0;

protected:
    ~IConveyorCell() = default;
};
class IDirectedCell {
public:
    virtual void SetDirection(QuillEngine::Direction direction) = 0;

protected:
    ~IDirectedCell() = default;
};
class IMouseCell {
public:
    virtual void SetType(QuillEngine::MouseTypes type) = 0;
    /// The part before it is gone: it is now the first one.
    virtual void ChangeSpriteToTop() = 0;

protected:
    ~IMouseCell() = default;
};
class ISnailCell {
public:
    /// It has come to rest.
    virtual bool IsReadyToRemove() const = 0;

protected:
    ~ISnailCell() = default;
};
class IFenceCell {
public:
    virtual void SetDirection(QuillEngine::FenceDirection direction) = 0;

protected:
    ~IFenceCell() = default;
};

/// The base of cells and their layers: a layer without any say of its own.
class BaseCellView : public BaseAnimationView, public ICellView {
public:
    SceneObject& Transform() override { return BaseAnimationView::Transform(); }
    int CreationIndex() const override { return _creationIndex; }
    void SetCreationIndex(int index) override { _creationIndex = index; }
    CellType Type() const override;
    float DeltaDepth() const override { return _deltaDepth; }
    float BlockingDelay() const override;
    std::optional<RemoveSource> GoalAnimatedSource() const override { return {}; }
    bool IsMoveBlocking() const override { return _isBlocking; }
    bool IsExplosionBlocking() const override { return _isBlocking; }
    bool IsLocked() const override { return _isLocked; }
    void SetIsLocked(bool isLocked) override { _isLocked = isLocked; }
    bool IsTopLevel() const override { return false; }
    bool IsVisibleUnderLayers() const override { return _isVisibleUnderLayers; }
    bool IsReadyToCollect() const override { return true; }

    void SetParent(SceneObject& parent) override;
    void AddChild(ICellView&, CompositeCellPositionState, bool) override {}
    bool HasChild() const override { return false; }
    bool HasChildBy(const std::function<bool(const ICellView&)>&) const override { return false; }
    ICellView* TryGetChild(const std::function<bool(const ICellView&)>&) override { return nullptr; }
    ICellView* TryGetChild(bool) override { return nullptr; }
    ICellView* TryGetChild(int, bool) override { return nullptr; }
    void Activate(bool) override {}
    void Explosion() override {}
    void EvadeDestroy() override {}
    void DestroyChild(RemoveSource, bool) override {}
    void DestroyChild(RemoveSource, int, bool) override {}
    Task<> Destroy(RemoveSource source) override;

    void OnCreated() override;

protected:
    /// No chip can fall into its cell before it has been seen to go.
    virtual bool IsInTheWay() const { return _isBlocking; }

private:
    Field<float> _deltaDepth{this, "DeltaDepth"};
    Field<std::optional<float>> _blockingDelay{this, "BlockingDelay"};
    Field<bool> _isBlocking{this, "IsBlocking"}, _isVisibleUnderLayers{this, "IsVisibleUnderLayers"};
    mutable std::optional<CellType> _type;
    int _creationIndex = 0;
    bool _isLocked = false;
};

/// A place of the board with its layers, the top one first. Only that and those visible under layers are
/// shown.
class NormalCellView : public BaseCellView {
public:
    bool IsLocked() const override;

    /// Portals, which don't take part in the layers.
    void AddStatusView(ICellView& view) { _statusViews.push_back(&view); }
    ICellView* GetStatusView() const { return _statusViews.empty() ? nullptr : _statusViews.front().Get(); }

    void AddChild(ICellView& cellView, CompositeCellPositionState state, bool isForce) override;
    bool HasChild() const override { return !_children.empty(); }
    bool HasChildBy(const std::function<bool(const ICellView&)>& predicate) const override;
    ICellView* TryGetChild(const std::function<bool(const ICellView&)>& predicate) override;
    ICellView* TryGetChild(bool withRemove) override;
    ICellView* TryGetChild(int creationIndex, bool withRemove) override;
    void Activate(bool onCreate) override;
    void Explosion() override;
    void DestroyChild(RemoveSource source, bool force) override;
    void DestroyChild(RemoveSource source, int creationIndex, bool force) override;

private:
    ICellView* Take(size_t place, bool withRemove);
    void ShowTop();
    Task<> DestroyTaken(Handle<ICellView> layer, RemoveSource source, bool force);
    Task<> LockFor(float seconds);

    std::vector<Handle<ICellView>> _children, _statusViews;
};

} // namespace Tallow
