/*
 * Scripted steps that drive the game into a level, out of it and through repeated losses. Entering
 * and replaying share one pattern: a handle to the present game field is taken first, then the
 * change is set off, and the wait lasts until that handle is empty, so the old board can't pass
 * for the new one. The loss script builds on the replay step and on the driver's own steps from
 * the town.
 */
#include "tests/driver/LevelDeeds.h"

#include "match3/session/Match3Initer.h"
#include "ui/loading/LoadSceneCommands.h"

namespace Tallow::LevelDeeds {

// 300 red in 20 moves would take 15 with each move. The four `g` cells match the goal of 4 grass.
const char* const LongLevel = R"(
MoveLimit 20
BuildingType Basket
Colours Red Blue Green Yellow Purple
CollectColor Red 300
CollectColor Blue 1
CollectCell Grass 4

cells
  _ _ v v v v v v v v _ _
  _ _ . . . . . . . . _ _
  _ _ . . . . . . . . _ _
  _ _ . . . . . . . . _ _
  _ _ . . . . . . . . _ _
  _ _ . . . . . . . . _ _
  _ _ . . . . . . . . _ _
  _ _ . . . . . . . . . .
  _ _ g g . . . . g g . .
where
  v  Entry Slots
  g  Grass 1
)";

void Enter(Driver& driver, LevelStart start) {
    Handle<IGameWorkedGameFieldView> former(&driver.Session().GameField());
    // Must come before the next line, which moves `start` away.
    Driver::The<CurrentLevelInfoContainerWrapper>().SetInfo({start.Building, start.LevelType, start.Level});
    AppScope().Run(LoadMatch3SceneCommand().ExecuteAsync(std::make_shared<Match3Initer>(std::move(start))));
    driver.Await("the former level to end", [&] { return !former; });
    driver.AwaitScene(SceneType::Match3);
}

void StartContests() {
    Driver::The<ServerConfigProvider>().SetConfig(FromJson<ServerConfig>(R"({"data": {"groupEvent": {
        "winnerEvent": {"medals": {"0": 50, "1": 30, "2": 20, "-1": 10},
                        "events": {"1": {"start": "2020-01-01", "end": "2037-01-01"}}},
        "boosterEvent": {"boosterTypes": {"bomb": {}},
                         "events": {"1": {"start": "2020-01-01", "end": "2037-01-01", "booster": "bomb"}}}}}})"));
    for (auto* contest : std::initializer_list<BaseGroupEventsDataProvider*>{
             &Driver::The<WinnersEventProvider>(), &Driver::The<BoosterEventProvider>()}) {
        // The id is the key "1" under which the config above lists both events; it is set before
        // the update that works with it.
        contest->SetCurrentEventId(1);
        contest->Update();
    }
}

void TapExit(Driver& driver) {
    driver.Tap("SettingsPanel/Gear");
    driver.PlayFor(0.3);
    driver.Tap("SettingsPanel/Exit");
}

void PlayAgain(Driver& driver) {
    Handle<IGameWorkedGameFieldView> former(&driver.Session().GameField());
    driver.Tap(driver.AwaitWindow<StartGameWindowModel>().Name() + "/Play");
    driver.Await("the former try to end", [&] { return !former; });
    driver.AwaitBoard();
}

void LoseThreeTimes(Driver& driver, int level, const std::function<void()>& prepare) {
    driver.OpenTown(level);
    driver.StartLevelFromTown();
    for (int loss = 1; loss <= 3; ++loss) {
        // The first try comes from the town, so only the losses 2 and 3 need a replay. After the
        // third the script stops behind the closed purchase window.
        if (loss > 1) PlayAgain(driver);
        if (prepare) prepare();
        driver.LoseLevel();
        driver.Tap("PurchaseMovesWindow/Leave");
    }
}

} // namespace Tallow::LevelDeeds
