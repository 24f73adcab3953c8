#pragma once
#include "engine/model/Enumerations.h"
#include "platform/core/Task.h"
#include "platform/scene/ObjectsPool.h"

#include <functional>
#include <optional>

namespace Tallow {

using QuillEngine::RemoveSources;
using QuillEngine::SlotColor;
using QuillEngine::SlotCombinations;
using QuillEngine::SlotType;

/// A view of something that takes several hits.
class IViewWithLayers {
public:
    virtual int Layer() const = 0;
    virtual void SetLayer(int layer) = 0;

protected:
    ~IViewWithLayers() = default;
};

/// A chip on the board, as the works see it. Held as `Handle<ISlotView>`.
class ISlotView : public ITransform, public IViewWithLayers {
public:
    static constexpr int NoCreationIndex = -1;

    /// Of the engine's chip that it shows; none while it lies in its pool.
    virtual int CreationIndex() const = 0;
    virtual void SetCreationIndex(int index) = 0;
    virtual SlotType Type() const = 0;
    virtual bool IsLocked() const = 0;
    virtual void SetIsLocked(bool isLocked) = 0;
    /// Stays where it is when a blast pushes the chips around it.
    virtual bool IsStatic() const = 0;
    /// The layer at which a hit counts for a goal.
    virtual int GoalLayer() const = 0;

    /// Shows a chip that has just been made; calls back when that is done.
    virtual void Appear(std::function<void(ISlotView&)> onComplete = {}) = 0;
    /// Takes a hit; ends when the view has played its part of it. With a goal it plays nothing: the goal
    /// panel flies a copy of the chip.
    virtual Task<> Disappear(std::optional<RemoveSources> source, bool withGoal) = 0;
    virtual void Match(SlotCombinations combination) = 0;
    virtual void EnableActivatedState() = 0;
    /// A blast nearby.
    virtual void Explosion() = 0;
    virtual Task<> WaitToUnlockAsync() = 0;
    /// Removes the chip for good, or returns it to its pool.
    virtual void Destroy() = 0;

    virtual void SetTrigger(std::string_view trigger) = 0;

protected:
    ~ISlotView() = default;
};

/// A chip under ice.
class IIced {
public:
    virtual int IceLayer() const = 0;
    virtual void SetIceLayer(int count) = 0;

protected:
    ~IIced() = default;
};

/// A chip that looks different while its cell is flooded.
class IAboveWaterSwitcher {
public:
    virtual void AboveWaterUpdate(bool isAbove) = 0;

protected:
    ~IAboveWaterSwitcher() = default;
};

/// A view that shows a number.
class IAdditionalData {
public:
    virtual int AdditionalData() const = 0;
    virtual void SetAdditionalData(int data) = 0;

protected:
    ~IAdditionalData() = default;
};

} // namespace Tallow
