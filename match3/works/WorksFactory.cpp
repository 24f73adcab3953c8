#include "match3/works/WorksFactory.h"

#include "framework/logging/CrashReportInit.h"
#include "platform/core/QLog/LogManager.h"
#include "platform/core/Text.h"

#include <map>

namespace Tallow {

static constexpr auto& Log = QLog::LoggerOf<"WorksFactory">;

static auto& Registry() {
    static std::map<const WorksFactory::CommandType*, WorksFactory::Creator> registry;
    return registry;
}

void WorksFactory::Register(const CommandType& command, Creator creator) {
    if (!Registry().try_emplace(&command, creator).second)
        throw InvalidOperationError(Format("{0} has a work already", TypeName(command.info)));
}

std::shared_ptr<IFieldWork> WorksFactory::CreateWorkForCommand(QuillEngine::IFieldCommand& command,
                                                               IGameWorkedGameFieldView& field) {
    std::string name = TypeName(command.Type().info);
    auto creator = Registry().find(&command.Type());
    if (creator == Registry().end()) {
        Log().Warn(Format("Can't find work for command {0}", name));
        return nullptr;
    }
    try {
        auto work = creator->second(field, command);
        work->Start();
        return work;
    } catch (const std::exception&) {
        Log().Error(Format("{0}: {1}", name, ErrorText(std::current_exception())));
        CrashReportInit::TrackException(std::current_exception());
        return nullptr;
    }
}

} // namespace Tallow
