/*
 * Holds the state of the story's editor and turns it into JSON and back, for the preferences as
 * well as for undo. Save and TryToRestore do the conversion; SaveParams and LoadParams tie them to
 * the preferences, and LoadParams then sets the result against the level files. The selection and
 * the end of the shown range are bounded by the number of levels, so the levels have to be there
 * first.
 */
#include "devtools/story/EditorDataContainer.h"

#include "platform/core/Preferences.h"
#include "platform/core/QLog/LogManager.h"

namespace Tallow {

static constexpr const char* DocumentKey = "levelConfig";

void EditorDataContainer::LoadBetweenElements(int first, int last) {
    // Two numbers, both included, become an index and a number: 3 and 5 of ten levels give 2 and
    // 5. A last below the first shows the first alone.
    _startIndex = std::max(first - 1, 0);
    _finishLevel = std::clamp(std::max(first, last), 0, int(LevelsContainer.LevelsContainers.size()));
}

void EditorDataContainer::LoadAllLevels() {
    LoadBetweenElements(1, int(LevelsContainer.LevelsContainers.size()) + 1);
}

int EditorDataContainer::SelectedLevel() {
    // The first call selects level 1, which may also move the focus or change a panel's level.
    // Without levels the selection is refused and 0 remains.
    if (_selectedLevel == 0) SetSelectedLevel(1);
    return _selectedLevel;
}

void EditorDataContainer::SetSelectedLevel(int level) {
    if (level < 1 || level > int(LevelsContainer.LevelsContainers.size())) return;
    _selectedLevel = level;
    if (auto view = std::ranges::find(Views, level, &EditingViewData::Level); view != Views.end())
        CurrentSelectedViewId = view->ViewId;
    else if (EditingViewData* focused = GetView(CurrentSelectedViewId))
        focused->Level = level;
}

void EditorDataContainer::SetView(int id, int level) {
    // A panel that is there already keeps its level.
    if (!GetView(id)) Views.push_back({id, level});
}

EditingViewData* EditorDataContainer::GetView(int id) {
    const auto view = std::ranges::find(Views, id, &EditingViewData::ViewId);
    return view == Views.end() ? nullptr : &*view;
}

EditingViewData* EditorDataContainer::GetSecondView(int id) {
    const auto view = std::ranges::find_if(Views, [&](const auto& other) { return other.ViewId != id; });
    return view == Views.end() ? nullptr : &*view;
}

void EditorDataContainer::SetUpLevelScroll(bool scroll) {
    _upLevelScroll = scroll;
    if (scroll) _downLevelScroll = false;
}

void EditorDataContainer::SetDownLevelScroll(bool scroll) {
    _downLevelScroll = scroll;
    if (scroll) _upLevelScroll = false;
}

void EditorDataContainer::SaveParams() { Preferences::SetString(DocumentKey, Save()->GetState()); }

bool EditorDataContainer::LoadParams() {
    if (!TryToRestore(BaseMemento(Preferences::GetString(DocumentKey)))) return false;
    auto files = DataManager::Load(DataLoader());
    // Lengths count in this comparison too. On a match only the saved copies are renewed and the
    // shown range survives; otherwise SetLevels replaces the levels and shows them all, unless the
    // files gave none.
    if (std::ranges::equal(LevelsContainer.CurrentLevelContainers(), files, &LevelContainer::Compare))
        CashedContainer::CashedLevelsContainer() = std::move(files);
    else
        LevelsContainer.SetLevels(std::move(files));
    return true;
}

void EditorDataContainer::ResetParams() {
    Preferences::DeleteKey(DocumentKey);
    *this = EditorDataContainer(); // the history keeps its originator
}

std::optional<BaseMemento> EditorDataContainer::Save() { return BaseMemento(ToJson(*this)); }

bool EditorDataContainer::TryToRestore(const BaseMemento& memento) {
    if (memento.GetState().empty()) {
        Log().Warn("State is empty !!!");
        return false;
    }
    const JsonValue state = ParseJson(memento.GetState());
    if (state.is_null()) {
        Log().Warn("Can't restore config !!!");
        return false;
    }
    // Reading goes into a copy, so that an exception halfway leaves the document as it was.
    EditorDataContainer restored = *this;
    ReadJson(state, restored);
    *this = std::move(restored);
    return true;
}

} // namespace Tallow
