#pragma once
#include "match3/board/ViewFactories.h"
#include "match3/session/LevelStatsProvider.h"
#include "match3/works/IFieldWork.h"

namespace Tallow {

/// The base of works that put chips on the board.
class BaseAddSlotWork : public BaseMoveFieldWork {
protected:
    using BaseMoveFieldWork::BaseMoveFieldWork;

    /// Shows a chip of the engine at its place; none, with a warning, when that is taken. A new one waits out
    /// of sight until it moves onto the board.
    ISlotView* AddSlotView(const QuillEngine::CreatableSlot& slot, bool isNew = false);
    /// Puts it in the place of what stands there, and shows how it appears.
    void AddSlotViewWithAppear(const QuillEngine::CreatableSlot& slot,
                               std::function<void(ISlotView&)> onAppeared = {});

private:
    Dependency<Tallow::ViewSlotFactory> ViewSlotFactory{this};
};

class AddSlotWork : public BaseAddSlotWork {
public:
    AddSlotWork(IGameWorkedGameFieldView& field, QuillEngine::Shared<QuillEngine::AddSlotCommand> command)
        : BaseAddSlotWork(field), _command(std::move(command)) {}
    void Start() override;

private:
    QuillEngine::Shared<QuillEngine::AddSlotCommand> _command;
};

/// The chips at the start of a level.
class AddSlotsWork : public BaseAddSlotWork {
public:
    AddSlotsWork(IGameWorkedGameFieldView& field, QuillEngine::Shared<QuillEngine::AddSlotsCommand> command)
        : BaseAddSlotWork(field), _command(std::move(command)) {}
    void Start() override;

private:
    QuillEngine::Shared<QuillEngine::AddSlotsCommand> _command;
};

/// A chip takes the place of another.
class ChangeSlotWork : public BaseAddSlotWork {
public:
    ChangeSlotWork(IGameWorkedGameFieldView& field,
                   QuillEngine::Shared<QuillEngine::ChangeSlotCommand> command)
        : BaseAddSlotWork(field), _command(std::move(command)) {}
    void Start() override;

private:
    QuillEngine::Shared<QuillEngine::ChangeSlotCommand> _command;
};

/// The boosters that the player has brought take the places of chips, a moment after the level has begun.
class PutBoostersWork : public BaseAddSlotWork {
public:
    PutBoostersWork(IGameWorkedGameFieldView& field,
                    QuillEngine::Shared<QuillEngine::SetBoostersCommand> command)
        : BaseAddSlotWork(field), _command(std::move(command)) {}
    void Start() override { Run(PutBoosters()); }

private:
    Task<> PutBoosters();

    Dependency<Tallow::LevelStatsProvider> LevelStatsProvider{this};
    QuillEngine::Shared<QuillEngine::SetBoostersCommand> _command;
};

} // namespace Tallow
