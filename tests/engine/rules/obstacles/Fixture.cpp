/*
 * Plays a fixture step by step and writes down what comes of it. The text before the first step
 * becomes the level, and the player made here answers what would else be chance. `Take` handles
 * the steps that only look or prepare, and leaves the others to `Play` before it writes the
 * commands, the board and the goals. Numbers given by a `draws` step wait in `_draws` until the
 * game asks, so that step must come before the one that needs them.
 */
#include "tests/engine/rules/obstacles/Fixture.h"

#include "engine/rules/Cells.h"
#include "platform/core/Text.h"
#include "tests/engine/rules/obstacles/Transcript.h"

namespace Tallow::QuillEngine {

namespace {

QuillConfig ReadLevel(const std::string& text) {
    // In a text without steps nothing is found, and all of it is read as the level.
    auto level = ReadLevelText(text.substr(0, text.find("\n> ")));
    level.Seed = 1;
    return level;
}

// "2:1" gives x 2 and y 1. Without the colon the second `at` throws.
Index2D ReadPlace(const std::string& text) {
    auto xy = Split(text, ':');
    return {ParseInt(xy.at(0)), ParseInt(xy.at(1))};
}

// Passes over empty places, chips that the test refuses and chips whose cell is locked for
// removal. Empty when none remains.
std::optional<Index2D> GetFirstChip(const Services& board,
                                    const std::function<bool(const SlotEntity&)>& test) {
    for (int y = 0; y < board.Rows(); ++y)
        for (int x = 0; x < board.Cols(); ++x)
            if (auto* chip = board.Slot({x, y}); chip && test(*chip))
                if (!IsLockedForActions(*board.Cell({x, y}), ActionType::Remove)) return chip->position();
    return {};
}

} // namespace

// The policies keep `this`, so a fixture must stay where it was built. `_draws` is declared before
// `_game` and so exists before the game can ask for a draw.
Fixture::Fixture(const std::string& text) : _game(ReadLevel(text), MakePlayer()) {}

std::shared_ptr<Player> Fixture::MakePlayer() {
    auto player = std::make_shared<Player>();
    player->ColorPolicy = [made = 0](int) mutable { return SlotColor(int(SlotColor::Purple) + made++ % 3); };
    player->DiagonalPolicy = [] { return DiagonalDirection::BottomLeft; };
    // All three share one queue, and whichever asks first gets the next number. After "draws 1 0"
    // the answers are 1, 0 and then 0 for good.
    player->PigAppearPolicy = player->WaterGeneratePolice = player->AdvantagePolicy = [this](int, int) {
        if (_draws.empty()) return 0;
        int drawn = _draws.front();
        _draws.pop_front();
        return drawn;
    };
    player->CookiePolicy = [this](Contexts&, auto& test) { return GetFirstChip(_game.Board(), test); };
    // Recorded shuffles that move nothing, more than any fixture needs.
    for (int moves = 0; moves < 20; ++moves) player->MixingData[moves].resize(20);
    return player;
}

std::string Fixture::Take(const std::string& step) {
    auto words = Split(step, ' ');
    auto& board = _game.Board();
    if (words[0] == "depths") return WriteDepths(board);
    if (words[0] == "draws") {
        // New numbers go behind those not used yet.
        std::transform(words.begin() + 1, words.end(), std::back_inserter(_draws), ParseInt);
        return "";
    }
    Play(words);
    return WriteCommands(_game.engine.Commands()) + WriteBoard(board) + WriteGoals(board);
}

void Fixture::Play(const std::vector<std::string>& words) {
    auto& verb = words[0];
    if (verb == "swipe")
        _game.Swipe(ReadPlace(words.at(1)), ReadPlace(words.at(2)));
    else if (verb == "blast")
        _game.DoubleTap(ReadPlace(words.at(1)));
    else if (verb == "use")
        _game.Use(EnumFrom<BonusType>(words.at(1)).value(), ReadPlace(words.at(2)));
    else if (verb == "advantage")
        _game.Send(Requests::ApplyAdvantageCommand{EnumFrom<AdvantageType>(words.at(1)).value()});
    else if (verb == "add")
        _game.Send(Requests::AddMovesCommand{ParseInt(words.at(1))});
    else if (verb != "start")
        throw FormatError("There is no step '" + verb + "'");
}

} // namespace Tallow::QuillEngine
