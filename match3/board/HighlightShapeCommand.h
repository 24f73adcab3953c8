#pragma once
#include "match3/board/BoardShapes.h"
#include "toolkit/fx/FXBuffer.h"
#include "toolkit/fx/FXObjects.h"
#include "toolkit/fx/FXRenderer.h"

namespace Tallow {

struct HighlightShapeData {
    FXObjectType HighlightObject = FXObjectType::None;
    Tallow::ShapeData ShapeData; // a shadow, whose mask marks the cells
};

/// Shades the level, all but some cells and perhaps a button.
class HighlightShapeCommand : public BaseCommandWithData<HighlightShapeData>, public IDependent {
public:
    void Execute() override;

private:
    Dependency<Tallow::HighlightingRenderer> HighlightingRenderer{this};
    Dependency<Tallow::FXBuffer> FXBuffer{this};
    Dependency<FXObjectsContainer> FxObjectsContainer{this};
};

/// Lets the shade fade away.
class RemoveHighlightingCommand : public ICommand, public IDependent {
public:
    void Execute() override;

private:
    Dependency<Tallow::HighlightingRenderer> HighlightingRenderer{this};
};

} // namespace Tallow
