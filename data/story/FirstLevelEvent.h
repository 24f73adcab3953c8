#pragma once

#include "data/config/DataHolder.h"
#include "data/story/ParserManager.h"

namespace Tallow {

/// The arguments of a level's first event of that type; none if it has no such event.
template <class Data>
std::optional<Data> FirstLevelEvent(int level, LevelEventType type) {
    const auto levels = DataHolder::Instance().TryGetData<LevelEventsConfig>();
    if (!levels) throw NotFoundError("level events config not found");
    if (const auto* events = levels->TryGet(std::to_string(level)))
        for (const LevelEventData& event : *events)
            if (event.Type == type)
                return dynamic_cast<Data&>(*ParserManager::DeserializeData(event.Data, event.Type));
    return {};
}

} // namespace Tallow
