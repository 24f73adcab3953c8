#pragma once
#include "match3/board/cells/FigureCellView.h"
#include "platform/graphics/renderers/SpriteRenderer.h"

/// What grows on the board.
namespace Tallow {

class GoalsView;

/// A creeper that closes over its cell and opens again, move by move.
class LianaCellView : public FigureCellView, public IAdditionalData {
public:
    bool IsExplosionBlocking() const override { return true; }
    bool IsTopLevel() const override { return true; }
    /// One of `LianaTypes`.
    int AdditionalData() const override { return int(_state); }
    void SetAdditionalData(int data) override;
    void SwitchState();
    Task<> Destroy(RemoveSource source) override;

private:
    QuillEngine::LianaTypes _state = QuillEngine::LianaTypes::Close;
};

/// A bed in which a rose grows, a stage for each hit. It is told at once, and catches up clip by clip.
class FlowerbedCellView : public FigureCellView, public IAdditionalData, public IDependent {
public:
    static constexpr int LastStateId = 3;

    int AdditionalData() const override { return _stage; }
    void SetAdditionalData(int stage) override;
    /// Its rose flies to the goal as soon as it is in bloom, and the bed begins anew.
    void Throw();

private:
    void CatchUp();
    Task<> Grow();
    Task<> Show(int stage);

    Dependency<Tallow::GoalsView> GoalsView{this};
    int _stage = 0, _rosesOwed = 0;
    std::optional<int> _shownStage;
    bool _isGrowing = false;
};

/// Ears of wheat; the field that they stand in is drawn for all cells together.
class WheatCellView : public FigureCellView {
public:
    void Activate(bool onCreate) override;

private:
    Task<> Grow();

    Field<Handle<SpriteRenderer>> _renderer{this, "Renderer"}; // once it has grown
};

} // namespace Tallow
