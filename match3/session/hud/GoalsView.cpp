/*
 * Builds one icon for each pair of goal mode and id, and matches what the board removes or creates
 * against them. A match lowers the goal at once, while its icon catches up when the copy flying
 * from the board lands; until then IsLocked holds. Init has to run first, since it injects the
 * dependencies and fills the map that lookups use. Once the last goal is counted down, the bonuses
 * are locked for good.
 */
#include "match3/session/hud/GoalsView.h"

#include "framework/container/DIContainerShell.h"
#include "match3/board/BoardGeometry.h"
#include "match3/board/FieldSound.h"
#include "match3/board/cells/MachineCellViews.h"
#include "match3/board/motion/GameTweenManager.h"
#include "match3/board/motion/RainbowGameTweenManager.h"
#include "platform/core/Random.h"
#include "platform/graphics/renderers/SpriteRenderer.h"

namespace Tallow {

REGISTER_COMPONENT(GoalsView);

void GoalsView::Init(IGameWorkedGameFieldView& field) {
    DIContainerShell::BuildUp(*this);
    _field = &field;
    Moves().Init(field);
    // A copy of the list, since destroying icons may change the children being walked.
    auto old = std::vector(goalsRoot->Children().begin(), goalsRoot->Children().end());
    for (SceneObject* icon : old) icon->Destroy();
    _container.clear();
    for (const GoalViewData& data : GoalsViewDataProvider->Data()) {
        auto& ofMode = _container[data.GameMode];
        // Of two goals with the same mode and id, the first gets the icon.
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

bool GoalsView::IsGoalTarget(const SlotRemoved& slot) {
    glm::vec3 position = GameFieldHelper::IndexToWorld(slot.Index);
    Flyer flyer = slot.SlotType == SlotType::Chick ? *goalAggregateChick : *goalAggregate;
    bool isWormless = slot.SlotType == SlotType::Worm && slot.Layer != 2; // the worm goes with that layer
    // The kind of chip is tried before its colour, and the first goal that takes it ends the
    // search, so one call counts for one goal at most. Outside its goal layer the chip counts
    // without a flight.
    if (!isWormless &&
        CheckGoal(GameMode::CollectSlot, int(slot.SlotType), position, flyer, slot.Layer == slot.GoalLayer))
        return true;
    return slot.SlotColor && slot.Layer == 1 &&
           CheckGoal(GameMode::CollectColor, int(*slot.SlotColor), position, flyer, true);
}

bool GoalsView::IsGoalTarget(CellType cellType, const glm::vec3& boardPosition, bool animate) {
    return CheckGoal(GameMode::CollectCell, int(cellType), boardPosition, *goalAggregate, animate);
}

bool GoalsView::CheckGoal(GameMode mode, int id, const glm::vec3& boardPosition, Flyer flyer, bool animate) {
    GoalInfoView* goal = Find(mode, id);
    // A finished goal refuses, which lets a chip go on to its colour goal.
    if (!goal || goal->IsCompleted()) return false;
    OnCounted.Raise();
    if (animate && !IsSkipped) {
        Fly(*goal, boardPosition, flyer);
    } else {
        goal->Decrement(true);
        if (animate) PlayFieldSound(AudioClipNames::GoalIncremented);
    }
    return true;
}

glm::vec3 GoalsView::InInterface(const glm::vec3& boardPosition) const {
    // Board positions are relative to the field, so its offset is added before the camera converts
    // them.
    return CamerasContainer->WorldToUI(boardPosition + _fieldPosition);
}

SceneObject& GoalsView::Launch(Flyer flyer, const glm::vec3& boardPosition) {
    SceneObject& copy = flyer.Instantiate(&Object());
    // Copies that fly together don't fight for one depth.
    copy.SetPosition(InInterface(boardPosition) - glm::vec3(0, 0, Random::Looks().Range(0.1f, 1)));
    return copy;
}

void GoalsView::Fly(GoalInfoView& goal, const glm::vec3& boardPosition, Flyer flyer) {
    SceneObject& copy = Launch(flyer, boardPosition);
    auto* picture = copy.GetInChildren<SpriteRenderer>();
    // A template with a picture of its own keeps it; an empty one takes the goal's icon.
    if (picture && !picture->Sprite()) picture->SetSprite(goal.GoalSprite());
    // Counted at takeoff: with 1 left and two chips removed together, the second finds the goal
    // finished and doesn't fly.
    goal.Decrement(false);
    ++_flights;
    auto arrive = [this, &goal] { // the copy ends with this panel, and its flight with it
        --_flights;
        goal.IterateGoal();
        PlayFieldSound(AudioClipNames::GoalIncremented);
    };
    GameTweenManager::Instance()->TrailGoalTarget(copy, goal.IconPosition(),
                                                  FieldSizeController->ReversedRatio(), arrive);
}

void GoalsView::TrailRose(const glm::vec3& boardPosition) {
    CheckGoal(GameMode::CollectRoses, int(CellType::Flowerbed), boardPosition, *trailRoseObject, true);
}

void GoalsView::TrailAppleToGirl(const glm::vec3& boardPosition) {
    // Counted apart from the goal flights, so these don't hold IsLocked.
    ++_appleFlights;
    auto arrive = [this] {
        --_appleFlights;
        PlayFieldSound("apple_place");
    };
    GameTweenManager::Instance()->TrailGoalTarget(Launch(*appleCollectTemplate, boardPosition),
                                                  InInterface(GameFieldHelper::IndexToWorld(AppleGirlIndex)),
                                                  FieldSizeController->ReversedRatio(), arrive);
}

void GoalsView::TrailMovesObject(const glm::vec3& boardPosition, int bonusMoves) {
    // Holds a handle, as the bubble may land after the panel is gone.
    auto arrive = [self = Handle(this), bonusMoves](RemoveSources) {
        if (!self) return;
        self->_movesToShow += bonusMoves;
        // After OnMove(10) and OnAddMove(5), bubbles of 3 and 2 show 13 and then 15; the cap keeps
        // the display from passing LastValue.
        self->Moves().CountTo(std::min(self->_movesToShow, self->Moves().LastValue));
    };
    RainbowGameTweenManager::Instance()->MoveToRainbow(InInterface(boardPosition), RemoveSources::DropItem,
                                                       arrive, RainbowTemplateType::Bubble);
}

void GoalsView::IterateGoal(GameMode mode, int id) {
    GoalInfoView* goal = Find(mode, id);
    if (!goal) return;
    goal->Decrement(true);
    OnCounted.Raise();
}

void GoalsView::OnCreatedCell(CellType cellType) {
    // New cells count a fill goal down, yet count a growing collect goal up, unless that one is
    // already finished.
    IterateGoal(GameMode::FillField, int(cellType));
    GoalInfoView* goal = Find(GameMode::CollectCell, int(cellType));
    if (!goal) return;
    if (goal->IsGrowing() && !goal->IsCompleted()) goal->Increment();
    if (cellType != CellType::Water) return;
    for (auto* spring : _field->CellsTransform().GetAllInChildren<WaterGeneratorCellView>())
        spring->Animate();
}

void GoalsView::OnApplesPicked() {
    if (auto* goals = _container.TryGet(GameMode::PickApples))
        for (const auto& [id, goal] : *goals)
            while (!goal->IsCompleted()) IterateGoal(GameMode::PickApples, id);
}

void GoalsView::OnMove(int movesLeft) {
    // Both start again from the same number, so a bubble that lands late can't lift the counter
    // above it until moves are added.
    Moves().LastValue = _movesToShow = movesLeft;
    Moves().UpdateValue(movesLeft);
}

void GoalsView::SwitchToCoin() {
    // Already switched: a second call would start the closing again.
    if (!goalsRoot->IsActive()) return;
    goalsRoot->SetActive(false);
    coinGoalView->Object().SetActive(true);
    const auto height = [](SceneObject& rows) { return RectTransform::Of(rows).Size().y; };
    // Goals 300 high that give way to a row of 120 leave 180 free, which closes gradually instead
    // of jumping.
    if (auto* panel = goalsRoot->Parent()->Get<LayoutGroup>())
        CloseRoom(*panel, &Edges::Bottom, height(**goalsRoot) - height(coinGoalView->Object()));
}

std::optional<glm::vec3> GoalsView::GetGoalPosition(GameMode mode, int id) const {
    GoalInfoView* goal = Find(mode, id);
    return goal ? std::optional(goal->IconPosition()) : std::nullopt;
}

// Ids may repeat across modes; then the first mode in the map's order gives the number.
OrderedMap<std::string, int> GoalsView::GetGoalsValues() const {
    OrderedMap<std::string, int> values;
    for (const auto& [mode, goals] : _container)
        for (const auto& [id, goal] : goals)
            if (std::string key = "res" + std::to_string(id); !values.contains(key))
                values[key] = goal->Count();
    return values;
}

// Without any goals this is true.
bool GoalsView::IsCompleted() const {
    for (const auto& [mode, goals] : _container)
        for (const auto& [id, goal] : goals)
            if (!goal->IsCompleted()) return false;
    return true;
}

void GoalsView::OnGoalCompleted() {
    // Runs inside Decrement, after the count has reached zero, so the last goal already counts as
    // complete here and the lock doesn't wait for its flight.
    if (IsCompleted()) BonusesProvider->LockForGood();
}

} // namespace Tallow
