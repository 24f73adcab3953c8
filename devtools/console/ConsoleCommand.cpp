#include "devtools/console/ConsoleCommand.h"

#include "data/progress/Match3Progression.h"
#include "devtools/cheats/Cheats.h"
#include "devtools/checkpoints/MapCheckpointSynchronizer.h"
#include "devtools/console/DebugConsole.h"
#include "server/api/Credentials.h"

namespace Tallow {

void ConsoleCommand::ClearKeyChain() {
    Cheats::The<CredentialsService>()->DeleteCredentials();
    Log().Info("Remove User Credentials");
}

void ConsoleCommand::ResetProgress() {
    auto* town = Cheats::CheckpointSynchronizer<MapCheckpointSynchronizer>();
    if (!town) throw NotFoundError("only the town can be reset");
    town->Reset();
}

void ConsoleCommand::SetLevel(int level) {
    if (level < 1) throw FormatError("levels begin with 1");
    Cheats::The<Match3ProgressionWrapper>()->SetLevel(level);
}

CommandsRegistration::CommandsRegistration() {
    constexpr const char* Description = "Remove user data on device storage";
    DebugConsole& console = *DebugConsole::Instance();
    console.Register("clear", Description, &ConsoleCommand::ClearKeyChain);
    console.Register("resetProgress", Description, &ConsoleCommand::ResetProgress);
    console.Register("setLevel", Description, &ConsoleCommand::SetLevel);
}

} // namespace Tallow
