/*
 * Turns a record into an initialised processor by taking the first row whose type and condition
 * both fit, so the order of the rows decides; without such a row it logs the type and returns
 * null.
 */
#include "town/events/LevelEventProcessorFactory.h"

namespace Tallow {

std::shared_ptr<BaseLevelEventProcessor> LevelEventProcessorFactory::Build(int level,
                                                                           const LevelEventData& data) const {
    for (const Row& row : _rows) {
        if (row.Type != data.Type || (row.When && !row.When(data))) continue;
        auto processor = row.Make();
        processor->Init(level, data);
        return processor;
    }
    Log().Info(Format("No processor for the level event {0}: it is left out", EnumName(data.Type)));
    return nullptr;
}

} // namespace Tallow
