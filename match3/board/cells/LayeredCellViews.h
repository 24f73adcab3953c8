#pragma once
#include "match3/board/cells/BaseCellView.h"
#include "match3/board/motion/EffectsManager.h"
#include "platform/graphics/Sprite.h"
#include "platform/motion/Skeleton.h"

/// The obstacles that break when they are hit.
namespace Tallow {

/// A layer that looks different for every hit it can still take. A hit takes this view away; what is left is
/// shown by the next one, at once, while this one breaks.
class LayeredCellView : public BaseCellView, public IViewWithLayers {
public:
    int Layer() const override { return _layer; }
    void SetLayer(int layer) override;
    Task<> Destroy(RemoveSource source) override;
    /// Called by the clip that shows how it breaks.
    void OnAnimationComplete() { Object().Destroy(); }

protected:
    /// What is heard and seen of a hit.
    struct Hit {
        const char* Sound = nullptr;
        EffectsType Effect = EffectsType::None;
    };
    virtual Hit TakeHit() const = 0;
    void Show(const Hit& hit);

private:
    Field<std::vector<std::shared_ptr<const Sprite>>> sprites{this, "Sprites"}; // by layers left, from 1
    int _layer = 1;
};

/// Soil under a chip.
class GroundCellView : public LayeredCellView {
    Hit TakeHit() const override;
};

/// Rock, or lumps of sugar.
class StoneCellView : public LayeredCellView {
    Hit TakeHit() const override;
    Field<bool> isSugar{this, "IsSugar"};
};

class StrawCellView : public LayeredCellView {
    Hit TakeHit() const override;
};

class GrassCellView : public LayeredCellView {
    Hit TakeHit() const override;
};

/// Honeycomb under a chip. It trembles when it is hit in vain.
class WaxCellView : public LayeredCellView {
public:
    void EvadeDestroy() override { PlayState("WaxBother"); }

private:
    Hit TakeHit() const override;
};

/// Milk flies to its goal however it is hit.
class MilkCellView : public LayeredCellView {
public:
    std::optional<RemoveSource> GoalAnimatedSource() const override {
        return RemoveSource::Directly | RemoveSource::Around;
    }
    Task<> Destroy(RemoveSource source) override;

private:
    Hit TakeHit() const override;
    Field<TemplateOf<ClipPlayer>> milk{this, "Milk"}; // tips over and spills
};

/// A crate over a chip. Generators push it from cell to cell.
class BoxCellView : public LayeredCellView {
public:
    void Activate(bool onCreate) override;

private:
    Hit TakeHit() const override;
};

/// Mud, whose ground is drawn for all cells together.
class DirtCellView : public LayeredCellView {
    Hit TakeHit() const override;
};

/// A pond with a leaf on its second layer and a flower on the third. Its ground is drawn for all cells
/// together.
class WaterCellView : public LayeredCellView {
public:
    void SetLayer(int layer) override;
    void Activate(bool onCreate) override;

private:
    Hit TakeHit() const override;
    Task<> StirFlower();

    Field<Handle<Skeleton>> leaf{this, "Leaf"}, flower{this, "Flower"};
};

/// One or two ropes across a chip; each hit tears one.
class RopeCellView : public LayeredCellView {
public:
    void SetLayer(int layer) override;
    void Explosion() override;
    Task<> Destroy(RemoveSource source) override;

private:
    Hit TakeHit() const override;
    /// Both ropes tear at once: this view takes over the first one.
    void ComeForward();
    Field<Handle<SceneObject>> secondRope{this, "SecondRope"};
};

} // namespace Tallow
