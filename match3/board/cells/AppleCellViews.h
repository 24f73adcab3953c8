#pragma once
#include "engine/model/Index2D.h"
#include "match3/board/cells/FigureCellView.h"
#include "platform/graphics/renderers/SpriteRenderer.h"

/// The girl who walks a cell for each apple, her road, and the tree at its end.
namespace Tallow {

enum class AppleGirlStateTypes { Idle, SackIn, SackOut, Walking, Hit };

/// The girl with her sack. She only acts; her work moves her.
class AppleGirlCellView : public FigureCellView {
public:
    void OnCreated() override;
    /// Ends when she has shouldered the sack, and walks.
    Task<> StartMoving();
    /// She puts it down; whatever she is told meanwhile goes first.
    void StopMoving() { Tasks().Run(PutSackDown()); }
    /// Ends when she has struck what is in her way.
    Task<> Hit();
    void Face(bool isLeft);

private:
    void Idle();
    Task<> PutSackDown();

    AppleGirlStateTypes _state{};
};

/// A piece of her road, which joins up with its neighbours.
class AppleRoadCellView : public BaseCellView {
public:
    void SetNeighbors(bool hasTop, bool hasRight, bool hasBottom, bool hasLeft);

private:
    using Piece = Field<std::shared_ptr<const Sprite>>;
    Piece endLeft{this, "EndLeft"}, endTop{this, "EndTop"}, endBottom{this, "EndBottom"},
        vertical{this, "Vertical"}, horizontal{this, "Horizontal"}, cornerTopRight{this, "CornerTopRight"},
        cornerBottomRight{this, "CornerBottomRight"};
    Field<Handle<SpriteRenderer>> renderer{this, "Renderer"};
};

/// The tree at the end of her road.
class AppleTreeCellView : public BaseCellView {
public:
    /// Its apples fly to the girl beside it.
    void Win(QuillEngine::Index2D appleGirlIndex, QuillEngine::Index2D appleTreeIndex);

private:
    Field<std::shared_ptr<const Sprite>> off{this, "Off"};
    Field<Handle<SpriteRenderer>> renderer{this, "Renderer"};
};

} // namespace Tallow
