#pragma once
#include "data/story/AnyValue.h"
#include "data/story/LevelEditorData.h"

#include <memory>

namespace Tallow {

/// Reads and writes the data strings of one kind of level event. A text that can't be read gives the
/// defaults, and a line in the log.
class IDataParser {
public:
    virtual ~IDataParser() = default;
    virtual std::unique_ptr<BaseLevelEditorData> CreateBaseData() const = 0;
    virtual std::unique_ptr<BaseLevelEditorData> Deserialize(std::string_view data) const = 0;
    virtual std::string Serialize(const BaseLevelEditorData& data) const = 0;
    /// The data for whoever doesn't know its layout.
    virtual AnyValue ValueOf(BaseLevelEditorData& data) const = 0;
};

/// Finds the parser of an event type; some types have none, and their data is read by whoever runs them.
namespace ParserManager {

const IDataParser* GetDataParser(LevelEventType type);
/// None for a type without a parser.
std::unique_ptr<BaseLevelEditorData> DeserializeData(std::string_view data, LevelEventType type);
std::string SerializeData(LevelEventType type, const BaseLevelEditorData& data);
/// A record kept as JSON, in place of the fields that the events' texts have.
template <class T>
T ParseData(std::string_view json) {
    return FromJson<T>(json);
}

} // namespace ParserManager
} // namespace Tallow
