#pragma once
#include "tests/engine/rules/Game.h"

#include <deque>

/// A fixture is a tiny level that shows one obstacle, bonus or advantage. Its file holds the level's text and
/// then the steps of a game, each followed by what it brings about:
///
///     > start                 the board as it begins
///     > swipe 0:1 1:1         places are written x:y
///     > blast 2:2             a double tap on a special chip
///     > use Hammer 2:2        a bonus; it is put away again where it can't be used
///     > advantage Hawk
///     > draws 1 0             what chance answers next for pigs, water and the hawk; else 0
///     > add 5                 moves
///     > depths                of the cells on the way through portals
///
/// Nothing else is left to chance: new chips are purple, yellow and bilberry in turn, they slide to the left,
/// white chips take the first places row by row, and no board is shuffled.
namespace Tallow::QuillEngine {

/// A fixture's level being played.
class Fixture {
public:
    /// The level is what stands before the first step.
    explicit Fixture(const std::string& text);

    /// Takes a step, given without its ">". Returns what the presentation was told and how the board stands.
    std::string Take(const std::string& step);

    /// For whoever watches the game.
    Game& Played() { return _game; }

private:
    std::shared_ptr<Player> MakePlayer();
    void Play(const std::vector<std::string>& words);

    std::deque<int> _draws;
    Game _game;
};

} // namespace Tallow::QuillEngine
