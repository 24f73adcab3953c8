/*
 * Runs the goal panel: makes an icon for each goal and lowers its number as things are removed
 * from the board. Init fills _container by mode and id, and the other methods look their icon up
 * there through Find. Removed chips and cells pass through CheckGoal, which either sends a copy
 * flying to the icon or counts at once. _flights holds how many copies are still under way. When
 * the last goal is completed, the bonuses are locked.
 */
#include "match3/session/GoalsView.h"

#include "framework/container/DIContainerShell.h"
#include "match3/board/BoardGeometry.h"
#include "match3/board/FieldSizeController.h"
#include "match3/board/GameTweenManager.h"
#include "platform/core/Random.h"
#include "platform/graphics/SpriteRenderer.h"
#include "toolkit/audio/EnvironmentSoundController.h"

namespace Tallow {

REGISTER_COMPONENT(GoalsView);

void GoalsView::Init() {
    DIContainerShell::BuildUp(*this);
    // The children are copied first, so that destroying them can't disturb the list being walked.
    auto old = std::vector(goalsRoot->Children().begin(), goalsRoot->Children().end());
    for (SceneObject* icon : old) icon->Destroy();
    _container.clear();
    for (const GoalViewData& data : GoalsViewDataProvider->Data()) {
        auto& ofMode = _container[data.GameMode];
        // A goal listed twice keeps its first entry with that count; the second gets no icon.
        if (ofMode.contains(data.Id)) continue;
        GoalInfoView& goal = infoView->Instantiate(goalsRoot.Value);
        goal.Init(data);
        goal.OnCompleted += Bind(this, &GoalsView::OnGoalCompleted);
        ofMode[data.Id] = &goal;
    }
}

GoalInfoView* GoalsView::Find(GameMode mode, int id) const {
    auto* ofMode = _container.TryGet(mode);
    auto* goal = ofMode ? ofMode->TryGet(id) : nullptr;
    return goal ? goal->Get() : nullptr;
}

// One removal serves one goal at most: the goal for the chip's type is tried first, and the one
// for its color only if that fails. A worm below layer 2 skips the first but can still count by
// color. Color counts only at layer 1, so a chip removed at layer 2 doesn't lower it.
bool GoalsView::IsGoalTarget(const SlotRemoved& slot) {
    glm::vec3 position = BoardGeometry::PositionOf(slot.Index);
    Flyer flyer = slot.SlotType == SlotType::Chick ? *goalAggregateChick : *goalAggregate;
    bool isYoungWorm = slot.SlotType == SlotType::Worm && slot.Layer < 2;
    if (!isYoungWorm &&
        CheckGoal(GameMode::CollectSlot, int(slot.SlotType), position, flyer, slot.Layer == slot.GoalLayer))
        return true;
    return slot.SlotColor && slot.Layer == 1 &&
           CheckGoal(GameMode::CollectColor, int(*slot.SlotColor), position, flyer, true);
}

bool GoalsView::IsGoalTarget(CellType cellType, const glm::vec3& boardPosition, bool animate) {
    return CheckGoal(GameMode::CollectCell, int(cellType), boardPosition, *goalAggregate, animate);
}

// False means that there is no such goal or that it is completed, which lets IsGoalTarget go on to
// the color. Without a flight the count and the shown number drop together.
bool GoalsView::CheckGoal(GameMode mode, int id, const glm::vec3& boardPosition, Flyer flyer, bool animate) {
    GoalInfoView* goal = Find(mode, id);
    if (!goal || goal->IsCompleted()) return false;
    if (animate && !IsSkipped)
        Fly(*goal, boardPosition, flyer);
    else
        goal->Decrement(true);
    return true;
}

void GoalsView::Fly(GoalInfoView& goal, const glm::vec3& boardPosition, Flyer flyer) {
    SceneObject& copy = flyer.Instantiate(&Object());
    copy.SetPosition(CamerasContainer->WorldToUI(boardPosition + _fieldPosition));
    if (auto* picture = copy.GetInChildren<SpriteRenderer>()) {
        // A flyer that brings its own picture keeps it; an empty one takes the goal's icon.
        if (!picture->Sprite()) picture->SetSprite(goal.GoalSprite());
        // Copies that fly together don't fight for one depth.
        SceneObject& object = picture->Object();
        object.SetLocalPosition(object.LocalPosition() - glm::vec3(0, 0, Random::Looks().Range(0.1f, 1)));
    }
    // The real count drops at launch, not on landing. With 1 left the goal is completed now, and
    // the next such chip sends no copy.
    goal.Decrement(false);
    ++_flights;
    // Handles are held because the panel or the icon may be gone when the copy lands. If Init has
    // replaced the icon meanwhile, the flight is still taken off _flights.
    auto arrive = [self = Handle(this), icon = Handle(&goal)] {
        if (!self) return;
        --self->_flights;
        if (icon) icon->IterateGoal();
        EnvironmentSoundController::AudioRequest<PlayFieldEffectCommand>(AudioClipNames::GoalIncremented);
    };
    GameTweenManager::Instance()->TrailGoalTarget(copy, goal.Object().Position(), FieldSizeController->ReversedRatio(), arrive);
}

void GoalsView::IterateGoal(GameMode mode, int id) {
    if (GoalInfoView* goal = Find(mode, id)) goal->Decrement(true);
}

// A new cell can move two goals in opposite ways: it lowers a goal to fill the field, while new
// water adds to what must be collected, so a water goal of 4 becomes 5.
void GoalsView::OnCreatedCell(CellType cellType) {
    IterateGoal(GameMode::FillField, int(cellType));
    GoalInfoView* water = Find(GameMode::CollectCell, int(CellType::Water));
    if (cellType == CellType::Water && water) water->Increment();
}

void GoalsView::OnMove(int movesLeft) {
    Moves().LastValue = movesLeft;
    Moves().UpdateValue(movesLeft);
}

std::optional<glm::vec3> GoalsView::GetGoalPosition(GameMode mode, int id) const {
    GoalInfoView* goal = Find(mode, id);
    return goal ? std::optional(goal->Object().Position()) : std::nullopt;
}

// A panel without goals counts as completed, and an icon that no longer exists doesn't hold it
// back.
bool GoalsView::IsCompleted() const {
    for (const auto& [mode, goals] : _container)
        for (const auto& [id, goal] : goals)
            if (goal && !goal->IsCompleted()) return false;
    return true;
}

void GoalsView::OnGoalCompleted() {
    if (!BonusesProvider->IsLocked() && IsCompleted()) BonusesProvider->Lock();
}

} // namespace Tallow
