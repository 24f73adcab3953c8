#pragma once
#include "data/config/DataLoader.h"
#include "data/story/DataNode.h"
#include "data/story/LevelEditorData.h"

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

    /// Whether they say the same: no animation may be "None" in the other one.
    bool Compare(const LevelEvent& other) const;
    /// Empties the text at that place among the fields.
    void RemoveField(size_t index);
};
BOOST_DESCRIBE_STRUCT(LevelEvent, (),
                      (Type, Description, ImageName, SortingLayer, SortingQueueLayer, AchievementId,
                       AnimationClipName, WorkerType, Data))

/// The tree in which an event's data is edited, with the object that it shows. A copied event has none: it
/// makes its own.
struct LevelEventTree {
    LevelEventTree() = default;
    LevelEventTree(const LevelEventTree&) {}
    LevelEventTree(LevelEventTree&&) = default;
    LevelEventTree& operator=(const LevelEventTree&) { return *this = LevelEventTree(); }
    LevelEventTree& operator=(LevelEventTree&&) = default;

    /// Shows the event's data; what is expanded stays so.
    void Read(const LevelEvent& event);
    /// Writes it anew.
    void Write(LevelEvent& event);

    std::optional<DataNode> Root;
    LevelEventType Type = LevelEventType::None;
    std::string Data; // as last read or written

private:
    std::unique_ptr<BaseLevelEditorData> _object;
};

/// An event with what the designers' editor keeps about it.
struct LevelEventDataContainer {
    int _levelEventIndex = 0;
    LevelEvent _levelEvent;
    int _fullContainerHeight = 0;
    bool _isSelected = false;
    LevelEventTree _tree; // never written

    /// The tree of the event's data, or none for a type whose data has no known layout. The data is written
    /// anew once a node is marked, and not before: to look at what can't be read doesn't lose it.
    Tallow::DataNode* DataNode();
    /// Changes a value of that tree, and with it the event's data.
    void SetValue(const AnyValue& value, const JsonValue& json);

    /// Whether it is expanded in the editor.
    void SetSelected(bool isSelected);
    void UpdateElementHeight();
    /// The height of the event's own fields.
    int ListHeight();
    bool Compare(const LevelEventDataContainer& other) const;
};
BOOST_DESCRIBE_STRUCT(LevelEventDataContainer, (),
                      (_levelEventIndex, _levelEvent, _fullContainerHeight, _isSelected))

/// One file of `serialized_levels`: the events of a level, in the order in which they run. The editor changes
/// them by their place; a wrong one is a `std::out_of_range`.
struct LevelContainer {
    std::string _cashedLevelEventContainersData;
    std::vector<LevelEventDataContainer> _levelEventsContainers;
    int _levelEventIndex = 0;
    std::string Description = "Empty";
    int Level = 0;
    std::optional<LevelEventDataContainer> _copiedContainer; // never written

    void AddLevelEventContainer();
    void RemoveLevelEventContainer(size_t index);
    void CopyLevelEventContainer(size_t index);
    /// Replaces an event by the copied one, once.
    void PasteLevelContainer(size_t index);
    /// Takes an event back from `CashedContainer`.
    void DiscardChangesInLevelEvent(size_t index);
    bool Compare(const LevelContainer& other) const;
};
BOOST_DESCRIBE_STRUCT(LevelContainer, (),
                      (_cashedLevelEventContainersData, _levelEventsContainers, _levelEventIndex, Description,
                       Level))

namespace DataManager {

/// The events of all levels, by level: the downloaded ones when all of them can be read, else those of the
/// game.
std::vector<LevelContainer> Load(const DataLoader& loader);
/// The editor's writer: a file for each level, among those assets.
void Save(const std::vector<LevelContainer>& levels, const std::filesystem::path& assets);

} // namespace DataManager

/// The levels as the editor last loaded or saved them: what discarded changes go back to.
namespace CashedContainer {

std::vector<LevelContainer>& CashedLevelsContainer();
/// None for a level that is new.
const LevelContainer* Find(int level);

} // namespace CashedContainer

namespace DataHelper {

/// The name of a level's file, without its ending: "level_00007".
inline std::string GetLevelFormat(int level) { return Format("level_{0:00000}", level); }
/// The events as the town runs them. A level without any has no entry.
LevelEventsConfig ParseToEditorLevelEvent(const std::vector<LevelContainer>& levels);

} // namespace DataHelper
} // namespace Tallow
