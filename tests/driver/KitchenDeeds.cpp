/*
 * Sets up a cooking event and plays its steps. PrepareEvent comes first, as it quits the game
 * twice; then the kitchen is entered from the town, a step is started from its cup, and FinishStep
 * waits out what follows a win.
 */
#include "tests/driver/KitchenDeeds.h"

#include "data/config/ServerConfigProvider.h"
#include "data/progress/LevelProvider.h"
#include "data/state/UserDataContainer.h"
#include "engine/level/LevelProvider.h"
#include "engine/level/LevelText.h"
#include "framework/core/ServerTime.h"
#include "tests/driver/QuickWin.h"

namespace Tallow::KitchenDeeds {

void PrepareEvent(Driver& driver, int level) {
    driver.Quit();
    // The config goes to a provider of the running game, so a town has to be open first.
    driver.OpenTown(level);
    CookingEventsData cooking;
    cooking.minLevel = MinLevel;
    auto& event = cooking.events[EventId];
    // Begun an hour ago, so that the event is already on.
    event.start = ServerTime::UtcNow() - std::chrono::hours(1);
    event.end = ServerTime::UtcNow() + EventLength;
    event.levels = {1, 2, 3, 4, 5, 6, 7, 8, 9, 10};
    for (const auto& [step, gold] : {std::pair{3, 40}, {10, 150}}) {
        // The step also serves as the award's key: step 3 points to award 3 with 40 gold, step 10
        // to award 10 with 150.
        event.awards[step] = step;
        cooking.awards[step].items = {{.type = "money", .count = gold}};
    }
    ServerConfig config;
    config.data.emplace().cookingEvent = cooking;
    Driver::The<ServerConfigProvider>().SetConfig(config);
    driver.Quit();
}

void UseQuickBoard(Driver& driver, int step) {
    // The board is written as text and turned into the bytes of a level file, which replaces that
    // step's asset.
    const auto bytes = QuillEngine::WriteLevel(QuillEngine::ReadLevelText(QuickWin::Map).Metadata);
    driver.UseAsset(Format("Data/DataPacks/levels/cooking_event_00001_00010/{0}.bytes",
                           LevelId{step, GameScope::CookingEvent}.Key()),
                    std::string(bytes.begin(), bytes.end()));
}

void EnterKitchen(Driver& driver) {
    driver.Tap("CookingEventIconView");
    driver.Tap("CookingEventIntroWindow/Ok");
    driver.AwaitScene(SceneType::CookingEvent);
}

// For step 4 after a win, the last opened level is 3 and the awarded step stays untouched;
// otherwise they are 4 and 3. Both are set before entering.
void EnterKitchenAt(Driver& driver, int step, bool hasJustWon) {
    PlayerData& player = Driver::Player().playerData;
    player.SetProperty(GamePropertyNames::CookingEventLevel, step);
    player.SetProperty(GamePropertyNames::LastPlayerOpenedEventLevel, hasJustWon ? step - 1 : step);
    if (!hasJustWon) Driver::Player().cookingEventData.SetAwardedStep(EventId, step - 1);
    EnterKitchen(driver);
}

void StartStep(Driver& driver, int step) {
    driver.Tap(Format("Cup{0}", step));
    driver.AwaitWindow<StartEventLevelWindowModel>();
    driver.Tap("StartEventLevelWindow/Play");
    driver.AwaitScene(SceneType::Match3);
    driver.AwaitBoard();
}

void FinishStep(Driver& driver, int step) {
    if (step == 3 || step == 6 || step == 10)
        TapThroughScreen(driver, "CookingEventAwardsScreenView");
    else
        driver.AwaitShown(Format("Cup{0}/Checkmark", step));
    driver.PlayFor(1.1); // the cups are locked for a second more
}

void TapThroughScreen(Driver& driver, const std::string& screen) {
    constexpr double Pause = 0.3;
    // Without this wait the loop would end at once if the screen hadn't come up yet.
    driver.AwaitShown(screen);
    for (double waited = 0; driver.Sees(screen); waited += Pause) {
        if (waited > Driver::Patience) driver.Fail(screen + " doesn't leave");
        driver.TapTheSky();
        driver.PlayFor(Pause);
    }
}

} // namespace Tallow::KitchenDeeds
