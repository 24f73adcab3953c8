/*
 * Keeps the levels as the designers edit them and carries them between files, editor and game.
 * DataManager loads and sorts them; an event is then edited through a tree over its deserialized
 * data, and DataNode() brings tree and text back in step when it is asked. Saving also refreshes
 * the cached copies, from which discarded changes are restored. ParseToEditorLevelEvent reduces
 * the levels to what the game runs.
 */
#include "data/story/LevelContainer.h"

#include "data/story/ParserManager.h"
#include "platform/core/Files.h"
#include "platform/core/GameRun.h"
#include "platform/core/QLog/LogManager.h"

#include <tuple>

namespace Tallow {

static constexpr auto& LevelContainerLog = QLog::LoggerOf<"DataManager">;
static constexpr const char* LevelsPath = "config/serialized_levels";
static constexpr int RowHeight = 25;

LevelEventData LevelEvent::ToData() const {
    // Filled by position: the order must follow the fields of LevelEventData.
    return {Type,      Data, Description, ImageName, SortingQueueLayer, AchievementId, AnimationClipName,
            WorkerType};
}

bool LevelEvent::Compare(const LevelEvent& other) const {
    LevelEvent own = *this;
    if (own.AnimationClipName.Name.empty() && other.AnimationClipName.Name == "None")
        own.AnimationClipName = other.AnimationClipName;
    return WriteJson(own) == WriteJson(other);
}

void LevelEvent::RemoveField(size_t index) {
    const AnyField field = AnyValue::Of(*this).Fields().at(index);
    if (field.Value.GetKind() != AnyValue::Kind::Text) throw ArgumentError(field.Name + " is no text");
    field.Value.Set("");
}

void LevelEventTree::Read(const LevelEvent& event) {
    const IDataParser& parser = *ParserManager::GetDataParser(event.Type);
    auto object = parser.Deserialize(event.Data);
    DataNode fresh = NodeHelper::CreateBaseNode(parser.ValueOf(*object), "Data");
    // The tree's values live in _object, so the two are replaced together. With a tree in place,
    // the values are copied over and the fresh object is dropped.
    if (Root) {
        NodeHelper::UpdateDataNode(*Root, fresh);
    } else {
        Root = std::move(fresh);
        _object = std::move(object);
    }
    Type = event.Type;
    Data = event.Data;
}

void LevelEventTree::Write(LevelEvent& event) {
    // Both copies of the text are set, or DataNode() would take the tree's own change for an
    // outside one and read it back.
    event.Data = Data = ParserManager::SerializeData(event.Type, *_object);
}

DataNode* LevelEventDataContainer::DataNode() {
    if (_tree.Type != _levelEvent.Type) _tree = {};
    if (!ParserManager::GetDataParser(_levelEvent.Type)) return nullptr;
    const bool isNew = !_tree.Root;
    // Text changed from outside wins over marks: it is read first, and a mark is left for the next
    // call.
    if (isNew || _tree.Data != _levelEvent.Data)
        _tree.Read(_levelEvent);
    else if (NodeHelper::CheckIfNeedUpdateNode(*_tree.Root))
        _tree.Write(_levelEvent);
    if (isNew || NodeHelper::CheckIfNeedUpdateHeight(*_tree.Root)) UpdateElementHeight();
    return &*_tree.Root;
}

// Write needs the object behind the tree, so DataNode() must have built it before.
void LevelEventDataContainer::SetValue(const AnyValue& value, const JsonValue& json) {
    value.Set(json);
    _tree.Write(_levelEvent);
}

void LevelEventDataContainer::SetSelected(bool isSelected) {
    _isSelected = isSelected;
    UpdateElementHeight();
}

int LevelEventDataContainer::ListHeight() {
    const auto isDrawn = [](const AnyField& field) {
        return field.Name != "Data" && field.Name != "SortingLayer" && UiHelper::CanDrawField(field);
    };
    return RowHeight * int(std::ranges::count_if(AnyValue::Of(_levelEvent).Fields(), isDrawn));
}

void LevelEventDataContainer::UpdateElementHeight() {
    constexpr int Collapsed = 20, OwnRows = 3;
    // With four drawn fields an expanded event takes 3 * 25 + 4 * 25 = 175, and then what its tree
    // adds.
    _fullContainerHeight = _isSelected ? OwnRows * RowHeight + ListHeight() : Collapsed;
    if (_isSelected && _tree.Root)
        _fullContainerHeight += NodeHelper::GetAllDataNodesHeight(*_tree.Root) +
                                NodeHelper::GetAllSelectedElementsHeight(*_tree.Root);
}

bool LevelEventDataContainer::Compare(const LevelEventDataContainer& other) const {
    return _fullContainerHeight == other._fullContainerHeight && _levelEvent.Compare(other._levelEvent);
}

void LevelContainer::AddLevelEventContainer() {
    // Counts on from the last event's index rather than the size: 0 and 2, left after a removal,
    // are followed by 3.
    const int index = _levelEventsContainers.empty() ? 0 : _levelEventsContainers.back()._levelEventIndex + 1;
    _levelEventsContainers.push_back({._levelEventIndex = index});
}

void LevelContainer::RemoveLevelEventContainer(size_t index) {
    std::ignore = _levelEventsContainers.at(index); // refuses a wrong one
    _levelEventsContainers.erase(_levelEventsContainers.begin() + std::ptrdiff_t(index));
}

void LevelContainer::CopyLevelEventContainer(size_t index) {
    _copiedContainer = _levelEventsContainers.at(index);
}

void LevelContainer::PasteLevelContainer(size_t index) {
    LevelEventDataContainer& place = _levelEventsContainers.at(index);
    if (!_copiedContainer) return;
    // The copy takes over the expansion of the event it replaces, but keeps its own index.
    // Emptying _copiedContainer makes a second paste do nothing.
    _copiedContainer->SetSelected(place._isSelected);
    place = *std::exchange(_copiedContainer, std::nullopt);
}

void LevelContainer::DiscardChangesInLevelEvent(size_t index) {
    LevelEventDataContainer& event = _levelEventsContainers.at(index);
    // Matched by index and not by place, since adding and removing shift the places. The restored
    // event comes without a tree, which DataNode() builds again.
    if (const LevelContainer* saved = CashedContainer::Find(Level))
        for (const LevelEventDataContainer& own : saved->_levelEventsContainers)
            if (own._levelEventIndex == event._levelEventIndex) return void(event = own);
    LevelContainerLog().Error(
        Format("Level {0} was saved without an event {1}", Level, event._levelEventIndex));
}

bool LevelContainer::Compare(const LevelContainer& other) const {
    return Level == other.Level && Description == other.Description &&
           _levelEventIndex == other._levelEventIndex &&
           std::ranges::equal(_levelEventsContainers, other._levelEventsContainers,
                              &LevelEventDataContainer::Compare);
}

std::vector<LevelContainer> DataManager::Load(const DataLoader& loader) {
    auto levels = loader.LoadDownloadedFolder<LevelContainer>(LevelsPath);
    // True for an empty list as well, so without downloads the built-in levels are used; a single
    // level above 0 keeps the downloaded ones.
    if (std::ranges::all_of(levels, [](auto& level) { return level.Level <= 0; })) {
        LevelContainerLog().Info("Load default levels data");
        levels.clear();
        for (auto& level : loader.LoadBuildInFolder<LevelContainer>(LevelsPath))
            if (level) levels.push_back(std::move(*level));
    }
    if (levels.empty()) LevelContainerLog().Error("Cant find default levels !");
    std::ranges::stable_sort(levels, {}, &LevelContainer::Level);
    return levels;
}

void DataManager::Save(const std::vector<LevelContainer>& levels, const std::filesystem::path& assets) {
    auto& cashed = CashedContainer::CashedLevelsContainer();
    for (const LevelContainer& level : levels) {
        JsonHelper::WriteJson(level, assets / "Data/DataPacks" / LevelsPath /
                                         (DataHelper::GetLevelFormat(level.Level) + ".json"));
        // The old copy goes first, so a level saved twice stays in the cache once.
        std::erase_if(cashed, [&](const LevelContainer& old) { return old.Level == level.Level; });
        cashed.push_back(level);
    }
    std::ranges::stable_sort(cashed, {}, &LevelContainer::Level);
    LevelContainerLog().Info("ALL LEVELS SAVED!");
}

std::vector<LevelContainer>& CashedContainer::CashedLevelsContainer() {
    static PerRun<std::vector<LevelContainer>> levels;
    return *levels.Get([] { return new std::vector<LevelContainer>; });
}

const LevelContainer* CashedContainer::Find(int level) {
    // The pointer leads into the cached vector, so it must not be kept across a Save, which
    // changes that vector.
    const auto& levels = CashedLevelsContainer();
    const auto found = std::ranges::find(levels, level, &LevelContainer::Level);
    return found == levels.end() ? nullptr : &*found;
}

LevelEventsConfig DataHelper::ParseToEditorLevelEvent(const std::vector<LevelContainer>& levels) {
    LevelEventsConfig events;
    // Level 7 gets the key "7", without the zeros of its file name: FirstLevelEvent looks it up in
    // that form.
    for (const LevelContainer& level : levels)
        for (const auto& container : level._levelEventsContainers)
            events[std::to_string(level.Level)].push_back(container._levelEvent.ToData());
    return events;
}

} // namespace Tallow
