#pragma once
#include "analytics/events/AmplitudeEventsProvider.h"
#include "data/progress/Match3Progression.h"
#include "data/resources/PlayerProfile.h"
#include "engine/Events.h"
#include "framework/controllers/BaseController.h"
#include "match3/session/LevelEvents.h"
#include "match3/session/LevelStatsProvider.h"

namespace Tallow {

using QuillEngine::EventsAggregator;

/// Charges the player once in a level, at the first move at which that is due, and hears of the level's end.
class FirstMoveController : public BaseControllerWithData<EventsAggregator*> {
protected:
    /// Whether it was done; if not, it is tried at the next move.
    virtual bool Charge() = 0;
    virtual void OnLevelFinished(const LevelFinishedEvent& e) = 0;
    bool IsCharged() const { return _isCharged; }

    void OnInitialize() override;
    void OnStart() override;
    void OnStop() override;
    void OnDispose() override {}

private:
    void OnMove(int movesLeft);
    bool _isTotalReported = false, _isCharged = false;
    Subscription _moves, _ends, _win;
};

/// The first move costs a life, unless lives are unlimited; a win gives it back.
class Match3LivesController : public FirstMoveController {
    Dependency<Tallow::PlayerProfile> PlayerProfile{this};
    Dependency<Tallow::InfinityLivesHolder> InfinityLivesHolder{this};
    Dependency<Tallow::UserDataContainer> UserDataContainer{this};
    Dependency<Match3ProgressionWrapper> Progression{this};
    Dependency<AmplitudeEventsProvider> Analytics{this};
    Dependency<LevelStatsProvider> Stats{this};

    bool Charge() override;
    void OnLevelFinished(const LevelFinishedEvent& e) override;
};

/// Counts the attempts at a level; the one that wins doesn't count.
class Match3LevelAttemptsController : public FirstMoveController {
    Dependency<Match3ProgressionWrapper> Progression{this};

    bool Charge() override;
    void OnLevelFinished(const LevelFinishedEvent& e) override;
};

} // namespace Tallow
