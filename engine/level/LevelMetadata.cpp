/*
 * Looks up a cell's numbers by type: a missing layer count reads as 0, a missing additional value
 * as no value at all.
 */
#include "engine/level/LevelMetadata.h"

namespace Tallow::QuillEngine {

int CellMetadata::GetLayer(CellType type) const {
    auto found = Layers.find(type);
    return found == Layers.end() ? 0 : found->second;
}

std::optional<int> CellMetadata::GetAdditionalData(CellType type) const {
    auto found = AdditionalData.find(type);
    return found == AdditionalData.end() ? std::nullopt : std::optional(found->second);
}

} // namespace Tallow::QuillEngine
