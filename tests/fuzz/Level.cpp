#include "engine/rules/AutoPlayer.h"
#include "platform/core/CryptExtention.h"
#include "tests/engine/rules/Game.h"
#include "tests/fuzz/Fuzz.h"

/// A level file, in plain text; a board that it makes is played.
void Tallow::Read(std::string_view input) {
    using namespace QuillEngine;
    QuillConfig config{.Data = {input.begin(), input.end()}, .Seed = 1};
    SimpleCrypt::CryptExtention::Xor(config.Data);
    Game game(std::move(config));
    for (int move = 0; move < 3 && !game.Result(); ++move) {
        const auto best = AutoPlayer(game.Board()).Choose();
        if (!best) return;
        game.Play(*best);
    }
}
