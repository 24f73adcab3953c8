/*
 * Carries a level's number and outcome into the start of the town. The outcome is stored before
 * the base class builds anything, and after a loss the help is arranged before the base class
 * starts the flow.
 */
#include "app/map/BaseMapAfterGameIniter.h"

#include "data/progress/Match3LastLevelInfo.h"
#include "data/resources/PlayerProfile.h"
#include "data/story/LevelEventData.h"
#include "economy/offers/OffersTriggerService.h"
#include "framework/container/DIContainerShell.h"
#include "platform/core/QLog/LogManager.h"

namespace Tallow {

BaseMapAfterGameIniter::BaseMapAfterGameIniter(int level, bool success) : _level(level), _success(success) {
    Log().Info(Format("level: {0}, success: {1}", level, success));
}

void BaseMapAfterGameIniter::OnAwake() {
    DIContainerShell::Container().Resolve<Match3LastLevelInfo>()->SetSucceed(_level, _success);
    BaseMapIniter::OnAwake();
}

void BaseMapAfterGameIniter::OnStart() {
    const bool hasNoLives = DIContainerShell::Container().Resolve<Tallow::PlayerProfile>()->NoLives();
    Log().Info(Format("OnStart _success: {0}, NoLives: {1}", _success, hasNoLives));
    // A win, or a loss with lives left, queues nothing. With a 32-bit int the number is
    // 2147483645, which leaves room for two higher ones.
    if (!_success && hasNoLives)
        EventsBus::Publish(InsertIntoQueueEvent{
            std::numeric_limits<int>::max() - 2,
            {.Type = LevelEventType::AddLivesAfterGame, .SortingLayer = SortableQueueLayers::Empty}});
    // This is for any loss, even with lives left. The guard lets the base start run if the offer
    // throws.
    if (!_success)
        Guarded("Offering help after a loss", [this] {
            DIContainerShell::Container().Resolve<OffersTriggerService>()->CheckTrigger(
                OfferTriggerType::FailLevelForce, {_level});
        });
    BaseMapIniter::OnStart();
}

} // namespace Tallow
