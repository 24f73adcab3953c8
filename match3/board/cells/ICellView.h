#pragma once
#include "engine/model/Enumerations.h"
#include "platform/core/Task.h"
#include "platform/scene/ObjectsPool.h"

#include <functional>
#include <optional>

namespace Tallow {

using QuillEngine::CellType;
using QuillEngine::CompositeCellPositionState;
using QuillEngine::RemoveSource;

/// A place of the board, or one layer on it. Held as `Handle<ICellView>`.
class ICellView : public ITransform {
public:
    /// Of the engine's cell that it shows.
    virtual int CreationIndex() const = 0;
    virtual void SetCreationIndex(int index) = 0;
    virtual CellType Type() const = 0;
    /// What the layer adds to the depth of its cell; above 0 it lies in front of the chip.
    virtual float DeltaDepth() const = 0;
    /// Seconds for which the cell stays locked while this layer is destroyed.
    virtual float BlockingDelay() const = 0;
    /// The hits that are shown as a flight to the goal panel instead of the layer's own animation.
    virtual std::optional<RemoveSource> GoalAnimatedSource() const = 0;
    /// The chip on the cell doesn't move while this layer is on top.
    virtual bool IsMoveBlocking() const = 0;
    /// Chips in the cell aren't pushed by blasts.
    virtual bool IsExplosionBlocking() const = 0;
    /// Busy; moves into it wait.
    virtual bool IsLocked() const = 0;
    virtual void SetIsLocked(bool isLocked) = 0;
    /// A covering layer that doesn't hide the ones beneath from the removals.
    virtual bool IsTopLevel() const = 0;
    virtual bool IsVisibleUnderLayers() const = 0;
    /// Whether the layer may count for a goal now.
    virtual bool IsReadyToCollect() const = 0;

    virtual void SetParent(SceneObject& parent) = 0;
    /// `isForce`: during play; else the board is being built.
    virtual void AddChild(ICellView& cellView, CompositeCellPositionState state, bool isForce) = 0;
    virtual bool HasChild() const = 0;
    virtual bool HasChildBy(const std::function<bool(const ICellView&)>& predicate) const = 0;
    /// Each gives the layer or none; `withRemove` takes it out, undestroyed.
    virtual ICellView* TryGetChild(const std::function<bool(const ICellView&)>& predicate) = 0;
    virtual ICellView* TryGetChild(bool withRemove) = 0;
    virtual ICellView* TryGetChild(int creationIndex, bool withRemove) = 0;

    /// The layer is shown from now on. `onCreate` is false only for one that was added during play.
    virtual void Activate(bool onCreate) = 0;
    /// A tap, or a blast passing by.
    virtual void Explosion() = 0;
    /// Hit, but not destroyed.
    virtual void EvadeDestroy() = 0;
    virtual void DestroyChild(RemoveSource source, bool force) = 0;
    virtual void DestroyChild(RemoveSource source, int creationIndex, bool force) = 0;
    /// Ends when the view is gone, or its own animation has begun.
    virtual Task<> Destroy(RemoveSource source) = 0;

protected:
    ~ICellView() = default;
};

} // namespace Tallow
