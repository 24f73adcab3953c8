#pragma once
#include "match3/board/cells/FigureCellView.h"

/// What brings things onto the board, or carries them over it.
namespace Tallow {

/// Pushes boxes out where its arrow points.
class BoxGeneratorCellView : public BaseCellView, public IDirectedCell {
public:
    void SetDirection(QuillEngine::Direction direction) override;

private:
    Field<Handle<SceneObject>> arrow{this, "Arrow"};
};

/// A cell of a belt. A straight run of them has a roller at each end.
class ConveyorCellView : public BaseCellView, public IConveyorCell {
public:
    QuillEngine::ConveyorDirection Direction() const override { return _direction; }
    void SetDirection(QuillEngine::ConveyorDirection direction) override;
    /// Left and right as they are on a belt that runs to the right.
    void SetNeighbors(bool hasLeft, bool hasRight) override;

private:
    Field<Handle<SceneObject>> bg{this, "Belt"}, entrance{this, "Entrance"}, exit{this, "Exit"};
    QuillEngine::ConveyorDirection _direction{};
};

/// The spring from which water spreads.
class WaterGeneratorCellView : public FigureCellView {
public:
    void Activate(bool) override { Rest("00_loop"); }
    /// It gushes.
    void Animate() { Act("01_water", "00_loop"); }
};

} // namespace Tallow
