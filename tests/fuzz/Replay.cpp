#include "engine/session/Replay.h"
#include "devtools/match3/ReplayFile.h"
#include "tests/engine/level/EveryCell.h"
#include "tests/engine/rules/Game.h"
#include "tests/fuzz/Fuzz.h"

/// A level's log, played again on a board that has everything.
void Tallow::Read(std::string_view input) {
    using namespace QuillEngine;
    const auto file = Files::DataFolder() / "replay.log";
    Files::Write(file, input);
    Game game(ReadLevelText(EveryCell), CreateReplay(ReadReplay(file)));
    for (int update = 0; update < 300 && !game.Result(); ++update) game.Update();
}
