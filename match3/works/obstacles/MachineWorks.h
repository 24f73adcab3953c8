#pragma once
#include "match3/board/ViewFactories.h"
#include "match3/session/hud/GoalsView.h"
#include "match3/works/IFieldWork.h"

/// What belts and box generators do at the end of a move.
namespace Tallow {

/// All belts carry their chips one cell on; a chip that leaves a belt comes in at its start.
class ConveyorWork : public BaseFieldWork {
public:
    ConveyorWork(IGameWorkedGameFieldView& field, QuillEngine::Shared<QuillEngine::ConveyorCommand> command)
        : BaseFieldWork(field), _command(std::move(command)) {}
    void Start() override { Run(Move()); }

private:
    Task<> Move();
    void MoveConveyor(const std::vector<QuillEngine::ConveyorData>& contour);
    /// Half a cell along the belt there.
    glm::vec3 GetBonusForDirection(Index2D index) const;

    QuillEngine::Shared<QuillEngine::ConveyorCommand> _command;
};

/// A new box slides out of its generator, and pushes the row before it on.
class GenerateBoxWork : public BaseFieldWork {
public:
    GenerateBoxWork(IGameWorkedGameFieldView& field,
                    QuillEngine::Shared<QuillEngine::GenerateBoxCommand> command)
        : BaseFieldWork(field), _command(std::move(command)) {}
    void Start() override { Run(Generate()); }

private:
    Task<> Generate();
    /// Ends when the box is the top layer of its new cell.
    Task<> MoveBox(Handle<ICellView> box, Index2D from, Index2D to);

    Dependency<Tallow::GoalsView> GoalsView{this};
    Dependency<Tallow::ViewCellFactory> ViewCellFactory{this};
    QuillEngine::Shared<QuillEngine::GenerateBoxCommand> _command;
};

} // namespace Tallow
