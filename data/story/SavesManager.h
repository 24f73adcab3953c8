#pragma once
#include "data/config/DataLoader.h"
#include "data/config/packs/ObjectsData.h"
#include "data/story/LevelContainer.h"
#include "data/story/SavedLevelData.h"

namespace Tallow {

/// The town's records. The game has no files of them: it works them out from its level events, so the two
/// can't disagree. A downloaded pack may bring its own.
namespace SavesManager {

/// The town's changes: downloaded ones when all of them can be read, else those that follow from the level
/// events.
SavedLevelsConfig Load(const DataLoader& loader, const ObjectsData& objects,
                       const std::vector<LevelContainer>& levels);

/// What the level events do to the town, one record for each level that changes it, and one for the
/// beginning.
std::vector<SavesContainer> GetNewSavesContainers(const ObjectsData& objects,
                                                  const std::vector<LevelContainer>& levels);

/// Writes the files of a `serialized_saves` pack in place of those in the folder.
void Save(const std::vector<SavesContainer>& saves, const std::filesystem::path& folder);

} // namespace SavesManager

} // namespace Tallow
