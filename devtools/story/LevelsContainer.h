#pragma once
#include "data/story/LevelContainer.h"

#include <span>

namespace Tallow {

/// All levels of the story while they are edited. What is done to a whole level goes by its place among those
/// on show; a wrong one is an `ArgumentError`.
class LevelsContainer {
public:
    /// In their order.
    std::vector<LevelContainer> LevelsContainers;
    SerializedVector3 ScrollPosition;

    /// Those on show. Good until levels are added, removed or restored.
    std::span<LevelContainer> CurrentLevelContainers();
    /// None while there are no levels.
    LevelContainer* SelectedLevelContainer();

    void CopyLevelContainer(size_t index);
    /// Replaces a level by the copied one, once.
    void PasteLevelContainer(size_t index);
    /// The levels after it move up by one.
    void RemoveLevelContainer(size_t index);
    void ChangeLevelsContainersPositions(size_t one, size_t other);

    /// Back to the levels as they were loaded or saved.
    void DiscardChangesInLevelContainer(size_t index);
    void DiscardAllChanges();
    /// Those that were changed since.
    std::vector<LevelContainer> GetEditedLevels() const;

    /// Begins anew with levels that were just loaded, and shows them all.
    void SetLevels(std::vector<LevelContainer> levels);

private:
    LevelContainer& At(size_t index);

    std::optional<LevelContainer> _copied;
};
BOOST_DESCRIBE_STRUCT(LevelsContainer, (), (LevelsContainers, ScrollPosition))

} // namespace Tallow
