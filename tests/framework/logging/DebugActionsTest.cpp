/*
 * Checks that a sound's name reaches the log only while the debug action is enabled and the build
 * counts as a debug build.
 */
#include "framework/logging/DebugActions.h"
#include "platform/core/GameRun.h"
#include "tests/framework/LogLines.h"

#include <gmock/gmock.h>

using namespace Tallow;

TEST(DebugActions, SoundsAreLoggedOnlyForTestersWhoHaveAskedForIt) {
    const auto play = [] { DebugActionsManager::Debug<SoundDebugAction>(std::string("click")); };
    DebugActionsManager::Instance()->EnableDebug<SoundDebugAction>();
    // The action stays enabled when the run ends; only the debug build is still lacking.
    GameRun::End();
    play();
    EXPECT_THAT(LogLines::Take(), testing::Not(testing::Contains(testing::HasSubstr("Play sound"))))
        << "for players";

    DebugBuild::Set(true);
    play();
    EXPECT_THAT(LogLines::Take(), testing::Contains(testing::HasSubstr("Play sound: click")))
        << "in the next run, too";
    // The same call a second time switches the action off, so it works as a toggle.
    DebugActionsManager::Instance()->EnableDebug<SoundDebugAction>();
    play();
    EXPECT_THAT(LogLines::Take(), testing::Not(testing::Contains(testing::HasSubstr("Play sound"))));
    DebugBuild::Set(false);
}
