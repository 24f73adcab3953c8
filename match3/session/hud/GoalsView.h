#pragma once
#include "framework/container/Dependency.h"
#include "match3/board/FieldSizeController.h"
#include "match3/board/IGameWorkedGameFieldView.h"
#include "match3/session/hud/BonusesProvider.h"
#include "match3/session/hud/CoinGoalView.h"
#include "match3/session/hud/GoalInfoView.h"
#include "match3/session/hud/MovesCountView.h"
#include "platform/scene/Template.h"
#include "toolkit/cameras/CamerasContainer.h"

namespace Tallow {

/// The goal panel of a level, with the moves left. Removed chips and cells that count for a goal fly to its
/// icon.
class GoalsView : public Component, public IDependent {
public:
    using Goals = OrderedMap<GameMode, OrderedMap<int, Handle<GoalInfoView>>>;

    /// Something has counted for a goal.
    Event<> OnCounted;

    /// Builds the icons. Once a level.
    void Init(IGameWorkedGameFieldView& field);
    const Goals& Container() const { return _container; }
    /// What is left of each goal, under "res" and its id.
    OrderedMap<std::string, int> GetGoalsValues() const;

    /// Whether it counts; then it is counted, and a copy flies from the board.
    bool IsGoalTarget(const SlotRemoved& slot);
    bool IsGoalTarget(CellType cellType, const glm::vec3& boardPosition, bool animate);
    /// Counts without a flight.
    void IterateGoal(GameMode mode, int id);
    void OnCreatedCell(CellType cellType);
    /// The girl has reached the tree, whatever number the level gave that goal.
    void OnApplesPicked();
    void OnHoneyCollected() { IterateGoal(GameMode::CollectHoney, int(CellType::Honey)); }

    // More that flies from a point of the board
    void TrailRose(const glm::vec3& boardPosition);
    void TrailAppleToGirl(const glm::vec3& boardPosition);
    /// A bubble's moves are shown once it has reached the counter.
    void TrailMovesObject(const glm::vec3& boardPosition, int bonusMoves);
    Index2D AppleGirlIndex;
    /// The apples that are on their way to her.
    int AppleTweenCount() const { return _appleFlights; }

    void OnMove(int movesLeft);
    void OnAddMove(int count) { Moves().LastValue += count; }
    void RefreshMoves() { Moves().Refresh(); }
    void Decrement(int count) { Moves().Decrement(count); }
    MovesCountView& Moves() { return *moves.Value; }

    /// The level is won: its coins take the place of the goals.
    void SwitchToCoin();
    void OnCoinCollected(int count) { coinGoalView->Increment(count); }
    glm::vec3 CoinGoalPosition() const { return goalIconRootImage->Position(); }

    /// Where the icon of a goal is, in the interface; none without such a goal.
    std::optional<glm::vec3> GetGoalPosition(GameMode mode, int id) const;
    void SetFieldPosition(const glm::vec3& position) { _fieldPosition = position; }

    /// Something is still on its way, or keeps the panel busy.
    bool IsLocked() const { return _locks > 0 || _flights > 0; }
    /// Each lock needs its own end.
    void Lock() { ++_locks; }
    void Unlock() { _locks = std::max(_locks - 1, 0); }
    bool IsCompleted() const;
    /// The closing of the level isn't watched: nothing flies.
    bool IsSkipped = false;

private:
    Dependency<IGoalsViewDataProvider> GoalsViewDataProvider{this};
    Dependency<Tallow::FieldSizeController> FieldSizeController{this};
    Dependency<Tallow::BonusesProvider> BonusesProvider{this};
    Dependency<ICamerasContainer> CamerasContainer{this};

    using Flyer = const TemplateOf<SceneObject>&;
    GoalInfoView* Find(GameMode mode, int id) const;
    bool CheckGoal(GameMode mode, int id, const glm::vec3& boardPosition, Flyer flyer, bool animate);
    void Fly(GoalInfoView& goal, const glm::vec3& boardPosition, Flyer flyer);
    SceneObject& Launch(Flyer flyer, const glm::vec3& boardPosition);
    glm::vec3 InInterface(const glm::vec3& boardPosition) const;
    void OnGoalCompleted();

    Field<TemplateOf<SceneObject>> goalAggregate{this, "GoalAggregate"},
        goalAggregateChick{this, "GoalAggregateChick"};
    Field<TemplateOf<SceneObject>> appleCollectTemplate{this, "AppleCollectTemplate"},
        trailRoseObject{this, "TrailRoseObject"};
    Field<TemplateOf<GoalInfoView>> infoView{this, "InfoView"};
    Field<Handle<SceneObject>> goalsRoot{this, "GoalsRoot"}, goalIconRootImage{this, "GoalIconRootImage"};
    Field<Handle<CoinGoalView>> coinGoalView{this, "CoinGoalView"};
    Field<Handle<MovesCountView>> moves{this, "Moves"};

    Handle<IGameWorkedGameFieldView> _field;
    Goals _container;
    glm::vec3 _fieldPosition{0};
    int _locks = 0, _flights = 0, _appleFlights = 0;
    int _movesToShow = 0; // with those of the bubbles that have arrived
};

} // namespace Tallow
