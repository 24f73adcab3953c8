#pragma once
#include "platform/core/OrderedMap.h"
#include "platform/scene/Singletons.h"

#include <variant>

namespace Tallow {

/// The commands that a tester may type. Each takes nothing or one whole number.
class DebugConsole : public NSSingleton<DebugConsole> {
public:
    using Operation = std::variant<void (*)(), void (*)(int)>;

    void Register(std::string name, std::string description, Operation operation);
    /// A line for each command.
    std::vector<std::string> Describe() const;
    /// Runs a line such as "setLevel 25", and answers with another one, whatever goes wrong.
    std::string Execute(std::string_view line) const;

private:
    struct Command {
        std::string Description;
        DebugConsole::Operation Operation;
    };
    void Run(const Command& command, std::string_view argument) const;

    OrderedMap<std::string, Command> _commands;
};

} // namespace Tallow
