/*
 * Follows the episode's building. The first one, coming after None, isn't counted as a change, and
 * repeating the current one does nothing.
 */
#include "data/state/sections/EpisodeData.h"

namespace Tallow {

void EpisodeData::OnChanged(BuildingType type) {
    if (type == _type) return;
    if (_type != BuildingType::None) {
        _prevtype = _type;
        ++_changesCount;
    }
    Store(_type, type);
}

void EpisodeData::FromJson(std::string_view data) {
    UserData::FromJson(data);
    Invalidate();
}

} // namespace Tallow
