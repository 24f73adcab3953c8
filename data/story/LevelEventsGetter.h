#pragma once
#include "data/resources/IMapProgression.h"
#include "data/story/LevelEventData.h"
#include "framework/container/Dependency.h"

namespace Tallow {

/// The designers' events of all levels.
namespace LevelEventDatasContainer {

std::shared_ptr<const LevelEventsConfig> Datas();
/// In their order; none for a level without a file.
std::vector<LevelEventData> GetEventData(int level);
/// The last level that has a file.
int LastLevel();

} // namespace LevelEventDatasContainer

/// Chooses the events of a visit: all at a new level, else only the kinds that repeat.
class LevelEventsGetter : public IDependent {
public:
    /// Beyond the story's end they are those of a plain level at its last building.
    std::vector<LevelEventData> Get(int level) const;
    /// The data of the first event of that type, if this is the level's first visit.
    std::optional<std::string> HasEventOnThisLevel(LevelEventType type) const;

private:
    Dependency<IMapProgression> MapProgression{this};
};

/// Looks ahead in the story, wherever the player is.
namespace LevelEventsUtils {

/// The data and the level of the first event of that type after that level.
std::optional<std::pair<std::string, int>> GetNextEventData(LevelEventType type, int fromLevel);
/// For each level from one to the other, whether winning it brings a present.
std::vector<bool> GetPresentsOnLevels(int fromLevel, int onLevel);

} // namespace LevelEventsUtils

} // namespace Tallow
