#pragma once
#include "match3/board/ViewFactories.h"
#include "match3/session/hud/GoalsView.h"
#include "match3/works/IFieldWork.h"

namespace Tallow {

/// Builds the board at the start of a level.
class AddCellsWork : public BaseFieldWork {
public:
    AddCellsWork(IGameWorkedGameFieldView& field, QuillEngine::Shared<QuillEngine::AddCellsCommand> command)
        : BaseFieldWork(field), _command(std::move(command)) {}
    void Start() override;

private:
    void AddCell(Index2D index, const QuillEngine::CreatableCell& cell);

    Dependency<Tallow::GoalsView> GoalsView{this};
    Dependency<Tallow::ViewCellFactory> ViewCellFactory{this};
    QuillEngine::Shared<QuillEngine::AddCellsCommand> _command;
};

/// A cell gets a new layer during play.
class AddCellWork : public BaseFieldWork {
public:
    AddCellWork(IGameWorkedGameFieldView& field, QuillEngine::Shared<QuillEngine::AddCellCommand> command)
        : BaseFieldWork(field), _command(std::move(command)) {}
    void Start() override;

private:
    Dependency<Tallow::GoalsView> GoalsView{this};
    Dependency<Tallow::ViewCellFactory> ViewCellFactory{this};
    QuillEngine::Shared<QuillEngine::AddCellCommand> _command;
};

/// Wheat or water has spread: its ground is drawn anew.
class UpdateFieldWork : public BaseFieldWork {
public:
    UpdateFieldWork(IGameWorkedGameFieldView& field, const QuillEngine::UpdateFieldCommand& command)
        : BaseFieldWork(field), _cellType(command.CellType) {}
    void Start() override { Run(Update()); }

private:
    Task<> Update();
    CellType _cellType;
};

/// Cells show that they have withstood a hit.
class EvadeCellsWork : public BaseFieldWork {
public:
    EvadeCellsWork(IGameWorkedGameFieldView& field,
                   QuillEngine::Shared<QuillEngine::EvadeDestroyCommand> command)
        : BaseFieldWork(field), _command(std::move(command)) {}
    void Start() override;

private:
    QuillEngine::Shared<QuillEngine::EvadeDestroyCommand> _command;
};

} // namespace Tallow
