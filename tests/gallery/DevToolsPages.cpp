/*
 * Shows the testers' tools: checkpoints, the debug menu and console, the level panel and the
 * replay panel. Each page first holds an OpenGate, which keeps DebugBuild on until the page ends,
 * and then starts the game, so the switch is on before the first scene is built.
 */
#include "framework/core/DebugBuild.h"
#include "tests/driver/KitchenDeeds.h"
#include "tests/driver/LevelDeeds.h"
#include "tests/gallery/Gallery.h"

#include <SDL_keycode.h>

namespace Tallow {

/// The testers' tools are there as long as it lives.
struct OpenGate {
    OpenGate() { DebugBuild::Set(true); }
    // A page that is left by a caught exception closes the gate too. It sets false and not the
    // earlier value, so gates must not be nested.
    ~OpenGate() { DebugBuild::Set(false); }
};

GALLERY_PAGE(Checkpoints) {
    const OpenGate gate;
    for (int level : {5, 12, 19, 30, 44, 60}) {
        Quit();
        OpenTown(level);
        Tap("CheckpointsButton");
        AwaitWindow<CheckpointsWindowModel>();
        // Six levels open the window, but the pictures are taken just at level 60; the other
        // rounds leave it open for the next Quit.
        if (level != 60) continue;
        Shoot("window");
        CloseWindow();
        AwaitNoWindow();
        Shoot("button");
    }
}

GALLERY_PAGE(Kitchen) {
    const OpenGate gate;
    KitchenDeeds::PrepareEvent(*this);
    EnterTown();
    PlayThroughTown();
    KitchenDeeds::EnterKitchenAt(*this, 6, false);
    PlayFor(1);
    Shoot();
    Tap("DebugView/Levels");
    AwaitWindow<CheckpointsWindowModel>();
    Shoot("window");
}

GALLERY_PAGE(Menu) {
    const OpenGate gate;
    Boot();
    AwaitWelcome();
    Shoot("welcome");
    Quit();
    OpenTown(20);
    Shoot("closed");
    for (const char* name : {"Menu", "Debug", "Situational"}) {
        TapText(name);
        PlayFor(0.2);
        Shoot(name);
    }
    TapText("<<");
    for (const char* name : {"Menu", "Debug", "StartBundle", "OneTime", "<<"}) TapText(name);
    AwaitWindow<OneTimeStartBundleWindowModel>();
    Shoot("made-up offer");
    CloseWindow();
    AwaitNoWindow();
    Tap("Console/Open");
    // A word and then a number as the argument, so the console's picture holds the outcome of
    // both.
    for (const char* line : {"setLevel ten", "setLevel 21"}) {
        Type("Console/Line", line);
        PressKey(SDLK_RETURN);
    }
    Shoot("console");
}

GALLERY_PAGE(Level) {
    const OpenGate gate;
    UseLevel(LevelDeeds::LongLevel, LevelDeeds::PlainLevel);
    Start(LevelDeeds::PlainLevel);
    Shoot("folded");
    Tap("LevelPanel/Fold");
    PlayFor(0.2);
    Shoot("open");
    Tap("Buttons/Fail");
    AwaitWindow<ExitWindowModel>();
    Tap("Leave");
    AwaitWindow<StartGameWindowModel>();
    PlayFor(0.7);
    Shoot("play again");
}

GALLERY_PAGE(Replay) {
    const OpenGate gate;
    for (int level : {12, 2}) { // the second one's colours are scripted
        Quit();
        // Doubled braces come out of Format as single ones: level 12 gives {"Level": 12}.
        UseAsset("replay.json", Format("{{\"Level\": {0}}}", level));
        OfferReplay(Files::Asset("replay.json"));
        AwaitShown("ReplayPanel");
        PlayFor(0.1);
        Shoot(Format("level {0}", level));
    }
}

} // namespace Tallow
