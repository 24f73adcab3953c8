/*
 * Registers what several scenes have in common: timers, tutorials, tooltips, boosters, awards and
 * the friends' inbox. It mixes its own registrations with calls to smaller builders, and the
 * kitchen's builder runs it as one step of its own. Nothing is resolved directly in this function.
 */
#include "app/dependencies/AccountDependencies.h"
#include "app/dependencies/AwardDependencies.h"
#include "app/dependencies/HudDependencies.h"
#include "app/dependencies/LevelStartDependencies.h"
#include "app/dependencies/SceneDependencies.h"
#include "app/dependencies/WorkerDependencies.h"
#include "data/progress/UnlockedBoostersProvider.h"
#include "data/town/SupportBuildingModificationDataGetter.h"
#include "framework/timers/TimerModels.h"
#include "framework/timers/TimerViews.h"
#include "match3/session/awards/AwardsModificators.h"
#include "match3/session/tutorial/TutorialController.h"
#include "toolkit/controls/RootContainer.h"
#include "toolkit/skeletons/SkeletonAnimationPlayOnceCommand.h"
#include "ui/tooltips/TooltipController.h"

namespace Tallow {

void CommonDependenciesBuilder::Build(Container& container) {
    container.RegisterSingleton<TimerModelsFactory>();
    container.RegisterSingleton<TimerViewFactory>();
    container.RegisterType<ISkeletonAnimationPlayOnceCommand, SkeletonAnimationPlayOnceCommand>();
    container.RegisterSingleton<TutorialController>();
    // Two roots share one interface, so the second argument names them: the first is called like
    // its path, the tooltips' one "UITooltipContainer". Whoever resolves a root needs the right
    // name.
    container.RegisterSceneObject<IRootContainer>("ScreenSpaceUI", "ScreenSpaceUI");
    container.RegisterSceneObject<IRootContainer>("ScreenSpaceUI/TooltipContainer", "UITooltipContainer");
    container.RegisterSingleton<TooltipController>();
    container.RegisterSingleton<UnlockedBoostersProvider>();
    BuildLevelStart(container);
    BuildHiring(container);
    BuildAwards(container);
    BuildFriendsInbox(container);
    container.RegisterSingleton<SupportBuildingModificationDataGetter>();
    container.RegisterSingleton<AwardsModificatorFactory>();
    // This also registers a Match3Character at "ScreenSpaceUI/Match3Character", a path that the
    // kitchen's builder uses again with another template.
    BuildTutorialOverlay(container);
}

} // namespace Tallow
