/*
 * Pictures of what surrounds a level: its start, the offer of more moves, leaving, and failing.
 * Each page begins through BeginLongLevel, which sets a long map, starts the level and returns the
 * LevelStart with which a page may enter it again in another form. The contests are started where
 * their panels or stakes should be seen.
 */
#include "match3/session/screens/WinnersEventScreens.h"
#include "tests/driver/LevelDeeds.h"
#include "tests/gallery/Gallery.h"
#include "ui/windows/OpenWindowCommand.h"

namespace Tallow {

using LevelDeeds::PlainLevel;

static LevelStart BeginLongLevel(Driver& driver) {
    driver.UseLevel(LevelDeeds::LongLevel, PlainLevel);
    driver.Start(PlainLevel);
    return LevelStart::Of(PlainLevel);
}

GALLERY_PAGE(Difficulties) {
    LevelStart start = BeginLongLevel(*this);
    LevelDeeds::StartContests();
    for (LevelType type : {LevelType::Default, LevelType::Hard, LevelType::SuperHard}) {
        // One LevelStart serves all three passes and only its type changes, so the pictures differ
        // in nothing else.
        start.LevelType = type;
        LevelDeeds::Enter(*this, start);
        PlayFor(1.2);
        Shoot(EnumName(type) + "_start");
        LoseLevel();
        AwaitWindow<PurchaseMovesWindowModel>();
        PlayFor(0.7);
        Shoot(EnumName(type) + "_moves");
    }
}

GALLERY_PAGE(Leaving) {
    BeginLongLevel(*this);
    LevelDeeds::StartContests();
    PlayMove();
    Shoot("panels");
    Tap("SettingsPanel/Gear");
    PlayFor(0.4);
    Shoot("settings");
    Tap("SettingsPanel/Exit");
    AwaitWindow<ExitWindowModel>();
    PlayFor(0.7);
    Shoot("exit");
    Tap("Leave");
    PlayFor(0.5);
    Shoot("medal_at_stake");
    Tap("GoOn");
    AwaitNoWindow();

    // The first two losses are answered by going on, which brings the level back into play. The
    // window of the third stays open for the picture and for the taps on Leave.
    for (int loss = 1; loss <= 3; ++loss) {
        LoseLevel();
        AwaitWindow<PurchaseMovesWindowModel>();
        if (loss < 3) Tap("GoOn");
        if (loss < 3) AwaitNoWindow();
    }
    PlayFor(0.7);
    Shoot("third_step");
    // Gives the player a point to lose, so that leaving has points to warn about.
    The<BoosterEventProvider>().IncrementTempCount();
    Tap("Leave");
    // The first tap only leads on to a warning, so a second is needed to reach the next one.
    Tap("Leave");
    PlayFor(0.5);
    Shoot("points_at_stake");
    The<IOpenWindowCommand>().Execute<M3FailedWindowModel>();
    AwaitWindow<M3FailedWindowModel>();
    Shoot("failed");
}

GALLERY_PAGE(Medal) {
    BeginLongLevel(*this);
    LevelDeeds::StartContests();
    auto& screen = The<Match3WinnersEventFinishScreenView>();
    screen.SetImageAndValue(0);
    // Not awaited, so that the film runs alongside the animation.
    Task<> showing = screen.RunAwaitable();
    Film("comes", 1.4);
    Shoot();
}

GALLERY_PAGE(Advantage) {
    LevelStart start = BeginLongLevel(*this);
    // The building and the advantage go in before Enter, so the level starts with them.
    start.Building = BuildingType::Gardenbed;
    start.WithAdvantage = true;
    LevelDeeds::Enter(*this, start);
    Film("start", 3);
    Film("pumpkin", 2.2);
}

} // namespace Tallow
