/*
 * Brings the player from any screen to a board that takes his move. Each round first asks whether
 * such a board is there and stays. If not, it waits a moment for one to come by itself, and only
 * then tries the deeds in a fixed order until one reports that it has acted. The loop keeps
 * nothing between rounds but the frame at which it began, and that frame limits how long it goes
 * on.
 */
#include "tests/driver/WayToBoard.h"

#include "data/resources/PlayerProfile.h"
#include "match3/session/GameController.h"
#include "match3/session/hud/BonusesProvider.h"
#include "platform/core/Clock.h"
#include "platform/scene/Scenes.h"
#include "platform/system/NativeDialog.h"
#include "toolkit/input/InputSystem.h"
#include "town/hud/OpenM3Button.h"
#include "ui/loading/LoadingScreenViews.h"

namespace Tallow {
namespace {

/// By its main button.
bool AnswerDialog(Driver& driver) {
    const NativeDialog* dialog = NativeDialog::Current();
    return dialog && driver.TapAny(dialog->Object().Name() + "/Button");
}

/// Who has no life left comes back after a while.
bool WaitForLives(Driver& driver) {
    if (!driver.Sees("AddLifesWindow")) return false;
    driver.Pass(std::chrono::hours(3));
    // False although time has passed: waiting alone leads nowhere, so the same round goes on to
    // the deeds after this one.
    return false;
}

/// Each leads on, or back from where he has strayed.
bool TapTheWay(Driver& driver) {
    // Tried from top to bottom with one tap a round, as `any_of` stops at the first button that
    // could be tapped.
    constexpr const char* Buttons[] = {"WelcomeMenu/Play",
                                       "StartLevelWindow/Play",
                                       "StartGameWindow/Play",
                                       "StartEventLevelWindow/Play",
                                       "DecorationTooltipsHideButton",
                                       "Support/NotNow",
                                       "HelpWindowView/Frame/Close",
                                       "NewDayScreen/Root",
                                       "DebugLog/Hide"};
    return std::ranges::any_of(Buttons, [&](const char* path) { return driver.TapAny(path); });
}

/// In the window that starts a level. A new booster is taken, a new helper tapped away.
bool TakeLesson(Driver& driver) {
    if (!driver.Sees("StartLevelWindow") || !driver.Sees("TutorialMask")) return false;
    for (const char* booster : {"Boosters/Booster0", "Boosters/Booster1", "Boosters/Booster2"})
        if (driver.TapAny(booster)) return true;
    // Reached only when none of the three boosters takes a tap. `TapAt` gives no result to hand
    // on, so the deed counts as done.
    driver.TapAt(driver.PointOf("StartLevelWindow/Frame/Ribbon"));
    return true;
}

bool LeaveTown(Driver& driver) {
    return driver.IsTownFree() && driver.TapAny({Driver::The<OpenM3Button>().Object().Find("Body")});
}

bool LeaveKitchen(Driver& driver) {
    return Scenes::Active().Name() == EnumName(SceneType::CookingEvent) && driver.TapAny("ExitButton");
}

bool PutBonusBack(Driver& driver) {
    if (!driver.IsPlayable() || !Driver::The<BonusesProvider>().IsActive()) return false;
    return driver.TapAny(Driver::ButtonOf(Driver::The<BonusesProvider>().BonusType()));
}

/// A lesson's can't be put back.
bool StrikeAsTaught(Driver& driver) {
    if (!driver.IsPlayable() || !Driver::The<BonusesProvider>().IsActive()) return false;
    auto& field = Driver::The<GameController>().GameField();
    // Outside a lesson the first highlighted cell will do; in a lesson it must also be one that
    // the field holds active. If there is none, false gives the later deeds their turn.
    for (Index2D cell : *driver.Board().contexts.game.highlightIndexes().indexes)
        if (!field.IsTutorialActive || field.IsActiveIndex(cell)) {
            driver.TapAt(driver.PointOfCell(cell));
            return true;
        }
    return false;
}

constexpr const char* OpenSettings = "SettingsPanel/Root/OpenedState";

/// They cover cells.
bool CloseSettings(Driver& driver) {
    return driver.IsPlayable() && driver.Sees(OpenSettings) && driver.TapAny("SettingsPanel/Fold");
}

/// A win, a postcard, a building that has grown: there is nothing to answer, but who is in a hurry taps on.
bool HurryShow(Driver& driver) {
    const std::string& scene = Scenes::Active().Name();
    const bool isShow = LoadingScreenViewsRoot::IsCovering() ||
                        (scene == EnumName(SceneType::Match3) && !driver.IsPlayable()) ||
                        (scene == EnumName(SceneType::Map) && !Driver::The<InputSystem>().IsEnabled());
    if (isShow) driver.TapTheSky();
    return isShow;
}

} // namespace

void ReachBoard(Driver& player, double seconds) {
    constexpr double Glance = 0.2;
    // The first deed that returns true ends the round, so the order matters. `PutBonusBack` stands
    // before `StrikeAsTaught`, so that a bonus is spent only if it can't be put back. `HurryShow`
    // is last, because its conditions are the broadest and its tap answers nothing.
    constexpr bool (*Deeds[])(Driver&) = {AnswerDialog,   WaitForLives,  TapTheWay,    TakeLesson,
                                          AnswerStory,    LeaveTown,     LeaveKitchen, PutBonusBack,
                                          StrikeAsTaught, CloseSettings, HurryShow};
    const auto isThere = [&] {
        return player.IsPlayable() && !player.Board().contexts.game.hasGameResult() &&
               Driver::OpenWindows().empty() && !NativeDialog::Current() &&
               !Driver::The<BonusesProvider>().IsActive() && !player.Sees(OpenSettings);
    };
    const auto isStaying = [&] {
        // `PlayUntil` tells whether the board was lost within that time, so staying is its false.
        return isThere() && !player.PlayUntil([&] { return !isThere(); }, BoardHasToStay);
    };
    const auto begin = Clock::FrameCount();
    while (!isStaying()) {
        // A board that appears within the glance goes straight to the test of staying, before a
        // deed could lead away from it.
        if (player.PlayUntil(isThere, Glance)) continue;
        // The limit is counted in frames: at 60 frames per second the default of 120 seconds
        // allows 7200.
        if (double(Clock::FrameCount() - begin) > seconds * player.Device.FramesPerSecond)
            player.Fail("No board can be reached");
        std::ranges::any_of(Deeds, [&](auto deed) { return deed(player); });
    }
}

} // namespace Tallow
