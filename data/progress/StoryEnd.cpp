#include "data/progress/StoryEnd.h"

namespace Tallow {

/// The server may hold levels back, and the device may not have got all of them yet. A missing number is no
/// limit.
bool StoryEnd::IsReached() const {
    const int level = UserData->playerData.GetLevel(), written = Levels->LastWrittenLevel();
    const auto& config = ServerConfigs->ServerConfig().data;
    const int published = config && config->general ? config->general->lastLevel : 0;
    return (written > 0 && written < level) || (published > 0 && published < level);
}

} // namespace Tallow
