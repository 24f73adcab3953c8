/*
 * Lays the table: gives the cups their level, look and state, and passes locks on to them and the
 * vase. Init fetches the dependencies and loads the cups, so it must come before HasCupToFill,
 * which reads the states that were set there.
 */
#include "events/kitchen/scene/CookingEventLevelsController.h"

#include "data/config/DataHolder.h"
#include "data/resources/CookingEventLevelsContainer.h"
#include "framework/container/DIContainerShell.h"

namespace Tallow {

REGISTER_COMPONENT(CookingEventLevelsController);

void CookingEventLevelsController::Init(const std::vector<int>& levels) {
    // Dependencies come first, as StateOf asks MapProgression and CookingEvent while the cups
    // load.
    DIContainerShell::BuildUp(*this);
    if (*deviceType == DeviceType::Tablet) Object().SetLocalScale(glm::vec3(0.85f));
    LoadLevels(levels);
}

void CookingEventLevelsController::LoadLevels(const std::vector<int>& levels) {
    const auto packages = DataHolder::Instance().TryGetData<StartLevelPackagesData>();
    const auto& cups = *cookingEventLevelViews;
    // Stops at the shorter list: cups without a level aren't loaded, and levels without a cup are
    // passed over.
    for (size_t i = 0; i < cups.size() && i < levels.size(); ++i) {
        const int step = int(i) + 1;
        const LevelType type = CookingEventLevelsContainer::Instance()->GetDifficulty(std::to_string(step));
        cups[i]->Load({.level = levels[i],
                       .startLevelPackageDatas = packages->data,
                       .openWindowCommand = &*OpenWindowCommand,
                       .title = Format("{0}/{1}", step, int(cups.size())),
                       .levelNum = step,
                       .state = StateOf(step),
                       .levelInfoData = LevelInfo->Info(),
                       .sprite = cupImageStates->Of(type),
                       .material = cupTextMaterial->Of(type)});
    }
}

LevelViewState CookingEventLevelsController::StateOf(int step) const {
    using enum LevelViewState;
    const int reached = MapProgression->GetCurrentLevel();
    // The teapot comes again when the game was closed before the award was taken.
    const bool isToFill = MapProgression->IsNewLevelOpened() || CookingEvent->GetAwards();
    // With 4 reached, step 3 is JustFinished if there is a cup to fill and Finished if not; steps
    // 1 and 2 are Finished, 4 is Active, and 5 onwards are Blocked.
    if (step + 1 == reached && isToFill) return JustFinished;
    return step < reached ? Finished : step == reached ? Active : Blocked;
}

bool CookingEventLevelsController::HasCupToFill() const {
    return std::ranges::any_of(*cookingEventLevelViews,
                               [](const auto& cup) { return cup->State() == LevelViewState::JustFinished; });
}

void CookingEventLevelsController::LockClick() {
    for (const auto& cup : *cookingEventLevelViews) cup->LockClick();
    vaseView->LockClick();
}

void CookingEventLevelsController::UnlockClick() {
    for (const auto& cup : *cookingEventLevelViews) cup->UnlockClick();
    vaseView->UnlockClick();
}

} // namespace Tallow
