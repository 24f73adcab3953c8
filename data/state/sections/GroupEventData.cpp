/*
 * Keeps the group event as JSON text and parses it anew at each read, so text that can't be parsed
 * gives the reader no event and the log an error. The paths of pictures lie beside it in a map by
 * key.
 */
#include "data/state/sections/GroupEventData.h"

#include "platform/core/QLog/LogManager.h"

namespace Tallow {

std::optional<GroupEventObject> GroupEventData::GroupEventObject() const {
    if (_groupEventObject.empty()) return {};
    try {
        return Tallow::FromJson<std::optional<Tallow::GroupEventObject>>(_groupEventObject);
    } catch (const Exception& error) {
        Log().Error("The group event can't be read: " + error.Message());
        return {};
    }
}

void GroupEventData::SetGroupEventObject(const std::optional<Tallow::GroupEventObject>& event) {
    // No event is kept as empty text, which the getter answers with none before it tries to parse.
    Store(_groupEventObject, event ? Tallow::ToJson(*event) : "");
}

std::string GroupEventData::GetPicturePath(const std::string& key) const {
    return _picturesPath.ValueOr(key, "");
}

std::vector<std::string> GroupEventData::PicturesPath() const {
    std::vector<std::string> keys;
    for (const auto& [key, path] : _picturesPath) keys.push_back(key);
    return keys;
}

void GroupEventData::Clear(bool) {
    _currentCount = _wonCount = _startLevelFinished = _currentEventId = _joiningEventId = _joiningCount = 0;
    ClearPicturePaths();
}

} // namespace Tallow
