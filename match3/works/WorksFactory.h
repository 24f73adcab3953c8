#pragma once
#include "match3/works/IFieldWork.h"

namespace Tallow {

/// Makes the work that plays a command. Each type of command is played by one type of work.
namespace WorksFactory {

using Creator = std::shared_ptr<IFieldWork> (*)(IGameWorkedGameFieldView& field,
                                                QuillEngine::IFieldCommand& command);
using CommandType = QuillEngine::IFieldCommand::CommandType;

/// A second one for the same command is refused.
void Register(const CommandType& command, Creator creator);

/// The work's constructor takes the board and the command, as `const TCommand&` or to keep as
/// `Shared<TCommand>`.
template <class TCommand, class TWork>
void Register() {
    Register(TCommand::OwnType, [](IGameWorkedGameFieldView& field, QuillEngine::IFieldCommand& command) {
        auto& own = static_cast<TCommand&>(command);
        if constexpr (std::is_constructible_v<TWork, IGameWorkedGameFieldView&,
                                              QuillEngine::Shared<TCommand>>)
            return std::shared_ptr<IFieldWork>(
                std::make_shared<TWork>(field, QuillEngine::Shared<TCommand>(&own)));
        else
            return std::shared_ptr<IFieldWork>(std::make_shared<TWork>(field, own));
    });
}

/// The work, started. None when there is none for the command or it failed, which is logged.
std::shared_ptr<IFieldWork> CreateWorkForCommand(QuillEngine::IFieldCommand& command,
                                                 IGameWorkedGameFieldView& field);
/// The same, but a failure is thrown.
std::shared_ptr<IFieldWork> StartWork(QuillEngine::IFieldCommand& command, IGameWorkedGameFieldView& field);

} // namespace WorksFactory
} // namespace Tallow
