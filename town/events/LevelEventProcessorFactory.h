#pragma once
#include "town/events/BaseLevelEventProcessor.h"

namespace Tallow {

/// The table that says which processor acts out which kind of level event. It is a service of the town's
/// scene, and each matter enters its rows in its dependencies file.
class LevelEventProcessorFactory {
public:
    using Condition = std::function<bool(const LevelEventData&)>;

    /// A row with a condition goes before the plain one of its type.
    template <class Processor>
    void Register(LevelEventType type, Condition when = {}) {
        const auto place = when ? _rows.begin() : _rows.end();
        _rows.insert(place, {type, std::move(when), [] { return std::make_shared<Processor>(); }});
    }

    /// Initialised; none for an event without a row. Throws for a record that can't be read.
    std::shared_ptr<BaseLevelEventProcessor> Build(int level, const LevelEventData& data) const;

private:
    struct Row {
        LevelEventType Type;
        Condition When;
        std::function<std::shared_ptr<BaseLevelEventProcessor>()> Make;
    };
    std::vector<Row> _rows;
};

} // namespace Tallow
