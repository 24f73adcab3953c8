#pragma once
#include "analytics/events/AmplitudeEventsProvider.h"
#include "data/progress/Match3Progression.h"
#include "data/resources/PlayerProfile.h"
#include "engine/Events.h"
#include "framework/controllers/BaseController.h"
#include "match3/session/LevelEvents.h"

namespace Tallow {

using QuillEngine::EventsAggregator;

/// Notices the first move that the player makes in a level, and the level's end.
class FirstMoveController : public BaseControllerWithData<EventsAggregator*> {
protected:
    virtual void OnFirstMove() = 0;
    virtual void OnLevelFinished(const LevelFinishedEvent& e) = 0;
    bool IsMoveMade() const { return _reports > 1; }

    void OnInitialize() override;
    void OnStart() override;
    void OnStop() override;
    void OnDispose() override {}

private:
    void OnMove(int movesLeft);
    int _reports = 0; // the first tells the level's total
    Subscription _moves, _ends;
};

/// The first move costs a life; a win gives it back. Unlimited lives are not counted.
class Match3LivesController : public FirstMoveController {
    Dependency<Tallow::PlayerProfile> PlayerProfile{this};
    Dependency<Tallow::InfinityLivesHolder> InfinityLivesHolder{this};
    Dependency<Tallow::UserDataContainer> UserDataContainer{this};
    Dependency<Match3ProgressionWrapper> Progression{this};
    Dependency<AmplitudeEventsProvider> Analytics{this};

    void OnFirstMove() override;
    void OnLevelFinished(const LevelFinishedEvent& e) override;
};

/// Counts the attempts at a level; the one that wins doesn't count.
class Match3LevelAttemptsController : public FirstMoveController {
    Dependency<Match3ProgressionWrapper> Progression{this};

    void OnFirstMove() override { Progression->UpdateLevelAttempts(1); }
    void OnLevelFinished(const LevelFinishedEvent& e) override;
};

} // namespace Tallow
