/*
 * Edits the list of levels, mostly by place within the range that EditorDataContainer has on show.
 * At turns such a place into a level, and pasting, removing and swapping also adjust the levels'
 * numbers. CashedContainer holds the copies that discarding goes back to and that GetEditedLevels
 * compares with.
 */
#include "devtools/story/LevelsContainer.h"

#include "devtools/story/EditorDataContainer.h"
#include "platform/core/QLog/LogManager.h"

namespace Tallow {

std::span<LevelContainer> LevelsContainer::CurrentLevelContainers() {
    const auto& document = *EditorDataContainer::Instance();
    const auto end = std::min(size_t(document.FinishLevel()), LevelsContainers.size());
    // FinishLevel counts from 1, so it serves as the index past the end. Bounding begin by end
    // keeps the length from wrapping below zero: start 4 and finish 5 over three levels give 3 and
    // 3, an empty span.
    const auto begin = std::min(size_t(document.StartIndex()), end);
    return std::span(LevelsContainers).subspan(begin, end - begin);
}

LevelContainer& LevelsContainer::At(size_t index) {
    const auto levels = CurrentLevelContainers();
    if (index >= levels.size()) throw ArgumentError(Format("There is no level at place {0}", index));
    return levels[index];
}

LevelContainer* LevelsContainer::SelectedLevelContainer() {
    const int selected = EditorDataContainer::Instance()->SelectedLevel();
    const auto found = std::ranges::find(LevelsContainers, selected, &LevelContainer::Level);
    return found == LevelsContainers.end() ? nullptr : &*found;
}

void LevelsContainer::CopyLevelContainer(size_t index) { _copied = At(index); }

void LevelsContainer::PasteLevelContainer(size_t index) {
    LevelContainer& place = At(index);
    if (!_copied) return;
    // The place keeps its number, whatever level the copy came from. Taking the copy out below
    // makes a second paste do nothing.
    _copied->Level = place.Level;
    place = *std::exchange(_copied, std::nullopt);
}

void LevelsContainer::RemoveLevelContainer(size_t index) {
    auto& document = *EditorDataContainer::Instance();
    // The place counts from the start of the shown range, the erasure from that of the vector:
    // with a StartIndex of 4, place 1 is index 5.
    const auto place = LevelsContainers.begin() + (&At(index) - LevelsContainers.data());
    document.SetSelectedLevel(std::max(int(index), 1));
    // Removing level 3 of five turns 4 and 5 into 3 and 4, so that no gap is left in the numbers.
    for (auto later = LevelsContainers.erase(place); later != LevelsContainers.end(); ++later) --later->Level;
    document.LoadBetweenElements(document.StartIndex(), document.FinishLevel());
}

void LevelsContainer::ChangeLevelsContainersPositions(size_t one, size_t other) {
    // Numbers stay with the places: for levels 2 and 5 the first swap makes them 5 and 2, and the
    // second brings 2 back to the first place with the other level's content.
    std::swap(At(one).Level, At(other).Level);
    std::swap(At(one), At(other));
}

void LevelsContainer::DiscardChangesInLevelContainer(size_t index) {
    LevelContainer& level = At(index);
    if (const LevelContainer* saved = CashedContainer::Find(level.Level)) level = *saved;
}

void LevelsContainer::DiscardAllChanges() {
    if (const auto& saved = CashedContainer::CashedLevelsContainer(); !saved.empty())
        LevelsContainers = saved;
}

std::vector<LevelContainer> LevelsContainer::GetEditedLevels() const {
    std::vector<LevelContainer> edited;
    std::ranges::copy_if(LevelsContainers, std::back_inserter(edited), [](const LevelContainer& level) {
        const LevelContainer* saved = CashedContainer::Find(level.Level);
        // A level without a saved copy counts as edited.
        return !saved || !level.Compare(*saved);
    });
    return edited;
}

void LevelsContainer::SetLevels(std::vector<LevelContainer> levels) {
    if (levels.empty()) return;
    // Copied before the move below empties the argument. The range comes last, because its end is
    // bounded by the size of the new list.
    CashedContainer::CashedLevelsContainer() = levels;
    LevelsContainers = std::move(levels);
    EditorDataContainer::Instance()->LoadBetweenElements(1, int(LevelsContainers.size()));
}

} // namespace Tallow
