#pragma once
#include "analytics/events/AmplitudeEventsProvider.h"
#include "framework/helpers/CoroutineRunner.h"
#include "town/achievements/awards/AchievementsAwardController.h"
#include "town/achievements/list/AchievementView.h"
#include "town/achievements/progress/UnwatchedAchievementsContainer.h"
#include "ui/windows/CloseWindowCommand.h"
#include "ui/windows/OpenWindowCommand.h"

namespace Tallow {

/// Where an achievement stands in the list.
struct AchievementItemsViewProps {
    int Index = -1, TotalCount = 0;
    float Height = 0;
};

/// Fills the rows of the home window, and runs their claims, one at a time: the window closes, the gift
/// comes, and the window returns for as long as there are stages that the player hasn't seen.
class AchievementViewsController : public IDependent, public Trackable {
public:
    void Init(SceneObject& root);
    /// Refreshes all rows.
    AchievementItemsViewProps Update(int achievementId);
    /// The list has come to rest: new stars light up.
    void OnFocusedOnProgressedItem();
    AchievementViewData GenerateViewData(const AchievementData& achievement) const;

    bool IsClaiming() const { return _claim.IsRunning(); }

private:
    /// With unwatched stages: the progress before them.
    int GetCurrentProgress(const AchievementData& achievement, int doneSteps) const;
    void OnAwardClick(AchievementView& view);
    Task<> OnViewClick(AchievementView& view);
    /// Gives the achievement at which the window is to open again, if any.
    Task<std::optional<int>> ClaimUnwatched(const AchievementData& achievement);

    Dependency<AchievementsDataContainer> Definitions{this};
    Dependency<AchievementsProgressContainer> Progress{this};
    Dependency<UnwatchedAchievementsContainer> Unwatched{this};
    Dependency<AchievementsAwardController> Awards{this};
    Dependency<IOpenWindowCommand> OpenWindowCommand{this};
    Dependency<ICloseWindowCommand> CloseWindowCommand{this};
    Dependency<AmplitudeEventsProvider> Analytics{this};
    Dependency<CoroutineRunner> Runner{this};

    std::vector<Handle<AchievementView>> _views;
    Routine _claim; // ends when the town is left
};

} // namespace Tallow
