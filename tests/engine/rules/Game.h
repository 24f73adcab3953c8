#pragma once
#include "engine/QuillEngine.h"
#include "engine/level/LevelText.h"
#include "engine/rules/Geometry.h"
#include "engine/rules/Rule.h"
#include "engine/rules/ValidMoves.h"
#include "platform/core/Json.h"

/// Plays levels without a window, for tests and benchmarks.
namespace Tallow::QuillEngine {

/// Hands the engine one gesture.
class ScriptedTouch final : public ITouchProcessor {
public:
    void Do(TouchFieldType type, Index2D index, TouchDirection direction = {}) {
        _type = type, _index = index, _direction = direction;
    }

    TouchDirection Direction() const override { return _direction; }
    void Update() override {}
    Index2D Processing(TouchFieldType type) override {
        return type == _type ? std::exchange(_index, Index2D::None) : Index2D::None;
    }

private:
    TouchFieldType _type{};
    Index2D _index = Index2D::None;
    TouchDirection _direction{};
};

/// A level being played: gestures in, the settled board out.
class Game {
public:
    /// The requests are sent at once, as by who plays a recorded game again.
    explicit Game(QuillConfig level, std::shared_ptr<Player> player = nullptr,
                  const std::vector<RequestCommand>& requests = {});
    explicit Game(std::string_view level) : Game(ReadLevelText(level)) {}

    /// Each plays until the board has settled. A swipe leads to a neighbour.
    void Swipe(Index2D from, Index2D to);
    void DoubleTap(Index2D index);
    void Tap(Index2D index);
    void Play(ValidMove move) { move.From == move.To ? DoubleTap(move.From) : Swipe(move.From, move.To); }
    /// Aims a bonus and taps the place; where it can't be used there, it is put away again.
    void Use(BonusType bonus, Index2D index);
    void Send(const RequestCommand& request);
    void Settle();
    /// A single one.
    void Update();

    /// Row by row: a chip's letter as level texts write it, "*" for a special one; "." where none stands.
    std::string Chips() const;
    /// Row by row: the top layers with their numbers, "." for a bare cell, "_" for a hole.
    std::string Cells() const;
    const Services& Board() const { return engine.State(); }
    int Moves() const { return Board().contexts.game.moves(); }
    std::optional<GameResult> Result() const {
        auto& game = Board().contexts.game;
        return game.hasGameResult() ? std::optional(game.gameResult()) : std::nullopt;
    }

    std::shared_ptr<ScriptedTouch> touch = std::make_shared<ScriptedTouch>();
    Engine engine;
    int updates = 0;
    std::function<void()> afterUpdate;
};

inline Game::Game(QuillConfig level, std::shared_ptr<Player> player,
                  const std::vector<RequestCommand>& requests)
    : engine(std::move(level), touch, std::move(player)) {
    engine.Start();
    for (auto& request : requests) engine.SendCommand(request);
    Settle();
}

inline void Game::Swipe(Index2D from, Index2D to) {
    touch->Do(TouchFieldType::Swipe, from, GetDirectionToIndex(from, to));
    Settle();
}
inline void Game::DoubleTap(Index2D index) {
    touch->Do(TouchFieldType::DoubleClick, index);
    Settle();
}
inline void Game::Tap(Index2D index) {
    touch->Do(TouchFieldType::Click, index);
    Settle();
}
inline void Game::Use(BonusType bonus, Index2D index) {
    auto& game = Board().contexts.game;
    Send(Requests::UseBonusCommand{bonus});
    if (!game.hasHighlightIndexes()) return;
    Tap(index);
    if (game.hasHighlightIndexes() && !game.highlightIndexes().appliedAt)
        Send(Requests::UseBonusCommand{bonus});
    while (game.hasHighlightIndexes()) Update();
}

inline void Game::Update() {
    engine.Update();
    ++updates;
    touch->Do({}, Index2D::None); // a gesture that wasn't taken is gone
    if (afterUpdate) afterUpdate();
}

inline void Game::Send(const RequestCommand& request) {
    engine.SendCommand(request);
    Settle();
}

inline void Game::Settle() {
    // What one update leaves to the next shows in it: two quiet ones are a settled board.
    auto isQuiet = [&contexts = engine.State().contexts, this] {
        return IsQuiet(engine.State()) && (contexts.command.Count() == 0 || contexts.game.hasGameResult());
    };
    for (int quiet = 0, most = 5000; quiet < 2; --most) {
        Update();
        quiet = isQuiet() ? quiet + 1 : 0;
        if (most == 0) throw InvalidOperationError("The board doesn't settle");
    }
}

inline std::string Game::Chips() const {
    auto& board = engine.State();
    std::string text;
    for (int y = 0; y < board.Rows(); ++y, text += '\n')
        for (int x = 0; x < board.Cols(); ++x) {
            auto* chip = board.Slot({x, y});
            if (!chip)
                text += '.';
            else if (chip->slotType() == SlotType::Ordinary)
                text += chip->slotColor() == SlotColor::Bilberry ? 'L' : EnumName(chip->slotColor())[0];
            else
                text += chip->isSpecial() ? '*' : '#';
        }
    return text;
}

inline std::string Game::Cells() const {
    auto& board = engine.State();
    std::string text;
    for (int y = 0; y < board.Rows(); ++y, text += '\n')
        for (int x = 0; x < board.Cols(); ++x) {
            auto* cell = board.Cell({x, y});
            if (x > 0) text += ' ';
            if (cell->isHole())
                text += "_";
            else if (!cell->hasChildCell())
                text += ".";
            else
                text += EnumName(cell->childCell()->cellType()) +
                        (cell->childCell()->hasLayer() ? std::to_string(cell->childCell()->layer()) : "");
        }
    return text;
}

constexpr std::int64_t Bit(CellType type) { return std::int64_t(1) << int(type); }

/// A board of plain cells, without entries.
inline LevelMetadata MakeEmptyLevel(const QuillSettings& settings) {
    LevelMetadata level;
    size_t count = size_t(settings.Cols) * size_t(settings.Rows);
    level.TileMap.assign(count, Bit(CellType::Normal));
    level.Layers.resize(count);
    level.AdditionalData.resize(count);
    level.Entry.resize(count);
    level.IceLayer.resize(count);
    level.Colours = {0, 1, 2, 3, 4, 5};
    level.GameMode = GameMode::CollectColor;
    return level;
}

/// A full board of 12 x 9 in six colours that is never won or lost.
inline QuillConfig MakeOpenLevel() {
    QuillConfig config;
    config.Metadata = MakeEmptyLevel(config.Settings);
    for (int x = 0; x < config.Settings.Cols; ++x) {
        config.Metadata.TileMap[size_t(x)] |= Bit(CellType::Entry);
        config.Metadata.Entry[size_t(x)] = int(EntryType::Slots);
    }
    config.Metadata.ColorsToCollect = {{0, 1'000'000'000, false}};
    config.Metadata.MoveLimit = 1'000'000'000;
    config.Seed = 1;
    return config;
}

/// Plays one legal move of all, or tells that there is none.
inline bool PlayRandomMove(Game& game, Random& random) {
    auto& board = game.engine.State();
    auto moves = GetAllValidMoves(board, board.chips.Entities());
    if (moves.empty()) return false;
    game.Play(moves[size_t(random.Next(int(moves.size())))]);
    return true;
}

/// Lets a recorded game play itself to its end.
inline void PlayAgain(Game& replay, const Player& recorded) {
    auto hasMore = [&] {
        return !(recorded.Moves->empty() && recorded.Bonuses.empty() && recorded.Cheats.empty());
    };
    for (int most = 100'000; most > 0 && hasMore(); --most) replay.Update();
    replay.Settle();
}

} // namespace Tallow::QuillEngine
