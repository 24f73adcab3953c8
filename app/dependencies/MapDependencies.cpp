/*
 * Assembles the town scene's container by calling the builder function of each area in turn, then
 * the registrations shared with other scenes. The order matters where a builder uses the container
 * instead of merely filling it: BuildTownSavings and BuildTownLevelStart both resolve the level
 * event factory that BuildStory registers.
 */
#include "app/dependencies/AccountDependencies.h"
#include "app/dependencies/AchievementDependencies.h"
#include "app/dependencies/CharacterDependencies.h"
#include "app/dependencies/CheckpointDependencies.h"
#include "app/dependencies/CookingEventDependencies.h"
#include "app/dependencies/EconomyDependencies.h"
#include "app/dependencies/GiftDependencies.h"
#include "app/dependencies/GroupEventDependencies.h"
#include "app/dependencies/HudDependencies.h"
#include "app/dependencies/LevelStartDependencies.h"
#include "app/dependencies/SavingsDependencies.h"
#include "app/dependencies/SceneDependencies.h"
#include "app/dependencies/StoryDependencies.h"
#include "app/dependencies/TownDependencies.h"
#include "app/dependencies/WindowDependencies.h"
#include "app/dependencies/WorkerDependencies.h"
#include "data/progress/Match3LastLevelInfo.h"
#include "framework/helpers/Repeaters.h"

namespace Tallow {

void MapDependenciesBuilder::Build(Container& container) {
    // Stays ahead of the rest. If it moved below BuildTownSavings, that call would ask for
    // LevelEventProcessorFactory before this builder had registered it.
    BuildStory(container);
    BuildTownEconomy(container);
    BuildTownSavings(container);
    BuildGroupEvents(container);
    BuildSignInEvents(container);
    BuildTownMap(container);
    BuildWorldInput(container);
    BuildTownWindows(container);
    BuildTownHud(container);
    BuildTownGifts(container);
    BuildTownLevelStart(container);
    BuildTownTimedEvents(container);
    BuildTownCharacters(container);
    BuildTownHelpers(container);
    BuildTownAchievements(container);
    container.RegisterSingleton<Match3LastLevelInfo>();
    container.RegisterSingleton<RepeaterFactory>();
    // A temporary builder is enough, since the registrations go into the container that is passed
    // in.
    CommonDependenciesBuilder().Build(container);
    BuildTownCheckpoints(container);
}

} // namespace Tallow
