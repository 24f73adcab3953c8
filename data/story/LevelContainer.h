#pragma once
#include "data/config/DataLoader.h"
#include "data/story/LevelEventData.h"

namespace Tallow {

/// A level event as it stands in a file of `serialized_levels`.
struct LevelEvent {
    LevelEventType Type = LevelEventType::None;
    std::string Description, ImageName, SortingLayer; // the layer's name is for the designers
    SortableQueueLayers SortingQueueLayer = SortableQueueLayers::Default;
    int AchievementId = 0;
    CharacterAnimationName AnimationClipName;
    WorkerTypeLevelEvent WorkerType = WorkerTypeLevelEvent::Default;
    std::string Data;

    LevelEventData ToData() const;
};
BOOST_DESCRIBE_STRUCT(LevelEvent, (),
                      (Type, Description, ImageName, SortingLayer, SortingQueueLayer, AchievementId,
                       AnimationClipName, WorkerType, Data))

/// An event with what the designers' editor keeps about it.
struct LevelEventDataContainer {
    int _levelEventIndex = 0;
    LevelEvent _levelEvent;
    int _fullContainerHeight = 0;
    bool _isSelected = false;
};
BOOST_DESCRIBE_STRUCT(LevelEventDataContainer, (),
                      (_levelEventIndex, _levelEvent, _fullContainerHeight, _isSelected))

/// One file of `serialized_levels`: the events of a level, in the order in which they run.
struct LevelContainer {
    std::string _cashedLevelEventContainersData;
    std::vector<LevelEventDataContainer> _levelEventsContainers;
    int _levelEventIndex = 0;
    std::string Description = "Empty";
    int Level = 0;
};
BOOST_DESCRIBE_STRUCT(LevelContainer, (),
                      (_cashedLevelEventContainersData, _levelEventsContainers, _levelEventIndex, Description,
                       Level))

namespace DataManager {

/// The events of all levels, by level: the downloaded ones when all of them can be read, else those of the
/// game.
std::vector<LevelContainer> Load(const DataLoader& loader);

} // namespace DataManager

namespace DataHelper {

/// The name of a level's file, without its ending: "level_00007".
inline std::string GetLevelFormat(int level) { return Format("level_{0:00000}", level); }
/// The events as the town runs them. A level without any has no entry.
LevelEventsConfig ParseToEditorLevelEvent(const std::vector<LevelContainer>& levels);

} // namespace DataHelper
} // namespace Tallow
