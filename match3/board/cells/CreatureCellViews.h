#pragma once
#include "match3/board/cells/FigureCellView.h"

/// The animals of the board.
namespace Tallow {

/// The base of the animals. Most of them fill their cell.
class CreatureCellView : public FigureCellView {
protected:
    bool IsInTheWay() const override { return !IsVisibleUnderLayers(); }
};

/// A mole in its hole: the first hit drives it away, the second fills the hole.
class MoleCellView : public CreatureCellView, public IViewWithLayers {
public:
    int Layer() const override { return _layer; }
    void SetLayer(int layer) override;
    bool IsReadyToCollect() const override { return _layer == 1; }
    void Activate(bool onCreate) override;
    Task<> Destroy(RemoveSource source) override;

private:
    int _layer = 1;
};

/// A snail: the first hit drives it into its shell, the second takes it away. Both count for its goal.
class SnailCellView : public CreatureCellView, public IViewWithLayers, public ISnailCell {
public:
    int Layer() const override { return _layer; }
    void SetLayer(int layer) override { _layer = layer; }
    bool IsReadyToRemove() const override { return _isReadyToRemove; }
    void Activate(bool onCreate) override;
    Task<> Destroy(RemoveSource source) override;

private:
    int _layer = 1;
    bool _isReadyToRemove = false;
};

/// A pig in the mud: caught by a hit on it, scared away by a match beside it.
class PigCellView : public CreatureCellView {
public:
    std::optional<RemoveSource> GoalAnimatedSource() const override { return RemoveSource::Directly; }
    void Activate(bool onCreate) override;
    Task<> Destroy(RemoveSource source) override;

private:
    Field<TemplateOf<ClipPlayer>> piggy{this, "Piggy"}; // leaps out of the mud when it is caught
};

/// A part of a mouse's burrow; the mouse sits in the last one.
class MouseCellView : public CreatureCellView, public IMouseCell {
public:
    bool IsReadyToCollect() const override { return HasMouse(); }
    void SetType(QuillEngine::MouseTypes type) override;
    void ChangeSpriteToTop() override;
    void Activate(bool onCreate) override;
    Task<> Destroy(RemoveSource source) override;

private:
    bool HasMouse() const { return Has(QuillEngine::MouseTypes::Bottom); }
    bool Has(QuillEngine::MouseTypes part) const { return HasAll(_type, part); }

    QuillEngine::MouseTypes _type{};
};

} // namespace Tallow
