#pragma once
#include "match3/board/AnimatorNames.h"
#include "match3/board/BaseAnimationView.h"
#include "match3/board/slots/ISlotView.h"
#include "platform/core/Waits.h"
#include "platform/graphics/Sprite.h"
#include "platform/scene/ObjectsPool.h"
#include "platform/scene/Template.h"

namespace Tallow {

class IceView;

/// The base of all chips: locks, layers and the end. A hit that is animated ends when the animator reaches a
/// state whose behaviour calls `DisappearByTrigger`, or when the chip is taken away; that of a hidden chip
/// ends at once.
class BaseSlotView : public BaseAnimationView, public ISlotView {
public:
    SceneObject& Transform() override { return BaseAnimationView::Transform(); }
    int CreationIndex() const override { return _creationIndex; }
    void SetCreationIndex(int index) override { _creationIndex = index; }
    SlotType Type() const override;
    /// Also while it isn't shown.
    bool IsLocked() const override;
    void SetIsLocked(bool isLocked) override;
    Task<> WaitToUnlockAsync() override;
    bool IsStatic() const override { return false; }
    int Layer() const override { return _layer; }
    void SetLayer(int layer) override { _layer = std::max(layer, 1); }
    int GoalLayer() const override { return 1; }
    /// Hidden while a layer covers its cell.
    virtual bool IsHideUnderCells() const { return false; }
    virtual bool IsAboveWater() const { return false; }

    void Appear(std::function<void(ISlotView&)> onComplete) override;
    Task<> Disappear(std::optional<RemoveSources> source, bool withGoal) override;
    void Match(SlotCombinations) override {}
    void EnableActivatedState() override { PlayState(AnimatorStatesType::Default); }
    void Explosion() override { SetTrigger(AnimatorTriggerTypes::Sway); }
    void Destroy() override;
    void SetTrigger(std::string_view trigger) override;
    /// A chip that has lost its last layer plays nothing but its end.
    void PlayState(std::string_view state) override;

    void DisappearByTrigger();

protected:
    void TakeLayer() { --_layer; }
    /// Ends with the animation of a hit.
    Task<> DisappearAnimation();

private:
    mutable std::optional<SlotType> _type;
    int _creationIndex = 0, _layer = 1;
    bool _isLocked = false;
    std::optional<Completion<>> _unlock, _disappearance;
};

/// A chip that ice can cover. A hit takes the ice first; an iced chip stands still.
class BaseIcedSlotView : public BaseSlotView, public IIced {
public:
    int IceLayer() const override { return _iceLayer; }
    void SetIceLayer(int count) override;
    bool IsStatic() const override { return _iceLayer > 0; }
    void SetTrigger(std::string_view trigger) override;
    void PlayState(std::string_view state) override;
    Task<> Disappear(std::optional<RemoveSources> source, bool withGoal) final;
    void Destroy() override;

protected:
    /// The hit that ends it.
    virtual Task<> TakeHit(std::optional<RemoveSources> source, bool withGoal) = 0;
    /// A hit that it survives.
    virtual Task<> LoseLayer();
    virtual void RemoveIce();
    virtual void ResetScale() { Transform().SetLocalScale(glm::vec3(1)); }
    /// How much smaller the chip is in its ice.
    virtual float IceScale() const { return 0.85f; }
    void ForgetIce();

private:
    int _iceLayer = 0;
    Handle<IceView> _ice;
};

/// A chip of a colour. It comes from a pool and goes back to it.
class BaseColoredSlotView : public BaseIcedSlotView, public IPoolableObject<BaseColoredSlotView> {
public:
    SlotColor Color() const { return _color; }
    void SetColor(SlotColor color) { _color = color; }
    void ReplaceSprite(std::shared_ptr<const Sprite> sprite);

    void Match(SlotCombinations combination) override;
    void Destroy() override;

    void AddedToPool(IObjectsPool<BaseColoredSlotView>& pool) override { _pool = &pool; }
    void Free() override;
    void OnBusy() override;
    void OnFree() override;
    void OnDisposedInPool() override { Transform().Destroy(); }

protected:
    Task<> TakeHit(std::optional<RemoveSources> source, bool withGoal) override;
    virtual Task<> DisappearWithTrigger(const char* trigger);
    void ResetScale() override;

private:
    SlotColor _color{};
    Handle<IObjectsPool<BaseColoredSlotView>> _pool;
    bool _isUsed = false;
};

/// A chip that floats on shallow water. There a copy of its picture stands in for it, above the water.
class BaseFloatingSlotView : public BaseIcedSlotView, public IAboveWaterSwitcher {
public:
    bool IsAboveWater() const override { return true; }
    void AboveWaterUpdate(bool isAbove) override;
    void Destroy() override;

private:
    Field<TemplateOf<SceneObject>> waterTemplate{this, "WaterTemplate",
                                                 TemplateOf<>("Match3/Slots/AboveWater")};
    Handle<SceneObject> _aboveWaterObject;
};

/// The ice over a chip: one or two layers.
class IceView : public Component {
public:
    void SetLayer(int layer);

private:
    Field<Handle<SceneObject>> thinIce{this, "ThinIce"}, thickIce{this, "ThickIce"};
};

} // namespace Tallow
