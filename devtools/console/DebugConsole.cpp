#include "devtools/console/DebugConsole.h"

namespace Tallow {

void DebugConsole::Register(std::string name, std::string description, Operation operation) {
    _commands[std::move(name)] = {std::move(description), operation};
}

std::vector<std::string> DebugConsole::Describe() const {
    std::vector<std::string> lines;
    for (const auto& [name, command] : _commands)
        lines.push_back(Format("{0}{1}: {2}", name, command.Operation.index() == 0 ? "" : " NUMBER",
                               command.Description));
    return lines;
}

std::string DebugConsole::Execute(std::string_view line) const {
    line = Trim(line);
    const size_t end = std::min(line.find(' '), line.size());
    const std::string name(line.substr(0, end));
    try {
        const Command* command = _commands.TryGet(name);
        if (!command) throw NotFoundError("there is no such command");
        Run(*command, Trim(line.substr(end)));
        return name + ": done";
    } catch (const std::exception& error) {
        return Format("{0} failed: {1}", name, error.what());
    }
}

void DebugConsole::Run(const Command& command, std::string_view argument) const {
    if (const auto* withNumber = std::get_if<void (*)(int)>(&command.Operation))
        return (*withNumber)(ParseInt(argument));
    if (!argument.empty()) throw FormatError("it takes no argument");
    std::get<void (*)()>(command.Operation)();
}

} // namespace Tallow
