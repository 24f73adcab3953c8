#pragma once
#include "framework/controllers/BaseController.h"
#include "town/achievements/progress/BuildAchievementsController.h"

namespace Tallow {

/// At the start of a visit, turns each achievement with a stage to announce into a level event. It comes
/// after the queue's controller.
class AchievementsController : public BaseController {
    void OnInitialize() override;
    void OnStart() override;
    void OnStop() override {}
    void OnDispose() override {}
    static void AddAchievementNotificationEvent(const AchievementData& achievement);

    Dependency<AchievementsDataContainer> Definitions{this};
    Dependency<AchievementsProgressContainer> Progress{this};
    Dependency<BuildAchievementsController> Achievements{this};
};

} // namespace Tallow
