#pragma once
#include "match3/board/slots/BaseSlotView.h"
#include "platform/interface/Text.h"

/// The chips, one class for all types that behave alike.
namespace Tallow {

/// A fruit of the harvest.
class OrdinarySlotView : public BaseColoredSlotView {
public:
    /// Something shown on the chip, until that goes.
    void AddAdditionalView(SceneObject& view);
    void DestroyAdditionalView();
    void Destroy() override;

private:
    Handle<SceneObject> _additionalView;
};

/// A fruit with a worm on it: the first hit takes the worm.
class WormSlotView : public OrdinarySlotView {
public:
    bool IsStatic() const override { return Layer() > 1; }
    bool IsHideUnderCells() const override { return true; }
    int GoalLayer() const override { return Layer(); }
    void SetLayer(int layer) override;

protected:
    Task<> LoseLayer() override;
    Task<> DisappearWithTrigger(const char* trigger) override;

private:
    Field<Handle<SceneObject>> worm{this, "Worm"};
};

/// The base of special chips and the rainbow, which burn while they are free of ice.
class BaseSlotSpecialView : public BaseFloatingSlotView {
public:
    bool IsHideUnderCells() const override { return true; }
    void Appear(std::function<void(ISlotView&)> onComplete) override;
    void SetIceLayer(int count) override;

protected:
    Task<> TakeHit(std::optional<RemoveSources> source, bool withGoal) override;
    void RemoveIce() override;

private:
    void SetFireEnabled(bool isEnabled);
    Field<Handle<SceneObject>> fire{this, "Fire"};
};

/// Petard, bomb, dynamite and barrel.
class CrossSlotView : public BaseSlotSpecialView {
public:
    /// In cells: how far its blast pushes the chips around.
    int ForceAreaRadius() const { return forceAreaRadius; }
    void Appear(std::function<void(ISlotView&)> onComplete) override;

private:
    Field<int> forceAreaRadius{this, "ForceAreaRadius", 3};
};

/// A rainbow chip has burst; its animator says so.
struct RainbowDestroyEvent {};

/// Takes all chips of a colour.
class RainbowSlotView : public BaseSlotSpecialView {
public:
    bool IsStatic() const override { return true; }
    /// Raises it above the board while it acts.
    void UpOnCombine(int sortingOrder);

protected:
    float IceScale() const override { return 0.75f; }
};

/// Something to bring down: the egg.
class ItemSlotView : public BaseFloatingSlotView {
public:
    bool IsStatic() const override { return true; }

protected:
    Task<> TakeHit(std::optional<RemoveSources> source, bool withGoal) override;
};

/// A nut, or a cup.
class NutSlotView : public BaseIcedSlotView {
public:
    bool IsStatic() const override { return true; }
    bool IsHideUnderCells() const override { return true; }

protected:
    Task<> TakeHit(std::optional<RemoveSources> source, bool withGoal) override;
    float IceScale() const override { return 0.8f; }

private:
    Field<bool> isCup{this, "IsCup"};
};

/// A bubble with extra moves in it.
class BubbleSlotView : public BaseIcedSlotView, public IAdditionalData {
public:
    bool IsStatic() const override { return true; }
    bool IsHideUnderCells() const override { return true; }
    int AdditionalData() const override { return _moves; }
    void SetAdditionalData(int moves) override;

protected:
    Task<> TakeHit(std::optional<RemoveSources> source, bool withGoal) override;

private:
    Field<Handle<Text>> text{this, "Text"};
    int _moves = 0;
};

/// The looks of a chip by the layers that it has left, from 1.
using ViewLayers = std::vector<Handle<SceneObject>>;

/// An apple in up to three wrappings.
class AppleSlotView : public BaseFloatingSlotView {
public:
    bool IsStatic() const override { return true; }
    void SetLayer(int layer) override;
    void Destroy() override;

protected:
    Task<> TakeHit(std::optional<RemoveSources> source, bool withGoal) override;
    Task<> LoseLayer() override;
    float IceScale() const override { return 0.8f; }

private:
    Field<ViewLayers> viewLayers{this, "ViewLayers"};
};

/// A crate under a lid and bands; in some a chick is waiting.
class BoxSlotView : public BaseIcedSlotView {
public:
    bool IsStatic() const override { return true; }
    void SetLayer(int layer) override;

protected:
    Task<> TakeHit(std::optional<RemoveSources> source, bool withGoal) override;
    Task<> LoseLayer() override;

private:
    bool HasChick() const { return bool(*chick); }

    Field<ViewLayers> viewLayers{this, "ViewLayers"};
    Field<TemplateOf<ClipPlayer>> boxEmpty{this, "BoxEmpty", Optional}; // falls apart
    Field<TemplateOf<ClipPlayer>> chick{this, "Chick", Optional};       // jumps out
};

} // namespace Tallow
