/*
 * Finds the work for an engine command in a registry of creator functions, makes it, fills in its
 * dependencies and starts it. StartWork lets exceptions through; CreateWorkForCommand wraps it,
 * logs and tracks them, and returns null.
 */
#include "match3/works/WorksFactory.h"

#include "framework/container/DIContainerShell.h"
#include "framework/logging/CrashReportInit.h"
#include "platform/core/QLog/LogManager.h"
#include "platform/core/Text.h"

#include <map>

namespace Tallow {

static auto& Registry() {
    // Keyed by the address of the type object, so Register and Type() must refer to the same
    // object; an equal copy wouldn't be found.
    static std::map<const WorksFactory::CommandType*, WorksFactory::Creator> registry;
    return registry;
}

void WorksFactory::Register(const CommandType& command, Creator creator) {
    if (!Registry().try_emplace(&command, creator).second)
        throw InvalidOperationError(Format("{0} has a work already", TypeName(command.info)));
}

std::shared_ptr<IFieldWork> WorksFactory::StartWork(QuillEngine::IFieldCommand& command,
                                                    IGameWorkedGameFieldView& field) {
    auto creator = Registry().find(&command.Type());
    if (creator == Registry().end()) {
        Log().Warn(Format("Can't find work for command {0}", TypeName(command.Type().info)));
        return nullptr;
    }
    auto work = creator->second(field, command);
    // Must come before Start, which may already use the dependencies, as EndGameWork does with its
    // goal panel.
    if (auto* dependent = dynamic_cast<IDependent*>(work.get())) DIContainerShell::BuildUp(*dependent);
    work->Start();
    return work;
}

std::shared_ptr<IFieldWork> WorksFactory::CreateWorkForCommand(QuillEngine::IFieldCommand& command,
                                                               IGameWorkedGameFieldView& field) {
    try {
        return StartWork(command, field);
    } catch (const std::exception&) {
        Log().Error(TypeName(command.Type().info), std::current_exception());
        CrashReportInit::TrackException(std::current_exception());
        return nullptr;
    }
}

} // namespace Tallow
